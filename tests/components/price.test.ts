/*
 * Mounts the price component once per case and compares its plain text.
 */
import { createApp, h, type VNode } from 'vue'
import { expect, test } from 'vitest'
import PriceText from '@/components/PriceText.vue'

function textOf(node: VNode): string {
  const root = document.createElement('div')
  const app = createApp(() => node)
  app.mount(root)
  const text = root.textContent
  app.unmount()
  return text
}

// Of the former prices only 1,300 is shown: 9.9 equals the price, 0.00 is below it and 2w is not a
// plain number.
test.each([
  ['1,234.50', undefined, '¥1,234.50'],
  ['¥1,299.00', undefined, '¥1,299.00'],
  ['9.9', undefined, '¥9.9'],
  ['-5', undefined, '-¥5.00'],
  ['1.2w', '2w', '¥1.2w'],
  [12.5, '1,300', '¥12.50¥1,300.00'],
  [0, undefined, '¥0.00'],
  ['10.50-¥20.00', undefined, '¥10.50-¥20.00'],
  [undefined, undefined, '¥--'],
  ['', '', '¥--'],
  ['9.90', 9.9, '¥9.90'],
  ['9.90', '0.00', '¥9.90'],
])('the price %o, formerly %o, reads %o', (price, was, text) => {
  expect(textOf(h(PriceText, { price, was, sign: '¥' }))).toBe(text)
})
