import { phone } from '@/phone'
import type { Page } from '@/runtime/page'
import { navigateBack, openPages, redirectTo, switchTab, topPage } from '@/runtime/stack'
import { outsideUrl } from '@/runtime/url'
import { getToken } from './session'
import { isTabbarPage } from './tab-bar'

export const SIGN_IN_PAGE = '/pages-other/pages/account/phone-login/phone-login'
/** Gives the signed-in user a mobile number: where `NEEDS_MOBILE` leads. */
export const BIND_PAGE = '/pages-account/pages/account/account_manage/mobile'
const signInPage = /\/(phone-login|pwd-login|register|forget)$/

/** A page that could not be shown without a user, and the sign-in page that stands in its place. */
interface Displaced {
  by: string
  url: string
}

/** Those of all browser tabs, the latest first. Nobody comes back to the oldest. */
const NOTED = 10
const displacedPages = () => phone.storage.list<Displaced>('loginJumpUrl')

export function isSignInPage(page: Page): boolean {
  return signInPage.test(page.path)
}

/** A signed-in user has no more use for the sign-in pages. */
export const isSignInOver = (path: string): boolean => Boolean(getToken()) && signInPage.test(path)

/** Puts the sign-in page in place of a page that cannot be shown without a user. */
export function askToSignIn(page: Page): void {
  if (isSignInPage(page)) return
  const { url } = page
  redirectTo(SIGN_IN_PAGE)
  const displaced: Displaced = { by: topPage()!.id, url }
  phone.storage.set('loginJumpUrl', [displaced, ...displacedPages()].slice(0, NOTED))
}

/** Leaves the sign-in pages for the page that asked, opening it again where sign-in took its place. */
export function loginSuccess(): void {
  const pages = openPages()
  const beneath = pages.findLastIndex((page) => !isSignInPage(page)) + 1
  const signInPages = pages.slice(beneath)
  if (!signInPages.length) return
  const noted = displacedPages()
  const displaced = noted.find(({ by }) => signInPages.some((page) => page.id === by))
  phone.storage.set(
    'loginJumpUrl',
    noted.filter((one) => one !== displaced),
  )
  if (!displaced) navigateBack(signInPages.length)
  else if (isTabbarPage(displaced.url)) switchTab(outsideUrl(displaced.url))
  else {
    if (signInPages.length > 1) navigateBack(signInPages.length - 1)
    redirectTo(outsideUrl(displaced.url))
  }
}
