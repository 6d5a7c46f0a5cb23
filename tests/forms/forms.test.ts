/*
 * Checks how forms behave when something goes wrong around them: a lost reply, a missing field, a
 * back press, a reload, an ended session or a keyboard over the page. `openForm` puts the form
 * above a plain page, so landing on START means that the form was left, and staying on `app.form`
 * that it was not. Failures are set up with `trouble`, `hold` and `answer` just before the tap
 * they concern, and the mall's records then tell what really happened. Many tests are tables of
 * forms that run through the same steps.
 */
import { describe, expect, onTestFinished, test } from 'vitest'
import { page } from 'vitest/browser'
import type { MallApp } from '@mall/app'
import { afterSales } from '@mall/modules'
import takeout from '@mall/modules/takeout'
import wallet from '@mall/modules/wallet'
import { SAMPLE_CODE } from '@mall/people/codes'
import { ZHOU } from '@mall/people/seed'
import { phone } from '@/phone'
import type { RouteName } from '@/records/routes'
import { navigateTo, pressBack } from '@/runtime/stack'
import { outsideUrl } from '@/runtime/url'
import { post } from '@/shell/http'
import { store } from '@/shell/store'
import { orderIn, orderToSendBack } from '../after-sales/orders'
import { fakePhone, LIN, open, type OpenOptions, until } from '../kit'
import { drawn } from '../kit/waiting'
import { visitsOf, YOGA } from '../services/reservations-kit'
import { orderAt, STORE } from '../takeout-orders/shop'

const START = 'pages-other/pages/system/about_us/about_us'
const SIGN_IN = 'pages-other/pages/account/phone-login/phone-login'
const ACCOUNT = 'pages-account/pages/account'
const OWN = `${ACCOUNT}/account_manage`
const ORDERS = 'pages-account/pages/user_order'
const FEEDBACK = 'pages-account/pages/user_help/user_help/user_help_submit'
const PROMOTER = 'prorate/pages/pr_account/pr_account/profile'
const ANCHOR = 'liveplay/pages/live_submit_host/submit_host/submit_host'
const LEAVE = '填写的内容还没有保存，确定离开吗？'

type App = Awaited<ReturnType<typeof openForm>>

/** Opens a form above another page. */
async function openForm(path: string | ((shop: MallApp) => string), { mall, ...options }: OpenOptions = {}) {
  let shop!: MallApp
  const app = await open(`/${START}`, {
    signedIn: true,
    ...options,
    // Sets `shop` in both cases. With a hook, it is assigned while the argument is worked out, so
    // the hook can already use it. Without one, the optional call skips its argument as well, and
    // the right side does the assignment.
    mall: (fresh) => mall?.((shop = fresh)) ?? (shop = fresh),
  })
  const url = typeof path === 'string' ? path : path(shop)
  navigateTo(outsideUrl(`/${url}`))
  // The page is known by its path alone, so the query is cut off.
  const form = url.split('?')[0]!
  await app.onPage(form)
  return { ...app, shop, form }
}

async function type(app: App, fields: Record<string, string>): Promise<void> {
  for (const [field, text] of Object.entries(fields)) await app.type(field, text)
}

/**
 * Assigning `value` fires no event by itself. The bubbling input event is what tells the page that
 * something was typed.
 */
function enter(field: HTMLInputElement, text: string): void {
  field.value = text
  field.dispatchEvent(new Event('input', { bubbles: true }))
}

async function chooseArea(app: App): Promise<void> {
  await app.tap(await until(() => app.root.querySelector<HTMLElement>('.area')))
  for (const name of ['浙江省', '杭州市', '西湖区']) await app.tap(name)
  await app.see('浙江省杭州市西湖区')
}

