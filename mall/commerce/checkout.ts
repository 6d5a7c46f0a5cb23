/*
 * Keeps what each user is about to buy between the requests of a checkout and turns it into orders
 * at the end. `choose` stores ids and quantities; each later step runs them through `purchase`,
 * which looks up articles, SKUs and prices anew, so a change in the catalogue shows at once.
 * `chosen` finds a checkout by user and name, `current` the one used last. A module may also order
 * what was chosen under another, its lender: the lines then come from the lender and the pricing
 * rules from the borrowing module.
 */
import type {
  BuyField,
  ChoiceField,
  CheckoutCart,
  CheckoutField,
  CheckoutTotals,
  CreateReply,
  OrderField,
  VoucherField,
} from '@/records/checkout'
import type { Holding } from '../catalogue/vouchers'
import { type Call, refuse } from '../core/mall'
import { cartRecord, totalsRecord } from './checkout-records'
import { priceOf, vouchersFor } from './choices'
import { makeOrders, toPay } from './new-orders'
import type { ChosenLine, OrderModule } from './order-modules'
import { scoreOf } from './order'
import type { Purchase, Services } from './purchase'

/**
 * Holds no prices or SKUs, since these may change before the order is made.
 */
interface Chosen extends Omit<Purchase, 'lines'> {
  /** Those from a cart have its lines' ids. */
  lines: { id?: number; articleId: number; spec: string; num: number }[]
}

/** Checkouts in progress: choose, look at the cart and its totals, order. */
export class Checkout {
  /** By user and the `checkoutAs` of the module. */
  private chosen = new Map<string, Chosen>()
  /** Each user's latest checkout, for requests that do not name one. */
  private current = new Map<number, Chosen>()

  constructor(private services: Services) {}

  /**
   * All checks come before the two `set` calls, so a refused choice leaves the former checkout in
   * place. `kept` is the same object that `chosen` holds, so what `beforeBuy` returns for each
   * line lands there; for equal keys the later line wins.
   */
  choose(call: Call, module: OrderModule, lines: Chosen['lines'], kept: Chosen['kept'] = {}): void {
    const chosen = { module, lines, kept }
    const purchase = this.purchase(call, chosen)
    checkStock(purchase)
    this.services.ledger.check(call.user, 'points', scoreOf(purchase.lines))
    for (const line of purchase.lines) Object.assign(kept, module.beforeBuy?.(call, line))
    this.chosen.set(`${call.user}/${module.checkoutAs}`, chosen)
    this.current.set(call.user, chosen)
  }

  /** "Buy now": one SKU at once, which the group-buy goods name by `spec` alone. */
  buy(call: Call<BuyField>, module: OrderModule): void {
    const { catalogue, users } = this.services
    users.mobileOf(call.user)
    const spec = call.text('spec')
    // An unknown or missing `goods_id` falls back to the article that owns the spec.
    const article = catalogue.article(call.number('goods_id')) ?? catalogue.bySpec(spec)?.article
    const sku = article && catalogue.sku(article.id, spec)
    if (!article || !sku) refuse('请选择商品规格', 'Please choose a specification')
    this.choose(call, module, [{ articleId: article.id, spec: sku.spec, num: call.number('num', 1) }])
  }

  /** The module's data for the user's latest checkout, while that is open and belongs to this module. */
  keptFor(userId: number, module: OrderModule): Chosen['kept'] | undefined {
    const chosen = this.chosen.get(`${userId}/${module.checkoutAs}`)
    // Compares the objects themselves. After `create` the entry in `chosen` is gone, and a
    // borrowed checkout is a copy in `current`, so both give undefined.
    return chosen === this.current.get(userId) ? chosen?.kept : undefined
  }

  /** What is being bought, by seller and goods. */
  cart(call: Call<CheckoutField>, moduleName: string): CheckoutCart {
    const purchase = this.open(call, moduleName)
    const cart = cartRecord(this.services, call, purchase)
    // A module may put its own record in place of the plain one.
    return purchase.module.checkoutCart?.(cart, call, purchase.kept) ?? cart
  }

  count(call: Call<ChoiceField | 'module'>, moduleName: string): CheckoutTotals {
    const purchase = this.open(call, moduleName)
    const { totals } = priceOf(this.services, call, purchase)
    return totalsRecord(totals, purchase.module, this.services.ledger.amount(call.user, 'points'))
  }

