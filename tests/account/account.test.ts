/*
 * Drives sign-in, registration and the account forms through the running app against a test mall.
 * Tests open a page, type and tap as a user would, then compare the page stack, the stored session
 * and the forms the mall was sent. Replies can be held back or spoilt by route, and that has to be
 * arranged before the tap whose request it is meant for. On sign-in by code the picture's letters
 * have to be typed before a code is requested. Behind most cases stands one question: which page
 * and whose data are there once a sign-in is through.
 */
import { describe, expect, onTestFinished, test } from 'vitest'
import { defineComponent, h } from 'vue'
import type { MallApp } from '@mall/app'
import { SAMPLE_CODE } from '@mall/people/codes'
import { ZHOU } from '@mall/people/seed'
import { buildUrl, outsideUrl } from '@/runtime/url'
import { fakePhone, LIN, open, until } from '../kit'
import { fitsCaptcha } from '@/features/account/captcha'
import { dialCodes } from '@/features/account/dial-codes'
import InlineSignIn from '@/features/account/InlineSignIn.vue'
import { phone, replacePhone } from '@/phone'
import type { UserInfo } from '@/records/user'
import { useSearchHistory } from '@/features/search/search-history'
import { setUpRuntime, tabBar } from '@/runtime/app'
import { historySettled } from '@/runtime/address'
import { navigateBack, navigateTo, openPages } from '@/runtime/stack'
import { prepareTexts } from '@/shell/language'
import { getSessionId, getToken } from '@/shell/session'
import { takeFromLink } from '@/shell/start'
import { store } from '@/shell/store'
import { setTabBarBadge } from '@/shell/tab-bar'

/**
 * Paths stand without a leading slash because openPages reports them that way; navigation puts the
 * slash in front.
 */
const ACCOUNT = 'pages-other/pages/account'
const PHONE = `${ACCOUNT}/phone-login/phone-login`
const PASSWORD = `${ACCOUNT}/pwd-login/pwd-login`
const OWN = 'pages-account/pages/account/account_manage'
/**
 * Opened without a session, this page gives way to the phone sign-in, which makes it the page that
 * asked in the tests below.
 */
const GUARDED = `${OWN}/username`
const SETTINGS = 'pages-other/pages/system/setting/setting'
const HOME = 'pages/index/home/home'
/** Any page that nobody has to sign in for. */
const OPEN = 'pages-other/pages/system/about_us/about_us'

/**
 * Belongs to nobody when a test starts, so it can be registered, bound or signed in with as a new
 * user. LIN_NUMBER already has its owner.
 */
const NUMBER = '13912345678'
const LIN_NUMBER = '13800138000'
/**
 * Opens both ready-made accounts used here, which is why signInByPassword takes it by default.
 */
const WORD = 'orbelle88'

type App = Awaited<ReturnType<typeof open>>

const paths = () => openPages().map((page) => page.path)
/**
 * The cast is unchecked, and the result is undefined when nothing carries the placeholder, hence
 * the exclamation marks where a value is read.
 */
const field = (app: App, placeholder: string) => app.find(placeholder) as HTMLInputElement | undefined
/**
 * Keeps the order of sending and includes requests that failed or were refused, so index 1 is the
 * second attempt, not the second success.
 */
const formsTo = (app: App, route: string) =>
  app.asked.filter((one) => one.route === route).map((one) => one.form)

/**
 * Reads the letters from the picture's label, where they stand apart: "图片验证码: A B 3 D" is typed as
 * "ab3d". The pattern wants a character after the colon, so it waits until there are letters to
 * read.
 */
async function copyCaptcha(app: App): Promise<void> {
  const picture = await app.see(/^图片验证码: \w/)
  const letters = picture.getAttribute('aria-label')!.split(': ')[1]!
  await app.type('请输入图片验证码', letters.replaceAll(' ', '').toLowerCase())
}

/**
 * The running countdown, such as "59 s", is the sign that the request for a code went through.
 * Where the form shows a picture, copyCaptcha has to come first.
 */
async function getCode(app: App): Promise<void> {
  await app.tap('获取验证码')
  await app.see(/^\d+ s$/)
}

/**
 * Waits for the password page, then ends with the tap: the reply may still be on its way. Callers
 * wait for the next page themselves, which lets them hold the reply and act in between.
 */
async function signInByPassword(app: App, account: string, password = WORD): Promise<void> {
  await app.onPage(PASSWORD)
  await app.type('请输入帐号/手机号/邮箱', account)
  await app.type('密码6-16位数字+英文', password)
  await copyCaptcha(app)
  await app.tap('登录')
}

