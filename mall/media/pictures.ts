/*
 * Turns a description of a picture into an address, and such an address back into an SVG. The path
 * builders put the drawing's code in the path and the options in the query. `pictureRoutes` checks
 * both, picks the drawing function from `kinds` by the first segment and hands it the `Painter`,
 * the code and the query. The drawing functions bring their own defaults, since the query is plain
 * text and may lack any option. Finished pictures are kept as promises in one map, which the fixed
 * pictures of `StaticPictures` share.
 */
import type { Hono } from 'hono'
import type { Surroundings } from '../surroundings'
import { codeOf, gradient, Painter, phrase, svg, type Tone, tones, words } from './drawing'
import { filmRoutes } from './films'
import { mark } from './marks'
import { qrCode } from './qr'
import type { StaticPictures } from './static-pictures'

/*
 * Pictures are drawn on request: an emoji on a pale background. The functions below return their paths.
 */

export interface GoodsPicture {
  /** One of six pale grounds, 0 to 5. */
  ground?: number
  /** The layout: alone, close up, beside `with`, or three in a row. */
  pose?: 'one' | 'near' | 'pair' | 'row'
  /**
   * Another emoji, which stands behind the main one in the `pair` pose; the other poses ignore it.
   */
  with?: string
  /** Hue rotation in degrees. */
  turn?: number
}

export interface Banner {
  title: string
  text?: string
  button?: string
  /** One to three emojis. */
  things: string[]
  /** One of the colour pairs of `tones`. */
  tone?: Tone
  /** Height for a width of 750. */
  height?: number
}

/**
 * `with` becomes a code like the main emoji, because the route refuses a `with` that has anything
 * but hexadecimal digits and hyphens. If it is left out, the spread leaves an undefined value that
 * `address` drops.
 */
export const goodsPicture = (thing: string, look: GoodsPicture = {}) =>
  address('goods', thing, { ...look, with: look.with && codeOf(look.with) })

/** The drawing alone, without a ground. */
export const iconPicture = (thing: string) => address('icon', thing)

/** A flat icon by its name in Remix Icon, or `unionpay`. */
export const markPicture = (name: string, colour = '#333333') =>
  `/pictures/mark/${name}.svg?colour=${colour.slice(1)}`

/**
 * Ground 0 never shows up in the address, as `address` drops it; `face` falls back to the same
 * ground.
 */
export const facePicture = (thing: string, ground = 0) => address('face', thing, { ground })

export const logoPicture = (thing: string, tone: Tone = 'red') => address('logo', thing, { tone })

/** A shop seen from the street. */
export const storePicture = (thing: string, tone: Tone = 'red') => address('store', thing, { tone })

/**
 * The first emoji stands in the path and again in the list. With no emojis the list joins to an
 * empty text and is dropped, so `banner` draws the present from the path.
 */
export const bannerPicture = ({ things, ...rest }: Banner) =>
  address('banner', things[0] ?? '🎁', { ...rest, things: things.map(codeOf).join(',') })

/** A few words beside a drawing, on a pale ground: half as wide as a banner. */
export const tilePicture = (thing: string, look: { title: string; text: string; tone: Tone }) =>
  address('tile', thing, look)

/** The heading of a section, with a way on at the right. It stands on the page's ground. */
export const headingPicture = (look: { title: string; note?: string; more: string }) =>
  `/pictures/heading/more.svg?${new URLSearchParams(look)}`

/** A picture of goods with their price below, and with the former one if there is any. */
export function offerPicture(goods: string, price: string, was: string): string {
  // The look of the goods picture is carried over, so `/pictures/goods/1f34e.svg?ground=2` at
  // 12.50 becomes `/pictures/offer/1f34e.svg?ground=2&price=12.50&was=`. A path without a query
  // leaves `look` undefined, which gives an empty set of parameters.
  const [path = '', look] = goods.replace('/goods/', '/offer/').split('?')
  return `${path}?${new URLSearchParams([...new URLSearchParams(look), ['price', price], ['was', was]])}`
}

export interface Poster {
  title: string
  text: string
  /**
   * Printed as it stands. If it is empty, the title and the text move up into its place.
   */
  price: string
  /**
   * Centred below the QR code.
   */
  tip: string
  thing: string
  /** Drawn as a QR code. */
  link: string
}

