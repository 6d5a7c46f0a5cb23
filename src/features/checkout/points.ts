/*
 * Sends with the count and the order whether points are used. The shopper's own choice in `typed`
 * goes before the configured default, and a toggle records one and starts a new count.
 */
import { computed, toRef, watch } from 'vue'
import { isOn } from '@/shell/values'
import type { CheckoutFeature } from './feature'
import type { CheckoutHost } from './host'

/** Points that pay a part of the price. */
export function usePoints({ config, typed, totals, refresh }: CheckoutHost, coveredByCards: () => boolean) {
  const selected = computed(() => typed.usesPoints ?? config.points === 'on')
  const offer = toRef(typed, 'pointsOffer')
  // Not immediate, so an offer brought back by a reload stays until the totals change.
  watch(totals, (now) => (offer.value = now?.score_info), { flush: 'sync' })

  // Where gift cards pay for everything there is nothing left for points.
  watch(coveredByCards, (all) => all && (typed.usesPoints = false), { flush: 'sync' })

  const fields = () => ({ score_purchase_selected: selected.value ? 1 : 0 })
  const feature: CheckoutFeature = { fieldsForTotals: fields, fieldsForCreate: fields }

  return {
    ...feature,
    selected,
    offer: computed(() =>
      isOn(offer.value?.score_purchase_show) && !coveredByCards() ? offer.value : undefined,
    ),
    toggle(): void {
      typed.usesPoints = !selected.value
      void refresh()
    },
  }
}
