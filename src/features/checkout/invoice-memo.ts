import { reactive, ref } from 'vue'
import type { CheckoutFeature, CheckoutHost } from './feature'

/** What the shopper tells the sellers, and whether an invoice is wanted. */
export function useInvoiceMemo({ config, t }: CheckoutHost) {
  const memo = reactive<Record<string, string>>({})
  const wanted = ref(false)
  const email = ref('')

  const feature: CheckoutFeature = {
    fieldsForCreate: () => ({
      memo: JSON.stringify(memo),
      ...(config.invoice && { invoice_status: wanted.value ? 1 : 0 }),
      ...((wanted.value || config.invoice === 'any') && { email: email.value.trim() }),
    }),
    problem: () =>
      config.invoice === 'with e-mail' && wanted.value && !email.value.trim()
        ? t.please_input_email
        : undefined,
  }

  return reactive({
    ...feature,
    ...{ memo, wanted, email },
    toggle(): void {
      wanted.value = !wanted.value
      if (!wanted.value) email.value = ''
    },
  })
}
