/*
 * Opens every page in the app's table, once per language, and looks for console errors, unfinished
 * loading and text that betrays a missing value or translation. Problems are collected and
 * compared with an empty list at the end, so one run reports all the pages at fault. A single app
 * is kept throughout, and each page replaces the one before it.
 */
import { expect, test, vi } from 'vitest'
import { feedback } from '@/runtime/feedback'
import { pageTable } from '@/runtime/page-table'
import { openPages, reLaunch } from '@/runtime/stack'
import { open, until } from './kit'

/** What some pages need to show more than an empty state. */
const queries: Record<string, string> = {}

/**
 * Matches a text that is nothing but a dotted key, such as cart.list.empty, which is what an
 * untranslated message would look like.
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

test.each(['zh', 'en'] as const)(
  'every page of the app opens in %s without an error, a missing text or an endless spinner',
  async (locale) => {
    const errors = vi.spyOn(console, 'error')
    const app = await open('/pages/index/home/home', { locale, signedIn: true })
    const problems: string[] = []
    for (const path of pageTable.keys()) {
      // Cleared before each page, so an error is charged to the page that was open when it was
      // logged.
      errors.mockClear()
      reLaunch(`/${path}${queries[path] ?? ''}`)
      // A timeout is noted instead of thrown; otherwise the first slow page would end the sweep.
      await until(() => openPages().at(-1)?.mounted).catch(() => problems.push(`${path}: never drawn`))
      await until(
        () => feedback.loading === undefined && !app.root.querySelector('.page:not([inert]) .spinner'),
      ).catch(() => problems.push(`${path}: still loading`))
      for (const [first] of errors.mock.calls) problems.push(`${path}: ${String(first)}`)
      for (const text of badTexts(app.root)) problems.push(`${path}: shows “${text}”`)
    }
    expect(problems).toEqual([])
  },
  180_000,
)
