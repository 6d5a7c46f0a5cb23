/*
 * Turns the text table of sample goods into complete articles with SKUs, pictures, descriptions
 * and reviews. `buildGoods` hands each line to `article`, which reads the cells, makes the
 * specification groups, and then builds a SKU for each combination that is not marked absent.
 * Whatever the table does not give, such as stock or reviews, is computed from the goods id. The
 * same table and `now` therefore give the same goods again.
 */
import type { Words } from '../core/mall'
import { cents } from '../core/money'
import { DAY } from '../core/time'
import { goodsPicture } from '../media/pictures'
import type { Article, Review, Sku, SpecGroupData } from './catalogue'
import { answers, type GoodsTable, opinions, people, specs, type SpecSeed } from './sample-goods'

/** Builds the goods of a table; `now` is what their reviews are dated from. */
export function buildGoods(table: GoodsTable, now: number): Article[] {
  return table.rows
    .trim()
    .split('\n')
    .map((line) => article(line.split(' | '), table, now))
}

function article(cells: string[], { source, extras }: GoodsTable, now: number): Article {
  const [thing = '', companion = ''] = cells.slice(1, 3)
  // Cell 0 is the id; cells 3 to 8 are seller, category, brand, price, former price and number
  // sold. The prices are in yuan here and become cents below. An empty cell counts as 0.
  const [id = 0, sellerId = 0, categoryId = 0, brandId = 0, price = 0, formerPrice = 0, sold = 0] = [
    cells[0],
    ...cells.slice(3, 9),
  ].map(Number)
  const seeds = cells[9]!.split(' ').map((name) => specs[name]!)
  // Cells 10 and 11 hold the name in Chinese and English, cells 12 and 13 the brief text.
  const [name, brief] = [10, 12].map((i): Words => ({ zh: cells[i]!, en: cells[i + 1]! })) as [Words, Words]
  const extra = extras[id] ?? {}
  // One of six backgrounds. The gallery goes on from it and wraps round: id 101 starts at 5 and
  // continues with 0, 1 and 2.
  const ground = id % 6
  const image = goodsPicture(thing, { ground })
  const gallery = [
    image,
    goodsPicture(thing, { ground: (ground + 1) % 6, pose: 'pair', with: companion }),
    goodsPicture(thing, { ground: (ground + 2) % 6, pose: 'near' }),
    goodsPicture(thing, { ground: (ground + 3) % 6, pose: 'row' }),
  ]
  const groups = seeds.map((seed) => group(seed, thing, ground))
  // `absent` and `soldOut` name combinations by their joined index, such as '0.1'. An absent one
  // gets no SKU, a sold-out one gets a SKU with stock 0.
  const skus = combinations(seeds.map((seed) => seed.items.length))
    .filter((index) => !extra.absent?.includes(index.join('.')))
    .map((index, i) => {
      // Spreads the stock over 12 to 191. For id 101 the first SKU gets 12 + 3737 % 180 = 149 and
      // the second 12 + 3790 % 180 = 22. `i` counts after the filter, so marking a combination
      // absent changes the stock of those behind it.
      const stock = extra.soldOut?.includes(index.join('.')) ? 0 : 12 + ((id * 37 + i * 53) % 180)
      return sku(id, index, {
        price: cents(price),
        offer: cents(extra.offer ?? 0),
        score: extra.score,
        stock,
        image,
        seeds,
        groups,
      })
    })
  return {
    id,
    sellerId,
    type: extra.type ?? 'goods',
    source,
    name,
    brief,
    description: description(name, brief, gallery),
    thing,
    image,
    gallery,
    video: extra.video,
    categoryId,
    brandId,
    groups,
    skus,
    sold,
    listPrice: cents(formerPrice),
    reviews: reviews(id, extra.reviews ?? Math.min(sold, (id * 7) % 13), skus, gallery, now, extra.opinion),
  }
}

function group(seed: SpecSeed, thing: string, ground: number): SpecGroupData {
  const items = seed.items.map((item) => ({
    name: item.name,
    extra: seed.kind === 'picture' ? goodsPicture(thing, { ground, turn: item.turn }) : (item.colour ?? ''),
  }))
  return { name: seed.name, kind: seed.kind, items }
}

