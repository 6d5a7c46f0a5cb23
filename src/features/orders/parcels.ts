import { computed, ref, shallowRef } from 'vue'
import type { LogisticsPack } from '@/records/orders'
import type { Id } from '@/records/reply'
import { openDialog } from '@/runtime/feedback'
import { usePage } from '@/shell/page'
import { needSections, useTexts } from '@/texts'
import { failureOf, type Failure } from '@/components/record/record'

const t = useTexts('user_order.logistics')

/** Nobody can take back that the goods have come. */
export async function askReceipt(): Promise<boolean> {
  // Other ways to sell have texts of their own, and a dialog keeps those that it opens with.
  if (!(await needSections('user_order'))) return false
  const answer = await openDialog({
    title: t.delivery_verify,
    content: t.do_delivery_verify_comfirm,
    confirmText: t.yes,
    cancelText: t.no,
  })
  return answer !== undefined
}

/** The parcels in which an order travels. */
export function useParcels() {
  const page = usePage()
  const orderId = ref<Id>()
  const failure = shallowRef<Failure>()
  /** Nothing until they have come. */
  const parcels = shallowRef<LogisticsPack[]>()
  const index = ref(0)
  /** From the shopper's word until the mall refuses it or the page leaves. */
  const busy = ref(false)
  const parcel = computed(() => parcels.value?.[index.value])

  async function load(id: Id): Promise<void> {
    orderId.value = id
    parcels.value = undefined
    failure.value = undefined
    index.value = 0
    busy.value = false
    const reply = await page.post('app.user_order/order_handle/logistics', { id })
    if (id !== orderId.value) return
    if (reply.errcode === 0) parcels.value = Object.values(reply.data.data ?? {})
    else failure.value = failureOf(reply)
  }

  async function confirmReceipt(): Promise<void> {
    const { delivery_notice_id, order_goods } = parcel.value!
    if (busy.value || !(await askReceipt()) || busy.value) return
    busy.value = true
    const lines = order_goods.map(({ id }) => [`order_goods_id[${id}]`, id])
    const reply = await page.post(
      'app.user_order/order_handle/do_delivery_verify',
      Number(delivery_notice_id) ? { delivery_notice_id } : Object.fromEntries(lines),
    )
    if (reply.errcode === 0) return page.toast(t.do_verify_success, () => page.back())
    busy.value = false
    page.toast(reply.message)
  }

  return {
    ...{ t, failure, parcels, index, parcel, busy, load, confirmReceipt },
    retry: () => load(orderId.value!),
  }
}

export type Parcels = ReturnType<typeof useParcels>
