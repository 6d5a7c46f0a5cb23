/*
 * Keeps one paged list of goods per source and channel, and shows the one that `place` names.
 * Opening a source or channel goes through `show`, which reuses a known list or creates and loads
 * one. Reloading goes through `renewed`, which drops the hidden lists so that they load afresh
 * when next opened. `start` comes first, as it fills `sources`, from which `openSource` picks.
 */
import { computed, reactive, ref, shallowRef } from 'vue'
import { usePagedList, type PagedRows } from '@/components/list/paged-list'
import { steady } from '@/components/list/tabbed-list'
import type { GoodsChannel } from '@/records/anchors'
import type { LiveGoodsRow } from '@/records/live'
import { onPullDown } from '@/runtime/page'
import { usePage } from '@/shell/page'
import { hasModule } from '@/shell/user'
import { listOf } from '@/shell/values'

export type MarketSource = 'prorate' | 'seller'
export type AnchorGoods = ReturnType<typeof useAnchorGoods>

/**
 * The channel a source starts with, and falls back to when its chosen one is gone.
 */
const WHOLE = '0'

/** The goods of an anchor's shop or of the market, by source and channel. Each pair keeps its own list. */
export function useAnchorGoods({ isMarket = false, userId }: { isMarket?: boolean; userId?: string }) {
  const page = usePage()
  const scope = { is_market: isMarket ? 1 : undefined, user_id: userId }
  const sources = ref<MarketSource[]>([])
  const source = ref<MarketSource>('prorate')
  const channelsOf = reactive<Partial<Record<MarketSource, GoodsChannel[]>>>({})
  const channelOf = reactive({ prorate: WHOLE, seller: WHOLE })
  /** The source and channel that are shown. */
  const place = computed(() => `${source.value}/${channelOf[source.value]}`)
  const lists = new Map<string, PagedRows<LiveGoodsRow>>()
  const list = shallowRef<PagedRows<LiveGoodsRow>>()
  /** Tells the mall why a first page is requested. */
  let cause: { tab?: 1; reload?: 1 } = {}

  function createList(): PagedRows<LiveGoodsRow> {
    // Fixed at creation, so a list goes on asking for its own goods after the user has moved to
    // another place.
    const fixed = { ...scope, source: source.value, channel_id: channelOf[source.value] }
    const id = (row: LiveGoodsRow) => row.id
    const paged = usePagedList(
      {
        route: 'app.liveplay/user_goods/goods_list',
        // `cause` is read when the request is built and goes with page 1 alone, so callers set it
        // before they load.
        params: (number) => ({ ...fixed, ...(number === 1 && cause) }),
        rows: ({ data }) => data?.data,
        paging: ({ data }) => data,
        id,
      },
      page,
    )
    return steady(paged, id)
  }

  async function loadChannels(): Promise<void> {
    // Remembered because the user may switch source before the reply comes.
    const asked = source.value
    const reply = await page.post('app.liveplay/user_goods/channel_list', { ...scope, source: asked })
    if (reply.errcode !== 0) return
    const channels = (channelsOf[asked] = listOf(reply.data.data))
    // Ids are compared as strings, since `channelOf` holds strings: a chosen "12" survives if the
    // reply has 12.
    if (channelOf[asked] === WHOLE || channels.some((one) => String(one.channel_id) === channelOf[asked]))
      return
    channelOf[asked] = WHOLE
    // Another source may be on screen by now. The reset then shows when this one is opened.
    if (asked === source.value) show()
  }

  function show(): void {
    const known = lists.get(place.value)
    list.value = known ?? createList()
    lists.set(place.value, list.value)
    cause = { tab: 1 }
    // A known list appears as it was left, without a request.
    if (!known) void list.value.reload()
    page.scrollTo(0)
  }

  /** The list that is shown, to be loaded anew; drops the others. */
  function renewed(why: typeof cause) {
    // The shown list is reused, and put back after the map is cleared.
    list.value = lists.get(place.value) ?? createList()
    lists.clear()
    lists.set(place.value, list.value)
    cause = why
    return list.value
  }

  onPullDown(async () => {
    if (list.value) await renewed({ reload: 1 }).refresh()
  })

  return {
    sources,
    source,
    channels: computed(() => channelsOf[source.value] ?? []),
    channel: computed(() => channelOf[source.value]),
    place,
    list,
    reload: () => renewed({ reload: 1 }).reload(),

    /** Guards the page and loads everything anew; the source and the channel stay. */
    async start(): Promise<void> {
      const hasReferral = hasModule(await page.setAuthPanel(), 'app_prorate')
      sources.value = hasReferral ? ['prorate', 'seller'] : ['seller']
      if (!hasReferral) source.value = 'seller'
      // Forgets the other source's channels, so that `openSource` requests them again.
      delete channelsOf[source.value === 'seller' ? 'prorate' : 'seller']
      await Promise.all([loadChannels(), renewed({}).reload()])
    },
    openSource(index: number): void {
      source.value = sources.value[index]!
      if (!channelsOf[source.value]) void loadChannels()
      show()
    },
    openChannel(channel: GoodsChannel): void {
      channelOf[source.value] = String(channel.channel_id)
      show()
    },
  }
}