/** All ways to choose one of each: [0, 0], [0, 1] … */
export function combinations(counts: number[]): number[][] {
  // Each step appends every item of the next group to the rows so far, so the last group changes
  // fastest: [2, 2] gives [0, 0], [0, 1], [1, 0], [1, 1]. Without groups the one empty row
  // remains, which makes a single SKU.
  return counts.reduce<number[][]>(
    (rows, count) => rows.flatMap((row) => Array.from({ length: count }, (_, i) => [...row, i])),
    [[]],
  )
}

interface SkuParts {
  price: number
  offer: number
  score?: number
  stock: number
  image: string
  seeds: SpecSeed[]
  groups: SpecGroupData[]
}

function sku(
  id: number,
  index: number[],
  { price, offer, score, stock, image, seeds, groups }: SkuParts,
): Sku {
  // The factors of the chosen items multiply; an item without one counts as 1.
  const factor = index.reduce((product, at, g) => product * (seeds[g]!.items[at]!.factor ?? 1), 1)
  // A changed price is rounded to ten cents: 5900 with factor 1.25 gives 7375, then 7380. With
  // factor 1 the price of the table stays to the cent.
  const own = factor === 1 ? price : Math.round((price * factor) / 10) * 10
  const pictured = groups.findIndex((g) => g.kind === 'picture')
  // The key is the id and one letter for each group: id 101 with [0, 1] becomes `k101ab`.
  // `offerPrice` and `score` are left out when there are none, because readers fall back with `??`
  // and would take a 0 for a real price.
  return {
    spec: `k${id}${index.map((at) => String.fromCharCode(97 + at)).join('')}`,
    index: index.join('.'),
    names: index.map((at, g) => groups[g]!.items[at]!.name),
    price: own,
    vipPrice: memberPrice(own),
    stock,
    image: pictured < 0 ? image : groups[pictured]!.items[index[pictured]!]!.extra,
    ...(offer ? { offerPrice: Math.round((offer * factor) / 10) * 10 } : {}),
    ...(score ? { score: Math.round((score * factor) / 10) * 10 } : {}),
  }
}

/** Five percent less, in whole yuan for dear goods and whole tenths for cheap ones. */
function memberPrice(price: number): number {
  // Amounts are cents and are rounded down: 12900 gives 12255, then 12200; 590 gives 560.5, then
  // 560.
  const unit = price >= 10_000 ? 100 : 10
  return Math.floor((price * 0.95) / unit) * unit
}

function description(name: Words, brief: Words, gallery: string[]): Words {
  const html = (title: string, text: string, promise: string) =>
    `<h3>${escape(title)}</h3><p>${escape(text)}</p>` +
    gallery
      .slice(1)
      .map((src) => `<p><img src="${escape(src)}" width="100%"></p>`)
      .join('') +
    `<p style="color:#707070">${promise}</p>`
  return {
    zh: html(name.zh, brief.zh, '七天无理由退换，运费险已包含。'),
    en: html(name.en, brief.en, 'Free returns for seven days, postage included.'),
  }
}

/**
 * Writes the characters that HTML treats as special as numeric references, so that names and
 * picture addresses cannot break the markup around them.
 */
function escape(text: string): string {
  return text.replace(/[&<>"]/g, (char) => `&#${char.charCodeAt(0)};`)
}

function reviews(
  id: number,
  count: number,
  skus: Sku[],
  gallery: string[],
  now: number,
  first?: Words,
): Review[] {
  // The id and `i` pick the opinion, person and SKU, so no chance is involved. Dates go back from
  // `now`: one day for the first review, 3.3 days for the second. `first`, when given, replaces
  // the text of review 0 and gives it five stars.
  return Array.from({ length: count }, (_, i) => {
    const { score, text } = opinions[(id + i * 3) % opinions.length]!
    const person = people[(id + i) % people.length]!
    const names = skus[(i * 5) % skus.length]!.names
    return {
      // Every ninth review is anonymous.
      user: i % 9 === 8 ? undefined : person,
      score: i === 0 && first ? 5 : score,
      at: now - (i * 2.3 + 1) * DAY,
      text: i === 0 && first ? first : text,
      pictures: i % 3 === 0 ? gallery.slice(1, 2 + (i % 2)) : [],
      spec: { zh: names.map((n) => n.zh).join(' '), en: names.map((n) => n.en).join(' ') },
      reply: i % 4 === 1 ? answers[i % answers.length] : undefined,
    }
  })
}
