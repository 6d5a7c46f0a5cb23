import { computed, ref, shallowRef, watch } from 'vue'
import { isPaid, noticeOf } from '@/features/cashier/cashier-machine'
import { storeCashier } from '@/features/cashier/config'
import { totalOf } from '@/features/cashier/use-cashier'
import type { ScoreOffer } from '@/records/checkout'
import { type Id, SIGNED_OUT } from '@/records/reply'
import { onBackPress } from '@/runtime/page'
import { buildUrl } from '@/runtime/url'
import { badReply, isUnanswered } from '@/shell/http'
import { latestOnly } from '@/shell/latest'
import { usePage } from '@/shell/page'
import { SIGN_IN_PAGE } from '@/shell/sign-in'
import { store } from '@/shell/store'
import { isOn, listOf, recordOf, toCents } from '@/shell/values'
import { useTexts } from '@/texts'

const ORDER_LIST_PAGE = '/pages-account/pages/cash_order/order_info/order_list'

/** What the shopper has entered for a payment to a store, and the order that is made of it. */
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
  /** The order of the latest try. With `userId`, this outlasts a session that ends and is begun again. */
  let created: { userId?: Id; terms: string; ids: Id[] } | undefined
  const offers = latestOnly()

  /** Gives the reply; a refusal leaves the offer as it was. */
  async function loadOffer() {
    const isLatest = offers.begin()
    const reply = await page.post('app.cash_order/cash_order/get_score_purchase', { money: amount.value })
    if (isLatest() && reply.errcode === 0) showOffer(recordOf(reply.data.data))
    return reply
  }

  function showOffer(next?: ScoreOffer): void {
    offer.value = isOn(next?.score_purchase_show) ? next : undefined
    if (!offer.value) usesPoints.value = false
  }

  watch([() => toCents(amount.value), userId], ([cents]) => {
    if (userId.value && cents > 0) return void loadOffer()
    offers.drop()
    showOffer()
  })

  function openResult(id: Id): false {
    page.redirectTo(buildUrl(storeCashier.resultPage, { id }))
    return false
  }

  function refuse({ errcode, message }: { errcode: number; message: string }): false {
    if (errcode === SIGNED_OUT) page.toast(t.login_first, () => page.navigateTo(SIGN_IN_PAGE))
    else page.toast(message)
    return false
  }

  const terms = () => JSON.stringify([toCents(amount.value), memo.value, due.value])

  /** The order of an earlier try may have been paid since: by a late notice, or by a charge whose reply was lost. */
  async function isStillUnpaid(
    { ids, terms: earlier }: NonNullable<typeof created>,
    agreed: number,
  ): Promise<boolean> {
    const request = { module: 'cash', is_weixin: false, seller_id, id: ids }
    const quote = await page.post(storeCashier.quoteRoute, request)
    if (quote.errcode === 0) {
      // It would charge more than the button shows. Less may be the store's discount, which a new one would have, too.
      if (toCents(totalOf(quote.data)) > agreed) created = undefined
      return true
    }
    const noticeId = noticeOf(quote.data)
    if (!noticeId) {
      if (isUnanswered(quote) || quote.errcode === SIGNED_OUT) return refuse(quote)
      // The order is closed, so a new one is needed.
      created = undefined
      return earlier !== terms() || refuse(quote)
    }
    const paid = await isPaid(page, noticeId)
    if (paid === undefined) return refuse(quote)
    return paid ? openResult(noticeId) : true
  }

  /** Points may have gone since they were offered, and the mall would then charge more than is shown. */
  async function isOfferValid(agreed: number): Promise<boolean> {
    const reply = await loadOffer()
    if (reply.errcode !== 0) return refuse(reply)
    if (due.value !== agreed) page.toast(t.points_changed)
    return due.value === agreed
  }

  async function findOrCreate(agreed: number): Promise<Id[] | false> {
    if (created?.userId !== userId.value) created = undefined
    if (created && !(await isStillUnpaid(created, agreed))) return false
    if (due.value === agreed && created?.terms === terms()) return created.ids
    if ((due.value !== agreed || usesPoints.value) && !(await isOfferValid(agreed))) return false

    const sent = { userId: userId.value, terms: terms() }
    const reply = await page.post('app.cash_order/cash_order/create', {
      seller_id,
      store_id,
      staff_id,
      amount: amount.value,
      memo: memo.value,
      form_id: '',
      score_purchase_selected: usesPoints.value ? 1 : 0,
    })
    if (reply.errcode !== 0 && !isUnanswered(reply)) return refuse(reply)
    const noticeId = isOn(reply.data.paid) && noticeOf(reply.data)
    if (noticeId) return openResult(noticeId)
    const ids = listOf(reply.data.order_ids)
    if (!ids.length) return showOrders(agreed)
    created = { ...sent, ids }
    // The mall wants money where points were to pay all.
    if (!agreed && (await isOfferValid(agreed))) refuse(badReply())
    return ids
  }

  /** Without a reply the order may exist. If points were to pay all of it, it may even be paid. */
  function showOrders(agreed: number): false {
    page.toast(common.maybe_done)
    if (agreed) page.navigateTo(ORDER_LIST_PAGE)
    else page.redirectTo(ORDER_LIST_PAGE)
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
    busy.value = page.self.gone
    return ids || undefined
  }

  onBackPress(() => busy.value)

  return { amount, memo, offer, usesPoints, due, busy, order }
}
