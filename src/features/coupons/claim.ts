import { ref } from 'vue'
import type { ClaimCounts, ClaimReply } from '@/records/coupons'
import { type Id, SIGNED_OUT } from '@/records/reply'
import type { Sent } from '@/records/routes'
import { onShow } from '@/runtime/page'
import { isUnanswered } from '@/shell/http'
import { usePage } from '@/shell/page'
import { getSignIn, getToken } from '@/shell/session'
import { SIGN_IN_PAGE } from '@/shell/sign-in'
import { toNumber } from '@/shell/values'
import { useTexts } from '@/texts'

export type ClaimRoute =
  | 'app.coupon/voucher/voucher_get'
  | 'app.coupon/red_packet/redpacket_get'
  | 'app.to_seller/voucher/voucher_get'

export interface ClaimOptions {
  /** The mall's vouchers when left out. */
  route?: ClaimRoute
  /** What is sent for an offer; its id as `voucher_id` when left out. */
  params?: (id: Id) => Sent<ClaimRoute>
  /** Shows the claim, by changing the card or by loading again. Further taps are ignored until it is done. */
  claimed: (id: Id, reply: ClaimReply) => unknown
  /** Runs when the message of a successful claim has been read. */
  afterToast?: (id: Id) => void
  /** Loads the offers again after a claim that got no answer, since it may have gone through. */
  reload?: () => unknown
}

export const mayClaim = (offer: ClaimCounts): boolean => toNumber(offer.getted) < toNumber(offer.user_limit)

/** Claims vouchers or red packets, one at a time. A guest is sent to sign in. */
export function useClaim(options: ClaimOptions) {
  const { route = 'app.coupon/voucher/voucher_get', params = (id) => ({ voucher_id: id }) } = options
  const page = usePage()
  const t = useTexts('common.app')
  /** The offer whose claim is on its way. */
  const claiming = ref<Id>()

  async function claim(id: Id | undefined): Promise<void> {
    if (!getToken()) return page.navigateTo(SIGN_IN_PAGE)
    if (id === undefined || claiming.value !== undefined) return
    claiming.value = id
    try {
      const reply = await page.post(route, params(id))
      if (reply.errcode === 0) {
        page.toast(reply.message, () => options.afterToast?.(id))
        await options.claimed(id, reply.data as ClaimReply)
      } else if (isUnanswered(reply)) {
        page.toast(t.maybe_done)
        await options.reload?.()
      } else {
        page.toast(reply.message)
        if (reply.errcode === SIGNED_OUT) page.navigateTo(SIGN_IN_PAGE)
      }
    } finally {
      claiming.value = undefined
    }
  }

  return { claiming, claim }
}

/** Guards a public page with offers and loads them: at first, and again after a sign-in, which changes the counts. */
export function loadOffers(load: () => unknown, { everyShow = false } = {}): void {
  const page = usePage()
  let loadedFor: string | undefined
  onShow(async () => {
    await page.setBasePanel()
    if (!everyShow && loadedFor === getSignIn()) return
    loadedFor = getSignIn()
    load()
  })
}
