import { computed, onActivated, onDeactivated, watch } from 'vue'
import { usePagedList, type PagedListOptions } from '@/components/list/paged-list'
import type { DiyComponent, DiyParentData, PageCounter } from '@/records/page-builder'
import type { RouteName } from '@/records/routes'
import type { Params } from '@/shell/http'
import { usePage } from '@/shell/page'
import { useReferences } from '../references'
import type { Style } from '../look'

/** What the mall wrote into a page about the rows of a list. It goes back as it came. */
export type Settings = Record<string, unknown>

export interface ListProps {
  com: DiyComponent<Settings, Style>
  diyparentdata: DiyParentData
}

/** Rows that came as a list or by key; what is no row is passed over. */
export function rowsOf<T extends object>(rows: T[] | Record<string, T> | null | undefined): T[] {
  return rows && typeof rows === 'object'
    ? Object.values(rows).filter((row) => typeof row === 'object' && row)
    : []
}

export const counted = ({ page, total_page }: PageCounter) => ({ current_page: page, last_page: total_page })

/** Sends settings in the form in which most lists want them. */
export function useDescribed({ com }: ListProps): (settings: Settings, page: number) => Params {
  const { page: host } = usePage()
  const withBuyers = Number(com.style.format) === 4 && Number(com.style.format_detail) === 1
  return (settings, page) => ({
    params: JSON.stringify({
      ...settings,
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
    const index = Number(tabs?.activeIndex) || 0
    const settings = rowsOf(tabs?.tabList as Settings[])[index]
    return settings && { key: `${index} ${settings.cate_id ?? ''}`, settings }
  })
}

/**
 * Pages through the rows of one tab. It lives inside `WidgetList`, which keeps it while other tabs are shown, so
 * each tab has its own rows and place in them. With `fresh` it begins again each time that it is shown.
 */
export function useWidgetPager<R extends RouteName, T>(
  { diyparentdata }: ListProps,
  { fresh, ...options }: PagedListOptions<R, T> & { fresh?: boolean },
) {
  const list = usePagedList(options)
  let shown = false
  onActivated(() => {
    shown = true
    if (fresh || (!list.requested.value && list.status.value !== 'loading')) void list.reload()
  })
  onDeactivated(() => (shown = false))
  watch(
    () => diyparentdata.refresh,
    (loading) => shown && !loading && void list.more(),
  )
  return list
}
