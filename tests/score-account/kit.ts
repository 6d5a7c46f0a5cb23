/*
 * Opens a points page for the tests and adds the points mall's subjects and a view of the ledger
 * to the app.
 */
import { pointsMall } from '@mall/modules'
import { LIN, type OpenOptions } from '../kit'
import { open } from '../wallet/kit'

export const PAGES = '/score/pages/score_account'
export const POINTS_PAGE = '/pages-account/pages/account/account_detail/score'
export const MAYBE_DONE = /may have gone through/

/** Opens a page of the points account, signed in and in English. */
export async function openAt(page: string, options: OpenOptions = {}) {
  const app = await open(`${PAGES}/${page}`, { signedIn: true, locale: 'en', ...options })
  const points = () => app.subjects.ledger.amount(LIN, 'points')
  // before is fixed at opening, while points() reads the ledger anew; both are LIN's, whoever is
  // signed in.
  return { ...app, ...app.subjects.use(pointsMall), points, before: points() }
}

export type App = Awaited<ReturnType<typeof openAt>>
