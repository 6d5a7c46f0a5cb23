import { phone } from '@/phone'
import type { Id } from '@/records/reply'
import type { UserInfo } from '@/records/user'
import { getSessionId, getToken, type SessionData } from './request'
import { store } from './store'
import { toNumber } from './values'

export { getCountry, getLocale, getSessionId, getToken } from './request'

const forgetters = new Set<() => void>()

/** Runs when another user or language makes cached replies wrong. */
export function onForget(run: () => void): void {
  forgetters.add(run)
}

export function forgetReplies(): void {
  for (const run of forgetters) run()
}

/** The storage key of a mark that changes whenever somebody signs in or out, but not when the token is renewed. */
const SIGN_IN = 'sign_in'

/** Stays as it is while the same user is signed in, or nobody: keep it, to tell later whether that has changed. */
export const getSignIn = () => phone.storage.text(SIGN_IN)

/** Whose data this browser tab shows; somebody may sign in or out in another tab at any time. */
export const thisTab = { signIn: '', user: '' }

export function forgetUser(): void {
  store.userInfo = undefined
  forgetReplies()
}

/** The storage key of who is signed in, from when the mall has told it. */
const USER = 'last_user'

/** The id of the user who is signed in, '' before the mall has told it. */
export const signedInUser = (): string => phone.storage.text(USER)

/** The storage key of the inviter's code and of its user, who finds it again after the session has ended. */
export const INVITED = 'kept_invite_code'

/** Stores the code of whoever has invited the shopper, or drops it. One that waits for its user waits on. */
export function setInviter(code?: string): void {
  if (!code && !phone.storage.text('invite_code')) return
  phone.storage.set('invite_code', code || undefined)
  phone.storage.set(INVITED, code && store.userInfo ? { user: store.userInfo.id, code } : undefined)
}

/** The mall has told who is signed in: the inviter's code becomes theirs, unless it waits for somebody else. */
export function nameUser(user?: UserInfo): void {
  store.userInfo = user
  phone.storage.set(USER, user?.id)
  if (!user) return
  const waiting = phone.storage.record<{ user: Id; code: string }>(INVITED, 'user', 'code')
  const code = String(waiting?.user) === String(user.id) ? waiting!.code : ''
  phone.storage.remove(INVITED)
  setInviter(phone.storage.text('invite_code') || code)
}

/** The mall has given the signed-in user another token: nothing else changes. */
export const renewToken = (token: string): void => phone.storage.set('auth_token', token)

/** The storage key of a flag: a link has signed the user in, and its notice waits for an answer. */
const BY_LINK = 'signed_in_by_link'

export const isLinkSignInOpen = () => phone.storage.get(BY_LINK) === true
export const answerLinkSignIn = (): void => phone.storage.remove(BY_LINK)

export function signInByLink(token: string): void {
  setToken(token)
  phone.storage.set(BY_LINK, true)
}

/** Signs somebody in or out: what belonged to the former user goes. */
export function setToken(token = ''): void {
  if (token === getToken()) return
  if (phone.storage.get(INVITED)) phone.storage.remove('invite_code')
  if (token) phone.storage.set('auth_token', token)
  else phone.storage.remove('auth_token')
  for (const key of [USER, BY_LINK, 'my_invite_code', 'userid', 'consignee_id', 'checkout_typed'])
    phone.storage.remove(key)
  // Last: other tabs follow it.
  phone.storage.set(SIGN_IN, `${Math.random()}`)
  thisTab.signIn = getSignIn()
  forgetUser()
}

export function setSessionId(id?: string, seconds?: number | string): void {
  if (id && toNumber(seconds) > 0) {
    phone.storage.set('sess_data', { sess_id: id, expire: Date.now() + 1000 * toNumber(seconds) })
  }
}

/** The storage key of the session that a link has brought. */
const LINK_SESSION = 'link_sess_id'

export function takeLinkSession(id: string, seconds: string): void {
  setSessionId(id, seconds)
  phone.storage.set(LINK_SESSION, id)
}

/** Whoever sent the link knows its session, too: it must not go on as that of a user who signs in by hand. */
export function leaveLinkSession(): void {
  const known = phone.storage.text(LINK_SESSION)
  phone.storage.remove(LINK_SESSION)
  if (!known || known !== getSessionId()) return
  phone.storage.remove('sess_data')
  // The next request fetches the application info again, and with it a new session.
  store.inited = false
}

/** The session as a query, for the mini-program that carries live video. Never log it. */
export function getLoginInfo(): string {
  const session = phone.storage.record<SessionData>('sess_data', 'sess_id', 'expire')
  return `auth_token=${getToken()}&sess_id=${session?.sess_id ?? ''}&sess_expire=${session?.expire ?? ''}`
}

const setCountry = (country: string) => phone.storage.set('app_country', country)

/** The storage key of a flag: the shopper has chosen the country. */
const COUNTRY_CHOSEN = 'country_chosen'

export function chooseCountry(country: string): void {
  setCountry(country)
  phone.storage.set(COUNTRY_CHOSEN, true)
}

/** The country that the mall names counts until the shopper has chosen one. */
export function suggestCountry(country: string): void {
  if (!phone.storage.get(COUNTRY_CHOSEN)) setCountry(country)
}

export const getCurrency = () => phone.storage.text('currency') || '¥'
export const setCurrency = (sign: string) => phone.storage.set('currency', sign)
export const getGlobal = () => phone.storage.get('global') === true
export const setGlobal = (global: boolean) => phone.storage.set('global', global)

export function getSdkType(): 'android' | 'ios' {
  const type = phone.device.platform()
  phone.storage.set('sdk_type', type)
  return type
}
