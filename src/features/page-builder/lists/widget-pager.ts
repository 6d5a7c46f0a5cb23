import { computed, onActivated, onDeactivated } from 'vue'
import { usePagedList, type PagedListOptions } from '@/components/list/paged-list'
import type { DiyComponent, DiyParentData, PageCounter } from '@/records/page-builder'
import type { RouteName } from '@/records/routes'
import { onShow } from '@/runtime/page'
import { usePage } from '@/shell/page'
import { asReceived, listOf, toNumber } from '@/shell/values'
import { useReferences } from '../references'
import type { Style } from '../look'

/** The mall's settings for a list, which are sent back with each request for its rows. */
export type Settings = Record<string, unknown>

export interface ListProps {
  com: DiyComponent<Settings, Style>
  diyparentdata: DiyParentData
}

/** A list without those of its entries that are no records. */
export function rowsOf<T extends object>(rows: T[] | Record<string, T> | undefined): T[] {
  return listOf(rows).filter((row) => typeof row === 'object')
}

export const counted = ({ page, total_page }: PageCounter) => ({ current_page: page, last_page: total_page })

/** Sends settings in the form in which most lists want them. */
export function useDescribed({ com }: ListProps): (settings: Settings, page: number) => { params: string } {
  const { self: host } = usePage()
  const withBuyers = toNumber(com.style.format) === 4 && toNumber(com.style.format_detail) === 1
  return (settings, page) => ({
    params: JSON.stringify({
      ...asReceived(settings),
      show_users: withBuyers ? 1 : 0,
      component_id: com.id,
      current_url: host.url,
      page,
    }),
  })
}

/**
 * The settings that a list shows: its own, or those of the chosen tab when a tab widget drives it. Without that
 * widget there are none.
 */
export function useShownSettings({ com }: ListProps) {
  const find = useReferences()
  return computed(() => {
    if (com.data.source !== 'tab') return { key: '', settings: com.data }
    const tabs = find(String(com.data.tabId))[0]?.data
    const index = toNumber(tabs?.activeIndex)
    const settings = rowsOf(tabs?.tabList as Settings[])[index]
    return settings && { key: `${index} ${settings.cate_id ?? ''}`, settings }
  })
}

/**
 * Pages through the rows of one tab. It lives inside `WidgetList`, which keeps it while other tabs are shown, so
 * each tab has its own rows and place in them. With `fresh` it begins again each time that it is shown.
 */
export function useWidgetPager<R extends RouteName, T>({
  fresh,
  ...options
}: PagedListOptions<R, T> & { fresh?: boolean }) {
  const list = usePagedList(options)
  let shown = false
  const isWaiting = () => !list.requested.value && list.status.value !== 'loading'
  onActivated(() => {
    shown = true
    if (fresh || isWaiting()) void list.reload()
  })
  onDeactivated(() => (shown = false))
  // Back on the page, what had failed is tried again.
  onShow(() => shown && isWaiting() && void list.reload())
  return list
}
