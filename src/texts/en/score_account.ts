/*
 * Holds the English texts for points: transferring them to a store, buying more with a coin,
 * following the recharge orders, and spending them in a lucky draw with its prizes. The groups do
 * not share strings with one another, so wording that appears twice, such as 'Payment successful'
 * in recharge_order and order_detail, has to be edited in both places.
 */
import type { Translated } from '../translated'
import type zh from '../zh/score_account'

/**
 * Two placeholder styles occur in this table and are not interchangeable. The draw rule uses
 * :score, so a cost of 10 gives "Each draw costs 10 point(s)", while rate_desc uses -+content+-,
 * where the whole marker including its signs stands for the value. Changing a marker here without
 * its caller would leave it visible on the page.
 */
const en: Translated<typeof zh> = {
  transfer: {
    page_title: 'Points transfer',
    receiver: 'Receiver',
    num: 'Quantity',
    code: 'Code',
    transfer: 'Transfer',
    reset: 'Reset',
    place_num: 'Please enter the number of points',
    int_num: 'The points should be an integer',
    place_code: 'Enter the code',
    score: 'Current points',
    score_enoufh: 'You do not have enough points',
    module_not_installed: 'Module not installed',
  },
  transfer_history: {
    page_title: 'Points transfer',
    keyword: 'Search store',
    tel_null: 'Store phone number is empty',
    closeFun: 'Points transfer is switched off',
    empty: 'Scan a store’s code to send it points',
  },
  score_recharge: {
    page_title: 'Points recharge',
    score_tip: 'Current points',
    recharge_opertion: 'Recharge',
    recharge_order: 'Recharge record',
  },
  recharge_operation: {
    page_title: 'Points recharge',
    score_label: 'Recharge amount',
    please_input_incharge_amount: 'Please enter the number of points',
    pay_confirm: 'Confirm payment',
    explain: 'Choose a coin to pay with',
    score_notnull: 'Please enter the points to recharge',
    rate_desc: '1 point = -+content+-',
  },
  recharge_order: {
    page_title: 'Recharge record',
    order_sn: 'Order no.',
    score: 'Points',
    pay_now: 'Pay now',
    cancel: 'Cancel order',
    delete: 'Delete',
    cancel_tip: 'Cancel this order?',
    del_tip: 'Delete this order?',
    order_status1: 'Payment successful',
    order_status2: 'Order closed',
    no_wallet: 'The wallet app could not be opened. Please try again',
  },
  order_detail: {
    page_title: 'Points recharge',
    order_sn: 'Order no.',
    created_at: 'Order time',
    score: 'Points',
    coin_unit: 'Coin',
    amount: 'Amount',
    should_pay_amount: 'Sum payable',
    pay_now: 'Pay now',
    paid_time: 'Payment time',
    pay_success: 'Payment successful',
    pay_fail: 'Order closed',
    done: 'Done',
  },
  score_draw: {
    page_title: 'Lucky draw',
    start: 'Start',
    rule: 'Rules',
    rule1: 'Each draw costs :score point(s)',
    rule2: 'Points and coupons arrive at once. Goods are shipped when you have given a delivery address',
    rule3: 'Prizes won by users can be viewed in My prizes',
    score: 'Points left: ',
    myprize: 'My prizes',
    not_enough: 'You do not have enough points',
    no_draw: 'There is no draw at the moment',
  },
  prize: {
    page_title: 'My prizes',
    notice_sn1: 'Waybill no.',
    confirm_receipt: 'Confirm receipt',
    receipt: 'Received',
    express: 'Express',
    consignee: 'View address',
    consignee_null: 'Add address',
    notice_sn: 'View waybill information',
    nodeliveried: 'Unshipped',
    deliveried: 'Shipped',
    empty: 'No prizes yet',
  },
}

export default en

/**
 * The augmentation has no effect at run time: it neither loads nor registers the table, which
 * reaches other code through the default export.
 */
declare module '@/texts' {
  interface Texts {
    score_account: typeof en
  }
}
