import { type Mall, refuse, type Words } from '../core/mall'
import { cents } from '../core/money'

/** `points` have up to two decimals, `credit` none, all others are cents. `profit` is earned by inviting. */
export type Account =
  | 'balance'
  | 'frozen'
  | 'profit'
  | 'points'
  | 'credit'
  | `commission${'' | 'Unsettled' | 'Frozen'}`
  | `seller/${number}`

/** The balance that a user holds at a seller. */
export const atSeller = (sellerId: number): Account => `seller/${sellerId}`

export const pointsText = (count: number): string => `${count} ${count === 1 ? 'point' : 'points'}`

export interface LedgerRow {
  id: number
  userId: number
  account: Account
  /** Negative for a debit. */
  amount: number
  words: Words
  /** In ms. */
  at: number
}

/** The users' accounts: each change is a row, and the balance is the sum of the rows. */
export class Ledger {
  private rows: LedgerRow[] = []
  private sums = new Map<string, number>()
  readonly afterAdd: ((row: LedgerRow) => void)[] = []

  constructor(private mall: Mall) {}

  amount(userId: number, account: Account): number {
    return this.sums.get(`${userId}/${account}`) ?? 0
  }

  /** Refuses when an account holds less. */
  check(userId: number, account: Account, amount: number): void {
    if (amount <= this.amount(userId, account)) return
    if (account === 'points') refuse('积分不足', 'You do not have enough points')
    refuse('余额不足', 'Your balance is too low')
  }

  /** Adds to an account, or takes from it; refuses to take more than there is. */
  add(userId: number, account: Account, amount: number, words: Words, at = this.mall.now()): LedgerRow {
    if (amount < 0) this.check(userId, account, -amount)
    return this.write(userId, account, amount, words, at)
  }

  /** Takes from an account even if that leaves a debt. */
  overdraw(userId: number, account: Account, taken: number, words: Words, at = this.mall.now()): LedgerRow {
    return this.write(userId, account, -taken, words, at)
  }

  private write(userId: number, account: Account, amount: number, words: Words, at: number): LedgerRow {
    const smallest = account === 'points' ? cents(Math.abs(amount)) : amount
    if (!Number.isSafeInteger(smallest)) throw new Error(`Not an amount of this account: ${amount}`)
    const sum = Number((this.amount(userId, account) + amount).toFixed(2))
    const row = { id: this.mall.nextId(), userId, account, amount, words, at }
    this.rows.push(row)
    this.sums.set(`${userId}/${account}`, sum)
    for (const listener of this.afterAdd) listener(row)
    return row
  }

  /** The newest first. */
  rowsOf(userId: number, account: Account): LedgerRow[] {
    return this.rows
      .filter((row) => row.userId === userId && row.account === account)
      .sort((a, b) => b.at - a.at || b.id - a.id)
  }
}
