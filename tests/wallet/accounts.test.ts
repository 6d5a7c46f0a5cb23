/*
 * Takes the wallet pages through recharging, their logs and the sellers' balances, and compares
 * what they show with the mall's ledger. The helpers at the top read the current page, and
 * payWithAlipay finishes any recharge that has reached the cashier. Log tests fill the ledger or
 * script the replies before the page opens. Where the order of replies matters, a reply is held
 * back and released later.
 */
import { describe, expect, test } from 'vitest'
import { placeOrder } from '@mall/commerce/seed'
import { atSeller } from '@mall/people/ledger'
import { ZHOU } from '@mall/people/seed'
import { navigateTo } from '@/runtime/stack'
import { buildUrl } from '@/runtime/url'
import { browserBack, fakePhone, LIN, until } from '../kit'
import { open, type App } from './kit'

const ACCOUNT = '/pages-account/pages/account/account_detail'
const SELLERS = '/pages-account/pages/account/user_seller_balance'
const RECHARGE = '/pages-account/pages/depot/depot/depot_operation'
const CASHIER = '/pages-account/pages/orderpay/orderpay/payment_list'
const SCORE_LOG = 'app.user/account_detail/score_detail'
const APPLY = 'app.user/deposit/deposit_apply'

/**
 * Looks within the current page only, so that rows of another page in the stack are not counted.
 */
const top = (app: App) => app.root.querySelector<HTMLElement>(`.page[data-page="${app.page()}"]`)!
const texts = (app: App, selector: string) =>
  [...top(app).querySelectorAll(selector)].map((element) => element.textContent.trim())
const total = (app: App) => texts(app, '.account-head .amount')[0]
const words = (text: string) => ({ zh: text, en: text })

/**
 * Stands in for the phone's payment: the request settles the payment in the mall first and then
 * reports success, so the balance has risen by the time the page looks. It has to be in place
 * before the confirming tap.
 */
async function payWithAlipay(app: App): Promise<void> {
  const request = async (_: unknown, sn: unknown) => {
    app.subjects.payments.settle(String(sn), 'ok')
    return { ok: true as const, message: '' }
  }
  fakePhone({ payment: { request } })
  await app.onPage(CASHIER)
  await app.tap('支付宝')
  await app.tap(/^确认支付/)
  await app.tap('查看余额')
}

describe('recharging', () => {
  test('the amount and its bonuses arrive in balance, score and vouchers', async () => {
    const app = await open(`${ACCOUNT}/balance`, { signedIn: true })
    const { ledger, vouchers } = app.subjects
    const holds = () => [
      ledger.amount(LIN, 'balance'),
      ledger.amount(LIN, 'points'),
      vouchers.heldBy(LIN).length,
    ]
    const before = holds()
    await app.tap(await until(() => top(app).querySelector<HTMLElement>('.button-submit button')))
    await app.see('充值明细')
    await app.tap(top(app).querySelector<HTMLElement>('.list-item')!)
    // Nothing is chosen yet, so this tap has to be refused with a message.
    await app.tap('支付')
    await app.see('请输入正确的充值金额')

    await app.tap('2000')
    expect(texts(app, '.fact-row .value').slice(0, 2)).toEqual(['¥120.00', '800'])
    expect(texts(app, '.vouchers .tag-chip')).toHaveLength(3)
    await app.tap('查看')
    await until(() => app.root.querySelectorAll('.pack-card').length === 5)
    await app.tap('关闭')
    await app.tap('支付')
    await payWithAlipay(app)

    await app.see('+120.00')
    // Balances are in hundredths: 2000.00 paid plus the bonus of 120.00 make 212_000. The 800
    // points and 5 vouchers are the other bonuses.
    expect(holds().map((now, i) => now - before[i]!)).toEqual([212_000, 800, 5])
    expect(app.find('+2000.00')).toBeDefined()
  })

  test("a balance recharged at a seller pays for that seller's goods", async () => {
    const app = await open(`${SELLERS}/user_seller_balance`, { signedIn: true })
    const order = placeOrder(app.subjects, LIN, [121])
    const name = app.subjects.catalogue.seller(order.sellerId)!.name.zh
    const held = () => app.subjects.ledger.amount(LIN, atSeller(order.sellerId))
    // Worked out before the recharge: what is held now, plus the 500.00 to be added, less the
    // price of the order.
    const left = held() + 50_000 - order.amounts.total
    await app.tap('充值')
    await app.type('输入商户、门店名称', name)
    await until(() => texts(app, '.seller').length === 1)
    await app.tap(name)
    await app.tap('500')
    // The cash bonus belongs to the general balance and must not be offered for a seller's.
    expect(app.find('充值得现金')).toBeUndefined()
    await app.tap('支付')
    await payWithAlipay(app)
    await app.see('¥500.00')

    navigateTo(buildUrl(CASHIER, { id: order.id }))
    await app.onPage(CASHIER)
    await app.tap(/^商户余额$/)
    await app.tap(/^确认支付/)
    for (const digit of '135790') await app.tap(digit)
    await app.see('查看订单')
    expect(held()).toBe(left)

    // The page returned to was loaded before the payment, so it has to refresh its total and its
    // entries by itself.
    await browserBack()
    await until(() => total(app) === `¥${(left / 100).toFixed(2)}`)
    await until(() => texts(app, '.entry-row b')[0] === `-¥${(order.amounts.total / 100).toFixed(2)}`)
    expect(texts(app, '.entry-row')).toHaveLength(
      app.subjects.ledger.rowsOf(LIN, atSeller(order.sellerId)).length,
    )
    const line = top(app).querySelector('.line')!
    // The bubble with the full text lasts only as long as the finger is down.
    line.dispatchEvent(new Event('touchstart'))
    await until(() => texts(app, '.bubble')[0] === '订单支付')
    line.dispatchEvent(new Event('touchend'))
    await until(() => !texts(app, '.bubble').length)
  })

  test('two taps open one recharge, and a refusal keeps the choice', async () => {
    const app = await open(RECHARGE, { signedIn: true })
    await app.tap('100')
    // The first attempt is refused. The amount has to stay chosen, as the next tap on 支付 follows
    // without picking it again.
    app.trouble(APPLY, 'refused')
    await app.tap('支付')
    await app.settled()
    const release = app.hold(APPLY)
    await app.tap('支付')
    await app.tap('支付')
    release()
    await app.onPage(CASHIER)
    // One entry is the refused attempt; the other stands for both taps made while the reply was
    // held.
    expect(app.sent(APPLY).map((form) => form.amount)).toEqual(['100', '100'])
  })
})

