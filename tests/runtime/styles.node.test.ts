import { readdirSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'

/** What iOS 15.4 or Chrome 97 lacks, the build does not rewrite, and a screen cannot do without. */
const tooNew =
  /color-mix\(|:has\(|@container|@layer|subgrid|\d([dsl]v[hw]|cq[whi])\b|^\s*(rotate|scale|translate):/m
/**
 * The match ends at the first closing brace at the start of a line, so inner braces have to be
 * indented.
 */
const supportsBlock = /^@supports[^]*?^}/gm

const sources = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .filter((file) => /\.(vue|css)$/.test(file))
  .map((file) => ({ file, text: readFileSync(`src/${file}`, 'utf8') }))

test('styles use newer CSS inside @supports only', () => {
  const found = sources.flatMap(({ file, text }) => {
    const styles = file.endsWith('.css') ? text : (text.match(/<style[^]*/)?.[0] ?? '')
    const match = tooNew.exec(styles.replace(supportsBlock, ''))
    return match ? `${file}: ${match[0].trim()}` : []
  })
  expect(found).toEqual([])
})

test("a component's styles for the whole app take no class that another has for itself", () => {
  const classes = (text: string, block: RegExp) =>
    [...text.matchAll(block)].flatMap(([styles]) => styles.match(/^\.[\w-]+/gm) ?? [])
  const shared = sources.flatMap(({ text }) => classes(text, /<style>[^]*?<\/style>/g))
  const found = sources.flatMap(({ file, text }) => {
    const own = new Set(classes(text, /<style scoped>[^]*?<\/style>/g))
    const both = classes(text, /<style>[^]*?<\/style>/g)
    // A name that the file also uses in its own unscoped block is allowed.
    return [...own]
      .filter((name) => shared.includes(name) && !both.includes(name))
      .map((name) => `${file}: ${name}`)
  })
  // Without this, a pattern that matched nothing would let the test pass.
  expect(shared).toContain('.app')
  expect(found).toEqual([])
})
