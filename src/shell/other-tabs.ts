import { phone } from '@/phone'
import { hasTypedInput } from '@/runtime/load-failure'
import { renewPages } from '@/runtime/stack'
import { currentLocale } from '@/texts'
import { renewAppInfo } from './http'
import { showLocale } from './language'
import { forgetUser, getLocale, getSignIn, getToken, signedInUser, thisTab } from './session'
import { isSignInPage, loginSuccess } from './sign-in'
import { loadUserInfo } from './user'

/** All tabs of a browser share the stored token, but each has its own pages and its own user record. */
async function followSignIn(): Promise<void> {
  const { signIn: before, user: userBefore } = thisTab
  const signIn = getSignIn()
  if (signIn === before) return
  thisTab.signIn = signIn
  forgetUser()
  const user = await loadUserInfo()
  if (signIn !== getSignIn()) return
  // What was typed stays, unless it is somebody else's.
  const keepsTyped = !user || !userBefore || String(user.id) === userBefore
  renewPages((page) => isSignInPage(page) || (page.typed && keepsTyped))
  // What is typed from now on is a guest's, and stays for whoever signs in.
  if (!getToken() && !hasTypedInput()) thisTab.user = ''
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
  thisTab.signIn = getSignIn()
  thisTab.user = signedInUser()
  const follow = (): void => {
    void followSignIn()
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
