/*
 * Plays an app update through one shared `Updates` object: the office section sets `offered`, the
 * version route reports it, and a download of the package may clear it. `updateRoutes` and
 * `updateSection` must therefore get the same object. `updateSection` only builds the section; its
 * caller has to add it to the office.
 */
import type { Hono } from 'hono'
import { html } from 'hono/html'
import type { Mall } from './mall'
import { button, type OfficeSection } from './office'

const kinds = {
  none: 'Nothing newer',
  pk: 'A package that the phone installs',
  wgt: 'A package that the app puts in place itself',
  broken: 'A package that cannot be had',
} as const

type Kind = keyof typeof kinds

/** The app update that the office offers, if any. */
export class Updates {
  offered: Kind = 'none'
}

export function updateRoutes(mall: Mall, web: Hono, updates: Updates): void {
  const path = '/files/app/orbelle.wgt'
  // A `pk` offer points to this path too, but it stays after the download until the office changes
  // it.
  web.get(path, (c) => {
    // A real mall goes by the app's version number, which a new build here does not change.
    if (updates.offered === 'wgt') updates.offered = 'none'
    return c.body(new Uint8Array(64_000))
  })

  // `broken` still reports status 1 and type `wgt`, but its address is `/files/none` instead of
  // the package.
  mall.on('app.util/init/check_version', (call) => ({
    version: {
      status: updates.offered === 'none' ? 0 : 1,
      url:
        updates.offered === 'none'
          ? ''
          : `${call.origin}${updates.offered === 'broken' ? '/files/none' : path}`,
      update_type: updates.offered === 'pk' ? 'pk' : 'wgt',
      upgrade_des: call.say({ zh: '下单更快，页面更稳', en: 'Quicker orders, steadier pages' }),
    },
  }))
}

export function updateSection(updates: Updates): OfficeSection {
  return {
    title: 'App version',
    render: () =>
      html`<p>Offered: ${kinds[updates.offered]}</p>
        <p>
          The app asks each time its home is shown. After a package that it puts in place itself, it restarts
          with the build that this server has.
        </p>
        ${Object.entries(kinds).map(([to, label]) => (to === updates.offered ? '' : button('update', label, { to })))}`,
    actions: {
      update: (form) => {
        const to = String(form.to)
        // An unknown name changes nothing, so `offered` stays a key of `kinds`, which `render`
        // relies on.
        if (Object.hasOwn(kinds, to)) updates.offered = to as Kind
      },
    },
  }
}
