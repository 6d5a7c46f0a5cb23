/*
 * One run of the app, from its start until it is closed. Another may follow in the same document, as in tests:
 * nothing of the former may reach it.
 */

let run = 0
const resets = new Set<() => void>()

/** For what is kept outside of pages: `reset` puts it back when the app is closed. */
export function onRunEnd(reset: () => void): void {
  resets.add(reset)
}

export function endRun(): void {
  run++
  for (const reset of resets) reset()
}

/** Tells from now on whether the present run has ended. */
export function followRun(): () => boolean {
  const mine = run
  return () => mine !== run
}

/** The same promise, but never settled once `isOver`. */
export function unless<T>(isOver: () => boolean, promise: Promise<T>): Promise<T> {
  return new Promise((resolve, reject) =>
    promise.then(
      (value) => !isOver() && resolve(value),
      (error: unknown) => !isOver() && reject(error instanceof Error ? error : new Error(String(error))),
    ),
  )
}

/** The same promise, but never settled once the app has been closed. */
export const whileRunning = <T>(promise: Promise<T>): Promise<T> => unless(followRun(), promise)
