import { currentLocale } from '@/texts'
import { no, type Answer } from './answer'
import { CONNECTION_GIVEN_UP, type ChatClient, type ChatEvents, type HubEvent } from './chat'
import { serverUrl } from './server'

/** The waits before each new try; the last one repeats. */
const RETRY_MS = [300, 1000, 2000, 4000, 8000]
/** A connection that lasted this long was a good one: the waits start from the shortest again. */
const STEADY_MS = 10_000
const REPLY_MS = 10_000
/** The hub writes at least every 15 seconds. */
const SILENCE_MS = 35_000

/** Tests put their mall here. */
export const chatTransport = { send: (url: string, init: RequestInit) => fetch(url, init) }

const post = (action: string, fields: object, signal: AbortSignal) =>
  chatTransport.send(serverUrl(`im/${action}`), { method: 'POST', body: JSON.stringify(fields), signal })

/** Hands over the events of a stream as they come, until it ends or `signal` stops it. */
async function readEvents(stream: ReadableStream, signal: AbortSignal, take: (events: HubEvent[]) => void) {
  const reader = stream.getReader()
  const stop = () => void reader.cancel().catch(() => undefined)
  if (signal.aborted) return stop()
  signal.addEventListener('abort', stop)
  const decoder = new TextDecoder()
  let rest = ''
  for (let chunk = await reader.read(); !chunk.done && !signal.aborted; chunk = await reader.read()) {
    const blocks = (rest + decoder.decode(chunk.value, { stream: true })).split('\n\n')
    rest = blocks.pop()!
    take(blocks.filter((block) => block.startsWith('data:')).map((block) => JSON.parse(block.slice(5))))
  }
}

/** The client of the sample mall's hub: it listens to a stream of events, and speaks by plain posts. */
export function createWebChat(appId: string): ChatClient {
  const listeners: { [E in keyof ChatEvents]: Set<ChatEvents[E]> } = {
    ready: new Set(),
    notReady: new Set(),
    error: new Set(),
    messages: new Set(),
  }
  /** The present try; `key` names its connection once the hub has accepted it. */
  let line: { abort: AbortController; key?: string } | undefined
  let retry: ReturnType<typeof setTimeout> | undefined
  let queue: Promise<unknown> = Promise.resolve()

  async function listen(login: object, tell: (answer: Answer) => void, failures = 0): Promise<void> {
    const abort = new AbortController()
    const mine: typeof line = (line = { abort })
    const startedAt = performance.now()
    let silence = setTimeout(() => abort.abort(), REPLY_MS)
    let refused = false
    try {
      const response = await post('listen', { ...login, lang: currentLocale() }, abort.signal)
      refused = response.status === 403
      if (response.ok && response.body) {
        await readEvents(response.body, abort.signal, (events) => {
          clearTimeout(silence)
          silence = setTimeout(() => abort.abort(), SILENCE_MS)
          if (!mine.key && (mine.key = events[0]?.key)) {
            tell({ ok: true })
            for (const listener of listeners.ready) listener()
          }
          const batch = events.flatMap((event) => event.message ?? [])
          if (batch.length) for (const listener of listeners.messages) listener(batch)
        })
      }
    } catch {
      // However the connection broke, the cure is another try.
    }
    clearTimeout(silence)
    abort.abort()
    tell(no(refused ? 'refused' : 'failed'))
    if (line !== mine) return
    hangUp()
    if (refused) return listeners.error.forEach((listener) => listener(CONNECTION_GIVEN_UP))
    const step =
      mine.key && performance.now() - startedAt > STEADY_MS ? 0 : Math.min(failures, RETRY_MS.length - 1)
    retry = setTimeout(() => void listen(login, tell, step + 1), RETRY_MS[step])
  }

  function hangUp(): void {
    const last = line
    line = undefined
    clearTimeout(retry)
    last?.abort.abort()
    if (last?.key) for (const listener of listeners.notReady) listener()
  }

  /** One after the other, so that leaving a group never overtakes joining it. */
  function ask(action: string, fields: object): Promise<Answer> {
    const asked = line
    const answer = queue.then(async (): Promise<Answer> => {
      if (!asked?.key || asked !== line) return no('failed')
      const timer = setTimeout(() => asked.abort.abort(), REPLY_MS)
      const response = await post(action, { ...fields, key: asked.key }, asked.abort.signal).catch(
        () => undefined,
      )
      clearTimeout(timer)
      if (response?.status === 204) return { ok: true }
      if (response?.status === 403) return no('refused')
      // Nobody knows what the hub made of it; a new connection starts clean.
      asked.abort.abort()
      return no('failed')
    })
    queue = answer
    return answer
  }

  return {
    on(event, listener) {
      listeners[event].add(listener)
      return () => void listeners[event].delete(listener)
    },
    login(user, sign) {
      hangUp()
      return new Promise((resolve) => void listen({ app: appId, user, sign }, resolve))
    },
    logout: async () => hangUp(),
    setNickname: (text) => ask('nick', { text }),
    joinGroup: (group) => ask('join', { group }),
    quitGroup: (group) => ask('quit', { group }),
    async sendText(group, text) {
      const answer = await ask('send', { group, text })
      return answer.ok ? { ok: true, text } : answer
    },
  }
}
