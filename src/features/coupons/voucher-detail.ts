/*
 * Reads from the page's query whether the voucher is to be exchanged, is already held or can be
 * claimed, and loads its record to match. A claim runs through `useClaim`, which loads the record
 * again after a success or a missing answer. An exchange runs through `useSubmit` and sets
 * `exchanged` instead, without a reload.
 */
import { computed, ref } from 'vue'
import { askFor } from '@/components/record/missing'
import { useRecord } from '@/components/record/record'
import { useSubmit } from '@/components/record/submit'
import { type Id, SIGNED_OUT } from '@/records/reply'
import { isUnanswered } from '@/shell/http'
import { usePage } from '@/shell/page'
import { getToken } from '@/shell/session'
import { SIGN_IN_PAGE } from '@/shell/sign-in'
import { isOn, recordOf } from '@/shell/values'
import { useTexts } from '@/texts'
import { loadOffers, useClaim } from './claim'

/** One voucher: on offer (`id`), held by the user (`id2` too), or to be had for an `exchange_code`. */
export function useVoucherDetail() {
  const page = usePage()
  const t = useTexts('voucher.voucher_detail')
  const common = useTexts('common.app')
  const { id, id2 = '', able_gexchange, exchange_code, general } = page.query
  // Exchange comes first: with both `able_gexchange` and `id2` in the query, the mode is still
  // 'exchange'.
  const mode = able_gexchange ? 'exchange' : id2 ? 'held' : 'claim'

  const record = useRecord({
    route: 'app.coupon/voucher/voucher_data',
    params: () => ({ voucher_id: id, user_voucher_id: id2 }),
    pick: (data) => recordOf(data.data),
  })
  const reload = () => record.load()
  loadOffers(reload)

  const { claiming, claim } = useClaim({ claimed: reload, reload })

  // Computed because `type` arrives with the record. `general` has to be the text '0', so a query
  // without it asks for no goods.
  const needsGoods = computed(() => mode === 'exchange' && general === '0' && !isOn(record.data.value?.type))
  const chosenGoods = ref<Id>()
  const exchanged = ref(false)
  const { busy: exchanging, submit } = useSubmit({
    stay: true,
    // Without an answer the exchange may still have gone through, so the text says that instead of
    // reporting a failure.
    refused(reply) {
      page.toast(isUnanswered(reply) ? common.maybe_done : reply.message)
      if (reply.errcode === SIGNED_OUT) page.navigateTo(SIGN_IN_PAGE)
      return true
    },
  })

  async function exchange(): Promise<void> {
    if (!getToken()) return page.navigateTo(SIGN_IN_PAGE)
    if (needsGoods.value && chosenGoods.value === undefined)
      return askFor(page, 'goods', t.must_choose_one_goods)
    // 0 stands for no goods; the check above lets it through only when `needsGoods` is false.
    const params = { exchange_code, goods_id: chosenGoods.value ?? 0 }
    const reply = await submit(() => page.post('app.coupon/voucher/voucher_exchange', params))
    if (!reply) return
    exchanged.value = true
    // Whoever has gone on is not led away on coming back.
    if (page.isTop())
      page.toast(reply.message, () => page.navigateTo('/pages-account/pages/account/voucher/voucher'))
  }

  return {
    mode,
    record,
    claiming,
    claim: () => claim(id),
    needsGoods,
    chosenGoods,
    exchanging,
    exchanged,
    exchange,
  }
}
