import { reactive, ref } from 'vue'
import { usePagedList } from '@/components/list/paged-list'
import { useRecord } from '@/components/record/record'
import type { Id } from '@/records/reply'
import { onPullDown, onShow } from '@/runtime/page'
import { init_location } from '@/shell/location'
import { usePage } from '@/shell/page'
import { idOf, listOf } from '@/shell/values'
import { loadSections, useTexts } from '@/texts'
import { position } from './takeout-store'

/** A page with fewer rows is the last one. */
const FULL_PAGE = 10
/** The phone may never answer; a later fix still brings the list. */
const FIX_WAIT_MS = 5500

export type StoreList = ReturnType<typeof useStoreList>

/** The stores near the stored position, and the search for a position when there is none. */
export function useStoreList() {
  const page = usePage()
  const t = useTexts('common.base')
  const channelId = idOf(page.query.channel_id)
  const search = reactive({
    keywords: page.query.keywords ?? '',
    orderBy: 0,
    filters: [] as string[],
    subCategory: undefined as Id | undefined,
  })
  /** The mall expects the channel to be named among the filters, until the next keyword. */
  let channelFilter = channelId ? ['business_category'] : []
  let filter = ''

  const categories = useRecord({
    route: 'app.to_cate/to_cate/sub_cates',
    params: () => ({ id: channelId }),
    pick: ({ data }) => listOf(data),
    quiet: true,
  })
  const list = usePagedList({
    route: 'app.to_seller/to_seller/seller_list',
    params: () => ({
      ...position(),
      orderBy: search.orderBy,
      filter,
      business_category: channelId,
      cate_id: page.query.cate_id ?? 0,
      sub_category_id: search.subCategory,
      keywords: search.keywords,
    }),
    rows: ({ pt_data, data }) => [...listOf(pt_data), ...listOf(data?.data)],
    paging: ({ pt_data }) => ({ per_page: FULL_PAGE + listOf(pt_data).length }),
    end: 'rows',
    id: (store) => `${store.seller_id} ${store.store_id}`,
  })

  function find(changes: Partial<typeof search>): void {
    Object.assign(search, changes)
    page.scrollTo(0)
    void list.reload(true)
  }

  const located = ref(Boolean(position().lat))
  const locating = ref(!located.value)
  let loadedAt = ''

  /** Loads the list if the position is new; false when there is none. */
  function follow(): boolean {
    const { lat, lng } = position()
    located.value = Boolean(lat)
    if (!lat || loadedAt === `${lat} ${lng}`) return located.value
    loadedAt = `${lat} ${lng}`
    if (!categories.data.value) void categories.load()
    void list.reload(true)
    return true
  }

  async function locate(): Promise<boolean> {
    locating.value = true
    const fix = page.whileOpen(init_location('all')).then(follow)
    const found = await Promise.race([fix, new Promise((done) => page.after(FIX_WAIT_MS, () => done(false)))])
    locating.value = false
    return Boolean(found)
  }

  onShow(async () => {
    // The cards take their words from that section.
    await Promise.all([page.setBasePanel(), loadSections('diy_page')])
    if (!follow()) await locate()
  })
  onPullDown(async () => {
    if (located.value && !categories.data.value) void categories.load()
    await (located.value ? list.refresh() : locate())
  })

  return {
    channelId,
    search,
    categories,
    list,
    located,
    locating,
    find,
    async relocate(): Promise<void> {
      if (!(await locate())) page.toast(t.nolocation)
    },
    /** Another keyword starts with the general order and no filters. */
    type(text: string): void {
      if (text === search.keywords) return
      channelFilter = []
      filter = ''
      find({ keywords: text, orderBy: 0, filters: [] })
    },
    toggle(id: string): void {
      const { filters: before } = search
      const filters = before.includes(id) ? before.filter((one) => one !== id) : [...before, id]
      filter = [...channelFilter, ...filters].join(',')
      find({ filters })
    },
  }
}
