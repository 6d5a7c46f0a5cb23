import { computed, ref } from 'vue'
import { toPackCard, type LimitTexts } from '@/components/pack/pack-card'
import type { PackCardInfo, VoucherOffer } from '@/records/coupons'
import type { Sent } from '@/records/routes'
import { isOn, listOf, toNumber } from '@/shell/values'
import { useClaim } from './claim'

interface ShopVoucherTexts extends LimitTexts {
  get: string
  /** The user had claimed it before. */
  is_get: string
  /** No more can be claimed after this one. */
  get_done: string
}

/** The vouchers that goods or a seller come with, as cards to claim. `params` go with every claim. */
export function useShopVouchers(
  offers: () => VoucherOffer[] | undefined,
  t: ShopVoucherTexts,
  params?: Sent<'app.coupon/voucher/voucher_get'>,
) {
  /** The replies to claims, which are newer than the offers. */
  const claims = ref<Record<string, { left?: number | string; over: string }>>({})
  const { claiming, claim } = useClaim({
    params: (id) => ({ voucher_id: id, ...params }),
    claimed(id, { able_get, disabled_btn_name, quantity }) {
      claims.value[id] = { left: quantity, over: isOn(able_get) ? '' : disabled_btn_name || t.get_done }
    },
  })

  const cards = computed(() =>
    listOf(offers()).map((offer) => {
      const claimed = claims.value[offer.id]
      const over = claimed?.over ?? (isOn(offer.is_get) ? t.is_get : '')
      return toPackCard(offer, t, {
        quantity: toNumber(claimed?.left ?? offer.quantity),
        button: over ? { status: 0, txt: over } : { status: 1, txt: t.get },
      })
    }),
  )

  return { cards, claiming, getVoucher: (card: PackCardInfo) => claim(card.id) }
}
