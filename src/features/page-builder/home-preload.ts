import type { DiyPageReply } from '@/records/page-builder'
import type { ApiReply } from '@/records/reply'
import { homePath } from '@/runtime/page-table'
import { ensureInit, post, withFields } from '@/shell/http'
import { getToken } from '@/shell/session'
import { loadWidgets } from './registry'

const HOME = 'app.diy_page/page/load_home'

interface Preloaded {
  answer: Promise<ApiReply<DiyPageReply> | undefined>
  /** Here once the answer is there and everything that it needs. */
  data?: DiyPageReply
}

let home: Preloaded | undefined

/** How long the page may be held back for its description, which saves it from being drawn twice. */
const PATIENCE_MS = 150

/** Requests the home's description when the app starts, and waits for it a little. */
export async function preloadHome(path: string): Promise<void> {
  home = undefined
  if (path !== homePath) return
  void ensureInit()
  const preloaded: Preloaded = { answer: request() }
  home = preloaded
  await Promise.race([preloaded.answer, new Promise((resolve) => setTimeout(resolve, PATIENCE_MS))])

  async function request(): Promise<ApiReply<DiyPageReply> | undefined> {
    const reply = withFields(await post(HOME, { page: 1 }, { early: !getToken() }), 'diy_page')
    if (reply.errcode !== 0) return undefined
    const components = reply.data.diy_page?.components
    if (Array.isArray(components))
      await loadWidgets(components.map((com) => com?.name)).catch(() => undefined)
    preloaded.data = reply.data
    return reply
  }
}

/** The preloaded request, handed out once. Its answer is undefined when it has to be sent again. */
export function takePreloadedHome(route: string): Preloaded | undefined {
  const preloaded = route === HOME ? home : undefined
  if (preloaded) home = undefined
  return preloaded
}
