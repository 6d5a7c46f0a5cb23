/*
 * Builds and serves the app once with `npm start`, then drives it in Chromium as a phone would.
 * The setup fills `base`, `output` and `browser`, on which the tests rely. A test takes a page
 * from `visitor` or `signedIn`, sets its listeners and routes before opening an address, and
 * leaves the closing to `onTestFinished`. Holding or aborting chosen requests shows what the page
 * does by itself before the app's files arrive, or without them. The later tests put the app in
 * frames of other sites and behind a second host.
 */
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { createServer as createSite } from 'node:http'
import { createServer, type AddressInfo } from 'node:net'
import { chromium, type Browser, type Frame, type Page } from 'playwright'
import { beforeAll, expect, onTestFinished, test, vi } from 'vitest'
import { realMall } from '@mall/host/real-mall'
import { serveApp } from '@mall/host/start'
import { findBrowser } from '../../scripts/browser.ts'
import { bePatient, STEP_MS, TEST_MS } from './patience'

// This covers tests but not hooks, so `beforeAll` is given its limit separately.
vi.setConfig({ testTimeout: TEST_MS })

/**
 * Reads again and again until the matcher holds or `STEP_MS` is over. The result must be awaited,
 * or the test goes on without it.
 */
const soon = <T>(read: () => Promise<T>) => expect.poll(read, { timeout: STEP_MS })

/**
 * The system picks the port. It is read before closing, as a closed server has no address, and is
 * then released for the app to listen on.
 */
async function freePort(): Promise<number> {
  const server = createServer().listen(0)
  await once(server, 'listening')
  const { port } = server.address() as AddressInfo
  server.close()
  return port
}

let base: string
let output = ''
let browser: Browser

beforeAll(async () => {
  const port = await freePort()
  base = `http://localhost:${port}`
  // Vitest's own NODE_ENV would leave a development build in `dist/`.
  const env = { ...process.env, NODE_ENV: 'production', PORT: String(port) }
  // `detached` makes npm the leader of a process group of its own, which the teardown needs to
  // reach the server that npm starts.
  const started = spawn('npm', ['start'], { env, detached: true })
  // The words can be split between two chunks, so they are looked for in all the output so far.
  for await (const text of started.stdout) if ((output += text).includes('is ready')) break
  browser = await chromium.launch({ executablePath: findBrowser() })
  // Vitest runs a function returned from `beforeAll` after the last test.
  return async () => {
    // A negative id signals the whole group. Killing npm alone could leave the server running.
    process.kill(-started.pid!)
    await browser.close()
  }
}, TEST_MS)

/**
 * `browser.newPage` opens a context of its own, so storage starts empty. Service workers are
 * blocked because requests they handle would escape `page.route`. Both lists go on filling while
 * the page lives, so a test reads them after its last step.
 */
async function visitor() {
  const page = await browser.newPage({
    viewport: { width: 375, height: 812 },
    locale: 'zh-CN',
    serviceWorkers: 'block',
  })
  onTestFinished(() => page.close())
  await bePatient(page)
  const errors: string[] = []
  const asked: string[] = []
  page.on('pageerror', (error) => errors.push(error.message))
  page.on('console', (message) => message.type() === 'error' && errors.push(message.text()))
  page.on('request', (request) => asked.push(request.url()))
  return { page, errors, asked }
}

/** Keeps these requests waiting. Gives what lets them go. */
async function hold(page: Page, addresses: string): Promise<() => void> {
  // The promise runs its callback at once, so this empty function is already replaced when
  // `release` is returned.
  let release = () => {}
  const released = new Promise<void>((resolve) => (release = resolve))
  // The matching requests wait on one promise. After the release, later ones pass straight
  // through.
  await page.route(addresses, (route) => released.then(() => route.continue()))
  return release
}

const goods = (query: string) => `${base}/h5/pages-other/pages/goods/goods_detail/goods_detail?${query}`
const buyNow = (page: Page) => page.getByRole('button', { name: '立即购买' })

