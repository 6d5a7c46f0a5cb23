import { onPosted } from './posted'
import { storage } from './storage'

export interface PushMessage {
  title: string
  content: string
  payload: unknown
}

export interface Push {
  /** Who this phone is to the push service; nothing until the service has answered. */
  info(): { clientid: string; token: string } | undefined
  onClick(listener: (message: PushMessage) => void): () => void
  onReceive(listener: (message: PushMessage) => void): () => void
}

export const push: Push = {
  info() {
    let id = storage.text('push_id')
    if (!id) {
      id = Array.from(crypto.getRandomValues(new Uint8Array(16)), (n) =>
        n.toString(16).padStart(2, '0'),
      ).join('')
      storage.set('push_id', id)
    }
    return { clientid: id, token: id }
  },
  onClick: (listener) => onPosted('push-click', listener),
  onReceive: (listener) => onPosted('push-receive', listener),
}
