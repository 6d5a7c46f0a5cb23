/*
 * Fills a new mall with sample people and what belongs to them: passwords, account entries,
 * addresses, messages, feedback and favourites. Users are added first and the rest refers to them
 * by id. Times are counted back from the mall's clock, so the samples look equally recent whenever
 * the mall starts. Several samples tell one story and should be changed together, such as a refund
 * and the message about it.
 */
import type { Context } from '../context'
import type { Words } from '../core/mall'
import { DAY } from '../core/time'
import { facePicture, goodsPicture } from '../media/pictures'
import type { Address } from './addresses'
import type { Account } from './ledger'

/** The sample users; the README names these two and their passwords. */
export const LIN = 10086
export const ZHOU = 10087

export function addPeople(context: Context): void {
  const { mall, users, ledger, addresses, messages, feedback, catalogue } = context
  // A negative number of days lies ahead: `ago(-200)` is 200 days from now, which makes a
  // membership that still runs.
  const ago = (days: number) => mall.now() - days * DAY

  users.add({
    id: LIN,
    name: '林小满',
    avatar: facePicture('👩'),
    mobile: '13800138000',
    email: 'xiaoman@orbelle.example',
    sex: 2,
    vipUntil: ago(-200),
  })
  // `set` stores the pending hash at once, so nothing has to be awaited here.
  users.passwords.set(LIN, 'login', 'orbelle88')
  users.passwords.set(LIN, 'pay', '135790')

  // `add` sets the inviter without the reward that `join` would pay to LIN. This user has neither
  // a mobile number nor a pay password, so whatever needs one of them is refused until it is set.
  users.add({ id: ZHOU, name: '周野', avatar: facePicture('👨', 3), inviterId: LIN })
  users.passwords.set(ZHOU, 'login', 'orbelle88')

  // Without a login password, this user can sign in by a code to the number but not by password.
  users.add({
    id: 10088,
    name: '陈一诺',
    avatar: facePicture('👧', 4),
    inviterId: LIN,
    mobile: '13900139001',
  })
  users.add({
    id: 10089,
    name: '何知秋',
    avatar: facePicture('👴', 5),
    inviterId: LIN,
    mobile: '13700137002',
    vipUntil: ago(-30),
  })

  // The payments are those of sample orders.
  const payment = { zh: '订单支付', en: 'Order payment' }
  // The order matters: `add` refuses a debit that exceeds the sum of the entries written so far,
  // whatever their dates. So the recharge of 300,000 cents precedes the payments. LIN's balance
  // ends at 267,600 cents, which is 2,676.00 yuan.
  const entries: [user: number, account: Account, amount: number, days: number, words: Words][] = [
    [LIN, 'balance', 300_000, 40, { zh: '充值', en: 'Recharge' }],
    [LIN, 'balance', -12_900, 37.5, payment],
    [LIN, 'balance', 12_900, 34, { zh: '订单退款', en: 'Order refund' }],
    [LIN, 'balance', -8_800, 16, payment],
    [LIN, 'balance', -5_700, 5, payment],
    [LIN, 'balance', -17_900, 1.2, payment],
    [LIN, 'profit', 1_250, 38, { zh: '陈一诺 消费奖励', en: 'Reward for an order of 陈一诺' }],
    [LIN, 'profit', 860, 3, { zh: '何知秋 消费奖励', en: 'Reward for an order of 何知秋' }],
    [LIN, 'profit', 320, 0, { zh: '何知秋 消费奖励', en: 'Reward for an order of 何知秋' }],
    [LIN, 'points', 1_200, 40, { zh: '充值赠送', en: 'Gift for a recharge' }],
    [LIN, 'points', 60, 9, { zh: '商品评价', en: 'Comment on an order' }],
    [LIN, 'credit', 86, 9, { zh: '商品评价', en: 'Comment on an order' }],
    [ZHOU, 'balance', 1_200, 6, { zh: '新人礼金', en: 'Welcome gift' }],
    [ZHOU, 'points', 20, 6, { zh: '注册赠送', en: 'Gift for joining' }],
  ]
  for (const [user, account, amount, days, words] of entries) {
    ledger.add(user, account, amount, words, ago(days))
  }

  // The fields that LIN's addresses share; each one below adds its street and overrides what
  // differs.
  const place: Omit<Address, 'id' | 'street'> = {
    userId: LIN,
    name: '林小满',
    mobile: '13800138000',
    dialCode: '86',
    provinceId: 330_000,
    cityId: 330_100,
    regionId: 330_106,
    lng: 120.13,
    lat: 30.27,
    isDefault: false,
    sex: 2,
    kind: 0,
    place: '',
    door: '',
  }
  // The streets, places and doors here must equal the Chinese texts in `sample-streets.ts` to the
  // letter, because `sayStreet` finds them by plain replacement. A changed one would stay Chinese
  // for English callers.
  addresses.save({
    ...place,
    name: '林爸爸',
    mobile: '13600136003',
    provinceId: 460_000,
    cityId: 460_200,
    regionId: 460_204,
    street: '迎宾路 88 号 3 幢 201',
    lng: 109.51,
    lat: 18.25,
    sex: 1,
  })
  addresses.save({
    ...place,
    street: '万塘路 18 号黄龙时代广场 B 座',
    kind: 2,
    place: '黄龙时代广场 B 座',
    door: '1203',
  })
  addresses.save({
    ...place,
    street: '文三路 398 号枫华苑',
    isDefault: true,
    kind: 1,
    place: '枫华苑',
    door: '5 幢 602',
  })

  // User 0 with kind 0 addresses everybody.
  messages.send(
    0,
    0,
    { zh: '欢迎来到 Orbelle', en: 'Welcome to Orbelle' },
    { zh: '好物每天上新，祝你购物愉快。', en: 'New finds every day. Enjoy your shopping.' },
    '',
    ago(30),
  )
  messages.send(
    LIN,
    1,
    { zh: '会员已续期', en: 'Your membership goes on' },
    { zh: '超级会员已为你续期，会员价继续有效。', en: 'You keep paying member prices.' },
    '/pages-other/pages/vip/orderpay/vip_order_confirm',
    ago(20),
  )
  messages.send(
    LIN,
    1,
    { zh: '好友加入', en: 'A friend has joined' },
    { zh: '周野 接受了你的邀请。', en: '周野 accepted your invitation.' },
    '/pages-account/pages/account/account_manage/invite_list',
    ago(6),
  )
  // Matches the refund of 12,900 cents in the entries above, also 34 days ago.
  messages.send(
    LIN,
    2,
    { zh: '退款到账', en: 'Your refund has arrived' },
    { zh: '129.00 元已退回账户余额。', en: '¥129.00 went back to your balance.' },
    '/pages-account/pages/account/account_detail/balance',
    ago(34),
  )

  feedback.add({
    userId: LIN,
    title: '希望增加夜间配送',
    memo: '下班后才能收货，能不能选晚上八点以后送？',
    reply: {
      zh: '感谢建议，夜间配送已在杭州试点。',
      en: 'Thank you. Evening deliveries have started in Hangzhou.',
    },
    at: ago(15),
  })
  feedback.add({
    userId: LIN,
    title: '水果的包装可以再结实一些',
    memo: '上周买的橙子很甜，但纸箱到家时已经压扁了一角。',
    gallery: [goodsPicture('📦'), goodsPicture('🍊')],
    at: ago(2),
  })

  for (const id of [125, 126, 171, 141, 182, 134]) catalogue.favouritesOf(LIN).add(id)
  for (const id of [13, 15]) catalogue.favouriteSellersOf(LIN).add(id)
}
