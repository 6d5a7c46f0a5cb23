import type { Id } from './reply'

/** A channel, or one of its main categories. */
export interface TradeCategory {
  id: Id
  name: string
}

declare module './routes' {
  interface Routes {
    'app.system/system/get_goods_category': { data?: TradeCategory[] }
    'app.seller/seller/tobe_supplier': object
  }
}
