/*
 * Tests the home, the custom page and the user centre, both as the mall composes them and as the
 * app shows its own, and the offer of a newer app. A test opens the app with a mall, network or
 * phone that it has changed, taps, scrolls or switches pages, and then checks what shows or which
 * requests were sent. Where mall.answer is replaced, the former one is bound first and still
 * serves the other calls. Requests end in their own time, so a test waits before it counts them.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { phone } from '@/phone'
import { pageTable } from '@/runtime/page-table'
import { startPullDown } from '@/runtime/pull-down'
import { navigateBack, navigateTo, openPages, switchTab, topPage } from '@/runtime/stack'
import { buildUrl } from '@/runtime/url'
import type { DiyComponent } from '@/records/page-builder'
import { ahead } from '@/features/page-builder/diy-host'
import { widgetNames } from '@/features/page-builder/registry'
import { loadUserInfo } from '@/shell/user'
import { fakePhone, open, until, wait } from '../kit'

const custom = '/pages-account/pages/diy_page/diy_page/diy_page'
const homeRoute = 'app.diy_page/page/load_home'

/**
 * The id falls back on the name, so components of one kind share an id unless the caller passes
 * another.
 */
const com = (name: string, data: object = {}, style: object = {}, id = name): DiyComponent => ({
  name,
  id,
  data: { ...data },
  style: { ...style },
})

/** Opens the custom page with these components, one list a part. */
function openWith(parts: unknown[][], options: Parameters<typeof open>[1] = {}) {
  return open(custom, {
    query: { id: 7 },
    ...options,
    // Stands after the spread options and so hides their mall function, which is called at the end
    // and can wrap what is set up here.
    mall: (shop) => {
      // Pages count from 1: with three parts, page 2 gets parts[1] and a page 4 would get an empty
      // list, while total_page stays 3.
      shop.mall.override('app.diy_page/page/load', (call) => ({
        id: 7,
        title: '测试页',
        color: '#ffffff',
        bgcolor: '#336699',
        diy_page: { components: (parts[call.page() - 1] ?? []) as DiyComponent[] },
        page: { page: call.page(), total_page: parts.length },
      }))
      options.mall?.(shop)
    },
  })
}

test('the composed home shows, and what it links to exists', async () => {
  const app = await open()
  await app.see('搜索商品')
  await app.see(/限时秒杀/)
  await app.see('新会员首单立减 10 元，满 99 包邮')

  // Asks the mall directly for nine replies, three pages of three routes, so that links in parts
  // the screen has not loaded are checked too.
  const pages = await Promise.all(
    [homeRoute, 'app.diy_page/page/load_user_center', 'app.diy_page/page/load'].flatMap((route) =>
      [1, 2, 3].map((page) => app.mall.answer(route, { page: String(page), id: '1' }, 'http://mall')),
    ),
  )
  const text = JSON.stringify(pages.map((reply) => reply.data))
  // Takes the path without its leading slash and without the query, which is the form in which
  // pageTable is asked: "/a/b?id=1" gives "a/b".
  const links = [...text.matchAll(/"fullUrl":"\/([^"?]+)/g)].map((match) => match[1]!)
  // Keeps the next check from passing on an empty list, should the pattern no longer match the
  // replies.
  expect(links.length).toBeGreaterThan(80)
  expect([...new Set(links)].filter((path) => !pageTable.has(path))).toEqual([])
  // The page with all widgets leaves none out.
  expect(widgetNames.filter((name) => !text.includes(`"name":"${name}"`))).toEqual([])
})

test('bad components leave the rest of the page alone, and nothing in them runs', async () => {
  // The image's error handler and the script would both set window.ran; the bold word shows that
  // harmless markup still comes through.
  const script = '<img src="/none.png" onerror="window.ran = 1"><script>window.ran = 1</script><b>粗体</b>'
  const app = await openWith([
    [
      com('baseText', { content: '第一行' }),
      null,
      com('baseNoSuchThing'),
      { name: 'constructor', id: 'x' },
      { name: 'shopNav', id: 'nav' },
      { name: 'baseImageBanner', id: 'banner', data: { imglist: [null] } },
      com('baseText', { content: script }),
      com(
        'baseText',
        { content: '很大' },
        { size: '99999', padding: 'none; position: fixed', color: '}' },
        'big',
      ),
      com('baseRichText', { content: script }, {}, 'rich'),
      com('baseButton', { content: '没有链接' }),
      com('baseText', { content: '最后一行' }, {}, 'last'),
    ],
  ])
  await app.see('第一行')
  await app.see('最后一行')
  // The markup is given twice, once to a baseText and once to a baseRichText, hence two bold
  // words.
  await until(() => app.root.querySelectorAll('.rich-text b').length === 2)
  // A size of 99999 has to come out just like the first text, which names no size at all.
  expect(getComputedStyle(await app.see('很大')).fontSize).toBe(
    getComputedStyle(await app.see('第一行')).fontSize,
  )
  await app.tap('没有链接')
  await app.settled()
  expect((window as { ran?: number }).ran).toBeUndefined()
  expect(app.root.querySelector('.transit script, .transit [onerror]')).toBeNull()
})

