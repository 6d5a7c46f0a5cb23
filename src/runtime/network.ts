import { phone } from '@/phone'

const listeners = new Set<() => void>()

/** Runs each time the phone has a network again, or another one. A page's data use `whenOnline` of `usePage`. */
export function onReconnect(run: () => void): () => void {
  listeners.add(run)
  return () => void listeners.delete(run)
}

/** Gives a function that stops it. */
export const followNetwork = (): (() => void) =>
  phone.device.onNetwork((type) => type !== 'none' && listeners.forEach((run) => run()))
