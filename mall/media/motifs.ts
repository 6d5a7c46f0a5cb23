/*
 * A set of drawing makers: each takes texts, emoji, sizes or colours and returns a function that
 * draws once it is given a painter. Drawings with emoji wait for the painter to load them; the
 * others use just shapes and text. All end in one SVG string with fixed or given dimensions.
 * Coloured grounds define a single gradient and refer to it by its default id, `tone`.
 */
import { codeOf, gradient, type Painter, svg, type Tone, tones, words } from './drawing'
import { mark } from './marks'

/**
 * Nothing is loaded or drawn until this is called, so making one costs almost nothing.
 */
export type Drawing = (paint: Painter) => Promise<string>

/** An empty state: an emoji on a grey cloud. */
export const empty =
  (thing: string): Drawing =>
  async (paint) =>
    svg(
      360,
      280,
      `<g fill="#eeeef3"><ellipse cx="180" cy="150" rx="130" ry="92"/><circle cx="86" cy="184" r="52"/><circle cx="278" cy="186" r="48"/></g>
<ellipse cx="180" cy="244" rx="96" ry="10" fill="#d9d9e3"/><g fill="#dcdce6"><circle cx="62" cy="72" r="7"/><circle cx="304" cy="58" r="10"/><circle cx="326" cy="96" r="5"/></g>
${await paint.thing(codeOf(thing), 180, 150, 164)}`,
    )

export const face =
  (thing: string, ground = '#f0ecff'): Drawing =>
  async (paint) =>
    svg(
      200,
      200,
      `<rect width="200" height="200" fill="${ground}"/>${await paint.thing(codeOf(thing), 100, 102, 132)}`,
    )

/**
 * A side of 108 around the middle of 120 leaves a margin of 6 all round.
 */
export const icon =
  (thing: string): Drawing =>
  async (paint) =>
    svg(120, 120, await paint.thing(codeOf(thing), 60, 60, 108))

/** A flat icon by its name in Remix Icon. */
export const flat =
  (name: string, colour: string): Drawing =>
  (paint) =>
    mark(paint, name, colour)

export const scene =
  (tone: Tone, width: number, height: number, ...things: string[]): Drawing =>
  async (paint) => {
    // One step more than there are things leaves equal room at both ends: two things on a width of
    // 750 have their middles at 250 and 500.
    const step = width / (things.length + 1)
    // Half the height, nine tenths of a step so that neighbours do not touch, and 260 at most. Two
    // things on 750 by 320 get min(160, 225, 260) = 160.
    const side = Math.min(height * 0.5, step * 0.9, 260)
    // The results keep the order of `things`, whichever loads first. Without things, just the
    // ground is drawn.
    const drawn = await Promise.all(
      things.map((thing, i) => paint.thing(codeOf(thing), step * (i + 1), height * 0.5, side)),
    )
    return svg(
      width,
      height,
      `<defs>${gradient(tones[tone])}</defs><rect width="${width}" height="${height}" fill="url(#tone)"/>
<circle cx="${width * 0.92}" cy="0" r="${height * 0.6}" fill="#fff" opacity=".08"/><circle cx="${width * 0.1}" cy="${height}" r="${height * 0.45}" fill="#fff" opacity=".07"/>${drawn.join('')}`,
    )
  }

/**
 * The `y` of a text is its baseline, so it is lowered by a third of the size to look centred:
 * height 300 and size 60 give 170.
 */
export const saying =
  (width: number, height: number, tone: Tone, text: string, size: number): Drawing =>
  async () =>
    svg(
      width,
      height,
      `<defs>${gradient(tones[tone])}</defs><rect width="${width}" height="${height}" fill="url(#tone)"/>${words(text, width / 2, height / 2 + size / 3, size, 'fill="#fff" font-weight="700" text-anchor="middle"')}`,
    )

/** The top of a page: two lines at the left, a thing at the right. */
export const headline =
  (title: string, line: string, thing: string): Drawing =>
  async (paint) =>
    svg(
      750,
      320,
      `<defs>${gradient(tones.red)}</defs><rect width="750" height="320" fill="url(#tone)"/><circle cx="570" cy="190" r="170" fill="#fff" opacity=".1"/>
${words(title, 48, 156, 56, 'fill="#fff" font-weight="700"')}${words(line, 48, 212, 30, 'fill="#fff"')}${await paint.thing(codeOf(thing), 560, 184, 190)}`,
    )

/** A heading between two strokes. */
export const caption =
  (text: string): Drawing =>
  async () =>
    svg(
      750,
      72,
      `<path d="M130 32h80M540 32h80" stroke="#fbb1bf" stroke-width="3" stroke-linecap="round"/>${words(text, 375, 44, 35, 'fill="#222" font-weight="600" text-anchor="middle"')}`,
    )

/** Stands for a picture; without a ground of its own, the app's shows. */
export const noPicture =
  (width: number, height: number, ground = 'none'): Drawing =>
  async () => {
    // The picture sign measures 64 by 52 with its strokes, so half of that is taken off the
    // middle: 360 by 280 puts its corner at 148, 114.
    const x = width / 2 - 32
    const y = height / 2 - 26
    return svg(
      width,
      height,
      `<rect width="${width}" height="${height}" fill="${ground}"/><g transform="translate(${x} ${y})" fill="none" stroke="#c4c4cf" stroke-width="4" stroke-linejoin="round"><rect x="2" y="2" width="60" height="48" rx="7"/><circle cx="20" cy="18" r="5"/><path d="M4 44l18-16 12 10 10-8 16 14"/></g>`,
    )
  }

/**
 * The path is drawn in the coordinates of the 160 square, over a disc of radius 56 around 80, 80.
 * As a `const`, this must stand above `tick` and `cross`, which call it while the module loads.
 */
const ring =
  (colour: string, path: string): Drawing =>
  async () =>
    svg(
      160,
      160,
      `<circle cx="80" cy="80" r="76" fill="${colour}" opacity=".14"/><circle cx="80" cy="80" r="56" fill="${colour}"/><path d="${path}" fill="none" stroke="#fff" stroke-width="11" stroke-linecap="round" stroke-linejoin="round"/>`,
    )

/**
 * Goes from 55, 82 down to 73, 100 and up to 107, 62.
 */
export const tick = ring('#08804f', 'M55 82l18 18 34-38')
/**
 * Two separate strokes that meet at the middle of the disc, 80, 80.
 */
export const cross = ring('#f6375b', 'M62 62l36 36M98 62l-36 36')

/**
 * The width follows the number of characters, not their measured size: up to two get 72, more get
 * 96. Three full-width characters of size 28 take about 84, which still fits.
 */
export const ticker =
  (text: string): Drawing =>
  async () =>
    svg(
      text.length > 2 ? 96 : 72,
      40,
      words(text, 2, 30, 28, 'fill="#f6375b" font-weight="800" font-style="italic"'),
    )

/**
 * `points` goes into `d`, so it must be path data with its commands, within 60 by 20.
 */
export const flourish =
  (points: string): Drawing =>
  async () =>
    svg(60, 20, `<path d="${points}" fill="none" stroke="#f6375b" stroke-width="3" stroke-linecap="round"/>`)