const asksOf = (app: Awaited<ReturnType<typeof open>>, route: string) =>
  app.sent(route).map(({ page }) => Number(page))

/** Scrolls the page on top, with a scroll event for each place. */
async function scroll(app: Awaited<ReturnType<typeof open>>, ...places: number[]) {
  const scroller = [...app.root.querySelectorAll('.page-scroll')].at(-1)!
  for (const top of places) {
    scroller.scrollTop = top
    await app.settled()
  }
}

test('a page comes part by part: each once, in order, and never past the last', async () => {
  // The padding makes each text tall, so that the parts do not all fit on the screen and scrolling
  // matters.
  const tall = (n: number) => com('baseText', { content: `第 ${n} 部分` }, { padding: 300 }, `part${n}`)
  const app = await openWith([[tall(1), tall(11)], [tall(2)], [tall(3)]])
  const asked = () => asksOf(app, 'app.diy_page/page/load')
  await app.see('第 1 部分')
  // What failed waits for somebody who comes to the end, and then for a tap.
  app.trouble('app.diy_page/page/load', 'down', 2)
  await scroll(app, 10, 20, 30, 40)
  // The request for part 2 has met the first of the two failures, and scrolling on near the top
  // has not repeated it.
  expect(asked()).toEqual([1, 2])
  await scroll(app, 9999, 9990, 9999)
  // Coming to the end used up the second failure; moving about there does not ask a third time.
  expect(asked()).toEqual([1, 2, 2])
  await app.tap('重试')
  await app.see('第 2 部分')
  await scroll(app, 9999, 9990, 9999, 9990)
  await app.see('第 3 部分')
  // Part 2 stands here three times: two failures and the tap that worked. No 4 follows, as
  // total_page is 3.
  expect(asked()).toEqual([1, 2, 2, 2, 3])
  const texts = [...app.root.querySelectorAll('.transit')].map((one) => one.textContent?.trim())
  expect(texts).toEqual(['第 1 部分', '第 11 部分', '第 2 部分', '第 3 部分'])
})

test('a list loads on for the scrolling alone, not with the parts of its page', async () => {
  const list = 'app.diy_page/page/goods_list'
  const text = (content: string) => com('baseText', { content }, {}, content)
  const goods = com('shopGoodsList', { goods_source: 'shop' }, { format: '1' })
  const app = await openWith([[goods], [text('一')], [text('二')], [text('三')]])
  await until(() => app.root.querySelector('.product'))
  await app.settled()
  // Taken after the first goods are there and all is settled, so that the list's own first
  // requests are not counted against the scrolling.
  const before = asksOf(app, list)
  await scroll(app, 1, 2, 3, 4)
  await app.see('三')
  // Compares the page numbers themselves, so a repeated page would show as well as a further one.
  expect(asksOf(app, list)).toEqual(before)
})

test('the next part comes, too, when widgets turn out to be lower than what stood in for them', async () => {
  const list = 'app.diy_page/page/goods_list'
  let release = () => {}
  const tall = com('baseText', { content: '上半页' }, { padding: 300 })
  const app = await openWith([[tall, com('shopGoodsList')], [com('baseText', { content: '下半页' })]], {
    network({ hold, answer }) {
      answer(list, {})
      release = hold(list, Infinity)
    },
  })
  await until(() => app.sent(list).length)
  // Holds the list for longer than ahead.ms. Nothing scrolls in this test, so part 2 has to come
  // from the change in height that follows the release.
  await wait(ahead.ms + 100)
  release()
  await app.see('下半页')
})

