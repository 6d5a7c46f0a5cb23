import type { Context } from '../../context'
import { refuse, w, type Words } from '../../core/mall'
import { dayText } from '../../core/wire'
import type { MallUser } from '../../people/users'

export interface Level {
  /** 0 is the level of a new promoter. */
  id: number
  name: Words
  /** The settled sales that reach this level, in cents. */
  sales: number
  /** The commission as a share of what is paid for the goods. */
  percent: number
}

export const BASE_LEVEL: Level = { id: 0, name: w('普通分销员', 'Promoter'), sales: 0, percent: 8 }

/** The levels above the base level, lowest first. */
export const LEVELS: Level[] = [
  { id: 1, name: w('白银分销员', 'Silver'), sales: 100_000, percent: 9 },
  { id: 2, name: w('黄金分销员', 'Gold'), sales: 500_000, percent: 10 },
  { id: 3, name: w('钻石分销员', 'Diamond'), sales: 2_000_000, percent: 12 },
]

export interface Promoter {
  userId: number
  /** The name on the application. */
  name: string
  shopName: string
}

/** What a promoter earns on one order. Amounts are in cents, less what was taken back. */
export interface Commission {
  orderId: number
  promoterId: number
  buyerId: number
  sales: number
  amount: number
  state: 'unsettled' | 'settled' | 'takenBack'
  /** When the order was paid, in ms. */
  at: number
  settledAt?: number
}

/**
 * Promoters and what they earn. Their money is in three accounts of the ledger: `commissionUnsettled`,
 * `commission` (can be withdrawn) and `commissionFrozen` (withdrawals under review).
 */
export class Promoters {
  private all = new Map<number, Promoter>()
  private commissions = new Map<number, Commission>()

  constructor(private context: Pick<Context, 'mall' | 'users' | 'ledger'>) {}

  add(userId: number, name = this.context.users.get(userId).name): Promoter {
    const promoter = { userId, name, shopName: '' }
    this.all.set(userId, promoter)
    return promoter
  }

  known(userId: number): Promoter | undefined {
    return this.all.get(userId)
  }

  /** Refuses a user who is not a promoter. */
  get(userId: number): Promoter {
    return this.known(userId) ?? refuse('您还不是分销员', 'You are not a promoter yet')
  }

  /** A promoter's code is the user's own invite code. Empty for other users. */
  codeOf(userId: number): string {
    const { users } = this.context
    return this.known(userId) ? users.inviteCode(users.get(userId)) : ''
  }

  byCode(code: string): Promoter | undefined {
    return this.known(this.context.users.byInviteCode(code)?.id ?? 0)
  }

  /** The base level for guests and for users who are not promoters. */
  levelOf(userId: number): Level {
    const { sales } = this.settledOf(userId)
    return LEVELS.filter((level) => level.sales <= sales).at(-1) ?? BASE_LEVEL
  }

  /** The users who registered with this user's code, newest first. */
  friendsOf(userId: number): MallUser[] {
    return this.context.users.invitedBy(userId)
  }

  commissionOf(orderId: number): Commission | undefined {
    return this.commissions.get(orderId)
  }

  /** Newest first. */
  commissionsOf(promoterId: number): Commission[] {
    return [...this.commissions.values()]
      .filter((commission) => commission.promoterId === promoterId)
      .sort((a, b) => b.at - a.at || b.orderId - a.orderId)
  }

  /** What was settled on a day or in a month, such as '2026-05'; without one, ever. */
  settledOf(promoterId: number, period = ''): Earnings {
    return total(
      this.commissionsOf(promoterId).filter(
        ({ state, settledAt }) => state === 'settled' && dayText(settledAt!).startsWith(period),
      ),
    )
  }

  /** Books the commission of a paid order as unsettled, once for each order. */
  book(earned: Omit<Commission, 'state' | 'at' | 'settledAt'>, at = this.context.mall.now()): void {
    if (this.commissions.has(earned.orderId)) return
    this.context.ledger.add(earned.promoterId, 'commissionUnsettled', earned.amount, EARNED, at)
    this.commissions.set(earned.orderId, { ...earned, state: 'unsettled', at })
  }

  /** Makes an order's unsettled commission available. Does nothing for any other order. */
  settle(orderId: number, at = this.context.mall.now()): void {
    const commission = this.commissions.get(orderId)
    if (commission?.state !== 'unsettled') return
    const { ledger } = this.context
    ledger.add(commission.promoterId, 'commissionUnsettled', -commission.amount, EARNED, at)
    ledger.add(commission.promoterId, 'commission', commission.amount, EARNED, at)
    commission.state = 'settled'
    commission.settledAt = at
  }

  /**
   * Takes back the commission of a refunded order, settled or not: all of it, or the given part. If it has
   * been withdrawn already, the account goes below zero and later commission fills it up.
   */
  takeBack(orderId: number, part?: Earnings, at = this.context.mall.now()): void {
    const commission = this.commissions.get(orderId)
    if (!commission || commission.state === 'takenBack') return
    const amount = Math.min(part?.amount ?? Infinity, commission.amount)
    const account = commission.state === 'settled' ? 'commission' : 'commissionUnsettled'
    if (amount) this.context.ledger.overdraw(commission.promoterId, account, amount, TAKEN_BACK, at)
    commission.amount -= amount
    commission.sales -= Math.min(part?.sales ?? Infinity, commission.sales)
    if (!commission.sales && !commission.amount) commission.state = 'takenBack'
  }
}

const EARNED = w('推广订单佣金', 'Commission on an order')
const TAKEN_BACK = w('订单退款，佣金扣回', 'Taken back after a refund')

type Earnings = Pick<Commission, 'sales' | 'amount'>

function total(commissions: Commission[]): Earnings {
  const sum = (field: keyof Earnings) => commissions.reduce((all, one) => all + one[field], 0)
  return { sales: sum('sales'), amount: sum('amount') }
}
