/*
 * Turns the style fields of a list into flags and CSS variables for its cards, and picks the
 * picture that a row shows.
 */
import type { CSSProperties } from 'vue'
import { toNumber } from '@/shell/values'
import { px, space, type Style } from '../look'

/** How a list of a composed page lays out its cards. */
export interface ListLook {
  columns: number
  /** The picture beside the text. */
  line: boolean
  carousel: boolean
  css: CSSProperties
}

/**
 * Any format other than 2 or 3 gives one column, so format 4 means `columns` 1 with `line` true.
 */
const columns: Record<string, number> = { 2: 2, 3: 3 }

export function listLook(style: Style): ListLook {
  const carousel = toNumber(style.display) === 2
  // A carousel has a single vertical padding, used above and below; other lists name the two
  // separately.
  const above = carousel ? style.y_outerpadding : style.y_up_outerpadding
  const below = carousel ? style.y_outerpadding : style.y_down_outerpadding
  // `--picture-corner` prefers `img_radius` to `innerRadius`; when `px` gives nothing for either,
  // a non-zero inner margin makes it 8px, and otherwise it stays undefined.
  return {
    columns: columns[String(style.format)] ?? 1,
    line: toNumber(style.format) === 4,
    carousel,
    css: {
      padding: space(above, style.x_outerpadding, below),
      background: style.outsidecolor,
      '--columns': columns[String(style.format)] ?? 1,
      '--gap': px(style.innerpadding) ?? '0px',
      '--inside': style.insidecolor,
      '--margin': px(style.innermargin),
      '--corner': px(style.border_radius),
      '--picture-corner':
        px(style.img_radius ?? style.innerRadius) ?? (toNumber(style.innermargin) ? '8px' : undefined),
      '--name': style.namecolor,
      '--brief': style.briefcolor,
      '--sales': style.salecountcolor,
    } as CSSProperties,
  }
}

/** The picture that a list shows of its rows. */
export const pictureOf = (row: { image?: string; cover?: string }, style: Style): string | undefined =>
  toNumber(style.format_detail) === 2 ? row.cover || row.image : row.image