/** The providers' pages without their frames: everybody is let in. */
function playProviders(shop: MallApp): void {
  // Fetches the mall's page for the provider and reads the message that it carries as JSON in its
  // data-message attribute; the data field is the provider's reply.
  async function allowed(provider: string) {
    const page = await shop.fetch(new Request(`${location.origin}/play/sign-in?provider=${provider}`))
    const html = new DOMParser().parseFromString(await page.text(), 'text/html')
    return JSON.parse(html.querySelector<HTMLElement>('[data-message]')!.dataset.message!).data
  }
  const restore = replacePhone({
    signIn: {
      // The two providers answer in different shapes: weixin hands over token and user separately,
      // alipay its reply as a whole.
      async weixin() {
        const { access_token, userInfo } = await allowed('weixin')
        return { ok: true, accessToken: access_token, userInfo }
      },
      alipay: async () => ({ ok: true, reply: await allowed('alipay') }),
    },
  })
  // Puts the phone back when the test ends, so the next one doesn't inherit the providers. It
  // needs a running test, so call playProviders from a test body.
  onTestFinished(restore)
}

describe('signing in', () => {
  test('by code: refusals and a lost network keep what was typed, and the page that asked comes back', async () => {
    const app = await open(`/${OPEN}`, { query: { id: 7 } })
    // The invite code enters by the address here and has to turn up again in the login request at
    // the end.
    navigateTo(buildUrl(`/${PHONE}`, { invite_code: 110086 }))
    await app.see('密码登录')
    await app.tap('登录')
    await app.see('请输入正确的手机号')
    // Country code, blanks and hyphens are stripped: "+86 139-1234-5678" is sent, and later stands
    // in the field, as 13912345678.
    await app.type('请输入手机号', '+86 139-1234-5678')
    await app.type('请输入图片验证码', '????')
    await app.tap('获取验证码')
    await app.see('请输入正确的图片验证码')
    // Both refusals so far come from the form itself, so the mall must not have been asked.
    expect(formsTo(app, 'app.util/verify_code/sms')).toEqual([])

    await copyCaptcha(app)
    // The trouble strikes one request. The next attempt gets through with the same letters and is
    // therefore the second form sent, at index 1.
    app.trouble('app.util/verify_code/sms', 'down')
    await app.tap('获取验证码')
    await app.see('网络连接失败，请检查后重试')
    await getCode(app)
    expect(Object.fromEntries(formsTo(app, 'app.util/verify_code/sms')[1]!)).toMatchObject({
      mobile: NUMBER,
      type: 'login',
      code: '',
    })

    // Tapping the countdown must not request another code, so the count stays at two.
    await app.tap(/^\d+ s$/)
    expect(formsTo(app, 'app.util/verify_code/sms')).toHaveLength(2)

    // The hint below the form asks for the code in the same words as its field.
    const code = app.root.querySelector<HTMLInputElement>('[name=verifycode]')!
    // The test hasn't touched this field, so the page must have moved the focus here. insertText
    // writes to whatever has the focus.
    expect(code).toBe(document.activeElement)
    document.execCommand('insertText', false, '111111')
    await app.tap('登录')
    await app.see('验证码错误')
    expect(field(app, '请输入手机号')!.value).toBe(NUMBER)
    await app.type('请输入验证码', SAMPLE_CODE)
    // While the reply is held, a second tap must send nothing: the refused login and this one make
    // two.
    const release = app.hold('app.user/user/login')
    await app.tap('登录')
    await app.tap('登录')
    release()
    await app.onPage(OPEN)
    expect(formsTo(app, 'app.user/user/login')).toHaveLength(2)
    expect(formsTo(app, 'app.user/user/login')[1]!.get('invite_code')).toBe('110086')
    // The query went in as the number 7 and comes back as text.
    expect(openPages().at(-1)!.query).toEqual({ id: '7' })
    // The mall resolves the invite code to LIN and records that user as the new one's pid.
    expect(store.userInfo).toMatchObject({ mobile: NUMBER, pid: LIN })
  })

  test('a reply without a session is no sign-in', async () => {
    const app = await open(`/${PASSWORD}`)
    // Spoils one reply only. The fields keep their contents, so a second tap is enough, and as no
    // page asked for the sign-in it ends at home.
    app.trouble('app.user/user/login_for_pwd', 'no-data')
    await signInByPassword(app, LIN_NUMBER)
    await app.see('数据异常，请稍后再试')
    await app.onPage(PASSWORD)
    await app.tap('登录')
    await app.onPage(HOME)
  })

  test('a page that gave way to sign-in comes back with what was typed, but not once the user has turned back from it', async () => {
    const app = await open(`/${OPEN}`)
    navigateTo(`/${GUARDED}`)
    await app.onPage(PHONE)
    // Turning back gives up the guarded page, so the sign-in that follows has to end on OPEN
    // instead.
    navigateBack()
    await app.onPage(OPEN)
    navigateTo(`/${PHONE}`)
    await app.tap('密码登录')
    await signInByPassword(app, LIN_NUMBER)
    await app.onPage(OPEN)
    expect(paths()).toEqual([HOME, OPEN])

    // Ends the session at the mall alone. The app still holds its token, shows the form and learns
    // of the loss only when it saves.
    app.mall.signOutUser(LIN)
    navigateTo(buildUrl(`/${GUARDED}`, { from: 'here' }))
    await app.type('请输入要修改的昵称', '小满')
    await app.tap('保存修改')
    await app.onPage(PHONE)
    await app.tap('密码登录')
    await signInByPassword(app, LIN_NUMBER)
    await app.onPage(GUARDED)
    // The address follows the page stack with a delay, so location may be read only after this.
    await historySettled()
    // Both sign-in pages are gone, and the guarded page stands in the stack once, not twice.
    expect(paths()).toEqual([HOME, OPEN, GUARDED])
    expect(location.search).toBe('?from=here')
    expect(field(app, '请输入要修改的昵称')!.value).toBe('小满')
    await app.tap('保存修改')
    await app.onPage(OPEN)
    expect(store.userInfo!.username).toBe('小满')
  })

  test('one step back while the sign-in is on its way leads to the page that asked, too', async () => {
    const app = await open(`/${OPEN}`)
    navigateTo(`/${GUARDED}`)
    await app.tap('密码登录')
    // Holding the reply leaves time to step back from the password page to the phone page. The
    // late success then has to clear that page away too.
    const release = app.hold('app.user/user/login_for_pwd')
    await signInByPassword(app, LIN_NUMBER)
    navigateBack()
    await app.onPage(PHONE)
    release()
    await app.onPage(GUARDED)
    expect(paths()).toEqual([HOME, OPEN, GUARDED])
  })

  test.each([
    ['late', [1, 0]],
    ['first', [0, 1]],
  ])('whoever signs in last is signed in, with the former sign-in answered %s', async (_, order) => {
    const app = await open(`/${OPEN}`)
    // Requests take the holds in turn: index 0 belongs to the first account's sign-in, index 1 to
    // the second's. The order [1, 0] therefore answers the former sign-in last.
    const release = [app.hold('app.user/user/login_for_pwd'), app.hold('app.user/user/login_for_pwd')]
    for (const account of [LIN_NUMBER, '周野']) {
      navigateTo(`/${PASSWORD}`)
      await signInByPassword(app, account)
      // Leaves with the first sign-in still unanswered, so that the second one starts from OPEN as
      // well.
      if (account === LIN_NUMBER) navigateBack()
    }
    for (const one of order) {
      release[one]!()
      await app.settled()
    }
    await app.onPage(OPEN)
    // Token and user are compared together, since a late reply that replaced just one of them
    // would leave the app showing one person and acting as another.
    expect([app.mall.userOf(getToken()), store.userInfo?.id]).toEqual([ZHOU, ZHOU])
  })

  test('another provider that answers late changes nothing for who has signed in by code meanwhile', async () => {
    // The mall is handed out through an option of open, and playProviders needs it afterwards;
    // this object carries it across.
    const shop: { app?: MallApp } = {}
    const app = await open(`/${OPEN}`, { mall: (mall) => (shop.app = mall) })
    navigateTo(`/${PHONE}`)
    playProviders(shop.app!)
    const release = app.hold('app.user/user/wx_app_login')
    await app.tap('微信登录')
    await app.type('请输入手机号', LIN_NUMBER)
    await copyCaptcha(app)
    await getCode(app)
    await app.type('请输入验证码', SAMPLE_CODE)
    await app.tap('登录')
    // The token proves that the sign-in by code is through. Letting the provider's answer go
    // earlier would test a different order of events.
    await until(getToken)
    release()
    await app.onPage(OPEN)
    await app.settled()
    expect([app.mall.userOf(getToken()), store.userInfo?.id]).toEqual([LIN, LIN])
  })

  test('two tabs that wait for a sign-in both find the page that asked', async () => {
    const app = await open(`/${GUARDED}`)
    await app.onPage(PHONE)
    const others = [{ by: 'another tab', url: `/${SETTINGS}` }]
    // Puts another tab's entry before this tab's own. A sign-in that took simply the first entry
    // would go to the settings page and use up what the other tab is waiting for.
    phone.storage.set('loginJumpUrl', [...others, ...phone.storage.list('loginJumpUrl')])
    await app.tap('密码登录')
    await signInByPassword(app, LIN_NUMBER)
    await app.onPage(GUARDED)
    expect(phone.storage.list('loginJumpUrl')).toEqual(others)
  })

  test('a forgotten password is set anew by phone or address, on the way to the page that asked', async () => {
    const app = await open(`/${OPEN}`)
    navigateTo(`/${PHONE}`)
    await app.tap('密码登录')
    await app.type('请输入帐号/手机号/邮箱', LIN_NUMBER)
    await app.type('密码6-16位数字+英文', 'old-word')
    // Keeps the element itself, because its type is read again after the next page has opened over
    // it.
    const typed = field(app, '密码6-16位数字+英文')!
    await app.tap('显示密码')
    expect(typed.type).toBe('text')
    await app.tap('忘记了？找回密码')
    // Only its eye hides it again.
    expect(typed.type).toBe('text')
    await app.type('请输入手机号', LIN_NUMBER)
    await app.type('密码6-16位数字+英文', 'new-word')
    await getCode(app)
    await app.tap('邮箱找回')
    // The other way waits for nothing, knows the password and wants an address of its own.
    await app.tap('获取验证码')
    await app.see('请输入正确的邮箱')
    await app.tap('手机找回')
    await app.type('请输入验证码', SAMPLE_CODE)
    await app.tap('完成')
    await app.onPage(PASSWORD)
    const [sent] = formsTo(app, 'app.user/user/findpwd')
    // Only the way in use at the end is sent: a mobile number, and no email field at all, though
    // the other way was open in between.
    expect([sent!.get('mobile'), sent!.has('email')]).toEqual([LIN_NUMBER, false])
    expect(field(app, '请输入帐号/手机号/邮箱')!.value).toBe(LIN_NUMBER)
    await signInByPassword(app, LIN_NUMBER, 'new-word')
    await app.onPage(OPEN)
    expect(paths()).toEqual([HOME, OPEN])
  })

  test('an invited person registers and then signs in', async () => {
    const app = await open(`/${ACCOUNT}/register/register`, { query: { invite_code: '110086' } })
    await app.type('请输入手机号', NUMBER)
    await getCode(app)
    await app.type('请输入验证码', SAMPLE_CODE)
    await app.type('请输入帐号', '新来的')
    const tip = () => app.root.querySelector('[role=alert]')!.textContent.trim()
    await app.tap('清空')
    await until(() => tip() === '请输入帐号')
    // Clearing leaves the focus in the field, so the text lands there without a tap, and the
    // warning has to vanish as soon as the field is filled.
    document.execCommand('insertText', false, '新来的')
    await until(() => !tip())
    await app.type('密码6-16位数字+英文', 'first-word')
    await app.tap('注册')
    await app.see('请勾选同意协议')
    await app.tap('《隐私协议》')
    await app.see(/^我们只保存/)
    await app.tap('关闭')
    await app.gone(/^我们只保存/)
    app.root.querySelector<HTMLElement>('[role=checkbox]')!.click()
    await app.tap('注册')
    await signInByPassword(app, '新来的', 'first-word')
    await app.onPage(HOME)
    expect(store.userInfo).toMatchObject({ username: '新来的', pid: LIN })
  })

  test.each([
    ['register', '注册', '已被使用', { 请输入帐号: '新来的' }],
    ['forget', '完成', '验证码已失效', {}],
  ])('after a lost reply %s leads to sign-in', async (name, button, refusal, more) => {
    const app = await open(`/${ACCOUNT}/${name}/${name}`)
    const number = name === 'forget' ? LIN_NUMBER : NUMBER
    const fields = { 请输入手机号: number, '密码6-16位数字+英文': 'first-word', ...more }
    for (const [label, text] of Object.entries(fields)) await app.type(label, text)
    await getCode(app)
    await app.type('请输入验证码', SAMPLE_CODE)
    // The question mark is for the form that has no agreement to tick.
    app.root.querySelector<HTMLElement>('[role=checkbox]')?.click()
    // A lost reply means that the mall has done the work but the page never hears of it. The
    // second tap is thus refused, because the account exists or the code is spent, and the page
    // has to offer the sign-in from there.
    app.trouble(name === 'forget' ? 'app.user/user/findpwd' : 'app.user/user/register', 'lost')
    await app.tap(button)
    await app.see('登录')
    await app.tap(button)
    await app.see(new RegExp(refusal))
    await app.tap('登录')
    await signInByPassword(app, number, 'first-word')
    await app.onPage(HOME)
    expect(store.userInfo!.mobile).toBe(number)
  })

  test('with another provider: turning back there says nothing, a failure does', async () => {
    const shop: { app?: MallApp } = {}
    const app = await open(`/${OPEN}`, { mall: (mall) => (shop.app = mall) })
    navigateTo(`/${PHONE}`)
    playProviders(shop.app!)
    for (const reason of ['cancelled', 'failed'] as const) {
      // Lies over the provider set by playProviders for one round; restore brings that one back
      // for the successful sign-ins below.
      const restore = replacePhone({ signIn: { weixin: async () => ({ ok: false, reason }) } })
      await app.tap('微信登录')
      if (reason === 'failed') await app.see('授权登录失败')
      else expect(app.find('授权登录失败')).toBeUndefined()
      restore()
    }
    for (const provider of ['微信登录', '支付宝登录']) {
      await app.tap(provider)
      await app.onPage(OPEN)
      // Providers tell no number, so the user is signed in with an empty mobile.
      expect(store.userInfo!.mobile).toBe('')
      navigateTo(`/${PHONE}`)
      await app.onPage(PHONE)
    }
  })

  test.each([
    {
      onPhone: ['weixin', 'alipay'],
      ofMall: 'weixin,alipay',
      review: '0',
      offered: ['微信登录', '支付宝登录'],
    },
    { onPhone: ['weixin', 'alipay'], ofMall: null, review: 0, offered: ['微信登录'] },
    { onPhone: ['alipay'], ofMall: 'alipay', review: false, offered: ['支付宝登录'] },
    { onPhone: ['alipay'], ofMall: { 1: 'weixin', 2: 'alipay' }, review: 0, offered: ['支付宝登录'] },
    { onPhone: ['alipay'], ofMall: { alipay: '支付宝' }, review: 0, offered: ['支付宝登录'] },
    { onPhone: ['alipay'], ofMall: [], review: 0, offered: [] },
    { onPhone: [], ofMall: 'weixin,alipay', review: false, offered: [] },
    { onPhone: ['weixin', 'alipay'], ofMall: 'alipay', review: '1', offered: [] },
  ])('a phone with $onPhone, a mall with $ofMall, ios_publishing $review: $offered', async (row) => {
    // A button needs both the phone and the mall. The mall's list may be text with commas, an
    // object's values or an object's keys; null stands for weixin alone, while an empty list
    // offers nothing. With ios_publishing at "1" every provider is hidden, whereas "0", 0 and
    // false hide none.
    fakePhone({ signIn: { providers: () => row.onPhone } })
    const app = await open(`/${PHONE}`, {
      network: (network) =>
        network.answer('app.util/init', (data) => ({
          ...data,
          auth_login_provider: row.ofMall,
          ios_publishing: row.review,
        })),
    })
    await app.see('获取验证码')
    // Without this, a missing button could just mean that a reply is still on its way.
    await app.settled()
    expect(['微信登录', '支付宝登录'].filter((name) => app.find(name))).toEqual(row.offered)
  })

  test.each([PHONE, PASSWORD])('%s offers no other provider before the mall has agreed', async (path) => {
    fakePhone({ signIn: { providers: () => ['weixin'] } })
    let release!: () => void
    // The hold goes in through the network option because app.util/init is requested while the app
    // opens, before open has returned anything to call hold on.
    const app = await open(`/${path}`, { network: ({ hold }) => (release = hold('app.util/init')) })
    await app.see('登录')
    await app.settled()
    expect(app.find('微信登录')).toBeUndefined()
    release()
    await app.see('微信登录')
  })

  test('somebody else finds nothing of the user before', async () => {
    const app = await open(`/${OPEN}`)
    navigateTo(`/${PHONE}`)
    await app.tap('密码登录')
    await signInByPassword(app, LIN_NUMBER)
    await app.onPage(OPEN)
    // Kept for the last line, which tells a newly built page from the former user's, though both
    // have the same path.
    const before = openPages().at(-1)
    // Leaves three traces of the first user: a chosen consignee, a search and a badge on the tab
    // bar.
    phone.storage.set('consignee_id', 5)
    useSearchHistory('OldKeys').add('生日礼物')
    await setTabBarBadge()
    expect(tabBar.badges[3]).not.toBe('')
    const [code, token] = [phone.storage.get('userid'), getToken()]

    app.mall.signOutUser(LIN)
    navigateTo(`/${GUARDED}`)
    await app.type('请输入要修改的昵称', '小满')
    await app.tap('保存修改')
    await app.onPage(PHONE)
    // The lost session alone already clears the user's code and the badge, before anybody else
    // signs in.
    expect([phone.storage.get('userid'), tabBar.badges[3]]).toEqual([undefined, ''])
    await app.type('请输入手机号', NUMBER)
    await copyCaptcha(app)
    await getCode(app)
    await app.type('请输入验证码', SAMPLE_CODE)
    // Not to know who it is now is no reason to show what the other one left.
    app.trouble('app.user/account_manage/get_user', 'down')
    await app.tap('登录')
    await app.onPage(GUARDED)
    await app.see('请输入要修改的昵称')
    // The name typed by the former user must be gone. When the same user returns, as in an earlier
    // test, it is kept.
    expect(field(app, '请输入要修改的昵称')!.value).toBe('')
    for (const key of ['consignee_id', 'OldKeys']) expect(phone.storage.get(key)).toBeUndefined()
    expect([phone.storage.get('userid'), getToken()]).not.toEqual([code, token])
    navigateBack()
    await app.onPage(OPEN)
    expect(openPages().at(-1)).not.toBe(before)
  })

  test.each([
    ['the same user', LIN_NUMBER, ['生日礼物']],
    ['somebody else', '周野', undefined],
  ])('after a sign-out the searches wait for %s to sign in: %s', async (_, account, left) => {
    const app = await open(`/${SETTINGS}`, { signedIn: true })
    await app.settled()
    useSearchHistory('OldKeys').add('生日礼物')
    await app.tap('退出登录')
    await app.tap('确定')
    await app.onPage(HOME)
    // Signing out leaves the searches alone. Whether they stay is settled by the next sign-in,
    // when it is known who came.
    expect(phone.storage.get('OldKeys')).toEqual(['生日礼物'])
    navigateTo(`/${PASSWORD}`)
    await signInByPassword(app, account)
    await app.onPage(HOME)
    expect(phone.storage.get('OldKeys')).toEqual(left)
  })

  test('a link that signs somebody else in clears the searches, also on the open page', async () => {
    // Sets up what LIN's sign-out leaves behind: the searches, the keys they are stored under and
    // whose they are.
    const stored = { OldKeys: ['生日礼物'], search_keys: ['OldKeys'], searches_left_by: LIN }
    const app = await open('/pages-other/pages/goods/goods_search/goods_search', { stored })
    await app.see('生日礼物')
    takeFromLink({ auth_token: app.mall.signIn(ZHOU) })
    await app.gone('生日礼物')
    expect(phone.storage.get('OldKeys')).toBeUndefined()
  })

  test('the session of a link ends when somebody signs in by hand', async () => {
    const app = await open(`/${OPEN}`, { query: { sess_id: 'known', sess_expire: 3600 } })
    await until(() => getSessionId() === 'known')
    navigateTo(`/${PASSWORD}`)
    await signInByPassword(app, LIN_NUMBER)
    await app.onPage(OPEN)
    // Requests are counted from here on, since earlier ones rightly carried the link's session.
    const before = app.asked.length
    await setTabBarBadge()
    await setTabBarBadge()
    const sent = app.asked.slice(before).map(({ form }) => form.get('sess_id'))
    expect(sent).not.toContain('known')
    // Equality alone would also hold for two empty values; the pattern demands at least one
    // character.
    expect([getSessionId(), sent.at(-1)]).toEqual([sent.at(-1), expect.stringMatching(/./)])
  })

  test('somebody else, too, gets to the page that asked by way of two sign-in pages', async () => {
    // The stored last_user makes the sign-in below count as a change of user, and even then the
    // page that asked has to come back with its query.
    const app = await open(`/${GUARDED}`, { query: { from: 'link' }, stored: { last_user: LIN } })
    await app.tap('密码登录')
    await signInByPassword(app, '周野')
    await app.onPage(GUARDED)
    expect(openPages().at(-1)!.query).toEqual({ from: 'link' })
  })

  test('a session that a link brings leaves no trace in the address', async () => {
    const query = { from: 'link', auth_token: '' }
    // The token can't exist before the mall does, so the callback writes it into the query object
    // already passed to open. A copy of that object would stay empty.
    await open(`/${GUARDED}`, { query, mall: ({ mall }) => (query.auth_token = mall.signIn(LIN)) })
    await until(() => store.userInfo?.id === LIN)
    await historySettled()
    expect(paths()).toEqual([HOME, GUARDED])
    expect(location.search).toBe('?from=link')
    // The address bar is not enough: the token must not linger in the state kept with the history
    // entry either.
    expect(JSON.stringify(history.state)).not.toContain(query.auth_token)
  })
})

