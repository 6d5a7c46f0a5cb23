import { computed, ref } from 'vue'
import { useRecord } from '@/components/record/record'
import { useSubmit } from '@/components/record/submit'
import { lineChanges } from '@/features/cart/line-changes'
import { readTabs, type Line } from '@/features/cart/tabs'
import { ORDER_CONFIRM, useCartActions } from '@/features/goods/cart-actions'
import type { CartList } from '@/records/cart'
import type { Id } from '@/records/reply'
import { openDialog } from '@/runtime/feedback'
import { usePage } from '@/shell/page'
import { getToken } from '@/shell/session'
import { SIGN_IN_PAGE } from '@/shell/sign-in'
import { fromCents, toCents } from '@/shell/values'
import { useTexts } from '@/texts'

/** The mall's name of the cart that a seller's page has, apart from the main one. */
export const SELLER_CART = 'seller_cart'

export type SellerCart = ReturnType<typeof useSellerCart>

/** Changes are shown at once and sent afterwards; when one fails the cart is loaded again. */
export function useSellerCart(sellerId: Id) {
  const page = usePage()
  const t = useTexts('seller.seller_detail')
  const common = useTexts('common')

  /** One for each type of goods; a checkout covers one of them. */
  const tabs = ref<{ name: string; lines: Line[] }[]>([])
  const current = ref(0)
  const open = ref(false)
  const lines = computed(() => tabs.value.flatMap((tab) => tab.lines))

  const list = useRecord({
    route: 'app.order/cart/cart_list',
    params: () => ({ seller_id: sellerId, cart_from: SELLER_CART }),
    pick: (data) => readTabs(data as CartList),
    quiet: true,
  })
  const changes = lineChanges(
    (line, num, spec) =>
      page.post('app.order/cart/update_item', { items: { [line.id]: JSON.stringify({ num, spec }) } }),
    failed,
  )
  const removals: Promise<unknown>[] = []
  const edits = () => changes.count() + removals.length

  function failed(message: string): void {
    page.toast(message)
    void load()
  }

  function show(next: typeof tabs.value): void {
    const filled = next.filter((tab) => tab.lines.length)
    if (filled.length < tabs.value.length) current.value = 0
    if (!filled.length) open.value = false
    tabs.value = filled
  }

  let loading: Promise<void> | undefined
  function load(): Promise<void> {
    const run = read().finally(() => loading === run && (loading = undefined))
    return (loading = run)
  }

  async function read(): Promise<void> {
    const before = edits()
    await Promise.all([changes.settled(), ...removals])
    const data = await list.load()
    if (!data) return
    // The reply does not hold what was changed in the meantime.
    if (before !== edits()) return read()
    changes.reset()
    show(data.map((tab) => ({ name: tab.type_name, lines: tab.items[0]?.items ?? [] })))
  }

  async function remove(gone: Line[]): Promise<void> {
    const before = tabs.value
    const id = gone.map((line) => line.id)
    show(before.map((tab) => ({ ...tab, lines: tab.lines.filter((line) => !id.includes(line.id)) })))
    // A quantity that is still on its way would be refused once the line is deleted.
    const request = changes.settled().then(() => page.post('app.order/cart/delete_item', { id }))
    removals.push(request)
    const count = removals.length
    const reply = await request
    if (reply.errcode === 0) return
    // Loading may fail for the same reason, so the lines come back first.
    if (count === removals.length) show(before)
    failed(reply.message)
  }

  function setNum(line: Line, num: number): void {
    if (num < 1) void remove([line])
    else changes.setNum(line, num)
  }

  const checkingOut = useSubmit({ stay: true, holds: 'page', refused: useCartActions().refused })
  const waiting = ref(false)

  async function pay(): Promise<void> {
    if (waiting.value) return
    const isAwaited = page.followTap()
    // Goods that were just added are not among the lines until the cart has loaded.
    if (loading && !open.value) {
      waiting.value = true
      while (loading) await loading
      waiting.value = false
      if (!isAwaited()) return
    }
    const tab = tabs.value[current.value]
    if (!tab) return
    if (!getToken()) return page.toast(t.login_first, () => page.navigateTo(SIGN_IN_PAGE))
    if (!open.value && tabs.value.length > 1) return void (open.value = true)
    const accepted = await checkingOut.submit(async () => {
      const refusal = (await Promise.all(tab.lines.map(changes.sync))).find(Boolean)
      const id = tab.lines.map((line) => line.id)
      return refusal ?? page.post('app.order/cart/set_cart_status', { id, cart_from: SELLER_CART })
    })
    // Whoever has closed the sheet goes on choosing.
    if (accepted && isAwaited()) page.navigateTo(ORDER_CONFIRM)
  }

  return {
    tabs,
    current,
    open,
    count: computed(() => lines.value.length),
    total: computed(() =>
      fromCents(lines.value.reduce((sum, line) => sum + toCents(line.price) * line.num, 0)),
    ),
    busy: computed(() => waiting.value || checkingOut.busy.value),
    load,
    setNum,
    /** A typed quantity is capped at the stock; an empty field counts as 0. */
    typeNum: (line: Line, num = 0) => setNum(line, Math.min(num, line.quantity)),
    async clear(gone: Line[]): Promise<void> {
      const { confirm: confirmText, cancel: cancelText } = common.app
      const answer = await openDialog({ content: common.base.clearCart, confirmText, cancelText })
      if (answer !== undefined) await remove(gone)
    },
    toggle: () => void (open.value = !open.value && tabs.value.length > 0),
    pay,
  }
}
