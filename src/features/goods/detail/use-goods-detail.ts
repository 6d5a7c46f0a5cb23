import { computed, nextTick, reactive, ref, shallowRef } from 'vue'
import { phone } from '@/phone'
import type { SellerPromotion } from '@/records/coupons'
import type { GoodsCard, GoodsComment } from '@/records/goods'
import type { ApiReply, PagedList } from '@/records/reply'
import type { Routes } from '@/records/routes'
import { onHide, onShareRequest, onShow } from '@/runtime/page'
import { buildUrl } from '@/runtime/url'
import { SIGN_IN_PAGE } from '@/shell/guards'
import { client_url, withFields } from '@/shell/http'
import { usePage } from '@/shell/page'
import { getToken } from '@/shell/session'
import { store } from '@/shell/store'
import { loadUserInfo } from '@/shell/user'
import { useTexts } from '@/texts'
import { useBuying } from './buying'
import type { DetailConfig, InfoRoute } from './config'
import { useDeliverTo } from './deliver-to'
import { useServiceContact } from './service-contact'
import { tappedGoods } from '../tapped'
import { useVouchers } from './vouchers'

/** What lies over the page, besides the specification sheet. */
export type Overlay = '' | 'voucher' | 'address' | 'area' | 'share' | 'menu'

/** Up to two pages of six goods each. */
export function recommendedPages({ total, data }: Pick<PagedList<GoodsCard>, 'total' | 'data'>) {
  const starts = [0, 6].filter((start) => start < Math.min(Number(total) || 0, 10))
  return starts.map((start) => data.slice(start, start + 6)).filter((page) => page.length)
}

