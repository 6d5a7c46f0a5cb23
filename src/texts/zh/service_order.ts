import orderpay from './orderpay'

export default {
  order_confirm: orderpay.order_confirm,
}
