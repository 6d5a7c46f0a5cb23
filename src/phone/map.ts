import { lazyComponent } from '@/lazy'
import type { Point } from './coordinates'

export interface MapMarker extends Point {
  name: string
  /** The address of a picture of 30 by 60 px; without one a pin is drawn. */
  picture?: string
}

/** A map to put into a page: see the component for what it takes. */
export const PhoneMap = lazyComponent(() => import('./sheets/PhoneMap.vue'))
