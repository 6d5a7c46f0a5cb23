/*
 * Drives the whole app, against a mall made for the test, through settings, articles, customer
 * service, the embedded web page and the first-run agreement. A test first fakes the phone where
 * it needs to, then opens an address with stored values and changed replies, taps by visible text,
 * and checks the screen, the phone's storage or the requests that were sent. Storage is filled
 * through the options of `open`, because the app reads it while starting. Where order matters,
 * replies are held or waited for rather than timed.
 */
import { describe, expect, onTestFinished, test, vi } from 'vitest'
import site from '@mall/modules/site'
import { phone } from '@/phone'
import { historySettled } from '@/runtime/address'
import { pressBack } from '@/runtime/stack'
import { storedAreas } from '@/shell/areas'
import { storedCity, storedLocation } from '@/shell/location'
import { getCountry, getSessionId } from '@/shell/session'
import { browserBack, fakePhone, LIN, open, type OpenOptions, until } from '../kit'

const SYSTEM = 'pages-other/pages/system'
const HOME = 'pages/index/home/home'
const ACCOUNT = 'pages/account/index/index'
const SETTINGS = `${SYSTEM}/setting/setting`
const SERVICE = `${SYSTEM}/customer_service/customer_service`
const WEB = `${SYSTEM}/outer_route/outer_route`
const AGREEMENT = 'pages/reminder/reminder/reminder'

