/*
 * Builds the app, serves it together with a sample mall from this same process, and takes readings
 * in Chromium as a phone would see it. Each reading is a function that opens pages of its own and
 * prints its result; the loop at the end runs them one after another, or just those named on the
 * command line. They share `mall`, to which some add dishes or rooms, and `plainPage`, the markup
 * served at `/plain` as a yardstick. Both are set at the bottom, before the first reading is
 * called.
 */
import { execFileSync } from 'node:child_process'
import { readdirSync, readFileSync } from 'node:fs'
import type { AddressInfo } from 'node:net'
import { availableParallelism, loadavg } from 'node:os'
import { sep } from 'node:path'
import { gzipSync } from 'node:zlib'
import { serve } from '@hono/node-server'
import { chromium, type Browser, type Page } from 'playwright'
import { createMall } from '../mall/app'
import { appFiles } from '../mall/host/app-files'
import { nodeSurroundings, serveApp } from '../mall/host/start'
import takeout from '../mall/modules/takeout'
import { fillMenu } from '../mall/modules/takeout/kitchens-office'
import live from '../mall/modules/live'
import { LIN } from '../mall/people/seed'
import type { TablePath } from '../src/runtime/page-table'
import { needBrowser } from './browser'

/**
 * Sizes and times of the built app, each beside its aim. These are readings, not tests: they depend on the
 * machine, so compare two runs on the same one.
 */
const note = (what: string, measured: string, aim = '') =>
  console.log(`${what}: ${measured}${aim && ` (aim: ${aim})`}`)

/**
 * Sorts the given array in place, so the order of the readings is lost. With 7 readings it takes
 * the fourth; with an even number it would take the upper of the middle two.
 */
const median = (numbers: number[]) => numbers.sort((a, b) => a - b)[Math.floor(numbers.length / 2)]!
const ms = (time: number) => `${Math.round(time)} ms`

/**
 * The ratio is taken before rounding: medians of 900 and 600 give "900 ms, 1.50 times a plain page
 * (600 ms)".
 */
function compared(times: Record<'app' | 'plain', number[]>): string {
  const [app, plain] = [median(times.app), median(times.plain)]
  return `${ms(app)}, ${(app / plain).toFixed(2)} times a plain page (${ms(plain)})`
}

/**
 * Left out, these mean full speed, an open line and no service worker.
 */
interface Conditions {
  /** How many times slower the CPU is. */
  slower?: number
  /** 1.6 Mbit/s with a round trip of 150 ms. */
  slowLine?: boolean
  /** Lets the service worker fill its cache, which would disturb any other reading. */
  worker?: boolean
}

/**
 * Each call makes a context of its own, with empty caches and storage, so a page never profits
 * from an earlier reading. The caller must close the context and not just the page.
 */
async function phone(browser: Browser, { slower = 1, slowLine, worker }: Conditions = {}): Promise<Page> {
  const context = await browser.newContext({
    viewport: { width: 375, height: 812 },
    deviceScaleFactor: 2,
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
    // The readings run scripts in the page.
    bypassCSP: true,
    serviceWorkers: worker ? 'allow' : 'block',
  })
  const page = await context.newPage()
  if (slower === 1 && !slowLine) return page
  const session = await context.newCDPSession(page)
  // Set before the caller navigates, so the whole load is slowed. A rate of 1 leaves the CPU as it
  // is, which is the case when only the line is slow.
  await session.send('Emulation.setCPUThrottlingRate', { rate: slower })
  if (slowLine) {
    await session.send('Network.enable')
    // Chromium wants bytes per second, hence the division by 8: 1.6 Mbit/s are 200,000 bytes.
    await session.send('Network.emulateNetworkConditions', {
      offline: false,
      latency: 150,
      downloadThroughput: 1_600_000 / 8,
      uploadThroughput: 750_000 / 8,
    })
  }
  return page
}

/**
 * Reads the files from the build on disk, not from the network, and compresses each by itself
 * before adding up, as a server would send them. The names must therefore exist in `dist/assets`.
 */
const kilobytes = (files: string[]) =>
  files.reduce((sum, file) => sum + gzipSync(readFileSync(`dist/assets/${file}`)).length, 0) / 1024
const isScript = (file: string) => file.endsWith('.js')

