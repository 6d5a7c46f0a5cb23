import { computed, shallowRef } from 'vue'
import { phone } from '@/phone'
import type { AppInfo } from '@/records/app'
import type { ApiReply, Id } from '@/records/reply'
import type { UserInfo } from '@/records/user'
import { onRunEnd } from '@/runtime/run'
import { ensureInit, isUnanswered, post } from './http'
import { claimSearches } from './searches'
import { forgetReplies, getSignIn, getToken, INVITED, nameUser, setToken, thisTab } from './session'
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

/** The request for the user's record that is on its way, and whose it is. */
const loading = shallowRef<{ signIn: string; reply: Promise<ApiReply> }>()

/** Somebody is signed in, and the mall has not yet said who. */
export const isUserLoading = computed(() => Boolean(loading.value) && !store.userInfo)

/** How the last request for the user's record failed, and whose it was. */
const failed = shallowRef<{ signIn: string; how: 'lost' | 'refused' }>()

/** Why the app does not know who is signed in: the mall's reply was lost, or it refused. */
export const userFailure = computed(() =>
  !store.userInfo && failed.value?.signIn === getSignIn() ? failed.value.how : undefined,
)

onRunEnd(() => (loading.value = failed.value = undefined))

function fetchUser(): Promise<ApiReply> {
  const signIn = getSignIn()
  const mine = post('app.user/account_manage/get_user').then((reply) => {
    if (loading.value?.reply === mine) loading.value = undefined
    if (signIn !== getSignIn()) return reply
    if (reply.errcode === 0) keepUser(recordOf(reply.data.data))
    failed.value = { signIn, how: reply.errcode === 0 || isUnanswered(reply) ? 'lost' : 'refused' }
    return reply
  })
  loading.value = { signIn, reply: mine }
  return mine
}

function keepUser(user?: UserInfo): void {
  const before = store.userInfo
  nameUser(user)
  // Members get other prices.
  if (before && isOn(before.is_vip) !== isOn(user?.is_vip)) forgetReplies()
  thisTab.user = String(user?.id ?? '')
  phone.storage.set('my_invite_code', user?.invite_code || undefined)
  if (user) claimSearches(user.id)
}

const fetchOrJoin = (): Promise<ApiReply> =>
  loading.value?.signIn === getSignIn() ? loading.value.reply : fetchUser()

/** The signed-in user, fetched once; nothing when nobody is signed in. */
export async function loadUserInfo(fresh = false): Promise<UserInfo | undefined> {
  if (!getToken()) return undefined
  if (fresh) await fetchUser()
  else if (!store.userInfo) await fetchOrJoin()
  return store.userInfo
}

/** For pages that show the user's record whenever they are seen: empties it when refused; false without a reply. */
export async function renewUser(): Promise<boolean> {
  if (!getToken()) return true
  const signIn = getSignIn()
  const reply = await fetchOrJoin()
  if (reply.errcode !== 0 && !isUnanswered(reply) && signIn === getSignIn()) store.userInfo = undefined
  return !isUnanswered(reply)
}

/** Stores the user's id in the form that the outside web shop reads. It authenticates nobody. */
export function storeUserCode(id: Id): void {
  const digits = Array.from({ length: 14 }, () => Math.floor(Math.random() * 9)).join('')
  phone.storage.set('userid', btoa(digits + id))
}

/** What outlives an expired token, but must not pass to whoever uses the phone after a sign-out. */
const PERSONAL_KEYS = ['sess_data', 'invite_code', INVITED, 'promotion_code', 'shop_near_store_id']

/** Signs out on this phone whatever the mall replies, so that it also works without a network. */
export async function logOut(): Promise<ApiReply> {
  const reply = await post('app.user/auth/logout')
  setToken()
  thisTab.user = ''
  for (const key of PERSONAL_KEYS) phone.storage.remove(key)
  // The next request fetches the application info again, and with it a new session.
  store.inited = false
  return reply
}
