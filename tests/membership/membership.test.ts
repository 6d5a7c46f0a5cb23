/*
 * Plays the purchase of a membership through the pages of the app: choosing a card, ordering,
 * paying and seeing the effects. `open` starts the app on a page with a mall behind it, which a
 * test can prepare through `mall` or whose answers it can bend through `network`. Steps are taken
 * by visible text, and `app.sent` gives the requests made to a route, so both the screen and the
 * traffic are checked.
 */
import { expect, test } from 'vitest'
import type { MallApp } from '@mall/app'
import { SAMPLE_CODE } from '@mall/people/codes'
import { ZHOU } from '@mall/people/seed'
import { navigateBack, navigateTo, switchTab } from '@/runtime/stack'
import { postCache } from '@/shell/http'
import { store } from '@/shell/store'
import { LIN, open, until } from '../kit'
// Compiled before the first test, which would spend its time on it.
import '@/packages/pages-other/pages/goods/goods_detail/goods_detail.vue'
import '@/packages/pages-other/pages/vip/orderpay/vip_order_confirm.vue'

/**
 * Has a leading slash for opening and navigating. `onPage` takes paths without it, hence the form
 * of CASHIER and the `slice(1)` further down.
 */
const VIP = '/pages-other/pages/vip'
const PURCHASE = `${VIP}/orderpay/vip_order_confirm`
const CASHIER = 'pages-account/pages/orderpay/orderpay/payment_list'
const CREATE = 'app.vip_order/vip_order/create'
const CARDS = 'app.vip_order/vip_order/vip_card_list'
const DAY = 86_400_000

type App = Awaited<ReturnType<typeof open>>

async function payByBalance(app: App): Promise<void> {
  await app.tap('余额支付')
  await app.tap(/^确认支付/)
  await app.see('0/6')
  // The sixth digit completes the payment: no button is tapped between it and the page that
  // follows.
  for (const digit of '135790') await app.tap(digit)
  await app.onPage('pages-account/pages/orderpay/orderpay/order_done')
  await app.settled()
}

test('a membership is bought, and member prices apply at once', async () => {
  const app = await open('/pages-other/pages/goods/goods_detail/goods_detail', {
    signedIn: true,
    query: { id: 101 },
    // Ends LIN's membership before the page opens, as the offer to join is not for members.
    mall: ({ subjects }) => (subjects.users.get(LIN).vipUntil = 0),
  })
  await app.tap(/成为会员/)
  const cached = () => postCache('app.vip_order/vip_order/vip_card_info', { id: 1 })
  // Made before the purchase, so that the same call afterwards would meet anything kept from here.
  // There the reply must bear no timestamp.
  await cached()
  await app.see('当前未开通VIP会员')
  await app.tap('年卡')
  await app.tap('立即开通 ¥128.00')
  await payByBalance(app)
  expect(app.sent(CREATE)).toMatchObject([{ vip_card_id: '3', amount: '128.00' }])
  expect((await cached()).timestamp).toBeUndefined()

  // Straight back to the goods, past the membership page.
  navigateBack(2)
  await app.onPage('pages-other/pages/goods/goods_detail/goods_detail')
  await app.see('会员折扣')
  expect(app.find(/成为会员/)).toBeUndefined()
  switchTab('/pages/account/index/index')
  await app.see(new RegExp(store.userInfo!.vip_end_time))
  navigateTo(`${VIP}/order_info/order_list`)
  // Waits until the saving stands in the list exactly twice. Without a match the result is null,
  // which counts as not yet.
  await until(() => app.root.innerText.match(/已优惠 ¥52\.00/g)?.length === 2)
})

