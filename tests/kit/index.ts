import { onTestFinished } from 'vitest'
import { createMall, type MallApp } from '@mall/app'
import { phone, replacePhone } from '@/phone'
import { historySettled } from '@/runtime/address'
import { reading } from '@/runtime/feedback'
import { buildUrl, outsideUrl, type QueryValue } from '@/runtime/url'
import { startApp } from '@/start-app'
import { connect, type Network } from './network'
import { settle, until, wait } from './waiting'

export type { Network, Trouble } from './network'
export { drawn, settle, until, wait } from './waiting'

reading.ms = 300

/** The ready user of the sample mall. */
export const LIN = 10086

export interface OpenOptions {
  signedIn?: boolean | number
  locale?: 'zh' | 'en'
  query?: Record<string, QueryValue>
  /** Leaves out what the sample mall's host adds to the phone: map tiles, played payments and the like. */
  bare?: boolean
  /** The mall answers as one that the app has never met; the phone is bare, too. */
  foreign?: boolean
  /** Changes the fresh mall before the app meets it. */
  mall?: (mall: MallApp) => unknown
  /** Sets up answers, holds and troubles before the app's first request. */
  network?: (network: Network) => void
  /** What an earlier run has left in the phone. */
  stored?: Record<string, unknown>
}

/** Opens the app at a page, with a fresh sample mall behind it, as a person would find it. */
export async function open(path = '/pages/index/home/home', options: OpenOptions = {}) {
  const shop = createMall({ drawing: () => Promise.resolve(new Uint8Array()) })
  await options.mall?.(shop)
  phone.storage.clear()
  phone.storage.set('app_locale', options.locale ?? 'zh')
  for (const [key, value] of Object.entries(options.stored ?? {})) phone.storage.set(key, value)
  if (options.signedIn) {
    phone.storage.set('auth_token', shop.mall.signIn(options.signedIn === true ? LIN : options.signedIn))
  }

  shop.subjects.foreign.on = options.foreign ?? false
  const restoreServices = options.bare || options.foreign ? withoutSampleServices() : undefined

  const { network, traffic } = connect(shop)
  options.network?.(network)

  history.replaceState(null, '', buildUrl(outsideUrl(path), options.query))
  const root = document.createElement('div')
  root.id = 'app'
  document.body.append(root)
  const stop = await startApp(root)
  async function close(): Promise<void> {
    if (!root.isConnected) return
    await historySettled()
    stop()
    root.remove()
    restoreServices?.()
  }
  onTestFinished(close)
  return {
    ...person(root),
    mall: shop.mall,
    ...network,
    /** Only needed before another `open` in the same test. */
    close,
    /** Waits for all requests that are not held back, for lazy code and texts, the view and the history. */
    async settled() {
      await settle(root, traffic)
      await historySettled()
    },
  }
}

/** The phone as it is before a real mall. The result brings back what the sample mall's host adds. */
export function withoutSampleServices(): () => void {
  const mark = document.querySelector('meta[name="sample-mall"]')!
  mark.remove()
  return () => document.head.append(mark)
}

/** Replaces services of the phone until the test ends. */
export function fakePhone(parts: Parameters<typeof replacePhone>[0]): void {
  onTestFinished(replacePhone(parts))
}

/** Presses the browser's back button and waits until the app has heard it. */
export async function browserBack(): Promise<void> {
  const heard = new Promise((resolve) => addEventListener('popstate', resolve, { once: true }))
  history.back()
  await heard
  await historySettled()
}

let doubleTaps = 0

/** Makes the first tap of a double tap. The second is aimed at once, and lands on what is given to the result. */
export function startDoubleTap(element: HTMLElement): (under: HTMLElement) => void {
  // A place of its own, so that no earlier tap counts as its first.
  const init = { bubbles: true, cancelable: true, detail: 1, clientX: ++doubleTaps * 100 }
  const aim = () => [new PointerEvent('pointerdown', init), new MouseEvent('click', init)]
  const [first, second] = [aim(), aim()]
  for (const event of first) element.dispatchEvent(event)
  return (under) => second.forEach((event) => under.dispatchEvent(event))
}

/** What a person sees and does. */
function person(root: HTMLElement) {
  const seen = (element: Element) => {
    const box = element.getBoundingClientRect()
    return box.width > 0 && box.height > 0 && !element.closest('[inert]')
  }
  const own = (element: Element) =>
    element.getAttribute('aria-label') ||
    [...element.childNodes]
      .filter((node) => node.nodeType === Node.TEXT_NODE)
      .map((node) => node.textContent)
      .join('')
      .trim()
  const matches = (text: string | undefined | null, wanted: string | RegExp) =>
    typeof wanted === 'string' ? text?.trim() === wanted : wanted.test(text ?? '')

  /** The last visible thing with this text of its own, label or placeholder: dialogs come after pages. */
  function find(wanted: string | RegExp, within: ParentNode = root): HTMLElement | undefined {
    const all = [...within.querySelectorAll<HTMLElement>('*')].filter(
      (element) =>
        matches(own(element), wanted) ||
        matches(element.getAttribute('placeholder'), wanted) ||
        (element.tagName === 'BUTTON' && matches(element.textContent, wanted)),
    )
    return all.findLast(seen)
  }
  const see = (wanted: string | RegExp) =>
    until(() => find(wanted) ?? fail(`Not on screen: ${wanted}\nThere is: ${root.innerText.slice(0, 600)}`))

  return {
    root,
    find,
    see,
    gone: (wanted: string | RegExp) => until(() => !find(wanted) || fail(`Still on screen: ${wanted}`)),
    async tap(wanted: string | RegExp | HTMLElement): Promise<void> {
      const element = wanted instanceof HTMLElement ? wanted : await see(wanted)
      const reach = () => {
        // What comes later may move it.
        element.scrollIntoView({ block: 'center', behavior: 'instant' })
        const box = element.getBoundingClientRect()
        const hit = document.elementFromPoint(box.x + box.width / 2, box.y + box.height / 2)
        return hit && (element.contains(hit) || hit.contains(element))
      }
      await until(() => reach() || fail(`Something lies over ${element.outerHTML.slice(0, 200)}`))
      element.click()
      await wait(0)
    },
    /** Types into the field with this label or placeholder. */
    async type(field: string | RegExp, text: string): Promise<void> {
      const named = await see(field)
      const input =
        named instanceof HTMLInputElement || named instanceof HTMLTextAreaElement
          ? named
          : named.closest('label')?.querySelector<HTMLInputElement>('input, textarea')
      if (!input) return fail(`No field at ${field}`)
      input.focus()
      input.value = text
      input.dispatchEvent(new Event('input', { bubbles: true }))
      input.dispatchEvent(new Event('change', { bubbles: true }))
      await wait(0)
    },
    /** The path of the page on top. */
    page: () => [...root.querySelectorAll<HTMLElement>('.page')].findLast((page) => seen(page))?.dataset.page,
    async onPage(path: string): Promise<void> {
      await until(() => {
        const now = [...root.querySelectorAll<HTMLElement>('.page')].findLast((page) => seen(page))
        return now?.dataset.page === path || fail(`On ${now?.dataset.page}, not on ${path}`)
      })
      await historySettled()
    },
  }
}

function fail(message: string): never {
  throw new Error(message)
}
