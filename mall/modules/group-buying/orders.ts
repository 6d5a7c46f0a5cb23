/*
 * Describes to the shared order flow how group orders differ from ordinary ones. At checkout the
 * wanted group is checked and its id kept; at creation it is checked again and the new order
 * assigned to it; joining is a separate step. For the order pages it adds invitations, the group's
 * progress and the reason for a closing. Groups holds the state, and the functions here look it up
 * anew on each call.
 */
import type { GroupOrder } from '@/records/group-buying'
import type { OrderOperation } from '@/records/orders'
import type { PagePath } from '@/runtime/url'
import { anyOrder, inState, type OrderModule } from '../../commerce/order-modules'
import { timeLeft } from '../../commerce/order-records'
import type { Order } from '../../commerce/order'
import { type Call, w, type Words } from '../../core/mall'
import { yuan } from '../../core/money'
import { avatars } from './group-routes'
import { type Group, type Groups, placesLeft } from './groups'

const GOODS: PagePath = '/pintuan/pages/pt_index/pt_index/goods_detail'
const PROGRESS: PagePath = '/pintuan/pages/pt_account/pt_account/order_share'
const SERVICE: PagePath = '/pages-other/pages/system/customer_service/customer_service'

/** The sellers' listed numbers are landlines; this page dials mobile numbers only. */
const SELLER_MOBILES = 138_0013_8100

/**
 * Without an id, or with id 0, `param` stays an empty object, as for the customer service link.
 */
function link(call: Call, btn: string, name: Words, url: PagePath, id?: number): OrderOperation {
  return { btn, name: call.say(name), type: 1, url, param: id ? { id } : {} }
}

/**
 * An array, so that callers can spread it or send it as it is; an order that is not in a forming
 * group gives an empty one.
 */
const invitation = (order: Order, call: Call): OrderOperation[] =>
  order.state === 'grouping'
    ? [{ ...link(call, 'share', w('邀请好友', 'Invite friends'), PROGRESS, order.id), main: 1 }]
    : []

/**
 * All three texts are built and the state then picks one. With two places left, a forming group
 * reads "2 more needed"; for the other states the number goes unused.
 */
function groupStatus(group: Group): Words {
  const left = placesLeft(group)
  return {
    forming: w(`拼单中，还差${left}人`, `${left} more needed`),
    succeeded: w('拼单成功', 'Group complete'),
    failed: w('拼单失败', 'Group failed'),
  }[group.state]
}

/** Tells why an order was closed, where its group is the reason. */
function closingTip({ state }: Order, group?: Group): Words | undefined {
  // Both conditions count: an order refunded although its group succeeded gets no tip here.
  if (state === 'refunded' && group?.state === 'failed')
    return w('拼单未满员，款项已退回您的余额', 'The group did not fill up. The money is back in your balance')
  // An order cancelled while its group is still forming was not closed by the group, so it falls
  // through to undefined.
  if (state === 'cancelled' && group && group.state !== 'forming')
    return w('拼单已满或已结束，订单未扣款', 'The group is full or has ended. Nothing was charged')
}

export function groupOrders(groups: Groups): OrderModule {
  /** 0 opens a new group. The create request may name the group again. */
  function wanted(call: Call<'pt_group_id'>, kept: Record<string, unknown> = {}): Group | undefined {
    // The request's own id goes first, and the id kept from checkout is the default. If neither is
    // there, the result is 0 and no group is looked up.
    const id = call.number('pt_group_id', Number(kept.groupId ?? 0))
    return id ? groups.get(id) : undefined
  }

  return {
    name: 'pintuan',
    checkoutAs: 'pintuan',
    payAs: 'pintuan',
    routes: {
      buy: 'app.pt_order/pt_order/pt_start',
      create: 'app.pt_order/pt_order/create',
      list: 'app.pt_user_order/pt_order_info/order_list',
      info: 'app.pt_user_order/pt_order_info/order_info',
    },
    pages: {
      goods: GOODS,
      list: '/pintuan/pages/pt_account/pt_account/order_list',
      detail: '/pintuan/pages/pt_account/pt_account/order_detail',
    },
    tabs: {
      0: anyOrder,
      1: inState('unpaid'),
      2: inState('grouping'),
      3: inState('to ship', 'to receive', 'to review', 'done'),
      4: inState('refunding'),
      5: inState('refunded'),
    },
    price: 'offerPrice',
    memberPrice: false,
    redPacket: 'shopper',
    payMinutes: 30,
    afterPayment: { name: w('查看拼单', 'View group'), url: PROGRESS },

    // The returned id is what `wanted` later reads as `kept.groupId`. 0 stands for no group, so
    // the key is present either way.
    beforeBuy(call, { article }) {
      const group = wanted(call)
      if (group) groups.checkPlace(group, call.user, article)
      return { groupId: group?.id ?? 0 }
    },
    // Checked again because others may have taken the last place since the checkout page was
    // opened. One article is enough to check, so just the first line is read.
    beforeCreate(call, [line], kept) {
      const group = wanted(call, kept)
      if (group) groups.checkPlace(group, call.user, line!.article)
    },
    // Ties the order to the group that was named, without making the buyer a member yet. An order
    // with no named group is left alone, and a new group opens for it once it is paid.
    created(order, call, kept) {
      const group = wanted(call, kept)
      if (group) groups.assign(order, group)
    },
    joinGroup: (order) => groups.join(order),

    operations(order, usual, call, place) {
      // The cart would sell the goods at the price for one.
      const again = link(call, 'again', w('再拼一单', 'Buy again'), GOODS, order.lines[0]!.article.id)
      // Keeps the order and number of the usual buttons. The spread copies a button before marking
      // it as main, so the shared objects in `usual` stay unchanged.
      const all = usual.map((operation): OrderOperation => {
        if (operation.btn === 'repurchase') return again
        return ['pay', 'do_delivery_verify'].includes(operation.btn) ? { ...operation, main: 1 } : operation
      })
      // Lists get the invitation among the buttons; elsewhere it reaches the page through
      // `pt_operations` in the record.
      return place === 'list' ? [...all, ...invitation(order, call)] : all
    },

    // The group fields appear only when the order has a group and is paid, since an unpaid order
    // may be assigned to a group it has not joined. Spreading an undefined tip or a zero `paidAt`
    // adds no fields. The timer counts down for unpaid orders and gets 0 otherwise. The seller's
    // id is added to the base number, so seller 3 gets one that ends in 8103; without a seller the
    // text is empty.
    record(order, call): Partial<GroupOrder> {
      const group = groups.of(order)
      const tip = closingTip(order, group)
      return {
        pay_end_time: undefined,
        status_timer: timeLeft(order.state === 'unpaid' ? order.payBefore - call.mall.now() : 0),
        total_current_price: yuan(order.amounts.total),
        seller_mobile: order.sellerId ? String(SELLER_MOBILES + order.sellerId) : '',
        customer_service: link(call, 'custom_service', w('联系卖家', 'Contact seller'), SERVICE),
        pt_operations: invitation(order, call),
        ...(tip && { status_tip: call.say(tip) }),
        ...(group &&
          order.paidAt && {
            avatars: avatars(call, group),
            success_num: group.size,
            pt_group: { success_num: group.size },
            pt_status: call.say(groupStatus(group)),
          }),
      }
    },
  }
}
