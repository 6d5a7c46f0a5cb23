/*
 * Configures the order lists and order details of seckill and flash sales. Both list
 * configurations spread one shared set of options and add their own route, texts and detail page;
 * the detail configurations stand apart and fix the sale kind used for links back to goods.
 */
import type { OrderDetailConfig, OrderListConfig } from '@/features/orders/config'
import { unlessCancelled } from '@/features/orders/invoices'
import { goodsRoute } from '@/shell/goods-route'
import { useTexts } from '@/texts'

/**
 * Spread into both order lists, so a change here reaches seckill and flash sale alike; keys
 * written after the spread would override it.
 */
const list = {
  tabs: [0, 1, 3, 4],
  kinds: ['goods', 'virtual', 'service'],
  countsByKind: true,
  payTogether: { module: 'promote' },
  redPackets: true,
} as const

/**
 * Held in a constant because the list's texts and its invoice rule use the same object.
 */
const seckillTexts = useTexts('seckill_account.order_list')

export const seckillOrders: OrderListConfig<'app.seckill_user_order/seckill_order_info/order_list'> = {
  ...list,
  route: 'app.seckill_user_order/seckill_order_info/order_list',
  texts: seckillTexts,
  detail: '/seckill/pages/seckill_account/seckill_account/order_detail',
  invoice: unlessCancelled(seckillTexts),
}

export const seckillOrder: OrderDetailConfig<'app.seckill_user_order/seckill_order_info/order_info'> = {
  route: 'app.seckill_user_order/seckill_order_info/order_info',
  texts: useTexts('seckill_account.order_detail'),
  // The kind is fixed here, so the link depends on nothing but the line's `goods_id`.
  linePage: (line) => goodsRoute(line.goods_id, 'seckill'),
  redPackets: true,
}

export const flashSaleOrders: OrderListConfig<'app.flash_sale_user_order/flash_sale_order_info/order_list'> =
  {
    ...list,
    route: 'app.flash_sale_user_order/flash_sale_order_info/order_list',
    texts: useTexts('fs_account.order_list'),
    detail: '/flashsale/pages/fs_account/fs_account/order_detail',
  }

export const flashSaleOrder: OrderDetailConfig<'app.flash_sale_user_order/flash_sale_order_info/order_info'> =
  {
    route: 'app.flash_sale_user_order/flash_sale_order_info/order_info',
    texts: useTexts('fs_account.order_detail'),
    linePage: (line) => goodsRoute(line.goods_id, 'flash_sale'),
    redPackets: true,
  }
