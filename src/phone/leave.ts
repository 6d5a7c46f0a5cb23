/**
 * For what the app itself opens in place of its page: another app, which leaves the page where it is, or a restart.
 * The browser would ask whether typed words may be lost.
 */
export function leaveUnasked(go: () => void): void {
  // Added last, it has the last word.
  const dontAsk = (event: BeforeUnloadEvent): void => void (event.returnValue = '')
  addEventListener('beforeunload', dontAsk)
  go()
  setTimeout(() => removeEventListener('beforeunload', dontAsk), 1000)
}