  vouchersOf(call: Call<VoucherField>): Holding[] {
    // This request names no checkout, so the one set last by `choose`, `open` or `create` is
    // meant. A `goods_id` asks for the vouchers of that article, otherwise those of the seller.
    const chosen =
      this.current.get(call.user) ?? refuse('请先选择商品', 'Please choose something to buy first')
    const place = call.text('goods_id')
      ? { articleId: call.number('goods_id') }
      : { sellerId: call.number('seller_id') }
    return vouchersFor(this.services.coupons, call, this.purchase(call, chosen), place)
  }

  /** Creates one order for each seller and ends the checkout, so that a second request is refused. */
  create(call: Call<OrderField>, module: OrderModule): CreateReply {
    const { modules, payments, users } = this.services
    const lender = modules.lenderOf(module)
    const key = `${call.user}/${lender.checkoutAs}`
    const chosen = this.chosen.get(key) ?? nothingChosen()
    // Modules can share a `checkoutAs` and so a key; lines that another of them chose are refused
    // here.
    if (chosen.module !== lender) refuse('请重新选择商品', 'Please choose what to buy again')
    this.current.set(call.user, chosen)
    users.mobileOf(call.user)
    // Priced by the rules of the module that orders, not of the one that chose.
    const purchase = this.purchase(call, { ...chosen, module })
    // Checked again, because stock may have shrunk since `choose`.
    checkStock(purchase)
    const orders = makeOrders(this.services, call, purchase)
    // Only after the orders are made, so that a refusal in between keeps the checkout for another
    // try.
    this.chosen.delete(key)
    return toPay(payments, module, call.user, orders)
  }

  /** The chosen lines of a checkout name, with the module that orders them. */
  private open(call: Call, name: string): Purchase {
    const { modules } = this.services
    const borrower = modules.borrower(name)
    // A name that belongs to no borrower is itself the key, and an empty one means "order".
    const key = borrower ? modules.lenderOf(borrower).checkoutAs : name || 'order'
    const found = this.chosen.get(`${call.user}/${key}`) ?? nothingChosen()
    // A copy, so the stored checkout keeps its own module; `lines` and `kept` are still shared.
    const chosen = borrower ? { ...found, module: borrower } : found
    this.current.set(call.user, chosen)
    return this.purchase(call, chosen)
  }

  private purchase(call: Call, { module, lines, kept }: Chosen): Purchase {
    const { modules, catalogue, users } = this.services
    const isVip = module.memberPrice && users.isVip(call.user)
    const found = lines.map(({ id, articleId, spec, num }) => {
      const article = catalogue.article(articleId)
      const sku = catalogue.sku(articleId, spec)
      if (!article || !sku) refuse('商品已下架', 'A product is no longer for sale')
      // Asks the lender, because the goods were chosen under its rules.
      if (!modules.sells(modules.lenderOf(module), article))
        refuse('该商品不能购买', 'This cannot be bought here')
      // The member price counts only if it is set and below the ordinary one: 9000 against 10000
      // is used, 0 is not. Where it applies it goes before the offer price.
      const isMemberPrice = isVip && sku.vipPrice > 0 && sku.vipPrice < sku.price
      const offer = module.price === 'offerPrice' ? (sku.offerPrice ?? sku.price) : sku.price
      return {
        id,
        article,
        sku,
        articleId,
        sellerId: article.sellerId,
        spec: sku.spec,
        num,
        price: isMemberPrice ? sku.vipPrice : offer,
        score: sku.score ?? 0,
        isMemberPrice,
        isPhysical: article.type === 'goods',
      }
    })
    return { module, lines: found, kept }
  }
}

/**
 * Returns `never`, so it can stand after `??` and leave the type without undefined.
 */
const nothingChosen = (): never => refuse('没有待结算的商品', 'There is nothing to check out')

function checkStock({ module, lines }: Purchase): void {
  const wanted = new Map<ChosenLine['sku'], number>()
  for (const { sku, num, article } of lines) {
    if (!Number.isInteger(num) || num < 1) refuse('数量不正确', 'The quantity is not valid')
    // Adds up lines with the same SKU object: 3 and 2 pieces against a stock of 4 pass one by one
    // but are refused at the second line.
    wanted.set(sku, (wanted.get(sku) ?? 0) + num)
    // At an offer price the smaller stock decides: 10 in stock and 3 on offer allow 3. Without an
    // `offerStock` the ordinary stock holds.
    const stock = module.price === 'offerPrice' ? Math.min(sku.stock, sku.offerStock ?? sku.stock) : sku.stock
    const { zh = '', en = '' } = module.stockAdvice ?? {}
    if (wanted.get(sku)! > stock)
      refuse(`${article.name.zh} 库存不足${zh}`, `Not enough in stock: ${article.name.en}${en}`)
  }
}