test('npm start serves the app, which opens on the home tab and at any page’s address', async () => {
  expect(output).toContain(`${base}/`)
  const { page, errors } = await visitor()
  await page.goto(`${base}/`)
  await page.getByRole('button', { name: '购物车' }).click()
  expect(new URL(page.url()).pathname).toBe('/h5/pages/cart/cart/cart')
  await page.goto(`${base}/h5/pages-other/pages/system/about_us/about_us`)
  await page.getByRole('button', { name: '返回' }).waitFor()
  await page.reload()
  // The cart was visited before, but this page was opened by its address, so its button leads
  // home.
  await page.getByRole('button', { name: '返回' }).click()
  await page.getByRole('button', { name: '首页', exact: true }).waitFor()
  expect(new URL(page.url()).pathname).toBe('/h5/pages/index/home/home')
  expect(errors).toEqual([])
})

test.each(['/h5/', '/h5/pages/index/home/home?invite_code=654321'])(
  '%s asks for the home once, before any file of the app is there',
  async (address) => {
    const { page, errors } = await visitor()
    const asked: string[] = []
    page.on('request', (request) => {
      // The `\b` keeps `page=10` from counting as the first page.
      if (request.url().endsWith('diy_page/page/load_home') && /page=1\b/.test(request.postData()!))
        asked.push(request.url())
    })
    const release = await hold(page, '**/assets/*')
    // With the assets held the load event cannot come, so waiting for more than the first bytes
    // would hang.
    await page.goto(base + address, { waitUntil: 'commit' })
    await soon(async () => asked.length).toBe(1)
    release()
    await page.getByRole('button', { name: '外卖' }).first().waitFor()
    // A second request would come from the app once it runs, so the count is taken again when the
    // network is quiet.
    await page.waitForLoadState('networkidle')
    expect(asked).toHaveLength(1)
    expect(errors).toEqual([])
  },
)

test.each([
  ['pictures', 101, '.gallery img', 'src'],
  ['a video', 109, '.gallery video', 'poster'],
])('a link to goods with %s shows them before any file of the app is there', async (_, id, own, field) => {
  const { page, errors, asked } = await visitor()
  const release = await hold(page, '**/assets/*')
  // With the clock stopped, the picture goes only when the page's own takes its place.
  await page.addInitScript('performance.now = () => 0')
  await page.goto(goods(`id=${id}`), { waitUntil: 'commit' })
  const first = page.locator('.first-picture')
  // An image element exists before its file does. A width above 0 shows that the picture has
  // really arrived.
  await soon(() => first.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0)
  const shown = { address: await first.getAttribute('src'), box: await first.boundingBox() }

  release()
  await buyNow(page).waitFor()
  await first.waitFor({ state: 'detached' })
  const taken = page.locator(own).first()
  // The same address in the same box means that nothing jumps or changes when the page takes over.
  expect({ address: await taken.getAttribute(field), box: await taken.boundingBox() }).toEqual(shown)
  expect(asked.filter((address) => address.endsWith('/goods_info'))).toHaveLength(1)
  expect(errors).toEqual([])
})

// `lv_user_id` is in two rows, but the code sent is `654321` only where `invite_code` gives it,
// and empty where a room comes without one.
test.each([
  ['sess_id=abc&sess_expire=3600', { sess_id: 'abc' }],
  ['auth_token=unknown', { token: 'unknown' }],
  ['lv_room_id=701&lv_user_id=10086', { invite_code: '' }],
  ['invite_code=654321&lv_user_id=10086', { invite_code: '654321' }],
  ['room_id=5', { invite_code: '' }],
])('a link with %s asks for its goods once, with what it brings', async (fields, brought) => {
  const { page } = await visitor()
  const sent: unknown[] = []
  page.on('request', (request) => {
    if (request.url().endsWith('/goods_info'))
      sent.push(Object.fromEntries(new URLSearchParams(request.postData()!)))
  })
  await page.goto(goods(`id=101&${fields}`))
  await buyNow(page).waitFor()
  await page.waitForLoadState('networkidle')
  // A list of exactly one checks the count along with the content, while `objectContaining` leaves
  // room for the form's other fields.
  expect(sent).toEqual([expect.objectContaining({ id: '101', ...brought })])
})

