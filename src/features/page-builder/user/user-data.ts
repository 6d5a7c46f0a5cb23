import { computed, reactive, watch } from 'vue'
import type { DiyParentData, UserEntry } from '@/records/page-builder'
import { isUnanswered } from '@/shell/http'
import { messagesMarked } from '@/shell/messages'
import { usePage } from '@/shell/page'
import { getToken } from '@/shell/session'
import { store } from '@/shell/store'
import { SIGN_IN_PAGE } from '@/shell/sign-in'
import { userFailure } from '@/shell/user'
import { asReceived, isOn, listOf } from '@/shell/values'
import { useTexts } from '@/texts'

/**
 * Runs `load` now, and again when the page has loaded something (or, with `start`, begins to). When it gives false,
 * for want of a reply, it also runs once there is a network.
 */
export function useRefreshed(
  parent: DiyParentData,
  load: () => Promise<boolean>,
  at: 'start' | 'end' = 'end',
): void {
  let isLost = false
  async function run(): Promise<void> {
    isLost = false
    isLost = !(await load())
  }
  watch(
    () => Boolean(parent.refresh),
    (now) => now === (at === 'start') && void run(),
  )
  void run()
  usePage().whenOnline(() => isLost && void run())
}

export const useUser = () => computed(() => store.userInfo)

/** What stands for the user's name, and what a tap on it does: it loads the user again when the reply was lost. */
export function useUserName(reload: () => Promise<unknown>) {
  const page = usePage()
  const t = useTexts('account.index')
  const common = useTexts('common.app')
  const user = useUser()
  const known = computed(() => Boolean(user.value?.username || user.value?.mobile))
  const lost = computed(() => userFailure.value === 'lost')
  const name = computed(() => (lost.value ? common.failed : known.value ? user.value?.username : t.tologin))

  function tapName(): void {
    if (lost.value) void reload()
    else if (known.value) page.navigateTo('/pages-account/pages/account/account_manage/baseinfo')
    else page.navigateTo(SIGN_IN_PAGE)
  }
  return { known, lost, name, tapName }
}

/** What an entry counts. Whom the mall refuses to know looks like a guest, whichever reply comes first. */
export const countOf = ({ num }: UserEntry) => (userFailure.value === 'refused' ? 0 : num)

/** The name under which the mall counts what an entry leads to. */
function countKey({ link }: UserEntry): string {
  const params = Object.entries(link?.params ?? {}).map(([name, value]) => `_${name}_${value}`)
  return (link?.key ?? '') + params.join('')
}

/** The entries whose first count is on its way. */
export const loadingCounts = reactive(new WeakSet<UserEntry>())

/** Writes the mall's counts into the entries of a list; gives false without a reply. */
export function useEntryCounts() {
  const page = usePage()
  return async (list?: UserEntry[]): Promise<boolean> => {
    const entries = listOf(list)
    if (getToken()) for (const entry of entries) if (entry.num === undefined) loadingCounts.add(entry)
    await messagesMarked()
    const wanted = entries.some((entry) => isOn(entry.hasCount) && isOn(entry.showBadge))
    const reply =
      getToken() && wanted
        ? await page.post('app.diy_page/page/user_center_count', { list: JSON.stringify(asReceived(list)) })
        : undefined
    for (const entry of entries) loadingCounts.delete(entry)
    // The reply may have ended the session.
    if (!getToken()) for (const entry of entries) entry.num = 0
    else if (reply?.errcode === 0) {
      for (const [key, num] of Object.entries(reply.data.data ?? {})) {
        const entry = entries.find((one) => countKey(one) === key)
        if (entry) entry.num = num
      }
    }
    return !reply || !isUnanswered(reply)
  }
}
