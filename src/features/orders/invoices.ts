import { reactive, ref } from 'vue'
import type { OrderRecord } from '@/records/orders'
import type { Id } from '@/records/reply'
import { usePage } from '@/shell/page'
import { checkEmail } from '@/shell/validators'
import { useTexts } from '@/texts'

/** The mall tells the state of an order in words alone. */
const cancelled = ['已取消', 'Cancelled']

/** Invoices that are asked for order by order, each with an e-mail address of its own. */
export function useInvoices(saved: (order: OrderRecord, email: string) => void) {
  const page = usePage()
  const t = useTexts('common.base')
  const drafts = reactive<Record<Id, { open: boolean; email: string }>>({})
  const saving = ref<Id>()

  async function save(order: OrderRecord): Promise<void> {
    const email = drafts[order.id]?.email.trim() ?? ''
    if (saving.value) return
    if (!checkEmail(email)) return page.toast(t.please_input_right_email)
    saving.value = order.id
    const reply = await page.post('app.user_order/order_handle/save_note', {
      id: order.id,
      email,
      invoice_status: 1,
    })
    saving.value = undefined
    if (reply.errcode !== 0) return page.toast(reply.message)
    saved(order, email)
    delete drafts[order.id]
  }

  return {
    ...{ drafts, saving, save },
    canAsk: (order: OrderRecord) => !cancelled.includes(order.status),
    toggle(order: OrderRecord): void {
      const { open = false, email = order.email ?? '' } = drafts[order.id] ?? {}
      drafts[order.id] = { open: !open, email }
    },
  }
}

export type Invoices = ReturnType<typeof useInvoices>
