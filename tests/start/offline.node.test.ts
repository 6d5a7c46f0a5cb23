/*
 * Runs real builds in a real browser to test how the service worker stores the app, replaces it
 * and starts it without a server. One build and the versions derived from it are shared by all
 * tests, which run concurrently, so each gets a host and a browser context of its own. A test
 * deploys another folder, or sets `host.fault` to spoil single answers, and then compares the
 * version that runs in the page with the one in the cache. `host.requested` shows what really
 * reached the server, which is why the HTTP cache is emptied before such checks.
 */
import { mkdtemp, readdir, readFile, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium, type Browser, type Page } from 'playwright'
import { beforeAll, expect, test, vi, type TestContext } from 'vitest'
import { LIN } from '@mall/people/seed'
import { findBrowser } from '../../scripts/browser.ts'
import { buildInto, deriveVersion, startHost } from './deployments'
import { bePatient, STEP_MS, TEST_MS } from './patience'

vi.setConfig({ testTimeout: TEST_MS })

/** A real build, and three small versions made of it. */
type Version = 'built' | 'a' | 'b' | 'c'

let builds: string
let browser: Browser
const folder = (version: Version) => join(builds, version)

// The order matters: the list of assets is found by visiting the build with the browser, and the
// versions are derived from that list. The returned function runs after the last test and removes
// the folder.
beforeAll(async () => {
  builds = await mkdtemp(join(tmpdir(), 'orbelle-'))
  await buildInto(folder('built'))
  browser = await chromium.launch({ executablePath: findBrowser() })
  const assets = await assetsInUse()
  for (const name of ['a', 'b', 'c'] as const)
    await deriveVersion(folder('built'), folder(name), name, assets)
  return async () => {
    await browser.close()
    await rm(builds, { recursive: true })
  }
}, TEST_MS)

const until = (condition: () => unknown) => vi.waitUntil(condition, { timeout: TEST_MS, interval: 200 })

/**
 * The version is read from the name of the file list: `files-x1.b.json` gives `b`, while
 * `files-x1.json` has no such part and gives `built`. Text without a list gives undefined, which
 * equals no version.
 */
const versionIn = (text: string) => /files-\w+(?:\.(\w))?\.json/.exec(text)?.map((part) => part ?? 'built')[1]
const running = async (page: Page) => versionIn(await page.content())
/**
 * Reads the page that the worker has stored, which may be newer than the one that is running.
 * Before anything is stored the text is empty and the result undefined.
 */
const cached = async (page: Page) =>
  versionIn(await page.evaluate(async () => (await (await caches.match('/h5/'))?.text()) ?? ''))

/**
 * Takes the addresses from every cache of the origin, not just the app's, and keeps duplicates. A
 * comparison with `filesOf` therefore also fails for a file that is stored twice or in the wrong
 * cache.
 */
const cacheKeys = (page: Page) =>
  page.evaluate(async () => {
    const all = await Promise.all((await caches.keys()).map(async (name) => (await caches.open(name)).keys()))
    return all.flatMap((keys) => keys.map(({ url }) => url.replace(location.origin, ''))).sort()
  })
const filesOf = async (version: Version) =>
  ['/h5/', ...(await readdir(join(folder(version), 'assets'))).map((file) => `/h5/assets/${file}`)].sort()

/**
 * Empties the browser's own cache but not the one the worker fills. After that, a file can come
 * only from the worker or from the server, where it is noted.
 */
async function clearHttpCache(page: Page): Promise<void> {
  const session = await page.context().newCDPSession(page)
  await session.send('Network.clearBrowserCache')
  await session.detach()
}

/**
 * Only the event is sent, the page stays visible throughout. That is enough to have the app look
 * for a new version.
 */
const comeToFront = (page: Page) => page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
/** Has the worker store the server's version. Gives the one that is stored afterwards. */
const update = async (page: Page) =>
  versionIn(
    await page.evaluate(async () => {
      // The worker answers on the port that is handed over, so each call gets its own reply. The
      // message names the file list of the running page, and the reply is read by `versionIn` like
      // any other text.
      const { port1, port2 } = new MessageChannel()
      const reply = new Promise<string>((resolve) => (port1.onmessage = ({ data }) => resolve(String(data))))
      const running = document.querySelector<HTMLMetaElement>('meta[name=app-files]')!.content
      ;(await navigator.serviceWorker.ready).active!.postMessage(running, [port2])
      return reply
    }),
  )