describe('the user’s own data', () => {
  test('each page saves its field, shows refusals without losing a word, and goes back', async () => {
    const app = await open(`/${OPEN}`, { signedIn: true })
    // The refused values are typed first and have to stay in their fields. The good ones name just
    // the fields to correct: for pay_pwd only the repetition changes, from 112234 to 112233, and
    // the rest must still be there to be sent.
    const forms: [
      page: string,
      refused: Record<string, string>,
      good: Record<string, string>,
      told: string,
    ][] = [
      ['username', { 请输入要修改的昵称: '?' }, { 请输入要修改的昵称: '小满儿' }, '修改成功'],
      ['email', { 请输入邮箱: 'nowhere' }, { 请输入邮箱: 'a-b@c-d.shop' }, '修改成功'],
      [
        'pay_pwd',
        { 请输入密码6位数字: '112233', '请再次输入密码(6位数字)': '112234', 请输入验证码: SAMPLE_CODE },
        { '请再次输入密码(6位数字)': '112233' },
        '支付密码设置成功',
      ],
      [
        'login_pwd',
        { '请输入密码(6-16位含数字、字母)': 'another', 请再次输入密码: 'another', 请输入验证码: '1' },
        { 请输入验证码: SAMPLE_CODE },
        '密码修改成功',
      ],
    ]
    for (const [page, refused, good, told] of forms) {
      navigateTo(outsideUrl(`/${OWN}/${page}`))
      await app.see('保存修改')
      if (page.endsWith('pwd')) await getCode(app)
      for (const [name, text] of Object.entries(refused)) await app.type(name, text)
      await app.tap('保存修改')
      // Waits until the button is no longer busy, so that the fields are read after the refusal,
      // not during the request.
      await until(() => !app.root.querySelector('[type=submit][aria-busy]'))
      for (const [name, text] of Object.entries(refused)) expect(field(app, name)!.value).toBe(text)
      for (const [name, text] of Object.entries(good)) await app.type(name, text)
      await app.tap('保存修改')
      await app.see(told)
      await app.onPage(OPEN)
    }
    expect(store.userInfo).toMatchObject({ username: '小满儿', email: 'a-b@c-d.shop', set_pay_password: 1 })
    // Changing the login password must leave the user signed in, with the same token in storage as
    // in use.
    expect(app.mall.userOf(getToken())).toBe(LIN)
    expect(phone.storage.get('auth_token')).toBe(getToken())
  })

  test.each([
    ['login_pwd', 'login_pwd', null],
    ['pay_pwd', 'pay_pwd', LIN_NUMBER],
    ['verifycode_mobile', 'check_mobile', LIN_NUMBER],
  ])('%s requests a code of type %s with the mobile %s', async (page, type, mobile) => {
    const app = await open(`/${OWN}/${page}`, { signedIn: true })
    await getCode(app)
    const [form] = formsTo(app, 'app.util/verify_code_auth/sms')
    // For login_pwd the expected mobile is null: the field is missing from the form, not empty.
    expect([form!.get('type'), form!.get('mobile')]).toEqual([type, mobile])
  })

  test('who has no number yet is led to where one binds it, and back to the password that needs it', async () => {
    // This account has no number to send a code to, so asking for one leads to the page that binds
    // a number. The password typed before has to survive the detour.
    const app = await open(`/${OWN}/pay_pwd`, { signedIn: ZHOU })
    await app.type('请输入密码6位数字', '112233')
    await app.tap('获取验证码')
    await app.onPage(`${OWN}/mobile`)
    await app.type('请输入手机号', NUMBER)
    await getCode(app)
    await app.type('请输入验证码', SAMPLE_CODE)
    await app.tap('保存修改')
    await app.onPage(`${OWN}/pay_pwd`)
    expect(field(app, '请输入密码6位数字')!.value).toBe('112233')
    await getCode(app)
  })

  test('a number is changed after the old one is proven, and both pages are left', async () => {
    const app = await open(`/${OPEN}`, { signedIn: true })
    navigateTo(`/${OWN}/verifycode_mobile`)
    await app.see('下一步')
    await getCode(app)
    await app.type('请输入验证码', SAMPLE_CODE)
    await app.tap('下一步')
    await app.onPage(`${OWN}/mobile`)
    await app.type('请输入手机号', NUMBER)
    // The first code proved the old number; this one goes to the new number and proves that.
    await getCode(app)
    await app.type('请输入验证码', SAMPLE_CODE)
    await app.tap('保存修改')
    await app.onPage(OPEN)
    // Saving has to leave two pages at once, or the user would land on the proof of a number no
    // longer in use.
    expect(paths()).toEqual([HOME, OPEN])
    expect(store.userInfo!.mobile).toBe(NUMBER)
  })
})

