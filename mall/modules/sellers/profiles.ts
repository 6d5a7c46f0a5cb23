import type { Tone } from '../../media/drawing'

/** What a seller's page tells beyond the catalogue. */
export interface Profile {
  /** The colours of its banners. */
  tone: Tone
  /** In cents. */
  minimumOrder?: number
  localDelivery?: boolean
}

const profiles: Record<number, Profile> = {
  0: { tone: 'red', localDelivery: true },
  11: { tone: 'blue' },
  12: { tone: 'green', minimumOrder: 1900, localDelivery: true },
  13: { tone: 'violet' },
  14: { tone: 'orange' },
  15: { tone: 'green', minimumOrder: 1000 },
  16: { tone: 'orange', localDelivery: true },
}

export const profileOf = (sellerId: number): Profile => profiles[sellerId] ?? { tone: 'red' }