describe('something new whose reply was lost', () => {
  // `fill` completes the form, `save` is the route that adds the thing and `list` the one where
  // the app looks for it afterwards. `held` counts the things at the mall, so a double entry shows
  // as one too many.
  const cases: {
    name: string
    path: Parameters<typeof openForm>[0]
    fill: (app: App) => Promise<void>
    button: string
    save: string
    list: string
    held: (shop: MallApp) => number
  }[] = [
    {
      name: 'an address',
      path: `${ACCOUNT}/consignee/consignee_detail`,
      async fill(app) {
        await type(app, { 请填写收货人姓名: '周野', 请填写收货人手机号码: '139 1234 5678' })
        await chooseArea(app)
        await type(app, { '请填写街道、楼牌号等': '龙井路 1 号' })
      },
      button: '保存',
      save: 'app.user/consignee/consignee_save',
      list: 'app.user/consignee/consignee_list',
      held: ({ subjects }) => subjects.addresses.of(LIN).length,
    },
    {
      name: 'the door next to an address',
      path: 'takeout/pages/to_account/consignee/consignee_detail',
      async fill(app) {
        // Reuses name, phone and place of an address the user already has and changes the door
        // from 1203 to 1204. The app must not take the old address for the new one.
        const known = app.shop.subjects.addresses.of(LIN).find((address) => address.door === '1203')!
        const { name, mobile, place, street, lat, lng } = known
        const picked = { ok: true, name: place, address: street, latitude: lat, longitude: lng } as const
        fakePhone({ places: { pick: async () => picked } })
        await app.tap('选择收货地址')
        await app.see(place)
        await type(app, { 姓名: name, 手机号: mobile, '例：5号楼203室': '1204' })
        await app.settled()
      },
      button: '保存并使用',
      save: 'app.user/consignee/consignee_save',
      list: 'app.user/consignee/consignee_list',
      held: ({ subjects }) => subjects.addresses.of(LIN).length,
    },
    {
      name: 'a bank card',
      path: `${ACCOUNT}/bankcard/bankcard_detail`,
      async fill(app) {
        // A mall may list its newest card last: here on a second page.
        const { cards } = app.shop.subjects.use(wallet)
        // Bound and kept before the method is replaced; calling `cards.of` inside the new one
        // would recurse without end.
        const newestFirst = cards.of.bind(cards)
        cards.of = (user) => newestFirst(user).reverse()
        for (let i = 0; i < 10; i++)
          cards.save({
            userId: LIN,
            bank: '杭州银行',
            holder: '林小满',
            number: `62220000111${i}`,
            isDefault: false,
          })
        await type(app, {
          请输入开户人姓名: '林小满',
          请输入开户行名称: '杭州银行',
          请输入开户银行卡卡号: '6222 0000 3333 4444',
        })
      },
      button: '确认添加',
      save: 'app.user/bank_card/bankcard_save',
      list: 'app.user/bank_card/bank_list',
      held: ({ subjects }) => subjects.use(wallet).cards.of(LIN).length,
    },
    {
      name: 'feedback',
      path: FEEDBACK,
      fill: (app) => type(app, { 请输入问题标题: '搜索太慢', '请输入发生的问题...': '要等五秒' }),
      button: '提交',
      save: 'app.user/user_help/user_help_submit',
      list: 'app.user/user_help/user_help_list',
      held: ({ subjects }) => subjects.feedback.of(LIN).length,
    },
    {
      name: 'a review',
      // A review belongs to a line of the order, so the id is the line's and not the order's.
      path: (shop) => `${ORDERS}/order_handle/comment?id=${orderIn(shop, 'to review').lines[0]!.id}`,
      fill: (app) => app.type(/分享您的使用体验/, '很好穿'),
      button: '提交',
      save: 'app.user_order/order_handle/order_comment',
      list: 'app.user_order/order_handle/comment_launch',
      held: ({ subjects }) => subjects.use(afterSales).reviews.all.length,
    },
    {
      name: 'a review of a takeout store',
      path: (shop) => `takeout/pages/to_user_order/order_handle/comment?id=${orderAt(shop, 'confirmed').id}`,
      fill: (app) => app.type('请输入您对店铺的评价', '趁热送到'),
      button: '提交',
      save: 'app.to_user_order/order_handle/comment',
      list: 'app.to_user_order/order_handle/comment_launch',
      held: ({ subjects }) => subjects.use(takeout).kitchens.get(STORE.seller_id).reviews.length,
    },
  ]

  test.each(cases)('$name is found', async ({ path, fill, button, save, held }) => {
    const app = await openForm(path)
    await fill(app)
    // Counted after filling in, because filling in the bank card form saves ten cards of its own.
    const before = held(app.shop)
    app.trouble(save, 'lost')
    await app.tap(button)
    await app.see(/操作可能已经生效/)
    await app.onPage(START)
    // The app found the new entry in the list and left the form: one request, one more at the
    // mall.
    expect([app.sent(save).length, held(app.shop)]).toEqual([1, before + 1])
  })

  test.each(cases)('$name is not added twice', async ({ path, fill, button, save, list, held }) => {
    const app = await openForm(path)
    await fill(app)
    const before = held(app.shop)
    app.trouble(save, 'lost')
    // The connection is still down when the app looks for it.
    app.trouble(list, 'down')
    await app.tap(button)
    await app.see(/操作可能已经生效/)
    await app.settled()
    // The lookup failed as well, so the app cannot know and the form stays open with its words.
    await app.onPage(app.form)
    // This tap must look for the entry before sending again. If it simply sent, the mall would
    // hold two.
    await app.tap(button)
    await app.onPage(START)
    expect(held(app.shop)).toBe(before + 1)
  })

  test.each(cases)('$name that did not arrive is sent again', async ({ path, fill, button, save }) => {
    const app = await openForm(path)
    await fill(app)
    // With 'down' the request never reaches the mall. The lookup finds nothing, so the message is
    // a plain connection failure and the next tap may send again, which makes two requests.
    app.trouble(save, 'down')
    await app.tap(button)
    await app.see('网络连接失败，请检查后重试')
    await app.tap(button)
    await app.onPage(START)
    expect(app.sent(save)).toHaveLength(2)
  })

  test.each<[string, name: string, answer: (app: App) => void, stays?: boolean]>([
    [
      'is found by its title and its own page',
      'feedback',
      (app) =>
        app.answer('app.user/user_help/user_help_list', ({ user_help_list }) => {
          // Takes the text out of the list rows, so the title alone cannot settle it and the
          // entry's own page has to be read.
          for (const row of user_help_list.data) delete (row as Partial<typeof row>).memo
        }),
    ],
    [
      'is found where the mall offers nothing more to review',
      'a review of a takeout store',
      (app) => app.answer('app.to_user_order/order_handle/comment_launch', { ds_member: [], store: [] }),
    ],
    [
      'stays typed while the mall is busy',
      'a review',
      (app) =>
        app.reply('app.user_order/order_handle/comment_launch', {
          errcode: 500,
          message: '系统繁忙，请稍后再试',
        }),
      true,
    ],
  ])('%s: %s', async (_, name, answer, stays = false) => {
    const { path, fill, button, save } = cases.find((one) => one.name === name)!
    const app = await openForm(path)
    await fill(app)
    // In the busy case nothing was saved, but the lookup is refused too. The app can then neither
    // claim success nor send again by itself, so the form stays and one request is all there is.
    app.trouble(save, stays ? 'down' : 'lost')
    answer(app)
    await app.tap(button)
    await app.see(/操作可能已经生效/)
    await app.settled()
    await app.onPage(stays ? app.form : START)
    expect(app.sent(save)).toHaveLength(1)
  })
})

