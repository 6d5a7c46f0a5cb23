import { computed, reactive, ref } from 'vue'
import { useSubmit } from '@/components/record/submit'
import type { OrderRecord } from '@/records/orders'
import type { Id } from '@/records/reply'
import { usePage } from '@/shell/page'
import { checkEmail } from '@/shell/validators'
import { isOn } from '@/shell/values'
import { useTexts } from '@/texts'

/**
 * For lists that offer no invoice for a cancelled order. No field marks one, and a mall may send its status in
 * Chinese whatever the language.
 */
export const unlessCancelled = (texts: { cancelled: string }) => (order: OrderRecord) =>
  isOn(order.invoice_status) || !['已取消', texts.cancelled].includes(order.status)

/** Invoices that are requested order by order, each with an e-mail address of its own. */
export function useInvoices(saved: (order: OrderRecord, email: string) => void) {
  const page = usePage()
  const t = useTexts('common.base')
  const drafts = reactive<Record<Id, { open: boolean; email: string }>>({})
  const { busy, submit } = useSubmit({ stay: true })
  const lastSent = ref<Id>()

  async function save(order: OrderRecord): Promise<void> {
    const email = drafts[order.id]?.email.trim() ?? ''
    if (busy.value) return
    if (!checkEmail(email)) return page.toast(t.please_input_right_email)
    lastSent.value = order.id
    const fields = { id: order.id, email, invoice_status: 1 }
    if (!(await submit(() => page.post('app.user_order/order_handle/save_note', fields)))) return
    saved(order, email)
    delete drafts[order.id]
  }

  return {
    drafts,
    /** The id of the order whose address is being saved. */
    saving: computed(() => (busy.value ? lastSent.value : undefined)),
    save,
    toggle(order: OrderRecord): void {
      const { open = false, email = order.email ?? '' } = drafts[order.id] ?? {}
      drafts[order.id] = { open: !open, email }
    },
  }
}

export type Invoices = ReturnType<typeof useInvoices>