test('a part that the network lost is left alone until it is back, and then comes by itself', async () => {
  const listeners: ((type: 'wifi') => void)[] = []
  // Keeps the listeners that the app registers, so that the test can announce the network itself.
  // It has to be in place before the app opens.
  fakePhone({ device: { onNetwork: (listener) => (listeners.push(listener), () => undefined) } })
  let lost = 0
  let isBack = false
  const app = await openWith(
    [
      [com('baseText', { content: '上半页' }), com('shopGoodsList')],
      [com('baseText', { content: '下半页' })],
    ],
    {
      mall: ({ mall }) => {
        const answer = mall.answer.bind(mall)
        mall.answer = (route, form, ...rest) => {
          const isList = route === 'app.diy_page/page/goods_list'
          // Until the network is back, the goods list fails on each page, and so does any other
          // route asked for page 2. Only the latter adds to lost, so tries of the list do not blur
          // the count.
          if (isBack || (form.page !== '2' && !isList)) return answer(route, form, ...rest)
          if (!isList) lost++
          throw new Error('down for a test')
        }
      },
    },
  )
  await app.see('上半页')
  await until(() => lost)
  // The list changes its height with each try.
  await wait(1500)
  expect(lost).toBe(1)
  // Set before the listeners are told, or a request made straight from a listener would be lost
  // again.
  isBack = true
  listeners.forEach((listener) => listener('wifi'))
  await app.see('下半页')
})

test('without a composed home the app shows its own, and the composed one again when there is one', async () => {
  let pages: { offered: boolean } | undefined
  const app = await open('/pages/index/home/home', {
    // The pages are kept outside, so that the test can change offered later, while the app is
    // running.
    mall: ({ subjects }) => {
      pages = subjects.pages
      pages.offered = false
    },
  })
  await app.see('热门商品')
  await app.see('推荐商品')
  await app.see('新会员首单立减 10 元，满 99 包邮')
  pages!.offered = true
  // Leaving the tab and coming back is what makes the home look for a composed page again.
  await app.tap('分类')
  await app.tap('首页')
  await app.see(/限时秒杀/)
  await app.gone('热门商品')
})

test('a home that could not be reached offers another try, and keeps what it shows later on', async () => {
  const app = await open('/pages/index/home/home', {
    mall: ({ mall }) => {
      const answer = mall.answer.bind(mall)
      let lost = 0
      mall.answer = (route, ...rest) => {
        // The count rises for the home route alone, as the first condition stops the others: its
        // first two requests throw and the third is answered.
        if (route === homeRoute && lost++ < 2) throw new Error('down for a test')
        return answer(route, ...rest)
      }
    },
  })
  await app.tap('重试')
  await app.see(/限时秒杀/)
  // From here on requests fail, so the home seen after the change of tabs is the one it already
  // had.
  app.trouble('*', 'down', 99)
  await app.tap('分类')
  await app.tap('首页')
  await app.settled()
  await app.see(/限时秒杀/)
})

test('a pull-down that fails leaves the home as it is; one that has to show another city tries again', async () => {
  const app = await open('/pages/index/home/home', {
    mall: ({ mall }) =>
      mall.override(homeRoute, (call) => ({
        id: 1,
        diy_page: { components: [com('baseText', { content: `第 ${call.page()} 部分` }, { padding: 300 })] },
        page: { page: call.page(), total_page: 2 },
      })),
  })
  await app.see('第 2 部分')
  await app.settled()
  const requested = () => asksOf(app, homeRoute).length
  const before = requested()

  app.trouble(homeRoute, 'down')
  startPullDown(topPage()!)
  await app.see('网络连接失败，请检查后重试')
  // The failure is told in a message only; the offer to try again would mean that the page had
  // given up its content.
  expect(app.find('重试')).toBeUndefined()
  navigateTo(custom)
  navigateBack()
  await app.settled()
  // The one request more is the pull-down that failed. Coming back from another page has not added
  // a second.
  expect([requested(), app.find('第 2 部分')]).toEqual([before + 1, expect.anything()])

  app.trouble(homeRoute, 'down')
  phone.storage.set('city_change', 1)
  for (let visits = 0; visits < 2; visits++) {
    navigateTo(custom)
    navigateBack()
    await app.settled()
  }
  // The first visit asks for part 1 and fails, the second asks for it again and goes on to part 2.
  // Had the change of city been forgotten after the failure, the list would end at the first 1.
  expect(asksOf(app, homeRoute).slice(before + 1)).toEqual([1, 1, 2])
})

test('the user centre tells what is the user’s, and nothing once he has gone', async () => {
  const app = await open('/pages/account/index/index', { signedIn: true })
  await app.see('林小满')
  await app.see('138****8000')
  await app.see('2676.00')
  expect(app.asked.filter(({ route }) => route === 'app.user/account_manage/get_user').length).toBeLessThan(3)
  // The mall ends the session while the page still shows the balance; the app has to notice when
  // the user comes back to the tab.
  app.mall.signOutUser(10086)
  await app.tap('分类')
  await app.tap('账户')
  await app.see('点击去登录')
  await app.gone('2676.00')
})

