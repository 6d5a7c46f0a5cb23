/*
 * Serves the offers that users can claim, the exchange of codes and the page of a single voucher.
 * Lists read the open offers from the shared vouchers store, while claims and exchanges change
 * that same store, so a later list shows the new quantity. Codes have their own offers, kept
 * outside the public lists, which is why the detail route has to look in both places. Amounts are
 * held in cents and divided by 100 for display.
 */
import type { VoucherDetail } from '@/records/coupons'
import { voucherOffer } from '../../catalogue/goods-records'
import { searchGoods } from '../../catalogue/search'
import type { Offer } from '../../catalogue/vouchers'
import type { Context } from '../../context'
import { type Call, refuse, w } from '../../core/mall'
import { yuan } from '../../core/money'
import { paged, picture } from '../../core/wire'
import { iconPicture } from '../../media/pictures'
import { kitchens } from '../takeout/sample-kitchens'
import { offerDates } from './dates'
import type { ExchangeCodes } from './exchange-codes'

/**
 * A limit of 0 means no minimum spend. A limit of 10000 reads "Reach ¥100".
 */
const threshold = ({ limit }: Offer) =>
  limit ? w(`满¥${limit / 100}可用`, `Reach ¥${limit / 100}`) : w('无门槛', 'No threshold')

/**
 * With a limit of 10000 and an amount of 2000 this reads "¥20 off when you spend ¥100".
 */
const condition = ({ limit, amount }: Offer) =>
  limit
    ? w(`满¥${limit / 100}减¥${amount / 100}`, `¥${amount / 100} off when you spend ¥${limit / 100}`)
    : w(`无门槛立减¥${amount / 100}`, `¥${amount / 100} off, no threshold`)

/** Vouchers and red packets on offer: their lists, claims and exchange codes. */
export function offerRoutes({ mall, catalogue, vouchers }: Context, codes: ExchangeCodes): void {
  const open = (kind: Offer['kind']) =>
    [...vouchers.offers.values()].filter((offer) => offer.kind === kind && vouchers.isOpen(offer))

  mall.on('app.coupon/voucher/voucher_list', (call) => {
    // Takeout stores offer their vouchers on their own pages.
    const offers = open('voucher').filter((offer) => !(offer.takeout && offer.sellerId))
    // The order of the keys matters: the worded threshold comes after the spread, so it replaces
    // any reduce_limit in the common record.
    const rows = offers.map((offer) => ({
      ...voucherOffer(call, vouchers, offer),
      reduce_limit: call.say(threshold(offer)),
    }))
    return { data: paged(rows, call.page()) }
  })

  mall.on('app.coupon/red_packet/redpacket_list', (call) => {
    const rows = open('red packet').map((offer) => ({
      id: offer.id,
      name: call.say(offer.name),
      reduce_amount: yuan(offer.amount),
      reduce_limit: offer.limit / 100,
      ...offerDates(offer.begins, offer.ends),
      getted: vouchers.claimedBy(call.userId, offer.id),
      user_limit: offer.userLimit,
      quantity: offer.quantity,
    }))
    return { data: paged(rows, call.page()) }
  })

  mall.on('app.coupon/voucher/voucher_get', (call) => {
    const id = call.number('voucher_id')
    const { offer } = vouchers.claim(call.user, id)
    call.tell('领取成功', 'It is yours')
    // Counted after the claim, so the voucher just given is included: with a userLimit of 1, the
    // first claim already disables the button.
    const reached = vouchers.claimedBy(call.user, id) >= offer.userLimit
    return {
      able_get: !reached && offer.quantity > 0,
      quantity: offer.quantity,
      ...(reached ? { disabled_btn_name: call.say({ zh: '已领取', en: 'Claimed' }) } : {}),
    }
  })

  mall.on('app.coupon/red_packet/redpacket_get', (call) => {
    // The kind is passed along here, unlike in the voucher claim above, since the id comes from a
    // red packet list.
    vouchers.claim(call.user, call.number('red_packet_id'), 'red packet')
    call.tell('领取成功', 'It is yours')
    return {}
  })

  mall.on('app.coupon/voucher/voucher_exchange_check', (call) => {
    // Takes userId, which is 0 for a guest, so a code can be looked at before signing in. Nothing
    // is given or counted down until voucher_exchange, which runs the same check again.
    const { offer } = codes.check(call.userId, call.text('exchange_code'))
    return { able_gexchange: true, id: offer.id, general: offer.takeout ? 2 : 0 }
  })

  mall.on('app.coupon/voucher/voucher_exchange', (call) => {
    codes.exchange(call.user, call.text('exchange_code'), call.number('goods_id'))
    call.tell('兑换成功', 'It is yours')
    return {}
  })

  mall.on('app.coupon/voucher/voucher_data', (call) => {
    const offer = requestedOffer(call)
    // Catches both an unknown id and the id of a red packet, and leaves offer defined for the
    // lines below.
    if (offer?.kind !== 'voucher') refuse('优惠券不存在', 'This coupon does not exist')
    return {
      data: {
        name: call.say(offer.name),
        reduce_amount: yuan(offer.amount),
        reduce_limit_str: call.say(condition(offer)),
        ...offerDates(offer.begins, offer.ends),
        quantity_str: call.say(w(`${offer.quantity} 张`, String(offer.quantity))),
        user_limit_str: call.say(w(`${offer.userLimit} 张`, String(offer.userLimit))),
        getted: vouchers.claimedBy(call.userId, offer.id),
        user_limit: offer.userLimit,
        type: codes.ofOffer(offer.id)?.oneGoods ? 0 : 1,
        ...whereValid(call, offer),
      },
    }
  })

  // Finds the offer behind a detail page, either from the public offers and codes or from what the
  // user holds.
  function requestedOffer(call: Call<'voucher_id' | 'user_voucher_id'>): Offer | undefined {
    const id = call.number('voucher_id')
    if (!call.text('user_voucher_id')) return vouchers.offers.get(id) ?? codes.ofOffer(id)?.offer
    // The held offer can differ from the public one: exchanging a code for one of several goods
    // gives a copy whose articleIds has just the chosen goods. Looking among the user's own
    // holdings also means that another user's id finds nothing.
    return vouchers.heldBy(call.user).find((held) => held.id === call.number('user_voucher_id'))?.offer
  }

  // Takeout vouchers answer with stores, the others with shop goods; general tells the page which
  // list to expect.
  function whereValid(call: Call, offer: Offer): Partial<VoucherDetail> {
    if (offer.takeout) {
      // A takeout offer without a seller is good at every sample kitchen; with one, just the
      // kitchen of that id stays.
      const stores = kitchens.filter(({ id }) => !offer.sellerId || id === offer.sellerId)
      return {
        general: 2,
        store_list: stores.map(({ id, storeId, name, thing }) => ({
          seller_id: id,
          store_id: storeId,
          store_name: call.say(name),
          store_image: picture(call, iconPicture(thing)),
        })),
      }
    }
    const goods = searchGoods(catalogue, { sources: ['shop'], order: 1, voucher: offer })
    return {
      general: 0,
      goods_list: goods.map(({ id, name, image, source }) => ({
        goods_id: id,
        goods_name: call.say(name),
        goods_image: picture(call, image),
        source,
      })),
    }
  }
}