/**
 * Leaves the home for the second tab and returns at once, which makes the home run what it does
 * each time it is shown.
 */
const showHomeAgain = (page: Page) =>
  page.evaluate(() => {
    for (const tab of [1, 0]) document.querySelectorAll<HTMLElement>('.tab-bar button')[tab]?.click()
  })
const follow = (page: Page, path: string) =>
  page.evaluate((data) => postMessage({ orbelle: 'launch', data }), `app://${path}`)
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })

/** On a busy machine a download may run out of time: the worker goes on when the app next comes to the front. */
async function untilCached(page: Page, version: Version): Promise<void> {
  await until(async () => (await cacheKeys(page)).length)
  // The page may be reloading when the nudge comes, so its failure is ignored. The timer is
  // cleared whether the wait succeeds or not.
  const nudge = setInterval(() => comeToFront(page).catch(() => undefined), 40_000)
  await until(async () => (await cached(page)) === version).finally(() => clearInterval(nudge))
}

const GOODS = '/pages-other/pages/goods/goods_detail/goods_detail?id=101'
const GROUP_GOODS = '/pintuan/pages/pt_index/pt_index/goods_detail?id=172'
const RESULT = '/pages-account/pages/orderpay/orderpay/order_done?id=1'

const PHONE = { viewport: { width: 375, height: 812 }, hasTouch: true }

/** What the pages of these tests load. */
async function assetsInUse(): Promise<string[]> {
  const host = await startHost(folder('built'))
  // With workers blocked, nothing is fetched ahead, and the host sees just the files that the
  // pages themselves load.
  const page = await browser.newPage({ ...PHONE, serviceWorkers: 'block' })
  await bePatient(page)
  await page.goto(`${host.url}/h5/`)
  // Waits for a request that the home makes late, and below for a script of the second tab, so
  // that files loaded on demand get into the list too. A derived version without them could not
  // show these pages.
  await until(() => host.requested.some((path) => path.endsWith('/check_version')))
  await button(page, '分类').click()
  await until(() => host.requested.some((path) => path.includes('/goods_list-')))
  await follow(page, GROUP_GOODS)
  await page.locator('.open-groups').waitFor()
  await page.close()
  host.stop()
  // In an order of their own, so that as many files come before a lost one each time.
  return [...new Set(host.requested.flatMap((path) => /assets\/.*/.exec(path) ?? []))].sort()
}

/**
 * Gives a test its own host and context, and closes the context before the host, so that no page
 * is left asking a stopped server. The function that notes toasts is exposed before the first page
 * is made, because the script added after it calls it on every page.
 */
async function setUp({ onTestFinished }: TestContext, version: Version = 'a') {
  const host = await startHost(folder(version))
  const context = await browser.newContext(PHONE)
  await bePatient(context)
  onTestFinished(() => context.close().then(host.stop))
  // Noted as they appear: a busy machine may not look in time.
  const toasts: string[] = []
  await context.exposeFunction('noteToast', (text: string) => toasts.push(text.trim()))
  await context.addInitScript(`new MutationObserver((changes) => {
    for (const node of changes.flatMap((change) => [...change.addedNodes])) {
      const toast = node.matches?.('.toast') ? node : node.querySelector?.('.toast')
      if (toast) noteToast(toast.textContent)
    }
  }).observe(document, { subtree: true, childList: true })`)
  return { host, context, toasts, page: await context.newPage() }
}

