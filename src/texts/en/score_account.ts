import type { Translated } from '../translated'
import type zh from '../zh/score_account'

const en: Translated<typeof zh> = {
  transfer: {
    page_title: 'Send points',
    receiver: 'Receiver',
    num: 'Points',
    code: 'Code',
    transfer: 'Send',
    reset: 'Reset',
    place_num: 'How many points?',
    int_num: 'Points must be a whole number',
    place_code: 'Enter the code',
    score: 'Current points',
    score_enoufh: 'You do not have enough points',
    module_not_installed: 'Points are not available in this mall',
  },
  transfer_history: {
    page_title: 'Send points',
    keyword: 'Search stores',
    tel_null: 'This store has no phone number',
    closeFun: 'Sending points is switched off',
    empty: 'Scan a store’s code to send it points',
  },
  score_recharge: {
    page_title: 'Buy points',
    score_tip: 'Current points',
    recharge_opertion: 'Top up',
    recharge_order: 'Purchase history',
  },
  recharge_operation: {
    page_title: 'Buy points',
    score_label: 'Points',
    please_input_incharge_amount: 'How many points?',
    pay_confirm: 'Pay',
    explain: 'Choose a coin to pay with',
    score_notnull: 'Enter the number of points first',
    rate_desc: '1 point = -+content+-',
  },
  recharge_order: {
    page_title: 'Purchase history',
    order_sn: 'Order no.',
    score: 'Points',
    pay_now: 'Pay now',
    cancel: 'Cancel order',
    delete: 'Delete',
    cancel_tip: 'Cancel this order?',
    del_tip: 'Delete this order?',
    order_status1: 'This order has been paid',
    order_status2: 'This order is closed',
    no_wallet: 'The wallet app could not be opened. Please try again',
  },
  order_detail: {
    page_title: 'Buy points',
    order_sn: 'Order no.',
    created_at: 'Ordered',
    score: 'Points',
    coin_unit: 'Coin',
    amount: 'Amount',
    should_pay_amount: 'To pay',
    pay_now: 'Pay now',
    paid_time: 'Paid',
    pay_success: 'Payment received',
    pay_fail: 'Order closed',
    done: 'Done',
  },
  score_draw: {
    page_title: 'Lucky draw',
    start: 'Start',
    rule: 'Rules',
    rule1: 'Each draw costs :score point(s)',
    rule2: 'Points and coupons arrive at once. Goods are shipped when you have given a delivery address',
    rule3: 'You find all that you have won under My prizes',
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
    express: 'Carrier',
    consignee: 'View address',
    consignee_null: 'Add address',
    notice_sn: 'View waybill',
    nodeliveried: 'To be shipped',
    deliveried: 'Shipped',
    empty: 'No prizes yet',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    score_account: typeof en
  }
}