/** The scripts and styles that an address loads until it is drawn and has loaded no more for `quietMs`. */
async function codeOf(page: Page, address: string, quietMs: number): Promise<string[]> {
  // A set, so a file that is asked for twice counts once. The listener is in place before the page
  // is opened, so the first requests are seen too.
  const files = new Set<string>()
  page.on('request', (request) => {
    const file = /\/h5\/assets\/(.*)/.exec(request.url())?.[1]
    if (file) files.add(file)
  })
  await page.goto(address)
  // On a busy machine the network falls silent long before the page is done.
  await page
    .waitForFunction(() =>
      [...document.querySelectorAll('.launch, .page-loading, .skeleton')].every(
        (one) => !one.checkVisibility(),
      ),
    )
    .catch(() => console.warn(`Still loading, so its reading may be too low: ${new URL(address).pathname}`))
  // Starting at -1 forces at least one round. The loop ends after a round that brought no new
  // file: with 12, then 15, then 15 files it stops after the third.
  for (let before = -1; before < files.size;) {
    before = files.size
    // Waits for an idle moment before the quiet time begins. The timeout of 5 seconds keeps a page
    // that is never idle from holding this up.
    await page.evaluate('new Promise((done) => requestIdleCallback(done, { timeout: 5000 }))')
    await page.waitForTimeout(quietMs)
  }
  // Closes the whole context, so the page that was passed in cannot be used afterwards.
  await page.context().close()
  return [...files]
}

/**
 * The size takes in scripts alone, but the number of files takes in styles too: 18 files with 15
 * scripts are printed as "18 (3 of them styles)".
 */
async function firstLoad(browser: Browser, base: string): Promise<void> {
  const files = await codeOf(await phone(browser), `${base}/h5/`, 3000)
  const scripts = files.filter(isScript)
  note('JavaScript of the home tab, gzipped', `${kilobytes(scripts).toFixed(1)} KB`, '110 KB')
  note(
    'Files of code of the home tab',
    `${files.length} (${files.length - scripts.length} of them styles)`,
    '20',
  )
}

/** Pages that load more code once they have a record to show. */
const filledBy: Record<string, string> = {
  'pages-other/pages/goods/goods_detail/goods_detail': 'id=101',
  'pages-other/pages/seller/seller_detail/seller_detail': 'id=12',
  'pages-account/pages/score_mall/goods/goods_detail': 'id=801',
  'pages-account/pages/diy_page/diy_page/diy_page': 'id=1',
  'pintuan/pages/pt_index/pt_index/goods_detail': 'id=172',
  'seckill/pages/seckill_index/seckill_index/goods_detail': 'id=181',
  'flashsale/pages/fs_index/fs_index/goods_detail': 'id=841',
  'prorate/pages/pr_goods/pr_goods/goods_detail': 'id=1802',
  'service/pages/service_goods/service_goods/goods_detail': 'id=1601',
  'service/pages/service_package_goods/service_package_goods/goods_detail': 'id=1651',
  'takeout/pages/to_goods/goods_detail/goods_detail': 'id=410003&store_id=411',
  'takeout/pages/to_seller/seller_detail/seller_detail': 'id=41&store_id=411',
  'liveplay/pages/live_room/room/room': 'id=701',
} satisfies { [Path in TablePath]?: string }

/** Opens every page, signed in, and weighs the scripts that the home does not load, texts included. */
async function heaviestPages(browser: Browser, base: string): Promise<void> {
  const home = await codeOf(await phone(browser), `${base}/h5/`, 3000)
  // Leaves out what the home has already loaded, and also the files whose names begin with
  // `PhoneMap-` or `jsQR-`, which would otherwise add to the pages that use them.
  const counts = (file: string) => isScript(file) && !home.includes(file) && !/^(PhoneMap|jsQR)-/.test(file)
  // The list of pages comes from the folders, so a new page is weighed without being named here. A
  // page lies in `pages/`, or in `pages/` one folder down, and its path is the file name without
  // `.vue`.
  const paths = readdirSync('src/packages', { recursive: true, encoding: 'utf8' })
    .map((file) => file.replaceAll(sep, '/'))
    .filter((file) => /^([^/]+\/)?pages\/.*\.vue$/.test(file))
    .map((file) => file.replace(/\.vue$/, ''))
  const weights: { path: string; size: number }[] = []
  async function work(): Promise<void> {
    // `pop` takes a path at once, with no wait in between, so no two workers get the same one. The
    // loop ends when the list is empty and `pop` gives undefined.
    for (let path; (path = paths.pop());) {
      const address = `${base}/h5/${path}?auth_token=${mall.mall.signIn(LIN)}&${filledBy[path] ?? ''}`
      // A page with a record loads more code after its data has come, so it gets 3 seconds of
      // quiet; the others get 0.3, which keeps the run short.
      const files = await codeOf(await phone(browser), address, filledBy[path] ? 3000 : 300)
      weights.push({ path, size: kilobytes(files.filter(counts)) })
    }
  }
  // Four pages at a time are fine here, because sizes are read and not times. The order in which
  // they finish does not matter, as the weights are sorted below.
  await Promise.all([work(), work(), work(), work()])
  for (const { path, size } of weights.sort((a, b) => b.size - a.size).slice(0, 5)) {
    note(`Beyond the home: ${path}`, `${size.toFixed(1)} KB`, 'about 60 KB')
  }
}