export const posterPicture = ({ thing, ...rest }: Poster) => address('poster', thing, { ...rest })

/**
 * Falsy options (0, empty text, undefined) are left out, so leaving an option out must mean the
 * same to the drawing function. The query keeps the order of the object's keys, and the same
 * options in another order make another address and another cache entry.
 */
function address(kind: string, thing: string, look: object = {}): string {
  const query = new URLSearchParams()
  for (const [name, value] of Object.entries(look)) if (value) query.set(name, String(value))
  return `/pictures/${kind}/${codeOf(thing)}.svg${query.size ? `?${query}` : ''}`
}

/**
 * The index is the `ground` of the query, so a change of order recolours existing addresses. A
 * number outside the list falls back to the first colour.
 */
const grounds = ['#ffeef1', '#fff7dc', '#fff0e3', '#e7f3ff', '#f0ecff', '#e6f7ef']

/**
 * `shadow` refers to this gradient by its id, so a picture that uses it must have this in its
 * `defs`.
 */
const shadowLight =
  '<radialGradient id="shadow"><stop offset=".35" stop-color="#3c3550" stop-opacity=".1"/><stop offset="1" stop-color="#3c3550" stop-opacity="0"/></radialGradient>'

const shadow = (x: number, y: number, rx: number) =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${rx * 0.14}" fill="url(#shadow)"/>`

const lit = (colour: string) =>
  `<radialGradient id="light" cy=".42" r=".62"><stop offset=".1" stop-color="#fff"/><stop offset="1" stop-color="${colour}"/></radialGradient>`

/**
 * Gives a whole SVG element, which `offer` also nests in its own picture.
 */
async function goods(paint: Painter, code: string, look: URLSearchParams): Promise<string> {
  const ground = grounds[Number(look.get('ground') ?? 0)] ?? grounds[0]!
  // Text that is no number becomes 0, which means no filter at all.
  const turn = Number(look.get('turn')) || 0
  const other = look.get('with') ?? ''
  const filter = turn ? 'filter="url(#turn)"' : ''
  // Functions, so that only the chosen layout is painted. Later entries cover earlier ones: in
  // `pair` the companion comes first and stands behind, without the filter, so the hue rotation
  // changes only the main thing. Without a companion the main thing appears twice.
  const poses: Record<string, () => Promise<string>[]> = {
    one: () => [paint.thing(code, 200, 188, 236, filter)],
    near: () => [paint.thing(code, 214, 214, 400, filter)],
    pair: () => [paint.thing(other || code, 278, 176, 150), paint.thing(code, 158, 204, 196, filter)],
    row: () => [
      paint.thing(code, 92, 176, 128, filter),
      paint.thing(code, 308, 176, 128, filter),
      paint.thing(code, 200, 206, 168, filter),
    ],
  }
  const pose = look.get('pose') ?? 'one'
  const things = await Promise.all((poses[pose] ?? poses.one!)())
  // Close up, the thing fills the whole square and leaves no floor for a shadow.
  const under = pose === 'near' ? '' : shadow(200, 332, pose === 'one' ? 118 : 160)
  const colours = turn
    ? `<filter id="turn" color-interpolation-filters="sRGB"><feColorMatrix type="hueRotate" values="${turn}"/></filter>`
    : ''
  return svg(
    400,
    400,
    `<defs>${lit(ground)}${shadowLight}${colours}</defs><rect width="400" height="400" fill="url(#light)"/>${under}${things.join('')}`,
  )
}

/**
 * The cast checks nothing; the last fallback catches a tone that the table lacks.
 */
function toneOf(look: URLSearchParams): readonly string[] {
  return tones[(look.get('tone') ?? 'red') as Tone] ?? tones.red
}

async function banner(paint: Painter, code: string, look: URLSearchParams): Promise<string> {
  // Missing, zero or unreadable heights become 280, others are held between 120 and 1500: 50 gives
  // 120 and 3000 gives 1500.
  const height = Math.min(1500, Math.max(120, Number(look.get('height')) || 280))
  // Cut to three, because `places` below has layouts for one, two and three things.
  const codes = (look.get('things') ?? code).split(',').slice(0, 3)
  const middle = height / 2
  // A height of 280 gives 156.8. At 400 the 224 is capped, to 200 for a single thing and to 168
  // for several.
  const side = Math.min(height * 0.56, codes.length > 1 ? 168 : 200)
  // Each place is x, y and size. All lie in the right part, since the words start at 38 from the
  // left.
  const places = [
    [[612, middle, side * 1.25]],
    [
      [530, middle - 8, side],
      [658, middle + 18, side],
    ],
    [
      [480, middle - 6, side * 0.92],
      [666, middle - 16, side * 0.96],
      [576, middle + 34, side * 0.88],
    ],
  ][codes.length - 1]!
  const things = await Promise.all(
    codes.map((c, i) => paint.thing(c, places[i]![0]!, places[i]![1]!, places[i]![2]!)),
  )
  const title = look.get('title') ?? ''
  const text = look.get('text') ?? ''
  const button = look.get('button') ?? ''
  const size = title.length > 12 ? (title.length > 18 ? 32 : 38) : 48
  // The baseline of the title. At a height of 280 it is 130, or 94 with a button, which needs the
  // room below the text.
  const top = middle - (button ? 46 : 10)
  // An estimate, as text can't be measured here: 48 for the ends, 25 for a character from the CJK
  // ranges upwards and 14 for others. Three Chinese characters give 123, `Shop` gives 104.
  const width = [...button].reduce((sum, char) => sum + (char > '\u2e80' ? 25 : 14), 48)
  return svg(
    750,
    height,
    `<defs>${gradient(toneOf(look))}</defs><rect width="750" height="${height}" fill="url(#tone)"/>
<circle cx="690" cy="0" r="${height * 0.7}" fill="#fff" opacity=".08"/><circle cx="560" cy="${height}" r="${height * 0.5}" fill="#fff" opacity=".07"/>
${things.join('')}${words(title, 38, top, size, 'fill="#fff" font-weight="700"')}${words(text, 38, top + 46, 25, 'fill="#fff" opacity=".92"')}
${button ? `<rect x="38" y="${top + 72}" width="${width}" height="50" rx="25" fill="#fff"/>${words(button, 38 + width / 2, top + 106, 24, `fill="${toneOf(look)[1]}" font-weight="700" text-anchor="middle"`)}` : ''}`,
  )
}

async function tile(paint: Painter, code: string, look: URLSearchParams): Promise<string> {
  const [pale, , deep] = toneOf(look)
  return svg(
    400,
    176,
    `<rect width="400" height="176" fill="#fff"/><rect width="400" height="176" fill="${pale}" opacity=".2"/>
${await paint.thing(code, 322, 88, 124)}${words(look.get('title') ?? '', 26, 78, 36, `fill="${deep}" font-weight="700"`)}
${words(look.get('text') ?? '', 26, 124, 27, 'fill="#555"')}`,
  )
}

async function store(paint: Painter, code: string, look: URLSearchParams): Promise<string> {
  const [pale, strong, deep] = toneOf(look)
  // Ten stripes of 51 run from 45 to 555, so the awning reaches 15 beyond the shop front on either
  // side. The arc's radius of 25.5 is half a stripe, which rounds the lower end.
  const stripes = Array.from({ length: 10 }, (_, i) => {
    const x = 45 + i * 51
    return `<path d="M${x} 120h51v62a25.5 25.5 0 0 1-51 0z" fill="${i % 2 ? '#fff' : strong}"/>`
  })
  // The thing is painted twice: in the window, and last on the sign above the door.
  return svg(
    600,
    400,
    `<defs>${gradient(['#eaf3ff', '#fff4ec'])}</defs><rect width="600" height="400" fill="url(#tone)"/><rect y="352" width="600" height="48" fill="#e3e0e6"/>
<rect x="60" y="60" width="480" height="292" rx="10" fill="#fffaf4"/><rect x="60" y="40" width="480" height="84" rx="14" fill="${deep}"/>
<rect x="92" y="216" width="250" height="110" rx="8" fill="#cfe6f7"/><path d="M92 300l90-84h50l-118 110h-22z" fill="#fff" opacity=".5"/>
<rect x="384" y="216" width="112" height="136" rx="8" fill="${pale}"/><rect x="396" y="228" width="88" height="84" rx="5" fill="#dceefa"/><circle cx="398" cy="330" r="5" fill="#fff"/>
${await paint.thing(code, 218, 270, 88)}${stripes.join('')}${await paint.thing(code, 300, 82, 66)}`,
  )
}

/** Two by three, and sharp down to a quarter of the screen. */
async function offer(paint: Painter, code: string, look: URLSearchParams): Promise<string> {
  // The cents are set smaller: `12.50` splits into `12` and `.50`. A price without a point gets no
  // cents.
  const [whole = '', cents = ''] = (look.get('price') ?? '').split('.')
  const was = look.get('was')
  const price = phrase(0, 490, [
    ['¥', 60],
    [whole, 88],
    [cents && `.${cents}`, 60],
  ])
  // The goods picture brings its own ids (`light`, `shadow`, `turn`) into the same document, so
  // the id of the clip path must differ from them. A former price of `99.00` is shown as `99`.
  return svg(
    400,
    600,
    `<defs><clipPath id="corners"><rect width="400" height="400" rx="40"/></clipPath></defs><rect width="400" height="600" fill="#fff"/>
<g clip-path="url(#corners)">${await goods(paint, code, look)}</g><g fill="#d81e44" font-weight="700">${price}</g>
${was ? words(`¥${was.replace('.00', '')}`, 0, 580, 64, 'fill="#707070" text-decoration="line-through"') : ''}`,
  )
}

/**
 * Needs neither painter nor code; `more` in the address is only there to satisfy the route's
 * pattern for file names.
 */
async function heading(_: Painter, __: string, look: URLSearchParams): Promise<string> {
  const text = (name: string) => look.get(name) ?? ''
  const title = phrase(24, 56, [
    [text('title'), 34, 'fill="#222" font-weight="600"'],
    [text('note'), 24, 'fill="#707070" dx="16"'],
  ])
  return svg(
    750,
    84,
    `${title}${words(text('more'), 702, 55, 24, 'fill="#707070" text-anchor="end"')}
<path d="M711 39l8 8-8 8" fill="none" stroke="#707070" stroke-width="2.5"/>`,
  )
}

async function poster(paint: Painter, code: string, look: URLSearchParams): Promise<string> {
  const text = (name: string) => look.get(name) ?? ''
  // What goes beyond two lines is dropped without a sign. 24 half-width characters are 12 Chinese
  // ones.
  const title = wrapped(text('title'), 24).slice(0, 2)
  const brief = wrapped(text('text'), 34).slice(0, 2)
  const top = text('price') ? 826 : 780
  // The text follows the title: with a price it starts at 876 below one line and at 922 below two.
  const below = top + title.length * 46 + 4
  const lines = [
    words(text('price'), 70, 764, 54, 'fill="#f6375b" font-weight="700"'),
    ...title.map((line, i) => words(line, 70, top + i * 46, 34, 'fill="#222" font-weight="600"')),
    ...brief.map((line, i) => words(line, 70, below + i * 34, 24, 'fill="#707070"')),
    words('Orbelle', 70, 1010, 36, 'fill="#f6375b" font-weight="700"'),
    words(text('tip'), 595, 1010, 22, 'fill="#666" text-anchor="middle"'),
  ]
  return svg(
    750,
    1100,
    `<defs>${gradient(tones.red)}${lit('#f0ecff')}${shadowLight}</defs><rect width="750" height="1100" fill="url(#tone)"/>
<rect x="40" y="40" width="670" height="1020" rx="28" fill="#fff"/><rect x="70" y="70" width="610" height="600" rx="20" fill="url(#light)"/>
${shadow(375, 586, 180)}${await paint.thing(code, 375, 360, 370)}${lines.join('')}${scannable(text('link'), 505, 790, 180)}`,
  )
}

/**
 * One path of unit squares, scaled so that the code fills `side` whatever its number of modules:
 * 25 modules on 180 give a scale of 7.2. Crisp edges keep pale seams from showing between
 * neighbouring squares.
 */
function scannable(text: string, x: number, y: number, side: number): string {
  const rows = qrCode(text)
  const dots = rows.flatMap((row, j) => row.map((dark, i) => (dark ? `M${i} ${j}h1v1h-1z` : '')))
  return `<path transform="translate(${x} ${y}) scale(${side / rows.length})" d="${dots.join('')}" fill="#222" shape-rendering="crispEdges"/>`
}

/** Lines of at most `width` half-width characters. */
function wrapped(text: string, width: number): string[] {
  const lines: string[] = []
  let line = ''
  let used = 0
  for (const part of text.match(/[\u2e80-\uffff]|[^\u2e80-\uffff\s]+\s*|\s+/gu) ?? []) {
    // A part is one wide character, which counts double, or a word with the spaces after it, which
    // count too.
    const size = part > '\u2e80' ? 2 : part.length
    // The check for `line` keeps a word that is wider than the limit from pushing an empty line
    // first; it then stands whole on a line of its own.
    if (used + size > width && line) {
      lines.push(line.trim())
      line = ''
      used = 0
    }
    line += part
    used += size
  }
  return line ? [...lines, line.trim()] : lines
}

const kinds: Record<string, (paint: Painter, code: string, look: URLSearchParams) => Promise<string>> = {
  goods,
  banner,
  tile,
  store,
  offer,
  heading,
  poster,
  // The name comes from the path. Only six lower-case hexadecimal digits pass as a colour;
  // `F5A623` is drawn in the default grey.
  mark: (paint, name, look) =>
    mark(paint, name, `#${/^[0-9a-f]{6}$/.exec(look.get('colour') ?? '')?.[0] ?? '333333'}`),
  icon: async (paint, code) => svg(200, 200, await paint.thing(code, 100, 100, 184)),
  face: async (paint, code, look) => {
    const ground = grounds[Number(look.get('ground') ?? 0)] ?? grounds[0]!
    return svg(
      200,
      200,
      `<rect width="200" height="200" fill="${ground}"/>${await paint.thing(code, 100, 102, 132)}`,
    )
  },
  logo: async (paint, code, look) => {
    const back = `<defs>${gradient(toneOf(look))}</defs><rect width="200" height="200" fill="url(#tone)"/>`
    return svg(
      200,
      200,
      `${back}<circle cx="100" cy="100" r="74" fill="#fff" opacity=".94"/>${await paint.thing(code, 100, 100, 104)}`,
    )
  },
}

/**
 * Counts pictures, not bytes.
 */
const CACHE_SIZE = 2000

export function pictureRoutes(web: Hono, surroundings: Surroundings, statics: StaticPictures): void {
  filmRoutes(web, surroundings)
  const paint = new Painter(surroundings)
  const drawn = new Map<string, Promise<string>>()
  // The map holds promises, so requests that arrive while a picture is being drawn wait for the
  // same drawing. Where `draw` gives undefined nothing is stored, and the answer is a 404.
  const answer = async (key: string, draw: () => Promise<string> | undefined): Promise<Response> => {
    const known = drawn.get(key) ?? draw()
    if (known && !drawn.has(key)) {
      if (drawn.size >= CACHE_SIZE) drawn.clear()
      drawn.set(key, known)
    }
    const picture = await known?.catch(() => undefined)
    if (!picture) return new Response('No such picture', { status: 404 })
    // Browsers may keep a picture for a year without asking again, so a changed drawing reaches
    // them only under a new address.
    return new Response(picture, {
      headers: {
        'content-type': 'image/svg+xml; charset=utf-8',
        'cache-control': 'public, max-age=31536000, immutable',
      },
    })
  }
  web.get('/pictures/:kind/:file', (c) => {
    const { pathname, search, searchParams } = new URL(c.req.url)
    const code = /^([0-9a-z]+(?:-[0-9a-z]+)*)\.svg$/.exec(c.req.param('file'))?.[1]
    // These codes come from the query and bypass the pattern for the file name. A missing
    // parameter counts as empty text, which the check below accepts.
    const codes = [...(searchParams.get('things') ?? '').split(','), searchParams.get('with') ?? '']
    // Only own keys count, so that a name such as `constructor` is not found on the object's
    // prototype.
    const draw = Object.hasOwn(kinds, c.req.param('kind')) ? kinds[c.req.param('kind')] : undefined
    const known = code && codes.every((other) => /^[0-9a-f-]*$/.test(other))
    return answer(pathname + search, () => (draw && known ? draw(paint, code, searchParams) : undefined))
  })
  // The query is left out of the key, so addresses that differ only there share one drawing. The
  // prefix keeps these keys apart from those under `/pictures/`.
  web.get('/app/static/*', (c) => {
    const path = new URL(c.req.url).pathname.slice('/app/static/'.length)
    return answer(`/static/${path}`, () => statics.draw(paint, path))
  })
}
