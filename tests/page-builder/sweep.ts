/*
 * Names the variants in which three page-builder routes are visited, with the query, sign-in state
 * and preparation of each.
 */
import type { MallApp } from '@mall/app'
import type { SweepCases } from '../kit/sweep-cases'

/**
 * Cases that use this also list, under `refused`, the route that would have loaded the composed
 * page.
 */
const withoutComposedPages = ({ subjects }: MallApp) => void (subjects.pages.offered = false)

export default {
  '/pages/index/home/home': [
    { name: 'composed' },
    { name: 'fixed', prepare: withoutComposedPages, refused: ['app.diy_page/page/load_home'] },
  ],
  '/pages/account/index/index': [
    { name: 'composed' },
    { name: 'of a guest', signedIn: false },
    { name: 'fixed', prepare: withoutComposedPages, refused: ['app.diy_page/page/load_user_center'] },
  ],
  '/pages-account/pages/diy_page/diy_page/diy_page': [
    { name: 'widgets', query: { id: 1 } },
    { name: 'services', query: { id: 2 } },
  ],
} satisfies SweepCases
