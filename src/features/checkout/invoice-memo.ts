/*
 * Adds the memo and invoice fields to the order and names a missing e-mail address as a problem;
 * the values live in `typed`, not here.
 */
import type { CheckoutFeature, OrderFields } from './feature'
import type { CheckoutHost } from './host'

/** What the shopper tells the sellers, and whether an invoice is wanted. */
export function useInvoiceMemo({ config, t, typed }: CheckoutHost) {
  const feature: CheckoutFeature = {
    // With 'any' the e-mail is sent even when no invoice is wanted.
    fieldsForCreate: (): OrderFields => ({
      memo: JSON.stringify(typed.memo),
      invoice_status: config.invoice && (typed.wantsInvoice ? 1 : 0),
      email: typed.wantsInvoice || config.invoice === 'any' ? typed.email.trim() : undefined,
    }),
    problem: () =>
      config.invoice === 'with e-mail' && typed.wantsInvoice && !typed.email.trim()
        ? t.please_input_email
        : undefined,
  }

  return {
    ...feature,
    toggle(): void {
      typed.wantsInvoice = !typed.wantsInvoice
      if (!typed.wantsInvoice) typed.email = ''
    },
  }
}
