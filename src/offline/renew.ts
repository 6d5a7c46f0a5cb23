import { timeoutSignal } from '@/phone/timeout'
import { BASE, CACHE, readList, runningVersion } from './version'

const PATIENCE_MS = 10_000

/**
 * A file that was fetched while the server had only half of it stays in the browser's caches, for a year if need be.
 * Before a reload, this gives up what the worker has stored, and fetches anew what came like that to this page.
 */
export async function renewFiles(): Promise<void> {
  const signal = timeoutSignal(PATIENCE_MS)
  const get = (address: string, cache?: RequestCache) => fetch(address, { cache, signal })
  const sizeOf = async (...file: Parameters<typeof get>) => (await (await get(...file)).blob()).size

  try {
    // The worker lets this request pass. Without the server, what is stored is all there is.
    if (!(await get(BASE, 'no-store')).ok) return
    await window.caches?.delete(CACHE).catch(() => undefined)
    const version = runningVersion()
    if (!version) return
    const used = performance.getEntriesByType('resource').map(({ name }) => new URL(name).pathname)
    await Promise.all(
      readList(await (await get(version, 'reload')).json()).map(async ({ path, size }) => {
        if (used.includes(path) && (await sizeOf(path)) !== size) await sizeOf(path, 'reload')
      }),
    )
  } catch {
    // What is still missing or wrong shows after the reload.
  }
}
