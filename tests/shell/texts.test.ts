/*
 * Compares the text files of both languages by their keys, and checks that agree picks singular or
 * plural by the count before a noun.
 */
import { expect, test } from 'vitest'
import { agree } from '@/texts/agree'

const files = import.meta.glob<object>('@/texts/{zh,en}/*.ts', { eager: true, import: 'default' })

/**
 * Walks nested sections and joins their names with dots: page_title under cart in cart.ts becomes
 * cart.cart.page_title.
 */
function keysOf(texts: object, prefix: string): string[] {
  return Object.entries(texts).flatMap(([name, value]) =>
    typeof value === 'string' ? `${prefix}.${name}` : keysOf(value as object, `${prefix}.${name}`),
  )
}

function keysIn(locale: string): string[] {
  return Object.entries(files)
    .filter(([path]) => path.split('/').at(-2) === locale)
    .flatMap(([path, texts]) => keysOf(texts, path.split('/').at(-1)!.replace('.ts', '')))
    .sort()
}

test('every section and every text exists in both languages', () => {
  // Two empty lists would be equal as well, so one known key has to be there first.
  expect(keysIn('zh')).toContain('cart.cart.page_title')
  expect(keysIn('en')).toEqual(keysIn('zh'))
})

// The whole number counts, not its last digit: 21 and 1,001 take the plural, as does 0.
test.each([
  ['10 point(s) and 1 credit point(s) each', '10 points and 1 credit point each'],
  ['1 point(s) and 21 credit point(s)', '1 point and 21 credit points'],
  ['0 point(s), 1,001 point(s)', '0 points, 1,001 points'],
  ['使用1积分', '使用1积分'],
])('nouns agree with their counts: %s', (text, agreed) => {
  expect(agree(text)).toBe(agreed)
})
