import { expect, test } from 'vitest'

const files = import.meta.glob<object>('@/texts/{zh,en}/*.ts', { eager: true, import: 'default' })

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
  expect(keysIn('zh')).toContain('cart.cart.page_title')
  expect(keysIn('en')).toEqual(keysIn('zh'))
})
