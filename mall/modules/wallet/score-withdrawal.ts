/*
 * Lets users turn points into money on a bank card. The limits are published as settings texts,
 * and an application is then checked against the minimum, a share of the user's present points and
 * the time since the last withdrawal. What passes goes to the shared `Withdrawals`, which also
 * answers the list and detail routes for the points account.
 */
import type { Context } from '../../context'
import { refuse, w } from '../../core/mall'
import { cents, percentOf, yuan } from '../../core/money'
import { DAY } from '../../core/time'
import { pointsText } from '../../people/ledger'
import type { Payout, Withdrawals } from './withdrawals'

const CENTS_PER_POINT = 1
const FEE_PERCENT = 5
const LEAST_POINTS = 100
/** The share of the user's score that one withdrawal may take. */
const MOST_PERCENT = 80
/** Between two withdrawals, not counting refused ones. */
const CYCLE_MONTHS = 1

export function scorePayout(points: number): Payout {
  const worth = points * CENTS_PER_POINT
  // `taken` stays in points while `amount` is whole cents: 100.5 points are worth 100.5 cents,
  // rounded to 101.
  return { account: 'points', taken: points, amount: Math.round(worth), fee: percentOf(worth, FEE_PERCENT) }
}

export function scoreWithdrawalRoutes({ mall, ledger, settings }: Context, withdrawals: Withdrawals): void {
  const terms = {
    USER_WITHDRAW_RATE: FEE_PERCENT,
    USER_WITHDRAW_MAX: MOST_PERCENT,
    USER_WITHDRAW_MIN: LEAST_POINTS,
    SCORE_AMOUNT: yuan(CENTS_PER_POINT),
    USER_WITHDRAW_CYCLE: CYCLE_MONTHS,
  }
  for (const [key, value] of Object.entries(terms)) settings.texts[key] = w(String(value), String(value))

  mall.on('app.user/withdraw/withdraw_apply', (call) => {
    const most = percentOf(ledger.amount(call.user, 'points') * 100, MOST_PERCENT) / 100
    // Like an amount of money, it has up to two decimals.
    const points = cents(call.text('amount')) / 100
    // The negated comparison also refuses NaN.
    if (!(points >= LEAST_POINTS))
      refuse(`每次至少提现 ${LEAST_POINTS} 积分`, `Please withdraw at least ${LEAST_POINTS} points`)
    if (points > most) refuse(`本次最多可提现 ${most} 积分`, `You can withdraw at most ${pointsText(most)}`)
    // The list is newest first, so this finds the latest one that counts, waiting or approved.
    const last = withdrawals.of(call.user, 'points').find(({ state }) => state !== 'refused')
    if (last && mall.now() < last.at + CYCLE_MONTHS * 30 * DAY)
      refuse('每个月只能提现一次', 'Points can be withdrawn once a month')
    // Comes last because it uses up the SMS code, which a refused limit should not cost.
    return withdrawals.apply(call, scorePayout(points))
  })
  mall.on('app.user/withdraw/withdraw_list', (call) => withdrawals.list(call, 'points'))
  mall.on('app.user/withdraw/withdraw_detail', (call) => withdrawals.detail(call, 'points'))
}
