import { computed, ref } from 'vue'
import { usePagedList } from '@/components/list/paged-list'
import { useRecord } from '@/components/record/record'
import type { ListRoute, RowOf } from '@/features/goods-list/use-filtered-list'
import type { CategoryTree } from '@/records/content'
import type { RouteFor, Sent } from '@/records/routes'
import { onPullDown, onShow } from '@/runtime/page'
import type { PageUrl } from '@/runtime/url'
import { usePage } from '@/shell/page'
import { categoryTabs, type MenuCategory } from './category-tabs'
import { usePromotions } from './promotions'

export interface MenuConfig {
  perSlide: number
  columns: number
  /** A swipe past the last or first slide goes on to the next or previous category. */
  swipesCategory?: boolean
  /** The page that a sub-category opens. */
  link: (category: MenuCategory) => PageUrl
}

/** What tells one module's home from another. */
export interface ModuleHomeConfig<R extends ListRoute> {
  /** The mall's name for the module's banners and topic blocks. */
  type: string
  tree: {
    route: RouteFor<{ cate_tree: CategoryTree }>
    /** The route takes `reload`, and a pull-down bypasses the cache with it. */
    reloads?: boolean
  }
  menu: MenuConfig
  /** `categoryId` is 0 when there are no categories. */
  goods: { route: R; params: (categoryId: string | 0) => Sent<R> }
  /** Loads the page's own blocks whenever the goods start again. */
  onCategory?: (categoryId: string | 0) => unknown
  /** A tap on the chosen category loads its goods again. */
  reloadsOnTap?: boolean
  /** False for a page that draws its own head. */
  showTitle?: boolean
}

export type ModuleHome<R extends ListRoute = ListRoute> = ReturnType<typeof useModuleHome<R>>

/** Category tabs with their goods, banners and topics. Loads at the first show and on a pull-down. */
export function useModuleHome<R extends ListRoute>(config: ModuleHomeConfig<R>) {
  const page = usePage()
  const promotions = usePromotions(config.type)
  // Goods without categories follow when these come. Before the tree, which would be loaded again by itself.
  page.whenOnline(() => tree.failure.value?.unanswered && list.requested.value && void load())
  const tree = useRecord({
    route: config.tree.route,
    params: () => (config.tree.reloads ? { reload: 0 } : {}),
    pick: (data) => categoryTabs(data.cate_tree ?? {}),
    cacheMinutes: 30,
    quiet: true,
  })
  const tabs = computed(() => tree.data.value ?? [])
  /** A mall that refuses its categories still has goods; one that has not answered yet has nothing. */
  const failure = computed(() => {
    const { value } = tree.failure
    return value?.unanswered && !list.requested.value ? value : undefined
  })
  // Kept by id: a refresh may add or remove tabs.
  const chosenId = ref<string>()
  const current = computed(() =>
    Math.max(
      0,
      tabs.value.findIndex(({ id }) => id === chosenId.value),
    ),
  )
  const categoryId = () => tabs.value[current.value]?.id ?? 0

  const list = usePagedList<R, RowOf<R>>({
    route: config.goods.route,
    params: () => config.goods.params(categoryId()),
    rows: (data) => data.data?.data as RowOf<R>[],
    paging: (data) => data.data,
    id: (row) => row.id,
  })

  let listedId: string | 0 | undefined
  async function loadGoods(): Promise<void> {
    const changed = listedId !== categoryId()
    listedId = categoryId()
    await Promise.all([changed ? list.reload(true) : list.refresh(), config.onCategory?.(listedId)])
  }

  async function load(refresh = false): Promise<void> {
    const promoted = promotions.load()
    await tree.load({ force: refresh && config.tree.reloads && { reload: 1 } })
    if (!failure.value) await loadGoods()
    await promoted
  }

  onShow(async () => {
    await page.setBasePanel(config.showTitle)
    if (!list.requested.value) await load()
  })
  onPullDown(() => load(true))

  return {
    menu: config.menu,
    promotions,
    tree,
    failure,
    tabs,
    current,
    list,
    load,
    choose(index: number): void {
      if (index === current.value) return void (config.reloadsOnTap && list.reload(true))
      chosenId.value = tabs.value[index]?.id
      void loadGoods()
    },
  }
}
