import type { BankAccount } from '@/records/withdrawal'
import { toNumber } from '@/shell/values'
import { fill } from '@/texts'

export interface WithdrawTerms {
  min: number
  max: number
  /** `worth` is the money value of one unit of the account. Without `fee` the form shows none. */
  fee?: { worth: number; percent: number }
  /** Months between two withdrawals; only shown. */
  cycle?: number
}

export interface WithdrawTexts {
  /** Also names the button. */
  page_title: string
  code: string
  input_amount: string
  between: string
  lgbalance: string
  tobank_null: string
  /** For terms with a cycle. */
  withdraw_tips?: string
  /** For a cycle of one month. */
  withdraw_tips_one?: string
}

const SCALE = 10n ** 8n
/** A number of up to eight decimals as a whole one, so that products are exact. */
const scaled = (number: number) => BigInt(Math.round(number * Number(SCALE)))

/** Not rounded, but without the noise of binary fractions. */
export const percentOf = (amount: number, percent: number): number =>
  Number(((amount * percent) / 100).toPrecision(15))

/** The fee in cents; halves go up. */
export function feeOf(amount: string, { worth, percent }: NonNullable<WithdrawTerms['fee']>): number {
  const one = SCALE ** 3n
  const fee = scaled(toNumber(amount)) * scaled(worth) * scaled(percent)
  return fee > 0n ? Number((fee + one / 2n) / one) : 0
}

/** Says why an amount cannot be withdrawn; nothing when it can. */
export function amountProblem(
  text: string,
  available: number,
  { min, max }: WithdrawTerms,
  texts: WithdrawTexts,
): string | undefined {
  const amount = toNumber(text)
  if (!amount) return texts.input_amount
  if (amount < min || amount > max)
    return fill(texts.between, { content1: min, content2: max === Infinity ? '∞' : max })
  return amount > available ? texts.lgbalance : undefined
}

/** The bank and the last four digits: "招商银行(8820)". */
export function shortCardName({ bank_name = '', bank_account_number = '' }: Partial<BankAccount>): string {
  const end = String(bank_account_number).slice(-4)
  return end ? `${bank_name}(${end})` : bank_name
}
