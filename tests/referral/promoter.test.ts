/*
 * Takes a promoter through the app: applying, the centre with its figures and withdrawals, friends
 * and the shop poster. asPromoter() prepares CHEN with booked commission before the page opens,
 * and fillApplication() fills in the form that the application tests share. Decisions of the
 * mall's staff are made through office() or directly on the wallet, between steps in the app; the
 * page then has to be entered again or reloaded to show them.
 */
import { describe, expect, test, vi } from 'vitest'
import referral from '@mall/modules/referral'
import wallet from '@mall/modules/wallet'
import { SAMPLE_CODE } from '@mall/people/codes'
import { ZHOU } from '@mall/people/seed'
import { phone } from '@/phone'
import { browserBack, LIN, until, type OpenOptions } from '../kit'
import { open, type App } from '../wallet/kit'

const PAGES = '/prorate/pages/pr_account/pr_account'
const INFO = 'app.pr_user/user/info'
const APPLICATION = 'app.pr_user/user/get_apply_info'
const APPLY = 'app.pr_user/user/apply'
const FRIENDS = 'app.pr_user/user/invite_list'
const POSTER = 'app.pr_user/user/shop_share_img'
const WITHDRAW = 'app.pr_user/user/withdraw_apply'
const MOBILE = '请输入你的手机号码'
const CHEN = 10088

const typed = (app: App, field: string) => (app.find(field) as HTMLInputElement).value
/**
 * Looks for the section that offers the action and runs it there, so a test need not know how the
 * office is divided. An unknown action throws.
 */
const office = (app: App, action: string, form: Record<string, string>) =>
  app.subjects.office.sections.find(({ actions }) => action in actions)!.actions[action]!(form)
/**
 * The amount stands in the element just before its label.
 */
const figure = async (app: App, label: string) => (await app.see(label)).previousElementSibling?.textContent

/** Opens a page for a promoter with ¥80 of settled commission and ¥5 unsettled. */
const asPromoter = (page: string, options: OpenOptions = {}) =>
  open(`${PAGES}/${page}`, {
    signedIn: CHEN,
    // The options are spread after this, so a test that passes its own mall would lose this setup.
    mall({ subjects }) {
      const { promoters } = subjects.use(referral)
      promoters.add(CHEN)
      promoters.book({ orderId: 1, promoterId: CHEN, buyerId: ZHOU, sales: 100_000, amount: 8_000 })
      promoters.book({ orderId: 2, promoterId: CHEN, buyerId: ZHOU, sales: 6_250, amount: 500 })
      // Settles the first booking alone: 8000 cents become available and the 500 of the second
      // stay unsettled.
      promoters.settle(1)
    },
    ...options,
  })

async function fillApplication(app: App, mobile?: string): Promise<void> {
  await app.type('请输入你的姓名', '周一野')
  // Left out when the number is already bound, because the form then has no field for it.
  if (mobile) await app.type(MOBILE, mobile)
  await app.tap('获取验证码')
  await app.see(/\d+ s/)
  await app.type('请输入验证码', SAMPLE_CODE)
  await app.tap('请选择地区')
  // The areas are tapped from province to district, since each choice opens the next.
  for (const area of ['浙江省', '杭州市', '西湖区']) await app.tap(area)
  await app.see('浙江省杭州市西湖区')
  await app.type('请输入详细地址', '文三路 1 号')
}