test('the app starts behind a link to goods whatever becomes of their picture', async () => {
  const late = await visitor()
  // The release is not kept, so these pictures stay away for as long as the page is open.
  await hold(late.page, '**/pictures/**')
  await late.page.goto(goods('id=101'), { waitUntil: 'commit' })
  await buyNow(late.page).waitFor()

  const silent = await visitor()
  await hold(silent.page, '**/goods_info')
  await silent.page.goto(goods('id=101'), { waitUntil: 'commit' })
  // Without an answer about the goods there is nothing to buy, so the back button is the sign that
  // the app runs.
  await silent.page.getByRole('button', { name: '返回' }).waitFor()

  const down = await visitor()
  // Only the first request fails. Without `times` the retry would fail as well.
  await down.page.route('**/goods_info', (route) => route.abort(), { times: 1 })
  await down.page.goto(goods('id=101'))
  await down.page.getByRole('button', { name: '重试' }).click()
  await buyNow(down.page).waitFor()

  const gone = await visitor()
  await gone.page.goto(goods('id=99999'))
  await gone.page.getByText('商品不存在或已下架').waitFor()
  expect(gone.errors).toEqual([])
})

test('whom a link to goods signs in sees them as their own, not as a stranger does', async () => {
  // Asks from Node and not from the page, so the browser knows nothing of this user until it opens
  // the link.
  const ask = async (route: string, form: Record<string, string>) =>
    (await (await fetch(`${base}/${route}`, { method: 'POST', body: new URLSearchParams(form) })).json()).data
  const { token } = await ask('app.user/user/login_for_pwd', {
    account: '13800138000',
    password: 'orbelle88',
  })
  await ask('app.goods/goods/goods_collect', { token, goods_id: '102', cancel: '0' })

  const { page } = await visitor()
  await page.goto(goods(`id=102&auth_token=${token}`))
  // This label depends on who asks: an answer fetched before the token is used would show the
  // goods as not collected.
  await page.getByRole('button', { name: '已收藏' }).waitFor()
})

/**
 * Gives the page unopened, so that the caller can set routes and listeners before following the
 * link, whose token signs the page in.
 */
async function signedIn() {
  const body = new URLSearchParams({ account: '13800138000', password: 'orbelle88' })
  const reply = await fetch(`${base}/app.user/user/login_for_pwd`, { method: 'POST', body })
  const page = await browser.newPage({
    viewport: { width: 375, height: 812 },
    hasTouch: true,
    isMobile: true,
    serviceWorkers: 'block',
  })
  onTestFinished(() => page.close())
  await bePatient(page)
  return { page, link: goods(`id=102&auth_token=${(await reply.json()).data.token}`) }
}

test.each([
  ['the app’s entry', /assets\/index-[^/]*\.js/],
  ['the common texts', /assets\/common-/],
  ['the page', /assets\/goods_detail-/],
  ['the sheets', /assets\/DetailSheets-.*\.js/],
  ['the sheets’ styles', /assets\/DetailSheets-.*\.css/],
])('without the file of %s the app offers another try, after which one can buy', async (_, file) => {
  const { page, link } = await signedIn()
  await page.route(file, (route) => route.abort())
  await page.goto(link)
  const again = page.getByRole('button', { name: '重试' })
  await again.waitFor()
  // The route has to go before the click, or the second try would be aborted too.
  await page.unroute(file)
  await again.click()
  await again.waitFor({ state: 'detached' })
  // A click may come before the sheet can open, so it is repeated until one does. `dispatchEvent`
  // goes straight to the button, even when a layer already covers it.
  await soon(async () => {
    await buyNow(page).first().dispatchEvent('click')
    return page.locator('.layer.bottom').first().isVisible()
  }).toBe(true)
  const unstyled = await page.evaluate(
    () =>
      [...document.querySelectorAll<HTMLLinkElement>('link[rel=stylesheet]')].filter((link) => {
        // A sheet that did not load has no rules or throws when they are read. Both count as
        // unstyled.
        try {
          return !link.sheet?.cssRules.length
        } catch {
          return true
        }
      }).length,
  )
  expect(unstyled).toBe(0)
})

