/*
 * Checks the form's own arithmetic without a page: the fee in cents, the first problem with an
 * amount, and the card's short name.
 */
import { expect, test } from 'vitest'
import { scoreWithdrawal } from '@/features/withdrawal/config'
import { amountProblem, feeOf, shortCardName } from '@/features/withdrawal/rules'
import texts from '@/texts/zh/withdraw'

// Half a cent rounds up: 110 points at 0.01 are 1.10, and 5 percent of that is 5.5 cents, so 6.
test.each([
  ['100', 0.01, 5, 5],
  ['', 0.01, 5, 0],
  ['110', 0.01, 5, 6],
  ['109', 0.01, 5, 5],
  // Binary fractions put these just below the half.
  ['100.5', 1, 1, 101],
  ['290', 0.01, 5, 15],
  ['1150', 0.1, 0.7, 81],
])('%s points worth %d each at %d percent cost %d cents', (amount, worth, percent, cents) =>
  expect(feeOf(amount, { worth, percent })).toBe(cents),
)

// Both bounds are allowed values. The range is checked before the score, so 1200 of 1000 points
// gets the other message only because 150 percent puts the upper bound at 1500.
test.each([
  ['', 1000, '30', '请输入提现金额'],
  ['0.00', 1000, '30', '请输入提现金额'],
  ['9.99', 1000, '30', '提现金额区间是10-300'],
  ['300', 1000, '30', undefined],
  ['300.01', 1000, '30', '提现金额区间是10-300'],
  ['57', 100, '57', undefined],
  ['999', 333, '33.3', '提现金额区间是10-110.889'],
  ['1200', 1000, '150', '提现超额'],
  ['1000', 1000, undefined, undefined],
])('%s of %d points, at most %s percent: %s', (amount, score, most, problem) => {
  const terms = scoreWithdrawal.terms({ USER_WITHDRAW_MIN: '10', USER_WITHDRAW_MAX: most }, score)
  expect(amountProblem(amount, score, terms, texts.withdraw_operation)).toBe(problem)
})

test('a short card number is shown whole', () => {
  expect(shortCardName({ bank_name: 'B', bank_account_number: 123 })).toBe('B(123)')
  expect(shortCardName({ bank_name: 'B' })).toBe('B')
  expect(shortCardName({ bank_account_number: '6225 8820' })).toBe('(8820)')
})
