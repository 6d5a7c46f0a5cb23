import { phone } from '@/phone'
import { renewPages } from '@/runtime/stack'
import { currentLocale } from '@/texts'
import { renewAppInfo } from './http'
import { showLocale } from './language'
import { forgetUser, getLocale, getToken, isSameUser, LAST_USER, thisTab } from './session'
import { isSignInPage, loginSuccess } from './sign-in'
import { loadUserInfo } from './user'

/** All tabs of a browser share the stored token, but each has its own pages and its own user record. */
async function followToken(): Promise<void> {
  const { token: tokenBefore, user: userBefore } = thisTab
  const token = getToken()
  if (token === tokenBefore) return
  thisTab.token = token
  forgetUser()
  const user = await loadUserInfo()
  if (!isSameUser(token)) return
  const sameUser = String(user?.id) === userBefore
  if (sameUser && tokenBefore) return
  // What was typed stays, unless it is somebody else's.
  const keepsTyped = !user || !userBefore || sameUser
  renewPages((page) => isSignInPage(page) || (page.typed && keepsTyped))
  if (user) loginSuccess()
}

/** The texts of another language are on their way. */
let isSwitching = false

/** The texts switch at once; what the mall has worded is loaded again. */
async function followLanguage(): Promise<void> {
  const locale = getLocale()
  if (isSwitching || locale === currentLocale()) return
  isSwitching = true
  const shown = await showLocale(locale)
  isSwitching = false
  if (!shown) return
  if (locale !== getLocale()) return followLanguage()
  await renewAppInfo()
  renewPages((page) => page.typed)
}

/** Follows signing in and out, and a change of language, in another tab. Gives a function that stops it. */
export function followOtherTabs(): () => void {
  thisTab.token = getToken()
  thisTab.user = thisTab.token && phone.storage.text(LAST_USER)
  const follow = (): void => {
    void followToken()
    void followLanguage()
  }
  addEventListener('storage', follow)
  // A tab that the phone has frozen hears no storage events.
  const stop = phone.device.onForeground(follow)
  return () => {
    isSwitching = false
    removeEventListener('storage', follow)
    stop()
  }
}
