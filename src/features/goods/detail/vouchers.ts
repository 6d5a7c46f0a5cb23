/*
 * Turns the voucher offers of some goods into cards and sends the claims made on them. The offers
 * are read through a getter and never changed here; `getVoucher` stores the mall's answer under
 * the voucher's id, and the computed `cards` lay it over the offer, so a claim repaints its card
 * without new offers.
 */
import { computed, ref } from 'vue'
import { toPackCard } from '@/components/pack/pack-card'
import { useSubmit } from '@/components/record/submit'
import type { PackCardInfo, VoucherOffer } from '@/records/coupons'
import { SIGN_IN_PAGE } from '@/shell/guards'
import { usePage } from '@/shell/page'
import { getToken } from '@/shell/session'
import { isOn, listOf, toNumber } from '@/shell/values'
import type { DetailTexts } from './config'

/** The vouchers that goods come with, as cards to claim. */
export function useVouchers(goodsId: string, offers: () => VoucherOffer[] | undefined, t: DetailTexts) {
  const page = usePage()
  /** The replies to claims, which are newer than the offers. */
  const claims = ref<Record<string, { left?: number | string; over: string }>>({})
  const { submit } = useSubmit({
    stay: true,
    refused(reply) {
      page.toast(reply.message)
      if (reply.errcode === 60001) page.navigateTo(SIGN_IN_PAGE)
      return true
    },
  })

  const cards = computed(() =>
    listOf(offers()).map((offer) => {
      // An empty `over` from a claim still beats the offer's `is_get`, since `??` skips only null
      // and undefined. With 10 offered and 9 left in the reply, the card shows 9.
      const claim = claims.value[offer.id]
      const over = claim?.over ?? (isOn(offer.is_get) ? t.is_get : '')
      return toPackCard(offer, t, {
        quantity: toNumber(claim?.left ?? offer.quantity),
        button: over ? { status: 0, txt: over } : { status: 1, txt: t.get },
      })
    }),
  )

  async function getVoucher({ id }: PackCardInfo): Promise<void> {
    if (!getToken()) return page.navigateTo(SIGN_IN_PAGE)
    if (id === undefined) return
    const reply = await submit(() =>
      page.post('app.coupon/voucher/voucher_get', { voucher_id: id, goods_id: goodsId }),
    )
    if (!reply) return
    page.toast(reply.message)
    const { able_get, disabled_btn_name, quantity } = reply.data
    // `||` replaces an empty button name too: an empty `over` would show the voucher as still
    // claimable.
    claims.value[id] = { left: quantity, over: isOn(able_get) ? '' : disabled_btn_name || t.get_done }
  }

  return { cards, getVoucher }
}
