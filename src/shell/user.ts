import { phone } from '@/phone'
import type { AppInfo } from '@/records/app'
import type { ApiReply, Id } from '@/records/reply'
import type { UserInfo } from '@/records/user'
import { ensureInit, post } from './http'
import {
  dropKeptInviter,
  forgetReplies,
  getToken,
  isSameUser,
  LAST_USER,
  restoreInviter,
  setToken,
  thisTab,
} from './session'
import { store } from './store'
import { isOn, listOf, recordOf } from './values'

const noInfo: AppInfo = {
  auth_token_name: '',
  country: '',
  currency: '',
  global: false,
  scheme: '',
  app_modules: [],
  lang_list: [],
  country_list: [],
}

/** The application info; an empty one while the mall cannot be reached. */
export async function loadAppInfo(): Promise<AppInfo> {
  await ensureInit()
  return store.appInfo ?? noInfo
}

/** Whether the mall has switched on a module, such as `app_promote`. */
export const hasModule = ({ app_modules }: AppInfo, name: string): boolean =>
  listOf(app_modules).includes(name)

let loading: { token: string; user: Promise<UserInfo | undefined> } | undefined

/** The signed-in user, fetched once; nothing when nobody is signed in. */
export async function loadUserInfo(fresh = false): Promise<UserInfo | undefined> {
  const token = getToken()
  if (!token) return undefined
  if (store.userInfo && !fresh) return store.userInfo
  if (loading?.token !== token || fresh) {
    const user = post('app.user/account_manage/get_user').then((reply) => {
      if (loading?.user === user) loading = undefined
      if (reply.errcode === 0 && isSameUser(token)) {
        const before = store.userInfo
        store.userInfo = recordOf(reply.data.data)
        // Members get other prices.
        if (before && isOn(before.is_vip) !== isOn(store.userInfo?.is_vip)) forgetReplies()
        thisTab.user = String(store.userInfo?.id ?? '')
        phone.storage.set('my_invite_code', store.userInfo?.invite_code || undefined)
        phone.storage.set(LAST_USER, store.userInfo?.id)
        if (store.userInfo) restoreInviter(store.userInfo.id)
      }
      return store.userInfo
    })
    loading = { token, user }
  }
  return loading.user
}

/** Stores the user's id in the form that the outside web shop reads. It authenticates nobody. */
export function storeUserCode(id: Id): void {
  const digits = Array.from({ length: 14 }, () => Math.floor(Math.random() * 9)).join('')
  phone.storage.set('userid', btoa(digits + id))
}

/** What outlives an expired token, but must not pass to whoever uses the phone after a sign-out. */
const PERSONAL_KEYS = [LAST_USER, 'sess_data', 'invite_code', 'promotion_code', 'shop_near_store_id']

/** Signs out on this phone whatever the mall replies, so that it also works without a network. */
export async function logOut(): Promise<ApiReply> {
  const reply = await post('app.user/auth/logout')
  setToken()
  dropKeptInviter()
  for (const key of PERSONAL_KEYS) phone.storage.remove(key)
  // The next request fetches the application info again, and with it a new session.
  store.inited = false
  return reply
}
