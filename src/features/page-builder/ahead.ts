import type { DiyPageReply } from '@/records/page-builder'
import type { ApiReply } from '@/records/reply'
import { homePath } from '@/runtime/page-table'
import { ensureInit, post } from '@/shell/http'
import { getToken } from '@/shell/session'
import { loadWidgets } from './registry'

const HOME = 'app.diy_page/page/load_home'

interface Asked {
  answer: Promise<ApiReply<DiyPageReply> | undefined>
  /** Here once the answer is there and everything that it needs. */
  data?: DiyPageReply
}

let home: Asked | undefined

/** How long the page may be held back for its description, which saves it from being drawn twice. */
const PATIENCE_MS = 150

/** Asks for the home's description when the app starts, and waits for it a little. */
export async function askAhead(path: string): Promise<void> {
  home = undefined
  if (path !== homePath) return
  void ensureInit()
  const asked: Asked = { answer: ask() }
  home = asked
  await Promise.race([asked.answer, new Promise((resolve) => setTimeout(resolve, PATIENCE_MS))])

  async function ask(): Promise<ApiReply<DiyPageReply> | undefined> {
    const reply = await post(HOME, { page: 1 }, { early: !getToken() })
    if (reply.errcode !== 0) return undefined
    const components = reply.data.diy_page?.components
    if (Array.isArray(components))
      await loadWidgets(components.map((com) => com?.name)).catch(() => undefined)
    asked.data = reply.data
    return reply
  }
}

/** What was asked for ahead, once. Its answer is nothing when one has to ask again. */
export function takeAhead(route: string): Asked | undefined {
  const asked = route === HOME ? home : undefined
  if (asked) home = undefined
  return asked
}
