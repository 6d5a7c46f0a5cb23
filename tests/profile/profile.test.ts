/*
 * Drives the pages around a user's account: profile, invitations, messages, favourites and
 * feedback. `start` opens a page for the ready user and adds two things to the app: the mall
 * itself, to check what really was stored, and a search limited to the page on top. The phone's
 * camera, files, clipboard and sharing are replaced before the page opens. Many tests hold a
 * reply, act in the meantime and then release it, so the order of these lines is what they test.
 */
import { describe, expect, test, vi } from 'vitest'
import type { MallApp } from '@mall/app'
import { SAMPLE_CODE } from '@mall/people/codes'
import { ZHOU } from '@mall/people/seed'
import { phone } from '@/phone'
import { codeReader } from '@/phone/read-code'
import { navigateTo, openPages, switchTab } from '@/runtime/stack'
import { outsideUrl, readUrl } from '@/runtime/url'
import { setToken } from '@/shell/session'
import { fakePhone, LIN, open, type OpenOptions, until } from '../kit'

const PAGES = '/pages-account/pages'
/**
 * These paths begin with a slash, as `navigateTo` and the pages' `url` have it. For `app.onPage`
 * and `app.page()` it is cut off with `slice(1)`.
 */
const PROFILE = `${PAGES}/account/account_manage/baseinfo`
const INVITED = `${PAGES}/account/account_manage/invite_list`
const INVITATION = `${PAGES}/invite/invite/invite`
const MESSAGES = `${PAGES}/account/msg/msg_list`
const FAVOURITES = `${PAGES}/account/collect/collect`
const FEEDBACK = `${PAGES}/user_help/user_help/user_help_list`
const CENTRE = '/pages/account/index/index'

/** Opens a page for the ready user, with the sample mall at hand. */
async function start(path: string, options: OpenOptions = {}) {
  let shop!: MallApp
  const app = await open(path, {
    signedIn: true,
    ...options,
    // Stands after the spread, so it replaces the caller's `mall` and calls it itself. The other
    // way round, a caller with its own set-up would leave `shop` empty.
    mall(mall) {
      shop = mall
      return options.mall?.(mall)
    },
  })
  // Looks up the top page anew at each call, so it still fits after moving on. Pages below stay
  // open and may match the same selector, as the avatar does in both the user centre and the
  // profile.
  const onTop = (selector: string) => [
    ...openPages().at(-1)!.scroller!.querySelectorAll<HTMLElement>(selector),
  ]
  return { ...app, shop, onTop }
}

/** The phone picks `count` pictures each time, and the mall takes them unless `fails`. */
function pickPictures(count: number, fails = false): void {
  let uploads = 0
  const files = Array.from({ length: count }, () => new File(['picture'], 'picture.png'))
  const upload: typeof phone.files.upload = async () => {
    // The counter makes each address different, so the first picture ends in /1. It moves on for
    // failed uploads as well.
    const data = { file_url: `https://mall.example/files/${++uploads}` }
    // A failure here is one of the phone, without any reply from the mall; success carries the
    // mall's envelope as text.
    return fails ? { ok: false, reason: 'failed' } : { ok: true, text: JSON.stringify({ errcode: 0, data }) }
  }
  fakePhone({ camera: { pickImages: async () => ({ ok: true, files }) }, files: { upload } })
}

