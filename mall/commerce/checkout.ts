import type {
  BuyField,
  ChoiceField,
  CheckoutCart,
  CheckoutField,
  CheckoutGoods,
  CheckoutGroup,
  CheckoutLine,
  CheckoutTotals,
  CreateReply,
  OrderField,
  VoucherField,
} from '@/records/checkout'
import { type Catalogue, specName } from '../catalogue/catalogue'
import type { Holding } from '../catalogue/vouchers'
import { type Call, refuse } from '../core/mall'
import { yuan } from '../core/money'
import { flag, picture } from '../core/wire'
import { type Address, type Addresses, addressText } from '../people/addresses'
import type { Ledger } from '../people/ledger'
import { checkEmail, type Users } from '../people/users'
import { storeRecord, type Stores } from '../places/stores'
import { type Carts, sellerName } from './cart'
import { type Coupons, sentGiftCards, usableVoucher } from './coupons'
import type { ChosenLine, Modules, OrderModule } from './order-modules'
import { type Order, scoreOf } from './order'
import type { Orders } from './orders'
import type { Payments } from './payment'
import { price, type PricedLine, type PricedVoucher, type Totals } from './pricing'

interface Chosen {
  module: OrderModule
  lines: { id?: number; articleId: number; spec: string; num: number }[]
  /** The module's own data for these lines; see `beforeBuy`. */
  kept: Record<string, unknown>
}

interface SentVoucher {
  held: Holding
  priced: PricedVoucher
}

type Line = PricedLine & ChosenLine & { isMemberPrice: boolean }

/** Takeout stores have vouchers of their own. */
const isTakeout = (module: OrderModule) => module.name === 'takeout'

/** Checkouts in progress: their lines, their prices and the orders made from them. */
export class Checkout {
  private chosen = new Map<string, Chosen>()
  /** Each user's latest checkout, for requests that do not name one. */
  private current = new Map<number, Chosen>()

  constructor(
    private modules: Modules,
    private catalogue: Catalogue,
    private carts: Carts,
    private coupons: Coupons,
    private ledger: Ledger,
    private users: Users,
    private addresses: Addresses,
    private stores: Stores,
    private orders: Orders,
    private payments: Payments,
  ) {}

  choose(call: Call, module: OrderModule, lines: Chosen['lines'], kept: Record<string, unknown> = {}): void {
    const chosen = { module, lines, kept }
    const found = this.lines(call, chosen)
    this.checkStock(found, module)
    this.checkPoints(call.user, scoreOf(found))
    for (const line of found) Object.assign(kept, module.beforeBuy?.(call, line))
    this.chosen.set(`${call.user}/${module.checkoutAs}`, chosen)
    this.current.set(call.user, chosen)
  }

  /** The module's data for the user's latest checkout, while that is open and belongs to this module. */
  keptFor(userId: number, module: OrderModule): Chosen['kept'] | undefined {
    const chosen = this.chosen.get(`${userId}/${module.checkoutAs}`)
    return chosen === this.current.get(userId) ? chosen?.kept : undefined
  }

  /** "Buy now": one SKU at once, which the group-buy goods name by `spec` alone. */
  buy(call: Call<BuyField>, module: OrderModule): void {
    this.users.mobileOf(call.user)
    const spec = call.text('spec')
    const article = this.catalogue.article(call.number('goods_id')) ?? this.catalogue.bySpec(spec)?.article
    const sku = article && this.catalogue.sku(article.id, spec)
    if (!article || !sku) refuse('请选择商品规格', 'Please choose a specification')
    this.choose(call, module, [{ articleId: article.id, spec: sku.spec, num: call.number('num', 1) }])
  }