test.concurrent('the app starts from the phone, which keeps its files and nothing else', async (task) => {
  const { host, context, toasts, page } = await setUp(task, 'built')
  // The token is in the address on purpose, as is `sess_id` below: the list of cache keys must
  // later hold plain `/h5/` and the assets, without either.
  await page.goto(`${host.url}/h5/?auth_token=${host.shop.mall.signIn(LIN)}`)
  await untilCached(page, 'built')
  await clearHttpCache(page)
  // Emptied in place, since the host goes on writing to this same array.
  host.requested.length = 0
  await page.goto(`${host.url}/h5${GOODS}&sess_id=secret`)
  await button(page, '立即购买').waitFor()
  expect(host.requested.filter((path) => path.includes('/assets/'))).toEqual([])
  // A path outside `/h5/` goes through the page as well but must not be added to the cache.
  await page.evaluate(() => fetch('/office'))
  expect(await cacheKeys(page)).toEqual(await filesOf('built'))

  // No server.
  host.stop()
  // The page itself starts from the cache, and only its data is missing. That is why it shows its
  // failed state with a button, which works once the host is back.
  await page.goto(`${host.url}/h5${GROUP_GOODS}`)
  await page.locator('.goods-detail [data-state=failed]').waitFor()
  await host.resume()
  await button(page, '重试').click()
  await page.locator('.open-groups').waitFor()

  // No network. The settings have no failed state: they list what the application info names.
  host.stop()
  await context.setOffline(true)
  // `pop` takes the toast away, so the same wait after the next start can only be met by a new
  // one.
  await until(() => toasts.pop() === '没有网络')
  await page.goto(`${host.url}/h5/pages-other/pages/system/setting/setting`)
  await until(() => toasts.pop() === '没有网络')
  await page.getByText('清除缓存').waitFor()
  await host.resume()
  await context.setOffline(false)
  await page.getByText('中文').waitFor()

  // A network that hangs: the start does not wait the 30 s after which the worker gives up.
  host.fault = () => new Promise(() => {})
  // `commit` returns as soon as the page begins to arrive, as waiting for a full load could hang
  // on requests that are never answered.
  await page.goto(`${host.url}/h5/index.html`, { waitUntil: 'commit', timeout: 25_000 })
  await button(page, '分类').waitFor()
  host.fault = undefined

  // The host still decides who may frame a page.
  const outside = await context.newPage()
  // Another port is another origin of the same site, whose frames share the worker.
  const other = await startHost(folder('a'))
  task.onTestFinished(other.stop)
  await outside.goto(`${other.url}/office`)
  // Two addresses that differ only in `outer=1`. The app must appear in the first frame and not in
  // the second, hence the counts 1 and 0.
  await outside.setContent(
    [`${RESULT}&outer=1`, RESULT].map((path) => `<iframe src="${host.url}/h5${path}"></iframe>`).join(''),
  )
  const shown = outside
    .mainFrame()
    .childFrames()
    .map((frame) => frame.locator('#app').count())
  expect(await Promise.all(shown)).toEqual([1, 0])

  // The same build before a real mall. On a busy machine the server's answer may come too late for one start.
  host.deploy(folder('built'), false)
  // Reloads until the page comes without the mark of the sample mall, which shows that the
  // server's answer replaces the stored page although the build is the same.
  await until(async () => !(await (await page.reload())!.text()).includes('<meta name="sample-mall"'))
})

test.concurrent('an open app outlives two deployments, and the next start takes the last', async (task) => {
  const { host, context, page } = await setUp(task)
  await page.goto(`${host.url}/h5/`)
  await untilCached(page, 'a')
  host.requested.length = 0

  host.deploy(folder('b'))
  await comeToFront(page)
  await until(async () => (await cached(page)) === 'b')
  // Derived versions rename scripts but keep the names of styles, so a style that is already
  // stored must not be fetched again.
  expect(host.requested.filter((path) => path.endsWith('.css'))).toEqual([])

  // The next version comes only in part, and then there is no server.
  host.deploy(folder('c'))
  // One missing script makes version `c` incomplete. The worker must then keep `b` whole and not
  // mix the two.
  host.fault = (path) => (/start-app-.+js/.test(path) ? new Response('', { status: 404 }) : undefined)
  expect(await update(page)).toBe('b')
  host.stop()
  await clearHttpCache(page)
  // With the server gone and the HTTP cache empty, this page can start only from the stored `b`,
  // while the first one still runs `a`.
  const second = await context.newPage()
  await second.goto(`${host.url}/h5/`)
  await button(second, '分类').waitFor()
  await host.resume()
  host.fault = undefined
  await until(async () => (await cached(second)) === 'c')
  await clearHttpCache(page)
  // Both pages now load a part they have not needed so far, whose scripts the deployed `c` no
  // longer has under their names. It works only if the files of `a` and `b` are kept while pages
  // use them.
  for (const tab of [page, second]) {
    await follow(tab, GROUP_GOODS)
    await tab.locator('.open-groups').waitFor()
  }
  expect([await running(page), await running(second)]).toEqual(['a', 'b'])

  // Once this page is closed and the other reloaded, nothing runs an old version any more. Their
  // files may go, and in the end the cache holds exactly those of `c`.
  await second.close()
  await page.reload()
  expect(await running(page)).toBe('c')
  const last = await filesOf('c')
  await until(async () => (await cacheKeys(page)).length <= last.length)
  expect(await cacheKeys(page)).toEqual(last)
})