describe('a change of the user whose reply was lost shows', () => {
  const digits = { 请输入密码6位数字: '112233', '请再次输入密码(6位数字)': '112233' }

  test.each<[page: string, user: number, route: string, typed: Record<string, string>, changed: object]>([
    ['username', LIN, 'reset_avatar_email_username', { 请输入要修改的昵称: '小满' }, { username: '小满' }],
    [
      'email',
      LIN,
      'reset_avatar_email_username',
      { 请输入邮箱: 'man@example.com' },
      { email: 'man@example.com' },
    ],
    ['mobile', ZHOU, 'reset_mobile', { 请输入手机号: '13912345678' }, { mobile: '13912345678' }],
    ['pay_pwd', ZHOU, 'reset_paypwd', digits, { set_pay_password: 1 }],
  ])('%s', async (page, signedIn, route, typed, changed) => {
    const app = await openForm(`${OWN}/${page}`, {
      signedIn,
      // This user needs a phone number before the payment password can be changed. `void` keeps
      // the assigned string from becoming the hook's result.
      mall: ({ subjects }) => void (page === 'pay_pwd' && (subjects.users.get(ZHOU).mobile = '13912345678')),
    })
    await type(app, typed)
    // Some of these pages ask for a code and some do not. The running countdown shows that the
    // code was requested before it is typed.
    if (app.find('获取验证码')) {
      await app.tap('获取验证码')
      await app.see(/^\d+ s$/)
      await app.type('请输入验证码', SAMPLE_CODE)
    }
    app.trouble(`app.user/account_manage/${route}`, 'lost')
    await app.tap('保存修改')
    await app.see(/操作可能已经生效/)
    await app.onPage(START)
    // The reply never came, so the new value can only have got here by the app loading the user
    // again.
    expect(store.userInfo).toMatchObject(changed)
  })
})