test('prices that were kept go with a membership that has ended', async () => {
  const app = await open('/pintuan/pages/pt_index/pt_index/index', { signedIn: true })
  // Waits until something is kept, or the check at the end could pass without anything having been
  // removed.
  await until(() => phone.storage.text('api_cache_key'))
  // Loads the record before is_vip becomes 0, so that the app sees a change and not just a first
  // value.
  await loadUserInfo()
  app.answer('app.user/account_manage/get_user', ({ data }) => void (data.is_vip = 0))
  switchTab('/pages/account/index/index')
  await until(() => !phone.storage.text('api_cache_key'))
})

test.each([
  ['composed', true],
  ['own', false],
])('the %s user centre does not take a user for a guest while the mall is slow', async (_, offered) => {
  const releases: (() => void)[] = []
  const app = await open('/pages/account/index/index', {
    signedIn: true,
    mall({ mall, subjects }) {
      subjects.pages.offered = offered
      const answer = mall.answer.bind(mall)
      // One promise holds all the matching requests. After its release, later ones pass without
      // delay.
      const slow = new Promise<void>((release) => releases.push(release))
      vi.spyOn(mall, 'answer').mockImplementation(async (route, form, origin) => {
        if (/get_user$|user_center_count$/.test(route)) await slow
        return answer(route, form, origin)
      })
    },
  })
  await until(() => app.root.querySelector(offered ? '.counter .skeleton' : '.loading-account'))
  // While the record is on its way, neither the invitation to sign in nor a zero balance may show,
  // as both would be wrong for this user.
  expect(app.root.textContent).not.toMatch(/点击去登录|立即开通|0余额|¥0/)
  for (const release of releases) release()
  await app.see('林小满')
  await app.see(/2676\.00/)
})

test.each([
  ['composed', true],
  ['own', false],
])('the %s user centre offers another try when the user’s record was lost', async (_, offered) => {
  let mend = () => {}
  const app = await open('/pages/account/index/index', {
    signedIn: true,
    mall: ({ subjects }) => void (subjects.pages.offered = offered),
    // Fails without end, so that no number of repeats by the app gets through before mend is
    // called.
    network: ({ trouble }) => (mend = trouble('app.user/account_manage/get_user', 'lost', Infinity)),
  })
  await app.see('加载失败')
  expect(app.root.textContent).not.toMatch(/点击去登录|立即开通|0.00账户余额/)
  mend()
  await app.tap('重试')
  await app.see('林小满')
  await app.see(/2676\.00/)
})

test('the user centre shows nothing of a user whom the mall refuses to know', async () => {
  const app = await open('/pages/account/index/index', {
    signedIn: true,
    // A refusal is an answer, unlike the lost reply in the test above: the page turns to that of a
    // guest and does not wait for another try.
    network: ({ trouble }) => trouble('app.user/account_manage/get_user', 'refused', Infinity),
  })
  await app.see('点击去登录')
  await app.see('0余额')
  expect(app.root.textContent).not.toMatch(/2676|1260/)
})

test('one count that fails does not empty the app’s own user centre', async () => {
  const app = await open('/pages/account/index/index', {
    signedIn: true,
    mall: ({ subjects }) => void (subjects.pages.offered = false),
  })
  app.trouble('app.user_seller_balance/user_seller_balance/total_balance', 'refused', 9)
  await app.see('林小满')
  await app.see('¥2676.00账户余额')
  // The balance that failed shows dashes, not a zero, while the other one keeps its amount.
  await app.see('¥--商户余额')
  await app.see('拼团订单')
  await app.see('商户入驻')
})