test.concurrent('an old version that cannot be replaced starts for a day at most', async (task) => {
  const { host, context, page } = await setUp(task)
  await page.goto(`${host.url}/h5/`)
  await untilCached(page, 'a')

  let deployed: Version
  const deploy = (version: Version) => host.deploy(folder((deployed = version)))
  deploy('b')
  // Answers with the script of whichever version is deployed, lengthened by two bytes. It still
  // runs in a browser, but its size no longer fits the one in the file list, so the worker can't
  // accept the version.
  host.fault = (path) =>
    /start-app-.+js/.test(path) ? rewritten(join(folder(deployed), path.slice('/h5/'.length))) : undefined
  async function rewritten(file: string): Promise<Response> {
    const script = await readFile(file, 'utf8')
    return new Response(`${script}\r\n`, { headers: { 'content-type': 'text/javascript' } })
  }
  expect([await update(page), await update(page)]).toEqual(['a', 'a'])
  await page.reload()
  expect(await running(page)).toBe('a')

  // Moves the worker's clock, not the page's, one millisecond past a day: 24 × 60 × 60 × 1000 is
  // 86,400,000. The value is worked out before `Date.now` is replaced, as the new function would
  // otherwise call itself.
  await context.serviceWorkers()[0]!.evaluate(() => {
    const tomorrow = Date.now() + 86_400_001
    Date.now = () => tomorrow
  })
  // The cache still holds `a`, since `b` can't be stored even now. What changes after a day is the
  // start, which takes the page from the server.
  expect(await update(page)).toBe('a')
  await page.reload()
  await button(page, '分类').waitFor()
  expect(await running(page)).toBe('b')

  // Without the server, the old version is better than none.
  host.stop()
  await page.reload()
  await button(page, '分类').waitFor()
  expect(await running(page)).toBe('a')

  // The next version has a day of its own.
  await host.resume()
  deploy('c')
  // `c` can't be stored either, but the day is counted anew for it, so the reload starts `a` again
  // although the clock is still ahead.
  expect(await update(page)).toBe('a')
  await page.reload()
  await button(page, '分类').waitFor()
  expect(await running(page)).toBe('a')
})

test.concurrent(
  'on a full phone, a new version takes the place of files that none uses, and then stays',
  async (task) => {
    const { host, context, page } = await setUp(task)
    await page.goto(`${host.url}/h5/`)
    await untilCached(page, 'a')
    // Stores 5 MB that belong to no version and takes the usage after that as the quota. Nothing
    // more fits until the worker removes this file, so storing `b` proves that it makes room.
    const quotaSize = await page.evaluate(async () => {
      const cache = await caches.open('orbelle-app')
      await cache.put('/h5/assets/left.js', new Response('x'.repeat(5_000_000)))
      return (await navigator.storage.estimate()).usage!
    })
    const session = await context.newCDPSession(page)
    await session.send('Storage.overrideQuotaForOrigin', { origin: host.url, quotaSize })
    host.deploy(folder('b'))
    expect(await update(page)).toBe('b')
    const { usage } = await page.evaluate(() => navigator.storage.estimate())
    // Now the quota is just what `b` takes up. Another update must leave it in place and not clear
    // it away in search of room.
    await session.send('Storage.overrideQuotaForOrigin', { origin: host.url, quotaSize: usage! })
    expect(await update(page)).toBe('b')
  },
)

