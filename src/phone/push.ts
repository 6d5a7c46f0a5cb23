import { onPosted } from './posted'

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
  // A browser has no push service.
  info: () => undefined,
  onClick: (listener) => onPosted('push-click', listener),
  onReceive: (listener) => onPosted('push-receive', listener),
}
