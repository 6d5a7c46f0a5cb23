import { tryLoad } from '@/lazy'
import { no, type Answer } from './answer'
import type { ChatClient } from './chat'
import { hasSampleServices } from './server'

export interface Messaging {
  createClient(appId: string): Promise<Answer<{ client: ChatClient }>>
}

export const messaging: Messaging = {
  async createClient(appId) {
    if (!hasSampleServices()) return no('missing')
    const code = await tryLoad(() => import('./web-chat'))
    return code ? { ok: true, client: code.createWebChat(appId) } : no('failed')
  },
}