/** Whether the browser would ask before it loads the page again. */
function reloadAsks(): boolean {
  // This event has no constructor, hence the old way of making one. Nothing is really reloaded.
  // `returnValue` starts as an empty string, and a listener that wants the question fills it.
  const event = document.createEvent('BeforeUnloadEvent') as BeforeUnloadEvent
  event.initEvent('beforeunload', false, true)
  dispatchEvent(event)
  return event.returnValue !== ''
}

/**
 * Returns a function because the order's id is known only once the mall exists.
 */
const order = (path: string) => (shop: MallApp) =>
  `${ORDERS}/order_handle/${path}?id=${orderIn(shop, 'to review').id}`

describe.each(['zh', 'en'] as const)(
  '%s: a tap on the button leads to one missing field after the other',
  (locale) => {
    // `fields` lists the names in the order in which the button has to lead to them. `first` is
    // something to tap before the form can be sent, and `text` is typed into each field that takes
    // text, so it must be valid for all of them.
    const forms: [
      name: string,
      form: Parameters<typeof openForm>[0],
      fields: string[],
      more?: { first?: string; text?: string; signedIn?: number },
    ][] = [
      ['address', `${ACCOUNT}/consignee/consignee_detail`, ['name', 'mobile', 'area']],
      ['takeout address', 'takeout/pages/to_account/consignee/consignee_detail', ['name', 'mobile', 'place']],
      [
        'bank card',
        `${ACCOUNT}/bankcard/bankcard_detail`,
        ['bank_account_name', 'bank_name', 'bank_account_number'],
      ],
      ['feedback', FEEDBACK, ['title', 'memo']],
      ['complaint', order('complain'), ['reason', 'line']],
      ['refund', order('after_service'), ['reason'], { first: '.page-scroll .list-item' }],
      [
        'parcel sent back',
        (shop) => `${ORDERS}/order_handle/send_goods?id=${orderToSendBack(shop).id}`,
        ['courier_number'],
      ],
      [
        'review',
        (shop) => `${ORDERS}/order_handle/comment?id=${orderIn(shop, 'to review').lines[0]!.id}`,
        ['memo'],
      ],
      [
        'review of a service',
        (shop) =>
          `service/pages/service_reservation/service_reservation/comment?id=${visitsOf(shop, YOGA).at(-1)!.id}`,
        ['memo'],
      ],
      ['voucher code', `${ACCOUNT}/voucher/exchange`, ['exchange_code']],
      [
        'goods of a voucher',
        'pages-account/pages/voucher/voucher/voucher_detail?id=432&able_gexchange=1&exchange_code=TEATIME&general=0',
        ['goods'],
      ],
      ['recharge', 'pages-account/pages/depot/depot/depot_operation', ['amount']],
      [
        'withdrawal',
        'pages-account/pages/withdraw/withdraw/withdraw_operation',
        ['amount', 'verifycode'],
        { text: '100' },
      ],
      [
        'transfer',
        'score/pages/score_account/transfer/transfer?store_id=501',
        ['num', 'verifycode'],
        { text: '1' },
      ],
      ['points', 'score/pages/score_account/score_recharge/recharge_operation', ['score', 'coin']],
      [
        'payment to a store',
        'pages-account/pages/cash_order/orderpay/cash_order_confirm?store_id=501&seller_id=11',
        ['amount'],
      ],
      ['sign-up', 'publish/pages/publish_account/sign_up/sign_up_form?id=3', ['field0', 'field1']],
      ['promoter', PROMOTER, ['name', 'mobile', 'verifycode', 'area'], { signedIn: ZHOU }],
      ['anchor', ANCHOR, ['name', 'ident_card'], { text: '周野', signedIn: ZHOU }],
      [
        'seller',
        'pages-account/pages/seller/seller_application/seller_application',
        ['name', 'username', 'password', 'confirm_password', 'contact_mobile', 'area'],
      ],
    ]

    test.each(forms)('%s', async (_, path, fields, { first, text = '13912345678', signedIn = LIN } = {}) => {
      const app = await openForm(path, { locale, signedIn })
      if (first) await app.tap(await until(() => app.root.querySelector<HTMLElement>(first)))
      // Limited to the form's own page, as the page underneath may have a button of the same
      // class.
      const button = await until(() =>
        app.root.querySelector<HTMLElement>(
          `[data-page="${app.form}"] .button-submit .app-button:last-child`,
        ),
      )
      await app.settled()
      for (const name of fields) {
        ;(document.activeElement as HTMLElement).blur()
        // Focus was dropped just before, so a field in focus now was put there by this tap and not
        // left over from the last round.
        await app.tap(button)
        // This form asks for a confirmation before it checks its fields.
        if (app.form.includes('seller_application')) await app.tap(locale === 'zh' ? '确定' : 'Yes')
        // The name may sit on an element around the one in focus, as with a chooser made of a
        // button.
        const named = () => document.activeElement!.closest('[name]')?.getAttribute('name')
        await until(() => named() === name)
        const field = document.activeElement!
        const { top, bottom } = field.getBoundingClientRect()
        // Being in focus is not enough: the field must lie below the top edge and end above the
        // pinned button, where the user can see it.
        expect([top > 0, bottom < button.getBoundingClientRect().top]).toEqual([true, true])
        // A button takes no text and stays empty. It can therefore stand only at the end of
        // `fields`, since the next tap would lead to it again.
        if (!(field instanceof HTMLButtonElement)) enter(field as HTMLInputElement, text)
      }
    })
  },
)

