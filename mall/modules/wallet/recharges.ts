/*
 * Sells top-ups of an account in fixed tiers with gifts. A request opens an unpaid recharge, which
 * payments finds by its id as a bill; once it is paid, the money, points and vouchers of its tier
 * are credited. Recharges holds them all in one map, which the routes, the payment hooks and the
 * user's list read. Amounts are cents inside and become yuan on the way to the app.
 */
import type { PackCardInfo } from '@/records/coupons'
import type { ResultAction } from '@/records/payment'
import type { PagePath } from '@/runtime/url'
import type { Bill } from '../../commerce/payment'
import type { Context } from '../../context'
import { type Call, refuse, w, type Words } from '../../core/mall'
import { cents, yuan } from '../../core/money'
import { dayText, paged, timeText } from '../../core/wire'
import { atSeller } from '../../people/ledger'
import { knownSeller } from './seller-balances'

/** Amounts are cents. */
interface Tier {
  /** Unique among its tiers: the app names a tier by it. */
  amount: number
  /**
   * Extra money on top of the amount, credited to the same account.
   */
  cash: number
  /**
   * Points as a percentage of the amount in yuan.
   */
  scorePercent: number
  vouchers: { name: Words; amount: number; limit: number }[]
}

export interface Recharge extends Bill {
  /** The seller at which the money will lie; 0 for the account balance. */
  target: number
  /**
   * Kept from the moment of opening, so payment credits the gifts of this tier without looking it
   * up again.
   */
  tier: Tier
  at: number
}

const VOUCHER_MS = 30 * 24 * 3_600_000

/** Amounts are yuan here. */
const tier = (amount: number, cash = 0, scorePercent = 0, ...vouchers: [number, number][]): Tier => ({
  amount: cents(amount),
  cash: cents(cash),
  scorePercent,
  vouchers: vouchers.map(([off, limit]) => ({
    name: w(`充值礼 ${off} 元券`, `Recharge gift: ¥${off} off`),
    amount: cents(off),
    limit: cents(limit),
  })),
})

/**
 * The fourth and later arguments are vouchers: [5, 50] takes ¥5 off from ¥50. So tier(200, 5, 10,
 * [5, 50]) costs 20000 cents and gives 500 cents and 20 points besides the voucher.
 */
const mallTiers = [
  tier(50),
  tier(100, 0, 10),
  tier(200, 5, 10, [5, 50]),
  tier(500, 20, 20, [5, 50], [10, 100]),
  tier(1000, 50, 30, [5, 50], [10, 100], [20, 200]),
  tier(2000, 120, 40, [5, 50], [10, 100], [20, 200], [30, 300], [50, 500]),
]
const sellerTiers = [tier(100), tier(300, 0, 0, [10, 100]), tier(500, 0, 0, [10, 100], [20, 200])]

export class Recharges {
  readonly all = new Map<number, Recharge>()

  constructor(private context: Context) {}

  tiers(sellerId: number): Tier[] {
    // Seller 0 stands for the mall itself. A seller that is not known also gets the mall's tiers.
    return sellerId && knownSeller(this.context.catalogue, sellerId) ? sellerTiers : mallTiers
  }

  /** Opens an unpaid recharge of one of the tiers. */
  open(userId: number, sellerId: number, amount: number, at = this.context.mall.now()): Recharge {
    // The amount must equal a tier to the cent, so the app cannot pick a sum of its own. A refusal
    // here comes before an id is used or anything is stored.
    const tier =
      this.tiers(sellerId).find((offered) => offered.amount === amount) ??
      refuse('请选择正确的充值金额', 'Please choose one of the amounts on offer')
    const id = this.context.mall.nextId()
    const bill = { id, userId, amount, isOpen: true, noticeId: 0, providersOnly: true }
    const recharge = { ...bill, target: sellerId, tier, at }
    this.all.set(id, recharge)
    return recharge
  }