describe('applying', () => {
  test('a shopper applies, is refused, applies again and is approved', async () => {
    const app = await open('/pages/account/index/index', { signedIn: ZHOU })
    const enter = () => app.tap('推广中心')
    await enter()
    await fillApplication(app, '13500135000')
    await app.tap('立即申请')
    await app.onPage('/pages/account/index/index')

    await enter()
    await app.see('审核中')
    // While the application is under review, the form shows what was sent and offers no new code.
    expect([typed(app, '请输入你的姓名'), app.find('获取验证码')]).toEqual(['周一野', undefined])
    await office(app, 'refuse-promoter', { user: String(ZHOU), reason: 'address' })
    // The page was opened before the decision, so it has to be left and entered again to show the
    // refusal.
    await browserBack()
    await enter()
    await app.see(/拒绝原因 : 地址不完整/)
    await fillApplication(app, '13500135000')
    await app.tap('重新申请')
    await app.onPage('/pages/account/index/index')

    await office(app, 'approve-promoter', { user: String(ZHOU) })
    await enter()
    for (const text of ['周一野', '普通分销员', '邀请码：110087']) await app.see(text)
  })

  test('without a reply the page shows whether the application arrived', async () => {
    const app = await open(`${PAGES}/profile`, { signedIn: ZHOU })
    await fillApplication(app, '13500135000')
    // "down" means the application did not arrive, so the form stays as typed. "lost" means it
    // arrived without a reply, so the page must show it as under review. Both look alike to the
    // app at first, which is why it has to ask.
    app.trouble(APPLY, 'down')
    await app.tap('立即申请')
    await app.settled()
    expect(typed(app, MOBILE)).toBe('13500135000')
    app.trouble(APPLY, 'lost')
    await app.tap('立即申请')
    await app.see('审核中')
  })

  test('a bound number is used without being shown, and a refusal keeps the form', async () => {
    const app = await open(`${PAGES}/profile?invite_code=a%26b`, {
      signedIn: CHEN,
      network: ({ answer }) =>
        answer(APPLICATION, { data: { id: 1, status: '-2', user_mobile: '13900139001' } }),
    })
    await app.tap('重新申请')
    // The toast has the words of the field's placeholder.
    const isField = () => app.find('请输入你的姓名') instanceof HTMLInputElement
    // Tapping with an empty form brings the toast, which is found first under the same words.
    // Waiting for it to come and go proves that the form was checked, and the next line that
    // nothing was sent.
    await until(() => !isField())
    await until(isField)
    expect([app.sent(APPLY), app.find(MOBILE)]).toEqual([[], undefined])
    await fillApplication(app)
    await app.tap('重新申请')
    await app.see('邀请码不存在')
    // The bound number is sent although no field showed it, the code from the address arrives
    // unescaped as "a&b", and the ids belong to the city and district tapped.
    expect(app.sent(APPLY)).toMatchObject([
      { contact_mobile: '13900139001', invite_code: 'a&b', cityId: '330100', regionId: '330106', lat: '0' },
    ])
    // The unknown code is cleared, and the rest of the form must survive both the refusal and the
    // failed request for the last attempt to pass.
    await app.type('请输入邀请码', '')
    app.trouble(APPLY, 'down')
    await app.tap('重新申请')
    await app.settled()
    await app.tap('重新申请')
    await app.see('申请已提交，请等待审核')
  })

  test('a number can be typed when the former application did not load', async () => {
    const app = await open(`${PAGES}/profile`, {
      signedIn: CHEN,
      // Without the former application there is no bound number to use, so the field must be
      // offered.
      network: ({ trouble }) => trouble(APPLICATION, 'refused'),
    })
    await app.see(MOBILE)
  })

  test('a promoter is sent on to the centre, also after a failed first try', async () => {
    // The first request fails, so the page cannot know that this is a promoter until the retry.
    const app = await asPromoter('profile', { network: ({ trouble }) => trouble(INFO, 'down') })
    await app.tap('重试')
    await app.onPage(`${PAGES}/info`)
  })
})

describe('the centre', () => {
  test('fills in absent figures and drops the stored invite code', async () => {
    const app = await asPromoter('info', {
      stored: { invite_code: '110086' },
      // The reply has no amounts and no code, so the page must put in zeros and leave the code
      // out.
      network: ({ answer }) =>
        answer(INFO, { is_prorate_user: '1', data: { level_id: '0', levelName: 'x' } }),
    })
    await app.see('普通分销员')
    expect([await figure(app, '冻结佣金'), await figure(app, '今日佣金')]).toEqual(['0.00', '0'])
    expect([app.find(/邀请码/), phone.storage.get('invite_code')]).toEqual([undefined, undefined])
  })

  test('commission is withdrawn to a bank card, and frozen until it is paid', async () => {
    const app = await asPromoter('info')
    await app.see('白银分销员')
    expect([await figure(app, '可用佣金'), await figure(app, '待结算佣金')]).toEqual(['80.00', '5.00'])
    const { cards, withdrawals } = app.subjects.use(wallet)
    cards.save({
      userId: CHEN,
      holder: '陈一诺',
      bank: '宁波银行',
      number: '6222000011114321',
      isDefault: true,
    })
    await app.tap('提现')
    await app.tap('申请提现')
    await app.see('宁波银行(4321)')
    await app.tap('获取验证码')
    await app.see(/\d+ s/)
    await app.type('请输入手机验证码', SAMPLE_CODE)
    const withdraw = async (amount: string) => {
      await app.type('请输入提现金额', amount)
      await app.tap(app.root.querySelector<HTMLElement>('[data-page$="do_withdraw"] .size-large')!)
    }
    // 5000.01 breaks both limits and is answered with the allowed range, so the range is checked
    // before the balance. 80.01 fits the range but exceeds the balance of 80.00.
    await withdraw('5000.01')
    await app.see('提现金额区间是1-5000')
    await withdraw('80.01')
    await app.see('提现超额')
    await withdraw('50.5')
    await app.onPage(`${PAGES}/info`)
    await app.see('29.50')
    // One request in all: the two wrong amounts were stopped in the app. Of 80.00, 50.50 is frozen
    // and 29.50 stays available.
    expect([app.sent(WITHDRAW).length, await figure(app, '冻结佣金')]).toEqual([1, '50.50'])

    // Paying out the newest withdrawal ends the freeze, which the centre must show after the two
    // steps back.
    withdrawals.approve([...withdrawals.all.keys()].at(-1)!)
    await app.tap('收益明细')
    await app.tap('-¥50.50')
    await app.see('支出')
    await browserBack()
    await browserBack()
    await app.gone('50.50')
    await app.tap('可用佣金')
    await app.tap('提现明细')
    await app.tap('已到账')
    await app.see('宁波银行(4321) 陈一诺')
  })
})

