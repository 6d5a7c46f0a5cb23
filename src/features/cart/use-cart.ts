/*
 * Runs a cart page from loading to checkout. Each showing and each pull-down goes through `load`,
 * which puts the list into `tabs`; the visible groups, the ticked lines and the totals follow from
 * there. Quantity edits go through `lineChanges`, which alters the same line objects that are on
 * screen, so a reload first waits for running requests and repeats itself when another edit came
 * in between. Deleting and checking out share one submit button and work on the ticked lines.
 */
import { computed, ref, shallowRef, watch } from 'vue'
import { usePagedList } from '@/components/list/paged-list'
import { useSelection } from '@/components/list/selection'
import { useRecord } from '@/components/record/record'
import { useSubmit } from '@/components/record/submit'
import { useCartActions } from '@/features/goods/cart-actions'
import type { SpecChoice } from '@/features/goods/sku-choice'
import type { CartList } from '@/records/cart'
import type { SellerPromotion } from '@/records/coupons'
import type { GoodsCard } from '@/records/goods'
import type { PagedList } from '@/records/reply'
import { openDialog } from '@/runtime/feedback'
import { onPullDown, onShareRequest, onShow } from '@/runtime/page'
import { withFields } from '@/shell/http'
import { getCurrentUrl } from '@/shell/links'
import { locationSettled, placeText, storedLocation } from '@/shell/location'
import { usePage } from '@/shell/page'
import { getToken } from '@/shell/session'
import { SIGN_IN_PAGE } from '@/shell/sign-in'
import { isTabbarPage, setTabBarBadge } from '@/shell/tab-bar'
import { loadUserInfo } from '@/shell/user'
import { fromCents, isOn, listOf, recordOf, toAmount, toCents, toNumber } from '@/shell/values'
import { useTexts } from '@/texts'
import type { CartConfig, CartGoods } from './config'
import { lineChanges } from './line-changes'
import { readTabs, type Line, type Tab } from './tabs'

