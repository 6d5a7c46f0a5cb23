import type { DiyPageReply } from '@/records/page-builder'
import type { ApiReply } from '@/records/reply'
import { homePath } from '@/runtime/page-table'
import { ensureInit, post } from '@/shell/http'
import { getToken } from '@/shell/session'
import { readComponents } from './components'
import { homeRequest } from './home-request'
import { loadWidgets } from './registry'

interface Preloaded {
  reply: Promise<ApiReply<DiyPageReply> | undefined>
  /** Set once the reply and the code of its widgets have come. */
  data?: DiyPageReply
}

let home: Preloaded | undefined

/** How long the page may be held back for its description, which saves it from being drawn twice. */
const WAIT_MS = 150

/** Requests the home's description when the app starts, and waits for it a little. */
export async function preloadHome(path: string): Promise<void> {
  home = undefined
  if (path !== homePath) return
  void ensureInit()
  const preloaded: Preloaded = { reply: request() }
  home = preloaded
  await Promise.race([preloaded.reply, new Promise((resolve) => setTimeout(resolve, WAIT_MS))])

  async function request(): Promise<ApiReply<DiyPageReply> | undefined> {
    const reply = await post(homeRequest.route, homeRequest.params, { early: !getToken() })
    const components = readComponents(reply.data.diy_page?.components)
    if (reply.errcode !== 0 || !components.length) return undefined
    await loadWidgets(components.map((com) => com.name))
    preloaded.data = reply.data
    return reply
  }
}

/** The preloaded request, handed out once. Its reply is undefined when it has to be sent again. */
export function takePreloadedHome(route: string): Preloaded | undefined {
  const preloaded = route === homeRequest.route ? home : undefined
  if (preloaded) home = undefined
  return preloaded
}
