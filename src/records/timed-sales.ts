import type { CategoryTree, SiblingCategories } from './content'
import type { GoodsCard, GoodsDetailReply, GoodsRecord, ModuleListField } from './goods'
import type { Flag, PagedList } from './reply'

/** The stage of a sale on a goods page: 0 not started, 1 selling, 2 ended. */
export type SaleStatus = number | string

/** Seckill goods in a list: `min_price` is the seckill price, `quantity` the seckill stock. */
export interface SeckillRow extends GoodsCard {
  original_price: string
  is_start?: Flag
  is_end?: Flag
  sale_count?: number | string
  /** The hour at which its session begins. */
  start_hours?: number | string
  is_subscribe?: Flag
}

/** Flash-sale goods in a list: `min_price` is the regular price. */
export interface FlashSaleRow extends GoodsCard {
  promote_price: string
  /** -1 not started, 1 on sale, 2 only at the regular price. */
  btn_status?: number | string
  /** The sale starts today: `today_time` tells when, otherwise `start_time`. */
  is_today?: Flag
  today_time?: string
  start_time?: string
  is_subscribe?: Flag
  /** The share sold, 0 to 100. */
  percent?: number | string
}

export interface TimedGoods extends GoodsRecord {
  /** Seconds until the sale starts or, while it runs, until it ends. */
  timestamp?: number | string
  sale_count?: number | string
  is_subscribe?: Flag
}

export interface SeckillGoods extends TimedGoods {
  seckill_status: SaleStatus
  seckill_price: string
  seckill_quantity: number | string
  /** The start time as it is shown, such as "10:00". */
  start_hour?: string
}

export interface FlashSaleGoods extends TimedGoods {
  promote_status: SaleStatus
  promote_price: string
  /** The share sold, 0 to 100. */
  sale_percent?: number | string
}

declare module './routes' {
  interface Routes {
    /** Asked with `seckill_status` 0 for the running session, 1 for those to come: not a `SaleStatus`. */
    'app.seckill_goods/seckill_goods/goods_list': {
      data: PagedList<SeckillRow>
      /** Seconds until the running session ends. */
      timestamp?: number | string
    }
    'app.seckill_goods/seckill_goods/goods_info': GoodsDetailReply<SeckillGoods>
    'app.seckill_goods/seckill_goods/subscribe': object
    'app.flash_sale_cate/flash_sale_cate/cate_tree': { cate_tree: CategoryTree }
    'app.flash_sale_cate/flash_sale_cate/get_sub_cate': SiblingCategories
    'app.flash_sale_goods/flash_sale_goods/goods_list': { data: PagedList<FlashSaleRow> }
    'app.flash_sale_goods/flash_sale_goods/goods_info': GoodsDetailReply<FlashSaleGoods>
    'app.flash_sale_goods/flash_sale_goods/subscribe': object
  }

  interface SentFields {
    'app.seckill_goods/seckill_goods/goods_list': ModuleListField<'seckill'> | 'seckill_status'
    'app.seckill_goods/seckill_goods/goods_info': 'goods_id' | 'from'
    'app.seckill_goods/seckill_goods/subscribe': 'goods_id' | 'cancel'
    'app.flash_sale_cate/flash_sale_cate/cate_tree': 'reload'
    'app.flash_sale_cate/flash_sale_cate/get_sub_cate': 'fs_sub_cate_id'
    'app.flash_sale_goods/flash_sale_goods/goods_list': ModuleListField<'fs'> | 'limit'
    'app.flash_sale_goods/flash_sale_goods/goods_info': 'goods_id' | 'from'
    'app.flash_sale_goods/flash_sale_goods/subscribe': 'goods_id' | 'cancel'
  }
}
