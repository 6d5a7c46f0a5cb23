import { loadCode } from '@/lazy'
import { phone } from '@/phone'
import type { Page } from '@/runtime/page'
import { openPages, tabPages, topPage } from '@/runtime/stack'
import { loadSections, pageTitle, setTextLocale, type Locale } from '@/texts'
import { renewAppInfo } from './http'
import { chooseCountry, forgetReplies, getLocale } from './session'

/** `pages/index/home/home` has its texts under `index.home`. */
export function pageKey(path: string): string {
  const parts = path.split('/')
  return `${parts.at(-3)}.${parts.at(-1)}`
}

/** Titles that the mall has given to pages. */
const definedTitles = new WeakMap<Page, string>()
const untitled = new WeakSet<Page>()

export function setDefineTitle(title: string, page = topPage()): void {
  if (page) definedTitles.set(page, title)
}

export function getDefineTitle(page = topPage()): string {
  return (page && definedTitles.get(page)) ?? ''
}

/** What `setNavigatorTextLang` has last named each page. */
const usualTitles = new WeakMap<Page, string>()

/** Names the page: by the title that it was given, else by its texts. One that it has given itself stays. */
export function setNavigatorTextLang(page: Page, shows = !untitled.has(page)): void {
  if (shows) untitled.delete(page)
  else untitled.add(page)
  if (page.view.title && page.view.title !== usualTitles.get(page)) return
  const title = shows ? getDefineTitle(page) || pageTitle(pageKey(page.path)) : ''
  usualTitles.set(page, title)
  page.view.title = title
}

/** Fetches a page's texts before it is drawn; without them it would be full of holes. */
export async function prepareTexts(page: Page): Promise<boolean> {
  const section = pageKey(page.path).split('.')[0]!
  const loaded = await loadSections('common', section)
  setNavigatorTextLang(page)
  return loaded
}

/** Switches every text that is on screen; false when the language cannot be had. */
export async function showLocale(locale: Locale): Promise<boolean> {
  if (!(await setTextLocale(locale))) return false
  for (const page of new Set([...tabPages(), ...openPages()])) setNavigatorTextLang(page)
  return true
}

/** The shopper's choice of a language, which other windows follow. */
export async function setLocale(locale: Locale): Promise<void> {
  if (!(await loadCode(async () => (await showLocale(locale)) || undefined))) return
  if (locale !== getLocale()) forgetReplies()
  phone.storage.set('app_locale', locale)
}

export async function changeCountry(country: string): Promise<void> {
  chooseCountry(country)
  await renewAppInfo()
}
