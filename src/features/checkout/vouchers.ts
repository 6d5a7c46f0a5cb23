import { computed, reactive, ref, shallowReactive } from 'vue'
import { toPackCard } from '@/components/pack/pack-card'
import type { CheckoutTotals, UsableVoucher, VoucherChoice } from '@/records/checkout'
import type { PackCardInfo } from '@/records/coupons'
import type { Id } from '@/records/reply'
import { formatPrice } from '@/shell/filters'
import { fromCents, isOn, listOf, toCents, toNumber } from '@/shell/values'
import { fill } from '@/texts'
import type { CheckoutFeature } from './feature'
import type { CheckoutHost } from './host'

/** Where a voucher counts: for all that a seller sells, or for some goods. */
type Kind = 'seller' | 'goods'
const place = (kind: Kind, id: Id) => `${kind}/${id}`

/** One voucher for each seller and each kind of goods. The mall decides what it takes off. */
export function useVouchers(host: CheckoutHost, isBelowLimit: (limit: number) => boolean = () => false) {
  const { page, config, t, typed } = host
  const cards = shallowReactive(new Map<string, PackCardInfo[]>())
  /** Place -> serial, in the order of choosing. */
  const chosen = reactive(new Map<string, string>())
  /** Place -> the cents that its voucher takes off. */
  const amounts = ref(new Map<string, number>())
  /** The choices from before a reload, until the first cart has come. */
  let restored = { ...typed.vouchers }
  /** The mall may refuse to count with one that is gone: true from a refusal to the next price. */
  let inDoubt = false
  const sheetOpen = ref(false)
  const sheetPlace = ref('')

  function cache(at: string, vouchers: UsableVoucher[]): PackCardInfo[] {
    const texts = { full: t.voucher_full, can_use: t.voucher_can_use, no_limit: t.voucher_no_limit }
    const list = vouchers.map((voucher) => toPackCard(voucher, texts))
    cards.set(at, list)
    return list
  }

  function choose(at: string, sn?: string): void {
    // One that is good in several places counts where it was chosen last.
    for (const [other, one] of chosen) if (String(one) === String(sn)) choose(other)
    chosen.delete(at)
    if (sn) chosen.set(at, sn)
    typed.vouchers[at] = sn ?? ''
  }

  function preselect(at: string, choice: VoucherChoice): void {
    const { default_voucher: best, voucher_list } = choice
    const list = listOf(voucher_list)
    const former = restored[at]
    // The carts of services and takeout tell only whether there are vouchers, not which.
    const isOffered = voucher_list
      ? list.some(({ sn }) => String(sn) === String(former))
      : isOn(choice.has_voucher)
    if (former === '' || (former && isOffered)) return choose(at, former)
    // Without a row nobody could let go of it.
    if (inDoubt && !isOn(choice.has_voucher) && chosen.has(at)) choose(at)
    if (config.vouchers !== 'preselected' || !best?.sn) return
    if (list.length) cache(at, list)
    choose(at, best.sn)
  }

  const fields = () => ({ user_voucher_sn: [...chosen.values()] })
  const feature: CheckoutFeature = {
    fieldsForTotals: fields,
    fieldsForCreate: fields,

    onCart(groups): void {
      const places = groups.flatMap(({ seller_id, items }) => [
        place('seller', seller_id),
        ...items.map((goods) => place('goods', goods.goods_id)),
      ])
      for (const at of [...chosen.keys()]) if (!places.includes(at)) chosen.delete(at)
      for (const group of groups) {
        preselect(place('seller', group.seller_id), group)
        for (const goods of group.items) preselect(place('goods', goods.goods_id), goods)
      }
      restored = {}
    },

    onTotals({ cart_total: total }: CheckoutTotals): void {
      const listed = listOf(total.voucher_info)
      const taking = listed.filter(({ voucher_price }) => toCents(voucher_price) > 0)
      amounts.value = new Map(
        taking.map(({ type, seller_id, goods_id, voucher_price }) => [
          place(type, type === 'seller' ? seller_id : goods_id),
          toCents(voucher_price),
        ]),
      )
      // Sent on, one that takes nothing off could have each order refused. One that is not listed may still count.
      for (const [at, sn] of chosen) {
        const isIn = (some: typeof listed) => some.some((one) => String(one.voucher_sn) === String(sn))
        if (!amounts.value.has(at) && !isIn(taking) && (inDoubt || isIn(listed))) choose(at)
      }
      inDoubt = false
    },

    renew(afterRefusal): void {
      cards.clear()
      inDoubt = afterRefusal
    },
  }

  return {
    ...feature,
    sheetOpen,
    cards: computed(() => cards.get(sheetPlace.value) ?? []),
    used: computed(() => chosen.get(sheetPlace.value)),

    /** At the right of a voucher row: what is taken off, or what there is to choose from. */
    text(kind: Kind, id: Id, { voucher_count }: VoucherChoice): string {
      const amount = amounts.value.get(place(kind, id))
      if (amount) return `- ${formatPrice(fromCents(amount))}`
      return config.vouchers === 'preselected'
        ? fill(t.voucher_count, { count: toNumber(voucher_count) })
        : t.no_select
    },

    async open(kind: Kind, id: Id): Promise<void> {
      const at = place(kind, id)
      if (!cards.has(at)) {
        const where = kind === 'seller' ? { seller_id: id } : { goods_id: id }
        const isAwaited = page.followTap()
        const reply = await page.post(config.routes.vouchers, { ...host.fields('fieldsForCart'), ...where })
        if (!isAwaited()) return
        if (reply.errcode !== 0) return page.toast(reply.message)
        const list = cache(at, listOf(reply.data.data))
        if (kind === 'seller' && list.length === 1 && isBelowLimit(list[0]!.limit ?? 0)) {
          cards.delete(at)
          return page.toast(t.reduce_limit_not_enough)
        }
      }
      sheetPlace.value = at
      sheetOpen.value = true
    },

    use(sn?: string): void {
      sheetOpen.value = false
      if (!sn && !chosen.has(sheetPlace.value)) return
      choose(sheetPlace.value, sn)
      void host.refresh()
    },

    /** Gift cards change which vouchers are usable. `drop` also drops the chosen ones. */
    clearCache(drop = false): void {
      cards.clear()
      if (drop) for (const at of [...chosen.keys()]) choose(at)
    },
  }
}
