import { cachedFile, cachedPage, unfitVersion, updateCache } from './cache'
import { BASE, serverPage, type AppPage } from './version'

/*
 * Serves the app's own files from the phone; all other requests pass by. The script is the same for every version
 * of the app, so it may replace an older one at any time.
 */

/** The DOM's types do not describe a service worker. */
interface WorkerEvent {
  waitUntil(work: Promise<unknown>): void
}
declare const self: {
  oninstall(): void
  onfetch(event: WorkerEvent & { request: Request; respondWith(response: Promise<Response>): void }): void
  onmessage(event: WorkerEvent & MessageEvent<string> & { source: { id: string } }): void
  skipWaiting(): Promise<void>
  clients: {
    claim(): Promise<void>
    matchAll(options: { includeUncontrolled: true }): Promise<{ id: string; url: string }[]>
  }
}

/**
 * A start waits this long to hear from the server whether the host's settings have changed, and ten times as long for
 * the page of a version that the phone cannot store.
 */
const SERVER_WAIT_MS = 400
/** A version that fails to start never asks for the next one: after this long the worker fetches that unasked. */
const RESCUE_MS = 20_000

const pause = (ms: number) => new Promise<undefined>((resolve) => setTimeout(resolve, ms))

const isPage = (path: string) =>
  path.startsWith(BASE) && (!path.includes('.') || path === `${BASE}index.html`)

/** What the host has written into the page: which mall is behind the app. */
const settingsOf = ({ html }: AppPage) => String(html.match(/<meta[^>]*(sample-mall|mall-url)[^>]*>/g))

let updates = Promise.resolve()

/** One update at a time. A failure leaves the cache usable, and the next update goes on from there. */
const queueUpdate = (versionsInUse?: () => Promise<string[] | undefined>) =>
  (updates = updates.then(() => updateCache(versionsInUse)).catch(console.warn))

async function startPage(request: Request, event: WorkerEvent): Promise<Response> {
  const cached = await cachedPage()
  if (!cached) return fetch(request)
  const coming = serverPage()
  event.waitUntil(
    coming.then(async (server) => {
      if (server && server.version !== cached.version) await pause(RESCUE_MS).then(() => queueUpdate())
    }),
  )
  const unfit = unfitVersion(cached)
  const server = await Promise.race([coming, pause(unfit ? 10 * SERVER_WAIT_MS : SERVER_WAIT_MS)])
  const isOther = server && (settingsOf(server) !== settingsOf(cached) || server.version === unfit)
  return isOther ? server.response : cached.response
}

self.oninstall = () => void self.skipWaiting()

self.onfetch = (event) => {
  const { request } = event
  const { origin, pathname } = new URL(request.url)
  if (request.method !== 'GET' || origin !== location.origin) return
  if (pathname.startsWith(`${BASE}assets/`)) {
    event.respondWith(cachedFile(pathname).then((file) => file ?? fetch(request)))
    // A frame's page is left to the server, which decides who may frame which address.
  } else if (request.destination === 'document' && isPage(pathname)) {
    event.respondWith(startPage(request, event))
  }
}

/** A window sends the version that it runs. The reply is the cached version after an update, if there is one. */
self.onmessage = (event) => {
  async function versionsInUse(): Promise<string[] | undefined> {
    const windows = await self.clients.matchAll({ includeUncontrolled: true })
    const others = windows.some(
      ({ id, url }) => id !== event.source.id && url.startsWith(location.origin + BASE),
    )
    return others ? undefined : [event.data]
  }
  async function answer(): Promise<void> {
    await self.clients.claim()
    await queueUpdate(versionsInUse)
    event.ports[0]?.postMessage((await cachedPage())?.version)
  }
  event.waitUntil(answer())
}
