import { computed, ref } from 'vue'
import type { SpecItem } from '@/records/goods'
import { buildUrl } from '@/runtime/url'
import { usePage } from '@/shell/page'
import { toNumber } from '@/shell/values'
import { ORDER_CONFIRM, useCartActions } from '../cart-actions'
import type { SpecChoice } from '../sku-choice'
import type { BuyKind, DetailGoods } from './config'

type Choice = Partial<Pick<SpecChoice, 'spec' | 'num'>>

interface BuyingOptions {
  goods: () => DetailGoods | undefined
  kinds: Record<string, BuyKind>
  forPoints?: boolean
  /** False, after telling why, when the goods are not delivered to the place. */
  delivered?: () => boolean
  inCart?: (count: number) => void
  inviteCode?: () => string
  /** A purchase waits for this. */
  ready?: () => Promise<unknown>
  /** The order confirmation did not open. */
  notBought?: () => void
}

/** The specification sheet of a goods page and what follows from it. */
export function useBuying({
  goods,
  kinds,
  forPoints,
  delivered = () => true,
  inCart,
  inviteCode = () => '',
  ready,
  notBought,
}: BuyingOptions) {
  const page = usePage()
  const cart = useCartActions()
  const choosing = ref(false)
  /** The ways to buy that the sheet offers. */
  const offered = ref<string[]>([])
  /** A buy button opened the sheet, so the sheet's own button only says "done". */
  const confirming = ref(false)

  const chosen = ref<SpecItem[]>([])
  /** Nothing until the choice is complete. */
  const num = ref<number>()

  const activeKind = computed(() => kinds[offered.value[0] ?? Object.keys(kinds)[0]!]!)

  /** What the sheet shows for the active way to buy. */
  const sheet = computed(() => {
    const record = goods()
    if (!record || activeKind.value.ownSpec) return undefined
    const { price = 'price', stock = 'quantity', vip = false, cart: toCart } = activeKind.value
    const amounts: Partial<Record<typeof price | typeof stock, string | number>> = record
    return {
      spec: record.spec,
      spec_goods: record.spec_goods,
      priceField: price,
      quantityField: stock,
      supportVipPrice: vip,
      defaultPrice: forPoints ? record.min_score_price : (amounts[price] ?? record.min_price),
      defaultVipPrice: record.min_vip_price,
      defaultQuantity: amounts[stock] ?? record.quantity,
      defaultImage: record.image,
      defaultScore: (!toCart && toNumber(record.score)) || record.min_score,
      forPoints,
      limit: forPoints ? (record.user_limit_per_time ?? 0) : undefined,
    }
  })

  function open(names: string[], toBuy: boolean): void {
    offered.value = names
    confirming.value = toBuy
    choosing.value = true
  }

  /** Without a choice the sheet opens for one. */
  async function buy(name: string, choice?: Choice): Promise<void> {
    const kind = kinds[name]
    const record = goods()
    if (!kind || !record) return
    for (const check of kind.checks ?? ['user', 'area']) {
      if (!(check === 'user' ? cart.signedIn() : delivered())) return
    }
    const key = typeof record.spec === 'object' ? undefined : record.spec
    const wanted = kind.ownSpec ? { spec: key } : choice
    if (!wanted) return open([name], true)
    const isAwaited = page.followTap()

    if (kind.cart) {
      const count = await cart.addToCart(record.id, wanted, { params: kind.cart, ready })
      if (count === undefined) return
      inCart?.(count)
      if (isAwaited()) choosing.value = false
    } else {
      const { path = ORDER_CONFIRM, query } = kind.confirm ?? {}
      const done = await cart.buyNow(record.id, wanted, {
        route: kind.route,
        params: kind.params?.(),
        ready,
        confirm: () => buildUrl(path, query?.(inviteCode())),
      })
      if (done) choosing.value = false
      else notBought?.()
    }
  }

  return {
    choosing,
    offered,
    confirming,
    sheet,
    chosen,
    num,
    isBusy: (name: string) => (kinds[name]?.cart ? cart.addBusy : cart.buyBusy).value,
    buy,
    /** Opens the sheet to look and choose; the ways to buy stand below. */
    choose: (names: string[]) => open(names, false),
  }
}
