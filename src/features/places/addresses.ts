/*
 * Loads the user's addresses and picks the tap handler that suits the page which opened the list.
 * The list is loaded again at each show, after the auth panel step, so changes made on another
 * page appear on return. For an order the tap stores the address id and goes back; for a prize it
 * confirms, posts the address and leaves once `submit` gives a reply.
 */
import { useSubmit } from '@/components/record/submit'
import { phone } from '@/phone'
import type { ConsigneeRecord } from '@/records/addresses'
import { openDialog } from '@/runtime/feedback'
import { onShow } from '@/runtime/page'
import { usePagedList } from '@/components/list/paged-list'
import { hideLoading, showLoading } from '@/shell/messages'
import { usePage } from '@/shell/page'
import { asReceived, isOn } from '@/shell/values'
import { useTexts } from '@/texts'

const PRIZES = '/score/pages/score_account/score_draw/prize'

/**
 * The user's addresses. The query field `from` decides what a tap on one does; without it a tap does nothing.
 */
export function useAddresses(texts: { draw_confirm: string }) {
  const page = usePage()
  const t = useTexts('common.base')
  const { from = '', prize_id } = page.query

  const list = usePagedList({
    route: 'app.user/consignee/consignee_list',
    params: () => ({ cart: from === 'order' ? 1 : 0 }),
    rows: ({ data }) => (Array.isArray(data) ? data : []),
    paging: () => undefined,
  })
  onShow(async () => {
    await page.setAuthPanel()
    void list.reload()
  })

  function forOrder(address: ConsigneeRecord): void {
    // A disabled address ends the tap here: nothing is stored and the page stays open.
    if (isOn(address.disabled)) return
    phone.storage.set('consignee_id', address.id)
    page.back()
  }

  const leave = () => (from === 'score_draw' ? page.redirectTo(PRIZES) : page.back())
  const { busy, submit } = useSubmit({
    // A prize takes one address only, so another must not be picked before it is known that it has none.
    lost: {
      async recheck() {
        showLoading()
        const reply = await page.post('app.score_draw/score_draw/prize_info', { prize_id })
        // A consignee on the prize means that the lost request did arrive, so the page is left as
        // after a normal reply.
        if (reply.errcode === 0 && isOn(reply.data.data?.consignee)) leave()
        return reply.errcode === 0
      },
    },
  })
  async function forPrize(address: ConsigneeRecord): Promise<void> {
    if (busy.value) return
    const sure = await openDialog({ content: texts.draw_confirm, confirmText: t.yes, cancelText: t.cancel })
    if (sure === undefined) return
    const params = { user_consignee: JSON.stringify(asReceived(address)), prize_id }
    showLoading()
    const reply = await submit(() => page.post('app.score_draw/score_draw/prize_consignee', params))
    hideLoading()
    if (reply) leave()
  }

  const picks = new Map<string, (address: ConsigneeRecord) => unknown>([
    ['order', forOrder],
    ['score_draw', forPrize],
    ['score_prize', forPrize],
  ])
  // A `from` that is not in the map, such as the empty default, gives undefined.
  return { list, pick: picks.get(from) }
}
