import type { Answer } from './answer'
import { openSheet } from './sheet'

export interface Scanner {
  /** The text of a code: seen by the camera, found in a picture or typed. */
  scan(): Promise<Answer<{ text: string }>>
}

export const scanner: Scanner = {
  scan: () => openSheet(() => import('./sheets/ScannerSheet.vue')),
}
