import { attempt, no, type Answer } from './answer'
import { toGcj02, type Point } from './coordinates'
import { openSheet } from './sheet'

export interface Place extends Point {
  name: string
  address: string
}

export interface Position {
  /** One fix in GCJ-02. It never takes longer than 20 seconds, the permission prompt included. */
  locate(): Promise<Answer<Point>>
  /** Shows a place on a map, from where the phone's map app can take over. */
  openInMap(place: Place, zoom?: number): Promise<Answer>
}

const reasons = { 1: 'refused', 2: 'failed', 3: 'failed' } as const

export const position: Position = {
  locate: () =>
    attempt(
      () =>
        new Promise<Answer<Point>>((resolve) => {
          if (!('geolocation' in navigator)) return resolve(no('missing'))
          setTimeout(() => resolve(no('failed', 'Timed out')), 20_000)
          navigator.geolocation.getCurrentPosition(
            ({ coords }) => resolve({ ok: true, ...toGcj02(coords) }),
            ({ code, message }) => resolve(no(reasons[code as 1 | 2 | 3], message)),
            { timeout: 10_000, maximumAge: 10_000 },
          )
        }),
    ),

  openInMap: (place, zoom = 16) => openSheet(() => import('./sheets/PlaceView.vue'), { place, zoom }),
}