  /** What is being bought, by seller and goods. */
  cart(call: Call<CheckoutField>, moduleName: string): CheckoutCart {
    const chosen = this.open(call, moduleName)
    const lines = this.lines(call, chosen)
    const cards = sentGiftCards(this.coupons, call)
    const proposed = new Set<number>()
    const groups = [...new Set(lines.map((line) => line.sellerId))].map((sellerId): CheckoutGroup => {
      const own = lines.filter((line) => line.sellerId === sellerId)
      const stores = this.stores.of(sellerId)
      const pickup = this.stores.of(sellerId, true)
      const articles = [...new Set(own.map((line) => line.articleId))]
      return {
        seller_id: sellerId,
        seller_name: sellerName(call, this.catalogue, sellerId),
        has_store: flag(stores.length),
        has_self_pickup: flag(pickup.length && own.some((line) => line.isPhysical)),
        is_self_pickup: 0,
        ...(pickup[0] ? { default_store: storeRecord(call, pickup[0]) } : {}),
        ...this.choice(call, this.vouchersFor(call, chosen, { sellerId }), proposed),
        items: articles.map((articleId): CheckoutGoods => ({
          goods_id: articleId,
          ...this.choice(call, this.vouchersFor(call, chosen, { articleId }), proposed),
          items: own
            .filter((line) => line.articleId === articleId)
            .map((line) => this.lineRecord(call, line, cards)),
        })),
      }
    })
    const cart = {
      self_pickup: flag(groups.some((group) => group.has_self_pickup)),
      data: groups,
    } as CheckoutCart
    return chosen.module.checkoutCart?.(cart, call, chosen.kept) ?? cart
  }

  count(call: Call<ChoiceField | 'module'>, moduleName: string): CheckoutTotals {
    const chosen = this.open(call, moduleName)
    const { totals } = this.totals(call, chosen)
    const shipping = chosen.module.byAppointment
      ? []
      : totals.sellers.filter((seller) => seller.lines.some(({ line }) => line.isPhysical))
    const goods = totals.sellers.reduce((sum, seller) => sum + seller.goods, 0)
    const freight = totals.sellers.reduce((sum, seller) => sum + seller.freight, 0)
    const redPacket = totals.beforeRedPacket - totals.total
    return {
      score_info: {
        score_purchase_show: flag(totals.pointsOffer),
        score_purchase_amount: totals.pointsOffer,
        score_purchase_money: yuan(totals.pointsOffer),
        user_score: this.ledger.amount(call.user, 'score'),
      },
      cart_total: {
        total_price: yuan(totals.total),
        total_current_price: yuan(goods),
        total_deduction: yuan(goods + freight - totals.total),
        total_redpack_price: redPacket ? yuan(redPacket) : '',
        total_score: totals.score,
        freight_info: shipping.map((s) => ({ seller_id: s.sellerId, freight_fee: yuan(s.freight) })),
        voucher_info: totals.vouchers.map((effect) => ({
          type: effect.type,
          seller_id: effect.sellerId,
          goods_id: effect.articleId,
          voucher_sn: effect.sn,
          voucher_price: effect.amount / 100,
        })),
      },
    }
  }

  redPackets(userId: number, amount: number): Holding[] {
    return this.coupons.usableFor(userId, 'red packet', amount)
  }

  vouchersOf(call: Call<VoucherField>): Holding[] {
    const chosen =
      this.current.get(call.user) ?? refuse('请先选择商品', 'Please choose something to buy first')
    const place = call.text('goods_id')
      ? { articleId: call.number('goods_id') }
      : { sellerId: call.number('seller_id') }
    return this.vouchersFor(call, chosen, place)
  }

  /** Creates one order for each seller and ends the checkout, so that a second request is refused. */
  create(call: Call<OrderField>, module: OrderModule): CreateReply {
    const key = `${call.user}/${this.linesOf(module).checkoutAs}`
    const chosen = this.chosen.get(key)
    if (!chosen) refuse('没有待结算的商品', 'There is nothing to check out')
    if (chosen.module !== this.linesOf(module)) refuse('请重新选择商品', 'Please choose what to buy again')
    this.current.set(call.user, chosen)
    const reply = this.order(call, module, chosen)
    this.chosen.delete(key)
    return reply
  }

