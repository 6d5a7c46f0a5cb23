/*
 * Opens a page in one of its sweep cases on a fresh mall. Whatever the case has to prepare is
 * posted to that mall first, and the result, such as an order's id, joins the page's query.
 */
import type { ApiReply } from '@/records/reply'
import type { PagePath } from '@/runtime/url'
import { formBody } from '@/shell/http'
import type { MallApp } from '@mall/app'
import { LIN, open, type OpenOptions } from '../kit'
import type { Post, SweepCase } from '../kit/sweep-cases'
import { casesOf } from './pages'

/** Opens a page in one of its cases: filled, with a fresh mall. */
export function openCase(path: string, sweepCase: SweepCase, options: OpenOptions = {}) {
  const { signedIn = true, stored, prepare } = sweepCase
  // A copy, because the preparation writes into it and the case may be opened again.
  const query = { ...sweepCase.query }
  return open(path, {
    signedIn,
    stored,
    query,
    ...options,
    async mall(shop) {
      // Fills the very object passed as query above. A guest gives user 0, who posts without a
      // token.
      Object.assign(query, await prepare?.(shop, postTo(shop, signedIn === true ? LIN : Number(signedIn))))
      await options.mall?.(shop)
    },
  })
}

/** Opens a page in the last of its cases. */
export const openFilled = (path: PagePath, network?: OpenOptions['network']) =>
  openCase(path, casesOf(path).at(-1)!, { network })

function postTo(shop: MallApp, userId: number): Post {
  return async (route, params) => {
    const body = formBody({ ...params, token: userId ? shop.mall.signIn(userId) : '' })
    const response = await shop.fetch(new Request(`${location.origin}/${route}`, { method: 'POST', body }))
    const reply = (await response.json()) as ApiReply
    // A refused preparation stops here with its route named, instead of showing up later as an odd
    // page.
    if (reply.errcode !== 0) throw new Error(`The mall refuses ${route}: ${reply.message}`)
    return reply.data
  }
}