/** The cart as the mall keeps it. Ticks stay on the phone until the ticked lines are checked out. */
export function useCart(config: CartConfig) {
  const page = usePage()
  const t = config.texts ?? useTexts('cart.cart')
  const { refused } = useCartActions()
  const isShop = !config.type
  // Stays undefined for the shop's cart. Spreading undefined adds nothing, so those requests have
  // no `type` key at all rather than an empty one.
  const type = config.type && { type: config.type }

  const tabs = ref<Tab[]>([])
  const current = ref(0)
  const list = useRecord({
    route: 'app.order/cart/cart_list',
    params: () => ({ ...type }),
    pick: (data) => readTabs(data as CartList),
  })
  const signedOut = ref(false)
  // The order matters: being signed out wins over everything, and a cart that is present counts as
  // ready even when the latest load has left a failure.
  const state = computed(() => {
    if (signedOut.value) return 'signed out'
    if (list.data.value) return 'ready'
    return list.failure.value ? 'failed' : 'loading'
  })
  const located = ref(false)
  void page.whileOpen(locationSettled()).then(() => (located.value = true))
  /** Absent while the phone still looks where it is. It stays while another window looks anew. */
  const area = computed<string | undefined>(
    (before) => placeText(storedLocation()) || before || (located.value ? '' : undefined),
  )
  const isVip = ref(false)
  const editing = ref(false)
  const deleting = useSubmit({ stay: true })
  const checkingOut = useSubmit({
    stay: true,
    holds: 'page',
    refused(reply) {
      refused(reply)
      return true
    },
  })
  const busy = computed(() => deleting.busy.value || checkingOut.busy.value)

  const groups = computed(() => tabs.value[current.value]?.items ?? [])
  /** Nothing in the tab can be bought now. */
  const disabledTab = computed(() =>
    groups.value.every((group) => group.items.every((line) => isOn(line.disabled))),
  )
  const selection = useSelection(
    () => groups.value.map((group) => group.items),
    (line) => line.id,
  )
  const { selected } = selection
  const recommended = usePagedList({
    route: config.recommended,
    rows: ({ data }: { data: PagedList<GoodsCard> }) => listOf(data?.data),
    paging: ({ data }) => data,
    id: (goods) => goods.id,
  })

  const changes = lineChanges(
    async (line, num, spec) => {
      const items = { [line.id]: JSON.stringify({ num, spec }) }
      const reply = await page.post('app.order/cart/update_item', { items, ...type })
      if (reply.errcode === 0) updateBadge()
      return reply
    },
    (text) => page.toast(text),
  )

  const updateBadge = () => void (isShop && setTabBarBadge())

  // Without a token the old cart is dropped and the page asks for a sign-in. Otherwise the message
  // is shown and the page goes back, but only if the mall did answer and the page is not a tab bar
  // page.
  function loadFailed(): void {
    const failure = list.failure.value
    if (!getToken()) {
      signedOut.value = true
      tabs.value = []
      list.data.value = undefined
    } else if (failure && !failure.unanswered && !isTabbarPage(page.path)) {
      page.toast(failure.message, () => page.back())
    }
  }

  async function load(renew = false): Promise<void> {
    if (getToken()) signedOut.value = false
    selection.clear()
    let data: Tab[] | undefined
    let changed: number
    do {
      // Edits still on their way must land first, or the list could show quantities from before
      // them. The count is read before the request: if it is 4 here and the shopper taps plus
      // while the list loads, it is 5 afterwards, so that list is thrown away and the loop runs
      // again.
      await changes.settled()
      changed = changes.count()
      data = await list.load({ clear: !getToken() })
      if (!data) return loadFailed()
    } while (changed !== changes.count())
    // The accepted quantities belong to the former list. Were 2 kept for a line that now arrives
    // with 5, the next `sync` would take 5 for an unsent change and post it.
    changes.reset()
    tabs.value = data
    // The new list may have fewer tabs than before; an index past the end would show no groups.
    if (current.value >= tabs.value.length) current.value = 0
    signedOut.value = false
    await recommend(renew)
  }

  /** A tab without goods offers others. */
  async function recommend(renew = false): Promise<void> {
    if (groups.value.length) return
    if (renew) await recommended.refresh()
    else if (!recommended.rows.value.length) await recommended.more()
  }

  onShow(async () => {
    checkingOut.release()
    await page.setBasePanel()
    editing.value = false
    // Not awaited, so the cart does not wait for the user's data; prices switch to the member
    // price once the answer is in.
    if (isShop) void loadUserInfo(true).then((user) => (isVip.value = isOn(user?.is_vip)))
    await load()
  })
  onPullDown(() => load(true))
  if (isShop) onShareRequest(() => ({ title: t.page_title, path: getCurrentUrl('share', page.self) }))

  const isMemberPrice = (line: Line) => isVip.value && toCents(line.use_vip_price) > 0
  // Whole cents keep the sum free of rounding errors: two pieces at 19.99 add 3998.
  const unitCents = (line: Line) => toCents(isMemberPrice(line) ? line.use_vip_price : line.price)
  const total = computed(() =>
    fromCents(selected.value.reduce((sum, line) => sum + unitCents(line) * line.num, 0)),
  )
  // The fraction is cut from the sum, not from each line: two lines of 1.5 points give 3, where
  // cutting each would give 2.
  const points = computed(() =>
    Math.trunc(selected.value.reduce((sum, line) => sum + toNumber(line.score) * line.num, 0)),
  )

  /** What each seller gives for spending as much as is ticked. */
  const promotions = shallowRef<Record<string, SellerPromotion>>({})
  // Text compares by content, so the watcher below runs only when a ticked line's seller, price or
  // quantity differs, not whenever the array is rebuilt.
  const spent = computed(() =>
    JSON.stringify(selected.value.map((line) => ({ s: line.seller_id, p: line.price, n: line.num }))),
  )
  if (isShop) {
    watch(spent, async (sent) => {
      if (sent === '[]') return void (promotions.value = {})
      const reply = await page.post('app.coupon/voucher_promote/promote_info', { list: sent })
      // The ticks may have changed while the request ran; a reply for an earlier selection is
      // ignored, as the later one has its own request.
      if (reply.errcode === 0 && sent === spent.value) promotions.value = recordOf(reply.data.pm_info) ?? {}
    })
  }

  const fixed = computed(() => editing.value || disabledTab.value)

  function setNum(line: Line, num: number): void {
    if (fixed.value) return
    // Zero never reaches the mall as a quantity; the line keeps its number and has to be deleted
    // instead.
    if (num < 1) page.toast(t.cantRed)
    else changes.setNum(line, num)
  }

  /** A typed quantity is capped at the stock; an empty field counts as 0. */
  const typeNum = (line: Line, num = 0) => setNum(line, Math.min(num, line.quantity))

  /** The line whose specification is being chosen, with its goods; `id` changes each time, which resets the sheet. */
  const choosing = shallowRef<{ id: number; line: Line; goods: CartGoods }>()
  const sheetOpen = ref(false)
  async function chooseSpec(line: Line): Promise<void> {
    if (fixed.value) return
    let goods = choosing.value?.goods
    // Goods loaded for the previous choice are reused when the line is of the same goods. Both ids
    // are compared as text because they may come as number or string; before the first choice
    // there are no goods, so they are loaded.
    if (String(goods?.id) !== String(line.goods_id)) {
      const isAwaited = page.followTap()
      const reply = withFields(await page.post(config.goods.route, config.goods.params(line)), 'data')
      if (!isAwaited()) return
      if (reply.errcode !== 0) return page.toast(reply.message)
      goods = reply.data.data
    }
    choosing.value = { id: (choosing.value?.id ?? 0) + 1, line, goods: goods! }
    sheetOpen.value = true
  }

  async function setSpec(choice: SpecChoice): Promise<void> {
    const line = choosing.value?.line
    // Unlike a quantity, a new specification shows only after the mall has accepted it, so a
    // refusal leaves the line untouched.
    if (!line || !choice.spec || !(await changes.setSpec(line, choice.num, choice.spec))) return
    const { spec, num, quantity, image } = choice
    // The new values are worked out before any is assigned, so `max_num` still compares with the
    // former stock. With limit 10 and stock 10, a SKU with stock 4 gets limit 4; with limit 3 and
    // stock 10 the limit stays 3.
    Object.assign(line, {
      spec,
      num,
      quantity,
      image,
      disabled: 0,
      // Keep a purchase limit that is not the stock.
      max_num: line.max_num === line.quantity ? quantity : line.max_num,
      price: toAmount(choice.price),
      use_vip_price: toAmount(choice.use_vip_price),
      score: toNumber(choice.score),
      spec_name: choice.spec_arr.map((item) => item.name).join(' '),
    })
  }

  function changeTab(index: number): void {
    if (index === current.value) return
    current.value = index
    editing.value = false
    // Ticks refer to lines of the tab being left and must not carry over into the next one's
    // total.
    selection.clear()
    recommend()
  }

  async function remove(lines: Line[]): Promise<void> {
    const texts = { title: t.toDel, content: t.do_to_del_comfirm, confirmText: t.yes, cancelText: t.no }
    if ((await openDialog(texts)) === undefined) return
    const id = lines.map((line) => line.id)
    // Taken before the request, so the lines are removed from the tab they were ticked in even if
    // the shopper switches tabs meanwhile.
    const tab = tabs.value[current.value]!
    const reply = await deleting.submit(() =>
      page.post('app.order/cart/delete_item', { id, form_id: '', ...type }),
    )
    if (!reply) return
    if (reply.message) page.toast(reply.message)
    for (const group of tab.items) group.items = group.items.filter((line) => !id.includes(line.id))
    // Groups left without lines go too, as in `readTabs`; only then does `recommend` see an empty
    // tab and load other goods.
    tab.items = tab.items.filter((group) => group.items.length)
    recommend()
    updateBadge()
  }

  async function checkOut(lines: Line[]): Promise<void> {
    const isAwaited = page.followTap()
    const accepted = await checkingOut.submit(async () => {
      // Quantities shown on screen may not have reached the mall yet, and checking out earlier
      // would use the former ones. `sync` gives nothing for a line that is up to date, so the
      // first reply found is a failure; it is returned in place of the checkout request, which is
      // then not sent.
      const failed = (await Promise.all(lines.map(changes.sync))).find(Boolean)
      const id = lines.map((line) => line.id)
      return failed ?? page.post('app.order/cart/set_cart_status', { id, form_id: '', ...type })
    })
    // Whoever has been elsewhere finds a cart without ticks.
    if (accepted && isAwaited()) page.navigateTo(config.confirmPage)
  }

  async function submit(): Promise<void> {
    if (busy.value) return
    const lines = selected.value
    if (!lines.length) page.toast(t.buttonTip)
    else if (editing.value) await remove(lines)
    else if (getToken()) await checkOut(lines)
    else page.toast(t.login_first, () => page.navigateTo(SIGN_IN_PAGE))
  }

  return {
    t,
    tabs,
    current,
    groups,
    state,
    failure: list.failure,
    area,
    selection,
    recommended,
    promotions,
    total,
    points,
    isMemberPrice,
    editing,
    disabledTab,
    fixed,
    busy,
    choosing,
    sheetOpen,
    load,
    setNum,
    typeNum,
    chooseSpec,
    setSpec,
    changeTab,
    submit,
    // While editing, a tap on a line does not leave the page.
    open: (line: Line) => void (editing.value || page.navigateTo(config.linePage(line))),
    signIn: () => page.navigateTo(SIGN_IN_PAGE),
    tooMany: () => page.toast(t.cantAdd),
  }
}
