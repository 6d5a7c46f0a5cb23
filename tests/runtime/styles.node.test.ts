import { readdirSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'

/** What iOS 15.4 or Chrome 97 lacks, the build does not rewrite, and a screen cannot do without. */
const tooNew =
  /color-mix\(|:has\(|@container|@layer|subgrid|\d([dsl]v[hw]|cq[whi])\b|^\s*(rotate|scale|translate):/m
const supportsBlock = /^@supports[^]*?^}/gm

test('styles use newer CSS inside @supports only', () => {
  const found = readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter((file) => /\.(vue|css)$/.test(file))
    .flatMap((file) => {
      const text = readFileSync(`src/${file}`, 'utf8')
      const styles = file.endsWith('.css') ? text : (text.match(/<style[^]*/)?.[0] ?? '')
      const match = tooNew.exec(styles.replace(supportsBlock, ''))
      return match ? `${file}: ${match[0].trim()}` : []
    })
  expect(found).toEqual([])
})
