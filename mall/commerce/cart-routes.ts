/*
 * Answers the requests about the cart: counting, adding, changing and deleting lines, choosing
 * lines for the checkout, and listing. The lines live in `Carts`, which checks ownership and
 * stock; the routes read the request, look up goods in the catalogue and shape the reply.
 * `set_cart_status` hands chosen lines to `Checkout`, and `cart_list` with `checked` then reads
 * them back from there. A cart line holds no price or name, so each listing shows those of the
 * catalogue at that moment.
 */
import type { CartGroup, CartLine, CartTab } from '@/records/cart'
import type { GoodsType } from '@/records/goods'
import { type Catalogue, specName } from '../catalogue/catalogue'
import { type Call, type Mall, readJson, refuse, type Words } from '../core/mall'
import { yuan } from '../core/money'
import { picture } from '../core/wire'
import type { Users } from '../people/users'
import { type Carts, type KeptLine, sellerName } from './cart'
import type { Checkout } from './checkout'
import type { Modules, OrderModule } from './order-modules'

const typeNames: Record<GoodsType, Words> = {
  goods: { zh: '实物商品', en: 'Goods' },
  virtual: { zh: '虚拟商品', en: 'Virtual' },
  service: { zh: '服务商品', en: 'Services' },
}

/** The cart that a request means: `type` names it, or else a field that some requests spell in another way. */
function cartName<F extends string>(call: Call<F | 'type'>, field: NoInfer<F>): string {
  // `||` lets an empty text count as missing too, so the name is never empty.
  return call.text('type') || call.text(field) || 'cart'
}

export function cartRoutes(
  mall: Mall,
  carts: Carts,
  catalogue: Catalogue,
  modules: Modules,
  checkout: Checkout,
  users: Users,
): void {
  const moduleOf = (call: Call<'type'>): OrderModule => modules.byCart(call.text('type'))

  // Without a user id the answer is 0 and the carts are not asked.
  mall.on('app.order/cart/count', (call) => ({
    cart_count: call.userId ? carts.count(call.userId, call.text('type') || 'cart') : 0,
  }))

  mall.on('app.order/cart/add_item', (call) => {
    const article =
      catalogue.article(call.number('goods_id')) ?? refuse('商品不存在', 'This product does not exist')
    // The module comes from `type` alone, while the cart's name may come from the other field.
    if (!modules.sells(moduleOf(call), article))
      refuse('该商品不能加入购物车', 'This cannot be put into the cart')
    carts.add(call.user, cartName(call, 'cart_form'), article.id, call.text('spec'), call.number('num', 1))
    call.tell('已加入购物车', 'Added to your cart')
    // Counts pieces, not lines: two of one SKU and three of another give 5.
    return { cart_count: carts.count(call.user, cartName(call, 'cart_form')) }
  })

  mall.on('app.order/cart/update_item', (call) => {
    // The keys are line ids and the values objects or their JSON text. A missing `num` becomes
    // NaN, which `change` refuses; a missing `spec` becomes an empty text, which keeps the line's
    // present one.
    for (const [id, value] of Object.entries(call.record('items'))) {
      const item = (typeof value === 'string' ? readJson(value) : value) as Partial<KeptLine> | undefined
      carts.change(call.user, Number(id), Number(item?.num), String(item?.spec ?? ''))
    }
    return {}
  })

  mall.on('app.order/cart/delete_item', (call) => {
    carts.remove(call.user, call.list('id').map(Number))
    call.tell('删除成功', 'Deleted')
    return {}
  })

  mall.on('app.order/cart/set_cart_status', (call) => {
    users.mobileOf(call.user)
    // One id that is not in this user's carts refuses the whole choice, so nothing is left out
    // silently.
    const lines = call.list('id').map((id) => carts.line(call.user, Number(id)))
    if (lines.length === 0) refuse('请选择商品', 'Please choose something to buy')
    checkout.choose(call, moduleOf(call), lines)
    return {}
  })

  mall.on('app.order/cart/cart_list', (call) => {
    // The same route serves the checkout page, which gets the chosen lines instead of the cart.
    if (call.number('checked')) return checkout.cart(call, call.text('module'))
    const sellerId = call.text('seller_id')
    // Lines whose article or SKU is gone from the catalogue are left out here, which `cartLine`
    // relies on. They stay in the cart and still count in `cart_count`.
    const lines = carts.of(call.user, cartName(call, 'cart_from')).flatMap((line) => {
      const article = catalogue.article(line.articleId)
      const sku = catalogue.sku(line.articleId, line.spec)
      if (!article || !sku || (sellerId && article.sellerId !== Number(sellerId))) return []
      return [{ type: article.type, row: cartLine(call, line) }]
    })
    // Fixes the order of the tabs and drops those without lines, so an empty cart gives an empty
    // list.
    const types = (['goods', 'virtual', 'service'] as const).filter((type) =>
      lines.some((l) => l.type === type),
    )
    const tabs = types.map((type): CartTab => {
      // A map keeps the order of insertion and the lines come newest first, so the seller of the
      // newest line leads its tab.
      const groups = new Map<number, CartGroup>()
      for (const { row } of lines.filter((l) => l.type === type)) {
        const id = Number(row.seller_id)
        const group = groups.get(id) ?? {
          seller_id: id,
          seller_name: sellerName(call, catalogue, id),
          items: [],
        }
        group.items.push(row)
        groups.set(id, group)
      }
      return { type, type_name: call.say(typeNames[type]), items: [...groups.values()] }
    })
    return { data: tabs }
  })

  // Needs a line whose article and SKU both exist; the caller has filtered for that.
  function cartLine(call: Call, line: KeptLine): CartLine {
    const article = catalogue.article(line.articleId)!
    const sku = catalogue.sku(line.articleId, line.spec)!
    return {
      id: line.id,
      goods_id: article.id,
      name: call.say(article.name),
      image: picture(call, sku.image || article.image),
      spec: sku.spec,
      spec_name: call.say(specName(sku)),
      price: yuan(sku.price),
      use_vip_price: yuan(sku.vipPrice),
      num: line.num,
      quantity: sku.stock,
      max_num: sku.stock,
      disabled: sku.stock > 0 ? 0 : 1,
      seller_id: article.sellerId,
      source: article.source,
      url: `${moduleOf(call).pages.goods}?id=${article.id}`,
      score: sku.score ?? 0,
    }
  }
}