test('malls that sell abroad want the dialling code, in every request with the number', async () => {
  const app = await open(`/${PHONE}`, {
    locale: 'en',
    mall({ mall }) {
      const info = { country: 'zhongguo', currency: '¥', scheme: 'orbelle', app_modules: [], lang_list: [] }
      // Replaces the whole init reply, not a single field, so the other fields are supplied as
      // well. The global flag marks the mall as one that sells abroad.
      mall.override('app.util/init', () => ({
        ...info,
        auth_token_name: 'token',
        country_list: [],
        global: true,
      }))
    },
  })
  await app.tap('phone number +86')
  await app.tap('Canada')
  await app.see('phone number +1')
  // Not a number that China has.
  await app.type('Please enter phone number', '+1 (604) 555-0123')
  const picture = await app.see(/^image code: \w/)
  // The prefix "image code: " is 12 characters long; what follows are the letters, set apart by
  // blanks.
  await app.type('Please enter image code', picture.getAttribute('aria-label')!.slice(12).replaceAll(' ', ''))
  await app.tap('Get code')
  await app.type('Please enter verification code', SAMPLE_CODE)
  await app.see(/^\d+ s$/)
  await app.tap('Login')
  await app.onPage(HOME)
  // The typed "+1 (604) 555-0123" has to arrive split, as code 1 and mobile 6045550123, in both
  // requests, or the login would name a different number from the one the code went to.
  for (const route of ['app.util/verify_code/sms', 'app.user/user/login'])
    expect(Object.fromEntries(formsTo(app, route)[0]!)).toMatchObject({ code: '1', mobile: '6045550123' })
})

