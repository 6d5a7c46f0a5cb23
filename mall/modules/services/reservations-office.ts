/*
 * Gives the office a section that plays the part of time and of other shoppers. It lists visits
 * that are still to end, and the stores of every seller that offers services, each with buttons.
 * The actions move the mall's clock or change the schedule, and what shoppers see follows from
 * those.
 */
import { html } from 'hono/html'
import type { Context } from '../../context'
import { refuse } from '../../core/mall'
import { button, type OfficeSection } from '../../core/office'
import { timeText } from '../../core/wire'
import type { Store } from '../../places/stores'
import type { Reservation, Reservations } from './reservations'

const short = (ms: number) => timeText(ms).slice(5, 16)

/** What the clock and other shoppers do to visits and free slots. */
export function reservationsSection(
  { mall, stores, catalogue }: Context,
  reservations: Reservations,
): OfficeSection {
  const { schedule } = reservations
  // Form values arrive as text, so the id is turned into a number before the lookup.
  const storeOf = (id: unknown) =>
    stores.all.get(Number(id)) ?? refuse('门店不存在', 'There is no such store')

  const visitRow = ({ id, bought, technician, begin }: Reservation) =>
    html`<div class="row" id="${id}">
      <div>
        ${bought.service.name.en}<br />
        <small>${short(begin)} · ${technician.store.name.en} · ${technician.name.en}</small>
      </div>
      ${button('visit-pass', 'Move the clock to its end', { id })}
    </div>`

  function storeRow(store: Store) {
    // Searches with 60 minutes, the default length of a visit, whichever services the store
    // offers; a shorter visit may have other slots.
    const [next] = schedule.freeSlots(store, 60)
    const fields = { store: store.id, id: 'Reservations' }
    return html`<div class="row">
      <div>
        ${store.name.en}<br /><small>${next ? `Next free slot: ${short(next.begin)}` : 'Fully booked'}</small>
      </div>
      ${next ? button('slot-take', 'Others take that slot', fields, 'quiet') : ''}
      ${button('store-full', schedule.fullStores.has(store.id) ? 'Free its days' : 'Book it out', fields, 'quiet')}
    </div>`
  }

  return {
    title: 'Reservations',
    render() {
      // Visits under way are listed too, since only the end is compared with the clock.
      const coming = reservations.all.filter(({ cancelled, end }) => !cancelled && end > mall.now())
      const services = [...catalogue.articles.values()].filter(({ source }) => source === 'service')
      // The Set names a seller once however many services it has, so its stores are not listed
      // twice.
      const sellers = [...new Set(services.map(({ sellerId }) => sellerId))]
      return html`${coming.map(visitRow)}${sellers.flatMap((id) => schedule.storesOf(id)).map(storeRow)}`
    },
    actions: {
      'visit-pass'(form) {
        const visit = reservations.all.find(({ id }) => id === Number(form.id))
        // The clock moves by the time that remains: a visit ending in 90 minutes moves it 90
        // minutes. The lower bound of 0 keeps it from going back when the visit is already over.
        if (visit) mall.moveClock(Math.max(0, visit.end - mall.now()))
      },
      'slot-take': (form) => schedule.fillNextSlot(storeOf(form.store)),
      'store-full'(form) {
        const { id } = storeOf(form.store)
        // Works as a switch: delete returns false when the store was not in the set, and only then
        // is it added.
        if (!schedule.fullStores.delete(id)) schedule.fullStores.add(id)
      },
    },
  }
}