test.each([150, 400])('a second tap after %i ms lands on nothing that has appeared since', async (gap) => {
  const { page, link } = await signedIn()
  const orders: string[] = []
  page.on('request', (request) => /order\/create/.test(request.url()) && orders.push(request.url()))
  // The touches are sent through the browser's own protocol, which lets each event carry a chosen
  // time.
  const touch = await page.context().newCDPSession(page)
  /** The events carry their own times, so that a busy machine does not stretch the gap. */
  async function doubleTap(x: number, y: number): Promise<void> {
    const start = Date.now()
    for (const at of [start, start + gap]) {
      await page.waitForTimeout(at - Date.now())
      // The protocol counts in seconds, so a gap of 150 ms becomes 0.15.
      const timestamp = at / 1000
      await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x, y }], timestamp })
      await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp })
    }
    // Time for what the second tap must not do.
    await page.waitForTimeout(1200)
  }
  await page.goto(link, { waitUntil: 'networkidle' })
  await buyNow(page).waitFor()
  // The point is near the bottom right corner of the 375 by 812 screen, on the button that buys.
  // The first tap opens the sheet, and the second must not press what the sheet has put there.
  await doubleTap(330, 785)
  expect(page.url()).toContain('goods_detail')
  await page.locator('.layer.bottom').first().waitFor()
  // The sheet must have stopped moving before it is tapped. `allSettled` is needed because a
  // cancelled animation rejects its promise.
  await page.evaluate(() =>
    Promise.allSettled(
      document
        .querySelector('.layer.bottom')!
        .getAnimations({ subtree: true })
        .map((one) => one.finished),
    ),
  )
  // Whatever follows is a tap of its own.
  await page.waitForTimeout(1200)
  // Now the first tap leads to the order's page, and the second must not place the order there.
  await doubleTap(330, 785)
  await page.waitForURL(/order_confirm/)
  expect(orders).toEqual([])
})

const RESULT = '/pages-account/pages/orderpay/orderpay/order_done'
const ORDERS = '/pages-account/pages/user_order/order_info/order_list'

// Both the path and a value for `outer` are needed: the order list is refused with `outer=1`, and
// the result is refused when `outer` is empty.
test.each([
  ['/', false],
  [`${ORDERS}?outer=1`, false],
  [`${RESULT}?id=1`, false],
  [`${RESULT}?id=1&outer=`, false],
  [`${RESULT}?id=1&outer=1`, true],
])('other sites may frame %s: %s', async (address, allowed) => {
  const { headers } = await fetch(`${base}/h5${address}`)
  expect(headers.get('content-security-policy')).toBe(allowed ? null : "frame-ancestors 'self'")
})

test.each<[string, (frame: Frame) => Promise<unknown>]>([
  [
    'a link',
    (frame) => frame.evaluate((data) => postMessage({ orbelle: 'launch', data }), `app://${ORDERS}`),
  ],
  ['the back button', (frame) => frame.evaluate(() => history.back())],
])('in another site’s frame, %s does not lead from the payment result to other pages', async (_, leave) => {
  const body = new URLSearchParams({ account: '13800138000', password: 'orbelle88' })
  const { data } = await (await fetch(`${base}/app.user/user/login_for_pwd`, { method: 'POST', body })).json()
  const { page } = await visitor()
  // The reply is made up here, so the result can be shown without a real payment for order 1.
  await page.route('**/payment_done', (route) =>
    route.fulfill({ json: { errcode: 0, message: '', data: { status: 1, tip: 'Paid', operations: [] } } }),
  )
  // The same server under another name is another site.
  await page.goto(`${base.replace('localhost', '127.0.0.1')}/nothing`)
  // `setContent` replaces the document but keeps its address, so the frame's parent stays on the
  // other site.
  await page.setContent(
    `<iframe width="360" height="700" src="${base}/h5${RESULT}?id=1&outer=1&auth_token=${data.token}"></iframe>`,
  )
  // The first entry is the page's main frame, the second the iframe.
  const frame = page.frames()[1]!
  await frame.getByText('Paid').waitFor()

  await leave(frame)
  await frame.getByText('此页面不能在其他网页中显示').waitFor()
  expect(await frame.getByRole('button').allTextContents()).toEqual(['在新窗口中打开'])
})