test.concurrent('the update check restarts only into a new version that has arrived whole', async (task) => {
  const { host, toasts, page } = await setUp(task)
  await page.goto(`${host.url}/h5/`)
  await untilCached(page, 'a')

  // Makes the mall offer a package and shows the home until that offer is used up, then compares
  // the first toast. Old toasts are removed first, so that an earlier outcome can't be taken for
  // this one.
  async function update(outcome: string): Promise<void> {
    toasts.length = 0
    const { updates } = host.shop.subjects
    updates.offered = 'wgt'
    // The home skips its check while an earlier one is under way. The offer ends once the package is fetched.
    await vi.waitUntil(
      async () => {
        if (updates.offered === 'none') return true
        await showHomeAgain(page)
      },
      { timeout: STEP_MS, interval: 500 },
    )
    expect(await until(() => toasts[0])).toBe(outcome)
  }

  host.deploy(folder('b'))
  const scripts = (await filesOf('b')).filter((path) => path.endsWith('.js'))
  // The middle of the sorted scripts: of 25, index 12. Files on both sides of the lost one show
  // that a failure in between neither completes the version nor throws away what has come.
  const lost = scripts[scripts.length >> 1]!
  const html = await readFile(join(folder('b'), 'index.html'), 'utf8')
  // Only the last 20 bytes are missing, so type and status look right and the length alone gives
  // it away.
  const half = (await readFile(join(folder('b'), lost.slice('/h5/'.length)))).subarray(0, -20)
  const type = { 'content-type': 'text/javascript' }
  // Ways in which a file can come wrong: cut short, a page in place of a script, a redirect to
  // another script, and an error status with the right type. Each must end in the same failure.
  for (const wrong of [
    () => new Response(half, { headers: { ...type, 'cache-control': 'max-age=600' } }),
    () => new Response(html, { headers: { 'content-type': 'text/html', 'cache-control': 'max-age=600' } }),
    () => Response.redirect(host.url + scripts[0]),
    () => new Response('', { status: 503, headers: type }),
  ]) {
    host.fault = (path) => (path === lost ? wrong() : undefined)
    await update('更新失败')
  }
  await page.reload()
  expect(await running(page)).toBe('a')

  const arrived = await cacheKeys(page)
  // Scripts of `b` that arrived during the failed tries are still stored, so that the next try has
  // less to fetch.
  expect(arrived.filter((path) => scripts.includes(path)).length).toBeGreaterThan(10)
  await clearHttpCache(page)
  host.fault = undefined
  host.requested.length = 0
  await update('更新成功')
  // Only what had not arrived may be asked for again. The page `/h5/` is left out, since it has to
  // be fetched to learn which version the server has.
  expect(host.requested.filter((path) => path !== '/h5/' && arrived.includes(path))).toEqual([])
  // Stopped before the restart is seen, so `b` has to start from what the phone has stored. While
  // the page restarts its content can't be read, which counts as not yet.
  host.stop()
  await until(async () => (await running(page).catch(() => 'restarting')) === 'b')
  await button(page, '分类').waitFor()
})