describe('the profile', () => {
  test('a new avatar and sex reach the mall and the user centre', async () => {
    pickPictures(1)
    const app = await start(CENTRE)
    await app.tap('林小满')
    await app.see('138****8000')
    await app.tap('性别')
    await app.tap('男')
    await app.see('修改成功')
    // The old value stood in the row and also among the choices. It is gone once the choices are
    // closed and the row has changed.
    await app.gone('女')
    await app.tap('头像')
    // Reads from whichever page is on top, so the same function checks the profile first and the
    // user centre after going back.
    const avatar = () => app.onTop('.avatar img')[0]?.getAttribute('src')
    await until(() => avatar() === 'https://mall.example/files/1')
    expect(app.shop.subjects.users.get(LIN)).toMatchObject({ sex: 1, avatar: avatar() })
    expect(app.find('邀请人')).toBeUndefined()
    await app.tap('返回')
    await app.onPage(CENTRE.slice(1))
    expect(avatar()).toBe('https://mall.example/files/1')
  })

  test('a picker that was closed without a word opens again', async () => {
    pickPictures(1)
    // Taken out before the next line replaces the camera, since the mock still needs it for the
    // later picks.
    const { pickImages } = phone.camera
    // The first pick gets a promise that does not settle, as when a phone closes its picker
    // without telling. The second falls through to the working one. A row that waited for the
    // first answer would stay dead.
    const older = vi.fn(pickImages).mockReturnValueOnce(new Promise(() => undefined))
    fakePhone({ camera: { pickImages: older } })
    const app = await start(PROFILE)
    await app.tap('头像')
    await app.tap('头像')
    await until(() => app.shop.subjects.users.get(LIN).avatar === 'https://mall.example/files/1')
  })

  test('a change that is answered after the page was closed still shows', async () => {
    pickPictures(1)
    const routes = [
      'app.user/account_manage/reset_sex',
      'app.user/account_manage/reset_avatar_email_username',
    ] as const
    const app = await start(CENTRE)
    // Held after the user centre has opened and before the changes are made, so both replies are
    // still out when the profile closes.
    const releases = routes.map((route) => app.hold(route))
    await app.tap('林小满')
    await app.tap('性别')
    await app.tap('男')
    await app.gone('女')
    await app.tap('头像')
    // The upload comes before this request. Leaving earlier would close the page before the avatar
    // was sent and test something else.
    await until(() => app.sent(routes[1]).length)
    await app.tap('返回')
    await app.onPage(CENTRE.slice(1))
    await app.settled()
    // The page that sent the changes is closed by now, so its state cannot carry them; the user
    // centre and a newly opened profile have to show them all the same.
    for (const release of releases) release()
    await until(() => app.onTop('.avatar img')[0]?.getAttribute('src') === 'https://mall.example/files/1')
    await app.tap('林小满')
    await app.see('男')
  })

  test('a refused sex is taken back, and a failed upload sends nothing', async () => {
    pickPictures(1, true)
    const app = await start(PROFILE)
    const release = app.hold('app.user/account_manage/reset_sex')
    // The route is held and refused at once: the new value shows while the reply is out, and the
    // old one has to return when the refusal arrives.
    app.trouble('app.user/account_manage/reset_sex', 'refused')
    await app.tap('性别')
    await app.tap('男')
    await app.gone('女')
    release()
    await app.see('refused for a test')
    await app.see('女')
    await app.tap('头像')
    await app.see(/上传失败/)
    // The avatar is stored in two steps, upload and then change. Without an address from the
    // first, the second must not happen.
    expect(app.sent('app.user/account_manage/reset_avatar_email_username')).toEqual([])
  })

  test.each([
    [LIN, 'verifycode_mobile'],
    [ZHOU, 'mobile?delta_step=1'],
  ])('the mobile row of user %i opens %s', async (signedIn, page) => {
    const app = await start(PROFILE, { signedIn })
    await app.tap('手机号')
    // `url` is compared because it includes the query, which `app.page()` would not show. A known
    // number is verified first; a user without one goes straight to entering it.
    expect(openPages().at(-1)!.url).toBe(`${PAGES}/account/account_manage/${page}`)
  })

  test('a user record that did not come can be tried again', async () => {
    let mend!: () => void
    const app = await start(PROFILE, {
      signedIn: ZHOU,
      locale: 'en',
      // `trouble` returns a function that ends it. With `Infinity` each request fails until then,
      // however many the page makes while opening.
      network: ({ trouble }) => (mend = trouble('app.user/account_manage/get_user', 'down', Infinity)),
    })
    await app.see('Try again')
    // Ends the trouble before the tap, so the retry is the first request that can succeed.
    mend()
    await app.tap('Try again')
    for (const text of ['Choose', 'Inviter', '林小满']) await app.see(text)
  })
})

