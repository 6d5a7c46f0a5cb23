import { computed, ref, shallowRef, watch } from 'vue'
import { noticeOf } from '@/features/cashier/cashier-machine'
import { storeCashier } from '@/features/cashier/config'
import type { ScoreOffer } from '@/records/checkout'
import type { Id } from '@/records/reply'
import { onBackPress } from '@/runtime/page'
import { buildUrl } from '@/runtime/url'
import { SIGN_IN_PAGE } from '@/shell/guards'
import { badReply, isUnanswered } from '@/shell/http'
import { usePage } from '@/shell/page'
import { store } from '@/shell/store'
import { isOn, listOf, recordOf, toCents, toNumber } from '@/shell/values'
import { useTexts } from '@/texts'

const ORDER_LIST_PAGE = '/pages-account/pages/cash_order/order_info/order_list'

/** What the shopper has entered for a payment to a store, and the one order that is made of it. */
export function useStorePayment() {
  const page = usePage()
  const t = useTexts('cash_order.cash_order_confirm')
  const common = useTexts('common.app')
  const { store_id = 0, seller_id = 0, staff_id = 0 } = page.query

  const amount = ref('')
  const memo = ref('')
  const offer = shallowRef<ScoreOffer>()
  const usesPoints = ref(false)
  /** An order is being made, or the page has left. */
  const busy = ref(false)
  /** In cents. */
  const due = computed(() =>
    Math.max(0, toCents(amount.value) - (usesPoints.value ? toCents(offer.value?.score_purchase_money) : 0)),
  )
  const userId = computed(() => store.userInfo?.id)
  /**
   * With `userId`, this outlasts a session that ends and is begun again. It has no `terms` once it has been
   * given up.
   */
  let created: { userId?: Id; terms?: string; ids: Id[]; holdsPoints: boolean } | undefined
  let releasing: Promise<boolean> | undefined
  /** The user's points before a request that may have paid with them and got no answer. */
  let unanswered: { userId?: Id; points: number } | undefined
  let latestOffer = 0

  /** Gives the reply; a refusal leaves the offer as it was. */
  async function loadOffer() {
    const mine = ++latestOffer
    const reply = await page.post('app.cash_order/cash_order/get_score_purchase', { money: sentAmount() })
    if (mine === latestOffer && reply.errcode === 0) showOffer(recordOf(reply.data.data))
    return reply
  }

  function showOffer(next?: ScoreOffer): void {
    offer.value = isOn(next?.score_purchase_show) ? next : undefined
    if (!offer.value) usesPoints.value = false
  }

  watch([() => toCents(amount.value), userId], async ([cents]) => {
    const mine = ++latestOffer
    if (!userId.value || cents <= 0) return showOffer()
    if (created?.holdsPoints && created.userId === userId.value && !(await releasePoints())) return
    if (mine === latestOffer) void loadOffer()
  })

  const sentAmount = () => amount.value.replace(/\.$/, '')

  function openResult(id: Id): false {
    page.redirectTo(buildUrl(storeCashier.resultPage, { id }))
    return false
  }

  function refuse({ errcode, message }: { errcode: number; message: string }): false {
    if (errcode === 60001) page.toast(t.login_first, () => page.navigateTo(SIGN_IN_PAGE))
    else page.toast(message)
    return false
  }

  /** The order of an earlier try may have been paid since: by a provider, or by a charge whose reply was lost. */
  async function isStillUnpaid({ ids, terms }: { ids: Id[]; terms?: string }): Promise<boolean> {
    const request = { module: 'cash', is_weixin: false, seller_id, id: ids }
    const quote = await page.post(storeCashier.quoteRoute, request)
    if (quote.errcode === 0) return true
    const noticeId = noticeOf(quote.data)
    if (!noticeId) {
      if (isUnanswered(quote) || quote.errcode === 60001) return refuse(quote)
      // The order is closed, so a new one is needed. That is no news if it was given up here.
      created = undefined
      return !terms || refuse(quote)
    }
    const done = await page.post('app.order/order/payment_done', { payment_notice_id: noticeId })
    if (done.errcode !== 0) return refuse(done)
    return isOn(done.data.status) ? openResult(noticeId) : true
  }

  /** Deletes the unpaid order of an earlier try, so that its points can pay for the next. False to try later. */
  function releasePoints(): Promise<boolean> {
    async function release(earlier: NonNullable<typeof created>): Promise<boolean> {
      earlier.terms = undefined
      if (!(await isStillUnpaid(earlier))) return false
      if (!created) return true
      const ids = Object.fromEntries(earlier.ids.map((id) => [`id[${id}]`, id]))
      const reply = await page.post('app.cash_order/cash_order/order_delete', ids)
      // After a refusal the mall keeps the points, and its offer shows what is left.
      earlier.holdsPoints = isUnanswered(reply)
      return !earlier.holdsPoints || refuse(reply)
    }
    return (releasing ??= release(created!).finally(() => (releasing = undefined)))
  }

  /** Points may have gone since they were offered, and the mall would then charge more than is shown. */
  async function isOfferValid(agreed: number): Promise<boolean> {
    const reply = await loadOffer()
    if (reply.errcode !== 0) return refuse(reply)
    if (unanswered && toNumber(reply.data.data?.user_score) < unanswered.points) {
      page.toast(common.maybe_done)
      page.redirectTo(ORDER_LIST_PAGE)
      return false
    }
    if (due.value !== agreed) page.toast(t.points_changed)
    return due.value === agreed
  }

  async function findOrCreate(agreed: number): Promise<Id[] | false> {
    if (created?.userId !== userId.value) created = undefined
    if (unanswered?.userId !== userId.value) unanswered = undefined
    const terms = () => JSON.stringify([toCents(amount.value), memo.value, due.value])
    const isSame = () => created?.terms === terms() && due.value === agreed
    if (created && !(await (created.holdsPoints && !isSame() ? releasePoints() : isStillUnpaid(created))))
      return false
    if (created && isSame()) return created.ids
    if ((due.value !== agreed || usesPoints.value || unanswered) && !(await isOfferValid(agreed)))
      return false

    const sent = { userId: userId.value, terms: terms(), holdsPoints: usesPoints.value }
    const points = toNumber(offer.value?.user_score)
    const reply = await page.post('app.cash_order/cash_order/create', {
      seller_id,
      store_id,
      staff_id,
      amount: sentAmount(),
      memo: memo.value,
      form_id: '',
      score_purchase_selected: usesPoints.value ? 1 : 0,
    })
    if (reply.errcode !== 0 && !isUnanswered(reply)) return refuse(reply)
    const noticeId = isOn(reply.data.paid) && noticeOf(reply.data)
    if (noticeId) return openResult(noticeId)
    const ids = listOf(reply.data.order_ids)
    if (ids.length) {
      created = { ...sent, ids }
      // The mall wants money where points were to pay all.
      if (!agreed && (await isOfferValid(agreed))) refuse(badReply())
      return ids
    }
    // Unless points pay all of it, an order that nobody knows of only stays unpaid.
    if (agreed) return refuse(reply.errcode ? reply : badReply())
    unanswered = { userId: sent.userId, points }
    if (await isOfferValid(agreed)) page.toast(common.maybe_done)
    return false
  }

  /**
   * The order to charge `agreed` cents for: that of an earlier try while nothing has changed, else a new one.
   * Gives nothing when it is paid already or cannot be had; the shopper has been told then.
   */
  async function order(agreed: number): Promise<Id[] | undefined> {
    if (busy.value) return undefined
    busy.value = true
    const ids = await findOrCreate(agreed)
    busy.value = page.page.gone
    return ids || undefined
  }

  onBackPress(() => busy.value)

  return { amount, memo, offer, usesPoints, due, busy, order }
}