/** Counted at a server of its own, and without the browser's HTTP cache, which may drop files at any time. */
async function secondStart(browser: Browser): Promise<void> {
  const files = appFiles('dist', () => true)
  let sent = 0
  const counting = serve({
    port: 0,
    fetch(request) {
      // Counts the requests that reach the server. A file that the service worker answers from its
      // cache does not get this far.
      if (request.url.includes('/h5/assets/')) sent++
      return request.url.includes('/h5/') ? files(request) : mall.fetch(request)
    },
  })
  const address = `http://localhost:${(counting.address() as AddressInfo).port}/h5/`
  const first = await phone(browser, { worker: true })
  await first.goto(address)
  // The service worker fills its cache in the background, after the page has loaded. The wait ends
  // once a cache holds `/h5/`.
  while (!(await first.evaluate(() => caches.match('/h5/').then(Boolean)))) await first.waitForTimeout(500)
  // Takes in the whole folder, not just what the home asked for.
  const all = readdirSync('dist/assets')
  note('The whole app, kept on the phone, gzipped', `${kilobytes(all).toFixed(0)} KB in ${all.length} files`)
  // Empties the browser's HTTP cache and leaves the service worker's own storage alone. Otherwise
  // a file missing from the worker's cache could still come from the HTTP cache and go uncounted.
  await (await first.context().newCDPSession(first)).send('Network.clearBrowserCache')
  // The second page opens in the same context, which holds the service worker and its cache; a new
  // context would start with neither. It opens before the first is closed.
  const second = await first.context().newPage()
  await first.close()
  // Drops the requests of the first start and of the filling of the cache.
  sent = 0
  // The list of files is ignored, since it also names those that come from the cache. The call
  // serves to wait until the start is over, and it closes the context.
  await codeOf(second, address, 6000)
  note('Files of code that a second start downloads', String(sent), '0')
  counting.close()
}

/** Pictures of the first screen, above the tab bar: a page has its content when they are there. */
const firstPictures = () =>
  [...document.images].filter((image) => {
    // This function is sent to the page as source text, so it can use nothing from this file, just
    // what the page itself has.
    const box = image.getBoundingClientRect()
    const middle = box.left + box.width / 2
    // The middle of the picture must lie on the screen, so a slide waiting at the side is not
    // counted. On a screen 812 high, the top must lie above 752.
    return box.width > 0 && box.top < innerHeight - 60 && box.bottom > 0 && middle > 0 && middle < innerWidth
  })

async function contentTime(
  browser: Browser,
  address: string,
  pictures: number,
  conditions: Conditions,
): Promise<number> {
  const page = await phone(browser, conditions)
  // Returns as soon as the answer begins to arrive, so the watching starts before the pictures are
  // there.
  await page.goto(address, { waitUntil: 'commit' })
  // Gives false until enough pictures have loaded, then the page's own clock, which counts from
  // the start of its navigation. `naturalWidth` is 0 until a picture has arrived. Looking once a
  // frame keeps the time exact to about a frame.
  const time = await page.waitForFunction(
    `(${firstPictures})().filter((image) => image.naturalWidth).length >= ${pictures} && performance.now()`,
    undefined,
    { polling: 'raf' },
  )
  const taken = Number(await time.jsonValue())
  await page.context().close()
  return taken
}

