/*
 * Keeps takeout carts inside the mall's shared cart storage, one per shopper and kitchen, told
 * apart by the cart's name. StoreCarts finds, adds and values the lines; the routes turn them into
 * records and pass chosen lines to the checkout. Every access goes through owner, which first
 * moves a guest's lines to the user who signed in.
 */
import type { TakeoutCartLine } from '@/records/takeout'
import { type Article, type Sku, specName } from '../../catalogue/catalogue'
import type { CartOwner, KeptLine } from '../../commerce/cart'
import type { OrderModule } from '../../commerce/order-modules'
import type { Context } from '../../context'
import { type Call, readJson, refuse } from '../../core/mall'
import { yuan } from '../../core/money'
import { picture } from '../../core/wire'
import type { Kitchen, Kitchens } from './kitchens'

/**
 * Marks takeout carts among the mall's others: store 7 has takeout_cart/7. The check in line
 * relies on it.
 */
const PREFIX = 'takeout_cart/'
const cartOf = (kitchen: Kitchen) => PREFIX + kitchen.storeId

/** A SKU's price before the reduction. */
export const originPrice = (dish: Article, sku: Sku): number =>
  sku.price + Math.max(0, dish.listPrice - dish.skus[0]!.price)

/** One cart for each shopper and store. A guest's carts belong to the session until a user signs in with it. */
export class StoreCarts {
  constructor(
    private context: Context,
    private kitchens: Kitchens,
  ) {}

  owner(call: Call): CartOwner {
    // Has to come before any reading, or lines added as a guest would be missing after signing in.
    if (call.userId) this.context.carts.handOver(call.sessId, call.userId)
    return call.userId || call.sessId
  }

  /** Oldest first. */
  of(call: Call, kitchen: Kitchen): KeptLine[] {
    return this.context.carts.of(this.owner(call), cartOf(kitchen)).reverse()
  }

  /** Refuses the lines of other shoppers and of the mall's other carts. */
  line(call: Call, id: number): KeptLine {
    const line = this.context.carts.line(this.owner(call), id)
    return line.cart.startsWith(PREFIX)
      ? line
      : refuse('购物车中没有该商品', 'This is no longer in your cart')
  }

  /**
   * A line does not name its kitchen; the way there is from the dish to its seller.
   */
  kitchenOf({ articleId }: { articleId: number }): Kitchen {
    return this.kitchens.get(this.kitchens.dish(articleId).sellerId)
  }

  add(call: Call, articleId: number, spec: string, num: number): KeptLine {
    const kitchen = this.kitchenOf({ articleId })
    // A closed kitchen refuses before anything is put in the cart.
    this.kitchens.checkOpen(kitchen)
    return this.context.carts.add(this.owner(call), cartOf(kitchen), articleId, spec, num)
  }

  /** In cents. */
  value(lines: KeptLine[]): number {
    const { catalogue } = this.context
    // Uses the current SKU price, not the price before the reduction: two at 1,800 and one at 600
    // make 4,200. The SKU has to exist still.
    return lines.reduce((sum, line) => sum + catalogue.sku(line.articleId, line.spec)!.price * line.num, 0)
  }
}

export function cartRoutes(context: Context, kitchens: Kitchens, own: StoreCarts, module: OrderModule): void {
  const { mall, carts, catalogue, checkout, users } = context

  function lineRecord(call: Call, { id, articleId, spec, num }: KeptLine): TakeoutCartLine {
    const [dish, sku] = [kitchens.dish(articleId), catalogue.sku(articleId, spec)!]
    return {
      id,
      goods_id: articleId,
      name: call.say(dish.name),
      image: picture(call, sku.image),
      spec,
      spec_name: call.say(specName(sku)),
      price: yuan(sku.price),
      origin_price: yuan(originPrice(dish, sku)),
      num,
      quantity: sku.stock,
    }
  }

  function remove(call: Call, ids: string[]): object {
    // The request names no store, so the lines of all kitchens are gathered. An id that is not
    // among them is skipped, where line would refuse it.
    const lines = [...kitchens.all.values()].flatMap((kitchen) => own.of(call, kitchen))
    carts.remove(
      own.owner(call),
      lines.map(({ id }) => id).filter((id) => ids.includes(String(id))),
    )
    return {}
  }

  mall.on('app.to_order/to_cart/cart_list', (call) => {
    // With checked set, the app wants the lines already chosen for checkout, not the store's cart.
    if (call.number('checked')) return checkout.cart(call, module.checkoutAs)
    const items = own.of(call, kitchens.named(call)).map((line) => lineRecord(call, line))
    // An empty cart gives an empty list, not a group without items.
    return { data: items.length ? [{ type: 'goods', items: [{ items }] }] : [] }
  })

  mall.on('app.to_order/to_cart/add_item', (call) => {
    const articleId = call.number('goods_id')
    const storeId = call.number('store_id')
    // Without a store_id the dish alone decides which cart it goes to.
    if (storeId && own.kitchenOf({ articleId }).storeId !== storeId)
      refuse('该门店没有此商品', 'This store does not sell it')
    own.add(call, articleId, call.text('spec'), call.number('num', 1))
    return {}
  })

  mall.on('app.to_order/to_cart/update_item', (call) => {
    // Keys are line ids and values are JSON texts such as {"num":3}. Lines are changed one by one,
    // so those before a refused one have already been handled.
    for (const [id, value] of Object.entries(call.record('items'))) {
      const line = own.line(call, Number(id))
      const num = Number((readJson(String(value)) as { num?: unknown } | undefined)?.num)
      // Only a higher number needs an open kitchen; a shopper can still lower it after closing
      // time.
      if (num > line.num) kitchens.checkOpen(own.kitchenOf(line))
      carts.change(line.owner, line.id, num, line.spec)
    }
    return {}
  })

  mall.on('app.to_order/to_cart/delete_goods_item', (call) => remove(call, [call.text('id')]))

  mall.on('app.to_order/to_cart/delete_item', (call) => remove(call, call.list('id')))

  mall.on('app.to_seller/to_seller/computer_money', (call) => ({
    data: { total_current_price: yuan(own.value(own.of(call, kitchens.named(call)))) },
  }))

  mall.on('app.to_order/to_cart/set_cart_status', (call) => {
    users.mobileOf(call.user)
    const kitchen = kitchens.named(call)
    // Without the Set a repeated id would count its line twice in the value checked below.
    const lines = [...new Set(call.list('id'))].map((id) => own.line(call, Number(id)))
    // Compares kitchens as objects, so both lookups must return the same instance. One line from
    // another kitchen refuses the whole choice.
    if (!lines.length || lines.some((line) => own.kitchenOf(line) !== kitchen))
      refuse('请选择商品', 'Please choose something to buy')
    // Checked before choose, so a refused order leaves the checkout as it was.
    kitchens.checkOrder(kitchen, own.value(lines))
    // The address limit in checkout.ts reads this sellerId to tell whether the kitchen reaches an
    // address.
    checkout.choose(call, module, lines, { sellerId: kitchen.id })
    return {}
  })
}
