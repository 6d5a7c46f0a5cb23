/*
 * Lists a user's messages in three tabs and keeps the unread counts in step with what is opened.
 * The tabs share one route and differ by `system_type`; each reply also brings counts for the
 * tabs. Reading an unread message reports it first, and only a success changes the loaded row and
 * lowers the count, without a reload.
 */
import { useTabbedList } from '@/components/list/tabbed-list'
import type { MessageKind, SiteMessage } from '@/records/user'
import { outsideUrl } from '@/runtime/url'
import { markMessageRead } from '@/shell/messages'
import { usePage } from '@/shell/page'
import { isOn, toNumber } from '@/shell/values'

const ROUTE = 'app.user/msg/msg_list'

/** System messages are only shown: they are never unread and open nothing. */
export const isPersonal = (message: SiteMessage): boolean => toNumber(message.system_type) !== 0
export const isUnread = (message: SiteMessage): boolean => isPersonal(message) && !isOn(message.is_read)

/** The user's messages under the tabs system, account and trade. */
export function useSiteMessages() {
  const page = usePage()
  const { tabs, current, open } = useTabbedList<typeof ROUTE, SiteMessage, MessageKind>({
    tabs: [0, 1, 2],
    fetch: (kind) => ({
      route: ROUTE,
      params: () => ({ system_type: kind }),
      rows: (data) => data.data?.data,
      paging: (data) => data.data,
      id: (message) => message.id,
      // The position is the tab's code, so the system tab gets a fixed 0.
      onData: ({ data }) => showCounts([0, data?.count_unread_type1, data?.count_unread_type2]),
    }),
  })
  const marking = new Set<SiteMessage['id']>()

  /** A count of 0 leaves the shown one as it is. */
  function showCounts(counts: unknown[]): void {
    for (const { code, count } of tabs) count.value = toNumber(counts[code]) || count.value
  }

  function openTab(index: number): void {
    page.scrollTo(0)
    void open(index)
  }

  async function markRead({ id }: SiteMessage): Promise<void> {
    // A second tap before the reply would send the request again and lower the count twice.
    if (marking.has(id)) return
    // Taken before the wait, because the user may switch tabs before the reply comes.
    const { list, count } = tabs[current.value]!
    marking.add(id)
    const reply = await page.whileOpen(markMessageRead(id))
    marking.delete(id)
    if (reply.errcode !== 0) return
    list.change((rows) => rows.map((row) => (row.id === id ? { ...row, is_read: 1 } : row)))
    count.value = Math.max(0, count.value - 1)
  }

  function read(message: SiteMessage): void {
    // Not awaited, so the message's page opens without waiting for the mark.
    if (isUnread(message)) void markRead(message)
    if (isPersonal(message) && message.path) page.openPage(outsideUrl(message.path))
  }

  return { tabs, current, openTab, read }
}