describe('logs', () => {
  const end = (app: App) => top(app).querySelector('.paged-list > .end')!

  test('2,000 rows page without gaps or doubles, while new ones come', async () => {
    const app = await open(`${ACCOUNT}/score`, {
      signedIn: 10088,
      mall: ({ subjects }) => {
        // The amount doubles as a serial number, so a gap or a double in the log shows as a break
        // in the countdown from 2000.
        for (let n = 1; n <= 2000; n++) subjects.ledger.add(10088, 'points', n, words('entry'))
      },
    })
    await app.see('+2000')
    // Rows far from sight are not drawn, so the log is read downwards: each row must follow the one before.
    for (let last = 2000, turn = 0; last > 1; turn++) {
      // A new entry in every tenth turn pushes the older rows down while they are being paged. Its
      // 9999 lies outside the countdown and is never taken for an expected row.
      if (turn % 10 === 5) app.subjects.ledger.add(10088, 'points', 9999, words('new'))
      await until(() => {
        const rows = [...top(app).querySelectorAll('.entry-row b')]
        const from = rows.findIndex((row) => row.textContent === `+${last}`)
        let at = from
        // Steps down as long as the next row is one less. With last at 1990 and rows +1990, +1989
        // and +1988 drawn, it ends with last at 1988.
        while (rows[at + 1]?.textContent === `+${last - 1}`) [at, last] = [at + 1, last - 1]
        // On a busy machine the place may be lost: the nearest row before it leads there again.
        const next = rows[at] ?? rows.findLast((row) => Number(row.textContent) > last)
        next!.scrollIntoView()
        // Without progress the wait tries again, after the scroll above has had a chance to load
        // more rows.
        return at > from
      })
    }
    expect(texts(app, '.entry-row b').slice(-2)).toEqual(['+2', '+1'])
  }, 90_000)

  test('a failed page is requested again when the end is reached anew', async () => {
    const app = await open(`${ACCOUNT}/score`, {
      signedIn: 10088,
      mall: ({ subjects }) => {
        // All 25 rows are alike, so a list that dropped equal rows as doubles would fall short of
        // 25.
        for (let n = 1; n <= 25; n++) subjects.ledger.add(10088, 'points', 1, words('alike'), 1e12)
      },
    })
    await app.see('alike')
    app.trouble(SCORE_LOG, 'down')
    end(app).scrollIntoView()
    await until(() => app.sent(SCORE_LOG).length === 2)
    await app.settled()
    // The end must leave the view first, since it is reaching it anew that sends the failed page's
    // request again.
    top(app).querySelector('.account-head')!.scrollIntoView()
    await app.settled()
    end(app).scrollIntoView()
    await until(() => texts(app, '.entry-row').length === 25)
    // Page 2 appears twice, for the failure and the repeat; page 1 is not loaded again.
    expect(app.sent(SCORE_LOG).map((form) => form.page)).toEqual(['1', '2', '2'])
  })

  // The same flow can mean different things: 3 is outgoing in the two balance logs but not in the
  // score and point logs. Each row's amount repeats its flow, so the marked texts name the flows.
  test.each([
    ['balance', 'app.user/account_detail/balance_detail', ['0', '3']],
    ['score', SCORE_LOG, ['0']],
    ['point', 'app.user/account_detail/point_detail', ['0']],
    ['today_profit_share_log', 'app.user/account_detail/vip_user_balance_detail', ['0', '3']],
  ] as const)('outgoing entries of the page %s', async (name, route, outgoing) => {
    const rows = ['0', '1', '2', '3'].map((flow) => ({
      msg_content: 'entry',
      created_at: '',
      amount: flow,
      flow,
    }))
    const app = await open(`${ACCOUNT}/${name}`, {
      signedIn: true,
      network: ({ answer }) => answer(route, { data: { data: rows, current_page: 1, last_page: 1 } }),
    })
    await app.see('entry')
    expect(texts(app, '.outgoing')).toEqual(outgoing)
  })

  test('a late reply of the other tab stays out of the frozen balance', async () => {
    let release = () => {}
    const app = await open(`${ACCOUNT}/balance`, {
      signedIn: true,
      network: ({ hold, answer }) => {
        // Set before the page opens, so that the very first balance request is already caught.
        release = hold('app.user/account_detail/balance_detail')
        answer('app.util/init', (data) => void (data.wxmp_publishing = true))
      },
    })
    await until(() => app.sent('app.user/account_detail/balance_detail').length)
    await app.tap('冻结金额')
    await app.see('押金解冻')
    release()
    await app.settled()
    // The released balance reply must change neither the total nor the two rows of the frozen tab.
    expect([total(app), texts(app, '.entry-row').length, app.find('充值')]).toEqual(['¥0.00', 2, undefined])
  })

  test('the profit log opens at the named period and asks for the total once', async () => {
    const app = await open(`${ACCOUNT}/profit_share_log`, { signedIn: true, query: { state: 2 } })
    await app.settled()
    await app.tap('全部')
    await until(() => total(app) === '24.30')
    const sent = app.sent('app.user/account_detail/vip_user_balance_detail')
    // The first request asks for the period from the query together with the total. The switch to
    // 全部 asks for entries alone, and the total must still be shown.
    expect(sent.map((form) => [form.type, form.total])).toEqual([
      ['2', '1'],
      ['0', '0'],
    ])
  })
})

