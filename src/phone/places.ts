import type { Answer } from './answer'
import type { Point } from './coordinates'
import type { Place } from './position'
import { openSheet } from './sheet'

/** The names that the picker gives to the person's own position and to a bare point of the map. */
export const OWN_POSITION = '我的位置'
export const MAP_POINT = '地图位置'

/** A failure has words for people; another try may help unless it is `final`. */
export type Found<T> = ({ ok: true } & T) | { ok: false; message: string; final?: boolean }

/** Who knows the places that the picker offers. */
export interface PlaceFinder {
  /** Where to begin when the phone does not tell where it is. */
  known(): { city?: string; point?: Point }
  /** Names a point. */
  describe(point: Point): Promise<Found<{ city: string; address: string }>>
  /** The places of a city that match some words or, without words, those around a point. */
  search(city: string, words: string, near?: Point): Promise<Found<{ places: Place[] }>>
  /** The cities that match some words or, without words, all. */
  cities(words: string): Promise<Found<{ cities: string[] }>>
  centreOf(city: string): Promise<Point | undefined>
}

export interface Places {
  /** Lets the person choose a place, starting at a point or where they are. */
  pick(finder: PlaceFinder, start?: Point): Promise<Answer<Place>>
}

export const places: Places = {
  pick: (finder, start) => openSheet(() => import('./sheets/PlacePicker.vue'), { finder, start }),
}
