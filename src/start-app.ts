import '@/runtime/base.css'
import { createApp, nextTick, type Component } from 'vue'
import App from './App.vue'
import { preloadHome } from '@/features/page-builder/home-preload'
import { onLoadFailure } from '@/lazy'
import Home from '@/packages/pages/index/home/home.vue'
import { closeSheet, onSheet, phone, setPhoneServer, setSheetTheme } from '@/phone'
import { presentEntry } from '@/runtime/address'
import { fetchAhead, setUpRuntime } from '@/runtime/app'
import { offerRetry } from '@/runtime/load-failure'
import { homePath, isTabPath, widgetsPath } from '@/runtime/page-table'
import { followNetwork } from '@/runtime/network'
import { endRun } from '@/runtime/run'
import { closeAllPages, guardBack, openFirstPages, topPage } from '@/runtime/stack'
import { buildUrl, outsideUrl, readUrl } from '@/runtime/url'
import { followTopPage } from '@/shell/document-head'
import { apiurl } from '@/shell/http'
import { prepareTexts } from '@/shell/language'
import { recoverFromOfflineStart } from '@/shell/offline-start'
import { followOtherTabs } from '@/shell/other-tabs'
import { isSignInOver } from '@/shell/sign-in'
import { launch, show, stopListening } from '@/shell/start'
import '@/runtime/last-rule.css'

export { onReconnect } from '@/runtime/network'

/** A page's file lies at its page path; each is fetched when the page is first opened. */
const pageFiles = import.meta.glob<Component>(
  [
    './packages/pages/**/*.vue',
    './packages/pages-other/pages/**/*.vue',
    '!./packages/pages/index/home/home.vue',
  ],
  { import: 'default' },
)

/** The other packages list their own pages: together the lists would add 14 KB to every start. */
const packageLists = import.meta.glob<typeof pageFiles>('./packages/*/page-files.ts', { import: 'default' })

async function loadPackagePage(path: string): Promise<Component> {
  const name = path.split('/')[0]!
  const files = await packageLists[`./packages/${name}/page-files.ts`]?.()
  const load = files?.[`.${path.slice(name.length)}.vue`]
  if (import.meta.env.DEV && !load)
    throw new Error(`src/packages/${path}.vue is missing, or the page-files.ts of its package`)
  return load!()
}

/** A session or a deep link counts once: it stays neither in the address nor in the browser's history. */
const launchFields = ['sess_id', 'sess_expire', 'auth_token', 'launch']

function pageLoader(path: string): () => Promise<Component> {
  if (import.meta.env.DEV && path === widgetsPath)
    return () => import('./dev/Widgets.vue').then((file) => file.default)
  // Most people start at the home: it comes with the app itself.
  if (path === homePath) return () => Promise.resolve(Home)
  const file = `./packages/${path}.vue`
  // The same function each time: `tryLoad` knows by it that an earlier try failed.
  return (pageFiles[file] ??= () => loadPackagePage(path))
}

export async function startApp(root: Element): Promise<() => void> {
  setUpRuntime({
    load: pageLoader,
    prepare: prepareTexts,
  })
  onLoadFailure(offerRetry)
  setPhoneServer(apiurl(''))
  onSheet((close) => guardBack(close))
  setSheetTheme(() => topPage()?.theme)
  const { address, pages } = presentEntry()
  const { path, query } = readUrl(address)
  // The first page's file comes along with the texts.
  const firstPage = path.slice(1) || homePath
  const described = preloadHome(firstPage)
  fetchAhead(firstPage)
  await launch()
  await described

  const deepLink = phone.device.launchArguments()
  // A tab keeps its address, so a later reload would hand the code to whoever uses the phone then.
  const taken = isTabPath(firstPage) ? [...launchFields, 'invite_code'] : launchFields
  const own = Object.entries(query).filter(([name]) => !taken.includes(name))
  openFirstPages(buildUrl(outsideUrl(path), Object.fromEntries(own)), pages, isSignInOver)

  const app = createApp(App)
  app.mount(root)
  await nextTick()
  show(query, deepLink)

  const watching = [
    followNetwork(),
    followTopPage(),
    followOtherTabs(),
    recoverFromOfflineStart(),
    phone.device.onBackground(() => topPage()?.hide()),
    phone.device.onForeground(() => {
      show({})
      topPage()?.show()
    }),
  ]

  return () => {
    // First, so that what closes below no longer moves the browser's history.
    closeAllPages()
    closeSheet()
    for (const stop of watching) stop()
    stopListening()
    app.unmount()
    endRun()
  }
}
