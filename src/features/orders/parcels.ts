import { computed, ref } from 'vue'
import { useRecord } from '@/components/record/record'
import { useSubmit } from '@/components/record/submit'
import type { Id } from '@/records/reply'
import { openDialog } from '@/runtime/feedback'
import { usePage } from '@/shell/page'
import { isOn, listOf } from '@/shell/values'
import { needSections, useTexts } from '@/texts'
import { linesOf } from './lines'

const t = useTexts('user_order.logistics')

/** Confirming a receipt cannot be undone, so the shopper is asked first. */
export async function askReceipt(): Promise<boolean> {
  // The pages of other modules have not loaded these texts.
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
  let orderId: Id
  const record = useRecord({
    route: 'app.user_order/order_handle/logistics',
    params: () => ({ id: orderId }),
    pick: ({ data }) => listOf(data),
  })
  const { busy, submit, release } = useSubmit()
  const index = ref(0)
  const parcel = computed(() => record.data.value?.[index.value])

  async function load(id: Id): Promise<void> {
    orderId = id
    index.value = 0
    release()
    await record.load({ clear: true })
  }

  async function confirmReceipt(): Promise<void> {
    const shown = parcel.value!
    if (busy.value || !(await askReceipt())) return
    const fields = isOn(shown.delivery_notice_id)
      ? { delivery_notice_id: shown.delivery_notice_id }
      : Object.fromEntries(linesOf(shown).map(({ id }) => [`order_goods_id[${id}]`, id]))
    if (await submit(() => page.post('app.user_order/order_handle/do_delivery_verify', fields))) {
      page.toast(t.do_verify_success, () => page.back())
    }
  }

  return { t, record, index, parcel, busy, load, confirmReceipt }
}

export type Parcels = ReturnType<typeof useParcels>
