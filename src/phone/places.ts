import type { Answer } from './answer'
import type { Point } from './coordinates'
import type { Place } from './position'
import { openSheet } from './sheet'

/** The names that the picker gives to the person's own position and to a bare point of the map. */
export const OWN_POSITION = '我的位置'
export const MAP_POINT = '地图位置'

export interface Places {
  /** Lets the person choose a place on a map, starting at a point or where they are. */
  pick(start?: Point): Promise<Answer<Place>>
}

export const places: Places = {
  pick: (start) => openSheet(() => import('./sheets/PlacePicker.vue'), { start }),
}
