/*
 * Joins a tabbed list of orders with paying several together, invoices, red packet tiers and the
 * operations on one order. Each show of the page sets the auth panel first, then starts loading
 * the list and the tiers side by side. The totals in each reply feed both the tab counts and,
 * through `counts`, the numbers beside the kinds. `reload` and `openTab` clear the ticks in
 * `together`, while the reload after an operation keeps them.
 */
import { computed, ref, shallowRef } from 'vue'
import { useTabbedList } from '@/components/list/tabbed-list'
import type { OrderList, OrderRecord, OrderType } from '@/records/orders'
import type { Id } from '@/records/reply'
import { onShow } from '@/runtime/page'
import { buildUrl } from '@/runtime/url'
import { usePage } from '@/shell/page'
import { listOf, toNumber } from '@/shell/values'
import type { ListRoute, OrderListConfig, OrderOf } from './config'
import { useInvoices } from './invoices'
import { useOperations } from './operations'
import { usePayTogether } from './pay-together'
import { useRedPacketTiers } from './red-packets'

const UNPAID = 1

/** The shopper's orders by kind and state, and what can be done with them. */
export function useOrderList<R extends ListRoute>(config: OrderListConfig<R>) {
  const page = usePage()
  const { texts: t, kinds = [], statuses, detail } = config
  // Where `statuses` maps 1 to 7, tab code 1 becomes 7; a code without an entry is used as it is.
  const keyOf = (tab: number) => statuses?.[tab] ?? tab
  /** A list without a choice of kinds passes on the one that its link names. */
  const linked = kinds.length === 1 ? page.query.orderType : undefined
  // A kind in the link that isn't offered here gives way to the first one; without `kinds` this
  // stays undefined.
  const kind = ref(kinds.find((one) => one === page.query.orderType) ?? kinds[0])
  const counts = shallowRef<NonNullable<OrderList['total']>>({})

  const lists = useTabbedList<ListRoute, OrderOf<R>, number>({
    tabs: config.tabs,
    // `quiet` reads `operations`, a constant declared further down, so it must not be called
    // before that declaration has run.
    fetch: (tab) => ({
      route: config.route,
      params: () => (statuses ? { status: keyOf(tab) } : { type: tab, order_type: linked || kind.value }),
      rows: ({ data }) => listOf<OrderRecord>(data?.data) as OrderOf<R>[],
      paging: ({ data }) => data,
      id: (order) => String(order.id),
      // A reply without `total` keeps the earlier counts.
      onData: ({ total }) => void (counts.value = total ?? counts.value),
      // The message of an operation stays until it has been read.
      quiet: () => Boolean(operations.running.value),
    }),
    // With `countsByKind`, tab 0 takes the total stored under the chosen kind instead of under its
    // own key.
    countOf: ({ total }, tab) =>
      total && toNumber(total[tab === 0 && config.countsByKind ? kind.value! : keyOf(tab)]),
  })
  const { tabs, current } = lists
  // With tabs 0, 1 and 2, a `state` of 9 gives -1 from `indexOf`, which becomes the first tab.
  current.value = Math.max(0, config.tabs.indexOf(toNumber(page.query.state)))

  const together = usePayTogether(config, () => tabs[current.value]!.list.rows.value)
  const { tiers, loadTiers } = useRedPacketTiers(config.redPackets)
  // Puts the email and invoice status into the matching row, so the list isn't fetched again.
  const invoices = useInvoices((order, email) =>
    lists.change((rows) =>
      rows.map((row) => (row.id === order.id ? { ...row, email, invoice_status: 1 } : row)),
    ),
  )

  function reload(clear?: boolean): Promise<void> {
    together.selection.clear()
    return lists.reload(clear)
  }

  const trackedOrder = ref<Id>()
  const operations = useOperations<OrderOf<R>>({
    // Ticks stay: those of orders that can't be paid any more don't count.
    reload: (): Promise<void> => lists.reload(),
    before: config.before,
    handlers: {
      ...config.handlers,
      ...(config.parcels && { showModals: (order) => (trackedOrder.value = order.id) }),
    },
  })

  let started = false
  onShow(async () => {
    const info = await page.setAuthPanel()
    // With `loadsOnce`, later shows still set the auth panel but leave rows, ticks and tiers
    // alone.
    if (started && config.loadsOnce) return
    started = true
    void reload()
    void loadTiers(info)
  })

  const nameOf = (tab: number) => t[`nav_list_state_${kind.value ? `${kind.value}_${tab}` : keyOf(tab)}`]

  return {
    t,
    tabs,
    current,
    kind,
    together,
    tiers,
    invoices,
    trackedOrder,
    reload,
    running: operations.running,
    kindNames: computed(() =>
      kinds.map((one) => ({ kind: one, name: t[`page_title_${one}`], num: counts.value[one] })),
    ),
    tabNames: computed(() => tabs.map(({ code, count }) => ({ name: nameOf(code), num: count.value }))),
    canPayTogether: computed(() => {
      // Compares tab codes, not positions: with codes 0, 1 and 2 only the first two qualify, and
      // the unpaid tab must have a count other than 0.
      const tab = tabs[current.value]!.code
      const unpaid = tabs.find(({ code }) => code === UNPAID)?.count.value
      return Boolean(config.payTogether && tab <= UNPAID && unpaid && together.payable.value.length)
    }),
    openTab(index: number): void {
      together.selection.clear()
      page.scrollTo(0)
      void lists.open(index)
    },
    chooseKind(chosen: OrderType): void {
      // Must change before the reload, because `params` reads it for the request.
      kind.value = chosen
      void reload(true)
    },
    open: (order: OrderRecord) => detail && page.navigateTo(buildUrl(detail, { id: order.id })),
    run: operations.runOperation,
    leave: () => page.switchTab('/pages/account/index/index'),
  }
}

export type OrderLists<R extends ListRoute> = ReturnType<typeof useOrderList<R>>
