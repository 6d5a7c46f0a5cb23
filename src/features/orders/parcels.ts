/*
 * Loads the parcels of one order, exposes the one at `index` and confirms its receipt. `load` sets
 * the order's id that the record's request reads, so it has to come before any other load. A
 * confirmed receipt ends either in `changed` or in leaving the page.
 */
import { computed, ref } from 'vue'
import { useRecord } from '@/components/record/record'
import { useSubmit } from '@/components/record/submit'
import type { Id } from '@/records/reply'
import type { Sent } from '@/records/routes'
import { usePage } from '@/shell/page'
import { isOn, listOf } from '@/shell/values'
import { useTexts } from '@/texts'
import { linesOf } from './lines'
import { askReceipt } from './questions'

const t = useTexts('user_order.logistics')

/**
 * The parcels in which an order travels. A sheet gives `changed`, which hears that a receipt may have been confirmed: its
 * page is left only if the sheet is still open.
 */
export function useParcels(changed?: () => void) {
  const page = usePage()
  let orderId: Id
  const record = useRecord({
    route: 'app.user_order/order_handle/logistics',
    params: () => ({ id: orderId }),
    pick: ({ data }) => listOf(data),
  })
  const { busy, submit, release } = useSubmit({
    lost: {
      async recheck() {
        changed?.()
        return Boolean(await record.load())
      },
    },
  })
  const index = ref(0)
  const parcel = computed(() => record.data.value?.[index.value])

  async function load(id: Id): Promise<void> {
    orderId = id
    // The next order may have fewer parcels than the old position needs.
    index.value = 0
    release()
    await record.load({ clear: true })
  }

  async function confirmReceipt(): Promise<void> {
    // Needs a parcel on show. It is held from before the question, so the request concerns the
    // parcel that was tapped even if `index` moves meanwhile.
    const shown = parcel.value!
    if (busy.value || !(await askReceipt())) return
    const route = 'app.user_order/order_handle/do_delivery_verify'
    const fields: Sent<typeof route> = isOn(shown.delivery_notice_id)
      ? { delivery_notice_id: shown.delivery_notice_id }
      : { order_goods_id: Object.fromEntries(linesOf(shown).map(({ id }) => [id, id])) }
    const isAwaited = page.followTap()
    if (!(await submit(() => page.post(route, fields)))) return
    // Without `changed` this goes back in either case.
    page.toast(t.do_verify_success, () => (changed && !isAwaited() ? changed() : page.back()))
  }

  return { t, record, index, parcel, busy, load, confirmReceipt }
}

export type Parcels = ReturnType<typeof useParcels>