/** The state of a goods page and all that one can do there. */
export function useGoodsDetail<R extends InfoRoute, K extends string>(config: DetailConfig<R, K>) {
  const page = usePage()
  const { id = '', room_id, lv_room_id, lv_user_id } = page.query
  const t = config.texts ?? useTexts('goods.goods_detail')

  const reply = shallowRef<Routes[R]>()
  const goods = computed<Routes[R]['data'] | undefined>(() => reply.value?.data)
  /** Physical goods need a delivery address. */
  const isPhysical = computed(() => goods.value?.type === 'goods')
  const seen = tappedGoods(id)
  const short = computed(() => reply.value?.goods_short ?? seen)
  /** Why there are no goods to show. */
  const problem = shallowRef<ApiReply>()
  const favorite = ref(false)
  const cartCount = ref(0)
  const promotion = shallowRef<SellerPromotion>()
  const recommended = shallowRef<GoodsCard[][]>([])
  const comments = shallowRef<Pick<PagedList<GoodsComment>, 'total' | 'data'>>({ total: 0, data: [] })
  /** What stands below the price is there, so that nothing moves when it is shown. */
  const complete = ref(false)
  const overlay = ref<Overlay>('')
  const visible = ref(true)

  const inviteCode = ref(page.query.invite_code ?? '')
  if (config.inviteCode === 'use') inviteCode.value ||= phone.storage.text('invite_code')
  else if (inviteCode.value) phone.storage.set('invite_code', inviteCode.value)

  const deliverTo = useDeliverTo(id, t)
  const vouchers = useVouchers(id, () => goods.value?.voucher, t)
  const service = useServiceContact()
  const buying = useBuying({
    goods: () => goods.value,
    kinds: config.buys,
    delivered: deliverTo.allows,
    inCart,
    inviteCode: () => inviteCode.value,
  })

  /** The latest request for the goods: earlier answers are dropped. */
  let asked = 0
  let favouriteAsked = 0
  let countAsked = 0
  let token = getToken()

  /** Waits for `work`, but not for long. */
  const briefly = (work: Promise<unknown>, ms: number) =>
    Promise.race([work, new Promise<void>((done) => page.after(ms, done))])

  async function load(user?: Promise<unknown>): Promise<void> {
    const mine = ++asked
    problem.value = undefined
    const asking = page.post(config.info.route, config.info.params(id, inviteCode.value))
    const answer = withFields(await asking, 'data')
    // Members see their own price from the start.
    if (user) await briefly(user, 500)
    if (mine !== asked) return
    if (answer.errcode === 0) {
      reply.value = answer.data
      favorite.value = Boolean(Number(answer.data.data.is_collect))
    } else if (reply.value) page.toast(answer.message)
    else problem.value = answer
  }

  /** A live room credits its anchor, unless the link names somebody. */
  async function takeLiveCode(): Promise<void> {
    if (inviteCode.value || !(room_id || lv_room_id || lv_user_id)) return
    const fields = { goods_id: id, room_id, lv_room_id, lv_user_id }
    const answer = await page.post('app.user/user/get_invite_code', fields)
    if (answer.errcode === 0) inviteCode.value ||= answer.data.invite_code
  }

  async function start(): Promise<void> {
    const user = loadUserInfo()
    await takeLiveCode()
    await load(user)
    if (!reply.value) return
    const { seller_id, type } = reply.value.data
    // The first picture is asked for before all of this.
    await nextTick()
    void countCart()
    if (isPhysical.value) void deliverTo.find()
    void service.find(seller_id)
    await briefly(Promise.all([findPromotion(seller_id), findComments(), recommend(seller_id, type)]), 1500)
    complete.value = true
  }

  async function findPromotion(seller: number): Promise<void> {
    const list = JSON.stringify([{ s: seller, p: 0, n: 0 }])
    const answer = await page.post('app.coupon/voucher_promote/promote_info', { list })
    if (answer.errcode === 0) promotion.value = answer.data.pm_info?.[seller]
  }

  async function findComments(): Promise<void> {
    const answer = await page.post('app.goods/goods/goods_comments', { id })
    if (answer.errcode === 0 && answer.data.data) comments.value = answer.data.data
  }

  async function recommend(seller_id: number, type: string): Promise<void> {
    const { route, params } = config.recommended
    const answer = await page.post(route, { seller_id, ignore_id: id, type, ...params })
    const found = answer.data as { data?: PagedList<GoodsCard> }
    if (answer.errcode === 0 && found.data) recommended.value = recommendedPages(found.data)
  }

  /** Something was put into the cart: what was asked before no longer counts. */
  function inCart(count: number): void {
    countAsked++
    cartCount.value = count
  }

  async function countCart(): Promise<void> {
    if (!config.bar.includes('cart')) return
    const mine = ++countAsked
    const answer = await page.post('app.order/cart/count', config.cart?.params)
    if (mine === countAsked && answer.errcode === 0) cartCount.value = Number(answer.data.cart_count)
  }

  async function refreshFavourite(): Promise<void> {
    const mine = ++favouriteAsked
    const answer = await page.post('app.goods/goods/goods_collect_info', { goods_id: id })
    if (mine === favouriteAsked && answer.errcode === 0) {
      favorite.value = Boolean(Number(answer.data.is_collect))
    }
  }

  let savingFavourite = false
  async function toFavorite(): Promise<void> {
    if (!getToken()) return page.navigateTo(SIGN_IN_PAGE)
    if (savingFavourite) return
    savingFavourite = true
    favouriteAsked++
    const cancel = favorite.value ? 1 : 0
    const answer = await page.post('app.goods/goods/goods_collect', { goods_id: id, cancel })
    savingFavourite = false
    if (answer.errcode === 60001) return page.navigateTo(SIGN_IN_PAGE)
    if (answer.errcode === 0) favorite.value = !cancel
    page.toast(answer.errcode ? answer.message : cancel ? t.collect_cancel_success : t.collect_success)
  }

  async function choosePlace(): Promise<void> {
    overlay.value = (await deliverTo.chooser()) || overlay.value
  }

  void start()
  void page.setBasePanel(false)

  onShow(() => {
    visible.value = true
    if (!reply.value) return
    void countCart()
    if (getToken()) void refreshFavourite()
    // Who signed in meanwhile has prices, vouchers and an address of their own.
    const signedIn = token !== getToken()
    token = getToken()
    if (signedIn) {
      void loadUserInfo()
      if (isPhysical.value) void deliverTo.find()
    }
    if (config.fresh || signedIn) void load()
  })
  onHide(() => (visible.value = false))

  const shareUrl = computed(() => {
    const invite_code = (getToken() && store.userInfo?.invite_code) || undefined
    return client_url(buildUrl(`/${page.page.path}`, { id, invite_code }))
  })
  onShareRequest(() => ({
    title: goods.value?.name,
    path: buildUrl(`/${page.page.path}`, { id }),
    image: goods.value?.image,
  }))

  return reactive({
    id,
    config: config as unknown as DetailConfig,
    t,
    reply,
    goods,
    isPhysical,
    short,
    problem,
    favorite,
    cartCount,
    inCart,
    promotion,
    recommended,
    comments,
    complete,
    overlay,
    visible,
    inviteCode,
    liveRoom: lv_room_id,
    isVip: computed(() => Boolean(Number(store.userInfo?.is_vip))),
    shareUrl,
    shareList: phone.share.providers(),
    deliverTo,
    vouchers,
    service,
    buying,
    start,
    load,
    toFavorite,
    choosePlace,
    buy: (kind: K) => buying.buy(kind),
  })
}

export type GoodsDetail = Omit<ReturnType<typeof useGoodsDetail<InfoRoute, string>>, 'buy'>
