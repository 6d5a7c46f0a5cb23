/*
 * Loads fans and blocked people through one paged list and splits its rows into two lists by
 * `blocked`. `latest` keeps the newest reply for the managers and the counts, and `pagesLoaded`
 * lets either half tell when it has ended. A search or a completed action reloads the shared list,
 * and with it both halves.
 */
import { computed, ref, shallowRef } from 'vue'
import { usePagedList, type ShownRows } from '@/components/list/paged-list'
import { steady } from '@/components/list/tabbed-list'
import type { AnchorFans, LivePerson } from '@/records/anchors'
import type { Id } from '@/records/reply'
import { usePage } from '@/shell/page'
import { listOf, toNumber } from '@/shell/values'
import { useTexts } from '@/texts'
import { useRowAction } from './row-action'

export interface Fan extends LivePerson {
  /**
   * For a fan this is copied from `fans_user_id`, so that `run` can post the same field for rows
   * of either kind.
   */
  user_id: Id
  /**
   * Set on rows of the blacklist, absent on fans.
   */
  blocked?: boolean
}

const BLACK = 'app.liveplay/fans/set_black'
const MANAGER = 'app.liveplay/fans/set_manager'

/** Route, `set`, and the keys of the question's title and content. */
const operations = {
  block: [BLACK, 1, 'pop_title_remove_friend_title', 'pop_title_remove_friend_content'],
  demote: [MANAGER, 0, 'pop_title_remove_admin_title', 'pop_title_remove_admin_content'],
  promote: [MANAGER, 1, 'pop_title_fans_admin_title', 'pop_title_remove_admin_content'],
  unblock: [BLACK, 0, 'pop_title_remove_blacklist_title', 'pop_title_remove_blacklist_conetnt'],
} as const

/** An anchor's admins, fans and blacklist. Each reply holds a page of the fans and a page of the blacklist. */
export function useFans() {
  const page = usePage()
  const t = useTexts('live_my_home.my_fans')
  const act = useRowAction()
  const latest = shallowRef<AnchorFans>()
  const pagesLoaded = ref(0)
  let username = ''

  const lastPage = (data: AnchorFans | undefined, blocked: boolean) =>
    toNumber((blocked ? data?.black_list : data?.fans_list)?.last_page)
  // Keeps rows of the two lists apart even for the same user: "undefined/7" is the fan, "true/7"
  // the blocked one.
  const id = (row: Fan) => `${row.blocked}/${row.user_id}`
  const paged = usePagedList({
    route: 'app.liveplay/fans/fans_list',
    params: () => ({ username }),
    rows: (data): Fan[] => [
      ...listOf(data.fans_list?.data).map((row) => ({ ...row, user_id: row.fans_user_id })),
      ...listOf(data.black_list?.data).map((row) => ({ ...row, blocked: true })),
    ],
    // Paging goes on until the longer list ends. With 2 pages of fans and 5 of the blacklist, 5
    // are loaded.
    paging: (data) => ({ last_page: Math.max(lastPage(data, false), lastPage(data, true)) }),
    id,
    onData(data, number) {
      latest.value = data
      pagesLoaded.value = number
    },
  })
  const both = steady(paged, id)

  /** One of the two lists. It ends with its own last page, also when the other has more. */
  function half(blocked: boolean): ShownRows<Fan> {
    // In that example the fans show "noMore" after page 2, while the blacklist still shows "more".
    const isWhole = () => pagesLoaded.value >= lastPage(latest.value, blocked)
    return {
      ...both,
      rows: computed(() => both.rows.value.filter((row) => Boolean(row.blocked) === blocked)),
      status: computed(() => (both.status.value === 'more' && isWhole() ? 'noMore' : both.status.value)),
    }
  }

  return {
    fans: half(false),
    blacklist: half(true),
    managers: computed(() => listOf(latest.value?.manager_list)),
    counts: computed(
      () =>
        latest.value && {
          managers: toNumber(latest.value.manager_count),
          fans: toNumber(latest.value.fans_count),
          blacklist: toNumber(latest.value.black_count),
        },
    ),
    search(text: string): Promise<void> {
      // Must be set before the reload, whose `params` read it.
      username = text
      return paged.reload()
    },
    async run(operation: keyof typeof operations, { user_id }: Fan): Promise<void> {
      const [route, set, title, content] = operations[operation]
      const question = { title: t[title], content: t[content] }
      // Both halves are read anew, since blocking or unblocking concerns the two at once.
      if (await act(user_id, question, () => page.post(route, { user_id, set }))) await both.reload()
    },
  }
}
