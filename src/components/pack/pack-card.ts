import type { PackCardInfo } from '@/records/coupons'
import type { Amount, Id } from '@/records/reply'
import { toNumber } from '@/shell/values'
import { fill } from '@/texts'

/** A voucher or red packet as any route sends it: offered, held by the user, or usable for an order. */
export interface CouponRecord {
  id?: Id
  sn?: string
  name: string
  reduce_amount?: string | number
  /** The amount to spend, or a text about it. */
  reduce_limit?: string | number
  currency?: string
  quantity?: number
  seller_id?: number
  general?: number
  begin_time?: string
  end_time?: string
  /** Dates with their seconds since the epoch: 0 for none. */
  begin_date?: string
  begin_date_timestamp?: Amount
  begin_time_timestamp?: Amount
  end_date?: string
  end_date_timestamp?: Amount
  end_time_timestamp?: Amount
}

/** How a page words the amount to spend. Without `no_limit` every amount is named. */
export interface LimitTexts {
  full: string
  can_use: string
  no_limit?: string
  reduce?: string
}

/**
 * "2024-03-05 00:00:00" as "2024.3.5". It is a date of the calendar, the same in every time zone. What comes without
 * its seconds since the epoch is a time, whose hour shows unless it is the edge of the day.
 */
function couponDate(date = '', seconds?: number | string): string {
  const [, year, month, day, hour = ''] =
    /^(\d{4})\D(\d{1,2})\D(\d{1,2})(\s(?!00:00|23:59)\d\d:\d\d)?/.exec(date) ?? []
  if (year === '0000' || (seconds !== undefined && !(toNumber(seconds) > 0))) return ''
  return year ? [year, Number(month), Number(day)].join('.') + (seconds === undefined ? hour : '') : date
}

interface ValidityTexts {
  after_valid: string
  before_valid: string
  forever_valid: string
}

/** When a voucher is valid, in words; `between` stands between two dates. */
export function validity(
  from: string | undefined,
  to: string | undefined,
  texts: ValidityTexts,
  between = '-',
): string {
  const [begin = '', end = ''] = [from, to].map((date) => (date?.startsWith('0000') ? '' : date))
  if (begin && end) return begin + between + end
  if (begin) return fill(texts.after_valid, { content: begin })
  return end ? fill(texts.before_valid, { content: end }) : texts.forever_valid
}

function limitText(limit: string | number, texts: LimitTexts, sign: string): string {
  const amount = toNumber(limit, NaN)
  if (Number.isNaN(amount)) return String(limit)
  return amount > 0 || !texts.no_limit ? texts.full + sign + limit + texts.can_use : texts.no_limit
}

type Dates = Pick<CouponRecord, Extract<keyof CouponRecord, `begin_${string}` | `end_${string}`>>

/** Both dates as cards show them, however the route names them. */
export function couponDates(coupon: Dates): { begin_time: string; end_time: string } {
  return {
    begin_time: couponDate(
      coupon.begin_date ?? coupon.begin_time,
      coupon.begin_date_timestamp ?? coupon.begin_time_timestamp,
    ),
    end_time: couponDate(
      coupon.end_date ?? coupon.end_time,
      coupon.end_date_timestamp ?? coupon.end_time_timestamp,
    ),
  }
}

/** A card whose threshold stands as the mall sent it. */
export function plainCard(coupon: CouponRecord): PackCardInfo {
  const { id, sn, name, currency, quantity, seller_id, general } = coupon
  return {
    status: 1,
    id,
    sn,
    name,
    currency,
    quantity,
    seller_id,
    general,
    reduce_amount: String(coupon.reduce_amount ?? ''),
    reduce_limit: String(coupon.reduce_limit ?? ''),
    ...couponDates(coupon),
  }
}

/**
 * The card of any voucher or red packet. `more` holds what the page adds: the button, the link, what the
 * voucher is chosen for.
 */
export function toPackCard(
  coupon: CouponRecord,
  texts: LimitTexts,
  more: Partial<PackCardInfo> & { limitSign?: string } = {},
): PackCardInfo {
  const { limitSign = '', ...own } = more
  return {
    ...plainCard(coupon),
    reduce_limit: limitText(coupon.reduce_limit || 0, texts, limitSign),
    limit: toNumber(coupon.reduce_limit),
    // "满100减10": the short form above the cards.
    tip:
      texts.reduce && coupon.reduce_amount
        ? texts.full + toNumber(coupon.reduce_limit) + texts.reduce + toNumber(coupon.reduce_amount)
        : coupon.name,
    ...own,
  }
}
