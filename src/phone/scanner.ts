import type { Answer } from './answer'
import { openSheet } from './sheet'

export interface Scanner {
  /** The text of a code: seen by the camera, found in a picture or typed. */
  scan(): Promise<Answer<{ text: string }>>
}

/** The reader comes with the sheet: no message could be shown above an open one. */
async function loadScanner() {
  const [sheet] = await Promise.all([
    import('./sheets/ScannerSheet.vue'),
    import('./read-code').then((file) => file.codeReader()),
  ])
  return sheet
}

export const scanner: Scanner = {
  scan: () => openSheet(loadScanner),
}
