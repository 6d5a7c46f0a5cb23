import type { CartGroup, CartLine, CartTab } from '@/records/cart'
import type { GoodsType } from '@/records/goods'
import { type Catalogue, specName } from '../catalogue/catalogue'
import { type Call, type Mall, readJson, refuse, type Words } from '../core/mall'
import { yuan } from '../core/money'
import { picture } from '../core/wire'
import type { Users } from '../people/users'
import type { Checkout } from './checkout'
import type { Modules, OrderModule } from './order-modules'

/** A user's id, or the session of somebody who is not signed in. */
export type CartOwner = number | string

export interface KeptLine {
  id: number
  owner: CartOwner
  /** "cart", "seller_cart" or a module's own. */
  cart: string
  articleId: number
  spec: string
  num: number
}

const typeNames: Record<GoodsType, Words> = {
  goods: { zh: '实物商品', en: 'Goods' },
  virtual: { zh: '虚拟商品', en: 'Virtual' },
  service: { zh: '服务商品', en: 'Services' },
}

/** All carts. Line ids are unique over all of them. */
export class Carts {
  private lines = new Map<number, KeptLine>()

  constructor(
    private mall: Mall,
    private catalogue: Catalogue,
  ) {}

  /** Newest first. */
  of(owner: CartOwner, cart: string): KeptLine[] {
    return [...this.lines.values()].filter((line) => line.owner === owner && line.cart === cart).reverse()
  }

  line(owner: CartOwner, id: number): KeptLine {
    const line = this.lines.get(id)
    return line?.owner === owner ? line : refuse('购物车中没有该商品', 'This is no longer in your cart')
  }

  count(owner: CartOwner, cart: string): number {
    return this.of(owner, cart).reduce((sum, line) => sum + line.num, 0)
  }

  add(owner: CartOwner, cart: string, articleId: number, spec: string, num: number): KeptLine {
    const sku =
      this.catalogue.sku(articleId, spec) ?? refuse('请选择商品规格', 'Please choose a specification')
    const known = this.of(owner, cart).find((line) => line.spec === sku.spec)
    this.checkStock(articleId, sku.spec, num, known?.num)
    if (known) {
      known.num += num
      return known
    }
    const line = { id: this.mall.nextId(), owner, cart, articleId, spec: sku.spec, num }
    this.lines.set(line.id, line)
    return line
  }

  change(owner: CartOwner, id: number, num: number, spec: string): void {
    const line = this.line(owner, id)
    // A line that exceeds the stock can still be lowered step by step.
    const isLowered = (spec || line.spec) === line.spec && Number.isInteger(num) && num >= 1 && num < line.num
    if (!isLowered) this.checkStock(line.articleId, spec || line.spec, num)
    line.num = num
    line.spec = spec || line.spec
  }

  remove(owner: CartOwner, ids: number[]): void {
    for (const id of ids) if (this.lines.get(id)?.owner === owner) this.lines.delete(id)
  }

  /** Gives a session's lines to the user who signed in. They replace the user's own lines of the same SKU. */
  handOver(session: string, userId: number): void {
    for (const line of [...this.lines.values()].filter(({ owner }) => owner === session)) {
      const former = this.of(userId, line.cart).find(({ spec }) => spec === line.spec)
      if (former) this.lines.delete(former.id)
      line.owner = userId
    }
  }

  private checkStock(articleId: number, spec: string, num: number, held = 0): void {
    const sku = this.catalogue.sku(articleId, spec) ?? refuse('商品不存在', 'This product does not exist')
    if (!Number.isInteger(num) || num < 1) refuse('数量不正确', 'The quantity is not valid')
    if (num + held > sku.stock) refuse(`库存不足，仅剩 ${sku.stock} 件`, `Only ${sku.stock} left in stock`)
  }
}

/** The cart that a request means: `type` names it, or else a field that some requests spell in another way. */
function cartName<F extends string>(call: Call<F | 'type'>, field: NoInfer<F>): string {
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

  mall.on('app.order/cart/count', (call) => ({
    cart_count: call.userId ? carts.count(call.userId, call.text('type') || 'cart') : 0,
  }))

  mall.on('app.order/cart/add_item', (call) => {
    const article =
      catalogue.article(call.number('goods_id')) ?? refuse('商品不存在', 'This product does not exist')
    if (!modules.sells(moduleOf(call), article))
      refuse('该商品不能加入购物车', 'This cannot be put into the cart')
    carts.add(call.user, cartName(call, 'cart_form'), article.id, call.text('spec'), call.number('num', 1))
    call.tell('已加入购物车', 'Added to your cart')
    return { cart_count: carts.count(call.user, cartName(call, 'cart_form')) }
  })

  mall.on('app.order/cart/update_item', (call) => {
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
    const lines = call.list('id').map((id) => carts.line(call.user, Number(id)))
    if (lines.length === 0) refuse('请选择商品', 'Please choose something to buy')
    checkout.choose(call, moduleOf(call), lines)
    return {}
  })

  mall.on('app.order/cart/cart_list', (call) => {
    if (call.number('checked')) return checkout.cart(call, call.text('module'))
    const sellerId = call.text('seller_id')
    const lines = carts.of(call.user, cartName(call, 'cart_from')).flatMap((line) => {
      const article = catalogue.article(line.articleId)
      const sku = catalogue.sku(line.articleId, line.spec)
      if (!article || !sku || (sellerId && article.sellerId !== Number(sellerId))) return []
      return [{ type: article.type, row: cartLine(call, line) }]
    })
    const types = (['goods', 'virtual', 'service'] as const).filter((type) =>
      lines.some((l) => l.type === type),
    )
    const tabs = types.map((type): CartTab => {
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

export function sellerName(call: Call, catalogue: Catalogue, id: number): string {
  return call.say(catalogue.seller(id)?.name ?? { zh: 'Orbelle 自营', en: 'Orbelle Store' })
}