describe('inviting', () => {
  // Reads the code as a camera would: the picture is fetched straight from the mall, drawn at 600
  // by 600 pixels and handed to the app's own reader as a bitmap. The drawing is needed since the
  // reader takes pixels, not a file.
  async function readCode(shop: MallApp, address: string): Promise<string | undefined> {
    const picture = new Image(600, 600)
    picture.src = URL.createObjectURL(await (await shop.fetch(new Request(address))).blob())
    await picture.decode()
    const canvas = new OffscreenCanvas(600, 600)
    canvas.getContext('2d')!.drawImage(picture, 0, 0, 600, 600)
    return (await codeReader())(canvas.transferToImageBitmap())
  }

  test('a friend registers through the code picture and stands in the invited list', async () => {
    const app = await start(INVITATION)
    await app.see('邀请好友注册即可获得10积分,5信用分')
    await app.see('3人')
    const link = await readCode(app.shop, app.onTop('.qrcode')[0]!.getAttribute('src')!)
    // The picture has to lead to a link with the same code that the page shows as text; the mall
    // finds the inviter by it.
    expect(readUrl(link!).query).toEqual({ invite_code: '110086' })

    // Signs out, as the friend who scans the code is a guest in this app. The inviter signs in
    // again below to see the list.
    setToken()
    // Takes what follows "/h5" in the link, that is the page and its query, and opens it the way
    // an address from outside is opened.
    navigateTo(outsideUrl(link!.split('/h5')[1]!))
    await app.type('请输入手机号', '13912345678')
    await app.tap('获取验证码')
    await app.see(/^\d+ s$/)
    await app.type('请输入验证码', SAMPLE_CODE)
    await app.type('请输入帐号', '新朋友')
    await app.type('密码6-16位数字+英文', 'first-word')
    await app.tap(app.onTop('[role=checkbox]')[0]!)
    await app.tap('注册')
    await app.onPage('pages-other/pages/account/pwd-login/pwd-login')

    setToken(app.mall.signIn(LIN))
    navigateTo(INVITED)
    const card = (await app.see('新朋友')).parentElement!
    // The friend's number is shown with its middle hidden: 13912345678 becomes 139****5678.
    // `innerText` is used because it keeps the line breaks between the rows.
    expect(card.innerText).toMatch(/充值会员: 否\s+手机号: 139\*{4}5678/)
    await app.see('手机号: 未绑定')
  })

  test('the code is copied, and a poster that could not be saved can be saved again', async () => {
    const got: unknown[] = []
    fakePhone({
      clipboard: { write: async (text) => (got.push(text), { ok: true }) },
      files: {
        // `push` returns the new length, which serves as a counter. The copied code makes it 1,
        // the first poster 2, which fails, and the second 3, which succeeds.
        saveToAlbum: async (address) =>
          got.push(address) > 2 ? { ok: true } : { ok: false, reason: 'failed' },
      },
    })
    const app = await start(INVITATION)
    await app.tap('110086')
    await app.see('已复制')
    await app.tap('下载图片')
    await app.see('保存失败，请重试')
    await app.tap('下载图片')
    await app.see('保存成功')
    const poster = expect.stringContaining('/pictures/invite.svg')
    expect(got).toEqual(['110086', poster, poster])
  })

  test.each([
    ['the poster', false, { kind: 2, picture: expect.stringContaining('invite.svg') }],
    [
      'the link when there is no poster',
      true,
      { kind: 0, link: expect.stringContaining('invite_code=110086') },
    ],
  ])('sharing sends %s', async (_, refused, content) => {
    let shared: unknown
    fakePhone({ share: { send: async (sent) => ((shared = sent), { ok: true, way: 'shared' }) } })
    const app = await start(INVITATION, {
      // Without a poster the page still has to offer sharing, so it falls back on the link with
      // the invite code.
      network: ({ trouble }) => refused && trouble('app.user/invite/shareimage', 'refused'),
    })
    await app.see('110086')
    await app.settled()
    expect(Boolean(app.find('下载图片'))).toBe(!refused)
    await app.tap('分享')
    await app.tap('微信朋友')
    // The phone's share is called some time after the tap, so the test waits for its content to
    // appear.
    expect(await until(() => shared)).toMatchObject(content)
  })
})

