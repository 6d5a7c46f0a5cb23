import type { CategoryTree } from '@/records/content'
import { recordOf } from '@/shell/values'

export interface MenuCategory {
  id: string
  name: string
  img: string
}

/** A top category. */
export interface CategoryTab {
  id: string
  name: string
  subs: MenuCategory[]
}

/** The top categories that have sub-categories. Object keys come in ascending order of id by themselves. */
export function categoryTabs({ db, st }: CategoryTree): CategoryTab[] {
  const named = (id: string) => ({ id, name: db?.[id]?._name ?? '' })
  return Object.entries(st ?? {})
    .map(([id, children]) => ({
      ...named(id),
      subs: Object.keys(recordOf(children) ?? {}).map((sub) => ({
        ...named(sub),
        img: db?.[sub]?.image ?? '',
      })),
    }))
    .filter(({ subs }) => subs.length)
}