test('the dialling codes: China first, and none lost', () => {
  const [zh, en] = [dialCodes('zh'), dialCodes('en')]
  expect([zh.length, en.length]).toEqual([243, 243])
  expect([zh[0], en[0]]).toEqual([
    { code: '86', name: '中国' },
    { code: '86', name: 'China' },
  ])
  expect(new Set(en.map((row) => row.name)).size).toBe(243)
  // Many places share the code 1, so a code can't identify a row; the 243 different names can.
  expect(zh.filter((row) => row.code === '1')).toHaveLength(22)
})

test('the picture’s letters may be typed small, wide or apart, and those that look alike for one another', () => {
  for (const [typed, fits] of [
    ['ho1i', true],
    ['H0I1', true],
    ['ｈo-1I ', true],
    ['HO1', false],
    ['', false],
  ] as const)
    expect([typed, fitsCaptcha(typed, 'HO1I')]).toEqual([typed, fits])
  // Two empty texts are equal and must still not fit, or an empty field would pass while no
  // letters are known.
  expect(fitsCaptcha('', '')).toBe(false)
})

test('a page that must not be left signs in and binds a number above itself', async () => {
  const users: string[] = []
  const Host = defineComponent(
    () => () => h(InlineSignIn, { onDone: (user: UserInfo) => void users.push(user.mobile) }),
  )
  const shop: { app?: MallApp } = {}
  const app = await open('/', { mall: (mall) => (shop.app = mall) })
  playProviders(shop.app!)
  // Whatever path is opened now shows Host, so the sign-in form sits inside the page itself and no
  // route leads to it.
  setUpRuntime({ load: () => async () => Host, prepare: prepareTexts })
  navigateTo(`/${OPEN}`)
  await app.tap('微信登录')
  await app.type('手机号', NUMBER)
  await app.see('绑定手机')
  await getCode(app)
  await app.type('验证码', SAMPLE_CODE)
  await app.tap('绑定手机')
  await app.gone('手机号')
  await app.onPage(OPEN)
  // The form reports twice: after the provider's sign-in, with an empty mobile, and again once the
  // number is bound.
  await until(() => users.length === 2)
  expect(users).toEqual(['', NUMBER])
})
