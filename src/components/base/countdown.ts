import { onScopeDispose, readonly, ref, toValue, watch, type MaybeRefOrGetter } from 'vue'

/** By how much the phone's clock is ahead of the browser's. */
let lead = Date.now() - performance.now()
let slept = 0

/**
 * Ms that only run forward, also while the phone sleeps. The browser's own clock may stand still then, and the
 * phone's may be put right at any time: put forward, it looks like a sleep, so that only the mall knows whether a time
 * is over.
 */
export function steadyNow(): number {
  const gained = Date.now() - performance.now() - lead
  if (Math.abs(gained) > 1000) {
    lead += gained
    slept += Math.max(0, gained)
  }
  return Math.round(performance.now() + slept)
}

interface CountdownOptions {
  /** The time has run out. Not called for a countdown that had nothing left from the start. */
  onEnd?: () => void
  /** Starts anew when `seconds` changes; otherwise only the first value counts. */
  follow?: boolean
}

/**
 * Whole seconds left, counted from a deadline: right also after the phone has slept. Runs from the start when
 * there are `seconds`, and whenever `start` is called.
 */
export function useCountdown(seconds: MaybeRefOrGetter<number>, { onEnd, follow }: CountdownOptions = {}) {
  const left = ref(0)
  let deadline = 0
  let timer: ReturnType<typeof setTimeout> | undefined

  function tick(): void {
    const ms = deadline - steadyNow()
    left.value = Math.max(0, Math.ceil(ms / 1000))
    if (left.value) timer = setTimeout(tick, ms % 1000 || 1000)
    else onEnd?.()
  }

  function stop(): void {
    clearTimeout(timer)
    left.value = 0
  }

  function start(from: number): void {
    stop()
    if (!(from > 0)) return
    deadline = steadyNow() + from * 1000
    tick()
  }

  if (follow) watch(() => toValue(seconds), start, { immediate: true })
  else start(toValue(seconds))
  onScopeDispose(stop)

  return { left: readonly(left), start, stop }
}

/** Seconds as they stand in the cells of a clock. Where it shows no days, the hours go on past one. */
export function clockParts(seconds: number, showDay = true) {
  const two = (number: number) => String(Math.floor(number)).padStart(2, '0')
  return {
    day: two(seconds / 86400),
    hour: two(showDay ? (seconds / 3600) % 24 : seconds / 3600),
    minute: two((seconds / 60) % 60),
    second: two(seconds % 60),
  }
}
