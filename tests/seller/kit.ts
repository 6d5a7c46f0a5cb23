import type { MallApp } from '@mall/app'
import type { Network, OpenOptions } from '../kit'
import { LIN, open } from '../kit'

export const HOME = '/pages-other/pages/seller/seller_detail/seller_detail'
export const SHELF = 'app.seller/goods/seller_goods'

/** One field of each request that went to a route. */
export const sent = (app: Network, route: string, field: string) =>
  app.asked.filter((one) => one.route === route).map((one) => one.form.get(field))

interface Options extends OpenOptions {
  /** What the seller's cart holds: the quantity by the id of the goods. */
  cart?: Record<number, number>
}

export async function openSeller(id: number | string, { cart = {}, ...options }: Options = {}) {
  let shop!: MallApp
  const app = await open(HOME, {
    signedIn: true,
    query: { id },
    ...options,
    mall(mall) {
      shop = mall
      const { carts, catalogue } = shop.subjects
      for (const [goods, num] of Object.entries(cart))
        carts.add(LIN, 'seller_cart', Number(goods), catalogue.article(Number(goods))!.skus[0]!.spec, num)
      return options.mall?.(mall)
    },
  })
  await app.settled()
  return { ...app, shop }
}

/** Types into the shelf's search field and confirms. */
export async function search(app: Awaited<ReturnType<typeof open>>, words: string, field = '搜索商品') {
  await app.type(field, words)
  app.find(field)!.closest('form')!.requestSubmit()
}
