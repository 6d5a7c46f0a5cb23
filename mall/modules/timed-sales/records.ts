/*
 * Turns catalogue articles into the rows and detail replies that the app reads for timed sales.
 * Each reply starts from the common card or detail of the catalogue, and the sale fields are
 * spread over it last, so they win where names clash. The stage and times come from the schedule,
 * the numbers left from the skus, and the reminder flag from the reminders of the calling shopper.
 * Nothing is stored here, so a reply is as fresh as the mall's clock and stock.
 */
import type { GoodsDetailReply } from '@/records/goods'
import type { FlashSaleGoods, FlashSaleRow, SeckillGoods, SeckillRow } from '@/records/timed-sales'
import type { Article, Sku } from '../../catalogue/catalogue'
import { goodsCard, goodsDetail } from '../../catalogue/goods-records'
import type { Context } from '../../context'
import type { Call } from '../../core/mall'
import { yuan } from '../../core/money'
import { clockText, dayText, flag, timeText } from '../../core/wire'
import type { Reminders } from './reminders'
import type { Schedule } from './schedule'

/**
 * Used by the two detail replies. The button of a flash-sale row has a code of its own, so the two
 * must not be mixed.
 */
const STATUS = { upcoming: 0, selling: 1, ended: 2 }

/** How many can still be bought at the sale price. */
export const saleStock = (sku: Sku): number => Math.min(sku.stock, sku.offerStock ?? sku.stock)

/**
 * The cap applies to each sku before adding up: stock 10 with offerStock 4 and stock 3 with
 * offerStock 5 give 4 + 3 = 7, while the smaller of the two totals would be 9. An article without
 * skus gives 0.
 */
export const saleStockOf = (article: Article): number =>
  article.skus.reduce((sum, sku) => sum + saleStock(sku), 0)

/**
 * With 186 sold and 114 left it is floor(18600 / 300) = 62. Rounding down keeps the result below
 * 100 as long as one piece is left, and the separate case for none left also avoids 0 / 0.
 */
function percentSold(article: Article): number {
  const left = saleStockOf(article)
  return left ? Math.floor((100 * article.sold) / (article.sold + left)) : 100
}

/**
 * The lowest regular price among the skus; it needs at least one sku, since the minimum of an
 * empty list is Infinity.
 */
const regularPrice = (article: Article): string => yuan(Math.min(...article.skus.map((sku) => sku.price)))

/** Goods of the timed sales as the app sees them. */
export class SaleRecords {
  constructor(
    private context: Context,
    private schedule: Schedule,
    private reminders: Reminders,
  ) {}

  /**
   * An upcoming sale counts as open too, as long as there is stock for it. Being an arrow
   * property, it keeps its this when handed over as a callback.
   */
  readonly isOpen = (article: Article) =>
    this.schedule.saleOf(article).stage !== 'ended' && saleStockOf(article) > 0

  /** What can be bought now comes first, then what is next; what is over comes last. */
  readonly byStage = (articles: Article[]) => articles.toSorted((a, b) => this.rank(a) - this.rank(b))

  /**
   * For an ended sale both is_start and is_end are set, so is_start alone does not mean that the
   * goods can be bought. The start hour is a number from 0 to 23 in the server's time zone.
   */
  seckillRow(call: Call, article: Article): SeckillRow {
    const { stage, start } = this.schedule.saleOf(article)
    return {
      ...goodsCard(call, this.context.catalogue, article),
      original_price: regularPrice(article),
      is_start: flag(stage !== 'upcoming'),
      is_end: flag(stage === 'ended'),
      quantity: saleStockOf(article),
      sale_count: article.sold,
      start_hours: new Date(start).getHours(),
      is_subscribe: flag(this.reminders.has(call.userId, article)),
    }
  }

  flashSaleRow(call: Call, article: Article): FlashSaleRow {
    const { stage, start } = this.schedule.saleOf(article)
    // Kept in a variable because its min_price is needed twice over: the reply moves it to
    // promote_price and puts the regular price in its place.
    const card = goodsCard(call, this.context.catalogue, article)
    // The button code is -1 before the start and 1 while pieces are left in a running sale. It is
    // 2 for the rest, so a sold-out sale looks like an ended one.
    return {
      ...card,
      min_price: regularPrice(article),
      promote_price: card.min_price,
      btn_status: stage === 'upcoming' ? -1 : stage === 'selling' && saleStockOf(article) ? 1 : 2,
      is_today: flag(dayText(start) === dayText(call.mall.now())),
      today_time: clockText(start),
      start_time: timeText(start).slice(5, 16),
      is_subscribe: flag(this.reminders.has(call.userId, article)),
      percent: percentSold(article),
    }
  }

  /**
   * Unlike a row, the detail leaves min_price as the catalogue gave it and repeats it as
   * seckill_price.
   */
  seckillDetail(call: Call, article: Article): GoodsDetailReply<SeckillGoods> {
    const { reply, goods, sale } = this.detail(call, article)
    const own = {
      seckill_status: STATUS[sale.stage],
      seckill_price: goods.min_price,
      seckill_quantity: saleStockOf(article),
      start_hour: clockText(sale.start),
    }
    // Copies the reply and replaces its data, so the object that goodsDetail returned is not
    // changed.
    return { ...reply, data: { ...goods, ...own } }
  }

  flashSaleDetail(call: Call, article: Article): GoodsDetailReply<FlashSaleGoods> {
    const { reply, goods, sale } = this.detail(call, article)
    const own = {
      promote_status: STATUS[sale.stage],
      promote_price: goods.min_price,
      sale_percent: percentSold(article),
    }
    return { ...reply, data: { ...goods, ...own } }
  }

  /**
   * A smaller rank comes first. Goods of equal rank keep the order they came in, because toSorted
   * is stable.
   */
  private rank(article: Article): number {
    const { stage, start } = this.schedule.saleOf(article)
    // Must come before the stage is looked at; a running sale that is sold out would otherwise get
    // 0 and lead the list.
    if (!this.isOpen(article)) return Number.MAX_SAFE_INTEGER
    // An upcoming sale ranks by its start in ms, so the nearest one follows right after the
    // running ones and still comes before the closed ones.
    return stage === 'selling' ? 0 : start
  }

  /**
   * The part that both detail replies share. The sale is returned along with the goods so that the
   * status and the countdown describe the same run. The field timestamp holds the seconds left
   * until the next turn, not a point in time, and is 0 once the sale has ended.
   */
  private detail(call: Call, article: Article) {
    const sale = this.schedule.saleOf(article)
    const reply = goodsDetail(call, this.context.catalogue, this.context.vouchers, article)
    const goods = {
      ...reply.data,
      timestamp: this.schedule.secondsLeft(sale),
      sale_count: article.sold,
      is_subscribe: flag(this.reminders.has(call.userId, article)),
    }
    return { reply, goods, sale }
  }
}
