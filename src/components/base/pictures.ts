import { static_url } from '@/shell/http'

/** How a picture fills its box. */
export type PictureMode = 'widthFix' | 'aspectFill' | 'aspectFit' | 'scaleToFill'

export const objectFit = {
  widthFix: 'cover',
  aspectFill: 'cover',
  aspectFit: 'contain',
  scaleToFill: 'fill',
} as const

/** What stands in a picture's place until it comes. */
export const waitingPicture = (shape: 'square' | 'higher' | 'wider' = 'square'): string =>
  `url("${static_url(`static/components/nodata/no-img-${shape}.png`)}")`
