/*
 * Lists the user's own posts by tab and runs the operations that a post's status permits. The menu
 * is built from operationsOf; the chosen entry either acts at once or goes through confirmAndSend,
 * which asks, sends and then reloads the lists. The lists are also loaded anew whenever the page
 * is shown, so a change made on the form page appears on return.
 */
import { useTabbedList } from '@/components/list/tabbed-list'
import { useSubmit } from '@/components/record/submit'
import { POST_STATUS, type OwnPost } from '@/records/publish'
import type { ApiReply } from '@/records/reply'
import { openActions, openDialog } from '@/runtime/feedback'
import { onPullDown, onShow } from '@/runtime/page'
import { buildUrl } from '@/runtime/url'
import { usePage } from '@/shell/page'
import { toNumber } from '@/shell/values'
import { useTexts } from '@/texts'
import { POST_FORM } from './links'

type Operation = 'pull_off_shelves' | 'no_pass' | 'edit' | 'delete'

const byStatus: Record<number, Operation[]> = {
  [POST_STATUS.published]: ['pull_off_shelves', 'edit'],
  [POST_STATUS.refused]: ['no_pass', 'edit', 'delete'],
  [POST_STATUS.pulledOff]: ['delete'],
}

/**
 * The NaN fallback matches no key, so a post without a usable status offers no operations instead
 * of those of some real status.
 */
export const operationsOf = (post: OwnPost): Operation[] => byStatus[toNumber(post.status, NaN)] ?? []

/** The user's posts under three tabs, and what can be done with each. */
export function useOwnPosts() {
  const page = usePage()
  const t = useTexts('publish_account.my_publish')
  const common = useTexts('common.base')
  const { submit, release } = useSubmit({
    stay: true,
    lost: {
      async recheck(): Promise<boolean> {
        await lists.reload()
        // The reply to the operation is lost, so the list itself has to show the outcome; only a
        // reload that did not fail can settle it.
        return lists.tabs[lists.current.value]!.list.status.value !== 'failed'
      },
    },
  })
  const lists = useTabbedList<'app.publish/publish/publish_list', OwnPost, 0 | 1 | 2>({
    tabs: [0, 1, 2],
    fetch: (nav_type) => ({
      route: 'app.publish/publish/publish_list',
      params: () => ({ nav_type }),
      rows: ({ data }) => data?.data,
      paging: ({ data }) => data,
      id: (post) => post.id,
    }),
  })

  onShow(async () => {
    await page.setAuthPanel()
    await lists.reload()
  })
  onPullDown(() => lists.refresh())

  async function confirmAndSend(content: string, send: () => Promise<ApiReply>): Promise<void> {
    const answer = await page.whileOpen(
      openDialog({ content, confirmText: common.yes, cancelText: common.cancel }),
    )
    if (answer === undefined) return
    // Another post does not wait for the one before.
    release()
    const reply = await submit(send)
    if (reply) page.toast(reply.message, () => void lists.reload())
  }

  const operations: Record<Operation, (post: OwnPost) => unknown> = {
    pull_off_shelves: ({ id }) =>
      confirmAndSend(t.pull_off_tip, () =>
        page.post('app.publish/publish/update_status', { id, status: POST_STATUS.pulledOff }),
      ),
    no_pass: ({ memo = '' }) => page.toast(t.no_pass_memo + memo),
    edit: ({ id }) => page.navigateTo(buildUrl(POST_FORM, { id })),
    delete: ({ id }) => confirmAndSend(t.del_tip, () => page.post('app.publish/publish/delete', { id })),
  }

  return {
    tabs: lists.tabs,
    current: lists.current,
    openTab(index: number): void {
      page.scrollTo(0, true)
      void lists.open(index)
    },
    async openMenu(post: OwnPost): Promise<void> {
      const offered = operationsOf(post)
      const labels = offered.map((name) => t[name])
      // Labels and operations share one order, so the picked index leads back to the operation:
      // for a refused post, 2 is delete. An index outside the list gives undefined, and nothing
      // runs.
      const chosen = offered[await page.whileOpen(openActions(labels, common.cancel))]
      if (chosen) operations[chosen](post)
    },
  }
}