  private order(call: Call<OrderField>, module: OrderModule, chosen: Chosen): CreateReply {
    const userId = call.user
    this.users.mobileOf(userId)
    const lines = this.lines(call, { ...chosen, module })
    this.checkStock(lines, module)
    const pickup = this.pickup(call)
    const address = this.address(call, lines, pickup)
    const email = call.number('invoice_status') && call.text('email') ? checkEmail(call.text('email')) : ''
    module.beforeCreate?.(call, lines, chosen.kept)

    const vouchers = this.sentVouchers(call, module)
    if (vouchers.some(({ held }) => !this.coupons.vouchers.isUsable(held))) {
      refuse('所选优惠券已失效，请重新选择', 'A coupon can no longer be used, please choose again')
    }
    sentGiftCards(this.coupons, call, true)
    const { totals, redPacket } = this.totals(call, { ...chosen, module }, this.sentRedPacket(call, module))
    this.checkPoints(
      userId,
      totals.sellers.reduce((sum, seller) => sum + seller.points, totals.score),
    )

    const memos = call.record('memo')
    const orders = totals.sellers.map((seller) => {
      const { sellerId, lines: own, ...amounts } = seller
      const used = totals.vouchers.filter((effect) => effect.amount > 0 && effect.sellerId === sellerId)
      const types = own.map(({ line }) => line.article.type)
      const store = pickup.get(sellerId)
      return this.orders.add({
        module: module.name,
        userId,
        sellerId,
        type: types.includes('goods') ? 'goods' : types[0]!,
        amounts,
        address: store || !own.some(({ line }) => line.isPhysical) ? undefined : address,
        storeId: store ?? 0,
        memo: String(memos[sellerId] ?? '').slice(0, 200),
        email,
        lines: own.map(({ line, giftCards, voucher }) => ({
          article: line.article,
          spec: line.spec,
          specName: specName(line.sku),
          image: line.sku.image || line.article.image,
          num: line.num,
          price: line.price,
          score: line.score,
          fullPrice: line.isMemberPrice ? line.sku.price : line.price,
          voucher,
          giftCards,
        })),
        holdings: [
          ...vouchers
            .filter(({ priced }) => used.some((effect) => effect.sn === priced.sn))
            .map((v) => v.held),
          ...(redPacket && seller.redPacket > 0 ? [redPacket] : []),
        ].map((held) => held.id),
      })
    })
    this.carts.remove(
      userId,
      chosen.lines.flatMap((line) => line.id ?? []),
    )
    for (const order of orders) module.created?.(order, call, chosen.kept)
    const ids = orders.map((order) => order.id)
    if (totals.total === 0) {
      return { paid: true, payment_notice_id: this.payments.accept(userId, ids).id }
    }
    if (module.payAs !== 'score') return { order_ids: ids }
    // An order for points alone would leave the cashier nothing to take.
    const settled = orders.filter((order) => order.amounts.total === 0).map((order) => order.id)
    if (settled.length) this.payments.accept(userId, settled)
    return { score_order_id: ids.filter((id) => !settled.includes(id)).join(',') }
  }

  private linesOf(module: OrderModule): OrderModule {
    return module.linesOf ? this.modules.get(module.linesOf) : module
  }

  /** The chosen lines of a checkout name, with the module that orders them. */
  private open(call: Call, name: string): Chosen {
    const module = this.modules.borrower(name)
    const found = this.chosen.get(
      `${call.user}/${module ? this.linesOf(module).checkoutAs : name || 'order'}`,
    )
    if (!found) refuse('没有待结算的商品', 'There is nothing to check out')
    const chosen = module ? { ...found, module } : found
    this.current.set(call.user, chosen)
    return chosen
  }

