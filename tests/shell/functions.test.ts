/*
 * Runs tables of inputs and results through the helpers that format, check and fill in values, and
 * through the choice of a goods page. The expected counts are those of Chinese texts, which
 * shorten by ten thousands; the last test changes the language for all and therefore has to change
 * it back.
 */
import { expect, onTestFinished, test } from 'vitest'
import { digit, float2, formatPhone, formatPrice, shortCount } from '@/shell/filters'
import { goodsRoute } from '@/shell/goods-route'
import { checkEmail, checkPhone, isEmpty, price } from '@/shell/validators'
import { fill, setTextLocale } from '@/texts'

// 1000 is a tenth of ten thousand, hence `0.1w`, and 9999 rounds up to `1w`. `digit` gives nothing
// for a string, while `shortCount` converts one and leaves `1.2w` alone. `isEmpty` is true for
// text with something in it and false for blanks only.
test.each<[(value: never) => unknown, unknown, unknown]>([
  [digit, 0, '0'],
  [digit, 999, '999'],
  [digit, 1000, '0.1w'],
  [digit, 9999, '1w'],
  [digit, 15000, '1.5w'],
  [digit, '1234', ''],
  [shortCount, '15000', '1.5w'],
  [shortCount, '1.2w', '1.2w'],
  [shortCount, '', 0],
  [float2, '', '0.00'],
  [float2, '3.456', '3.46'],
  [formatPrice, '', '¥'],
  [formatPrice, '12.50', '¥12.50'],
  [formatPhone, '13800138000', '138****8000'],
  [checkPhone, '13800138000', true],
  [checkPhone, '23800138000', false],
  [checkPhone, '1380013800', false],
  [checkEmail, 'a.b_c@mail.example.com', true],
  [checkEmail, 'a|b@mail.cn', true],
  [checkEmail, 'zhou-ye+mall@c-d.photography', true],
  [checkEmail, '_lin__xm_@mail.cn', true],
  [checkEmail, 'a b@mail.cn', false],
  [checkEmail, 'a@mail', false],
  [checkEmail, 'lin@orbelle..cn', false],
  [checkEmail, 'lin@orbelle.cn，', false],
  [isEmpty, ' 1 2 ', true],
  [isEmpty, '   ', false],
  [price, 1234567.5, '1,234,567.50'],
  [price, '-1234.5', '-1,234.50'],
])('%o of %o is %o', (run, value, result) => {
  expect(run(value as never)).toBe(result)
})

// No code and `86` both take the 11-digit mobile number; the other codes here take 5 to 15 digits
// and nothing else.
test.each([
  ['13800138000', '', true],
  ['13800138000', '86', true],
  ['61234567', '86', false],
  ['61234567', '65', true],
  ['12345', '1', true],
  ['1234', '1', false],
  ['123456789012345', '49', true],
  ['1234567890123456', '49', false],
  ['6123-4567', '65', false],
])('the number %s with the dialling code "%s": %j', (number, code, fits) => {
  expect(checkPhone(number, code)).toBe(fits)
})

test('goods lead to the detail of where they come from', () => {
  expect(goodsRoute(9, 'pintuan')).toBe('/pintuan/pages/pt_index/pt_index/goods_detail?id=9')
  // The id is encoded, so an `&` in it cannot start another parameter.
  expect(goodsRoute('1&x=2')).toBe('/pages-other/pages/goods/goods_detail/goods_detail?id=1%26x%3D2')
  // `constructor` is found on any plain object through its prototype, yet must count as an unknown
  // origin.
  expect(goodsRoute(9, 'constructor')).toBe(goodsRoute(9, 'shop'))
})

test('values go into texts as they are', () => {
  // `$&` would mean the match itself in a replacement string, but has to come out literally. Of
  // two equal `:x1` only the first is filled, whereas `-+a+-` is filled everywhere.
  expect(fill('满:x1，返:x2，满:x1', { x1: '$&', x2: 5 })).toBe('满$&，返5，满:x1')
  expect(fill('-+a+- and -+a+-', { a: 1 })).toBe('1 and 1')
})

test('English counts go by thousands', async () => {
  await setTextLocale('en')
  onTestFinished(async () => void (await setTextLocale('zh')))
  expect([999, 1280, 23_000, 4_500_000].map(digit)).toEqual(['999', '1.3K', '23K', '4.5M'])
})
