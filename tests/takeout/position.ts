import { onTestFinished } from 'vitest'
import { replacePhone } from '@/phone'

/** The phone's position can be switched on and off. */
export function position(found: boolean) {
  const state = { found }
  const locate = async () =>
    state.found
      ? ({ ok: true, latitude: 30.27, longitude: 120.13 } as const)
      : ({ ok: false, reason: 'refused' } as const)
  onTestFinished(replacePhone({ position: { locate } }))
  return state
}
