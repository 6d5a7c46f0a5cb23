/*
 * Describes the replies for saved bank cards and for withdrawals, and merges them with their sent
 * fields into the route tables of `./routes`.
 */
import type { Amount, Flag, Id, PagedList } from './reply'

export interface BankAccount {
  bank_name: string
  bank_account_name: string
  /**
   * Handle it as text: a number above 9007199254740991 (16 digits) can lose its last digits, and
   * leading zeros do not survive.
   */
  bank_account_number: string | number
}

export interface BankCard extends BankAccount {
  id: Id
  is_default?: Flag
}

export interface WithdrawRecord {
  id: Id
  amount: Amount
  fee?: Amount
  status_str: string
  created_at: string
}

export interface WithdrawListReply {
  data?: PagedList<WithdrawRecord>
}

export interface WithdrawDetailReply {
  /**
   * Extends the list row with details. The account inside is a plain `BankAccount`, so it has no
   * card `id` to look up or edit by.
   */
  withdraw_info?: WithdrawRecord & {
    bank_info?: BankAccount
    /** The platform's reply; empty while there is none. */
    msg_content?: string
  }
}

/**
 * Also the `SentFields` entry of `withdraw_apply` below, so a name added here is accepted there
 * too.
 */
export type WithdrawField = 'amount' | 'user_bank_id' | 'verifycode'

declare module './routes' {
  interface Routes {
    'app.user/bank_card/bank_list': { bank_list?: PagedList<BankCard> }
    'app.user/bank_card/bank_data': { bank_data?: BankCard }
    'app.user/bank_card/bankcard_save': { id?: Id }
    'app.user/bank_card/bank_delete': object
    'app.user/withdraw/withdraw_apply': object
    'app.user/withdraw/withdraw_list': WithdrawListReply
    'app.user/withdraw/withdraw_detail': WithdrawDetailReply
  }

  interface SentFields {
    'app.user/bank_card/bank_data': 'id'
    'app.user/bank_card/bankcard_save':
      'id' | 'bank_name' | 'bank_account_name' | 'bank_account_number' | 'is_default'
    'app.user/bank_card/bank_delete': 'id'
    'app.user/withdraw/withdraw_apply': WithdrawField
    'app.user/withdraw/withdraw_detail': 'id'
  }
}
