import type { ApiReply, Id } from '@/records/reply'
import { endLoading, showToast, startLoading } from '@/runtime/feedback'
import { onRunEnd } from '@/runtime/run'
import { useTexts } from '@/texts'
import { post } from './http'
import { getToken } from './session'
import { toNumber } from './values'

const t = useTexts('common.base')

/** A short message, whatever page is on top. */
export const toast = showToast

export function showLoading(title = t.loading): void {
  startLoading(title)
}

export const hideLoading = endLoading

let marking: Promise<unknown> = Promise.resolve()
onRunEnd(() => (marking = Promise.resolve()))

export function markMessageRead(id: Id): Promise<ApiReply> {
  const reply = post('app.user/msg/update_msg_read', { id })
  marking = Promise.all([marking, reply]).then(() => undefined)
  return reply
}

/** Wait for this before counting unread messages, or the count may include one that was just read. */
export const messagesMarked = (): Promise<unknown> => marking

/** How many messages the user has not read. */
export async function get_msg_count(): Promise<number> {
  await messagesMarked()
  if (!getToken()) return 0
  const reply = await post('app.index/index/user_msg_count')
  return reply.errcode === 0 ? toNumber(reply.data.msg_count) : 0
}
