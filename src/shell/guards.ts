import { loadCode } from '@/lazy'
import { phone } from '@/phone'
import type { AppInfo } from '@/records/app'
import type { WidgetLink } from '@/records/reply'
import { tabBar } from '@/runtime/app'
import type { Page } from '@/runtime/page'
import { homePath, isTabPath } from '@/runtime/page-table'
import {
  navigateBack,
  navigateTo,
  openPage,
  openPages,
  redirectTo,
  switchTab,
  tabPages,
  topPage,
} from '@/runtime/stack'
import { buildUrl, outsideUrl } from '@/runtime/url'
import { loadSections, pageTitle, setTextLocale, type Locale } from '@/texts'
import { onSessionEnd, post, renewAppInfo } from './http'
import { openMiniProgram } from './mini-program'
import { forgetReplies, getLocale, getToken, isSameUser, onForget, setCountry } from './session'
import { store } from './store'
import { loadAppInfo, loadUserInfo } from './user'
import { toNumber } from './values'

export const SIGN_IN_PAGE = '/pages-other/pages/account/phone-login/phone-login'
/** Gives the signed-in user a mobile number: where errcode 60003 leads. */
export const BIND_PAGE = '/pages-account/pages/account/account_manage/mobile'
const signInPage = /\/(phone-login|pwd-login|register|forget)$/

/** A page that could not be shown without a user, and the sign-in page that stands in its place. */
interface Displaced {
  by: string
  url: string
}

interface Panel {
  type: 'base' | 'auth'
  showTitle: boolean
}

/** What each page's last guard asked for. */
const panels = new WeakMap<Page, Panel>()
const lackingInfo = new WeakSet<Page>()

/** `pages/index/home/home` has its texts under `index.home`. */
export function pageKey(path: string): string {
  const parts = path.split('/')
  return `${parts.at(-3)}.${parts.at(-1)}`
}

export function isSignInPage(page: Page): boolean {
  return signInPage.test(page.path)
}

/** A signed-in user has no more use for the sign-in pages. */
export const isSignInOver = (path: string): boolean => Boolean(getToken()) && signInPage.test(path)

/** For a page that anybody may see. */
export function setBasePanel(showTitle = true, page = topPage()!): Promise<AppInfo> {
  return initPanel({ type: 'base', showTitle }, page)
}

/**
 * For a page that needs a signed-in user. Without one the sign-in page takes its place, and the promise stays
 * open: the page's continuation does not run.
 */
export function setAuthPanel(showTitle = true, page = topPage()!): Promise<AppInfo> {
  const ready = initPanel({ type: 'auth', showTitle }, page)
  if (getToken()) return ready
  // What was typed stays for whoever comes back from the sign-in page without a user.
  if (!page.typed) askToSignIn(page)
  return new Promise(() => undefined)
}

function initPanel(panel: Panel, page: Page): Promise<AppInfo> {
  panels.set(page, panel)
  if (isTabPath(page.path)) void setTabBarBadge()
  if (getToken() && !phone.storage.text('my_invite_code')) void loadUserInfo()
  setNavigatorTextLang(page)
  const info = loadAppInfo()
  void info.then(() => store.appInfo || lackingInfo.add(page))
  return info
}

/** Whether the page began to load while the mall could not be reached, without the application info and the user. */
export const lacksInfo = (page: Page): boolean => lackingInfo.has(page)

/** Puts the sign-in page in place of a page that cannot be shown without a user. */
function askToSignIn(page: Page): void {
  if (page !== topPage() || isSignInPage(page)) return
  const { url } = page
  redirectTo(SIGN_IN_PAGE)
  const displaced: Displaced = { by: topPage()!.id, url }
  phone.storage.set('loginJumpUrl', displaced)
}

/**
 * The mall no longer knows the user: a page that needs one gives way to the sign-in page. What was typed waits
 * beneath it.
 */
export function whenSignedOut(page: Page): void {
  if (panels.get(page)?.type !== 'auth') return
  if (page.typed && page === topPage()) navigateTo(SIGN_IN_PAGE)
  else askToSignIn(page)
}

