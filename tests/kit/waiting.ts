import { vi } from 'vitest'

export const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))

/** True when code was still loading: a busy machine can take many seconds to compile a page for the first time. */
async function waitForCode(): Promise<boolean> {
  const start = performance.now()
  await vi.dynamicImportSettled()
  return performance.now() - start > 200
}

/** Polls until `ask` returns something; on a time-out its last error tells what was missing. */
export async function until<T>(ask: () => T, ms = 10_000): Promise<NonNullable<T>> {
  let end = performance.now() + ms
  for (;;) {
    let problem: unknown
    try {
      const found = ask()
      if (found) return found
    } catch (error) {
      problem = error
    }
    if (performance.now() > end) {
      if (!(await waitForCode())) throw problem ?? new Error(`Waited in vain for ${ask}`)
      end = performance.now() + ms
    }
    await wait(15)
  }
}

/** Resolves after the next frame, when scroll events and intersection observers have run too. */
export const drawn = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)))

/**
 * Waits until all requests are answered, lazy code and texts are loaded, and a frame has passed without anything
 * new. The app's own timers, such as the step after a toast, are not waited for.
 */
export async function settle(root: Element, traffic = { open: 0, changes: 0 }): Promise<void> {
  let redraws = 0
  const watcher = new MutationObserver(() => redraws++)
  watcher.observe(root, { childList: true, subtree: true })
  const activity = () => redraws + traffic.changes
  const end = performance.now() + 20_000
  try {
    for (let frames = 0; ; frames++) {
      const before = activity()
      await vi.dynamicImportSettled()
      await drawn()
      await vi.dynamicImportSettled()
      if (!traffic.open && activity() === before) return
      // On a busy machine a single import can use up the time.
      if (frames > 100 && performance.now() > end)
        throw new Error(`The app never settles: ${traffic.open} requests are open`)
    }
  } finally {
    watcher.disconnect()
  }
}
