import { html } from 'hono/html'
import type { Context } from '../../context'
import { refuse } from '../../core/mall'
import type { PageLink } from '../../core/wire'
import { pngOf } from '../../media/png'
import { qrCode } from '../../media/qr'
import type { Store } from '../../places/stores'

const payPage = ({ id, sellerId }: Store): PageLink =>
  `/pages-account/pages/cash_order/orderpay/cash_order_confirm?store_id=${id}&seller_id=${sellerId}`

const codePicture = ({ id }: Store): string => `/store-codes/${id}.png`

/** The code at a store's till: it holds the address of the page that pays this store. */
export function paymentCodes({ mall, web, office, stores, catalogue }: Context): void {
  mall.on('app.seller/seller_store/cash_qrcode', (call) => {
    const store = stores.all.get(call.number('id')) ?? refuse('门店不存在', 'This store does not exist')
    return { qrcode: call.origin + codePicture(store) }
  })

  web.get('/store-codes/:file', (c) => {
    const store = stores.all.get(parseInt(c.req.param('file')))
    if (!store) return c.notFound()
    const png = pngOf(qrCode(`${new URL(c.req.url).origin}/h5${payPage(store)}`), 8)
    return c.body(
      Uint8Array.from(atob(png), (letter) => letter.charCodeAt(0)),
      200,
      { 'content-type': 'image/png' },
    )
  })

  office.add({
    title: 'Store codes',
    render: () =>
      html`<p>Scan one in the app: with the camera, or save it and pick it from the album.</p>
        ${[...stores.all.values()].map(
          (store) =>
            html`<details>
              <summary>${catalogue.seller(store.sellerId)?.name.en}: ${store.name.en}</summary>
              <img src="${codePicture(store)}" width="260" height="260" loading="lazy" alt="Payment code" />
              <p><a href="/h5${payPage(store)}">Open without scanning</a></p>
            </details>`,
        )}`,
    actions: {},
  })
}
