import type { CSSProperties } from 'vue'
import { count, type Style } from './look'

/** A place on the screen, as percentages from the edges that `positionX` and `positionY` name. */
export function fixedPlace(style: Style): CSSProperties {
  const x = style.positionX === 'left' ? 'left' : 'right'
  const y = style.positionY === 'top' ? 'top' : 'bottom'
  return { [x]: `${count(style[x], 0, 90)}%`, [y]: `${count(style[y], 0, 90)}%` }
}
