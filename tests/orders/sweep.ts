/*
 * Lists the order pages that the sweep opens, each with a function that runs on the mall and takes
 * the id of a fitting order from those of one user.
 */
import type { MallApp } from '@mall/app'
import type { OrderState } from '@mall/commerce/order'
import { LIN } from '../kit'
import type { SweepCases } from '../kit/sweep-cases'

/** The ready user has an order in each state. */
const orderIn = (state: OrderState) => ({
  name: state,
  prepare: ({ subjects }: MallApp) => ({
    id: subjects.orders.ofUser(LIN).find((order) => order.state === state)!.id,
  }),
})

/**
 * Takes the first order that has a parcel, whatever its state. Without one, find gives undefined
 * and reading the id throws.
 */
const withParcel = ({ subjects }: MallApp) => ({
  id: subjects.orders.ofUser(LIN).find((order) => order.parcels.length)!.id,
})

export default {
  '/pages-account/pages/user_order/order_info/order_detail': [
    orderIn('unpaid'),
    { name: 'with a parcel', prepare: withParcel },
    orderIn('to receive'),
    orderIn('to review'),
    orderIn('refunding'),
  ],
  '/pages-account/pages/user_order/order_handle/logistics': { prepare: withParcel },
} satisfies SweepCases
