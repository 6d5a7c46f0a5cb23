import type { CSSProperties } from 'vue'

/** A size that the mall gives in px. What is no size, or would tear the page apart, counts for nothing. */
export function px(size: unknown): string | undefined {
  const number = typeof size === 'number' ? size : Number.parseFloat(String(size))
  return Number.isFinite(number) && Math.abs(number) <= 2000 ? `${number}px` : undefined
}

export function percent(value: unknown): string | undefined {
  return value === undefined || value === '' ? undefined : `${Number(value) || 0}%`
}

/** Space on the sides of a box; what is missing is 0. */
export function space(...sides: unknown[]): string {
  return sides.map((side) => px(side) ?? '0').join(' ')
}

/** A whole number between two bounds, for columns and rows. */
export function count(value: unknown, least: number, most: number, otherwise = least): number {
  const number = Math.trunc(Number(value))
  return Number.isFinite(number) && number >= least ? Math.min(number, most) : otherwise
}

/** A switch of the mall: 1, "1", true or "true". */
export function isOn(flag: unknown): boolean {
  return Boolean(flag) && !['0', 'false'].includes(String(flag))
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

/** The proportions of a picture, known before it comes; a square when the mall does not tell. */
export function shape(width: unknown, height: unknown): string {
  const [w, h] = [Number(width), Number(height)]
  return w > 0 && h > 0 ? `${w} / ${h}` : '1'
}

export type Style = Record<string, string | undefined>

/** Colour, size, weight, side and line height of a text, from fields such as `tip_size`. */
export function type(style: Style, prefix = ''): CSSProperties {
  const lines = Number(style[`${prefix}lineHeight`])
  return {
    color: style[`${prefix}color`],
    fontSize: px(style[`${prefix}size`]),
    fontWeight: style[`${prefix}weight`],
    textAlign: style[`${prefix}align`] as CSSProperties['textAlign'],
    // Small numbers are multiples of the size.
    lineHeight: lines > 0 && lines < 5 ? lines : px(lines || undefined),
  }
}