test.each([
  [LIN, '您没有邀请人哦，不如去推荐吧'],
  [ZHOU, '林小满'],
])('who invited user %d', async (user, shown) => {
  const app = await open(`${ACCOUNT}/profit_share`, { signedIn: user })
  await app.tap('谁邀请了我')
  await app.see(shown)
})

test.each([
  [LIN, '当前等级: 青铜'],
  [ZHOU, '点评/邀请好友可获得信用分'],
])('the credit level of user %d', async (user, shown) => {
  const app = await open(`${ACCOUNT}/point`, { signedIn: user })
  await app.see(shown)
  await app.tap('信用等级说明')
  await app.see(/信用分达到 3000/)
})

describe('sellers', () => {
  test('a tapped order is flipped and named, with a default position', async () => {
    const app = await open(`${SELLERS}/user_seller_balance`, { signedIn: true })
    await app.see('果园直供')
    await app.tap('按距离排序')
    await app.tap('按距离排序')
    await app.settled()
    const sent = app.sent('app.user_seller_balance/user_seller_balance/user_seller_list')
    // The first load sorts ascending without naming a tapped order. Each tap then flips the
    // direction and names the column: desc, then asc again.
    expect(sent.map((form) => [form.distanceOrderBy, form.nowClick])).toEqual([
      ['asc', undefined],
      ['desc', 'distanceOrderBy'],
      ['asc', 'distanceOrderBy'],
    ])
    expect(sent[0]).toMatchObject({ lat: '26.053261', lng: '119.343857' })
  })

  test('the reply to an earlier search is dropped', async () => {
    const app = await open(`${SELLERS}/seller_find`, { signedIn: true })
    await app.see('星河数码')
    // Only the reply to 星河 is kept back; the one to 果园 overtakes it and must stay on screen after
    // the release.
    const release = app.hold('app.user_seller_balance/user_seller_balance/seller_list')
    await app.type('输入商户、门店名称', '星河')
    await app.type('输入商户、门店名称', '果园')
    await app.see('果园直供')
    release()
    await app.settled()
    expect(texts(app, '.seller .text-heading')).toEqual(['果园直供'])
  })
})
