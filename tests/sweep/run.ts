import { beforeAll, expect, onTestFinished, test, vi } from 'vitest'
import type { MallApp } from '@mall/app'
import type { ApiReply } from '@/records/reply'
import { widgetsPath } from '@/runtime/page-table'
import { topPage } from '@/runtime/stack'
import { ahead } from '@/features/page-builder/diy-host'
import { until, type Network } from '../kit'
import type { State, SweepCase } from '../kit/sweep-cases'
import { openCase } from './open-case'
import { allPages, casesOf } from './pages'
import { withNulls } from './replies'
import { findState, isBroken, lasting, smallFields, textsOf } from './view'

/** The pages are dealt out to this many test files, which run side by side. */
const PARTS = 8
/** Lists and widgets load when they come near: a page is scrolled through in steps, but not for ever. */
const SCROLL_STEP = 1500
const SCROLL_STEPS = 10
/** Some pages load a part after a timer of their own. */
const LATE_MS = 4000

interface Run {
  name: string
  locale?: 'zh' | 'en'
  bare?: boolean
  foreign?: boolean
  network?: (network: Network) => void
  /** The replies mean the same as in the first run, so the page has to show the same. */
  sameAsFirst?: boolean
  /** The replies hold nothing, so the page may end empty or failed, or lead elsewhere. */
  starved?: boolean
}

const runs: Run[] = [
  { name: 'zh', bare: true },
  { name: 'nulls', sameAsFirst: true, bare: true, network: ({ answer }) => answer('*', withNulls) },
  { name: 'foreign', sameAsFirst: true, foreign: true },
  { name: 'en', locale: 'en' },
  {
    name: 'no data',
    starved: true,
    network({ answer }) {
      answer('*', null)
      // Without the application info no page would send its own requests.
      answer('app.util/init', () => undefined)
    },
  },
]

export function sweep(part: number): void {
  // Short pages load on by themselves.
  const { ms } = ahead
  beforeAll(() => {
    ahead.ms = 0
    return () => void (ahead.ms = ms)
  })
  const paths = allPages.filter((_, index) => index % PARTS === part - 1)
  for (const path of paths) {
    for (const sweepCase of casesOf(path)) {
      test(`${path} ${sweepCase.name ?? ''}`.trim(), () => check(path, sweepCase), 120_000)
    }
  }
}

async function check(path: string, sweepCase: SweepCase): Promise<void> {
  const errors = watchErrors()
  const problems: string[] = []
  let first: Shown | undefined
  for (const run of runs) {
    const { found, shown } = await visit(path, sweepCase, run)
    if (run === runs[0]) first = shown
    else if (run.sameAsFirst && first && shown) {
      for (const text of first.early) if (!shown.all.has(text)) found.add(`lacks “${text}”`)
      for (const text of shown.early) if (!first.all.has(text)) found.add(`adds “${text}”`)
    }
    for (const problem of new Set([...errors.splice(0), ...found])) problems.push(`${run.name}: ${problem}`)
  }
  if (problems.length) expect.fail(problems.join('\n'))
}

/** The texts of a page. Where it is too long to read to the end, the last ones may differ from run to run. */
interface Shown {
  all: Set<string>
  early: Set<string>
}

/** Opens a page with a fresh mall and reads it. */
async function visit(path: string, sweepCase: SweepCase, run: Run) {
  const { leadsTo = path } = sweepCase
  const meant: State[] = [...(sweepCase.meant ?? []), ...(run.starved ? (['empty', 'failed'] as const) : [])]
  const found = new Set<string>()
  const app = await openCase(path, sweepCase, {
    locale: run.locale,
    bare: run.bare,
    foreign: run.foreign,
    network: run.network,
    mall(shop) {
      if (!run.starved) watchRefusals(shop, sweepCase.refused ?? [], found)
    },
  })
  await app.settled()
  if (!run.starved) await app.onPage(leadsTo.slice(1)).catch(() => found.add(`leads to ${app.page()}`))

  const shown: Shown = { all: new Set(), early: new Set() }
  let atEnd = false
  for (let step = 0; step < SCROLL_STEPS && !atEnd; step++) {
    const scroller = topPage()!.scroller!
    const page = scroller.parentElement!
    if (step) scroller.scrollTop += SCROLL_STEP
    if (step || leadsTo !== path) await app.settled()
    if (!meant.includes('loading') && findState(page, 'loading')) {
      await until(() => !findState(page, 'loading'), LATE_MS).catch(() => meant.push('loading'))
      await app.settled()
      const still = findState(page, 'loading')
      if (still && topPage()!.scroller === scroller) found.add(`still loading: ${still}`)
    }
    for (const state of ['empty', 'failed'] as const) {
      const mark = !meant.includes(state) && findState(page, state)
      if (mark) found.add(`ends ${state}: ${mark}`)
    }
    if (!step && !textsOf(run.starved ? page : scroller).length) found.add('is blank')
    for (const text of textsOf(app.root)) if (isBroken(text)) found.add(`shows “${text}”`)
    for (const name of smallFields(page)) found.add(`the field “${name}” has text below 16 px`)
    for (const text of textsOf(page)) shown.all.add(lasting(text))
    atEnd = scroller.scrollTop + scroller.clientHeight >= scroller.scrollHeight - 1
    if (atEnd || step < SCROLL_STEPS / 2) shown.early = new Set(shown.all)
  }
  await app.close()
  return { found, shown: path === `/${widgetsPath}` ? undefined : shown }
}

/** A page may hide a refusal, or only toast it. */
function watchRefusals(shop: MallApp, meant: string[], found: Set<string>): void {
  const { fetch } = shop
  shop.fetch = async (request) => {
    const response = await fetch(request)
    const route = new URL(request.url).pathname.slice(1)
    // The chat's hub answers with a stream, or with a status alone.
    if (route.startsWith('im/') && response.ok) return response
    const reply = response.ok ? ((await response.clone().json()) as ApiReply) : undefined
    if (reply?.errcode !== 0 && !meant.includes(route))
      found.add(`the mall refuses ${route}: ${reply?.message}`)
    return response
  }
}

/** Collects what is logged or thrown during this test. */
function watchErrors(): string[] {
  const errors: string[] = []
  const note = (error: unknown) => {
    // A busy browser only says that it tells some sizes a frame later.
    if (String(error).includes('ResizeObserver loop')) return
    const place = error instanceof Error ? /\/src\/[^?:)]+/.exec(error.stack ?? '')?.[0] : undefined
    errors.push(place ? `${error} in ${place}` : String(error))
  }
  const spies = [vi.spyOn(console, 'error'), vi.spyOn(console, 'warn')]
  for (const spy of spies) spy.mockImplementation(note)
  const onError = (event: ErrorEvent) => note(event.error ?? event.message)
  const onRejection = (event: PromiseRejectionEvent) => note(event.reason)
  addEventListener('error', onError)
  addEventListener('unhandledrejection', onRejection)
  onTestFinished(() => {
    removeEventListener('error', onError)
    removeEventListener('unhandledrejection', onRejection)
    for (const spy of spies) spy.mockRestore()
  })
  return errors
}
