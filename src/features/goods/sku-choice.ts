import type { SkuRow, SpecGroup, SpecItem } from '@/records/goods'
import { toNumber } from '@/shell/values'

export type Amount = string | number

/** The position of the chosen item in each group; a gap where nothing is chosen yet. */
export type Picks = (number | undefined)[]

/** What a shopper has chosen in the specification sheet. */
export interface SpecChoice {
  image: string
  price: Amount
  use_vip_price: Amount
  /** Points for each, of goods of the points mall. */
  score: Amount
  /** The stock. */
  quantity: number
  /** How many are wanted. */
  num: number
  /** The server's name of the SKU. */
  spec?: string
  spec_arr: SpecItem[]
}

export function chosenItems(groups: SpecGroup[], picks: Picks): SpecItem[] {
  return groups.flatMap((group, g) => group.item[picks[g] ?? -1] ?? [])
}

/** The first group that still waits for a choice. */
export function openGroup(groups: SpecGroup[], picks: Picks): SpecGroup | undefined {
  return groups.find((group, g) => !group.item[picks[g] ?? -1])
}

/** Chooses an item of a group; choosing it again takes the choice back. */
export function pick(picks: Picks, group: number, item: number): Picks {
  const next = [...picks]
  next[group] = next[group] === item ? undefined : item
  return next
}

/**
 * The position of a SKU's item in each group, joined by ".". Sent as a number, it has lost a last 0: 1 was "1.0". It
 * then counts only where it can mean no other SKU: 1.1 may be "1.10", too.
 */
function keyOf(row: SkuRow | undefined, groups: SpecGroup[]): string {
  const index = row?.spec_index ?? ''
  if (typeof index === 'string' || groups.length !== 2) return String(index)
  const keys = groups[1]!.item.map((_, i) => `${Math.floor(index)}.${i}`)
  const meant = keys.filter((key) => Number(key) === index)
  return meant.length === 1 ? meant[0]! : ''
}

/** The SKU of a complete choice. Not every combination has one. */
export function skuOf(groups: SpecGroup[], rows: SkuRow[], picks: Picks): SkuRow | undefined {
  const key = picks.join('.')
  return rows.find((row) => keyOf(row, groups) === key)
}

/** What is chosen from the start: the SKU of this name, or the first one when none is named. */
export function startingPicks(groups: SpecGroup[], rows: SkuRow[], spec: string, orFirst: boolean): Picks {
  const row = spec ? rows.find((one) => one.spec === spec) : orFirst ? rows[0] : undefined
  const key = keyOf(row, groups)
  if (!key) return []
  const places = key.split('.').map(Number)
  return groups.map((group, g) => (group.item[places[g] ?? -1] ? places[g] : undefined))
}

/** The picture of the chosen item of a picture group. */
export function pickedPicture(groups: SpecGroup[], picks: Picks): string {
  const pictured = groups.map((group, g) =>
    toNumber(group.config_type) === 2 ? group.item[picks[g] ?? -1] : null,
  )
  return pictured.findLast((item) => item?.extra)?.extra ?? ''
}

/** A whole number from 1 to what is in stock; 0 when nothing is. */
export function withinStock(num: number, stock: number): number {
  const most = Math.max(0, Math.floor(stock) || 0)
  return Math.min(Math.max(1, Math.floor(num) || 0), most)
}
