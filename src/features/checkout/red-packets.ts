import { computed, ref, shallowRef } from 'vue'
import { toPackCard } from '@/components/pack/pack-card'
import type { CheckoutTotals, RedPacketResult } from '@/records/checkout'
import type { PackCardInfo } from '@/records/coupons'
import type { Amount, ApiReply } from '@/records/reply'
import { formatPrice } from '@/shell/filters'
import { badReply, isUnanswered } from '@/shell/http'
import { listOf, toAmount } from '@/shell/values'
import type { CheckoutFeature, OrderFields } from './feature'
import type { CheckoutHost } from './host'

/** One red packet for the whole order: the first that fits, unless the shopper takes another or none. */
export function useRedPackets({ page, t, status, begin, retry, ask }: CheckoutHost) {
  const cards = shallowRef<PackCardInfo[]>([])
  const used = shallowRef<PackCardInfo>()
  const result = shallowRef<RedPacketResult>()
  const sheetOpen = ref(false)
  /** The total before any red packet. */
  let amount: Amount = ''
  /** What the next count applies: a serial, or '' for none. Without it, the first that fits. */
  let wanted: string | undefined

  const apply = (card?: PackCardInfo, post = page.post) =>
    post('app.order/order/pay_new', { payment: '', amount, user_red_packet_sn: card?.sn ?? '' })

  function unanswered(message: string): false {
    page.toast(message)
    return false
  }

  function clear(): void {
    used.value = result.value = undefined
  }

  /** A red packet counts only when the mall has named the price with it. */
  function take(card: PackCardInfo, reply: ApiReply<RedPacketResult>): void {
    if (reply.errcode !== 0) return page.toast(reply.message)
    if (reply.data.total_price === undefined) return page.toast(badReply().message)
    used.value = card
    result.value = reply.data
  }

  const feature: CheckoutFeature = {
    fieldsForCreate: (): OrderFields => ({
      redpacket_amount: result.value?.redpack ?? 0,
      redpacket_id: result.value?.redpack_id ?? 0,
    }),

    async onTotals({ cart_total: total }: CheckoutTotals, isLatest): Promise<boolean> {
      amount = total.total_price
      const reply = await ask('app.order/order/red_packets_new', { amount })
      if (!isLatest()) return false
      if (isUnanswered(reply)) return unanswered(reply.message)
      const texts = {
        full: t.red_packet_full,
        can_use: t.red_packet_can_use,
        no_limit: t.red_packet_no_limit,
      }
      const found = listOf(reply.data.data)
        .filter((packet) => packet.sn)
        .map((packet) => toPackCard(packet, texts))
      const card = wanted === '' ? undefined : (found.find(({ sn }) => sn === wanted) ?? found[0])
      const applied = card && (await apply(card, ask))
      if (!isLatest()) return false
      if (applied && isUnanswered(applied)) return unanswered(applied.message)
      cards.value = found
      wanted = undefined
      clear()
      if (applied) take(card, applied)
      return true
    },

    renew(): unknown {
      wanted ??= used.value?.sn ?? (cards.value.length ? '' : undefined)
      const offers = ask('app.order/order/red_packets_new', { amount })
      return Promise.all([offers, used.value && apply(used.value, ask)])
    },
  }

  return {
    ...feature,
    cards,
    used,
    sheetOpen,
    /** To pay with the red packet; nothing without one. */
    payable: computed(() => result.value?.total_price),
    text: computed(() => (used.value ? `- ${formatPrice(toAmount(used.value.reduce_amount))}` : t.no_select)),

    /** Applies another red packet, or none. The price changes once the mall agrees. */
    async use(card?: PackCardInfo): Promise<void> {
      if (!card) sheetOpen.value = false
      if (status.value !== 'ready') {
        wanted = card?.sn ?? ''
        if (!card) clear()
        return retry()
      }
      const isLatest = begin()
      const reply = await apply(card)
      if (!isLatest()) return
      status.value = 'ready'
      if (card) take(card, reply)
      else if (reply.errcode === 0) clear()
      else page.toast(reply.message)
    },
  }
}