async function homeContent(browser: Browser, base: string): Promise<void> {
  const page = await phone(browser)
  await page.goto(`${base}/h5/`, { waitUntil: 'networkidle' })
  // While a banner turns there are two: the fewest pictures are those of a page at rest.
  for (let i = 0; i < 12; i++) {
    // Twelve looks, 200 ms apart, cover about two and a half seconds.
    await page.waitForTimeout(200)
    // Keeps the size at which each picture is shown, so the plain page draws it equally large. The
    // `&` is escaped because the address goes into an attribute.
    const pictures = (await page.evaluate(`(${firstPictures})().map(({ src, width, height }) =>
      '<img src="' + src.replaceAll('&', '&amp;') + '" width="' + width + '" height="' + height + '">').join('')`)) as string
    // The shortest markup wins, as a stand for the fewest pictures. This relies on `plainPage`
    // being empty at the start, which holds as long as `firstPicture`, which writes it too, runs
    // later.
    if (!plainPage || pictures.length < plainPage.length) plainPage = pictures
  }
  await page.context().close()
  // Splitting gives one piece more than there are pictures. The number tells `contentTime` how
  // many to wait for, on both pages.
  const pictures = plainPage.split('<img').length - 1
  for (const [what, conditions, aim] of [
    ['CPU 4 times slower', { slower: 4 }, '1.5 times'],
    ['slow line (1.6 Mbit/s, 150 ms)', { slowLine: true }, '2.5 times'],
  ] as const) {
    const times = { app: [] as number[], plain: [] as number[] }
    // App and plain page take turns, so a machine that slows down during the run affects both
    // alike.
    for (let i = 0; i < 7; i++) {
      times.app.push(await contentTime(browser, `${base}/h5/`, pictures, conditions))
      times.plain.push(await contentTime(browser, `${base}/plain`, pictures, conditions))
    }
    note(`Home tab with its ${pictures} pictures, ${what}`, compared(times), aim)
  }
}

/** A link to goods, beside a page that holds nothing but their first picture. */
async function firstPicture(browser: Browser, base: string): Promise<void> {
  const link = `${base}/h5/pages-other/pages/goods/goods_detail/goods_detail?id=101`
  // Stores the picture it found as the new plain page. Called for `/plain` it finds that same
  // picture, so the markup stays the same from one call to the next.
  async function timeOf(address: string): Promise<number> {
    const page = await phone(browser)
    // The page itself looks: polling from outside would hold it up.
    await page.addInitScript(`(function look() {
      const picture = [...document.images].find((one) => one.width >= 375 && one.complete && one.naturalWidth)
      if (picture) window.seen = { time: performance.now(), src: picture.src }
      else requestAnimationFrame(look)
    })()`)
    await page.goto(address, { waitUntil: 'networkidle' })
    // `seen` is set by the script above once a picture at least 375 wide has loaded. If there was
    // none by the time the network fell silent, this throws and the reading ends.
    const { time, src } = (await page.evaluate('seen')) as { time: number; src: string }
    plainPage = `<img src="${src.replaceAll('&', '&amp;')}" width="375" height="375">`
    await page.context().close()
    return time
  }
  // This time is thrown away. The call has to come first because it fills `plainPage`, without
  // which `/plain` would have no picture of the goods.
  await timeOf(link)
  const times = { app: [] as number[], plain: [] as number[] }
  // A reading falls on a frame, 17 ms apart: only many of them give a steady middle.
  for (let i = 0; i < 31; i++) {
    times.app.push(await timeOf(link))
    times.plain.push(await timeOf(`${base}/plain`))
  }
  note('First picture of goods opened by a link', compared(times), '1.5 times')
}

async function nextPage(browser: Browser, base: string): Promise<void> {
  const page = await phone(browser, { slower: 4 })
  // Starts on the account tab, so the first tap, on 分类, already leads elsewhere. The names then
  // alternate, and each tap changes the page.
  await page.goto(`${base}/h5/pages/account/index/index`, { waitUntil: 'networkidle' })
  const times: number[] = []
  for (const tab of ['分类', '账户', '分类', '账户', '分类']) {
    times.push(
      await page.evaluate(async (name) => {
        const button = [...document.querySelectorAll('nav button')].find((one) =>
          one.textContent?.includes(name),
        )
        // The clock starts after the button has been found, so the search is not part of the time.
        const start = performance.now()
        ;(button as HTMLElement).click()
        // A frame callback runs before the frame is drawn. The timeout set inside it runs after
        // that, so the time includes the work of drawing.
        await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)))
        return performance.now() - start
      }, tab),
    )
    // Lets the page come to rest, so that its late work does not count towards the next tap.
    await page.waitForTimeout(400)
  }
  note('From a tap to the next page’s first frame, CPU 4 times slower', ms(median(times)), '100 ms')
  await page.context().close()
}

