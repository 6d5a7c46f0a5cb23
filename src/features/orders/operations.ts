import { shallowRef } from 'vue'
import type { OrderOperation, OrderRecord } from '@/records/orders'
import type { RouteName, Sent } from '@/records/routes'
import { screenChanged } from '@/runtime/stray-taps'
import { linkWith } from '@/runtime/url'
import { isUnanswered } from '@/shell/http'
import { usePage, type PageScope } from '@/shell/page'
import { asReceived, isOn, recordOf, toNumber } from '@/shell/values'
import { useTexts } from '@/texts'
import { questionBefore } from './questions'

/** Without an address there is nothing to run; one that is off may still give its reason. */
export const isOffered = (operation?: OrderOperation) => Boolean(operation?.url) || isOn(operation?.disabled)

/**
 * What an order waits for: to be paid, sent back if the mall has agreed to that, received, reviewed. Its pages and
 * routes tell more than the mall's own keys.
 */
const STEPS = [/^pay /, /send_goods/, /delivery_verify/, /comment/]

/** The operation that stands out: the next step of any order, among those that the mall marks if it marks any. */
export function nextStep(operations: OrderOperation[]): OrderOperation | undefined {
  const marked = operations.filter(({ main }) => isOn(main))
  const eligible = marked.length ? marked : operations.filter(({ main }) => main === undefined)
  const steps = STEPS.map((step) => eligible.find(({ btn, url }) => step.test(`${btn} ${url}`)))
  return steps.find(Boolean) ?? marked[0]
}

type Named<O, T> = Record<string, (order: O, page: PageScope) => T>

/** What the operations of the mall may name on a page. */
export interface OperationSteps<O = OrderRecord> {
  /** `class`: follows a success, in place of its message and the reload. */
  handlers?: Named<O, unknown>
  /** `beforeClass`: asks the shopper first; the request is sent only after a true. */
  before?: Named<O, Promise<boolean>>
}

function named<O, T>(steps: Named<O, T> = {}, name = ''): Named<O, T>[string] | undefined {
  return Object.hasOwn(steps, name) ? steps[name] : undefined
}

/** Runs what the mall offers to do with an order, one thing at a time. */
export function useOperations<O>({
  reload,
  handlers,
  before,
}: OperationSteps<O> & { reload: () => unknown }) {
  const page = usePage()
  const t = useTexts('common.app')
  const running = shallowRef<OrderOperation>()

  async function post(operation: OrderOperation, order: O): Promise<void> {
    const agrees = named(before, operation.beforeClass) ?? questionBefore(operation)
    if (agrees && !(await agrees(order, page))) return
    const fields = recordOf(asReceived(operation.param)) as Sent<RouteName>
    const isAwaited = page.followTap()
    const reply = await page.post(operation.url as RouteName, fields)
    const next = reply.errcode === 0 ? named(handlers, operation.class) : undefined
    if (next) return isAwaited() ? void next(order, page) : page.toast(reply.message)
    page.toast(isUnanswered(reply) ? t.maybe_done : reply.message)
    await reload()
    // Another operation, or another order, may lie under the finger now.
    screenChanged()
  }

  async function runOperation(operation: OrderOperation, order: O): Promise<void> {
    if (running.value) return
    if (isOn(operation.disabled)) return page.toast(operation.disabled_msg ?? '')
    if (toNumber(operation.type) === 1)
      return page.openPage(linkWith(operation.url, recordOf(operation.param)))
    running.value = operation
    await post(operation, order)
    running.value = undefined
  }

  return { running, runOperation }
}
