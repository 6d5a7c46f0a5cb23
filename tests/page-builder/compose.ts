/*
 * Opens the custom page on a reply made from the caller's own widgets. The components come from
 * widget, compose puts them into a page with a single part, and pagesOf then tells which page
 * numbers a route was asked for.
 */
import type { DiyComponent } from '@/records/page-builder'
import type { RouteName } from '@/records/routes'
import { open, type OpenOptions } from '../kit'

export const look = { format: '2', showname: 1, showprice: 1, innerpadding: 8 }

/**
 * The names are spread last, so they can replace the id, which otherwise equals the name.
 */
export const widget = (name: string, data: object = {}, style: object = look, names: object = {}) =>
  ({ name, id: name, data, style, ...names }) as DiyComponent

/** Opens a page that the mall composes of these widgets. */
export async function compose(components: DiyComponent[], options: OpenOptions = {}) {
  const app = await open('/pages-account/pages/diy_page/diy_page/diy_page', {
    ...options,
    // Takes the place of the caller's network function, as the options are spread before it; that
    // one is therefore called by hand.
    network(network) {
      network.answer('app.diy_page/page/load', {
        id: 1,
        title: 'Test',
        color: '#000000',
        bgcolor: '#ffffff',
        diy_page: { components },
        page: { page: 1, total_page: 1 },
      })
      options.network?.(network)
    },
  })
  const pagesOf = (route: RouteName) =>
    app.asked.filter((one) => one.route === route).map(({ form }) => Number(form.get('page')))
  return { ...app, pagesOf }
}
