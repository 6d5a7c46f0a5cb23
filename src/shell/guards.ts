import { phone } from '@/phone'
import type { AppInfo } from '@/records/app'
import type { Page } from '@/runtime/page'
import { isTabPath } from '@/runtime/page-table'
import { navigateTo, topPage, whenOnTop } from '@/runtime/stack'
import { onSessionEnd } from './http'
import { setNavigatorTextLang } from './language'
import { getToken } from './session'
import { askToSignIn, SIGN_IN_PAGE } from './sign-in'
import { store } from './store'
import { setTabBarBadge } from './tab-bar'
import { loadAppInfo, loadUserInfo } from './user'

/** What each page's last guard asked for. */
const panels = new WeakMap<Page, 'base' | 'auth'>()
const lackingInfo = new WeakSet<Page>()

/** For a page that anybody may see. */
export function setBasePanel(showTitle = true, page = topPage()!): Promise<AppInfo> {
  return initPanel('base', showTitle, page)
}

/**
 * For a page that needs a signed-in user. Without one the sign-in page takes its place, and the promise stays
 * open: the page's continuation does not run.
 */
export function setAuthPanel(showTitle = true, page = topPage()!): Promise<AppInfo> {
  const ready = initPanel('auth', showTitle, page)
  if (getToken()) return ready
  return new Promise((resolve) => {
    // What was typed stays for whoever comes back from the sign-in page without a user.
    if (!page.typed) whenOnTop(page, () => (getToken() ? resolve(ready) : askToSignIn(page)))
  })
}

function initPanel(panel: 'base' | 'auth', showTitle: boolean, page: Page): Promise<AppInfo> {
  panels.set(page, panel)
  if (isTabPath(page.path)) void setTabBarBadge()
  if (getToken() && !phone.storage.text('my_invite_code')) void loadUserInfo()
  setNavigatorTextLang(page, showTitle)
  const info = loadAppInfo()
  void info.then(() => store.appInfo || lackingInfo.add(page))
  return info
}

/** Whether the page began to load while the mall could not be reached, without the application info and the user. */
export const lacksInfo = (page: Page): boolean => lackingInfo.has(page)

/**
 * The mall no longer knows the user: a page that needs one gives way to the sign-in page. What was typed waits
 * beneath it.
 */
export function whenSignedOut(page: Page): void {
  if (panels.get(page) !== 'auth') return
  if (!page.typed) whenOnTop(page, () => getToken() || askToSignIn(page))
  else if (page === topPage()) navigateTo(SIGN_IN_PAGE)
}

// Any request may be the first to learn it, also one that no page has sent.
onSessionEnd(() => {
  const page = topPage()
  if (page) whenSignedOut(page)
})
