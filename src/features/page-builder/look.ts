import type { CSSProperties } from 'vue'
import { toNumber } from '@/shell/values'

/** A size that the mall gives in px. Values that are no number or above 2000 are ignored. */
export function px(size: unknown): string | undefined {
  const number = typeof size === 'number' ? size : Number.parseFloat(String(size))
  return Number.isFinite(number) && Math.abs(number) <= 2000 ? `${number}px` : undefined
}

export function percent(value: unknown): string | undefined {
  return value === undefined || value === '' ? undefined : `${toNumber(value)}%`
}

/** Space on the sides of a box; what is missing is 0. */
export function space(...sides: unknown[]): string {
  return sides.map((side) => px(side) ?? '0').join(' ')
}

/** A whole number between two bounds, for columns and rows. */
export function count(value: unknown, least: number, most: number, otherwise = least): number {
  const number = Math.trunc(toNumber(value, NaN))
  return Number.isFinite(number) && number >= least ? Math.min(number, most) : otherwise
}

const isPicture = (src: unknown): src is string => typeof src === 'string' && /^(https?:\/\/|\/)/.test(src)

/** A colour or gradient with a picture over it. */
export function ground(color: unknown, picture?: unknown): CSSProperties {
  return {
    background: typeof color === 'string' ? color : undefined,
    ...(isPicture(picture)
      ? { backgroundImage: `url(${JSON.stringify(picture)})`, backgroundSize: '100% 100%' }
      : {}),
  }
}

/** Whether `ground` leaves a widget white, or without a colour of its own. */
export function isPlain(color: unknown, picture?: unknown): boolean {
  const white = /^(white|#fff(fff)?(ff)?|rgba?\(255,255,255(,1)?\))?$/i
  return !isPicture(picture) && white.test(String(color ?? '').replace(/\s/g, ''))
}

/** The proportions of a picture, known before it comes; a square when the mall does not tell. */
export function shape(width: unknown, height: unknown): string {
  const [w, h] = [toNumber(width), toNumber(height)]
  return w > 0 && h > 0 ? `${w} / ${h}` : '1'
}

/** The look of a widget. Its sizes and flags may also come as numbers: read them with `px`, `isOn` and the like. */
export type Style = Record<string, string | undefined>

/** Colour, size, weight, side and line height of a text, from fields such as `tip_size`. */
export function type(style: Style, prefix = ''): CSSProperties {
  const lines = toNumber(style[`${prefix}lineHeight`])
  return {
    color: style[`${prefix}color`],
    fontSize: px(style[`${prefix}size`]),
    fontWeight: style[`${prefix}weight`],
    textAlign: style[`${prefix}align`] as CSSProperties['textAlign'],
    // Small numbers are multiples of the size.
    lineHeight: lines > 0 && lines < 5 ? lines : px(lines || undefined),
  }
}
