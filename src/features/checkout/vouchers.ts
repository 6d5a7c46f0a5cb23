import { reactive, ref, shallowReactive } from 'vue'
import { toPackCard } from '@/components/pack/pack-card'
import type { CheckoutCart, CheckoutTotals, UsableVoucher } from '@/records/checkout'
import type { PackCardInfo } from '@/records/coupons'
import type { Id } from '@/records/reply'
import { float2 } from '@/shell/filters'
import { getCurrency } from '@/shell/session'
import { fill } from '@/texts'
import type { CheckoutFeature, CheckoutHost } from './feature'

/** Where a voucher counts: for all that a seller sells, or for some goods. */
type Kind = 'seller' | 'goods'
const place = (kind: Kind, id: Id) => `${kind}/${id}`

interface VoucherPlace {
  has_voucher: unknown
  voucher_count: number
  default_voucher?: UsableVoucher
  voucher_list?: UsableVoucher[]
}

/** One voucher for each seller and each kind of goods. The mall decides what it takes off. */
export function useVouchers(host: CheckoutHost, tooLittle: (limit: number) => boolean = () => false) {
  const { page, config, t } = host
  const cards = shallowReactive(new Map<string, PackCardInfo[]>())
  /** Place -> serial, in the order of choosing. */
  const chosen = reactive(new Map<string, string>())
  const amounts = ref(new Map<string, number>())
  const sheet = reactive({ open: false, at: '' })

  function keep(at: string, vouchers: UsableVoucher[]): PackCardInfo[] {
    const texts = { full: t.voucher_full, can_use: t.voucher_can_use, no_limit: t.voucher_no_limit }
    const kept = vouchers.map((voucher) => toPackCard(voucher, texts))
    cards.set(at, kept)
    return kept
  }

  function choose(at: string, sn?: string): void {
    chosen.delete(at)
    if (sn) chosen.set(at, sn)
  }

  function propose(at: string, { default_voucher: best, voucher_list: list = [] }: VoucherPlace): void {
    if (!best?.sn) return
    keep(at, list)
    choose(at, best.sn)
  }

  const feature: CheckoutFeature = {
    fieldsForTotals: () => ({ user_voucher_sn: [...chosen.values()] }),
    fieldsForCreate: () => ({ user_voucher_sn: [...chosen.values()] }),

    onCart({ data }: CheckoutCart): void {
      if (config.vouchers !== 'proposed') return
      for (const group of data) {
        propose(place('seller', group.seller_id), group)
        for (const goods of group.items) propose(place('goods', goods.goods_id), goods)
      }
    },

    onTotals({ cart_total: total }: CheckoutTotals): void {
      const taken = new Map<string, number>()
      for (const { type, seller_id, goods_id, voucher_sn, voucher_price } of total.voucher_info ?? []) {
        const at = place(type, type === 'seller' ? seller_id : goods_id)
        if (Number(voucher_price) > 0) taken.set(at, Number(voucher_price))
        else if ((type === 'seller' || config.dropUnusedVouchers) && chosen.get(at) === voucher_sn)
          chosen.delete(at)
      }
      amounts.value = taken
    },
  }

  return {
    ...feature,
    sheet,
    cards: () => cards.get(sheet.at) ?? [],
    used: () => chosen.get(sheet.at),

    /** At the right of a voucher row: what is taken off, or what there is to choose from. */
    text(kind: Kind, id: Id, { voucher_count }: VoucherPlace): string {
      const amount = amounts.value.get(place(kind, id))
      if (amount) return `- ${getCurrency()}${float2(amount)}`
      return config.vouchers === 'proposed' ? fill(t.voucher_count, { count: voucher_count }) : t.no_select
    },

    async open(kind: Kind, id: Id): Promise<void> {
      const at = place(kind, id)
      if (!cards.has(at)) {
        const where = kind === 'seller' ? { seller_id: id } : { goods_id: id }
        const reply = await page.post(config.routes.vouchers, { ...host.fieldsForCart(), ...where })
        if (reply.errcode !== 0) return page.toast(reply.message)
        const kept = keep(at, reply.data.data ?? [])
        if (kind === 'seller' && kept.length === 1 && tooLittle(kept[0]!.limit ?? 0)) {
          cards.delete(at)
          return page.toast(t.reduce_limit_not_enough)
        }
      }
      Object.assign(sheet, { open: true, at })
    },

    use(sn?: string): void {
      sheet.open = false
      if (!sn && !chosen.has(sheet.at)) return
      choose(sheet.at, sn)
      void host.refresh()
    },

    /** Gift cards change what vouchers are good for. */
    askAgain(drop = false): void {
      cards.clear()
      if (drop) chosen.clear()
    },
  }
}
