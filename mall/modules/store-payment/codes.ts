import type { Context } from '../../context'
import { refuse } from '../../core/mall'
import { addStoreCodes } from '../../places/store-codes'

/** The code at a store's till: it holds the address of the page that pays this store. */
export function paymentCodes(context: Context): void {
  const { mall, stores } = context
  const codePicture = addStoreCodes(context, {
    title: 'Store codes',
    folder: 'store-codes',
    page: ({ id, sellerId }) =>
      `/pages-account/pages/cash_order/orderpay/cash_order_confirm?store_id=${id}&seller_id=${sellerId}`,
  })

  mall.on('app.seller/seller_store/cash_qrcode', (call) => {
    const store = stores.all.get(call.number('id')) ?? refuse('门店不存在', 'This store does not exist')
    return { qrcode: call.origin + codePicture(store) }
  })
}
