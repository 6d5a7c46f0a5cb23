import type { PagePath } from '@/runtime/url'
import { useTexts, type TextsOf } from '@/texts'

/** What tells one search page from another. */
export interface SearchConfig {
  texts: Pick<
    TextsOf<'goods.goods_search'>,
    'search_goods' | 'cancel' | 'history_search' | 'hot_search' | 'hide_search'
  >
  /** The list that shows what is found; it may depend on the page that the search was opened from. */
  results: (openedFrom: string | undefined) => PagePath
  /** The list takes the place of the search. */
  replace?: boolean
  /** What stands in the field is centred. */
  centred?: boolean
}

/** Lists that look for the words in their own goods. */
const ownLists: PagePath[] = [
  '/service/pages/service_goods/service_goods/list',
  '/service/pages/service_package_goods/service_package_goods/list',
]

export const shopSearch: SearchConfig = {
  texts: useTexts('goods.goods_search'),
  results: (openedFrom = '') =>
    ownLists.find((list) => list === `/${openedFrom}`) ?? '/pages-other/pages/goods/goods_list/goods_list',
}
