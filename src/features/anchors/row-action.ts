import { useLiveDialogs, type Question } from '@/features/live/dialogs'
import type { ApiReply, Id } from '@/records/reply'
import { isUnanswered } from '@/shell/http'
import { usePage } from '@/shell/page'
import { useTexts } from '@/texts'

/**
 * Asks, then sends a request about one row of a list; other rows stay usable meanwhile. Gives the reply, with a
 * failure already toasted, or nothing when no request was sent.
 */
export function useRowAction() {
  const page = usePage()
  const t = useTexts('common.app')
  const dialogs = useLiveDialogs()
  const sending = new Set<Id>()

  return async (id: Id, question: Question, send: () => Promise<ApiReply>): Promise<ApiReply | undefined> => {
    if (sending.has(id) || !(await dialogs.confirm(question))) return undefined
    sending.add(id)
    const reply = await send()
    sending.delete(id)
    if (reply.errcode !== 0) page.toast(isUnanswered(reply) ? t.maybe_done : reply.message)
    return reply
  }
}