test('a field in a sheet is led to as well', async () => {
  const app = await openForm(`${ACCOUNT}/voucher/voucher`)
  await app.tap('优惠券兑换')
  await app.see('填写兑换码')
  await app.tap('兑换')
  await until(() => document.activeElement?.getAttribute('name') === 'exchange_code')
})

test.each<[name: string, form: Parameters<typeof openForm>[0], signedIn?: number | false]>([
  ['an address', `${ACCOUNT}/consignee/consignee_detail`],
  ['a takeout address', 'takeout/pages/to_account/consignee/consignee_detail'],
  ['a bank card', `${ACCOUNT}/bankcard/bankcard_detail`],
  ['feedback', FEEDBACK],
  ['a complaint', order('complain')],
  ['a seller’s application', 'pages-account/pages/seller/seller_application/seller_application'],
  ['a promoter’s application', PROMOTER, ZHOU],
  ['an anchor’s application', ANCHOR, ZHOU],
  ['an account', 'pages-other/pages/account/register/register', false],
])('a back press and a reload ask before the words typed for %s go', async (_, path, signedIn = LIN) => {
  const app = await openForm(path, { signedIn })
  // The first text field of the form's own page, in document order.
  const selector = `[data-page="${app.form}"] :is(.form-row input, textarea)`
  const field = await until(() => app.root.querySelector<HTMLInputElement>(selector))
  // An untouched form must not ask; the question has to come from the typed word alone.
  expect(reloadAsks()).toBe(false)
  enter(field, '周野')
  expect(reloadAsks()).toBe(true)
  pressBack()
  await app.see(LEAVE)
  // Cancelling keeps both the page and the word. The second back press has to ask again, and this
  // time the answer leaves the form.
  await app.tap('取消')
  await app.gone(LEAVE)
  expect(field.value).toBe('周野')
  pressBack()
  await app.tap('确定')
  await app.onPage(START)
  // The reload question must go with the form, or it would follow the user to other pages.
  await until(() => !reloadAsks())
})

