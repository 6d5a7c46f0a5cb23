import { reactive, ref, shallowRef } from 'vue'
import { toPackCard } from '@/components/pack/pack-card'
import type { CheckoutTotals, RedPacketResult } from '@/records/checkout'
import type { PackCardInfo } from '@/records/coupons'
import { float2 } from '@/shell/filters'
import { isUnanswered } from '@/shell/http'
import { getCurrency } from '@/shell/session'
import type { CheckoutFeature, CheckoutHost } from './feature'

/** One red packet for the whole order: the first that fits, unless the shopper takes another or none. */
export function useRedPackets({ page, t, status, begin }: CheckoutHost) {
  const cards = shallowRef<PackCardInfo[]>([])
  const used = shallowRef<PackCardInfo>()
  const result = shallowRef<RedPacketResult>()
  const open = ref(false)
  let amount = ''

  const apply = (sn: string) =>
    page.post('app.order/order/pay_new', { payment: '', amount, user_red_packet_sn: sn })

  function lost(message: string): false {
    page.toast(message)
    return false
  }

  function take(card?: PackCardInfo, outcome?: RedPacketResult): void {
    used.value = card
    result.value = outcome
  }

  const feature: CheckoutFeature = {
    fieldsForCreate: () => ({
      redpacket_amount: result.value?.redpack ?? 0,
      redpacket_id: result.value?.redpack_id ?? 0,
    }),

    async onTotals({ cart_total: total }: CheckoutTotals, isLatest): Promise<boolean> {
      amount = total.total_price
      const reply = await page.post('app.order/order/red_packets_new', { amount })
      if (!isLatest()) return false
      if (isUnanswered(reply)) return lost(reply.message)
      const texts = {
        full: t.red_packet_full,
        can_use: t.red_packet_can_use,
        no_limit: t.red_packet_no_limit,
      }
      const found = (reply.data.data ?? []).map((packet) => toPackCard(packet, texts))
      const [first] = found
      const applied = first && (await apply(first.sn!))
      if (!isLatest()) return false
      if (applied && isUnanswered(applied)) return lost(applied.message)
      cards.value = found
      if (applied?.errcode === 0) take(first, applied.data)
      else take()
      if (applied?.errcode) page.toast(applied.message)
      return true
    },
  }

  return reactive({
    ...feature,
    cards,
    used,
    open,
    /** To pay with the red packet; nothing without one. */
    payable: () => result.value?.total_price,
    text: () => (used.value ? `- ${getCurrency()}${float2(used.value.reduce_amount)}` : t.no_select),

    /** Another one, or none. The price follows once the mall agrees. */
    async use(card?: PackCardInfo): Promise<void> {
      if (status.value !== 'ready') return
      if (!card) open.value = false
      const isLatest = begin()
      const reply = await apply(card?.sn ?? '')
      if (!isLatest()) return
      status.value = 'ready'
      if (reply.errcode !== 0) return page.toast(reply.message)
      take(card, card ? reply.data : { ...reply.data, total_price: reply.data.total_current_price })
    },
  })
}