async function manyPages(browser: Browser, base: string): Promise<void> {
  const page = await phone(browser)
  await page.goto(`${base}/h5/`, { waitUntil: 'networkidle' })
  const session = await page.context().newCDPSession(page)
  // Collects garbage first, so that the number shows what is still held and not what merely waits
  // to be freed.
  const heap = async () => {
    await session.send('HeapProfiler.collectGarbage')
    return (await session.send('Runtime.getHeapUsage')).usedSize / 1024 / 1024
  }
  // Read with one page open, as the base for the reading with 50.
  const before = await heap()
  for (let i = 0; i < 50; i++) {
    await page.evaluate(() =>
      window.postMessage(
        {
          orbelle: 'launch',
          data: 'app:///pages-other/pages/goods/goods_list/goods_list?n=' + Math.random(),
        },
        location.origin,
      ),
    )
    await page.waitForTimeout(60)
  }
  // Gives the last pages time to finish loading before the memory is read.
  await page.waitForTimeout(1000)
  note(
    'Memory of scripts with 50 pages open',
    `${(await heap()).toFixed(1)} MB (${before.toFixed(1)} MB with one)`,
  )
  await page.context().close()
}

const GOODS = 5000
const GOODS_A_PAGE = 20

/** A mall with thousands of goods, each with a photograph of its own. */
async function crowdedMall(base: string) {
  // Takes real goods from the mall as samples, so the made-up ones have all the fields that the
  // app reads.
  const reply = await fetch(`${base}/app.goods/goods/search_goods`, { method: 'POST' })
  const samples = (await reply.json()).data.data.data as { image: string }[]
  // One drawing serves for all goods, but each gets an address of its own, so the browser has to
  // load each one and cannot reuse the first.
  const photo = new Uint8Array(await nodeSurroundings.drawing('1f45f'))
  return serveApp(0, async (request) => {
    const { pathname, origin } = new URL(request.url)
    if (pathname.startsWith('/photo/'))
      return new Response(photo, { headers: { 'content-type': 'image/webp' } })
    // Only the search is replaced. The app itself and its other calls are answered by the usual
    // mall.
    if (!pathname.endsWith('/search_goods')) return mall.fetch(request)
    // Reading the text uses up the body of the request, so it must not be passed on to the mall
    // after this.
    const current_page = Number(new URLSearchParams(await request.text()).get('page'))
    const data = Array.from({ length: GOODS_A_PAGE }, (_, i) => {
      // Numbers run on from page to page, starting at 0: page 3 begins with (3 - 1) * 20 = 40.
      const id = (current_page - 1) * GOODS_A_PAGE + i
      // The id and image come after the spread, so they replace those of the sample.
      return { ...samples[id % samples.length], id, image: `${origin}/photo/${id}` }
    })
    // 5000 goods at 20 a page make 250 pages.
    const page = { data, current_page, last_page: GOODS / GOODS_A_PAGE, per_page: GOODS_A_PAGE, total: GOODS }
    return Response.json({ errcode: 0, message: '', data: { data: page } })
  })
}

/**
 * Compares the load of the last minute with half the cores: with 8 of them, a load above 4 adds
 * the remark. On Windows the load reads 0, so the remark does not appear there.
 */
const busy = () => (loadavg()[0]! > availableParallelism() / 2 ? ', on a busy machine' : '')

/** Scrolls by a gesture, and counts the frames that were due and those that did not come. */
async function scrollFrames(page: Page, gesture: { y: number; speed: number; yDistance: number }) {
  const session = await page.context().newCDPSession(page)
  // Notes the time of each frame for as long as `frameTimes` is still this array. `push` returns
  // the new length, which is truthy, so the chain goes on to ask for the next frame.
  await page.evaluate(`{
    const times = (window.frameTimes = [])
    const next = (time) => frameTimes === times && times.push(time) && requestAnimationFrame(next)
    requestAnimationFrame(next)
  }`)
  await session.send('Input.synthesizeScrollGesture', { x: 180, gestureSourceType: 'mouse', ...gesture })
  // Hands over the times and puts a new array in their place in one step, which also stops the
  // recorder above.
  const frames = (await page.evaluate('[frameTimes, (frameTimes = [])][0]')) as number[]
  // `slice(1)` shifts the list, so each time is compared with the one before it. A gap of 50 ms is
  // three frames of 16.7 ms, so two did not come.
  const late = frames.slice(1).map((time, i) => Math.round((time - frames[i]!) / (1000 / 60)) - 1)
  // Two frames close together round to a gap of 0 and give -1, which must not make up for one that
  // was dropped.
  const dropped = late.reduce((sum, missed) => sum + Math.max(0, missed), 0)
  return { dropped, all: frames.length + dropped }
}

