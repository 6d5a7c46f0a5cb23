import { computed, shallowRef } from 'vue'
import { useRecord } from '@/components/record/record'
import { useSubmit } from '@/components/record/submit'
import type { RequestLine, RequestOrder } from '@/records/after-sales'
import type { RouteName, Routes, Sent } from '@/records/routes'
import { usePage } from '@/shell/page'
import { listOf } from '@/shell/values'

export interface RequestOptions<R extends RouteName, Line> {
  /** Gives the order of the page's query `id`. */
  route: R
  lines: (data: Routes[R]) => Line[] | undefined
  /** Where the shopper goes once the request is accepted; back by default. */
  leave?: (data: Routes[R]) => void
  /** See `useSubmit`. */
  empty?: () => string | undefined
}

export type OrderRequest<Line extends RequestLine> = ReturnType<typeof useOrderRequest<RouteName, Line>>

/** A form about the lines of one order: loads them, sends the request and leaves. */
export function useOrderRequest<R extends RouteName, Line extends RequestLine>(
  options: RequestOptions<R, Line>,
) {
  const page = usePage()
  const record = useRecord({ route: options.route, params: () => ({ order_id: page.query.id }) as Sent<R> })
  const { busy, submit } = useSubmit({ lost: 'tell', long: true, empty: options.empty })
  void page.setAuthPanel().then(() => record.load())

  return {
    record,
    busy,
    order: computed(() => (record.data.value as { order?: RequestOrder } | undefined)?.order),
    lines: computed(() => (record.data.value ? listOf(options.lines(record.data.value)) : [])),
    async send<S extends RouteName, P extends Sent<S>>(route: S, params: Sent<S, P>): Promise<void> {
      const reply = await submit(() => page.post(route, params))
      if (!reply) return
      page.toast(reply.message, () => (options.leave ? options.leave(record.data.value!) : page.back()))
    },
  }
}

export type LinePicker<Line> = ReturnType<typeof useLinePicker<Line>>

/** One line of several, as with radio buttons. A single line is chosen from the start; with `first`, the first. */
export function useLinePicker<Line>(lines: { readonly value: Line[] }, { first = false } = {}) {
  const tapped = shallowRef<Line>()
  return {
    chosen: computed(() => tapped.value ?? (first || lines.value.length === 1 ? lines.value[0] : undefined)),
    choose: (line: Line): void => void (tapped.value = line),
  }
}
