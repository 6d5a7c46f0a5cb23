import type { UserInfo } from '@/records/user'
import { whenSignedOut } from '@/shell/guards'
import { post } from '@/shell/http'
import { usePage } from '@/shell/page'
import { getToken } from '@/shell/session'
import { setUserInfo, store } from '@/shell/store'

type ChangeRoute = `app.user/account_manage/${'reset_sex' | 'reset_avatar_email_username'}`

/** Saves fields of the user. The stored record follows even if the page is closed before the reply. */
export function useUserChange() {
  const { page, whileOpen } = usePage()

  async function save(route: ChangeRoute, fields: Partial<Pick<UserInfo, 'avatar' | 'sex'>>) {
    const token = getToken()
    const reply = await post(route, fields, { onSignedOut: () => whenSignedOut(page) })
    if (reply.errcode === 0 && store.userInfo && token === getToken())
      setUserInfo({ ...store.userInfo, ...fields })
    return reply
  }

  return (...args: Parameters<typeof save>) => whileOpen(save(...args))
}
