import { html } from 'hono/html'
import type { Context } from '../context'
import type { PageLink } from '../core/wire'
import { pngOf } from '../media/png'
import { qrCode } from '../media/qr'
import type { Store } from './stores'

interface StoreCodes {
  /** Of their section in the office. */
  title: string
  /** Where their pictures are served. */
  folder: string
  /** The page whose address a store's code holds. */
  page: (store: Store) => PageLink
}

/** Gives every store a QR code, shown in the office. Returns the path of a store's picture. */
export function addStoreCodes(
  { web, office, stores, catalogue }: Context,
  { title, folder, page }: StoreCodes,
): (store: Store) => string {
  const codePicture = ({ id }: Store) => `/${folder}/${id}.png`

  web.get(`/${folder}/:file`, (c) => {
    const store = stores.all.get(parseInt(c.req.param('file')))
    if (!store) return c.notFound()
    const png = pngOf(qrCode(`${new URL(c.req.url).origin}/h5${page(store)}`), 8)
    return c.body(
      Uint8Array.from(atob(png), (letter) => letter.charCodeAt(0)),
      200,
      { 'content-type': 'image/png' },
    )
  })

  office.add({
    title,
    render: () =>
      html`<p>Scan one in the app: with the camera, or save it and pick it from the album.</p>
        ${[...stores.all.values()].map(
          (store) =>
            html`<details>
              <summary>${catalogue.seller(store.sellerId)?.name.en}: ${store.name.en}</summary>
              <img src="${codePicture(store)}" width="260" height="260" loading="lazy" alt="QR code" />
              <p><a href="/h5${page(store)}">Open without scanning</a></p>
            </details>`,
        )}`,
    actions: {},
  })
  return codePicture
}
