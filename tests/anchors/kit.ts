/*
 * Opens a page for the anchor tests and adds the mall's live model to what `open` returns, so a
 * test can act on the page and check the mall behind it.
 */
import type { MallApp } from '@mall/app'
import { w } from '@mall/core/mall'
import live from '@mall/modules/live'
import type { Live } from '@mall/modules/live/model'
import type { Room } from '@mall/modules/live/rooms'
import { LIN, open, type OpenOptions } from '../kit'

interface Options extends OpenOptions {
  prepare?: (live: Live, shop: MallApp) => unknown
}

/** Opens a page, signed in as the sample anchor 林小满. */
export async function openAs(path: string, { prepare, ...options }: Options = {}) {
  let model!: Live
  const app = await open(path, {
    signedIn: true,
    ...options,
    // Runs while `open` sets up the mall, so `prepare` changes the data before the page first asks
    // for it.
    mall: (shop) => {
      model = shop.subjects.use(live)
      prepare?.(model, shop)
    },
  })
  return {
    ...app,
    // Page links start with a slash, which `app.onPage` does without.
    onPage: (url: string) => app.onPage(url.slice(1)),
    live: model,
    lin: model.anchors.get(LIN),
    sent: (route: string) =>
      app.asked
        .filter((one) => one.route === `app.liveplay/${route}`)
        .map(({ form }) => Object.fromEntries(form)),
    /** Taps a button in the row that shows `text`. */
    async tapBeside(text: string, button: string) {
      const row = (await app.see(text)).closest('.person-row, .live-goods, .room-card')!
      await app.tap(app.find(button, row)!)
    },
  }
}

export function addRoom({ rooms }: Live, name: string, more: Partial<Room> = {}): Room {
  // Copies sample room 708; fields in `more`, such as `id` or `state`, set the new room apart.
  return rooms.add(LIN, { ...rooms.get(708), name: w(name, name) }, more)
}