// Any request may be the first to learn it, also one that no page has sent.
onSessionEnd(() => {
  const page = topPage()
  if (page) whenSignedOut(page)
})

/** Leaves the sign-in pages for the page that asked, opening it again where sign-in took its place. */
export function loginSuccess(): void {
  const pages = openPages()
  const beneath = pages.findLastIndex((page) => !isSignInPage(page)) + 1
  const signInPages = pages.slice(beneath)
  if (!signInPages.length) return
  const displaced = phone.storage.record<Displaced>('loginJumpUrl', 'by', 'url')
  phone.storage.remove('loginJumpUrl')
  if (!displaced || signInPages.every((page) => page.id !== displaced.by)) {
    navigateBack(signInPages.length)
  } else if (isTabbarPage(displaced.url)) switchTab(outsideUrl(displaced.url))
  else {
    if (signInPages.length > 1) navigateBack(signInPages.length - 1)
    redirectTo(outsideUrl(displaced.url))
  }
}

/** Titles that the mall has given to pages. */
const definedTitles = new WeakMap<Page, string>()

export function setDefineTitle(title: string, page = topPage()): void {
  if (page) definedTitles.set(page, title)
}

export function getDefineTitle(page = topPage()): string {
  return (page && definedTitles.get(page)) ?? ''
}

/** Names the page: by the title that it was given, else by its texts. */
function setNavigatorTextLang(page = topPage()): void {
  if (!page) return
  const title = getDefineTitle(page) || pageTitle(pageKey(page.path)) || page.view.title
  page.view.title = panels.get(page)?.showTitle === false ? '' : title
}

let latestBadge = 0

/** Shows how many things are in the cart. */
export async function setTabBarBadge(tab = 3): Promise<void> {
  const mine = ++latestBadge
  const token = getToken()
  const reply = await post('app.order/cart/count')
  if (reply.errcode === 0 && mine === latestBadge && isSameUser(token))
    tabBar.badges[tab] = toNumber(reply.data.cart_count) > 0 ? `${reply.data.cart_count}` : ''
}

onForget(() => (tabBar.badges = tabBar.badges.map(() => '')))

/** Switches every text that is on screen. */
export async function setLocale(locale: Locale): Promise<void> {
  if (!(await loadCode(async () => (await setTextLocale(locale)) || undefined))) return
  if (locale !== getLocale()) forgetReplies()
  phone.storage.set('app_locale', locale)
  for (const page of new Set([...tabPages(), ...openPages()])) setNavigatorTextLang(page)
}

export async function changeCountry(country: string): Promise<void> {
  setCountry(country)
  await renewAppInfo()
}

/** Fetches a page's texts before it is drawn; without them it would be full of holes. */
export async function prepareTexts(page: Page): Promise<boolean> {
  const section = pageKey(page.path).split('.')[0]!
  const loaded = await loadSections('common', section)
  setNavigatorTextLang(page)
  return loaded
}

export function isTabbarPage(path: string = topPage()?.path ?? ''): boolean {
  const plain = path.replace(/^\//, '').replace(/\?.*$/s, '')
  return plain === '' || isTabPath(plain)
}

/** The address of the present page; for sharing with the user's own invite code. */
export function getCurrentUrl(mode?: 'share', page = topPage()): string {
  if (!page) return ''
  const code = mode === 'share' ? phone.storage.text('my_invite_code') : ''
  return code ? buildUrl(`/${page.path}`, { ...page.query, invite_code: code }) : page.url
}

export function back(count = 1): void {
  if (openPages().length > 1) navigateBack(count)
  else switchTab(`/${homePath}`)
}

/** Opens a link of a page-builder widget. */
export function routeTo(link: WidgetLink): void {
  if (link.fullUrl) openPage(outsideUrl(link.fullUrl))
  else if (link.key === 'mini_program') {
    void openMiniProgram(link.params?.wxmp_originid ?? '', link.params?.url ?? '')
  }
}
