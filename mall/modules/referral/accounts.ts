/*
 * Shows users the log of their commission and takes their requests to withdraw it. Log rows come
 * from the ledger shared through the context, while withdrawals are handed to the wallet module
 * with a `Payout` that names the accounts involved. Amounts are handled in cents and become yuan
 * text on the way out.
 */
import type { CommissionEntry } from '@/records/referral'
import type { Context } from '../../context'
import { type Call, refuse, w } from '../../core/mall'
import { cents, yuan } from '../../core/money'
import { paged, timeText } from '../../core/wire'
import type { LedgerRow } from '../../people/ledger'
import wallet from '../wallet'
import type { Payout } from '../wallet/withdrawals'
import type { Promoters } from './promoters'

/** The bounds of one withdrawal, in cents. */
const LEAST = 100
/**
 * That is ¥5,000, against a least amount of ¥1; both bounds are themselves allowed. The check, its
 * message and the published terms all use these constants and so agree.
 */
const MOST = 500_000

/**
 * With no fee, what is taken from the account equals what is paid out. The centre shows the
 * `commissionFrozen` account as the frozen balance.
 */
export const commissionPayout = (amount: number): Payout => ({
  account: 'commission',
  heldIn: 'commissionFrozen',
  taken: amount,
  amount,
  fee: 0,
})

/** The log of the commission account, and withdrawals from it. */
export function accountRoutes(context: Context, promoters: Promoters): void {
  const { mall, ledger } = context
  const { withdrawals } = context.use(wallet)
  const rowsOf = (call: Call) => ledger.rowsOf(call.user, 'commission')

  mall.on('app.pr_user/user/balance_list', (call) => ({
    data: paged(
      rowsOf(call).map((row) => entry(call, row)),
      call.page(),
    ),
  }))
  mall.on('app.pr_user/user/balance_detail', (call) => {
    // The search covers the caller's own rows, so the id of somebody else's entry is refused like
    // one that does not exist.
    const row =
      rowsOf(call).find(({ id }) => id === call.number('id')) ??
      refuse('记录不存在', 'This entry does not exist')
    // The sign alone decides the direction; an amount of 0 counts as incoming.
    const flow = row.amount < 0 ? w('支出', 'Outgoing') : w('收入', 'Incoming')
    return { balance_info: { ...entry(call, row), flow_str: call.say(flow) } }
  })

  // The app names the keys it wants. Others are left out, and unknown names are ignored without a
  // refusal.
  const terms = { USER_WITHDRAW_RATE: '0', USER_WITHDRAW_MAX: yuan(MOST), USER_WITHDRAW_MIN: yuan(LEAST) }
  mall.on('app.pr_user/user/get_prorate_system_config', (call) => ({
    system_config: Object.fromEntries(
      Object.entries(terms).filter(([key]) => call.list('key').includes(key)),
    ),
  }))
  mall.on('app.pr_user/user/withdraw_apply', (call) => {
    const { userId } = promoters.get(call.user)
    const amount = cents(call.text('amount'))
    const range = `¥${yuan(LEAST)}-¥${yuan(MOST)}`
    // The negation also refuses NaN, which fails both comparisons.
    if (!(amount >= LEAST && amount <= MOST))
      refuse(`每次可提现 ${range}`, `You can withdraw ${range} at a time`)
    // Withdrawing the entire balance is allowed, since only a larger amount is refused.
    if (amount > ledger.amount(userId, 'commission'))
      refuse('佣金余额不足', 'You do not have that much commission')
    return withdrawals.apply(call, commissionPayout(amount))
  })
  mall.on('app.pr_user/user/withdraw_list', (call) => withdrawals.list(call, 'commission'))
  mall.on('app.pr_user/user/withdraw_detail', (call) => withdrawals.detail(call, 'commission'))
}

const entry = (call: Call, { id, amount, at, words }: LedgerRow): CommissionEntry => ({
  id,
  amount: yuan(amount),
  created_at: timeText(at),
  status_str: call.say(words),
})
