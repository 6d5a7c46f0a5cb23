/*
 * Sets up the shared checkout for takeout orders and adds the choice of an arrival time. The
 * config gives routes, pages and rules as plain data, while the delivery time is live: its list is
 * loaded at each show and on `renew`. Each new list is matched against the choice kept in the
 * page's typed values, and the key of that choice goes into the create request.
 */
import { computed, toRef, watch } from 'vue'
import { useRecord } from '@/components/record/record'
import type { CheckoutConfig } from '@/features/checkout/config'
import type { CheckoutFeature } from '@/features/checkout/feature'
import { keyOf } from '@/features/checkout/gift-cards'
import { type Typed, useTyped } from '@/features/checkout/typed'
import { onShow } from '@/runtime/page'
import { screenChanged } from '@/runtime/stray-taps'
import { buildUrl } from '@/runtime/url'
import { usePage } from '@/shell/page'
import { listOf, toCents, toNumber } from '@/shell/values'
import { useTexts } from '@/texts'

const t = useTexts('to_orderpay.order_confirm')

export const takeoutCheckout: CheckoutConfig = {
  module: 'takeout',
  routes: {
    cart: 'app.to_order/to_cart/cart_list',
    totals: 'app.order/order/count_buy_total',
    vouchers: 'app.to_order/to_order/voucher_list',
    create: 'app.to_order/to_order/create',
  },
  fromLink: 'fields',
  pages: {
    addresses: (id) =>
      buildUrl('/takeout/pages/to_account/consignee/consignee_list', { from: 'order', consignee_id: id }),
    cashier: '/takeout/pages/to_orderpay/orderpay/payment_list',
    done: '/takeout/pages/to_orderpay/orderpay/order_done',
    orders: '/takeout/pages/to_user_order/order_info/order_list',
  },
  lastAddress: 'takeout_consignee',
  badAddress: 'drop',
  noAddress: {},
  vouchers: 'manual',
  points: 'off',
  giftCards: {
    // Undefined lets the card be used. An order with nothing left to pay takes none, and a line
    // takes at most `num` cards of its key: with `num` 2, one used card still allows another, two
    // do not.
    refusal(line, cards, totals) {
      if (toCents(totals?.cart_total.total_current_price) <= 0) return t.can_not_use_gift_voucher
      const used = cards.filter((card) => keyOf(card) === keyOf(line)).length
      return used < toNumber(line.num) ? undefined : t.exchange_num_has_enough
    },
  },
  pickup: true,
  deliveryFee: true,
  memo: { rows: 1, maxlength: 10 },
  texts: t,
}

export type DeliveryTime = NonNullable<Typed['deliveryTime']>

/** When the order is to arrive. Until a time is picked the key is empty, which means as soon as possible. */
export function useDeliveryTime() {
  const page = usePage()
  const times = useRecord({
    route: 'app.to_order/to_cart/time_range',
    params: () => ({ store_id: page.query.store_id }),
    // Names and keys arrive as two lists and are paired by index; a name without a partner gets
    // the empty key.
    pick: ({ data, range }) =>
      listOf(data).map((name, i): DeliveryTime => ({ name, key: listOf(range)[i]?.key ?? '' })),
    quiet: true,
  })
  // The choice itself is kept, not its position: the list moves on as time passes, and its keys may, too.
  const picked = toRef(useTyped(page.self), 'deliveryTime')
  watch(times.data, (offered) => {
    const former = picked.value
    if (!former) return
    // The name is tried before the key. If "12:00" moves from key 3 to key 2, it is found by name
    // and takes the new key without a message. A match by key alone changes the name, and no match
    // clears the choice; both are announced below.
    picked.value =
      offered?.find(({ name }) => name === former.name) ??
      offered?.find(({ key }) => String(key) === String(former.key))
    if (picked.value?.name === former.name) return
    // Nobody has agreed to another time yet.
    screenChanged()
    page.toast(`${t.arrived_time} ${(picked.value ?? offered?.[0])?.name ?? t.at_once}`)
  })
  const feature: CheckoutFeature = {
    fieldsForCreate: () => ({ hope_delivery_at: picked.value?.key ?? '' }),
    renew: () => void times.load(),
  }

  onShow(async () => {
    await page.setAuthPanel()
    void times.load()
  })

  // With nothing picked the first offered time is only displayed; `picked` stays undefined, so the
  // create request still carries the empty key.
  return { ...feature, times, picked, shown: computed(() => picked.value ?? times.data.value?.[0]) }
}

export type DeliveryTimeChoice = ReturnType<typeof useDeliveryTime>
