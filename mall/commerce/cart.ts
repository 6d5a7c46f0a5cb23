import type { Catalogue } from '../catalogue/catalogue'
import { type Call, type Mall, refuse } from '../core/mall'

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

export function sellerName(call: Call, catalogue: Catalogue, id: number): string {
  return call.say(catalogue.seller(id)?.name ?? { zh: 'Orbelle 自营', en: 'Orbelle Store' })
}
