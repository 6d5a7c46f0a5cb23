/*
 * Gives the states in which the address list and form are opened, with the filled form taking the
 * id of the first address in the book.
 */
import { LIN } from '../kit'
import type { SweepCases } from '../kit/sweep-cases'

export default {
  '/pages-account/pages/account/consignee/consignee_list': [
    { name: 'to look at' },
    { name: 'to pick from', query: { from: 'order' } },
  ],
  '/pages-account/pages/account/consignee/consignee_detail': [
    { name: 'new', query: { type: 'add' } },
    {
      name: 'filled',
      query: { type: 'edit' },
      prepare: ({ subjects }) => ({ id: subjects.addresses.of(LIN)[0]!.id }),
    },
  ],
} satisfies SweepCases
