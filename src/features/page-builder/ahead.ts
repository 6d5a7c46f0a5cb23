import type { DiyPageReply } from '@/records/page-builder'
import type { ApiReply } from '@/records/reply'
import { homePath } from '@/runtime/page-table'
import { post } from '@/shell/http'
import { loadWidgets } from './registry'

let home: Promise<ApiReply<DiyPageReply>> | undefined

/** Asks for the home's description, and the code of its widgets, while that of the page is still on its way. */
export function askAhead(path: string): void {
  home = path === homePath ? post('app.diy_page/page/load_home', { page: 1 }) : undefined
  void home?.then((reply) => {
    const components = reply.errcode === 0 ? (reply.data.diy_page?.components ?? []) : []
    return loadWidgets(components.map((com) => com?.name)).catch(() => undefined)
  })
}

/** What was asked for ahead, once. */
export function takeAhead(route: string): Promise<ApiReply<DiyPageReply>> | undefined {
  const asked = route === 'app.diy_page/page/load_home' ? home : undefined
  if (asked) home = undefined
  return asked
}
