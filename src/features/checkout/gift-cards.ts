import { computed, ref, shallowRef, toRef } from 'vue'
import { useSubmit } from '@/components/record/submit'
import type { CheckoutLine } from '@/records/checkout'
import { screenChanged } from '@/runtime/stray-taps'
import { isOn, toCents } from '@/shell/values'
import type { CheckoutFeature } from './feature'
import type { CheckoutHost } from './host'
import { linesOf } from './lines'

/** Cards and lines with the same key are of the same goods and specification. */
export const keyOf = ({ goods_id, spec }: Pick<CheckoutLine, 'goods_id' | 'spec'>) => `${goods_id} ${spec}`

/** Codes that each pay for one unit of a line. */
export function useGiftCards(host: CheckoutHost, changed: (added: boolean) => void) {
  const { page, config, t, typed, groups } = host
  const cards = toRef(typed, 'giftCards')
  /** The line that a code is typed for. */
  const line = shallowRef<CheckoutLine>()
  const code = ref('')
  const formOpen = ref(false)
  const listOpen = ref(false)
  const { busy, submit } = useSubmit({ stay: true, holds: 'sheet' })

  // Goods without a specification have `null` there.
  const fields = () => ({
    gift_voucher_ids: JSON.stringify(cards.value, (_, value: unknown) => value ?? null),
  })
  const feature: CheckoutFeature = {
    fieldsForCart: fields,
    fieldsForTotals: fields,
    fieldsForCreate: fields,
    // A card from before a reload may be for goods that are no longer being bought.
    onCart(found): void {
      const bought = found.flatMap(linesOf).map(keyOf)
      cards.value = cards.value.filter((card) => bought.includes(keyOf(card)))
    },
  }

  const refusal =
    config.giftCards?.refusal ??
    ((one: CheckoutLine) => (isOn(one.allow_exchange ?? 1) ? undefined : t.exchange_num_has_enough))

  return {
    ...feature,
    cards,
    code,
    formOpen,
    listOpen,
    busy,
    /** There is a card for every unit. */
    coverAll: computed(() => groups.value.length > 0 && host.units.value <= cards.value.length),

    openForm(wanted: CheckoutLine): void {
      line.value = wanted
      const reason = refusal(wanted, cards.value, host.totals.value)
      if (reason) page.toast(reason)
      else formOpen.value = true
    },

    async add(): Promise<void> {
      const target = line.value
      if (!target) return
      const isAwaited = page.followTap()
      const sent = { exchange_code: code.value.trim(), goods_id: target.goods_id }
      const reply = await submit(() => page.post('app.order/order/gift_exchange_check', sent))
      if (!reply || !isOn(reply.data.exchange_ok) || !isAwaited()) return
      const serial = reply.data.exchange_sn ?? sent.exchange_code
      if (cards.value.some((card) => card.gift_code === serial)) {
        return page.toast(t.exchange_code_has_filled)
      }
      const { goods_id, name, spec, price } = target
      cards.value = [...cards.value, { goods_id, gift_code: serial, gname: name, spec, price }]
      formOpen.value = false
      code.value = ''
      page.toast(t.exchange_ok)
      changed(true)
    },

    remove(index: number): void {
      cards.value = cards.value.filter((_, i) => i !== index)
      // The next card takes the place of this one.
      screenChanged()
      if (!cards.value.length) listOpen.value = false
      changed(false)
    },

    /** Whether the line of the latest card, less one unit, falls below a voucher's limit. */
    leaveLessThan(limit: number): boolean {
      if (!cards.value.length) return false
      const { goods_id: id, price } = line.value ?? cards.value.at(-1)!
      const last = groups.value.flatMap(linesOf).findLast((one) => one.goods_id === id)
      return (last ? toCents(last.total_price) - toCents(price) : 0) < toCents(limit)
    },
  }
}
