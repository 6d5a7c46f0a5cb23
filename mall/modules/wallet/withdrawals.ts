/*
 * Keeps withdrawals in memory and books their money in the ledger. `file` takes the sum at once
 * and, where the payout names a `heldIn` account, parks it there. `approve` or `refuse` then
 * settles it a single time, because both start by demanding the state 'waiting'. List and detail
 * show a user the withdrawals of one account, with `record` shaping the fields they share.
 */
import type { WithdrawDetailReply, WithdrawListReply, WithdrawRecord } from '@/records/withdrawal'
import type { Context } from '../../context'
import { type Call, refuse, w, type Words } from '../../core/mall'
import { yuan } from '../../core/money'
import { paged, timeText } from '../../core/wire'
import type { Account } from '../../people/ledger'
import { bankAccount, type BankCards, type Card } from './bank-cards'

/** What a withdrawal takes and pays. */
export interface Payout {
  account: Account
  /** The account that holds what was taken while the withdrawal is under review. */
  heldIn?: Account
  /** In the unit of the account. */
  taken: number
  /** Its worth in cents; the card gets it less the fee. */
  amount: number
  /**
   * In cents and still included in `amount`: 500 with a fee of 25 pays 475.
   */
  fee: number
}

export interface Withdrawal extends Payout {
  id: number
  userId: number
  /** A copy: editing or deleting the card changes no withdrawal. */
  card: Card
  state: 'waiting' | 'approved' | 'refused'
  /**
   * Absent while the withdrawal waits; both outcomes set it.
   */
  reply?: Words
  at: number
}

export const stateNames: Record<Withdrawal['state'], Words> = {
  waiting: w('审核中', 'In review'),
  approved: w('已到账', 'Paid out'),
  refused: w('已驳回', 'Refused'),
}

/** Withdrawals from any account. The account's own routes check its limits and work out the `Payout`. */
export class Withdrawals {
  /**
   * A Map keeps the order of filing, which `of` relies on.
   */
  readonly all = new Map<number, Withdrawal>()

  constructor(
    private context: Context,
    private cards: BankCards,
  ) {}

  /** Answers an application: checks its card and its SMS code, and files it. */
  apply(call: Call<'user_bank_id' | 'verifycode'>, payout: Payout): object {
    const { users, codes } = this.context
    const card = this.cards.get(call.user, call.number('user_bank_id'))
    // A right code is used up here, so an account's own limits must be checked before `apply`. A
    // wrong one stops the application before any money moves.
    codes.use(users.mobileOf(call.user), 'withdraw', call.text('verifycode'))
    this.file(card, payout)
    call.tell('提现申请已提交', 'Your withdrawal has been requested')
    return {}
  }

  file(card: Card, payout: Payout, at = this.context.mall.now()): Withdrawal {
    const { mall, ledger } = this.context
    // The owner comes from the card, so the money is taken from the user whose card receives it.
    const { userId } = card
    ledger.add(userId, payout.account, -payout.taken, w('提现', 'Withdrawal'), at)
    // With a holding account the sum only changes places until the withdrawal is closed; without
    // one it just leaves the account.
    if (payout.heldIn) ledger.add(userId, payout.heldIn, payout.taken, stateNames.waiting, at)
    const filed: Withdrawal = {
      ...payout,
      id: mall.nextId(),
      userId,
      card: { ...card },
      state: 'waiting',
      at,
    }
    this.all.set(filed.id, filed)
    return filed
  }

  approve(id: number): void {
    const withdrawal = this.waiting(id)
    // An amount of 500 with a fee of 25 reads 4.75.
    const paid = yuan(withdrawal.amount - withdrawal.fee)
    this.close(withdrawal, 'approved')
    const less = withdrawal.fee ? w('扣除手续费后，', 'After the service charge, ') : w('', '')
    withdrawal.reply = w(`${less.zh}¥${paid} 已转入您的银行卡。`, `${less.en}¥${paid} went to your card.`)
  }

  /** All that was taken comes back. */
  refuse(id: number): void {
    const withdrawal = this.waiting(id)
    const { userId, account, taken } = withdrawal
    // Returns `taken`, in the unit of the account, and not `amount`, which is in cents. The fee
    // needs no row of its own, as it was never booked apart.
    this.context.ledger.add(userId, account, taken, w('提现驳回退回', 'Refused withdrawal returned'))
    this.close(withdrawal, 'refused')
    withdrawal.reply = w(
      '银行未能核实该卡信息，已全额退回，不收手续费。',
      'The bank could not verify this card. All of it is back in your account, without a charge.',
    )
  }

  list(call: Call, account: Account): WithdrawListReply {
    const rows = this.of(call.user, account).map((withdrawal) => record(call, withdrawal))
    return { data: paged(rows, call.page()) }
  }

  detail(call: Call<'id'>, account: Account): WithdrawDetailReply {
    // Searching only the user's own withdrawals from this account gives another user's id the same
    // answer as an unknown one.
    const withdrawal =
      this.of(call.user, account).find(({ id }) => id === call.number('id')) ??
      refuse('提现记录不存在', 'This withdrawal does not exist')
    return {
      withdraw_info: {
        ...record(call, withdrawal),
        bank_info: bankAccount(withdrawal.card),
        msg_content: withdrawal.reply ? call.say(withdrawal.reply) : '',
      },
    }
  }

  /** Newest first. */
  of(userId: number, account: Account): Withdrawal[] {
    // The filter makes a new array, so reversing it leaves the Map's order alone. Newest means
    // filed last, whatever `at` says.
    return [...this.all.values()].filter((one) => one.userId === userId && one.account === account).reverse()
  }

  private close(withdrawal: Withdrawal, state: 'approved' | 'refused'): void {
    const { userId, heldIn, taken } = withdrawal
    // Both outcomes empty the holding account: an approved sum leaves for the card, a refused one
    // has just been returned by `refuse`.
    if (heldIn) this.context.ledger.add(userId, heldIn, -taken, stateNames[state])
    withdrawal.state = state
  }

  /**
   * Guards both outcomes before the ledger is touched, so a second click cannot return the money
   * twice. An unknown id gets the same refusal.
   */
  private waiting(id: number): Withdrawal {
    const withdrawal = this.all.get(id)
    return withdrawal?.state === 'waiting'
      ? withdrawal
      : refuse('该提现不在审核中', 'This withdrawal is not under review')
  }
}

const record = (call: Call, { id, amount, fee, state, at }: Withdrawal): WithdrawRecord => ({
  id,
  amount: yuan(amount),
  fee: yuan(fee),
  status_str: call.say(stateNames[state]),
  created_at: timeText(at),
})
