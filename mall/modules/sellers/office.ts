/*
 * Lists the sellers in the office, each with a button that adds 1,000 goods to the shop. The
 * button sends the seller's id, and `fillShelf` copies goods that the seller already has.
 */
import { html } from 'hono/html'
import type { Context } from '../../context'
import { button, type OfficeSection } from '../../core/office'
import { goodsOfSeller, shelvesOf } from './shelf'

/** Adds numbered copies of the goods on a seller's first shelf. */
function fillShelf({ mall, catalogue }: Context, sellerId: number, count: number): void {
  const goods = goodsOfSeller(catalogue, sellerId)
  const [shelf] = shelvesOf(catalogue, goods)
  // A seller without shelves leaves `shelf` undefined, so `models` is empty and nothing is added.
  const models = goods.filter((article) => shelf?.subs.some((sub) => sub.id === article.categoryId))
  if (!models.length) return
  catalogue.add(
    Array.from({ length: count }, (_, n) => {
      // Takes the models in turn: with 3 of them, copies 0 to 3 use models 0, 1, 2 and 0.
      const model = models[n % models.length]!
      const id = mall.nextId()
      // The new id also goes into each `spec`, which keeps the options apart from the model's.
      // Sales and reviews start empty, so copies do not change the seller's totals. The remaining
      // fields are shared with the model.
      return {
        ...model,
        id,
        name: { zh: `${model.name.zh} ${n + 1} 号`, en: `${model.name.en}, no. ${n + 1}` },
        skus: model.skus.map((sku) => ({ ...sku, spec: `${sku.spec}-${id}` })),
        sold: 0,
        reviews: [],
      }
    }),
  )
}

export function sellersSection(context: Context): OfficeSection {
  const { catalogue } = context
  return {
    title: 'Sellers',
    // Reads the catalogue on each call, so the counts include goods added since the install.
    render: () =>
      html`<details>
        <summary>${catalogue.sellers.size} sellers</summary>
        ${[...catalogue.sellers.values()].map(
          ({ id, name }) =>
            html`<div class="row">
              <span
                >${name.zh}<br /><small
                  >${name.en} · ${goodsOfSeller(catalogue, id).length} goods</small
                ></span
              >
              ${button('fill-shelf', 'Add 1,000 goods', { seller: id })}
            </div>`,
        )}
      </details>`,
    actions: { 'fill-shelf': (form) => fillShelf(context, Number(form.seller), 1000) },
  }
}
