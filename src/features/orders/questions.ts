import type { OrderOperation } from '@/records/orders'
import { openDialog } from '@/runtime/feedback'
import { needSections, useTexts } from '@/texts'

const t = useTexts('user_order.logistics')
const list = useTexts('user_order.order_list')

async function ask(question: () => { title: string; content: string }): Promise<boolean> {
  // The pages of other modules have not loaded these texts.
  if (!(await needSections('user_order'))) return false
  return (await openDialog({ ...question(), confirmText: t.yes, cancelText: t.no })) !== undefined
}

export const askReceipt = () =>
  ask(() => ({ title: t.delivery_verify, content: t.do_delivery_verify_comfirm }))

/** What the shopper is asked before an operation that cannot be undone. */
export function questionBefore({ btn, url, name }: OrderOperation): (() => Promise<boolean>) | undefined {
  if (btn === 'do_delivery_verify') return askReceipt
  // Malls have different names for it, but all say what it does.
  if (/cancel/i.test(`${btn} ${url}`)) return () => ask(() => ({ title: name, content: list.cancel_tip }))
  return undefined
}