test('the withdrawal form shows the balance as the mall words it, and checks against the number', async () => {
  const app = await asPromoter('do_withdraw', {
    // The worded balance cannot be calculated with. Entering 1234 gets past the amount checks to
    // the missing bank card, so the comparison used the number.
    network: ({ answer }) => answer(INFO, { data: { balance: 1234, balance_str: '1.2千' } }),
  })
  await until(() => app.root.querySelector('.account-head .price')?.textContent === '¥1.2千')
  await app.settled()
  await app.type('请输入提现金额', '1234')
  await app.see('请选择提现到的银行卡')
})

describe('friends', () => {
  test('one who registered with the code is listed; levels hold only promoters', async () => {
    // State 9 matches no level and opens the full list. The counts are requested with the first
    // list and not again when the tab changes.
    const app = await open(`${PAGES}/friends_list?state=9`, {
      signedIn: LIN,
      mall: ({ subjects }) => void subjects.users.join({ name: '新朋友' }, '110086'),
    })
    for (const text of ['新朋友', '全部(4)']) await app.see(text)
    await app.tap('普通分销员(1)')
    await app.gone('新朋友')
    await app.see('何知秋')
    expect(app.sent(FRIENDS)).toMatchObject([
      { level_id: 'all', total: '1' },
      { level_id: '0', total: '0' },
    ])
  })

  test.each([
    ['the first level', undefined, '1'],
    ['all, when the levels did not load', 'app.pr_user/user/get_user_level', 'all'],
  ] as const)('state 2 opens %s', async (_, failing, level_id) => {
    // The state is a position among the tabs, so it can be resolved only when the levels are
    // known; otherwise the full list is opened.
    const app = await asPromoter('friends_list?state=2', {
      network: ({ trouble }) => failing && trouble(failing, 'refused'),
    })
    await until(() => app.sent(FRIENDS).length)
    expect(app.sent(FRIENDS)).toMatchObject([{ level_id }])
  })
})

describe('the shop', () => {
  const preview = (app: App) => app.root.querySelector<HTMLImageElement>('.poster img')?.src ?? ''
  const field = (app: App) => until(() => app.root.querySelector<HTMLInputElement>('input[maxlength="12"]'))

  async function rename(app: App, name: string): Promise<void> {
    // Sets the value directly and sends the input event itself, so that an empty name is taken
    // like any other.
    Object.assign(await field(app), { value: name }).dispatchEvent(new Event('input'))
  }

  test('is named, and shared with the poster of that name', async () => {
    // Replaces the phone's share sheet, so the test can read what would have been sent.
    const shared = vi.spyOn(phone.share, 'send').mockResolvedValue({ ok: true, way: 'shared' })
    const app = await asPromoter('my_shop')
    await until(() => preview(app).includes(encodeURIComponent('陈一诺的店铺')))
    await rename(app, 'A&B')
    // After the rename the poster of the old name gives way to the plain background; sharing then
    // fetches the one for "A&B", with the & escaped.
    await until(() => preview(app).endsWith('share_bg.jpg'))
    await app.tap('立即分享')
    await app.tap('微信朋友')
    expect(preview(app)).toContain('name=A%26B')
    await until(() => shared.mock.calls.length)
    expect(shared.mock.calls[0]![0]).toMatchObject({ title: 'A&B', link: expect.stringMatching(/=110088$/) })
    expect(app.subjects.use(referral).promoters.get(CHEN).shopName).toBe('A&B')
  })

  test('a late poster of the former name is not shown, and a refusal opens no sheet', async () => {
    let release!: () => void
    // The poster's reply is held until the name has changed, so it arrives for a name that no
    // longer applies.
    const app = await asPromoter('my_shop', { network: ({ hold }) => void (release = hold(POSTER)) })
    await rename(app, '')
    release()
    await app.settled()
    await app.tap('立即分享')
    await app.see('请输入店铺名称')
    expect([preview(app), app.find('微信朋友')]).toEqual([expect.stringMatching(/share_bg/), undefined])
  })
})