test('a member renews: two taps make one order, the days are added, the chosen card stays', async () => {
  let shop!: MallApp
  const app = await open(PURCHASE, { signedIn: true, mall: (mall) => (shop = mall) })
  const user = shop.subjects.users.get(LIN)
  // Copied now, because the purchase changes the user object itself.
  const end = user.vipUntil
  await app.tap('季卡')
  const button = await app.see('续费 ¥39.00')
  // Two direct clicks with no waiting between them, so the second comes before the first order can
  // be answered.
  button.click()
  button.click()
  await payByBalance(app)
  // The 90 days must be added to the old end, not counted from today, or a member who renews early
  // would lose time.
  expect([app.sent(CREATE).length, user.vipUntil - end]).toEqual([1, 90 * DAY])
  navigateBack()
  await app.see(`VIP会员到期时间：${store.userInfo!.vip_end_time}`)
  // The price of the quarter card is still on the button, so coming back has not reset the choice.
  await app.tap('续费 ¥39.00')
  await app.onPage(CASHIER)
})

test('the mall is told which card is chosen, also when that is the first one', async () => {
  const app = await open(PURCHASE, { signedIn: true })
  await app.tap('使用须知')
  await app.onPage(`${VIP}/orderpay/about_us`.slice(1))
  navigateBack()
  await until(() => app.sent(CARDS).length === 2)
  // The first request is made before a card is chosen and sends 0. After the return the first card
  // counts as chosen and must be named by its id, not by 0.
  expect(app.sent(CARDS).map(({ id }) => id)).toEqual(['0', '1'])
})

test('a price that has changed is refused and shown anew', async () => {
  const app = await open(PURCHASE, {
    signedIn: true,
    // The wrong price is served for the first request of the cards alone; the reload after the
    // refusal brings the real 15.00.
    network: ({ answer }) => answer(CARDS, { data: [{ id: '1', amount: '1000.00' }] }, 1),
  })
  await app.tap('续费 ¥1,000.00')
  await app.see('价格已变动，请重新确认')
  await app.tap('续费 ¥15.00')
  await app.onPage(CASHIER)
})

test('without cards nothing can be bought, and the other rows stay', async () => {
  const app = await open(PURCHASE, { signedIn: true, network: ({ trouble }) => trouble(CARDS, 'down') })
  await app.see('重试')
  await app.see('充值明细')
  // With no cards loaded, neither the button to renew nor the instructions may be offered.
  expect(app.find(/^续费|使用须知/)).toBeUndefined()
  await app.tap('重试')
  await app.tap('年卡')
  await app.tap('使用须知')
  // The instructions follow the chosen card: 365 days belong to the year card tapped above.
  await app.see(/自付款之日起 365 天/)
})

test('a user without a number binds one before buying', async () => {
  const app = await open(PURCHASE, { signedIn: ZHOU })
  await app.tap('关闭')
  await app.tap('立即开通 ¥15.00')
  await app.type('手机号', '13912345678')
  // The first tap led to the form for the number, and no order may have been sent by then.
  expect(app.sent(CREATE)).toEqual([])
  await app.tap('获取验证码')
  await app.see(/^\d+ s$/)
  await app.type('验证码', SAMPLE_CODE)
  await app.tap('绑定手机')
  await app.gone('手机号')
  await app.see('13912345678')
  // Binding doesn't resume the purchase by itself; the button has to be tapped again.
  await app.tap('立即开通 ¥15.00')
  await app.onPage(CASHIER)
})

test('the instructions show pictures at full width and run nothing', async () => {
  const picture = 'data:image/gif;base64,R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw=='
  // The inline width would shrink the picture, and the handler would run if the markup were
  // inserted as it is.
  const data = `<p>须知</p><img src="${picture}" style="width:20px" onerror="alert(1)">`
  const app = await open(`${VIP}/orderpay/about_us`, {
    network: ({ answer }) => answer('app.vip_order/vip_order/vip_card_info', { data }),
  })
  const text = await app.see('须知')
  const shown = app.root.querySelector<HTMLElement>('.rich-text img')!
  // The picture must be as wide as the text, not 20 pixels, and its error handler must be gone.
  expect([shown.offsetWidth, shown.onerror]).toEqual([text.offsetWidth, null])
})
