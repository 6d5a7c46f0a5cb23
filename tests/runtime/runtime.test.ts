/*
 * Runs the whole app in a browser and checks how its stack of pages, the browser's history and the
 * address stay in step. Most tests open the app, move by the stack's functions or by the browser's
 * own back, and then compare the open paths. History answers late, so the tests wait for
 * historySettled before they look at it or go back through it. Sign-in, dialogs, forms and the
 * language are tested where they meet that stack.
 */
import { expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { historySettled, type Entry } from '@/runtime/address'
import { openDialog } from '@/runtime/feedback'
import { pageTable, tabItems, widgetsPath } from '@/runtime/page-table'
import { navigateBack, navigateTo, openPages, pressBack, redirectTo, switchTab } from '@/runtime/stack'
import { buildUrl, outsideUrl, readUrl } from '@/runtime/url'
import { setAuthPanel } from '@/shell/guards'
import { setLocale } from '@/shell/language'
import { pickPlace } from '@/shell/pick-place'
import { setToken } from '@/shell/session'
import { loginSuccess } from '@/shell/sign-in'
import { open, until } from '../kit'

const LIST = 'pages-other/pages/goods/goods_list/goods_list'
const SHARED = 'pages-other/pages/system/about_us/about_us'
const GUARDED = 'pages-account/pages/account/account_detail/point'
const FORM = 'pages-account/pages/user_help/user_help/user_help_submit'
const PROMOTER = 'prorate/pages/pr_account/pr_account/profile'
const SIGN_IN = 'pages-other/pages/account/phone-login/phone-login'

const paths = () => openPages().map((page) => page.path)
/**
 * The listener is set before history.go, and the promise ends only after the runtime has dealt
 * with the popstate too. Negative steps go forward: browserBack(-2) calls history.go(2).
 */
const browserBack = async (steps = 1) => {
  const popped = new Promise((resolve) => window.addEventListener('popstate', resolve, { once: true }))
  history.go(-steps)
  await popped
  await historySettled()
}

test('the table holds the pages that have a file, and no others', () => {
  const files = Object.keys(import.meta.glob('/src/packages/**/*.vue'))
  const pages = files.map((file) => file.slice('/src/packages/'.length, -'.vue'.length))
  // widgetsPath is the one entry of the table without a file under packages, so it is added by
  // hand.
  expect([...pageTable.keys()].sort()).toEqual([...pages, widgetsPath].sort())
  expect(tabItems.every((item) => pageTable.has(item.path))).toBe(true)
  expect(pageTable.get('takeout/pages/to_goods/goods_detail/goods_detail')).toMatchObject({
    theme: 'fresh',
    window: { barBackground: '#03C7A7', barText: 'white', transparentTitle: true, barButton: true },
  })
})

test('an address gives back what went into it', () => {
  const query = { keywords: 'a&b=c?#100% 茶', empty: '', id: '7' }
  expect(readUrl(buildUrl(outsideUrl('/x/y'), query))).toEqual({ path: '/x/y', query })
  // A percent sign that begins no valid escape is kept as it stands, and a key named __proto__
  // adds no entry.
  expect(readUrl('/x?raw=100%&__proto__=1').query).toEqual({ raw: '100%' })
  // Undefined is left out but 0 is kept, so a plain test for falsy values would not do in
  // buildUrl.
  expect(buildUrl(outsideUrl('/x'), { a: undefined, b: 0 })).toBe('/x?b=0')
})

test('tabs stay alive and keep their place', async () => {
  const app = await open()
  await app.see('首页')
  const home = app.root.querySelector<HTMLElement>('[data-page="pages/index/home/home"] .page-scroll')!
  await until(() => home.children.length > 1)
  // Widgets that arrive above the visible part make the browser adjust the position.
  await app.settled()
  // The filler makes the page tall enough to scroll to 700 whatever the widgets' height.
  home.append(Object.assign(document.createElement('div'), { style: 'height: 3000px' }))
  home.scrollTop = 700
  await app.settled()
  // The stack has to have noted the position before the tab is left, or there would be nothing to
  // restore.
  await until(() => openPages()[0]!.scrollTop === 700)
  await app.tap('分类')
  await app.onPage('pages/shop/cate/cate')
  await app.tap('首页')
  await nextTick()
  // Hidden tabs stay in the document with a height of 0, so the height tells which one is shown.
  const shown = [...app.root.querySelectorAll<HTMLElement>('.tab-page')].filter((page) => page.offsetHeight)
  expect(shown.map((page) => page.dataset.page)).toEqual(['pages/index/home/home'])
  await until(() => home.scrollTop === 700)
})

test('going back slides the top page out and leaves the one beneath in its place', async () => {
  const app = await open(`/${LIST}`)
  const list = await until(() => app.root.querySelector<HTMLElement>(`[data-page="${LIST}"]`))
  navigateTo(`/${SHARED}`)
  await until(() => !list.offsetHeight)
  navigateBack()
  // One tick only: the slide must still be under way when the sliding pages are counted.
  await nextTick()
  const sliding = [...app.root.querySelectorAll<HTMLElement>('.page[class*=slide-]')]
  expect(sliding.map((page) => page.dataset.page)).toEqual([SHARED])
  expect(list.offsetHeight).toBeGreaterThan(0)
})

test('a page opens by its address, with all that lay beneath it after a reload', async () => {
  const app = await open(`/${LIST}`, { query: { keywords: 'a&b' } })
  expect(app.page()).toBe(LIST)
  expect(openPages().at(-1)!.query).toEqual({ keywords: 'a&b' })
  expect(paths()).toEqual(['pages/index/home/home', LIST])
  navigateTo(`/${SHARED}`)
  await historySettled()
  // Each history entry carries the addresses of the whole stack, which is what lets a reload bring
  // back the pages beneath.
  const { pages } = history.state as { pages: { url: string }[] }
  expect(pages.map((page) => page.url)).toEqual([
    '/pages/index/home/home',
    `/${LIST}?keywords=a%26b`,
    `/${SHARED}`,
  ])
})

test('the back arrow, the browser’s back and its forward agree', async () => {
  const app = await open()
  navigateTo(`/${LIST}`)
  navigateTo(`/${SHARED}`)
  await app.onPage(SHARED)
  pressBack()
  await historySettled()
  await app.onPage(LIST)
  await browserBack()
  await app.onPage('pages/index/home/home')
  await browserBack(-2)
  await app.onPage(SHARED)
  expect(paths()).toEqual(['pages/index/home/home', LIST, SHARED])
  // Quick steps land in order although the browser answers late.
  navigateBack(2)
  // From home, list and about page, two steps back leave home; the list is then opened and
  // replaced by the about page. The history thus ends as home and about page, and one step back
  // reaches home.
  navigateTo(`/${LIST}`)
  redirectTo(`/${SHARED}`)
  await historySettled()
  expect(location.pathname).toContain(SHARED)
  await browserBack()
  expect(paths()).toEqual(['pages/index/home/home'])
})

test.each([
  ['a dialog', () => openDialog({ content: '要删除吗？', confirmText: '确定', cancelText: '取消' })],
  ['a sheet of the phone', () => pickPlace()],
])('back closes %s above a tab, and does not leave the app', async (_, lie) => {
  const app = await open()
  await app.settled()
  const answer = lie()
  await until(() => app.root.querySelector('[role=dialog], dialog[open]'))
  await browserBack()
  // The two kinds give different answers when closed unanswered, and either is accepted here:
  // undefined or a cancelled result.
  expect([undefined, { ok: false, reason: 'cancelled' }]).toContainEqual(await answer)
  await historySettled()
  expect(app.page()).toBe('pages/index/home/home')
})

test.each([
  ['a link opened', `/${FORM}`],
  ['opened by itself', undefined],
])(
  'Safari’s back key, which passes by what no tap has made, closes what lies above a page that %s',
  async (_, link) => {
    const app = await open(link, { signedIn: true })
    if (!link) navigateTo(`/${FORM}`)
    await app.onPage(FORM)
    /** The entry beneath has to be one of the same page. */
    const back = async () => {
      let landed = ''
      // This listener is added before the one in browserBack, so landed is set by the time that
      // promise ends.
      const land = ({ state }: PopStateEvent) => (landed = (state as Entry).pages.at(-1)!.url)
      addEventListener('popstate', land, { once: true })
      await browserBack()
      expect(landed).toBe(`/${FORM}`)
    }
    const answer = openDialog({ content: '要删除吗？', confirmText: '确定', cancelText: '取消' })
    await back()
    expect(await answer).toBeUndefined()

    // Typed text makes the form ask before it is left. The first back is answered with cancel and
    // stays, the later one is confirmed and leads home.
    await app.type('请输入问题标题', '夜里按钮看不清')
    await back()
    await app.tap('取消')

    navigateTo(`/${LIST}`)
    await historySettled()
    // The spy starts after the list's own entry has settled, so it would catch only an entry added
    // on the way back. Such an entry would come from no tap, and Safari would pass it by.
    const added = vi.spyOn(history, 'pushState')
    await browserBack()
    expect(added).not.toHaveBeenCalled()
    await back()
    await app.tap('确定')
    await app.onPage('pages/index/home/home')
  },
)

test('a page in place of a tab, or reached by going forward, leads back to the tab beneath it', async () => {
  await open()
  navigateTo(`/${LIST}`)
  switchTab('/pages/cart/cart/cart')
  await historySettled()
  // One step forward from the cart's entry has nowhere to go unless the list is still ahead of it,
  // so this shows that the tab took the place of home and left the list's entry there.
  await browserBack(-1)
  expect(paths()).toEqual(['pages/index/home/home', LIST])
  await browserBack()
  expect(paths()).toEqual(['pages/index/home/home'])
  switchTab('/pages/cart/cart/cart')
  // The redirect replaces the cart, not home, so one step back still finds the home tab.
  redirectTo(`/${SHARED}`)
  await browserBack()
  expect(paths()).toEqual(['pages/index/home/home'])
})

test('what is not in the table, or is opened the wrong way, changes nothing', async () => {
  await open()
  // The last address is in the table, but it is a tab and opens by switchTab only; the list below
  // is the reverse case.
  for (const refused of ['/nowhere', '/../etc', 'javascript:alert(1)', '', '/pages/cart/cart/cart']) {
    expect(navigateTo(outsideUrl(refused))).toBe(false)
  }
  expect(switchTab(`/${LIST}`)).toBe(false)
  expect(paths()).toEqual(['pages/index/home/home'])
})

test('a page that needs a user gives way to sign-in, and comes back', async () => {
  const app = await open(`/${LIST}`)
  const follow = vi.fn()
  navigateTo(buildUrl(`/${GUARDED}`, { state: 2 }))
  await app.onPage(GUARDED)
  // The promise must stay pending: code that waits for the panel may not go on once the page has
  // been left for sign-in.
  void setAuthPanel().then(follow)
  await app.onPage(SIGN_IN)
  setToken(app.mall.signIn(10086))
  loginSuccess()
  await app.onPage(GUARDED)
  await historySettled()
  expect(openPages().at(-1)!.query).toEqual({ state: '2' })
  // The sign-in page is gone from the stack, so back from the guarded page leads to the list, not
  // to the form again.
  expect(paths()).toEqual(['pages/index/home/home', LIST, GUARDED])
  expect(follow).not.toHaveBeenCalled()
})

// User 0 means nobody signs in. The slice cuts the 7 letters of profile, so the promoter's next
// page ends in info.
test.each([
  ['needs a user', GUARDED, SIGN_IN, 0],
  ['is not meant for its user', PROMOTER, `${PROMOTER.slice(0, -7)}info`, 10086],
])('a covered page that %s gives way when it is seen again', async (_, path, next, user) => {
  const app = await open()
  if (user) setToken(app.mall.signIn(user))
  navigateTo(outsideUrl(`/${path}`))
  navigateTo(`/${SHARED}`)
  await app.settled()
  // Both pages are covered before their check has led anywhere, so they stay in the stack until
  // they are seen again.
  expect(paths()).toEqual(['pages/index/home/home', path, SHARED])
  pressBack()
  await app.onPage(next)
  await historySettled()
  expect(paths()).toEqual(['pages/index/home/home', next])
  // Once only.
  navigateTo(`/${SHARED}`)
  pressBack()
  await app.settled()
  expect(paths()).toEqual(['pages/index/home/home', next])
})

test('a form that was saved while another page lay above it says so and leaves when it is seen again', async () => {
  const app = await open(`/${LIST}`)
  setToken(app.mall.signIn(10086))
  navigateTo(`/${FORM}`)
  await app.type('请输入问题标题', '门店')
  await app.type('请输入发生的问题...', '找不到入口')
  // The reply is held back so that the save finishes only after the other page covers the form.
  const release = app.hold('app.user/user_help/user_help_submit')
  await app.tap('提交')
  navigateTo(`/${SHARED}`)
  release()
  await app.settled()
  expect(app.find(/感谢您的反馈/)).toBeUndefined()
  pressBack()
  await app.see(/感谢您的反馈/)
  await app.onPage(LIST)
})

test('the language switches every text at once', async () => {
  const app = await open(`/${SIGN_IN}`)
  await app.see('密码登录')
  await setLocale('en')
  await app.see('Password login')
  navigateBack()
  for (const text of ['Home', 'Category', 'Deals', 'Cart', 'Account']) await app.see(text)
})
