import { computed, ref, shallowRef, watch } from 'vue'
import { usePagedList } from '@/components/list/paged-list'
import { useCartActions } from '@/features/goods/cart-actions'
import type { SpecChoice } from '@/features/goods/sku-choice'
import type { CartLine, CartList, CartTab } from '@/records/cart'
import type { SellerPromotion } from '@/records/coupons'
import type { GoodsCard } from '@/records/goods'
import type { PagedList } from '@/records/reply'
import { openDialog } from '@/runtime/feedback'
import { onPullDown, onShareRequest, onShow } from '@/runtime/page'
import { getCurrentUrl, isTabbarPage, setTabBarBadge, SIGN_IN_PAGE } from '@/shell/guards'
import { isUnanswered } from '@/shell/http'
import { storedLocation } from '@/shell/location'
import { usePage } from '@/shell/page'
import { getToken } from '@/shell/session'
import { loadUserInfo } from '@/shell/user'
import { useTexts } from '@/texts'
import type { CartConfig, CartGoods } from './config'
import { lineChanges } from './line-changes'
import { useSelection } from '@/components/list/selection'

/** The cart as the mall keeps it. Ticks stay on the phone until the ticked lines are checked out. */
export function useCart(config: CartConfig) {
  const page = usePage()
  const t = config.texts ?? useTexts('cart.cart')
  const { refused } = useCartActions()
  const isShop = !config.type
  const type = config.type && { type: config.type }

  const tabs = ref<CartTab[]>([])
  const current = ref(0)
  /** What the shopper sees: nothing yet, the cart, why there is none, or that one has to sign in first. */
  const state = ref<'loading' | 'ready' | 'failed' | 'signed out'>('loading')
  const message = ref('')
  const area = ref('')
  const isVip = ref(false)
  const editing = ref(false)
  /** Nothing of the tab can be bought now; asked when one changes to it. */
  const closedTab = ref(false)
  /** Checking out or deleting. */
  const busy = ref(false)

  const groups = computed(() => tabs.value[current.value]?.items ?? [])
  const selection = useSelection(
    () => groups.value.map((group) => group.items),
    (line) => line.id,
  )
  const { selected } = selection
  const recommended = usePagedList({
    route: config.recommended,
    rows: ({ data }: { data: PagedList<GoodsCard> }) => data.data,
    paging: ({ data }) => data,
    id: (goods) => goods.id,
  })

  const changes = lineChanges(
    async (line, num, spec) => {
      const items = { [`items[${line.id}]`]: JSON.stringify({ num, spec }) }
      const reply = await page.post('app.order/cart/update_item', { ...items, ...type })
      if (reply.errcode === 0) showCount()
      return reply
    },
    (text) => page.toast(text),
  )

  const showCount = () => void (isShop && setTabBarBadge())

  let asked = 0
  async function load(renew = false): Promise<void> {
    const mine = ++asked
    await changes.settled()
    const changed = changes.count()
    const reply = await page.post('app.order/cart/cart_list', type)
    if (mine !== asked) return
    const { data } = reply.data as CartList
    if (reply.errcode !== 0 || !data) {
      message.value = reply.message
      if (reply.errcode === 60001) {
        tabs.value = []
        state.value = 'signed out'
      } else if (tabs.value.length) page.toast(reply.message)
      else state.value = 'failed'
      if (!isUnanswered(reply) && !isTabbarPage(page.page.path)) page.toast(reply.message, () => page.back())
      return
    }
    if (changed !== changes.count()) return load(renew)
    changes.reset()
    selection.clear()
    tabs.value = data
    if (current.value >= tabs.value.length) current.value = 0
    state.value = 'ready'
    if (!groups.value.length) void (renew ? recommended.reload() : recommended.more())
  }

  onShow(async () => {
    busy.value = false
    await page.setBasePanel()
    editing.value = false
    area.value = storedLocation()?.area ?? ''
    if (isShop) void loadUserInfo(true).then((user) => (isVip.value = Number(user?.is_vip) === 1))
    await load()
  })
  onPullDown(async () => {
    await load(true)
    page.stopPullDown()
  })
  if (isShop) onShareRequest(() => ({ title: t.page_title, path: getCurrentUrl('share', page.page) }))

  /** What one of the line costs this shopper. */
  const isMemberPrice = (line: CartLine) => isVip.value && Number(line.use_vip_price) > 0
  const total = computed(() => {
    const cents = selected.value.reduce((sum, line) => {
      const price = Number(isMemberPrice(line) ? line.use_vip_price : line.price)
      return sum + Math.round(price * 100) * line.num
    }, 0)
    return (cents / 100).toFixed(2)
  })
  const points = computed(() =>
    Math.trunc(selected.value.reduce((sum, line) => sum + Number(line.score) * line.num, 0)),
  )

  /** What each seller gives for spending as much as is ticked. */
  const promotions = shallowRef<Record<string, SellerPromotion>>({})
  const spent = computed(() =>
    JSON.stringify(selected.value.map((line) => ({ s: line.seller_id, p: line.price, n: line.num }))),
  )
  if (isShop) {
    watch(spent, async (list) => {
      if (list === '[]') return void (promotions.value = {})
      const reply = await page.post('app.coupon/voucher_promote/promote_info', { list })
      if (reply.errcode === 0 && list === spent.value) promotions.value = reply.data.pm_info ?? {}
    })
  }

  const fixed = computed(() => editing.value || closedTab.value)

  /** From the field or the buttons; nothing for an empty field. */
  function setNum(line: CartLine, num = 0): void {
    if (fixed.value) return
    if (num < 1) page.toast(t.cantRed)
    else void changes.setNum(line, Math.min(num, line.quantity))
  }

  /** The line whose specification is being chosen, with its goods; `id` is another one each time. */
  const choosing = shallowRef<{ id: number; line: CartLine; goods: CartGoods }>()
  const sheetOpen = ref(false)
  async function chooseSpec(line: CartLine): Promise<void> {
    if (fixed.value) return
    let goods = choosing.value?.goods
    if (String(goods?.id) !== String(line.goods_id)) {
      const reply = await page.post(config.goods.route, config.goods.params(line))
      if (reply.errcode !== 0) return page.toast(reply.message)
      goods = reply.data.data
    }
    choosing.value = { id: (choosing.value?.id ?? 0) + 1, line, goods: goods! }
    sheetOpen.value = true
  }

  async function setSpec(choice: SpecChoice): Promise<void> {
    const line = choosing.value?.line
    if (!line || !choice.spec || !(await changes.setSpec(line, choice.num, choice.spec))) return
    const { spec, num, quantity, image } = choice
    Object.assign(line, {
      ...{ spec, num, quantity, image, max_num: quantity },
      price: String(choice.price),
      use_vip_price: String(choice.use_vip_price),
      score: Number(choice.score),
      spec_name: choice.spec_arr.map((item) => item.name).join(' '),
    })
  }

  function changeTab(index: number): void {
    if (index === current.value) return
    current.value = index
    const first = groups.value[0]?.items[0]
    if (first) closedTab.value = Number(first.disabled) !== 0
    editing.value = false
    selection.clear()
  }

  async function remove(lines: CartLine[]): Promise<void> {
    const texts = { title: t.toDel, content: t.do_to_del_comfirm, confirmText: t.yes, cancelText: t.no }
    if ((await openDialog(texts)) === undefined || busy.value) return
    busy.value = true
    const id = lines.map((line) => line.id)
    const reply = await page.post('app.order/cart/delete_item', { id, form_id: '', ...type })
    busy.value = false
    page.toast(reply.message)
    if (reply.errcode !== 0) return
    const tab = tabs.value[current.value]!
    for (const group of tab.items) group.items = group.items.filter((line) => !id.includes(line.id))
    tab.items = tab.items.filter((group) => group.items.length)
    if (!tab.items.length) void recommended.more()
    showCount()
  }

  async function checkOut(lines: CartLine[]): Promise<void> {
    busy.value = true
    const ready = await Promise.all(lines.map(changes.follow))
    if (!ready.includes(false)) {
      const id = lines.map((line) => line.id)
      const reply = await page.post('app.order/cart/set_cart_status', { id, form_id: '', ...type })
      // Busy until the page comes back.
      if (reply.errcode === 0) return page.navigateTo(config.confirmPage)
      refused(reply)
    }
    busy.value = false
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
    ...{ t, tabs, current, groups, state, message, area, selection, recommended, promotions },
    ...{ total, points, isMemberPrice, editing, closedTab, fixed, busy, choosing, sheetOpen },
    ...{ load, setNum, chooseSpec, setSpec, changeTab, submit },
    open: (line: CartLine) => void (editing.value || page.navigateTo(config.linePage(line))),
    signIn: () => page.navigateTo(SIGN_IN_PAGE),
    tooMany: () => page.toast(t.cantAdd),
  }
}
