/*
 * Gives the office a stock panel: each row's buttons post a goods id and a number, which the stock
 * action writes into the catalogue's own SKUs, so later searches see the change.
 */
import { html } from 'hono/html'
import type { Form } from '../core/form'
import { button, type OfficeSection } from '../core/office'
import type { Catalogue } from './catalogue'
import { stockOf } from './goods-records'

export function stockSection(catalogue: Catalogue): OfficeSection {
  const setStock = (form: Form) => {
    // Text that is no number and negative amounts both become 0: 'abc' and '-5' mean sold out.
    const stock = Math.max(0, Number(form.num) || 0)
    for (const sku of catalogue.article(Number(form.id))?.skus ?? []) {
      sku.stock = stock
      // An undefined offerStock stays undefined, so a SKU without an offer does not gain one.
      if (sku.offerStock !== undefined) sku.offerStock = stock
    }
  }
  return {
    title: 'Stock',
    render: () =>
      html`<details>
        <summary>${catalogue.articles.size} goods</summary>
        ${[...catalogue.articles.values()].map(
          (article) =>
            html`<div class="row" id="${article.id}">
              <span
                >${article.name.zh}<br /><small>${article.name.en} · ${stockOf(article)} left</small></span
              >
              ${button('stock', 'Sold out', { id: article.id, num: 0 })}
              ${button('stock', '100 of each', { id: article.id, num: 100 })}
            </div>`,
        )}
      </details>`,
    actions: { stock: setStock },
  }
}
