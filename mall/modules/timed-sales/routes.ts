/*
 * Connects the app's calls for sale goods to the records and reminders: a detail page and a
 * reminder switch for each kind of sale. All four handlers find their article through one check,
 * so goods of one sale cannot be reached through the routes of the other.
 */
import { goodsOf } from '../../catalogue/goods-routes'
import type { Context } from '../../context'
import { type Call, refuse } from '../../core/mall'
import type { SaleRecords } from './records'
import type { Reminders } from './reminders'
import type { SaleKind } from './schedule'

export function saleRoutes({ mall, catalogue }: Context, records: SaleRecords, reminders: Reminders): void {
  // The source must equal the kind of the route: a seckill article asked for on a flash-sale route
  // is refused, even though it exists.
  function saleGoods(call: Call<'goods_id'>, kind: SaleKind) {
    const article = goodsOf(call, catalogue, 'goods_id')
    return article.source === kind ? article : refuse('该商品未参加活动', 'This product is not in this sale')
  }

  // Called once per kind at registration and returns the handler. Only a cancel of exactly 1
  // removes the reminder. The confirmation comes after the change, so a refusal from set, say for
  // a sale that has already started, never comes with a success message.
  const subscribe = (kind: SaleKind) => (call: Call<'goods_id' | 'cancel'>) => {
    if (call.number('cancel') === 1) {
      reminders.cancel(call.user, saleGoods(call, kind))
      call.tell('已取消提醒', 'Reminder cancelled')
    } else {
      reminders.set(call.user, saleGoods(call, kind))
      call.tell('已设置提醒，开抢前通知您', 'We will remind you before the sale starts')
    }
    return {}
  }

  mall.on('app.seckill_goods/seckill_goods/goods_info', (call) =>
    records.seckillDetail(call, saleGoods(call, 'seckill')),
  )
  mall.on('app.flash_sale_goods/flash_sale_goods/goods_info', (call) =>
    records.flashSaleDetail(call, saleGoods(call, 'flash_sale')),
  )
  mall.on('app.seckill_goods/seckill_goods/subscribe', subscribe('seckill'))
  mall.on('app.flash_sale_goods/flash_sale_goods/subscribe', subscribe('flash_sale'))
}
