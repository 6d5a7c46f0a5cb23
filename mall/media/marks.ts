import { type Painter, svg } from './drawing'

/** Three leaning cards, which no icon set has. */
const UNIONPAY = [
  ['#e21836', 'M4.9 5h5l-2.8 14H2.6a1.6 1.6 0 0 1-1.5-1.9L3.3 6.3A1.6 1.6 0 0 1 4.9 5z'],
  ['#00447c', 'M10.4 5h4.9l-2.8 14H7.6z'],
  ['#007b84', 'M15.8 5h5.6a1.6 1.6 0 0 1 1.5 1.9l-2.2 10.8a1.6 1.6 0 0 1-1.6 1.3H13z'],
]
  .map(([colour, path]) => `<path fill="${colour}" d="${path}"/>`)
  .join('')

/** A Remix icon in one colour, or the sign of UnionPay. */
export async function mark(paint: Painter, name: string, colour: string): Promise<string> {
  const shapes = name === 'unionpay' ? UNIONPAY : await paint.icon(name)
  return svg(120, 120, `<g transform="scale(5)" color="${colour}">${shapes}</g>`)
}
