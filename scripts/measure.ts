import { execFileSync } from 'node:child_process'
import { gzipSync } from 'node:zlib'
import { chromium, type Browser, type Page } from 'playwright'
import { createMall } from '../mall/app'
import { nodeSurroundings, serveApp } from '../mall/start'
import { needBrowser } from './browser'

/**
 * Sizes and times of the built app, each beside its aim. These are readings, not tests: they depend on the
 * machine, so compare two runs on the same one.
 */
const results: { what: string; measured: string; aim: string }[] = []
const note = (what: string, measured: string, aim = '') => results.push({ what, measured, aim })

const median = (numbers: number[]) => numbers.sort((a, b) => a - b)[Math.floor(numbers.length / 2)]!
const ms = (time: number) => `${Math.round(time)} ms`

async function phone(browser: Browser, slower = 1): Promise<Page> {
  const context = await browser.newContext({
    viewport: { width: 375, height: 812 },
    deviceScaleFactor: 2,
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
    // The readings ask the page questions as scripts.
    bypassCSP: true,
  })
  const page = await context.newPage()
  if (slower > 1) {
    const session = await context.newCDPSession(page)
    await session.send('Emulation.setCPUThrottlingRate', { rate: slower })
  }
  return page
}

async function firstLoad(browser: Browser, base: string): Promise<void> {
  const page = await phone(browser)
  const scripts: Promise<number>[] = []
  page.on('response', (response) => {
    if (response.url().endsWith('.js')) scripts.push(response.body().then((body) => gzipSync(body).length))
  })
  await page.goto(`${base}/h5/`, { waitUntil: 'networkidle' })
  // What the home fetches after its first screen counts, too.
  await page.waitForTimeout(3000)
  const bytes = (await Promise.all(scripts)).reduce((sum, size) => sum + size, 0)
  note('JavaScript of the home tab, gzipped', `${(bytes / 1024).toFixed(1)} KB`, '110 KB')
  await page.context().close()
}

/** Pictures of the first screen, above the tab bar: a page has its content when they are there. */
const firstPictures = () =>
  [...document.images].filter((image) => {
    const box = image.getBoundingClientRect()
    const middle = box.left + box.width / 2
    return box.width > 0 && box.top < innerHeight - 60 && box.bottom > 0 && middle > 0 && middle < innerWidth
  })

async function contentTime(browser: Browser, address: string, pictures: number): Promise<number> {
  const page = await phone(browser, 4)
  await page.goto(address, { waitUntil: 'commit' })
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
    await page.waitForTimeout(200)
    const pictures = (await page.evaluate(`(${firstPictures})().map(({ src, width, height }) =>
      '<img src="' + src.replaceAll('&', '&amp;') + '" width="' + width + '" height="' + height + '">').join('')`)) as string
    if (!plainPage || pictures.length < plainPage.length) plainPage = pictures
  }
  await page.context().close()
  const pictures = plainPage.split('<img').length - 1
  const times = { app: [] as number[], plain: [] as number[] }
  for (let i = 0; i < 7; i++) {
    times.app.push(await contentTime(browser, `${base}/h5/`, pictures))
    times.plain.push(await contentTime(browser, `${base}/plain`, pictures))
  }
  const [app, plain] = [median(times.app), median(times.plain)]
  note(
    `Home tab with its ${pictures} pictures, CPU 4 times slower`,
    `${ms(app)}, ${(app / plain).toFixed(2)} times a plain page (${ms(plain)})`,
    '1.5 times',
  )
}

async function nextPage(browser: Browser, base: string): Promise<void> {
  const page = await phone(browser, 4)
  await page.goto(`${base}/h5/pages/account/index/index`, { waitUntil: 'networkidle' })
  const times: number[] = []
  for (const tab of ['分类', '账户', '分类', '账户', '分类']) {
    times.push(
      await page.evaluate(async (name) => {
        const button = [...document.querySelectorAll('nav button')].find((one) =>
          one.textContent?.includes(name),
        )
        const start = performance.now()
        ;(button as HTMLElement).click()
        await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)))
        return performance.now() - start
      }, tab),
    )
    await page.waitForTimeout(400)
  }
  note('From a tap to the next page’s first frame, CPU 4 times slower', ms(median(times)), '100 ms')
  await page.context().close()
}

async function manyPages(browser: Browser, base: string): Promise<void> {
  const page = await phone(browser)
  await page.goto(`${base}/h5/`, { waitUntil: 'networkidle' })
  const session = await page.context().newCDPSession(page)
  const heap = async () => {
    await session.send('HeapProfiler.collectGarbage')
    return (await session.send('Runtime.getHeapUsage')).usedSize / 1024 / 1024
  }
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
  await page.waitForTimeout(1000)
  note(
    'Memory of scripts with 50 pages open',
    `${(await heap()).toFixed(1)} MB (${before.toFixed(1)} MB with one)`,
  )
  await page.context().close()
}

execFileSync('npx', ['vite', 'build', '--logLevel', 'warn'], { stdio: 'inherit' })
const mall = createMall(nodeSurroundings)
/** The home's first pictures and nothing else. */
let plainPage = ''
const server = await serveApp(0, async (request) =>
  request.url.endsWith('/plain')
    ? new Response(`<!doctype html><meta name="viewport" content="width=device-width">${plainPage}`, {
        headers: { 'content-type': 'text/html' },
      })
    : mall.fetch(request),
)
const browser = await chromium.launch({ executablePath: needBrowser() })
try {
  for (const measure of [firstLoad, homeContent, nextPage, manyPages]) await measure(browser, server.url)
  console.table(results)
} finally {
  await browser.close()
  server.close()
}
