/*
 * Turns two records, the account and the settings, into what a withdrawal page draws, and sends
 * the request. The terms are computed from both replies; the fee and the amount check build on
 * them, so until both have come there is no fee and `withdraw` does nothing. The caller fills in
 * `amount`, `code` and `card`, which a successful withdrawal partly clears.
 */
import { computed, ref, shallowRef, watch } from 'vue'
import { askFor } from '@/components/record/missing'
import { useRecord } from '@/components/record/record'
import { useSubmit } from '@/components/record/submit'
import { useCodeRequest } from '@/features/account/code-request'
import type { BankCard } from '@/records/withdrawal'
import { onShow } from '@/runtime/page'
import { usePage } from '@/shell/page'
import { recordOf } from '@/shell/values'
import type { Settings, WithdrawConfig } from './config'
import { amountProblem, feeOf, type WithdrawTexts } from './rules'

/** The state of a withdrawal form. Guards the page, and reads account, terms and cards whenever it shows. */
export function useWithdrawForm(config: WithdrawConfig, texts: WithdrawTexts, reloadCards: () => unknown) {
  const page = usePage()
  const amount = ref('')
  const code = ref('')
  const card = shallowRef<BankCard>()

  const account = config.useAvailable()
  const settings = useRecord({
    route: config.settings.route,
    params: () => ({ key: JSON.stringify(config.settings.keys) }),
    // A `system_config` that `recordOf` can't read becomes `{}`, which is truthy, so the terms are
    // still computed.
    pick: (data): Settings | undefined => data.system_config && (recordOf(data.system_config) ?? {}),
  })
  const available = computed(() => account.data.value?.amount)
  const shownAvailable = computed(() => account.data.value?.text || available.value)
  // Compared with `undefined`, so that a balance of 0 still gives terms.
  const terms = computed(() =>
    settings.data.value && available.value !== undefined
      ? config.terms(settings.data.value, available.value)
      : undefined,
  )
  const failure = computed(() => account.failure.value ?? settings.failure.value)
  /** In cents. */
  const fee = computed(() => terms.value?.fee && feeOf(amount.value, terms.value.fee))

  const codeRequest = useCodeRequest({
    route: 'app.util/verify_code_auth/sms',
    fields: () => ({ type: 'withdraw' }),
  })
  const { busy, unsure, submit, release } = useSubmit({
    lost: { recheck: async () => (await account.load()) !== undefined },
    empty: () => (code.value ? undefined : 'verifycode'),
  })

  function load(): void {
    void settings.load()
    void account.load()
    reloadCards()
  }

  // Call only once `terms` is set: that implies a known balance, which the two `!` rely on.
  const problem = () => amountProblem(amount.value, available.value!, terms.value!, texts)

  /** While typing only a missing card is mentioned. */
  function remindOfCard(): void {
    if (terms.value && !problem() && !card.value) page.toast(texts.tobank_null)
  }

  async function withdraw(): Promise<void> {
    if (busy.value || !terms.value) return
    const refusal = problem()
    if (refusal) return askFor(page, 'amount', refusal)
    if (!card.value) return askFor(page, 'bank', texts.tobank_null)
    // Fixed before `submit`, so typing meanwhile doesn't change what is sent.
    const sent = { amount: amount.value, user_bank_id: card.value.id, verifycode: code.value, form_id: '' }
    const reply = await submit(() => page.post(config.applyRoute, sent))
    // Without a reply the amount and code stay as typed.
    if (!reply) return
    amount.value = code.value = ''
    void account.load()
    // With another page on top there is neither message nor navigation, just `release`.
    if (page.isTop()) page.toast(reply.message, () => page.navigateTo(config.donePage))
    else release()
  }

  watch(amount, remindOfCard)
  onShow(async () => {
    // Awaited first: if it rejects, nothing is loaded.
    await page.setAuthPanel()
    load()
  })

  return {
    amount,
    code,
    card,
    shownAvailable,
    terms,
    fee,
    failure,
    unsure,
    codeRequest,
    busy,
    load,
    remindOfCard,
    withdraw,
  }
}
