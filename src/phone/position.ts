import { attempt, no, type Answer } from './answer'
import { apps } from './apps'
import { toGcj02, type Point } from './coordinates'
import { mapTiles } from './server'
import { openSheet } from './sheet'

export interface Place extends Point {
  name: string
  address: string
}

export interface Position {
  /** One fix in GCJ-02. It never takes longer than 20 seconds, the permission prompt included. */
  locate(): Promise<Answer<Point>>
  /** Shows a place on a map, from where the phone's map app can take over. Without map tiles that opens at once. */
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

  openInMap: (place, zoom = 16) =>
    mapTiles()
      ? openSheet(() => import('./sheets/PlaceView.vue'), { place, zoom })
      : apps.openUrl(mapAppUrl(place)),
}

/** The place in the phone's map app or, without one, on its web page. */
export function mapAppUrl({ name, address, latitude, longitude }: Place): string {
  const query = new URLSearchParams({
    position: `${longitude},${latitude}`,
    name: name || address,
    coordinate: 'gaode',
    callnative: '1',
  })
  return `https://uri.amap.com/marker?${query}`
}