describe('settings', () => {
  // Goes through the account page instead of opening the settings directly, so that a page lies
  // beneath to go back to. Seeing the user's name first makes sure that the account has loaded
  // before the tap.
  async function openSettings(options?: OpenOptions) {
    const app = await open(`/${ACCOUNT}`, { signedIn: true, ...options })
    await app.see('林小满')
    await app.tap('设置')
    await app.see('当前版本')
    return app
  }

  test('the language switches here and in what the mall wrote on the page beneath', async () => {
    const app = await openSettings()
    await app.tap('语言')
    await app.tap('英文')
    await app.see('Notice: pull down to refresh English data')
    await app.see('Choose language')
    // The page beneath was written in Chinese before the switch, so the English word here shows
    // that its content was fetched again and not just its own labels.
    pressBack()
    await app.see('Help')
    expect(phone.storage.get('app_locale')).toBe('en')
  })

  test.each([
    ['found by the phone', { ok: true, latitude: 30.25, longitude: 120.13 }, 330100, 'Hangzhou'],
    ['chosen from the list', { ok: false, reason: 'refused' }, 110100, 'Beijing'],
  ] as const)('a city that was %s is named in the new language', async (_, fix, city_id, city_name) => {
    fakePhone({ position: { locate: async () => fix } })
    // Both cases start from Beijing, 110100. With the fix at 30.25, 120.13 the city becomes 330100
    // before the language changes; with the refusal it stays 110100, and only the name may change.
    const app = await openSettings({ stored: { city: { city_id: 110100, city_name: '北京市' } } })
    await app.settled()
    await app.tap('语言')
    await app.tap('英文')
    await until(() => storedCity()?.city_name === city_name)
    expect(storedCity()).toEqual({ city_id, city_name })
    // Only a fix gives an area. One Latin letter in it is enough to show that it was asked for
    // again in English.
    if (fix.ok) expect(storedLocation()?.area).toMatch(/[a-z]/)
    await until(() => Object.values(storedAreas()?.db ?? {}).some(({ name }) => name === 'China'))
  })

  test('a guest of a mall with one language has no rows for language and account; the country is sent', async () => {
    const app = await open(`/${SETTINGS}`, {
      network: ({ answer }) =>
        answer('app.util/init', (data, form) => {
          // The reply is changed in place: taking one language away leaves a single one, for which
          // the settings show no row.
          data.lang_list.pop()
          data.country_list.push({ name: '新加坡', py: 'xinjiapo' })
          // The dollar comes back only if the request carried the chosen country. Finding it in
          // storage therefore proves both the sending and the use of the reply.
          if (form.get('country') === 'xinjiapo') Object.assign(data, { country: 'xinjiapo', currency: '$' })
        }),
    })
    await app.tap('中国')
    await app.tap('新加坡')
    await until(() => phone.storage.get('currency') === '$')
    for (const row of ['语言', '账户注销', '退出登录']) expect(app.find(row)).toBeUndefined()
  })

  test('a country that was chosen stays where the mall always names its own', async () => {
    const app = await open(`/${SETTINGS}`, {
      // This mall offers the second country but ignores the one it is sent, so its reply goes on
      // naming its own. The choice must survive that reply.
      network: ({ answer }) =>
        answer('app.util/init', (data) => void data.country_list.push({ name: '新加坡', py: 'xinjiapo' })),
    })
    await app.tap('中国')
    await app.tap('新加坡')
    // One request belongs to the start and one to the choice. Checking before the second is
    // answered would miss an overwrite by its reply.
    await until(() => app.sent('app.util/init').length === 2)
    await app.settled()
    await app.see('新加坡')
    expect(getCountry()).toBe('xinjiapo')
  })

  test('clearing the cache drops the replies and fetches the regions again at once', async () => {
    // `api_cache_key` holds the name of another entry, here `post_data_x`, which has to go too.
    // The region table starts empty, so a name found under 330100 later can only come from a new
    // fetch.
    const stored = { api_cache_key: 'post_data_x', post_data_x: {}, area_js: { db: {}, st: {} } }
    const app = await open(`/${SETTINGS}`, { stored })
    await app.tap('清除缓存')
    await app.see('清除成功')
    await app.settled()
    expect(storedAreas()?.db[330100]?.name).toBe('杭州市')
    expect(phone.storage.get('post_data_x')).toBeUndefined()
  })

  test('signing out leaves nothing of the user in storage but the searches, nor on the other pages', async () => {
    const invited = { invite_code: 'A1', promotion_code: 'B2', shop_near_store_id: 505 }
    // `search_keys` lists the names of the entries that hold searches. `OldKeys` is such an entry
    // and has to outlive the sign-out, unlike the invitation values beside it.
    const app = await openSettings({
      stored: { ...invited, userid: 'x', OldKeys: ['芒果'], search_keys: ['OldKeys'] },
    })
    // Session and token are read before signing out, since storage no longer gives them afterwards
    // and the checks below compare against them.
    const session = getSessionId()
    const token = phone.storage.text('auth_token')
    await app.tap('退出登录')
    await app.tap('确定')
    await app.see('已退出登录')
    await app.onPage(HOME)
    expect(app.mall.userOf(token)).toBe(0)
    // Looks at the text of the whole root, so that pages which were open before the sign-out are
    // covered as well as the home.
    expect(app.root.textContent).not.toContain('林小满')
    // Searches the raw storage rather than known keys, so that a leftover under an unexpected name
    // is found too. The user's id is matched with its quotes, so that the same digits inside a
    // longer value don't count.
    const left = Object.entries(localStorage).filter(([key]) => !/:(area_js|searches_left_by)$/.test(key))
    expect(JSON.stringify(left)).not.toMatch(
      new RegExp(`${token}|"${LIN}"|last_user|userid|my_invite|林小满`),
    )
    expect(phone.storage.get('OldKeys')).toEqual(['芒果'])
    for (const key of Object.keys(invited)) expect(phone.storage.get(key)).toBeUndefined()
    // The old session is dropped first and a new one comes with a later reply, so the comparison
    // has to wait until there is one.
    await until(() => getSessionId())
    expect(getSessionId()).not.toBe(session)
  })

  test('without a reply the user is signed out all the same', async () => {
    const app = await openSettings()
    // Set only after the settings are open, so that nothing but the sign-out request goes
    // unanswered.
    app.trouble('app.user/auth/logout', 'down')
    await app.tap('退出登录')
    await app.tap('确定')
    await app.see('已退出登录')
    expect(phone.storage.get('auth_token')).toBeFalsy()
    await app.gone('当前版本')
  })

  test('the account is closed on one request, which a later visit still knows', async () => {
    const app = await openSettings()
    await app.tap('账户注销')
    await app.tap('确定')
    await app.see('提交成功')
    pressBack()
    await app.gone('当前版本')
    await app.tap('设置')
    await app.see('当前版本')
    // Lets the reopened page finish its requests. Only then does the same row lead to the notice
    // about the pending request instead of to another confirmation.
    await app.settled()
    await app.tap('账户注销')
    await app.see(/十日内处理完毕/)
  })

  test.each([
    ['https://store.example/orbelle', 1],
    ['javascript:alert(1)', 0],
    ['weixin://pay', 0],
  ])('the download address %s is opened %i times', async (url, times) => {
    // Stands in for the phone's way of opening an address, so the count shows what would have left
    // the app. Of the addresses in the table only the https one may get that far.
    const openUrl = vi.fn(async () => ({ ok: true as const }))
    fakePhone({ apps: { openUrl } })
    const app = await open(`/${SYSTEM}/setting/download`, {
      network: ({ answer }) => answer('app.util/download/qrcodes', (data) => void (data.url = url)),
    })
    await app.tap('下载 Orbelle')
    expect(openUrl).toHaveBeenCalledTimes(times)
  })
})

