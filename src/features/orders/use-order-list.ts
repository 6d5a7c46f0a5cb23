import { computed, ref, shallowRef } from 'vue'
import type { OrderList, OrderOperation, OrderRecord, OrderType } from '@/records/orders'
import type { Id } from '@/records/reply'
import { onShow } from '@/runtime/page'
import { buildUrl } from '@/runtime/url'
import { usePage } from '@/shell/page'
import type { OrderListConfig } from './config'
import { useInvoices } from './invoices'
import { useOperations } from './operations'
import { usePayTogether } from './pay-together'
import { useRedPacketTiers } from './red-packets'
import { useTabbedList } from '@/components/list/tabbed-list'

const UNPAID = 1

/** The shopper's orders by kind and state, and what can be done with them. */
export function useOrderList(config: OrderListConfig) {
  const page = usePage()
  const { texts: t, kinds = [] } = config
  const kind = ref(kinds.find((one) => one === page.query.orderType) ?? kinds[0])
  const counts = shallowRef<Record<string, number>>({})

  const lists = useTabbedList({
    tabs: config.tabs,
    fetch: (tab) => ({
      route: config.route,
      params: () => ({ type: tab, order_type: kind.value }),
      rows: ({ data }: OrderList) => data.data,
      paging: ({ data }: OrderList) => data,
      id: (order: OrderRecord) => String(order.id),
      onData: ({ total }: OrderList) => void (counts.value = total ?? counts.value),
    }),
    countOf: ({ total }, tab) =>
      total && Number(total[tab === 0 && config.countsByKind ? kind.value! : tab] ?? 0),
  })
  const { tabs, current } = lists
  const asked = config.tabs.indexOf(Number(page.query.state ?? 0))
  current.value = Math.max(0, asked)

  const together = usePayTogether(config, () => tabs[current.value]!.list.rows.value)
  const { tiers, loadTiers } = useRedPacketTiers(config.redPackets)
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
  const operations = useOperations({
    reload,
    before: config.before,
    handlers: {
      ...config.handlers,
      ...(config.parcels && { showModals: (order) => (trackedOrder.value = order.id) }),
    },
  })

  onShow(async () => {
    const info = await page.setAuthPanel()
    void reload()
    void loadTiers(info)
  })

  const nameOf = (tab: number) => t[`nav_list_state_${kind.value ? `${kind.value}_${tab}` : tab}`]

  return {
    ...{ t, tabs, current, kind, together, tiers, invoices, trackedOrder, running: operations.running },
    kindNames: computed(() =>
      kinds.map((one) => ({ kind: one, name: t[`page_title_${one}`], num: counts.value[one] })),
    ),
    tabNames: computed(() => tabs.map(({ code, count }) => ({ name: nameOf(code), num: count.value }))),
    canPayTogether: computed(() => {
      const tab = tabs[current.value]!.code
      const unpaid = tabs.find(({ code }) => code === UNPAID)?.count.value
      return Boolean(config.payTogether && tab <= UNPAID && unpaid && together.payable.value.length)
    }),
    openTab(index: number): void {
      together.selection.clear()
      page.page.scrollTo(0)
      void lists.open(index)
    },
    chooseKind(chosen: OrderType): void {
      kind.value = chosen
      void reload(true)
    },
    open: (order: OrderRecord) => page.navigateTo(buildUrl(config.detail, { id: order.id })),
    run: (operation: OrderOperation, order: OrderRecord) => operations.runOperation(operation, order),
    leave: () => page.switchTab('/pages/account/index/index'),
  }
}

export type OrderLists = ReturnType<typeof useOrderList>
