/*
 * Checks the rules by which modules make up a mall: the list matches the folders, dependencies
 * install first, seeds wait for the installs, and a name can't be registered twice. Most tests
 * build a mall from just the modules they name, so a hidden dependency or a clash shows up by
 * itself. The last test covers film delivery, with and without a byte range.
 */
import { readdirSync } from 'node:fs'
import { expect, test } from 'vitest'
import { createMall } from '@mall/app'
import { buildGoods } from '@mall/catalogue/goods-builder'
import { shopGoods } from '@mall/catalogue/sample-goods'
import { stockSection } from '@mall/catalogue/office'
import { type Context, defineModule, type MallModule } from '@mall/context'
import { nodeSurroundings } from '@mall/host/start'
import { SHOE_FILM } from '@mall/media/films'
import { tick } from '@mall/media/motifs'
import * as listed from '@mall/modules'
import { LIN } from '@mall/people/seed'
import { ORIGIN } from '../kit/mall'

const mallWith = (...modules: MallModule[]) => createMall(nodeSurroundings, modules)

test('every folder of mall/modules is in its list', () => {
  // The path is relative to the working directory, so the tests must run from the project root.
  // Folder names are turned into export names, as in 'gift-card' to 'giftCard'; plain files beside
  // the folders don't count.
  const folders = readdirSync('mall/modules', { withFileTypes: true })
    .filter((entry) => entry.isDirectory())
    .map(({ name }) => name.replace(/-(\w)/g, (_, letter: string) => letter.toUpperCase()))
  expect(Object.keys(listed).toSorted()).toEqual(folders.toSorted())
})

test('modules install once, in the order they need, and all before any seed', () => {
  const steps: string[] = []
  const bank = defineModule({
    install({ catalogue }) {
      steps.push(`install bank, ${catalogue.articles.size} goods`)
      return { owners: [] as string[] }
    },
    seed({ users }, { owners }) {
      steps.push('seed bank')
      owners.push(users.get(LIN).name)
    },
  })
  const shop = defineModule({
    install({ use }) {
      // Asking for bank here makes it install first, although the list below names shop before it.
      // Bank's own turn in the list must not install it again.
      const { owners } = use(bank)
      steps.push('install shop')
      // The array is still empty at this point, and bank's seed fills it later. Shop has to pass
      // on the same array, since a copy would stay empty.
      return { owners }
    },
    seed: () => steps.push('seed shop'),
  })
  const { subjects } = mallWith(shop, bank)
  expect(subjects.use(shop).owners).toEqual(['林小满'])
  expect(steps).toEqual(['install bank, 0 goods', 'install shop', 'seed bank', 'seed shop'])
})

test.each<[string, (context: Context) => void]>([
  ['a route', ({ mall }) => mall.on('app.goods/goods/goods_collect', () => ({}))],
  ['a web route', ({ web }) => web.get('/office', (c) => c.text(''))],
  ['an office action', ({ office, catalogue }) => office.add(stockSection(catalogue))],
  ['a picture', ({ pictures }) => pictures.add({ 'logo.png': tick })],
  ['a source of goods', ({ catalogue }) => catalogue.addSource('shop', { page: '/pages/cart/cart/cart' })],
  ['a goods id', ({ catalogue }) => catalogue.add(buildGoods(shopGoods, 0))],
])('%s that is registered twice throws', (_, install) => {
  // Each install registers its entry once, so the clash is with something the mall already holds
  // without any listed module.
  expect(() => mallWith({ install })).toThrow(/twice/)
})

// Each module is installed without the rest of the list, so whatever it needs has to come in
// through the module itself.
test.each(Object.entries(listed))('%s brings along what it needs', async (_, module) => {
  const { mall } = mallWith(module)
  for (const route of ['load_home', 'load_user_center'])
    expect((await mall.answer(`app.diy_page/page/${route}`, {}, ORIGIN)).errcode).toBe(0)
})

test('the film is served, whole or in parts', async () => {
  const get = (headers = {}) => mallWith().fetch(new Request(ORIGIN + SHOE_FILM, { headers }))
  const whole = new Uint8Array(await (await get()).arrayBuffer())
  expect([...whole.slice(0, 4)]).toEqual([0x1a, 0x45, 0xdf, 0xa3])
  // Both ends of a byte range are inclusive: 10-19 is ten bytes, which is slice(10, 20) because
  // slice leaves out its end.
  const part = await get({ range: 'bytes=10-19' })
  expect(part.headers.get('content-range')).toBe(`bytes 10-19/${whole.length}`)
  expect(new Uint8Array(await part.arrayBuffer())).toEqual(whole.slice(10, 20))
})
