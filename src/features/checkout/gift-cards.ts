import { computed, reactive, ref, shallowRef } from 'vue'
import type { CheckoutLine } from '@/records/checkout'
import type { GiftCard } from './config'
import type { CheckoutFeature, CheckoutHost } from './feature'

/** Codes that each pay for one unit of a line. */
export function useGiftCards(host: CheckoutHost, changed: (added: boolean) => void) {
  const { page, config, t, groups } = host
  const cards = shallowRef<GiftCard[]>([])
  /** The line that a code is typed for. */
  const line = shallowRef<CheckoutLine>()
  const code = ref('')
  const asking = ref(false)
  const listing = ref(false)
  const busy = ref(false)

  const fields = () => ({ gift_voucher_ids: JSON.stringify(cards.value) })
  const feature: CheckoutFeature = { fieldsForCart: fields, fieldsForTotals: fields, fieldsForCreate: fields }

  const refusal =
    config.giftCards?.refusal ??
    ((one: CheckoutLine) => (Number(one.allow_exchange) === 0 ? t.exchange_num_has_enough : undefined))

  return reactive({
    ...feature,
    ...{ cards, code, asking, listing, busy },
    /** There is a card for every unit. */
    coverAll: computed(() => groups.value.length > 0 && host.units.value <= cards.value.length),

    ask(wanted: CheckoutLine): void {
      line.value = wanted
      const reason = refusal(wanted, cards.value, host.totals.value)
      if (reason) page.toast(reason)
      else asking.value = true
    },

    async add(): Promise<void> {
      const target = line.value
      if (busy.value || !target) return
      busy.value = true
      const sent = { exchange_code: code.value.trim(), goods_id: target.goods_id }
      const reply = await page.post('app.order/order/gift_exchange_check', sent)
      busy.value = false
      if (reply.errcode !== 0) return page.toast(reply.message)
      const { exchange_ok, exchange_sn } = reply.data
      if (!Number(exchange_ok)) return
      if (cards.value.some((card) => card.gift_code === exchange_sn)) {
        return page.toast(t.exchange_code_has_filled)
      }
      const { goods_id, name, spec, price } = target
      cards.value = [...cards.value, { goods_id, gift_code: exchange_sn, gname: name, spec, price }]
      asking.value = false
      code.value = ''
      page.toast(t.exchange_ok)
      changed(true)
    },

    remove(index: number): void {
      cards.value = cards.value.filter((_, i) => i !== index)
      if (!cards.value.length) listing.value = false
      changed(false)
    },

    /** What is left to pay for the goods that the last card was for is less than this. */
    leaveLessThan(limit: number): boolean {
      if (!cards.value.length) return false
      const { goods_id: id, price } = line.value ?? {}
      const lines = groups.value.flatMap((group) => group.items.flatMap((goods) => goods.items))
      const last = lines.findLast((one) => one.goods_id === id)
      return (last ? Number(last.total_price) - Number(price) : 0) < limit
    },
  })
}