describe('messages', () => {
  const MARK = 'app.user/msg/update_msg_read'
  // The same text in both languages, so a message can be found whichever one is shown.
  const words = (text: string) => ({ zh: text, en: text })

  /** 周野 has no other messages. */
  const withMessage = (path: string, more?: (shop: MallApp) => void): OpenOptions => ({
    signedIn: ZHOU,
    mall(shop) {
      // The cast lets a plain string through where the mall's type is narrower. The page is part
      // of the message, and tapping the message opens it.
      shop.subjects.messages.send(ZHOU, 1, words('Hello'), words('There'), path as never)
      more?.(shop)
    },
  })

  test.each([
    ['the home', '/pages/index/home/home', true],
    ['the own home', '/pages/index/home/home', false],
    ['the categories', '/pages/shop/cate/cate', true],
    ['the user centre', CENTRE, true],
    ['the own user centre', CENTRE, false],
  ] as const)('reading clears the dot of %s, however slow the mall is', async (_, tab, composed) => {
    // The last flag switches between the page composed by the mall and the app's own one; both
    // have a dot and have to clear it.
    const app = await start(
      tab,
      withMessage(tab, ({ subjects }) => (subjects.pages.offered = composed)),
    )
    const dots = () => app.onTop('.count-badge').length
    await until(() => dots() === 1)
    navigateTo(MESSAGES)
    await app.tap('账号信息(1)')
    // The mark is held while the message already opens its page. That page settles with the
    // message still unread in the mall, so the dot has to be cleared again once the mark is
    // answered.
    const release = app.hold(MARK)
    await app.tap('Hello')
    await app.onPage(tab.slice(1))
    await app.settled()
    release()
    await until(() => dots() === 0)
  })

  test('a message is marked once; a failed mark leaves it unread but opens its page', async () => {
    const app = await start(
      MESSAGES,
      withMessage(INVITED, ({ subjects }) =>
        subjects.messages.send(ZHOU, 1, words('Plain'), words('No page')),
      ),
    )
    await app.tap('账号信息(2)')
    const release = app.hold(MARK)
    // The second tap falls while the first mark is unanswered. One request goes out, and the count
    // drops from 2 to 1, not to 0.
    await app.tap('Plain')
    await app.tap('Plain')
    release()
    await app.see('账号信息(1)')
    expect(app.sent(MARK)).toHaveLength(1)

    // Marking is a side matter: when it fails, the message still opens its page, and after coming
    // back it counts as unread.
    app.trouble(MARK, 'down')
    await app.tap('Hello')
    await app.onPage(INVITED.slice(1))
    await app.tap('返回')
    await app.see('账号信息(1)')
    expect(app.onTop('.tag-chip')).toHaveLength(1)
  })

  test('a system message opens nothing, and a failed tab can be tried again', async () => {
    // Has a path and is unread, like a message that would open something. Its type alone has to
    // keep it from being opened, marked or shown as unread.
    const row = { id: '7', system_type: '0', title: 'News', is_read: '0', path: INVITED }
    const app = await start(MESSAGES, {
      // The count of 1 fakes a single reply; later requests get the mall's own list, which the
      // retry at the end relies on.
      network: ({ answer }) => answer('app.user/msg/msg_list', { data: { data: [row] } }, 1),
    })
    await app.tap('News')
    await app.settled()
    expect([app.page(), app.find('未读'), app.sent(MARK)]).toEqual([MESSAGES.slice(1), undefined, []])
    app.trouble('app.user/msg/msg_list', 'down')
    await app.tap('账号信息')
    await app.tap('重试')
    await app.see('好友加入')
  })
})

describe('favourites', () => {
  const CANCEL = 'app.user/collect/collect_cancel'
  const ticked = (element: HTMLElement) => element.getAttribute('aria-checked') === 'true'

  test('ticked goods and stores are removed; a refusal keeps the ticks', async () => {
    const app = await start(FAVOURITES)
    await app.tap('取消收藏')
    await app.see('请选择要取消收藏的商品')
    await app.tap('全选')
    const [group, first, second] = app.onTop('[role=checkbox]')
    await app.tap(first!)
    // Taking one tick away also clears the store's box and the one for everything, while the other
    // item keeps its tick.
    expect([group!, second!, app.find('全选')!].map(ticked)).toEqual([false, true, false])

    app.trouble(CANCEL, 'refused')
    await app.tap('取消收藏')
    await app.see('refused for a test')
    // The rows go even when the list cannot be read again.
    app.trouble('app.user/collect/collect_list', 'down')
    // No box is ticked again after the refusal, so this works because the ticks were kept.
    await app.tap('取消收藏')
    await until(() => app.onTop('.favourite-row').length === 1)
    // Each id is sent as key and as value. Item 125 had lost its tick, so 126 and 171 go and 125
    // stays.
    expect(app.sent(CANCEL)[1]).toMatchObject({ state: '0', 'goods_id[126]': '126', 'goods_id[171]': '171' })
    expect([...app.shop.subjects.catalogue.favouritesOf(LIN)]).toEqual([125])

    // Ticks everything among the goods and then changes the tab. The message below shows that
    // those ticks do not count for the stores.
    await app.tap('全选')
    await app.tap('店铺')
    await app.tap('取消收藏')
    await app.see('请选择要取消收藏的店铺')
    await app.tap('全选')
    await app.tap('取消收藏')
    await app.see('暂无数据')
    // Index 2 is right because tries without a tick send nothing: 0 was refused, 1 removed the
    // goods, 2 the stores. `state` tells goods (0) from stores (1).
    expect(app.sent(CANCEL)[2]).toMatchObject({ state: '1', 'seller_id[13]': '13', 'seller_id[15]': '15' })
    expect(app.find('全选')).toBeUndefined()
  })

  test('a store is removed by its seller id, and no tick is left after the reload', async () => {
    // The entry's own id differs from the seller's, so a mix-up would send 900 instead of 13.
    const store = [{ id: 900, seller_id: '13', name: 'Shop' }]
    const app = await start(FAVOURITES, {
      // The same store comes back after each reload, even after it was removed. The row is
      // therefore still there, and its box has to be empty.
      network: ({ answer }) => answer('app.user/collect/collect_list', { data: { store } }, Infinity),
    })
    await app.tap('店铺')
    await app.tap('全选')
    await app.tap('取消收藏')
    await app.see('已取消收藏')
    await app.settled()
    expect(app.sent(CANCEL)).toMatchObject([{ state: '1', 'seller_id[13]': '13' }])
    expect(app.onTop('[role=checkbox]').map(ticked)).toEqual([false, false])
  })

  test('goods show the price and tag of their module and open its page', async () => {
    const goods = [
      { id: 1, name: 'Cup', price: '12', source: 'shop' },
      { id: 2, name: 'Pen', price: '3.00', score: '100', source: 'score' },
    ]
    const app = await start(FAVOURITES, {
      network: ({ answer }) =>
        answer('app.user/collect/collect_list', { data: { goods: [{ id: 1, seller_name: 'Shop', goods }] } }),
    })
    await app.see('Shop')
    const rows = app.onTop('.favourite-row .open')
    // The price 12 is filled up to ¥12.00. The second item has a price as well, but its module
    // sells for points, so 100 points are shown and the price is not.
    expect(rows.map((row) => row.textContent.replace(/\s/g, ''))).toEqual(['Cup¥12.00', '兑换Pen100积分'])
    await app.tap(rows[1]!)
    expect(openPages().at(-1)!.url).toBe(`${PAGES}/score_mall/goods/goods_detail?id=2`)
  })
})

