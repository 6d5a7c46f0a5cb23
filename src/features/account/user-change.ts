import type { RouteName } from '@/records/routes'
import type { UserInfo } from '@/records/user'
import { whenSignedOut } from '@/shell/guards'
import { post, type Params } from '@/shell/http'
import { usePage } from '@/shell/page'
import { getToken, isSameUser } from '@/shell/session'
import { setUserInfo, store } from '@/shell/store'

/** Saves fields of the user. The stored record follows even if the page is closed before the reply. */
export function useUserChange() {
  const { page, whileOpen } = usePage()

  /** Sends the changed fields themselves, unless the request has other `params`. */
  return <R extends RouteName>(route: R, fields: Partial<UserInfo>, params = fields as Params) => {
    const token = getToken()
    const saved = post(route, params, { onSignedOut: () => whenSignedOut(page) }).then((reply) => {
      if (reply.errcode === 0 && store.userInfo && isSameUser(token))
        setUserInfo({ ...store.userInfo, ...fields })
      return reply
    })
    return whileOpen(saved)
  }
}
