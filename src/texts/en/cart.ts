/*
 * English texts for the cart: its edit mode, the limits on a quantity, paying and the question
 * before a deletion.
 */
import type zh from '../zh/cart'
import type { Translated } from '../translated'

/**
 * `cantRed` and `cantAdd` are the two ends of the quantity: no lower and no higher.
 */
const en: Translated<typeof zh> = {
  cart: {
    page_title: 'Cart',
    navRight1: 'Edit',
    navRight2: 'OK',
    cantRed: "It can't be any less~",
    cantAdd: "It can't be any more~",
    allSelect: 'Check all',
    allCalc: 'Total',
    toPay: 'Pay',
    toDel: 'Delete',
    buttonTip: "You didn't choose the goods",
    cart_tip: "Bind your phone if you haven't",
    cart_empty: 'The cart is empty',
    recommended_goods: 'Recommended goods',
    login_first: 'Please log in first',
    do_to_del_comfirm: 'Confirm deletion',
    yes: 'Yes',
    no: 'No',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    cart: typeof en
  }
}
