import type { AfterServiceRecord, CaseGoods, CaseRecord } from '@/records/after-sales'
import { recordOf } from '@/shell/values'

export interface CaseTexts {
  order_sn: string
  order_time: string
  return_total: string
}

/** The record as its card reads it: after-sales cases carry their goods in `order_goods`, complaints on themselves. */
export function cardOf(record: CaseRecord & CaseGoods & Pick<AfterServiceRecord, 'order_goods'>) {
  const {
    goods_image = '',
    goods_name = '',
    spec_name = '',
    num = 1,
  } = recordOf(record.order_goods) ?? record
  return { ...record, goods_image, goods_name, spec_name, num }
}
