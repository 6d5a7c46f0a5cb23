/*
 * Joins the page table with the cases that the sweep.ts modules export, so that a page named by
 * none of them still gets one empty case.
 */
import { pageTable, widgetsPath } from '@/runtime/page-table'
import type { SweepCase } from '../kit/sweep-cases'

const subjects = import.meta.glob<Record<string, SweepCase | SweepCase[]>>('../**/sweep.ts', {
  eager: true,
  import: 'default',
})

export const allPages = [...pageTable.keys()].map((path) => `/${path}`)

/** Several subjects may name cases for one page. */
export function casesOf(path: string): SweepCase[] {
  if (path === `/${widgetsPath}`) return [{ meant: ['empty', 'failed', 'loading'] }]
  const named = Object.values(subjects).flatMap((cases) => cases[path] ?? [])
  return named.length ? named : [{}]
}