describe('feedback', () => {
  const SUBMIT = 'app.user/user_help/user_help_submit'

  test('is checked, survives a refusal, is sent once and gets its reply from the office', async () => {
    pickPictures(3)
    const app = await start(FEEDBACK)
    await app.tap('+ 我的反馈')
    expect(await app.see('请输入问题标题')).toBe(document.activeElement)
    await app.type('请输入问题标题', '搜索太慢')
    // Spaces alone count as empty, so the form asks for the text again.
    await app.type('请输入发生的问题...', '  ')
    await app.tap('提交')
    await app.see('请输入发生的问题')
    await app.type('请输入发生的问题...', '要等 <b>五秒</b>')
    await app.tap('上传图片')
    await app.see('图片 3')
    // Another three would make six, above the limit of five. The whole pick is turned down, not
    // filled up to five, as the three pictures in the request prove.
    await app.tap('上传图片')
    await app.see('图片最多上传5张')

    app.trouble(SUBMIT, 'refused')
    await app.tap('提交')
    await app.see('refused for a test')
    // Waits until the message has gone, so it is not taken for an answer to the next try.
    await app.gone('refused for a test')
    await app.tap('提交')
    // Clicks again at once, without waiting for the page. Along with the refused request exactly
    // one more may go out, and with the same content.
    app.find('提交')!.click()
    await app.onPage(FEEDBACK.slice(1))
    await app.see('搜索太慢')
    const [refused, ...taken] = app.sent(SUBMIT)
    expect(taken).toEqual([refused])
    expect(JSON.parse(refused!.gallery!)).toHaveLength(3)

    await app.tap('搜索太慢')
    // The tags show as typed, so the text was not read as markup.
    await app.see('要等 <b>五秒</b>')
    expect(app.find('官方回复')).toBeUndefined()
    const id = String(app.shop.subjects.feedback.of(LIN)[0]!.id)
    const body = new URLSearchParams({ action: 'answer-feedback', id, reply: '已经修好了' })
    // The answer is filed by a form post to the mall itself, outside the app; the user learns of
    // it through a message that leads to the feedback.
    await app.shop.fetch(new Request('https://mall.example/office', { method: 'POST', body }))
    switchTab(CENTRE)
    navigateTo(MESSAGES)
    await app.tap(/^账号信息\(/)
    await app.tap('反馈有了回复')
    await app.see('官方回复')
    await app.see('已经修好了')
  })

  test('a guest may send one, without pictures', async () => {
    const app = await start(`${PAGES}/user_help/user_help/user_help_submit`, {
      signedIn: false,
      locale: 'en',
    })
    await app.tap('Submit')
    await app.see('Please enter a title')
    await app.type(/title of your problem/, 'Cannot sign in')
    await app.type(/problem details/, 'No code arrives')
    await app.tap('Submit')
    await app.see('Thank you for your feedback')
    // A guest's request has no pictures, yet the field is there as an empty JSON list. The first
    // tap, with an empty title, sent nothing, so there is one request.
    expect(app.sent(SUBMIT)).toMatchObject([
      { title: 'Cannot sign in', memo: 'No code arrives', gallery: '[]' },
    ])
  })
})
