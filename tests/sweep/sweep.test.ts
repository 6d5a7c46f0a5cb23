/*
 * Opens the pages of the table one after another in a single app and notes what goes wrong, so
 * that one bad page does not hide the next. Console calls, waits that run out and broken texts all
 * land in one list, which has to be empty at the end. The two console spies live through the whole
 * loop and are cleared before a page opens, which ties a message to its page.
 */
import { expect, test, vi } from 'vitest'
import { feedback } from '@/runtime/feedback'
import { pageTable, widgetsPath } from '@/runtime/page-table'
import { openPages, reLaunch } from '@/runtime/stack'
import { outsideUrl } from '@/runtime/url'
import { open, until } from '../kit'

/** What some pages need to show more than an empty state. */
const queries: Record<string, string> = {
  'pages-other/pages/goods/goods_detail/goods_detail': '?id=101',
  'pages-other/pages/goods/goods_detail/goods_share': '?id=101',
  'pages-other/pages/goods/goods_comments/goods_comments': '?goods_id=101',
  'pages-other/pages/goods/goods_list/goods_list': '?keywords=a%26b',
}

/**
 * The whole text has to be a key, such as goods.goods_detail.spec; a key among other words does
 * not match.
 */
const keyPath = /^[a-z][a-z\d_]*(\.[a-z\d_-]+)+$/
const broken = /undefined|NaN|\[object|\bnull\b/

function badTexts(root: Element): string[] {
  const texts = document.createTreeWalker(root, NodeFilter.SHOW_TEXT)
  const bad: string[] = []
  while (texts.nextNode()) {
    const text = texts.currentNode.textContent!.trim()
    if (keyPath.test(text) || broken.test(text)) bad.push(text)
  }
  return bad
}

test.each([
  ['zh', undefined],
  ['en', undefined],
  ['zh', 'no-data'],
] as const)(
  'every page opens without an error, a missing text or an endless spinner (%s, trouble: %s)',
  async (locale, trouble) => {
    const errors = vi.spyOn(console, 'error')
    const warnings = vi.spyOn(console, 'warn')
    const app = await open('/pages/index/home/home', { locale, signedIn: true })
    // The home page has opened by now, so the app itself starts with full replies.
    if (trouble) app.trouble('*', trouble, Infinity)
    const problems: string[] = []
    for (const path of pageTable.keys()) {
      errors.mockClear()
      warnings.mockClear()
      reLaunch(outsideUrl(`/${path}${queries[path] ?? ''}`))
      // A wait that runs out rejects; the catch notes the page and lets the loop go on.
      await until(() => openPages().at(-1)?.mounted).catch(() => problems.push(`${path}: never drawn`))
      const turning = () =>
        feedback.loading !== undefined || app.root.querySelector('.page:not([inert]) .spinner')
      // The page of widgets shows a list that loads for ever.
      if (path !== widgetsPath) {
        await until(() => !turning()).catch(() => problems.push(`${path}: still loading`))
      }
      for (const [first] of [...errors.mock.calls, ...warnings.mock.calls])
        problems.push(`${path}: ${String(first)}`)
      const shown = () => app.root.querySelector<HTMLElement>('.page:not([inert])')?.innerText.trim()
      await until(shown).catch(() => problems.push(`${path}: empty`))
      for (const text of badTexts(app.root)) problems.push(`${path}: shows “${text}”`)
    }
    expect(problems).toEqual([])
  },
  180_000,
)
