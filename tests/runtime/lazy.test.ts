/*
 * Checks what the app does when a part of its code fails to load: it shows a message with a retry,
 * and the retry either brings the part, reports the missing connection or reloads the app. Two
 * switches in a shared state decide the outcome, one for the missing file and one for the server.
 * The same cases run for a page, a component and code that a tap needs.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { lazyComponent, loadCode } from '@/lazy'
import { BASE } from '@/offline/version'
import { setUpRuntime } from '@/runtime/app'
import { navigateBack, navigateTo, topPage } from '@/runtime/stack'
import { prepareTexts } from '@/shell/language'
import { fakePhone, open, until } from '../kit'

const FAILED = 'Part of the app could not be loaded'
const Part = defineComponent(() => () => h('p', 'It came'))

async function withMissingFile() {
  const app = await open(undefined, { locale: 'en' })
  await app.settled()
  const restart = vi.fn()
  fakePhone({ update: { restart } })
  // The two fail separately: with the server up and the file missing the part is gone for good,
  // with both down it is only the network.
  const state = { file: false, server: true }
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // A success alone is not the app: while it is down, a host may send a page of its own.
  const page = () =>
    state.server ? `<meta content='${BASE}assets/files-1.json' name='app-files'>` : 'Back soon'
  vi.spyOn(window, 'fetch').mockImplementation(async () => new Response(page()))
  onTestFinished(() => void vi.restoreAllMocks())
  // The switch is read at each call, so a retry with the same loader succeeds once state.file is
  // true.
  const load = () => (state.file ? Promise.resolve(Part) : Promise.reject(new TypeError('Failed to fetch')))
  return { app, restart, state, load }
}

type Load = () => Promise<typeof Part>

function openPage(load: Load): void {
  setUpRuntime({ load: () => load, prepare: prepareTexts })
  navigateTo('/pages-other/pages/system/about_us/about_us')
}

function openComponent(load: Load): void {
  const Lazy = lazyComponent(load)
  openPage(async () => defineComponent(() => () => h('div', h(Lazy))))
}

/**
 * The third kind opens no page until loadCode has yielded the part, so the failure shows on the
 * page already open.
 */
const kinds: [string, (load: Load) => unknown][] = [
  ['a page', openPage],
  ['a component', openComponent],
  ['what a tap needs', (load) => loadCode(load).then((part) => part && openPage(async () => part))],
]

test.each(kinds)('%s that did not come says so, and comes once the network is back', async (_, start) => {
  const { app, restart, state, load } = await withMissingFile()
  state.server = false
  start(load)
  await app.see(FAILED)
  await app.tap('Try again')
  await app.see(/No connection/)
  await app.settled()
  state.file = true
  await app.tap('Try again')
  await app.see('It came')
  await app.gone(FAILED)
  expect(restart).not.toHaveBeenCalled()
})

test.each(kinds)(
  '%s that is gone for good reloads the app, after a question if text was typed',
  async (_, start) => {
    const { app, restart, load } = await withMissingFile()
    // Marked before start, so for the first two kinds the typed text lies on the page beneath the
    // one that failed.
    topPage()!.typed = true
    start(load)
    await app.tap('Try again')
    await app.see(/may be lost/)
    expect(restart).not.toHaveBeenCalled()
    await app.tap('Reload')
    await until(() => restart.mock.calls.length)
  },
)

test('a missing component is told of on its own page only', async () => {
  const { app, load } = await withMissingFile()
  openComponent(load)
  await app.see(FAILED)
  navigateBack()
  await app.gone(FAILED)
})
