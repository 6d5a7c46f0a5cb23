import type { MallApp } from '@mall/app'
import { chatTransport } from '@/phone/web-chat'
import type { ApiReply } from '@/records/reply'
import { topPage } from '@/runtime/stack'
import { setTransport } from '@/shell/http'
import { wait } from './waiting'

/** A number is a delay in ms. */
export type Trouble = 'refused' | 'lost' | 'down' | 'status' | 'no-json' | 'no-data' | number

/** Changes the data of a reply in place, or returns other data. Untyped: tests send what the records rule out. */
// eslint-disable-next-line @typescript-eslint/no-explicit-any
export type Edit = (data: any, form: URLSearchParams) => unknown

type Send = () => Promise<Response>

interface Rule {
  route: string
  left: number
  run(send: Send, form: URLSearchParams): Promise<Response>
}

export type Network = ReturnType<typeof connect>['network']

/**
 * Connects the app to a sample mall. A rule names a route, all routes (`*`), or the first request of each page to
 * each route (`each`), and returns a function that ends it.
 */
export function connect(shop: MallApp) {
  const asked: { route: string; form: URLSearchParams }[] = []
  const holds: Rule[] = []
  const troubles: Rule[] = []
  const answers: Rule[] = []
  const met = new Set<string>()
  /** `open` leaves out requests that are held back; `changes` counts each change of it. */
  const traffic = { open: 0, changes: 0 }
  const count = (step: number) => {
    traffic.open += step
    traffic.changes++
  }

  // The browser takes its time to refuse the phone's position.
  navigator.geolocation.getCurrentPosition = (found, failed, options) => {
    const end = () => void setTimeout(() => count(-1))
    count(1)
    Geolocation.prototype.getCurrentPosition.call(
      navigator.geolocation,
      (fix) => (found(fix), end()),
      (error) => (failed?.(error), end()),
      options,
    )
  }
  chatTransport.send = (url, init) => {
    count(1)
    return shop.fetch(new Request(url, { ...init, signal: null })).finally(() => count(-1))
  }
  setTransport(async (url, init) => {
    const route = new URL(url).pathname.slice(1)
    const form = new URLSearchParams(String(init.body))
    asked.push({ route, form })
    const request = `${topPage()?.path} ${route}`
    const names = ['*', route, met.has(request) ? '' : 'each']
    met.add(request)

    const ruled = (rules: Rule[], send: Send): Send => {
      const rule = rules.find((one) => one.left > 0 && names.includes(one.route))
      if (!rule) return send
      rule.left--
      return () => rule.run(send, form)
    }
    let asking = new Request(url, { ...init, signal: null })
    const answered = ruled(answers, () => shop.fetch(asking))
    // A foreign mall writes hand-written answers in its own way, too.
    const fromMall = () =>
      shop.subjects.foreign.answer(asking, (translated) => {
        asking = translated
        return answered()
      })
    const send = ruled(holds, ruled(troubles, fromMall))
    count(1)
    try {
      const response = await send()
      const text = await response.text()
      return Object.assign(response, { text: async () => text })
    } finally {
      // The app reads the reply first.
      setTimeout(() => count(-1))
    }
  })

  /** The latest answer for a route replaces those before it. */
  function addAnswer(rule: Rule): () => void {
    answers.unshift(rule)
    return () => void (rule.left = 0)
  }

  const network = {
    asked,
    /** The fields of each request to a route so far. */
    sent: (route: string) =>
      asked.filter((one) => one.route === route).map(({ form }) => Object.fromEntries(form)),
    /** Spoils the next reply. */
    trouble(route: string, kind: Trouble, times = route === 'each' ? Infinity : 1): () => void {
      const rule: Rule = { route, left: times, run: (send) => spoil(kind, send) }
      troubles.push(rule)
      return () => void (rule.left = 0)
    },
    /** Keeps the next request from the mall until the returned function is called. */
    hold(route: string, times = 1): () => void {
      const waiting: (() => void)[] = []
      const rule: Rule = {
        route,
        left: times,
        async run(send) {
          count(-1)
          await new Promise<void>((resolve) => waiting.push(resolve))
          return send()
        },
      }
      holds.push(rule)
      return () => {
        rule.left = 0
        for (const release of waiting.splice(0)) {
          count(1)
          release()
        }
      }
    },
    /** From now on succeeds with this data without asking the mall, or edits the data of the mall's reply. */
    answer(route: string, data: Edit | Record<string, unknown> | unknown[] | null, times = Infinity) {
      return addAnswer({
        route,
        left: times,
        async run(send, form) {
          if (typeof data !== 'function') return Response.json({ errcode: 0, message: '', data })
          const reply = (await (await send()).json()) as ApiReply
          const edited = await data(reply.data, form)
          return Response.json(edited === undefined ? reply : { ...reply, data: edited })
        },
      })
    },
    /** From now on sends this whole reply, such as a refusal with a certain errcode, without asking the mall. */
    reply(route: string, reply: Record<string, unknown>, times = Infinity) {
      return addAnswer({ route, left: times, run: async () => Response.json(reply) })
    },
  }
  return { network, traffic }
}

async function spoil(kind: Trouble, send: Send): Promise<Response> {
  switch (kind) {
    case 'refused':
      return Response.json({ errcode: 1, message: 'refused for a test', data: {} })
    case 'down':
      throw new TypeError('Failed to fetch')
    case 'lost':
      await send()
      throw new TypeError('Failed to fetch')
    case 'status':
      return new Response('', { status: 500 })
    case 'no-json':
      return new Response('<html>')
    case 'no-data':
      return Response.json({ errcode: 0, message: '' })
    default:
      await wait(kind)
      return send()
  }
}
