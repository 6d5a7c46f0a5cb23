import { static_url } from '@/shell/http'

/** How a picture fills its box; `aspectFill` and `widthFix` need no style of their own. */
export type PictureMode = 'widthFix' | 'aspectFill' | 'aspectFit' | 'scaleToFill'

export const fits = {
  widthFix: undefined,
  aspectFill: undefined,
  aspectFit: { objectFit: 'contain' },
  scaleToFill: { objectFit: 'fill' },
} as const

// The placeholder pictures are set once as CSS variables, not on each of many pictures.
for (const shape of ['square', 'higher', 'wider']) {
  const address = static_url(`static/components/nodata/no-img-${shape}.png`)
  document.documentElement.style.setProperty(`--waiting-${shape}`, `url("${address}")`)
}