describe('articles', () => {
  test.each([
    ['help_article/help_article_list', '拼团是怎么回事', /没有成团会自动全额退款/],
    ['notice/notice_list', '客服不会向您索要验证码', /退款只会原路退回/],
    ['common_question/common_question_list', '怎样切换城市？', /点首页左上角/],
    ['setting/setting', '关于我们', /每家店铺都经过审核/],
  ])('%s leads to an article', async (path, title, text) => {
    const app = await open(`/${SYSTEM}/${path}`)
    await app.tap(title)
    await app.see(text)
  })

  test('a late reply for another help tab is dropped', async () => {
    const app = await open(`/${SYSTEM}/help_article/help_article_list`)
    await app.see('怎样下单最划算')
    // Holds the replies of this list from here on. The tab for category 2 is asked for first but
    // answered last, after the shopper has moved on.
    const release = app.hold('app.system/system/help_list')
    await app.tap('售后服务')
    // Without this wait the next tap could come before the request was sent, and no late reply
    // would exist.
    await until(() => app.asked.some(({ form }) => form.get('cate_id') === '2'))
    await app.tap('账户安全')
    await app.see('设置支付密码')
    release()
    await app.settled()
    // `??` falls through to the second title only when the first is absent, so the result is
    // undefined only if neither the late list nor the first one is shown.
    expect(app.find('退款多久到账') ?? app.find('怎样下单最划算')).toBeUndefined()
  })
})

describe('customer service and the web page', () => {
  // The label follows the key: `a` is the telephone, `b` the mail address and `d` WeChat, even
  // where those before are missing. Empty strings and nulls give no row, and an empty list in
  // place of the object means no contacts at all.
  test.each([
    [{ a: '400', b: '', c: '', d: '' }, ['客服电话400']],
    [{ a: null, b: 'a@b.cn', c: null, d: 'wx' }, ['客服邮箱a@b.cn', '客服微信wx']],
    [[], []],
  ])('the contacts %j are labelled by their order', async (custom_service, rows) => {
    const app = await open(`/${SERVICE}`, {
      network: ({ answer }) => answer('app.system/system/get_custom_service', { custom_service }),
    })
    await app.settled()
    expect([...app.root.querySelectorAll('.list-item')].map((row) => row.textContent)).toEqual(rows)
    expect(Boolean(app.find('暂无数据'))).toBe(!rows.length)
  })

  test('the online service opens as it was written, in a frame without an origin', async () => {
    // The address mixes an unencoded character, an encoded percent sign and an ampersand. One
    // decoding too many would turn `100%25` into `100%`, and one encoding too many would give
    // `100%2525`; either fails the comparison below.
    const url = `${location.origin}/none.txt?店=100%25&a=b`
    const app = await open(`/${SERVICE}`, {
      network: ({ answer }) =>
        answer('app.system/system/get_custom_service', { third_custom_service: { url } }),
    })
    await app.tap('在线客服')
    await app.see('七陌客服')
    const frame = await until(() => app.root.querySelector('iframe'))
    expect([frame.getAttribute('src'), frame.referrerPolicy]).toEqual([url, 'no-referrer'])
    await until(() => !app.root.querySelector('[role=progressbar]'))
    // The framed file comes from the app's own host, yet the sandbox gives it an opaque origin,
    // for which browsers refuse access to storage.
    expect(() => frame.contentWindow!.localStorage).toThrow()
    expect([...frame.sandbox].join()).not.toMatch(/same-origin|top-navigation|modals|downloads/)
  })

  test('a page of another site may ask and hand over files', async () => {
    const other = location.origin.replace(/localhost|127\.0\.0\.1/, (host) =>
      host === 'localhost' ? '127.0.0.1' : 'localhost',
    )
    const app = await open(`/${WEB}`, { query: { outer_route: `${other}/none.txt` } })
    const frame = await until(() => app.root.querySelector('iframe'))
    expect([...frame.sandbox]).toEqual(expect.arrayContaining(['allow-modals', 'allow-downloads']))
  })

  test.each(['with', 'without'])(
    '%s the Navigation API, the back arrow and the back button each leave one page after steps inside the frame',
    async (api) => {
      // Steps inside a frame lengthen the browser's joint history without a `pushState` of the
      // app, so the replaced length has to count them separately.
      let frameSteps = 0
      if (api === 'without') {
        vi.stubGlobal('navigation', undefined)
        // Earlier tests may have filled the history, whose length then stands still.
        const pushes = vi.spyOn(history, 'pushState')
        // The length is rebuilt as one entry at the start plus the pushes plus the frame's steps:
        // two pushes and one step give 4. The spy on `pushState` still calls the real one, so
        // going back works as usual.
        vi.spyOn(history, 'length', 'get').mockImplementation(() => 1 + pushes.mock.calls.length + frameSteps)
        onTestFinished(() => void vi.unstubAllGlobals().restoreAllMocks())
      }
      const app = await open(`/${SERVICE}`, {
        network: ({ answer }) =>
          answer('app.system/system/get_custom_service', {
            third_custom_service: { url: `${location.origin}/none.txt` },
          }),
      })
      await app.tap('在线客服')
      const frame = await until(() => app.root.querySelector('iframe'))
      await until(() => !app.root.querySelector('[role=progressbar]'))
      // The listener is added before the address changes, otherwise a quick load could be missed.
      const loaded = new Promise((resolve) => frame.addEventListener('load', resolve))
      frame.contentWindow!.location.href = `${location.origin}/next.txt`
      await loaded
      frameSteps++
      // The arrow has to pass over the frame's step and leave the web page as a whole. The history
      // must settle before the browser's own back, which then leaves the service page for the
      // home.
      pressBack()
      await historySettled()
      await browserBack()
      await app.onPage(HOME)
    },
  )

  // Besides other schemes and addresses without one, the list has a broken percent sequence,
  // `%E0%A4%A`, which makes decoding throw, and a missing parameter. All of them must end in the
  // failed state.
  test.each([
    'javascript:alert(1)',
    'data:text/html,x',
    '//a.example',
    '/h5/',
    'https%3A%2F%2F%E0%A4%A',
    undefined,
  ])('the address %s opens no frame', async (outer_route) => {
    const app = await open(`/${WEB}`, { query: { outer_route } })
    await until(() => app.root.querySelector('[data-state=failed]'))
    await app.see('外部链接')
    expect(app.root.querySelector('iframe')).toBeNull()
  })
})

