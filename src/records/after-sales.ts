import type { OrderLine, OrderType } from './orders'
import type { Amount, Flag, Id, PagedList } from './reply'

/** `changetype`: 1 return and refund · 2 refund only · 3 exchange. */
export type RequestKind = 1 | 2 | 3

export interface RequestOrder {
  order_sn?: string
  /** The order's id in its own module. */
  order_source_id?: Id
}

/** A line of an order as the request forms get it. */
export type RequestLine = Omit<OrderLine, 'num'> & Partial<Pick<OrderLine, 'num'>>

export interface AfterServiceLine extends RequestLine {
  /** 1 allows every kind of request, 0 a refund only, anything else none. */
  balance_time?: number | string
}

interface SendBackLine extends RequestLine {
  /** The id of the line's case; the server spells it so. */
  after_sevive_id?: Id
  courier_number?: string
  /** On when the seller waits for the goods at `address`. */
  seller_delivery_status?: Flag
  address?: string
}

export interface AfterServiceLaunchReply<Line = AfterServiceLine> {
  order?: RequestOrder
  refund_reasons?: string[]
  order_goods?: Line[]
  order_type?: OrderType | ''
}

export interface ComplaintLaunchReply {
  order?: RequestOrder
  data?: RequestLine[]
}

export interface CaseGoods {
  goods_image?: string
  goods_name?: string
  spec_name?: string
  num?: number | string
}

/** What after-sales cases and complaints have in common. */
export interface CaseRecord {
  id: Id
  order_sn: string
  order_tag?: { name: string; color: string }
  /** 0: no reply yet · 1: settled, with `return_total` if money was paid back. */
  status: number | string
  status_str: string
  return_total?: Amount
  order_time: string
}

export interface AfterServiceRecord extends CaseRecord {
  order_goods?: CaseGoods
  memo?: string
  seller_memo?: string
  refund_amount?: Amount
  refund_freight_fee?: Amount
  refund_score?: Amount
}

export interface ComplaintRecord extends CaseRecord, CaseGoods {
  complain_memo?: string
  complain_reply?: string
}

export type ReviewLine = Pick<OrderLine, 'id' | 'goods_image' | 'goods_name' | 'spec_name'>

declare module './routes' {
  interface Routes {
    'app.user_order/order_handle/after_service_launch': AfterServiceLaunchReply
    'app.user_order/order_handle/submit_after_service': object
    'app.user_order/order_handle/after_service_launch_buyer': AfterServiceLaunchReply<SendBackLine>
    'app.user_order/order_handle/insert_seller_order': object
    'app.user_order/order_info/after_service_list': { data: PagedList<AfterServiceRecord> }
    'app.user_order/order_info/after_service_info': { data: AfterServiceRecord }

    'app.user_order/order_handle/complain_launch': ComplaintLaunchReply
    'app.user_order/order_handle/do_complain': object
    'app.user_order/order_info/order_complain': { data: PagedList<ComplaintRecord> }
    'app.user_order/order_info/complain_detail': { data: ComplaintRecord }

    'app.user_order/order_handle/comment_launch': { data?: ReviewLine[] }
    'app.user_order/order_handle/order_comment': object
  }

  interface SentFields {
    'app.user_order/order_handle/after_service_launch': 'order_id'
    'app.user_order/order_handle/submit_after_service':
      'order_goods_id' | 'memo' | 'changetype' | 'cargo_status' | 'note' | 'imgurl'
    'app.user_order/order_handle/after_service_launch_buyer': 'order_id'
    'app.user_order/order_handle/insert_seller_order': 'service_id' | 'courier_number'
    'app.user_order/order_info/after_service_info': 'id'
    'app.user_order/order_handle/complain_launch': 'order_id'
    'app.user_order/order_handle/do_complain': 'order_goods_id' | 'complain_memo'
    'app.user_order/order_info/complain_detail': 'id'
    'app.user_order/order_handle/comment_launch': 'order_id' | 'order_goods_id'
    'app.user_order/order_handle/order_comment':
      'order_goods_id' | 'comment_score' | 'comment_memo' | 'comment_gallery'
  }
}
