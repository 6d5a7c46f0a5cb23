/*
 * Lists bank cards page by page; rows and paging details come from the same `bank_list` object of
 * a reply.
 */
import { useSteadyList } from '@/components/list/tabbed-list'

export const CARD_FORM = '/pages-account/pages/account/bankcard/bankcard_detail'

export function useBankCards(onPage?: () => void) {
  return useSteadyList({
    route: 'app.user/bank_card/bank_list',
    rows: (data) => data.bank_list?.data,
    paging: (data) => data.bank_list,
    id: (card) => card.id,
    onData: onPage,
  })
}
