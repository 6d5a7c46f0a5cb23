/*
 * Holds the state of a bank card form and sends its changes. With a positive `id` in the query the
 * record is loaded into the editable `card`; otherwise the form starts empty. Saving checks the
 * required fields, submits, and keeps the returned id. For a new card it also hands over a search
 * by account number, for when the reply gets lost.
 */
import { computed, ref } from 'vue'
import { askFor, type Problem } from '@/components/record/missing'
import { useRecord } from '@/components/record/record'
import { useSubmit } from '@/components/record/submit'
import type { BankCard } from '@/records/withdrawal'
import { openDialog } from '@/runtime/feedback'
import { usePage } from '@/shell/page'
import { asReceived, listOf, recordOf, toNumber } from '@/shell/values'
import { useTexts } from '@/texts'

/** Adds a bank card, or edits and deletes the one that the query's `id` names. Guards the page. */
export function useCardForm() {
  const page = usePage()
  const t = useTexts('account.bankcard_detail')
  const common = useTexts('common.base')
  const { id } = page.query
  const editing = toNumber(id) > 0
  /** An edited card is sent back with all the fields that it came with. */
  const card = ref<Partial<BankCard> & { bank_account_number?: string }>({})
  const record = useRecord({
    route: 'app.user/bank_card/bank_data',
    params: () => ({ id }),
    pick({ bank_data }) {
      const found = recordOf(bank_data)
      // A shallow copy, so typing leaves the loaded record as it came. The account number becomes
      // text, with "" for a missing one, which `problem` then reports.
      if (found) card.value = { ...found, bank_account_number: String(found.bank_account_number ?? '') }
      return found
    },
  })
  const ready = computed(() => !editing || Boolean(record.data.value))
  const saving = useSubmit({ long: true, lost: editing ? undefined : { find: findSent, changes: true } })
  const removing = useSubmit()
  const busy = () => saving.busy.value || removing.busy.value

  // Names just the first empty field, in the order name, bank, number.
  function problem(): Problem | undefined {
    const { bank_account_name, bank_name, bank_account_number } = card.value
    if (!bank_account_name) return ['bank_account_name', t.bank_account_null]
    if (!bank_name) return ['bank_name', t.bank_name_null]
    return bank_account_number ? undefined : ['bank_account_number', t.bank_number_null]
  }

  // The account number of the latest submission, without spaces: "12 34" is kept as "1234".
  let sent = ''
  const digits = (number: unknown) => String(number).replace(/\s/g, '')

  /** Looks for a new card whose reply was lost. From then on saving changes it. */
  async function findSent(): Promise<boolean | undefined> {
    // Starts with one page and extends `last` from each reply, stopping early at a match. A failed
    // request gives undefined, since the card may still exist; false means that the pages were
    // read without finding it.
    for (let number = 1, last = 1; number <= last; number++) {
      const reply = await page.post('app.user/bank_card/bank_list', { page: number })
      if (reply.errcode !== 0) return undefined
      const { data, last_page } = reply.data.bank_list ?? {}
      card.value.id = listOf(data).find((one) => digits(one.bank_account_number) === sent)?.id
      if (card.value.id) return true
      last = toNumber(last_page)
    }
    return false
  }

  async function save(): Promise<void> {
    if (busy()) return
    const missing = problem()
    if (missing) return askFor(page, ...missing)
    const reply = await saving.submit(() => {
      // Noted as the request is built, so that `findSent` compares with what was sent, even if the
      // field changes later.
      sent = digits(card.value.bank_account_number)
      return page.post('app.user/bank_card/bankcard_save', {
        ...asReceived(record.data.value),
        ...card.value,
        form_id: '',
      })
    })
    if (!reply) return
    // Without an id in the reply, the known one stays.
    card.value.id = reply.data.id ?? card.value.id
    page.toast(reply.message, () => page.back())
  }

  async function remove(): Promise<void> {
    const question = { content: t.delete_tip, confirmText: common.yes, cancelText: common.cancel }
    if (busy() || (await openDialog(question)) === undefined) return
    if (await removing.submit(() => page.post('app.user/bank_card/bank_delete', { id }))) page.back()
  }

  void page.setAuthPanel().then(() => {
    if (editing) void record.load()
  })

  return { editing, card, record, ready, saving: saving.busy, removing: removing.busy, save, remove }
}
