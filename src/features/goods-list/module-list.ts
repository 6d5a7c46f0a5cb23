/*
 * Sets up the goods list of one module by joining the shared sorts and filters with the
 * sub-categories that the caller describes. The same sub-category filter narrows the rows and
 * names the page.
 */
import { computed } from 'vue'
import { usePage } from '@/shell/page'
import { subCategoryFilter, type SubCategoryConfig } from './categories'
import { brandFilter, kindFilter, rangeFilter } from './filters'
import { goodsSorts, useFilteredList, type FilteredListConfig, type ListRoute } from './use-filtered-list'

type Texts = Parameters<typeof goodsSorts>[0] &
  Parameters<typeof rangeFilter>[0] &
  Record<'goods_list' | 'goods_type' | 'cate' | 'brand', string>

export interface ModuleListConfig<R extends ListRoute> extends Pick<
  FilteredListConfig<R>,
  'route' | 'params' | 'shareTitle'
> {
  texts: Texts
  category: Omit<SubCategoryConfig, 'offers'>
}

/** The goods of a module with its own categories, opened with a sub-category or with search words. */
export function useModuleList<R extends ListRoute>({ texts, category, ...config }: ModuleListConfig<R>) {
  const page = usePage()
  const siblings = subCategoryFilter(page, () => texts.cate, { ...category, offers: 'siblings' })
  const list = useFilteredList({
    ...config,
    sorts: goodsSorts(texts),
    fresh: true,
    filters: [
      rangeFilter(texts, { decimals: true }),
      kindFilter(page, texts),
      siblings,
      brandFilter(page, texts, { field: 'brand' }),
    ],
  })
  // Search words come first. While the names are still loading, `name()` gives an empty text,
  // which `??` keeps, so the general title does not show in the meantime; only a page opened
  // without a sub-category gets `goods_list`.
  return { list, title: computed(() => page.query.keywords || (siblings.name() ?? texts.goods_list)) }
}
