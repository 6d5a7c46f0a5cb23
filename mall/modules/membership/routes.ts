import type { PagePath } from '@/runtime/url'
import type { Context } from '../../context'
import { type Call, refuse, w } from '../../core/mall'
import { cents, yuan } from '../../core/money'
import { DAY } from '../../core/time'
import { dayText, paged } from '../../core/wire'
import { type Card, cards, instructions } from './cards'

export interface Purchase {
  id: number
  userId: number
  card: Card
  /** 0 while it is unpaid. */
  paidAt: number
  noticeId: number
}

export const PURCHASE_PAGE: PagePath = '/pages-other/pages/vip/orderpay/vip_order_confirm'
export const RECORDS_PAGE: PagePath = '/pages-other/pages/vip/order_info/order_list'
const HOME: PagePath = '/pages/index/home/home'

const cardOf = <F extends string>(call: Call<F>, field: NoInfer<F>): Card =>
  cards.find(({ id }) => id === call.number(field)) ??
  refuse('会员卡不存在', 'This membership does not exist')

export function membershipRoutes(context: Context, purchases: Map<number, Purchase>): void {
  const { mall, users, payments, messages } = context

  payments.add({
    find(id) {
      const purchase = purchases.get(id)
      return purchase && { ...purchase, amount: purchase.card.price, isOpen: !purchase.paidAt }
    },
    paid(id, noticeId) {
      const { userId, card } = Object.assign(purchases.get(id)!, { paidAt: mall.now(), noticeId })
      const user = users.get(userId)
      user.vipUntil = Math.max(user.vipUntil, mall.now()) + card.days * DAY
      const end = dayText(user.vipUntil)
      const text = w(`会员价有效至 ${end}。`, `You pay member prices until ${end}.`)
      messages.send(userId, 1, w('会员已生效', 'Your membership is active'), text, PURCHASE_PAGE)
    },
    result: ([id], call) => ({
      operations: [
        { name: call.say(w('购买记录', 'My purchases')), url: RECORDS_PAGE, type: 0 },
        { name: call.say(w('继续逛逛', 'Go on shopping')), url: HOME, type: 1 },
      ],
      notice_module: 'vip_order',
      order_info: { id: id!, total_price: yuan(purchases.get(id!)!.card.price) },
    }),
  })

  mall.on('app.vip_order/vip_order/vip_card_list', (call) => ({
    data: cards.map(({ id, name, price, days }) => ({
      id,
      name: call.say(name),
      amount: yuan(price),
      validity: days,
    })),
  }))

  mall.on('app.vip_order/vip_order/vip_card_info', (call) => ({
    data: call.say(instructions(cardOf(call, 'id'))),
  }))

  mall.on('app.vip_order/vip_order/create', (call) => {
    users.mobileOf(call.user)
    const card = cardOf(call, 'vip_card_id')
    if (cents(call.text('amount')) !== card.price)
      refuse('价格已变动，请重新确认', 'The price has changed. Please check it')
    const id = mall.nextId()
    purchases.set(id, { id, userId: call.user, card, paidAt: 0, noticeId: 0 })
    return { vip_order_id: id }
  })

  mall.on('app.vip_order/vip_order/vip_order_list', (call) => {
    const own = call.user
    const rows = [...purchases.values()]
      .filter(({ userId, paidAt }) => userId === own && paidAt)
      .sort((a, b) => b.paidAt - a.paidAt)
      .map(({ card, paidAt }) => ({
        name: call.say(card.name),
        amount: yuan(card.price),
        created_at: dayText(paidAt),
        discount_amount: yuan(card.discount),
      }))
    return { data: paged(rows, call.page()) }
  })
}