describe('the first-run agreement', () => {
  const mall: OpenOptions['mall'] = ({ subjects }) => (subjects.use(site).firstRun.sent = true)

  // The page appears only on Android, and only if the mall sends it. A stored
  // `user_reminder_status` of true means that agreement is still due and false that it was given;
  // with nothing stored it is due as well.
  test.each([
    ['android', mall, {}, AGREEMENT],
    ['android', mall, { firstEnter: 1, user_reminder_status: true }, AGREEMENT],
    ['android', mall, { firstEnter: 1, user_reminder_status: false }, HOME],
    ['android', undefined, {}, HOME],
    ['ios', mall, {}, HOME],
  ] as const)('case %#: a run on %s', async (platform, mall, stored, page) => {
    fakePhone({ device: { platform: () => platform } })
    const app = await open(`/${HOME}`, { mall, stored })
    await app.settled()
    expect(app.page()).toBe(page)
  })

  test('the position is not taken before the shopper agrees', async () => {
    const locate = vi.fn(async () => ({ ok: true as const, latitude: 30.25, longitude: 120.13 }))
    fakePhone({ device: { platform: () => 'android' }, position: { locate } })
    const app = await open(`/${HOME}`, { mall })
    await app.onPage(AGREEMENT)
    await app.settled()
    // Checked after the app has settled, so that a request for the position during the start would
    // have been counted.
    expect(locate).not.toHaveBeenCalled()
    await app.tap('同意')
    await app.see('杭州市')
  })

  test.each([
    ['/pages-other/pages/goods/goods_detail/goods_detail', { id: 101 }],
    ['/pages/cart/cart/cart', {}],
  ])('with a link to %s the shopper gets there after agreeing', async (path, query) => {
    fakePhone({ device: { platform: () => 'android' } })
    const app = await open(path, { mall, query })
    await app.tap('同意')
    // Page names have no leading slash, unlike the path in the link.
    await app.onPage(path.slice(1))
  })

  test('it stays until the shopper agrees', async () => {
    const leave = vi.fn()
    fakePhone({ device: { platform: () => 'android', leave } })
    const app = await open(`/${HOME}`, { mall })
    await app.tap('《隐私协议》')
    await app.see(/我们只保存下单和配送需要的信息/)
    await app.tap('关闭')
    await app.gone('隐私协议')
    // Going back must not get round the agreement: the button that refuses is still there to be
    // tapped afterwards.
    pressBack()
    await app.tap('不同意并退出')
    expect(leave).toHaveBeenCalledOnce()
    // `leave` is a mock, so the app goes on after the refusal. The status is still true, and
    // agreeing remains possible.
    expect(phone.storage.get('user_reminder_status')).toBe(true)
    await app.tap('同意')
    await app.onPage(HOME)
    expect(phone.storage.get('user_reminder_status')).toBe(false)
  })
})
