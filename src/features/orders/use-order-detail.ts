import { computed, ref, shallowRef } from 'vue'
import type { OrderLine, OrderOperation, OrderRecord } from '@/records/orders'
import type { Id } from '@/records/reply'
import { onPullDown, onShow } from '@/runtime/page'
import { withFields } from '@/shell/http'
import { usePage } from '@/shell/page'
import type { OrderDetailConfig } from './config'
import { failureOf, type Failure } from '@/components/record/record'
import { useOperations } from './operations'
import { useRedPacketTiers } from './red-packets'

/** One order as the mall has it now: asked for each time the page shows and after whatever was done. */
export function useOrderDetail(config: OrderDetailConfig) {
  const page = usePage()
  const order = shallowRef<OrderRecord>()
  const failure = shallowRef<Failure>()
  const isTimeUp = ref(false)
  const { tiers, loadTiers } = useRedPacketTiers(config.redPackets)

  let asked = 0
  async function load(): Promise<void> {
    const mine = ++asked
    const reply = withFields(await page.post(config.route, { id: page.query.id }), 'data')
    if (mine !== asked) return
    if (reply.errcode === 0 && reply.data.data?.id) {
      order.value = reply.data.data
      failure.value = undefined
      isTimeUp.value = false
    } else if (order.value) page.toast(reply.message)
    else failure.value = failureOf(reply)
  }

  const isPay = (operation: OrderOperation) => operation.btn === 'pay'
  /** Stands in the bottom bar, apart from the other operations. */
  const pay = computed<OrderOperation | undefined>(() => {
    const found = order.value?.operations?.find(isPay)
    const isLate = isTimeUp.value && !config.payAnyTime
    return found && isLate ? { ...found, disabled: 1, disabled_msg: config.texts.pay_out_of_date } : found
  })
  const operations = computed(() => {
    const all = order.value?.operations ?? []
    const first = all.findIndex(isPay)
    return all.filter((_, i) => i !== first)
  })

  const trackedOrder = ref<Id>()
  const { running, runOperation } = useOperations({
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
  onPullDown(async () => {
    await load()
    page.stopPullDown()
  })

  return {
    ...{ order, failure, load, pay, operations, running, trackedOrder },
    t: config.texts,
    /** As long as red packets can still be earned. */
    tiers: computed(() => (pay.value && !Number(pay.value.disabled) ? tiers.value : [])),
    run: (operation: OrderOperation) => runOperation(operation, order.value!),
    openLine: (line: OrderLine) => page.navigateTo(config.linePage(line, order.value!)),
    /** The countdown may be ahead of the mall by part of a second. */
    timeUp(): void {
      isTimeUp.value = true
      page.after(1000, load)
    },
  }
}

export type OrderDetails = ReturnType<typeof useOrderDetail>