test.concurrent('a start with half a file says so, and another try fetches it anew', async (task) => {
  const { host, context, page } = await setUp(task)
  // Turns an address into a file of the build. For `/h5/` nothing is left after the slice, and
  // `index.html` is taken.
  const read = (path: string) => readFile(join(folder('a'), path.slice('/h5/'.length) || 'index.html'))
  const html = (await read('/h5/')).toString()
  const entry = /import\(`(.+?)`/.exec(html)![1]!
  const texts = /\/h5\/assets\/common-.+?\.js/.exec(html)![0]
  const styles = /\/h5\/assets\/start-app-[^"`,]+?\.css/.exec(html)![0]

  // Without a worker, the browser alone keeps the files.
  await page.addInitScript('delete Navigator.prototype.serviceWorker')
  // After a long visit, the browser's record of what came is full.
  await page.addInitScript('performance.setResourceTimingBufferSize(1)')
  const address = `${host.url}/h5${GROUP_GOODS}`
  const shown = page.locator('.open-groups')
  await page.goto(address)
  await shown.waitFor()
  // The script of this page alone, whose name is known only from a visit that worked. The others
  // are named in the start page.
  const ownFile = host.requested.find((path) => /\/goods_detail-.+\.js$/.test(path))!
  // Each file comes once empty and once cut off, as the two fail differently: an empty script runs
  // without an error, while one that is cut off usually doesn't parse.
  for (const [path, size] of [
    [`/h5${GROUP_GOODS.split('?')[0]}`, 6000],
    [entry, 0],
    [entry, 2000],
    [texts, 0],
    [texts, 2000],
    [styles, 0],
    [styles, 2000],
    [ownFile, 0],
    [ownFile, 500],
  ] as const) {
    const type = /\.(js|css)$/.exec(path)?.[1]
    const half = (await read(type ? path : '/h5/')).subarray(0, size)
    // Assets are sent as immutable for a year, so the browser keeps the half file. A retry that
    // only reloaded would get the same half again, so it has to fetch past that cache.
    const headers = {
      'content-type': { js: 'text/javascript', css: 'text/css' }[type!] ?? 'text/html',
      'cache-control': type ? 'max-age=31536000, immutable' : 'no-cache',
    }
    host.fault = (asked) => (asked === path ? new Response(half, { headers }) : undefined)
    // The whole file from the round before may still be in the cache, and then the half one would
    // never be asked for.
    await clearHttpCache(page)
    await page.goto(address)
    await button(page, '重试').waitFor()
    if (path === entry) {
      // The words stay until the server has the app again, whatever it sends instead.
      for (const status of [502, 200]) {
        // Now every path gets this answer, even with status 200, so success can't be told by the
        // status. The button is enabled again once the try has ended.
        host.fault = () => new Response('Back soon', { status, headers: { 'content-type': 'text/html' } })
        await button(page, '重试').click()
        await page.locator('.failed button:enabled').waitFor()
      }
    }
    host.fault = undefined
    await button(page, '重试').click()
    await shown.waitFor()
  }

  const installed = await context.newPage()
  await installed.goto(`${host.url}/h5/`)
  await untilCached(installed, 'a')
  // Puts a script that doesn't parse straight into the worker's cache. The retry must replace the
  // stored file too, or each later start would fail in the same way.
  await installed.evaluate(async (path) => {
    const headers = { 'content-type': 'text/javascript' }
    await (await caches.open('orbelle-app')).put(path, new Response('let half = [', { headers }))
  }, entry)
  await installed.reload()
  await button(installed, '重试').click()
  await button(installed, '分类').waitFor()
  await untilCached(installed, 'a')

  // What an early worker has stored is checked once.
  const storedStyles = () =>
    installed.evaluate(async (path) => (await (await caches.match(path))!.text()).length, styles)
  const whole = await storedStyles()
  // Writes the page back with the same text but no header other than its type, and a style that is
  // far too short. Coming to the front must then restore the style to its length from before.
  await installed.evaluate(async (path) => {
    const cache = await caches.open('orbelle-app')
    const page = await (await cache.match('/h5/'))!.text()
    await cache.put('/h5/', new Response(page, { headers: { 'content-type': 'text/html' } }))
    await cache.put(path, new Response('.half', { headers: { 'content-type': 'text/css' } }))
  }, styles)
  await comeToFront(installed)
  await until(async () => (await storedStyles()) === whole)
})

test.concurrent(
  'a real mall that keeps offering a package neither blocks the home nor restarts it twice',
  async (task) => {
    const { host, toasts, page } = await setUp(task)
    // Without a worker, as on plain http.
    await page.addInitScript('delete Navigator.prototype.serviceWorker')
    host.deploy(folder('a'), false)
    const version = { status: 1, url: `${host.url}/app.wgt`, update_type: 'wgt' }
    // The old page just as the host serves it, kept to be given out later in place of the newer
    // one.
    const stale = await (await fetch(`${host.url}/h5/`)).text()
    host.fault = (path) => {
      if (path.endsWith('/check_version')) return Response.json({ errcode: 0, data: { version } })
      if (path === '/app.wgt') return new Response('package')
    }
    const count = (end: string) => host.requested.filter((path) => path.endsWith(end)).length
    /** A check begins only when the one before has ended. */
    async function checkTwice(): Promise<void> {
      const before = count('/check_version')
      await until(async () => {
        await showHomeAgain(page)
        return count('/check_version') > before + 2
      })
    }
    await page.goto(`${host.url}/h5/`)
    await checkTwice()
    expect([count('/app.wgt'), toasts]).toEqual([0, []])

    // A newer build, but a cache on the way goes on starting the old one.
    const offer = host.fault
    const newer = await readFile(join(folder('b'), 'index.html'), 'utf8')
    // Only the plain `/h5/` shows the newer build, while addresses of pages get the old one. The
    // check thus finds something new, but the restart lands in `a` again.
    host.fault = (path) =>
      /^\/h5\/(pages\/|$)/.test(path)
        ? new Response(path === '/h5/' ? newer : stale, { headers: { 'content-type': 'text/html' } })
        : offer(path)
    // The wait for the load begins before the offer is taken up, since the restart may come before
    // the next line has finished.
    const restarted = page.waitForEvent('load')
    await until(() => count('/app.wgt') || showHomeAgain(page).catch(() => undefined))
    await restarted
    await checkTwice()
    // After the restart the mall still offers the package and `a` still runs, yet the package was
    // fetched just once and one toast was shown. A second restart would raise both.
    expect([count('/app.wgt'), toasts, await running(page)]).toEqual([1, ['更新成功'], 'a'])
  },
)
