import { BASE, CACHE, request } from './version'

/** The app's files that have come to this page. The browser's own record ends with the 250th. */
const arrived = new Set<string>()
new PerformanceObserver((list) => {
  for (const { name } of list.getEntries()) if (name.startsWith(`${origin}${BASE}assets/`)) arrived.add(name)
}).observe({ entryTypes: ['resource'] })

/**
 * A file that was fetched while the server had only half of it stays in the browser's caches, for a year if need be.
 * Before a reload, this gives up what the worker has stored, and asks the server again for what has come to this page.
 */
export async function renewFiles(): Promise<void> {
  await window.caches?.delete(CACHE).catch(() => undefined)
  // What is still missing or wrong shows after the reload.
  await Promise.allSettled([...arrived].map(async (file) => (await request(file, 'reload', 10_000)).blob()))
}
