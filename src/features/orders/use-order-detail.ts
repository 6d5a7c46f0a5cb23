import { computed, ref, watch } from 'vue'
import { useRecord } from '@/components/record/record'
import type { OrderOperation } from '@/records/orders'
import type { Id } from '@/records/reply'
import { onPullDown, onShow } from '@/runtime/page'
import { usePage } from '@/shell/page'
import { isOn, listOf, recordOf } from '@/shell/values'
import type { DetailRoute, LineOf, OrderDetailConfig, OrderOf } from './config'
import { isOffered, useOperations } from './operations'
import { useRedPacketTiers } from './red-packets'
import { secondsLeft } from './time-left'

/** One order, loaded each time the page shows and after each operation. */
export function useOrderDetail<R extends DetailRoute>(config: OrderDetailConfig<R>) {
  const page = usePage()
  const record = useRecord<DetailRoute, OrderOf<R>>({
    route: config.route,
    params: () => ({ id: page.query.id }),
    pick: ({ data }) => (isOn(data?.id) ? (data as OrderOf<R>) : undefined),
    // The message of an operation stays until it has been read.
    quiet: () => Boolean(running.value),
    mayGo: true,
  })
  const order = record.data
  const timer = computed(() =>
    recordOf(order.value && (config.timer ? config.timer(order.value) : order.value.pay_end_time)),
  )
  /** Paying stays off from then on, also when the order is not cancelled yet, unless the mall names more time. */
  const isTimeUp = ref(false)
  watch(timer, (time) => secondsLeft(time) > 1 && (isTimeUp.value = false))
  const { tiers, loadTiers } = useRedPacketTiers(Boolean(config.redPackets))

  async function load(): Promise<void> {
    if (await record.load()) isTimeUp.value = false
  }

  const offered = computed(() => listOf(order.value?.operations).filter(isOffered))
  const isPay = (operation: OrderOperation) => operation.btn === 'pay'
  /** Stands in the bottom bar, apart from the other operations. */
  const pay = computed<OrderOperation | undefined>(() => {
    const found = offered.value.find(isPay)
    const isLate = isTimeUp.value && !config.payAnyTime
    return found && isLate ? { ...found, disabled: 1, disabled_msg: config.texts.pay_out_of_date } : found
  })
  const hasPayButton = computed(() => Boolean(pay.value && (config.postsPayment || isOn(pay.value.type))))
  const operations = computed(() => {
    const first = offered.value.findIndex(isPay)
    return offered.value.filter((_, i) => i !== first)
  })

  const trackedOrder = ref<Id>()
  const { running, runOperation } = useOperations<OrderOf<R>>({
    reload: load,
    before: config.before,
    handlers: {
      ...config.handlers,
      ...(config.parcels && { showModals: ({ id }) => (trackedOrder.value = id) }),
    },
  })

  onShow(async () => {
    const info = await page.setAuthPanel()
    void load()
    void loadTiers(info)
  })
  onPullDown(() => load())

  return {
    record,
    order,
    timer,
    load,
    pay,
    hasPayButton,
    operations,
    running,
    trackedOrder,
    t: config.texts,
    /** Shown only while the mall marks the pay operation as enabled. */
    tiers: computed(() => {
      const unmarked = config.redPackets === 'unless disabled' && pay.value ? 0 : 1
      return isOn(pay.value?.disabled ?? unmarked) ? [] : tiers.value
    }),
    run: (operation: OrderOperation) => runOperation(operation, order.value!),
    openLine: (line: LineOf<OrderOf<R>>) => page.navigateTo(config.linePage(line, order.value!)),
    timeUp(): void {
      isTimeUp.value = true
      // The countdown may be ahead of the mall by part of a second.
      page.after(1000, () => record.load())
    },
  }
}

export type OrderDetails<R extends DetailRoute> = ReturnType<typeof useOrderDetail<R>>
