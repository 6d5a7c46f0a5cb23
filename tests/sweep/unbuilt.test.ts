/*
 * Opens the pages that are not built yet, in both languages, and expects their notice without
 * broken texts.
 */
import { nextTick } from 'vue'
import { expect, test } from 'vitest'
import { reLaunch, topPage } from '@/runtime/stack'
import { open, until, wait } from '../kit'
import { unbuiltPages } from './pages'
import { watchErrors } from './run'
import { isBroken, textsOf } from './view'

test.each(['zh', 'en'] as const)('pages that are not built yet say so (%s)', async (locale) => {
  // The list goes on filling while the pages open: logged errors and the broken texts pushed below
  // fail the same expectation.
  const problems = watchErrors()
  const app = await open('/pages/cart/cart/cart', { locale, signedIn: true })
  await app.settled()
  for (const path of unbuiltPages) {
    reLaunch(path as never)
    await nextTick()
    await wait(0)
    await until(() => topPage()!.scroller?.querySelector('.not-built'))
    problems.push(
      ...textsOf(app.root)
        .filter(isBroken)
        .map((text) => `${path} shows “${text}”`),
    )
  }
  expect(problems).toEqual([])
})
