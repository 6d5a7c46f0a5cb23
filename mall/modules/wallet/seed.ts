/*
 * Fills the wallet of the user `LIN` with a sample history, dated back from the mall's current
 * time. It covers recharges and spending at two sellers, recharge records of her own balance, a
 * deposit, two cards and a points withdrawal. The withdrawal is filed and approved through the
 * same service that the routes use.
 */
import type { Context } from '../../context'
import { w } from '../../core/mall'
import { HOUR } from '../../core/time'
import { atSeller } from '../../people/ledger'
import { LIN } from '../../people/seed'
import type { BankCards } from './bank-cards'
import type { Recharges } from './recharges'
import { scorePayout } from './score-withdrawal'
import type { Withdrawals } from './withdrawals'

interface Wallet {
  cards: BankCards
  recharges: Recharges
  withdrawals: Withdrawals
}

export function seedWallet({ mall, ledger }: Context, { cards, recharges, withdrawals }: Wallet): void {
  // Hours may be fractions: 21 days and 2.4 hours is 506.4 hours back.
  const ago = (days: number, hours = 0) => mall.now() - (days * 24 + hours) * HOUR

  for (const [sellerId, spent, days] of [
    [12, 6_380, 21],
    [14, 2_900, 33],
  ] as const) {
    const at = ago(days, 2.4)
    recharges.paid(recharges.open(LIN, sellerId, 10_000, at), 0, at)
    // About six days after the recharge, so that the money arrives before it is spent.
    ledger.add(LIN, atSeller(sellerId), -spent, w('订单支付', 'Order payment'), ago(days - 6, 5.1))
  }
  // The record of the recharge that opened her balance, at an amount that is no longer on offer.
  Object.assign(recharges.open(LIN, 0, 5_000, ago(40)), { amount: 300_000, isOpen: false })
  recharges.open(LIN, 0, 20_000, ago(2, 3.7))

  ledger.add(LIN, 'frozen', 10_000, w('设备租用押金', 'Deposit for rented gear'), ago(26, 1.3))
  ledger.add(LIN, 'frozen', -10_000, w('押金解冻', 'Deposit released'), ago(23, 4.6))

  const holder = { userId: LIN, holder: '林小满' }
  cards.save({ ...holder, bank: '杭州银行西湖支行', number: '6230910100004471826', isDefault: false })
  const card = cards.save({ ...holder, bank: '招商银行', number: '6214830100008820', isDefault: true })
  ledger.add(LIN, 'points', 500, w('生日礼', 'Birthday gift'), ago(37, 6.2))
  // At 35 days back it lies outside the 30-day cycle and does not block a new application.
  withdrawals.approve(withdrawals.file(card, scorePayout(500), ago(35, 1.9)).id)
}