test('a post whose category alone was chosen is left without a question', async () => {
  const app = await openForm('publish/pages/publish_account/publish/publish')
  await app.tap('整租')
  // Choosing a category costs one tap, so there is nothing worth asking about.
  await app.settled()
  expect(reloadAsks()).toBe(false)
  pressBack()
  await app.onPage(START)
})

test('a reload asks before it takes the words of a post, whose back press only returns to its category', async () => {
  const app = await openForm('publish/pages/publish_account/publish/publish')
  await app.tap('整租')
  await app.tap('下一步')
  await app.type('标题（最多20字）', '两室一厅')
  // Once words are typed in the second step a reload would lose them. A back press is not tried
  // here, as it goes to the first step and not off the page.
  expect(reloadAsks()).toBe(true)
})

test('a call from the app leaves a form without a question', async () => {
  const app = await openForm(FEEDBACK)
  await app.type('请输入问题标题', '搜索太慢')
  const asked: boolean[] = []
  // Runs at the moment the call starts a navigation. It stops the navigation and notes whether a
  // question would come up just then, although the form holds typed words. The single `false` also
  // shows that there was one navigation.
  const takeOver = (event: Event): void => {
    event.preventDefault()
    asked.push(reloadAsks())
  }
  const { navigation } = window as unknown as { navigation: EventTarget }
  navigation.addEventListener('navigate', takeOver)
  // The listener sits on the window's navigation and would otherwise stop those of later tests.
  onTestFinished(() => navigation.removeEventListener('navigate', takeOver))
  phone.dialler.call('10086')
  expect(asked).toEqual([false])
})

test.each<[name: string, form: Parameters<typeof openForm>[0], route: RouteName]>([
  [
    'an address',
    ({ subjects }) =>
      `${ACCOUNT}/consignee/consignee_detail?type=edit&id=${subjects.addresses.of(LIN)[0]!.id}`,
    'app.user/consignee/consignee_data',
  ],
  ['a live', 'liveplay/pages/live_start_live/start_live/start_live', 'app.liveplay/room/category'],
])('%s that loads after an impatient tap is left without a question', async (_, path, route) => {
  let release!: () => void
  // Holds the form's data back from the very start, so the skeleton stays long enough to be
  // tapped. That tap must not make the data arriving later look like the user's own changes.
  const app = await openForm(path, { network: ({ hold }) => void (release = hold(route)) })
  await app.tap(await until(() => app.root.querySelector<HTMLElement>(`[data-page="${app.form}"] .skeleton`)))
  release()
  await app.settled()
  pressBack()
  await app.onPage(START)
})

test('an application whose reply was lost is left without a question once it shows as filed', async () => {
  const app = await openForm(PROMOTER, { signedIn: ZHOU })
  await type(app, {
    请输入你的姓名: '周野',
    请输入你的手机号码: '13912345678',
    请输入详细地址: '龙井路 1 号',
  })
  await chooseArea(app)
  await app.tap('获取验证码')
  await app.see(/^\d+ s$/)
  await app.type('请输入验证码', SAMPLE_CODE)
  app.trouble('app.pr_user/user/apply', 'lost')
  await app.tap('立即申请')
  // The application turns out to be filed, and the page shows its state instead of leaving. The
  // words typed before are no longer unsaved, so the back press goes straight to START.
  await app.see('审核中')
  await app.settled()
  pressBack()
  await app.onPage(START)
})

