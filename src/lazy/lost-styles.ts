/* The bundler requests each style sheet once only: code that came on a second try would be drawn without it. */

const lost = new Set<HTMLLinkElement>()
const reloading = new Set<Promise<unknown>>()

// Texts are also read under Node, where there is no window.
globalThis.addEventListener?.(
  'error',
  ({ target }) => {
    if (target instanceof HTMLLinkElement && target.rel === 'stylesheet') lost.add(target)
  },
  true,
)

/** Requests the style sheets that failed again; true when none is missing any more. */
export async function reloadLostStyles(): Promise<boolean> {
  for (const link of lost) {
    const copy = link.cloneNode() as HTMLLinkElement
    const done = new Promise((resolve) => (copy.onload = copy.onerror = resolve))
    reloading.add(done)
    void done.then(() => reloading.delete(done))
    link.replaceWith(copy)
  }
  lost.clear()
  await Promise.all(reloading)
  return !lost.size
}