/** A list that goes on and on: whether frames are dropped while it moves, and what it holds. */
async function longList(browser: Browser, base: string): Promise<void> {
  const crowded = await crowdedMall(base)
  const page = await phone(browser)
  await page.goto(`${crowded.url}/h5/pages-other/pages/goods/goods_list/goods_list`, {
    waitUntil: 'networkidle',
  })
  const session = await page.context().newCDPSession(page)
  // Source text that is put into the scripts below. It picks the scrolling box that holds
  // products, since other pages may have one as well.
  const list = `document.querySelector('.page-scroll:has(.product)')`

  // At the start the loop in the page ends at once. For the middle it asks for 2500 * 150 =
  // 375,000 px. At the end it asks for 750,000, more than the 700,000 or so that 5000 goods fill,
  // so there it stops after 100 rounds of 20 ms without growth.
  for (const [place, goods] of Object.entries({ start: 0, middle: GOODS / 2, end: GOODS })) {
    // To the end of what is there, until enough is there; two goods stand on a line of some 280 px.
    await page.evaluate(`(async () => {
      const list = ${list}
      for (let still = 0, before = 0; list.scrollHeight < ${goods * 150} && still < 100; still++) {
        if (list.scrollHeight > before) still = 0
        before = list.scrollTop = list.scrollHeight
        await new Promise((resolve) => setTimeout(resolve, 20))
      }
    })()`)
    await page.waitForTimeout(1000)
    // A negative distance moves down the list. At the end nothing is left below, so the gesture
    // goes back up.
    const frames = await scrollFrames(page, {
      y: 600,
      speed: 3000,
      yDistance: place === 'end' ? 9000 : -9000,
    })
    await session.send('HeapProfiler.collectGarbage')
    const heap = (await session.send('Runtime.getHeapUsage')).usedSize / 1024 / 1024
    const { nodes } = await session.send('Memory.getDOMCounters')
    note(
      `Scrolling at the ${place} of ${GOODS} goods${busy()}`,
      `${frames.dropped} of ${frames.all} frames dropped, ${heap.toFixed(1)} MB, ${nodes} nodes`,
      'none dropped',
    )
  }
  await page.context().close()
  // This mall has a server of its own, which has to be closed here.
  crowded.close()
}

/** The list of a goods' open groups, whose countdowns tick ten times a second, beside one whose groups have none. */
async function countdowns(browser: Browser, base: string): Promise<void> {
  async function reading(seconds: number): Promise<string> {
    const page = await phone(browser)
    // Lets the real request through and changes its answer: the first group is repeated 50 times,
    // so all fields are as the app expects them.
    await page.route('**/pt_goods/pt_group', async (route) => {
      const reply = await (await route.fetch()).json()
      const [group] = reply.data.pt_group.data
      // With 600 the groups get 600, 1200 and so on up to 30,000, so that none runs out during the
      // reading. With 0 they all get 0, and no countdown runs.
      const data = Array.from({ length: 50 }, (_, i) => ({
        ...group,
        id: i + 1,
        end_timestamp: seconds * (i + 1),
      }))
      await route.fulfill({ json: { ...reply, data: { pt_group: { total: data.length, data } } } })
    })
    await page.goto(`${base}/h5/pintuan/pages/pt_index/pt_index/goods_detail?id=172`, {
      waitUntil: 'networkidle',
    })
    await page.locator('.open-groups header button').click()
    await page.waitForTimeout(1000)
    let [dropped, all] = [0, 0]
    // Goes down, up and down again, so the list ends away from its top, which the check below
    // needs.
    for (const yDistance of [-2000, 2000, -2000]) {
      const frames = await scrollFrames(page, { y: 400, speed: 1000, yDistance })
      dropped += frames.dropped
      all += frames.all
    }
    const first = await page.locator('[role=dialog] .open-group').first().boundingBox()
    // A list that stands still drops no frames and would look perfect, so the reading fails if the
    // first group is still in its place.
    if (!first || first.y > 0) throw new Error('The list of groups did not scroll')
    await page.context().close()
    return `${dropped} of ${all}`
  }
  // One after the other, because two pages at once would slow each other down.
  const [running, without] = [await reading(600), await reading(0)]
  note(
    `Scrolling 50 running countdowns${busy()}`,
    `${running} frames dropped (${without} without)`,
    'as without',
  )
}

