/*
 * Gives the office a list of the takeout stores with buttons to open, close or fill each one. A
 * button sends the seller's id in its form, and its name picks the entry in `actions`. Opening and
 * closing write to the Kitchen object in the shared map, where isClosed reads them at its next
 * check, while filling a menu adds goods to the catalogue.
 */
import { html } from 'hono/html'
import type { Context } from '../../context'
import { w } from '../../core/mall'
import { button, type OfficeSection } from '../../core/office'
import type { Kitchen, Kitchens } from './kitchens'

/** Adds numbered copies of a store's dishes to its first category. */
export function fillMenu({ catalogue }: Context, kitchens: Kitchens, sellerId: number, count: number): void {
  const kitchen = kitchens.get(sellerId)
  const dishes = kitchens.dishes(kitchen)
  catalogue.add(
    Array.from({ length: count }, (_, n) => {
      // Goes round the store's dishes, so it needs at least one: with 3 dishes, copies 0 to 4
      // follow dishes 0, 1, 2, 0, 1.
      const model = dishes[n % dishes.length]!
      const id = dishes.at(-1)!.id + n + 1
      // The spread keeps the model's sellerId, by which Kitchens.dishes finds the copies. The new
      // id goes into each spec too, because ordering again matches cart lines by spec alone.
      return {
        ...model,
        id,
        name: w(`${model.name.zh} ${n + 1} 号`, `${model.name.en}, no. ${n + 1}`),
        categoryId: kitchen.categories[0]!.id,
        skus: model.skus.map((sku) => ({ ...sku, spec: `${sku.spec}-${id}` })),
        sold: 0,
      }
    }),
  )
}

export function kitchensSection(context: Context, kitchens: Kitchens): OfficeSection {
  const row = (kitchen: Kitchen) => {
    const seller = kitchen.id
    const isClosed = kitchens.isClosed(kitchen)
    return html`<div class="row">
      <span>${kitchen.name.zh}<br /><small>${kitchen.name.en} · ${isClosed ? 'closed' : 'open'}</small></span>
      ${isClosed ? button('open-kitchen', 'Open day and night', { seller }) : button('close-kitchen', 'Close', { seller })}
      ${button('fill-menu', 'Add 500 dishes', { seller })}
    </div>`
  }
  // isClosed takes equal opening and closing times as day and night, so opening a store overwrites
  // its hours as well as clearing `shut`. Closing sets `shut` and leaves the hours alone.
  return {
    title: 'Takeout stores',
    render: () =>
      html`<details>
        <summary>${kitchens.all.size} stores</summary>
        ${[...kitchens.all.values()].map(row)}
      </details>`,
    actions: {
      'close-kitchen': (form) => void (kitchens.get(Number(form.seller)).shut = true),
      'open-kitchen': (form) =>
        void Object.assign(kitchens.get(Number(form.seller)), {
          shut: false,
          opens: '00:00',
          closes: '00:00',
        }),
      'fill-menu': (form) => fillMenu(context, kitchens, Number(form.seller), 500),
    },
  }
}
