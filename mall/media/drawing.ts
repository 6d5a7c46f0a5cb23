/*
 * Builds SVG drawings as strings. `Painter` fetches emoji and icons from the surroundings and
 * embeds the emoji as data URLs, while the plain functions make the frame, gradients and texts
 * around them. Callers join these pieces and wrap them with `svg`. Texts are escaped here, but
 * `more` and `inside` go in as raw markup.
 */
import type { Surroundings } from '../surroundings'

export const tones = {
  red: ['#ff7d87', '#f6375b', '#e0246f'],
  orange: ['#ffb84d', '#fc8b01', '#f2643b'],
  green: ['#5fdcb0', '#03c7a7', '#0a9d8f'],
  blue: ['#7cb8ff', '#3f83f8', '#3b5bdb'],
  violet: ['#b79bff', '#7c5cfc', '#5b3fd6'],
  dark: ['#4a4350', '#2b2b36', '#17171f'],
} as const

export type Tone = keyof typeof tones

/** As in the app. */
const font = "font-family=\"-apple-system,'PingFang SC',Roboto,'Noto Sans CJK SC','Noto Sans SC',sans-serif\""

/** The file name of an emoji's drawing: its code points. */
export function codeOf(thing: string): string {
  // Spreading splits by code point, so a surrogate pair stays one item: a heart with its variation
  // selector gives `2764-fe0f`. Padding matters for low code points, as in `00a9`.
  return [...thing].map((char) => char.codePointAt(0)!.toString(16).padStart(4, '0')).join('-')
}

/** Embeds emoji drawings in SVG, and caches them. */
export class Painter {
  /**
   * Holds promises rather than finished texts, so parallel calls for the same emoji share one
   * load.
   */
  private drawings = new Map<string, Promise<string>>()

  constructor(private surroundings: Surroundings) {}

  /** An `image` element in a square of the given side around a middle point. */
  async thing(code: string, x: number, y: number, side: number, more = ''): Promise<string> {
    const data = await this.data(code)
    // SVG places an image by its top left corner: a middle of 180 with a side of 164 gives 98.
    return `<image href="${data}" x="${x - side / 2}" y="${y - side / 2}" width="${side}" height="${side}" ${more}/>`
  }

  /** The shapes of a Remix icon. */
  icon(name: string): Promise<string> {
    // Surroundings without icons give a rejected promise, so callers meet one kind of failure.
    return this.surroundings.icon?.(name) ?? Promise.reject(new Error('No icons here'))
  }

  private data(code: string): Promise<string> {
    const known = this.drawings.get(code)
    if (known) return known
    const data = this.surroundings.drawing(code).then((bytes) => {
      // `btoa` wants one character per byte, each with a code up to 255. The loop avoids spreading
      // a large file into the arguments of one call.
      let text = ''
      for (const byte of bytes) text += String.fromCharCode(byte)
      return `data:image/webp;base64,${btoa(text)}`
    })
    this.drawings.set(code, data)
    return data
  }
}

export function svg(width: number, height: number, inside: string): string {
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${inside}</svg>`
}

function escaped(text: string): string {
  return text.replace(/[&<>"']/g, (char) => `&#${char.charCodeAt(0)};`)
}

export function gradient(tone: readonly string[], id = 'tone'): string {
  // Spaces the colours evenly: three get the offsets 0, 0.5 and 1. A tone needs at least two, as
  // one would divide zero by zero.
  const stops = tone.map((colour, i) => `<stop offset="${i / (tone.length - 1)}" stop-color="${colour}"/>`)
  return `<linearGradient id="${id}" x2="1" y2="1">${stops.join('')}</linearGradient>`
}

export function words(text: string, x: number, y: number, size: number, more = ''): string {
  return `<text x="${x}" y="${y}" font-size="${size}" ${font} ${more}>${escaped(text)}</text>`
}

/** Texts of different looks, one after the other. */
export function phrase(x: number, y: number, parts: [text: string, size: number, more?: string][]): string {
  // The spans are joined without white space, so a gap between parts must be in their texts.
  const spans = parts.map(
    ([text, size, more = '']) => `<tspan font-size="${size}" ${more}>${escaped(text)}</tspan>`,
  )
  return `<text x="${x}" y="${y}" ${font}>${spans.join('')}</text>`
}
