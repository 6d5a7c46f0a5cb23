/*
 * English texts for paying a store directly: entering the amount, the result, the list of such
 * payments and the details of one. Each page has its own group, so the same key can be worded
 * differently: `page_title` is "Store payments" in the list and "Store payment" in the details.
 */
import type zh from '../zh/cash_order'
import type { Translated } from '../translated'

/**
 * `use` and `score_purchase` of the first group are pieces that go around a number, so their
 * spaces belong to them. `agree` can settle the "(s)" only once the number stands before it in the
 * same text: "Use 1 point(s)" becomes "Use 1 point", and 20 gives "points". In `order_done`,
 * `may_be_late` is kept apart from `pay_fail`, because a late result must not lead to a second
 * payment.
 */
const en: Translated<typeof zh> = {
  cash_order_confirm: {
    page_title: 'Pay the store',
    pay_amount: 'Amount',
    please_input_amount: 'Please enter amount',
    pay_demo: 'Add a note (up to 30 characters)',
    pay: 'Pay',
    use: 'Use ',
    score_purchase: ' point(s)',
    current_score: 'Your points:',
    login_first: 'Please log in first',
    un_login_tip: "You haven't logged in yet. Please log in first",
    amount_format: 'Digits only, with up to two decimals',
    amount_zero: 'The amount must be more than 0',
    sign_in_to_pay: 'Log in to choose how to pay',
    points_changed: 'Your points have changed. Please check the amount and pay again',
  },
  order_done: {
    page_title: 'Payment done',
    done: 'OK',
    deal_flow: 'Transaction no.',
    payment_time: 'Payment time',
    method_of_payment: 'Method of payment',
    pay_success: 'Payment successful',
    pay_fail: 'Payment failed',
    order_sn: 'Order no.',
    order_price: 'Order amount',
    score_purchase: 'Paid with points',
    may_be_late: 'If you were charged, the result may just be late. Please do not pay again',
    check_again: 'Check again',
  },
  order_list: {
    page_title: 'Store payments',
    order_sn: 'Order no.',
    delete: 'Delete',
    chose_all: 'Check all',
    please_select_delete_order: 'Please select the orders to delete',
    del_tip: 'Confirm deletion',
  },
  order_detail: {
    page_title: 'Store payment',
    create_time: 'Created',
    order_sn: 'Order no.',
    seller: 'Seller',
    store: 'Store',
    total_price: 'Total price',
    paid_time: 'Payment time',
    memo: 'Memo',
    payment: 'Method of payment',
    order_price: 'Order amount',
    score_purchase: 'Paid with points',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    cash_order: typeof en
  }
}