  private lines(call: Call, chosen: Chosen): Line[] {
    const { module } = chosen
    const isVip = module.memberPrice && this.users.isVip(call.user)
    return chosen.lines.map(({ articleId, spec, num }) => {
      const article = this.catalogue.article(articleId)
      const sku = this.catalogue.sku(articleId, spec)
      if (!article || !sku) refuse('商品已下架', 'A product is no longer for sale')
      if (!this.modules.sells(this.linesOf(module), article))
        refuse('该商品不能购买', 'This cannot be bought here')
      const isMemberPrice = isVip && sku.vipPrice > 0 && sku.vipPrice < sku.price
      const offer = module.price === 'offerPrice' ? (sku.offerPrice ?? sku.price) : sku.price
      return {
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
  }

  private checkStock(lines: Line[], module: OrderModule): void {
    const wanted = new Map<Line['sku'], number>()
    for (const { sku, num, article } of lines) {
      if (!Number.isInteger(num) || num < 1) refuse('数量不正确', 'The quantity is not valid')
      wanted.set(sku, (wanted.get(sku) ?? 0) + num)
      const stock =
        module.price === 'offerPrice' ? Math.min(sku.stock, sku.offerStock ?? sku.stock) : sku.stock
      const { zh = '', en = '' } = module.stockAdvice ?? {}
      if (wanted.get(sku)! > stock)
        refuse(`${article.name.zh} 库存不足${zh}`, `Not enough in stock: ${article.name.en}${en}`)
    }
  }

  private checkPoints(userId: number, points: number): void {
    if (points > this.ledger.amount(userId, 'score')) refuse('积分不足', 'You do not have enough points')
  }

  private totals(
    call: Call<ChoiceField>,
    chosen: Chosen,
    sentRedPacket?: Holding,
  ): { totals: Totals<Line>; redPacket: Holding | undefined } {
    const lines = this.lines(call, chosen)
    const score = scoreOf(lines)
    const pricing = {
      lines,
      vouchers: this.sentVouchers(call, chosen.module).map((voucher) => voucher.priced),
      giftCards: sentGiftCards(this.coupons, call),
      pickup: new Set(this.pickup(call).keys()),
      points: {
        own: this.ledger.amount(call.user, 'score') - score,
        use: call.number('score_purchase_selected') === 1,
      },
      freight: chosen.module.freight,
    }
    const totals = price({ ...pricing, redPacket: sentRedPacket?.offer })
    if (chosen.module.redPacket !== 'mall') return { totals, redPacket: sentRedPacket }
    const [best] = this.redPackets(call.user, totals.beforeRedPacket)
    return { totals: price({ ...pricing, redPacket: best?.offer }), redPacket: best }
  }

  private sentRedPacket(call: Call<'redpacket_id'>, module: OrderModule): Holding | undefined {
    const id = module.redPacket === 'shopper' ? call.number('redpacket_id') : 0
    if (!id) return undefined
    const held = this.coupons.usable(call.user, 'red packet').find((h) => h.id === id)
    return (
      held ??
      refuse('所选红包已失效，请重新选择', 'The red packet can no longer be used, please choose again')
    )
  }

  private sentVouchers(call: Call<'user_voucher_sn'>, module: OrderModule): SentVoucher[] {
    const own = this.coupons.vouchers.heldBy(call.user, 'voucher')
    const sent = call.list('user_voucher_sn')
    return sent.flatMap((sn, i): SentVoucher[] => {
      const [name, seller] = sn.split('@')
      const held = own.find((one) => one.sn === name && one.offer.takeout === isTakeout(module))
      if (!held) return []
      const { articleIds, amount, limit, sellerId } = held.offer
      // It counts where it was chosen last. Elsewhere, or when unusable, it is answered with 0: the app drops it.
      const isMoved = sent.slice(i + 1).some((later) => later.split('@')[0] === name)
      const isOpen = this.coupons.vouchers.isUsable(held) && !isMoved
      const priced: PricedVoucher = { sn, articleIds, amount, limit: isOpen ? limit : Infinity }
      if (sellerId || seller) priced.sellerId = sellerId || Number(seller)
      return [{ held, priced }]
    })
  }

  /** Seller -> the store where the shopper collects. */
  private pickup(call: Call<'self_pickup_seller'>): Map<number, number> {
    const entries = Object.entries(call.record('self_pickup_seller')).map(([seller, store]) => {
      const found = this.stores.of(Number(seller), true).find((s) => s.id === Number(store))
      if (!found) refuse('该门店不支持自提', 'You cannot collect goods at this store')
      return [Number(seller), found.id] as const
    })
    return new Map(entries)
  }

  private address(call: Call<'user_consignee'>, lines: Line[], pickup: Map<number, number>) {
    if (!lines.some((line) => line.isPhysical && !pickup.has(line.sellerId))) return undefined
    const address = this.addresses.get(call.user, Number(call.record('user_consignee').id))
    if (!address) refuse('请选择收货地址', 'Please choose an address')
    const limit = this.addresses.limit(address, call)
    if (limit) refuse(limit.zh, limit.en)
    return recipient(address)
  }

  /** The vouchers whose limit the goods or the seller's lines reach, the best first. */
  private vouchersFor(
    call: Call,
    chosen: Chosen,
    place: { sellerId: number } | { articleId: number },
  ): Holding[] {
    const own = this.lines(call, chosen).filter((line) =>
      'sellerId' in place ? line.sellerId === place.sellerId : line.articleId === place.articleId,
    )
    const [first] = own
    if (!first) return []
    const covered = price({
      lines: own,
      vouchers: [],
      giftCards: sentGiftCards(this.coupons, call),
      pickup: new Set([first.sellerId]),
      points: { own: 0, use: false },
    })
    const usable = this.coupons
      .usableFor(call.user, 'voucher', covered.total, isTakeout(chosen.module))
      .filter(({ offer }) => {
        if (offer.sellerId && offer.sellerId !== first.sellerId) return false
        return 'sellerId' in place
          ? offer.articleIds.length === 0
          : offer.articleIds.includes(place.articleId)
      })
    // A voucher for all sellers gets one `sn` for each seller, so that the choice names the seller.
    return usable.map((held) =>
      held.offer.sellerId ? held : { ...held, sn: `${held.sn}@${first.sellerId}` },
    )
  }

  /** Each held voucher is preselected in one place only. */
  private choice(call: Call, held: Holding[], proposed: Set<number>) {
    const list = held.map((one) => usableVoucher(call, one))
    const first = held.find((one) => !proposed.has(one.id))
    if (first) proposed.add(first.id)
    const best = first ? { default_voucher: usableVoucher(call, first) } : {}
    return {
      has_voucher: flag(list.length) as 0 | 1,
      voucher_count: list.length,
      ...best,
      voucher_list: list,
    }
  }

  private lineRecord(call: Call, line: Line, cards: { articleId: number; spec: string }[]): CheckoutLine {
    const used = cards.filter((card) => card.articleId === line.articleId && card.spec === line.spec).length
    return {
      goods_id: line.articleId,
      name: call.say(line.article.name),
      image: picture(call, line.sku.image || line.article.image),
      spec: line.spec,
      spec_name: call.say(specName(line.sku)),
      num: line.num,
      price: yuan(line.isMemberPrice ? line.sku.price : line.price),
      use_vip_price: yuan(line.isMemberPrice ? line.price : line.sku.vipPrice),
      is_vip: flag(line.isMemberPrice),
      total_price: yuan(line.price * line.num),
      score: line.score,
      type: line.article.type,
      can_exchange: flag(this.coupons.acceptsGiftCards(line.articleId)),
      allow_exchange: flag(used < line.num),
    }
  }
}

/** A copy of an address for an order, unaffected by later edits. */
export function recipient(address: Address): Order['address'] {
  return { name: address.name, mobile: address.mobile, text: addressText(address) }
}