/** A takeout menu whose dishes pass by its sticky categories. */
async function longMenu(browser: Browser, base: string): Promise<void> {
  // Writes the dishes straight into the mall that the server uses. They stay there for the
  // readings that follow.
  fillMenu(mall.subjects, mall.subjects.use(takeout).kitchens, 41, 500)
  const page = await phone(browser)
  await page.goto(`${base}/h5/takeout/pages/to_seller/seller_detail/seller_detail?id=41&goods_id=410001`)
  await page.waitForSelector('.shelf-row')
  const list = `document.querySelector('.page-scroll:has(.shelf)')`
  // The page was not awaited until the network fell silent, so this scroll runs while dishes are
  // still coming in.
  const loading = await scrollFrames(page, { y: 600, speed: 3000, yDistance: -9000 })
  // The browser cuts the huge position down to the end of the list. It is set again at each look,
  // which brings in further dishes until the last one is there. The assignment gives a truthy
  // number, so the second half is reached.
  await page.waitForFunction(`(${list}.scrollTop = 1e6) && ${list}.textContent.includes('500 号')`)
  await page.waitForTimeout(1000)
  // Starts from the end, so this one goes up.
  const loaded = await scrollFrames(page, { y: 600, speed: 3000, yDistance: 9000 })
  const categories = await page.locator('.shelf nav').boundingBox()
  // The reading is about dishes that pass by categories that stay in place. If those have left the
  // screen, it measured something else.
  if (!categories || categories.y < 0) throw new Error('The categories scrolled away')
  note(
    `Scrolling a menu of 500 dishes${busy()}`,
    `${loading.dropped} of ${loading.all} frames dropped while it loads, ${loaded.dropped} of ${loaded.all} at its end`,
    'none dropped',
  )
  await page.context().close()
}

const roomPage = (base: string, id: number) => `${base}/h5/liveplay/pages/live_room/room/room?id=${id}`

/**
 * Listeners are returned apart from the memory, since `busyRoom` prints the memory alone and
 * `manyRooms` prints both.
 */
async function holdings(page: Page) {
  const session = await page.context().newCDPSession(page)
  await session.send('HeapProfiler.collectGarbage')
  const heap = (await session.send('Runtime.getHeapUsage')).usedSize / 1024 / 1024
  const { nodes, jsEventListeners } = await session.send('Memory.getDOMCounters')
  return { memory: `${heap.toFixed(1)} MB, ${nodes} nodes`, listeners: jsEventListeners }
}

/** A live room that gets 50 messages a second for a minute, every tenth of them a like. */
async function busyRoom(browser: Browser, base: string): Promise<void> {
  // The mall runs in this process, so messages go straight into the hub, with no requests from
  // here that would take time themselves.
  const { hub, rooms } = mall.subjects.use(live)
  const room = rooms.get(701)
  const page = await phone(browser)
  await page.goto(roomPage(base, room.id))
  await page.waitForFunction(`document.querySelector('[role=log] li')`)
  // Keeps two counts and no list of times, because the memory of this page is read afterwards. A
  // gap of 50 ms adds three frames due and two dropped. The frame that came counts as one at
  // least.
  await page.evaluate(`{
    const frames = (window.frameCount = { all: 0, dropped: 0 })
    let last = performance.now()
    requestAnimationFrame(function next(time) {
      const due = Math.max(1, Math.round((time - last) / (1000 / 60)))
      frames.all += due
      frames.dropped += due - 1
      last = time
      requestAnimationFrame(next)
    })
  }`)
  const began = Date.now()
  let sent = 0
  async function sendUntil(count: number): Promise<string> {
    while (sent < count) {
      // Message n is due n * 20 ms after the beginning, not 20 ms after the one before, so delays
      // do not add up. When it is already late, the wait is next to nothing, and the time lost is
      // caught up.
      await new Promise((resolve) => setTimeout(resolve, began + ++sent * 20 - Date.now()))
      // Numbers that end in 5 become likes. The counts passed in end in 0, so the message awaited
      // below is one that was really sent.
      if (sent % 10 === 5) rooms.like(room, 10086)
      else hub.say(room.id, 10087, 'Zhou', `Message ${sent}`)
    }
    await page.waitForFunction(`document.body.textContent.includes('Message ${count}')`)
    return (await holdings(page)).memory
  }
  // `sent` lives outside the function, so the second call goes on from 500. At 20 ms each, 500
  // messages take 10 seconds and 3000 take a minute.
  const [early, late] = [await sendUntil(500), await sendUntil(3000)]
  const { dropped, all } = (await page.evaluate('frameCount')) as Record<string, number>
  note(
    `A live room with 50 messages a second for a minute${busy()}`,
    `${dropped} of ${all} frames dropped`,
    'none dropped',
  )
  note('What that room holds after the minute', `${late} (${early} after 10 s)`, 'as after 10 s')
  await page.context().close()
}

