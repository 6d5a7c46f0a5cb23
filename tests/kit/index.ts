import { onTestFinished } from 'vitest'
import { createMall, type MallApp } from '@mall/app'
import { phone } from '@/phone'
import { historySettled } from '@/runtime/address'
import { reading } from '@/runtime/feedback'
import { topPage } from '@/runtime/stack'
import { buildUrl, type QueryValue } from '@/runtime/url'
import { setTransport } from '@/shell/http'
import { startApp } from '@/start-app'

reading.ms = 300

/** The ready user of the sample mall. */
export const LIN = 10086

interface OpenOptions {
  signedIn?: boolean | number
  locale?: 'zh' | 'en'
  query?: Record<string, QueryValue>
  /** Changes the fresh mall before the app meets it. */
  mall?: (mall: MallApp) => void
  /** What an earlier run has left in the phone. */
  stored?: Record<string, unknown>
}

export type Trouble = 'refused' | 'lost' | 'down' | 'status' | 'no-json' | 'no-data' | number

export const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))

/** Asks again until it is so; the last answer's error tells what was missing. */
export async function until<T>(ask: () => T, ms = 10_000): Promise<NonNullable<T>> {
  const end = performance.now() + ms
  for (;;) {
    let problem: unknown
    try {
      const found = ask()
      if (found) return found
    } catch (error) {
      problem = error
    }
    if (performance.now() > end) throw problem ?? new Error(`Waited in vain for ${ask}`)
    await wait(15)
  }
}

/** Opens the app at a page, with a fresh sample mall behind it, as a person would find it. */
export async function open(path = '/pages/index/home/home', options: OpenOptions = {}) {
  const shop = createMall({ drawing: () => Promise.resolve(new Uint8Array()) })
  options.mall?.(shop)
  phone.storage.clear()
  phone.storage.set('app_locale', options.locale ?? 'zh')
  for (const [key, value] of Object.entries(options.stored ?? {})) phone.storage.set(key, value)
  if (options.signedIn) {
    phone.storage.set('auth_token', shop.mall.signIn(options.signedIn === true ? LIN : options.signedIn))
  }

  const asked: { route: string; form: URLSearchParams }[] = []
  const troubles: { route: string; kind: Trouble; left: number }[] = []
  const met = new Set<string>()
  setTransport(async (url, init) => {
    const route = new URL(url).pathname.slice(1)
    asked.push({ route, form: new URLSearchParams(String(init.body)) })
    const question = `${topPage()?.path} ${route}`
    const names = ['*', route, met.has(question) ? '' : 'each']
    met.add(question)
    const trouble = troubles.find((one) => one.left > 0 && names.includes(one.route))
    const answer = () => shop.fetch(new Request(url, { ...init, signal: null }))
    if (!trouble) return answer()
    trouble.left--
    switch (trouble.kind) {
      case 'refused':
        return Response.json({ errcode: 1, message: 'refused for a test', data: {} })
      case 'down':
        throw new TypeError('Failed to fetch')
      case 'lost':
        await answer()
        throw new TypeError('Failed to fetch')
      case 'status':
        return new Response('', { status: 500 })
      case 'no-json':
        return new Response('<html>')
      case 'no-data':
        return Response.json({ errcode: 0, message: '' })
      default:
        await wait(trouble.kind)
        return answer()
    }
  })

  history.replaceState(null, '', buildUrl(path, options.query))
  const root = document.createElement('div')
  root.id = 'app'
  document.body.append(root)
  const stop = await startApp(root)
  onTestFinished(async () => {
    await historySettled()
    stop()
    root.remove()
  })
  return {
    ...person(root),
    mall: shop.mall,
    asked,
    /**
     * Spoils replies of a route, of all (`*`), or the first one to each question that a page has (`each`). Gives
     * what ends it.
     */
    trouble(route: string, kind: Trouble, times = route === 'each' ? Infinity : 1): () => void {
      const trouble = { route, kind, left: times }
      troubles.push(trouble)
      return () => void (trouble.left = 0)
    },
  }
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
    onPage: (path: string) =>
      until(() => {
        const now = [...root.querySelectorAll<HTMLElement>('.page')].findLast((page) => seen(page))
        return now?.dataset.page === path || fail(`On ${now?.dataset.page}, not on ${path}`)
      }),
  }
}

function fail(message: string): never {
  throw new Error(message)
}
