import { joinNames } from '@/records/addresses'
import type { AreaTree } from '@/records/app'

export interface AreaPart {
  id: string
  name: string
}

/** An area as far down as it was chosen; `area` is its names in one. */
export interface AreaChoice {
  country: AreaPart
  province: AreaPart
  city?: AreaPart
  region?: AreaPart
  area: string
}

/** The country with this key, or else the first. */
export function countryOf(tree: AreaTree, key: string): string {
  const ids = Object.keys(tree.st)
  return ids.find((id) => tree.db[id]?.py === key) ?? ids[0] ?? ''
}

export const areaPart = (tree: AreaTree, id: string): AreaPart => ({ id, name: tree.db[id]?.name ?? '' })

type Branch = Record<string, unknown>

/** What lies below the last id of a path that starts with the country: nothing at its end. */
export function areasBelow(tree: AreaTree, path: string[]): AreaPart[] {
  let branch: Branch | undefined = tree.st
  for (const id of path) branch = branch?.[id] as Branch | undefined
  return branch && typeof branch === 'object' ? Object.keys(branch).map((id) => areaPart(tree, id)) : []
}

/** As much of a path as the tree holds, from the country on. */
export function knownPath(tree: AreaTree, country: string, ids: (number | string)[]): string[] {
  const path: string[] = []
  for (const id of ids) {
    if (!areasBelow(tree, [country, ...path]).some((area) => area.id === String(id))) break
    path.push(String(id))
  }
  return path
}

export function choiceOf(tree: AreaTree, country: string, path: string[]): AreaChoice {
  const [province, city, region] = path.map((id) => areaPart(tree, id))
  return {
    country: areaPart(tree, country),
    province: province!,
    ...(city && { city }),
    ...(region && { region }),
    area: joinNames(path.map((id) => areaPart(tree, id).name)),
  }
}