/** What is left after swiping through 30 live rooms, beside what the first one needed. */
async function manyRooms(browser: Browser, base: string): Promise<void> {
  const { hub, rooms } = mall.subjects.use(live)
  const model = rooms.get(702)
  // Adds 40 rooms like the model and keeps 31 of them: the one to start in and 30 to swipe to.
  // Four rooms before and five after remain, so that the first and last are not at the edge of
  // what was added.
  const ids = Array.from({ length: 40 }, () => rooms.add(model.anchorId, model, { state: 'live' }).id).slice(
    4,
    35,
  )
  const page = await phone(browser)
  // Runs before the scripts of the page, so that all its timers pass through here. A timeout
  // leaves the set when it runs or is cleared, an interval only when cleared. Both kinds share one
  // pool of ids, so one function can clear either.
  await page.addInitScript(`{
    const running = (window.runningTimers = new Set())
    const { setTimeout: once, setInterval: often, clearTimeout: clear } = window
    window.setTimeout = (run, ms, ...rest) => {
      const id = once(() => (running.delete(id), run(...rest)), ms)
      return running.add(id), id
    }
    window.setInterval = (...all) => {
      const id = often(...all)
      return running.add(id), id
    }
    window.clearTimeout = window.clearInterval = (id) => (running.delete(id), clear(id))
  }`)
  // The header must name the room and its log must hold a line, so a room counts as entered once
  // its messages are there.
  const entered = (id: number) =>
    page.waitForFunction(
      `document.querySelector('.room-header')?.textContent.includes('${id}') && !!document.querySelector('[role=log] li')`,
    )
  async function reading(): Promise<string> {
    // The browser holds on to what was touched last, which may be a room that has gone.
    await page.touchscreen.tap(330, 300)
    // Timers of the start and of the last message run out first.
    await page.waitForTimeout(11_000)
    // Counts the rooms to which the hub still has listeners. A room that is swiped away but not
    // left would raise this number.
    const groups = ids.filter((id) => hub.listeners(id).length).length
    const { listeners, memory } = await holdings(page)
    return `${groups} group, ${listeners} listeners, ${await page.evaluate('runningTimers.size')} timers, ${memory}`
  }
  await page.goto(roomPage(base, ids[0]!))
  await entered(ids[0]!)
  const first = await reading()
  const session = await page.context().newCDPSession(page)
  for (const id of ids.slice(1)) {
    // One finger moves up from 480 to 60. The last entry has the y 0, which stands for no finger
    // at all, since the end of a touch has to come with an empty list.
    for (const [type, y] of [
      ['touchStart', 480],
      ['touchMove', 400],
      ['touchMove', 60],
      ['touchEnd', 0],
    ] as const) {
      await session.send('Input.dispatchTouchEvent', { type, touchPoints: y ? [{ x: 330, y }] : [] })
    }
    // Waits for the next room before the next swipe; otherwise a swipe could fall into the change
    // and be lost, and the ids would no longer match.
    await entered(id)
  }
  note('After swiping through 30 live rooms', await reading(), `as in the first: ${first}`)
  await page.context().close()
}

// Comes first, since the readings serve and weigh the files in `dist`. If the build fails, this
// throws before a server or browser is started.
execFileSync('npx', ['vite', 'build', '--logLevel', 'warn'], { stdio: 'inherit' })
const mall = createMall(nodeSurroundings)
/** The home's first pictures and nothing else. */
let plainPage = ''
/**
 * Port 0 lets the system choose a free one, which `server.url` then names. `plainPage` is read at
 * each request, so `/plain` shows what was stored last.
 */
const server = await serveApp(0, async (request) =>
  request.url.endsWith('/plain')
    ? new Response(`<!doctype html><meta name="viewport" content="width=device-width">${plainPage}`, {
        headers: { 'content-type': 'text/html' },
      })
    : mall.fetch(request),
)
const browser = await chromium.launch({ executablePath: needBrowser() })
try {
  // `npm run measure -- firstLoad homeContent` takes only these readings.
  const chosen = process.argv.slice(2)
  // The order matters: `homeContent` needs `plainPage` to be empty and so stands before
  // `firstPicture`. The function's own name is what one types to choose it, so renaming a function
  // changes the command.
  for (const measure of [
    firstLoad,
    heaviestPages,
    secondStart,
    homeContent,
    firstPicture,
    nextPage,
    manyPages,
    longList,
    longMenu,
    countdowns,
    busyRoom,
    manyRooms,
  ]) {
    // A name that matches none of these runs nothing and gives no message.
    if (!chosen.length || chosen.includes(measure.name)) await measure(browser, server.url)
  }
} finally {
  // Both are closed even when a reading throws, as an open server would keep the process alive.
  await browser.close()
  server.close()
}