test('a back press leaves a form that is being saved', async () => {
  const app = await openForm(FEEDBACK)
  await type(app, { 请输入问题标题: '搜索太慢', '请输入发生的问题...': '要等五秒' })
  // Keeps the saving under way while the user goes back. No question is asked, and once released
  // the feedback still reaches the mall's records: leaving does not call it off.
  const release = app.hold('app.user/user_help/user_help_submit')
  await app.tap('提交')
  pressBack()
  await app.onPage(START)
  release()
  await until(() => app.shop.subjects.feedback.of(LIN).some(({ title }) => title === '搜索太慢'))
})

test.each<[name: string, form: Parameters<typeof openForm>[0], fill: (app: App) => unknown, left: string]>([
  [
    'words',
    FEEDBACK,
    (app) => type(app, { 请输入问题标题: '搜索太慢', '请输入发生的问题...': '要等五秒' }),
    '请输入发生的问题...',
  ],
  [
    'choices',
    order('after_service'),
    async (app) => {
      // Order matters: the kind of refund first, then the row that opens the reasons, then a
      // reason.
      for (const choice of ['我要退款（无需退货）', '退款原因', '其他']) await app.tap(choice)
    },
    '其他',
  ],
])('an ended session opens sign-in above the form, which keeps its %s', async (_, path, fill, left) => {
  const app = await openForm(path)
  await fill(app)
  // Ends the session at the mall alone. The app learns of it from the refusal when the form is
  // sent.
  app.mall.signOutUser(LIN)
  await app.tap('提交')
  await app.onPage(SIGN_IN)
  pressBack()
  await app.onPage(app.form)
  const kept = await app.see(left)
  // For the words, the value must have survived. For the choices, finding the chosen reason on the
  // page is already the proof.
  if (kept instanceof HTMLTextAreaElement) expect(kept.value).toBe('要等五秒')
})

test('words typed before the session ended outlast a way back from the sign-in page', async () => {
  const app = await openForm(ANCHOR, { signedIn: ZHOU })
  await app.type('请输入您的真实姓名', '周野')
  app.mall.signOutUser(ZHOU)
  // Any refused request opens the sign-in page, not just the form's own. It is not awaited, as
  // what counts is the page that follows.
  void post('app.user/consignee/consignee_list')
  await app.onPage(SIGN_IN)
  pressBack()
  await app.settled()
  await app.onPage(ANCHOR)
  expect(await app.see('请输入您的真实姓名')).toHaveProperty('value', '周野')
})

test('a keyboard that makes the page lower leaves the field in use above the pinned button', async () => {
  const app = await openForm(ANCHOR, { signedIn: ZHOU })
  const field = await until(() => app.root.querySelector('textarea'))
  const button = await until(() => app.root.querySelector('.button-submit'))
  field.focus()
  // Registered before the window shrinks, so the size is put back even if a later step fails.
  onTestFinished(() => page.viewport(375, 812))
  await page.viewport(375, 450)
  // The page gets lower from 812 to 450, and the field has to end at or above the top of the
  // button inside the pinned bar.
  await until(
    () => field.getBoundingClientRect().bottom <= button.firstElementChild!.getBoundingClientRect().top,
  )
  // Whoever has scrolled on is not taken back when it closes.
  const scroller = field.closest('.page-scroll')!
  scroller.scrollTop = 0
  // Growing to 500 acts as the keyboard closing. The two waits for drawing give an unwanted scroll
  // time to happen before the position is checked.
  await page.viewport(375, 500)
  await drawn()
  await drawn()
  expect(scroller.scrollTop).toBe(0)
})

test('a keyboard leaves the field in use in sight in a sheet, too', async () => {
  const app = await open('/pages-other/pages/goods/goods_detail/goods_detail', {
    signedIn: true,
    query: { id: 101 },
  })
  await app.tap('立即购买')
  const field = await app.see('数量')
  field.focus()
  onTestFinished(() => page.viewport(375, 812))
  await page.viewport(375, 400)
  // Measures the middle of the field on each try, since the sheet may still be moving. The field
  // must be the topmost element at that point, so it is neither covered nor out of the window.
  const middle = () => field.getBoundingClientRect().top + field.offsetHeight / 2
  await until(() => document.elementFromPoint(field.getBoundingClientRect().left + 9, middle()) === field)
})
