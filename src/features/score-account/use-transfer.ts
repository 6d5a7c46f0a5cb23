/*
 * Holds the state of a points transfer and sends it to the store named in the page's query.
 * Whether the module is installed is asked first, and the store is read only after a yes. Both
 * records and the user's own feed `obstacle` and `failure`, while `send` checks the entries
 * against the points held before it posts them.
 */
import { computed, ref } from 'vue'
import { askFor } from '@/components/record/missing'
import { useRecord } from '@/components/record/record'
import { useSubmit } from '@/components/record/submit'
import { useCodeRequest } from '@/features/account/code-request'
import { useCurrentUser } from '@/features/wallet/current-user'
import { phone } from '@/phone'
import { onShow } from '@/runtime/page'
import { usePage } from '@/shell/page'
import { setInviter } from '@/shell/session'
import { isOn, recordOf, toNumber } from '@/shell/values'
import { useTexts } from '@/texts'
import { POINTS_PAGE, transferProblem } from './rules'

/** The form that sends points to a store. Reads the store and the user's points whenever the page shows. */
export function useTransfer() {
  const page = usePage()
  const t = useTexts('score_account.transfer')
  const { store_id, staff_id = '', invite_code } = page.query
  const amount = ref('')
  const code = ref('')

  // Before the guard: the invite code is for a guest, who has to sign in first.
  if (invite_code) setInviter(invite_code)
  // Stored only when the query has one, so opening the page without it leaves an earlier value in
  // place.
  if (staff_id) phone.storage.set('staff_id', staff_id)

  const user = useCurrentUser()
  const installed = useRecord({
    route: 'app.module/module/is_installed',
    params: () => ({ module: 'app_score' }),
    pick: ({ data }) => isOn(data),
  })
  const store = useRecord({
    route: 'app.score_transfer/score_transfer/store_info',
    params: () => ({ store_id }),
    pick: ({ data }) => recordOf(data),
  })

  // Undefined until the user is loaded, which is not the same as holding 0 points; `send` does
  // nothing in that case.
  const held = computed(() => user.data.value && toNumber(user.data.value.score))
  /** Why the form is not offered. */
  const obstacle = computed(() => {
    // Compared with `false` exactly, because undefined means that nothing is known yet. A request
    // that got no answer is no obstacle; it shows up in `failure` alone.
    if (installed.data.value === false || installed.failure.value?.unanswered === false)
      return t.module_not_installed
    const info = store.data.value
    // A store that refuses without a reason gives an empty text. That is still an obstacle, so
    // test this against undefined and not for truth.
    return info && !isOn(info.allow) ? (info.allow_string ?? '') : undefined
  })
  const failure = computed(() => installed.failure.value ?? store.failure.value ?? user.failure.value)

  async function loadStore(): Promise<void> {
    if (await installed.load()) await store.load()
  }

  const codeRequest = useCodeRequest({
    route: 'app.util/verify_code_auth/sms',
    fields: () => ({ type: 'score_transfer' }),
  })
  // After a lost answer the recheck succeeds once the user has been read again, so `held` is then
  // up to date.
  const { busy, unsure, submit, release } = useSubmit({
    lost: { recheck: async () => (await user.load()) !== undefined },
  })

  function reset(): void {
    amount.value = code.value = ''
  }

  async function send(): Promise<void> {
    if (busy.value || held.value === undefined) return
    // With 50 points held, an amount of "60" gives `score_enoufh` and points to the `num` field;
    // only a missing code points to `verifycode`.
    const problem = transferProblem(amount.value, code.value, held.value)
    if (problem) return askFor(page, problem === 'place_code' ? 'verifycode' : 'num', t[problem])
    const fields = { num: amount.value, verifycode: code.value, form_id: '', store_id, staff_id }
    const reply = await submit(() => page.post('app.score_transfer/score_transfer/transfer', fields))
    if (!reply) return
    reset()
    void user.load()
    // The answer may come when another page lies on top. Then there is no message and no redirect,
    // and the submission is released instead.
    if (page.isTop()) page.toast(reply.message, () => page.redirectTo(POINTS_PAGE))
    else release()
  }

  onShow(async () => {
    await page.setAuthPanel()
    void loadStore()
  })

  const retry = () => Promise.all([loadStore(), user.load()])
  return {
    amount,
    code,
    held,
    store: store.data,
    obstacle,
    failure,
    unsure,
    codeRequest,
    busy,
    send,
    reset,
    retry,
  }
}
