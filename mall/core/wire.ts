import type { Flag, PagedList } from '@/records/reply'
import type { PagePath } from '@/runtime/url'
import type { Call } from './mall'

/** A link to a page of the app, with or without a query. A misspelt path fails the type check. */
export type PageLink = PagePath | `${PagePath}?${string}`

export function paged<T>(rows: T[], page: number, perPage = 10): PagedList<T> {
  return {
    data: rows.slice((page - 1) * perPage, page * perPage),
    current_page: page,
    last_page: Math.max(1, Math.ceil(rows.length / perPage)),
    per_page: perPage,
    total: rows.length,
  }
}

/** `2026-03-09 08:05:00`, as all times go over the wire. */
export function timeText(ms: number): string {
  const date = new Date(ms)
  const two = (number: number) => String(number).padStart(2, '0')
  const day = [date.getFullYear(), two(date.getMonth() + 1), two(date.getDate())].join('-')
  return `${day} ${[date.getHours(), date.getMinutes(), date.getSeconds()].map(two).join(':')}`
}

export function dayText(ms: number): string {
  return timeText(ms).slice(0, 10)
}

/** `08:05` */
export function clockText(ms: number): string {
  return timeText(ms).slice(11, 16)
}

export const seconds = (ms: number): number => Math.floor(ms / 1000)

export const flag = (is: unknown): Flag => (is ? 1 : 0)

export function distanceText(metres: number): string {
  return metres < 1000 ? `${Math.round(metres)}m` : `${(metres / 1000).toFixed(1)}km`
}

/** The full address of a picture that the mall keeps by its path. */
export function picture(call: Call, path: string): string {
  return path.startsWith('/') ? call.origin + path : path
}
