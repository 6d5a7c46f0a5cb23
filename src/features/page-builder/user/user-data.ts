import { computed, reactive, ref, watch } from 'vue'
import type { DiyParentData, UserEntry } from '@/records/page-builder'
import { isUnanswered, post } from '@/shell/http'
import { messagesMarked } from '@/shell/messages'
import { usePage } from '@/shell/page'
import { getToken, isSameUser } from '@/shell/session'
import { setUserInfo, store } from '@/shell/store'
import { asReceived, isOn, listOf, recordOf } from '@/shell/values'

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

let pending: Promise<boolean> | undefined
const renewing = ref(false)

/** Somebody is signed in, and the mall has not yet said who. */
export const isUserLoading = computed(() => renewing.value && !store.userInfo)

/** Reloads the signed-in user; false without a reply. Callers at the same moment share one request. */
export function renewUser(): Promise<boolean> {
  const token = getToken()
  if (!token) return Promise.resolve(true)
  renewing.value = true
  pending ??= post('app.user/account_manage/get_user').then((reply) => {
    pending = undefined
    renewing.value = false
    // Without a reply the user record is kept.
    if (isUnanswered(reply)) return false
    if (isSameUser(token)) setUserInfo(reply.errcode === 0 ? recordOf(reply.data.data) : undefined)
    return true
  })
  return pending
}

export const useUser = () => computed(() => store.userInfo)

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
