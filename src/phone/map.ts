import { lazyComponent } from '@/lazy'
import type { Point } from './coordinates'

export { mapTiles } from './server'

export interface MapMarker extends Point {
  name: string
  /** The address of a picture of 30 by 60 px; without one a pin is drawn. */
  picture?: string
}

/**
 * A map to put into a page: see the component for what it takes. Without tiles (`mapTiles`) it shows markers on a
 * plain ground, so it is only worth its room where they tell something by themselves.
 */
export const PhoneMap = lazyComponent(() => import('./sheets/PhoneMap.vue'))