  /** Credits the amount and its bonuses. */
  paid(recharge: Recharge, noticeId: number, at = this.context.mall.now()): void {
    const { mall, ledger, vouchers } = this.context
    const { userId, target, amount, tier } = recharge
    const account = target ? atSeller(target) : 'balance'
    const gift = w('充值赠送', 'Gift for a recharge')
    // Cents times percent, so 10,000 leads to points per yuan: 50000 cents at 20 percent give 100
    // points. Fractions are rounded.
    const score = Math.round((amount * tier.scorePercent) / 10_000)
    ledger.add(userId, account, amount, w('充值', 'Recharge'), at)
    // Gifts of zero are skipped so that they leave no empty rows in the log.
    if (tier.cash) ledger.add(userId, account, tier.cash, gift, at)
    if (score) ledger.add(userId, 'points', score, gift, at)
    // Changes the stored object itself, so the payment result and the list of recharges show it as
    // paid from now on.
    Object.assign(recharge, { isOpen: false, noticeId })
    for (const voucher of tier.vouchers) {
      // The tier gives name, amount and limit, and the rest is set here. The voucher runs for 30
      // days from the payment and belongs to the seller who got the money, or to 0 for the mall.
      vouchers.give(userId, {
        ...voucher,
        id: mall.nextId(),
        kind: 'voucher',
        begins: at,
        ends: at + VOUCHER_MS,
        quantity: 0,
        userLimit: 1,
        sellerId: target,
        articleIds: [],
        takeout: false,
      })
    }
  }
}

function nextSteps(call: Call, { target }: Recharge): ResultAction[] {
  const step = (name: Words, url: PagePath, more: Partial<ResultAction>) => ({
    name: call.say(name),
    url,
    ...more,
  })
  const look = w('查看余额', 'View balance')
  // The first step leads to the balance that was topped up: the seller's own page with its id, or
  // the account log.
  return [
    target
      ? step(look, '/pages-account/pages/account/user_seller_balance/user_seller_balance_detail', {
          type: 0,
          param: { seller_id: target },
        })
      : step(look, '/pages-account/pages/account/account_detail/balance', { type: 0 }),
    step(w('继续逛逛', 'Go on shopping'), '/pages/index/home/home', { type: 1 }),
  ]
}

export function rechargeRoutes({ mall, payments }: Context, recharges: Recharges): void {
  // find returns undefined for an id that is no recharge. The other two hooks count on an id that
  // find has matched, hence the assertions.
  payments.add({
    find: (id) => recharges.all.get(id),
    paid: (id, noticeId) => recharges.paid(recharges.all.get(id)!, noticeId),
    result([id], call) {
      const recharge = recharges.all.get(id!)!
      return {
        operations: nextSteps(call, recharge),
        notice_module: 'user_deposit',
        order_info: { id: recharge.id, is_paid: recharge.isOpen ? 0 : 1, total_price: yuan(recharge.amount) },
      }
    },
  })

  mall.on('app.user/deposit/deposit_config', (call) => {
    void call.user
    // Dates are counted from now as a preview; the real voucher starts when the recharge is paid.
    const card = ({ name, amount, limit }: Tier['vouchers'][number]): PackCardInfo => ({
      status: 1,
      name: call.say(name),
      reduce_amount: yuan(amount),
      reduce_limit: call.say(w(`满${limit / 100}可用`, `On ¥${limit / 100} or more`)),
      begin_time: dayText(mall.now()),
      end_time: dayText(mall.now() + VOUCHER_MS),
    })
    // The tier goes out as a number of yuan, while deposit_apply turns the amount it gets back
    // into cents to match a tier.
    return {
      DepositLevel: recharges.tiers(call.number('seller_id')).map((offered) => ({
        recharge: offered.amount / 100,
        send_amount: yuan(offered.cash),
        send_score: offered.scorePercent,
        send_voucher: offered.vouchers.map(card),
      })),
    }
  })

  mall.on('app.user/deposit/deposit_apply', (call) => ({
    user_deposit_id: recharges.open(call.user, call.number('seller_id'), cents(call.text('amount'))).id,
  }))

  mall.on('app.user/deposit/deposit_list', (call) => {
    const { user } = call
    // Latest first, and of two recharges opened at the same time the one with the higher id.
    // Unpaid ones are listed too.
    const rows = [...recharges.all.values()]
      .filter((recharge) => recharge.userId === user)
      .sort((a, b) => b.at - a.at || b.id - a.id)
      .map(({ amount, isOpen, at }) => ({
        amount: yuan(amount),
        is_paid: !isOpen,
        is_paid_str: call.say(isOpen ? w('未支付', 'Not paid') : w('已支付', 'Paid')),
        created_at: timeText(at),
        discount_amount: 0,
      }))
    return { data: paged(rows, call.page()) }
  })
}
