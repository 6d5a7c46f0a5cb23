import type { ApiReply } from '@/records/reply'
import type { RouteName, Routes, Sent } from '@/records/routes'
import type { UserInfo } from '@/records/user'
import { whenSignedOut } from '@/shell/guards'
import { isUnanswered, post } from '@/shell/http'
import { usePage } from '@/shell/page'
import { getSignIn } from '@/shell/session'
import { setUserInfo, store } from '@/shell/store'
import { loadUserInfo } from '@/shell/user'
import { useTexts } from '@/texts'

/** Saves fields of the user. The stored record follows even if the page is closed before the reply. */
export function useUserChange() {
  const { self: page, reported, toast } = usePage()
  const t = useTexts('common.app')

  /** After a lost reply the user is read again, whose record may tell that the change has gone through. */
  async function findOut<T>(lost: ApiReply<T>, fields: Partial<UserInfo>): Promise<ApiReply<T>> {
    toast(t.maybe_done)
    const before = store.userInfo
    const user = await loadUserInfo(true)
    const isIn = (record?: UserInfo) =>
      Object.entries(fields).every(
        ([name, value]) => String(record?.[name as keyof UserInfo]) === String(value),
      )
    if (user === before || isIn(before)) return { ...lost, message: t.maybe_done }
    return isIn(user) ? { ...lost, errcode: 0, message: t.maybe_done } : lost
  }

  /** Sends the changed fields themselves, unless the request has other `params`. */
  return <R extends RouteName>(
    route: R,
    fields: Partial<UserInfo>,
    params = fields as Sent<R>,
  ): Promise<ApiReply<Routes[R]>> => {
    const signIn = getSignIn()
    const saved = post(route, params, { onSignedOut: () => whenSignedOut(page) }).then((reply) => {
      if (isUnanswered(reply)) return findOut(reply, fields)
      if (reply.errcode === 0 && store.userInfo && signIn === getSignIn())
        setUserInfo({ ...store.userInfo, ...fields })
      return reply
    })
    return reported(saved)
  }
}
