import { shallowRef } from 'vue'
import type { OrderOperation, OrderRecord } from '@/records/orders'
import type { RouteName } from '@/records/routes'
import { buildUrl, outsideUrl } from '@/runtime/url'
import { usePage, type PageScope } from '@/shell/page'
import { askReceipt } from './parcels'

type Named<T> = Record<string, (order: OrderRecord, page: PageScope) => T>

/** What the operations of the mall may name on a page. */
export interface OperationSteps {
  /** `class`: follows a success, in place of its message and the reload. */
  handlers?: Named<unknown>
  /** `beforeClass`: asks the shopper; the mall hears of it only after a true. `doDeliveryVerify` is always there. */
  before?: Named<Promise<boolean>>
}

function named<T>(steps: Named<T> = {}, name = ''): Named<T>[string] | undefined {
  return Object.hasOwn(steps, name) ? steps[name] : undefined
}

/** Runs what the mall offers to do with an order, one thing at a time. */
export function useOperations({ reload, handlers, before }: OperationSteps & { reload: () => unknown }) {
  const page = usePage()
  const running = shallowRef<OrderOperation>()

  async function post(operation: OrderOperation, order: OrderRecord): Promise<void> {
    const agrees = named({ doDeliveryVerify: askReceipt, ...before }, operation.beforeClass)
    if (agrees && !(await agrees(order, page))) return
    const reply = await page.post(operation.url as RouteName, operation.param)
    const next = reply.errcode === 0 ? named(handlers, operation.class) : undefined
    if (next) return void next(order, page)
    page.toast(reply.message)
    await reload()
  }

  async function runOperation(operation: OrderOperation, order: OrderRecord): Promise<void> {
    if (running.value) return
    if (Number(operation.disabled)) return page.toast(operation.disabled_msg ?? '')
    if (Number(operation.type) === 1)
      return page.openPage(buildUrl(outsideUrl(operation.url), operation.param))
    running.value = operation
    await post(operation, order)
    running.value = undefined
  }

  return { running, runOperation }
}
