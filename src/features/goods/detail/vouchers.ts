import { computed, ref } from 'vue'
import { toPackCard } from '@/components/pack/pack-card'
import type { PackCardInfo, VoucherOffer } from '@/records/coupons'
import { SIGN_IN_PAGE } from '@/shell/guards'
import { usePage } from '@/shell/page'
import { getToken } from '@/shell/session'
import type { DetailTexts } from './config'

/** The vouchers that goods come with, as cards to claim. */
export function useVouchers(goodsId: string, offers: () => VoucherOffer[] | undefined, t: DetailTexts) {
  const page = usePage()
  /** What the mall answered to claims: the offers themselves are as old as the page. */
  const claims = ref<Record<string, { left: number; over: string }>>({})
  let busy = false

  const cards = computed(() =>
    (offers() ?? []).map((offer) => {
      const claim = claims.value[offer.id]
      const over = claim?.over ?? (offer.is_get ? t.is_get : '')
      return toPackCard(offer, t, {
        quantity: claim?.left ?? offer.quantity,
        button: over ? { status: 0, txt: over } : { status: 1, txt: t.get },
      })
    }),
  )

  async function getVoucher({ id }: PackCardInfo): Promise<void> {
    if (!getToken()) return page.navigateTo(SIGN_IN_PAGE)
    if (busy || id === undefined) return
    busy = true
    const reply = await page.post('app.coupon/voucher/voucher_get', { voucher_id: id, goods_id: goodsId })
    busy = false
    page.toast(reply.message)
    if (reply.errcode === 60001) return page.navigateTo(SIGN_IN_PAGE)
    if (reply.errcode !== 0) return
    const { able_get, disabled_btn_name, quantity } = reply.data
    claims.value[id] = { left: quantity, over: able_get ? '' : disabled_btn_name || t.get_done }
  }

  return { cards, getVoucher }
}
