import { BASE, runningVersion } from './version'

/** The first page is at rest when nothing has arrived for this long. */
const QUIET_MS = 2000
/** Some pages never stop sending requests. */
const BUSY_LIMIT_MS = 15_000
/** A browser may stop the worker in the middle of an update. */
const UPDATE_LIMIT_MS = 180_000

function atRest(): Promise<void> {
  return new Promise((resolve) => {
    const limit = Date.now() + BUSY_LIMIT_MS
    let busy = false
    const arrivals = new PerformanceObserver(() => (busy = true))
    arrivals.observe({ entryTypes: ['resource'] })
    const timer = setInterval(() => {
      busy ||= [...document.images].some((image) => !image.complete && image.loading !== 'lazy')
      if (!busy || Date.now() > limit) {
        clearInterval(timer)
        arrivals.disconnect()
        resolve()
      }
      busy = false
    }, QUIET_MS)
  })
}

/** Has the worker cache the server's version. Gives the version that is cached afterwards, if any. */
function updateCache(worker: ServiceWorker): Promise<string | undefined> {
  return new Promise((resolve) => {
    const { port1, port2 } = new MessageChannel()
    port1.onmessage = ({ data }) => resolve(data)
    worker.postMessage(runningVersion(), [port2])
    setTimeout(resolve, UPDATE_LIMIT_MS, runningVersion())
  })
}

/**
 * Puts the app's files on the phone once the first page is at rest, and later those of each new version.
 * `onReconnect` tells when there is a network again.
 */
export async function keepAppOnPhone(onReconnect: (run: () => void) => unknown): Promise<void> {
  // The development server has no version, and a page in a frame is only a guest.
  if (!runningVersion() || !('serviceWorker' in navigator) || window !== top) return
  await atRest()
  async function refresh(): Promise<void> {
    try {
      await navigator.serviceWorker.register(`${BASE}service-worker.js`)
      await updateCache((await navigator.serviceWorker.ready).active!)
    } catch {
      // Without a worker the app runs from the server.
    }
  }
  onReconnect(() => void refresh())
  document.addEventListener('visibilitychange', () => document.hidden || refresh())
  await refresh()
}

/** Fetches this version of the server's as a whole. True when the next start will run it. */
export async function fetchVersion(version: string): Promise<boolean> {
  const registration = await navigator.serviceWorker?.getRegistration().catch(() => undefined)
  const cached = registration?.active && (await updateCache(registration.active))
  // With nothing cached, the next start comes from the server.
  return !cached || cached === version
}