test('an outside page keeps its own storage, and leading its frame to the app gains it nothing', async () => {
  // One server plays three parts: `to` redirects the frame to the app, `inner` puts the app one
  // frame deeper, and any other query gives a plain page.
  const site = createSite((request, response) => {
    const query = new URL(request.url!, base).searchParams
    if (query.has('to')) return response.writeHead(302, { location: base + query.get('to') }).end()
    const inner = query.has('inner') ? `<iframe src="${base}${query.get('inner')}"></iframe>` : ''
    // The text appears only if storage can be written and read. Where a frame is denied it, the
    // script throws before writing anything.
    const script =
      '<script>localStorage.seen = "before"; document.write("Seen " + localStorage.seen)</script>'
    response.writeHead(200, { 'content-type': 'text/html' }).end(script + inner)
  }).listen(0)
  onTestFinished(() => void site.close())
  const { port } = site.address() as AddressInfo
  const { page } = await visitor()
  const inFrames: string[] = []
  page.on('request', (request) => {
    if (request.frame() !== page.mainFrame()) inFrames.push(request.resourceType())
  })
  const show = (field: string, address: string) => {
    // The address is encoded twice, once as a field of the outside site's query and again as part
    // of `outer_route`. Its own `?` and `&` so stay out of the app's query.
    const outer_route = `http://localhost:${port}/?${new URLSearchParams({ [field]: address })}`
    const query = new URLSearchParams({ title: 'My bank', outer_route })
    return page.goto(`${base}/h5/pages-other/pages/system/outer_route/outer_route?${query}`)
  }
  const framed = page.frameLocator('iframe')

  await show('page', '1')
  await framed.getByText('Seen before').waitFor()
  await page.getByText(`localhost:${port}`).waitFor()
  // The popup is awaited before the click, since it could open before a later listener is set.
  const [opened] = await Promise.all([
    page.waitForEvent('popup'),
    page.getByRole('button', { name: '在浏览器中打开' }).click(),
  ])
  await opened.getByText('Seen before').waitFor()

  // This address may be framed by other sites, as tested above, yet here it must show the notice.
  // Its invite code would leave a trace in storage if the app ran.
  const result = `/h5${RESULT}?id=1&outer=1&invite_code=110086`
  for (const [field, address, notice] of [
    ['to', `/h5${ORDERS}`, framed],
    ['to', result, framed],
    ['inner', result, framed.frameLocator('iframe')],
  ] as const) {
    await show(field, address)
    await notice.getByText('此页面不能在其他网页中显示').waitFor()
  }
  // Nothing of the app has run, not even its start.
  expect(new Set(inFrames)).toEqual(new Set(['document']))
  expect(await page.evaluate(() => localStorage.getItem('orbelle:invite_code'))).toBeNull()

  // What else lies at the app's origin loses that origin.
  await show('to', '/office')
  // A document stripped of its origin reports the string `null`. The frame may still hold the
  // earlier page, hence the polling.
  await soon(() => framed.locator('body').evaluate(() => origin)).toBe('null')
})

test('only the sample mall’s host tells the app that providers are played', async () => {
  // The same mall stands behind both addresses, so a difference between them comes from
  // `isSample`.
  const real = await serveApp(0, realMall(base), { isSample: () => false })
  onTestFinished(() => real.close())
  for (const [url, offered] of [
    [base, 1],
    [real.url, 0],
  ] as const) {
    const { page } = await visitor()
    await page.goto(`${url}/h5/pages-other/pages/account/phone-login/phone-login`, {
      waitUntil: 'networkidle',
    })
    // Without this wait, a count of 0 could be read from a page that has not drawn anything yet.
    await page.getByRole('textbox').first().waitFor()
    await soon(() => page.getByRole('button', { name: '微信' }).count()).toBe(offered)
  }
})