test('a long advert can be closed; one stays away for the run then, one for each visit comes back', async () => {
  const advert = (id: string, showType: number) =>
    com('basePopupAD', { img: { src: '/app/static/logo.png' }, showType }, { width: 200, height: 700 }, id)
  const app = await openWith(
    [[com('baseText', { content: '内容' }), advert('once', 1), advert('always', 2)]],
    {
      stored: { basePopupAD: 'no list' },
    },
  )
  // A hidden advert may stay in the document; offsetParent is null for what is not displayed, so
  // only adverts on show count.
  const adverts = () =>
    [...app.root.querySelectorAll<HTMLElement>('.advert')].filter((one) => one.offsetParent)
  await until(() => adverts().length === 2)
  const buttons = [...app.root.querySelectorAll<HTMLElement>('.advert .close')]
  // The pictures are 700 high so as to strain the height of the screen, yet the button must stay
  // within reach.
  for (const button of buttons) expect(button.getBoundingClientRect().bottom).toBeLessThanOrEqual(innerHeight)
  for (const button of buttons) button.click()
  await until(() => !adverts().length)
  // The storage began with a text in place of a list, and closing has to put a proper list there.
  // Both ids are noted, also that of the advert which comes back.
  expect(phone.storage.get('basePopupAD')).toEqual(['once', 'always'])
  // Hiding and showing the page plays a new visit within the same run, so one of the two adverts
  // returns.
  topPage()!.hide()
  topPage()!.show()
  await until(() => adverts().length === 1)
})

test.each([
  { arrives: true, says: '更新成功' },
  { arrives: false, says: '更新失败' },
])('a newer app covers the page while it is fetched: $says', async ({ arrives, says }) => {
  let finish = () => {}
  let restarts = 0
  const download = () =>
    new Promise<Awaited<ReturnType<typeof phone.files.download>>>((resolve) => {
      // Does its work only once download has been called; before that, finish is empty. The test
      // therefore waits for the download text before it calls it.
      finish = () => resolve(arrives ? { ok: true, file: new Blob(['x']) } : { ok: false, reason: 'failed' })
    })
  fakePhone({
    files: { download },
    update: { install: async () => ({ ok: true }), restart: () => void restarts++ },
  })
  const app = await open('/pages/index/home/home', {
    mall: ({ subjects }) => void (subjects.updates.offered = 'wgt'),
  })
  await app.see('正在下载安装包')
  await app.gone('分类')
  // Put in place before the download ends, so that a restart timer set afterwards is a fake one.
  // Time still advances by itself, or the waiting in see could stall.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true })
  onTestFinished(() => void vi.useRealTimers())
  finish()
  await app.see(says)
  await app.see('分类')
  await vi.advanceTimersByTimeAsync(2000)
  expect(restarts).toBe(arrives ? 1 : 0)
})

test('a newer app waits with its restart until the user is back on the home and nothing is typed', async () => {
  // Returns the path at the moment of the restart, so that the end of the test can tell on which
  // page it happened.
  const restart = vi.fn(() => location.pathname)
  const install = vi.fn(async () => {
    // Leaves the home during the installation, so the app is on another page when it would be
    // ready to restart.
    navigateTo(buildUrl('/pages-other/pages/goods/goods_detail/goods_detail', { id: 101 }))
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true })
    return { ok: true } as const
  })
  const download = async () => ({ ok: true, file: new Blob(['x']) }) as const
  fakePhone({ files: { download }, update: { install, restart } })
  onTestFinished(() => void vi.useRealTimers())
  const app = await open('/pages/index/home/home', {
    mall: ({ subjects }) => void (subjects.updates.offered = 'wgt'),
  })
  await app.see('立即购买')
  await vi.advanceTimersByTimeAsync(2000)
  expect(restart).not.toHaveBeenCalled()
  const home = openPages()[0]!
  // Being back on the home is not enough while something is typed there, so going back must not
  // restart yet.
  home.typed = true
  navigateBack()
  await app.settled()
  expect(restart).not.toHaveBeenCalled()
  // Clearing typed happens away from the home; the return to it is then what lets the restart go
  // ahead.
  switchTab('/pages/cart/cart/cart')
  home.typed = false
  switchTab('/pages/index/home/home')
  await until(() => restart.mock.calls.length)
  expect(restart).toHaveReturnedWith('/pages/index/home/home')
  // Waiting for the right moment must not install the same package again.
  expect(install).toHaveBeenCalledOnce()
})

test('a late offer of a newer app does not interrupt another page', async () => {
  let release!: () => void
  const app = await open('/pages/index/home/home', {
    mall: ({ subjects }) => void (subjects.updates.offered = 'pk'),
    network: ({ hold }) => (release = hold('app.util/init/check_version')),
  })
  // Makes sure that the version check is already under way from the home before the user moves on.
  await until(() => app.sent('app.util/init/check_version').length)
  navigateTo(buildUrl('/pages-other/pages/goods/goods_detail/goods_detail', { id: 101 }))
  await app.see('立即购买')
  release()
  await app.settled()
  expect(app.find('更新提示')).toBeUndefined()
  navigateBack()
  // The offer was put off, not dropped: it appears once the home is on top again.
  await app.see('更新提示')
})
