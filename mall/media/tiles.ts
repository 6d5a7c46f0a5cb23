/*
 * Tiles of a made-up map: a grid of streets. Lines are placed in world coordinates, so that neighbouring
 * tiles and zoom levels fit together.
 */

/** Each kind of street: how many cross the world, as a power of two, and their width in metres. */
const kinds = [
  { power: 17, metres: 9, colour: '#ffffff', edge: '#e4e1dc' },
  { power: 15, metres: 18, colour: '#ffffff', edge: '#dcd8d1' },
  { power: 13, metres: 34, colour: '#fde9b4', edge: '#f0d287' },
]

/** Metres of the world's width, at the latitude of Hangzhou. */
const WORLD = 40_075_000 * 0.864

/** A repeatable pseudo-random number from 0 to 1. */
function chance(a: number, b: number): number {
  const value = Math.sin(a * 127.1 + b * 311.7) * 43758.5453
  return value - Math.floor(value)
}

const streetAt = (power: number, index: number, axis: number) =>
  (index + 0.5 * (chance(index, power + axis * 50) - 0.5)) / 2 ** power

const riverAt = (x: number) => {
  const at = x * 2 ** 11
  return (Math.sin(at * 2.1) * 0.16 + Math.sin(at * 0.7 + 1) * 0.3) / 2 ** 12
}

export function mapTile(z: number, x: number, y: number): string {
  const scale = 256 * 2 ** z
  const place = (value: number, tile: number) => (value * scale - tile * 256).toFixed(1)
  const parts: string[] = []

  /** The numbers of the streets that cross the tile, and one on either side. */
  const across = (power: number, tile: number) => {
    const first = Math.floor((tile / 2 ** z) * 2 ** power) - 1
    const count = Math.ceil(2 ** (power - z)) + 3
    return Array.from({ length: count }, (_, i) => first + i)
  }

  const shown = kinds.filter(({ power }) => scale / 2 ** power >= 20)
  const block = shown[0]
  if (block) {
    for (const i of across(block.power, x)) {
      for (const j of across(block.power, y)) {
        const luck = chance(i * 3 + 1, j * 7 + 2)
        const fill = luck < 0.07 ? '#d9eed2' : luck > 0.72 && block.power === 17 ? '#ebe7e1' : ''
        if (!fill) continue
        const [left, top] = [streetAt(block.power, i, 0), streetAt(block.power, j, 1)]
        const [right, bottom] = [streetAt(block.power, i + 1, 0), streetAt(block.power, j + 1, 1)]
        const [width, height] = [(right - left) * scale, (bottom - top) * scale]
        const inset = luck < 0.07 ? 0 : 0.2
        const [px, py] = [Number(place(left, x)) + width * inset, Number(place(top, y)) + height * inset]
        parts.push(
          `<rect x="${px.toFixed(1)}" y="${py.toFixed(1)}" width="${(width * (1 - 2 * inset)).toFixed(1)}" height="${(height * (1 - 2 * inset)).toFixed(1)}" fill="${fill}"/>`,
        )
      }
    }
  }

  for (const row of across(11, y)) {
    const line = Array.from({ length: 18 }, (_, i) => {
      const px = (i - 1) * 16
      const worldX = (x * 256 + px) / scale
      return `${px} ${place((row + 0.4) / 2 ** 11 + riverAt(worldX), y)}`
    })
    const width = Math.max(2, (260 / WORLD) * scale).toFixed(1)
    if (z >= 9) parts.push(`<polyline points="${line.join(' ')}" stroke="#c7e1f3" stroke-width="${width}"/>`)
  }

  for (const { power, metres, colour, edge } of shown) {
    const width = Math.max(1.4, (metres / WORLD) * scale)
    const upright = across(power, x).map((i) => `M${place(streetAt(power, i, 0), x)} -9V265`)
    const level = across(power, y).map((i) => `M-9 ${place(streetAt(power, i, 1), y)}H265`)
    const path = [...upright, ...level].join('')
    parts.push(
      `<path d="${path}" stroke="${edge}" stroke-width="${(width + 1.6).toFixed(1)}"/><path d="${path}" stroke="${colour}" stroke-width="${width.toFixed(1)}"/>`,
    )
  }
  return `<svg xmlns="http://www.w3.org/2000/svg" width="256" height="256" viewBox="0 0 256 256" fill="none" stroke-linejoin="round"><rect width="256" height="256" fill="#f4f2ee"/>${parts.join('')}</svg>`
}
