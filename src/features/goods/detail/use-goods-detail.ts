import { computed, nextTick, ref, shallowRef, watch } from 'vue'
import { useRecord } from '@/components/record/record'
import { useShopVouchers } from '@/features/coupons/shop-vouchers'
import { useHeart } from '@/features/favourites/heart'
import { phone } from '@/phone'
import type { SellerPromotion } from '@/records/coupons'
import type { GoodsCard, GoodsComment } from '@/records/goods'
import type { Id, PagedList } from '@/records/reply'
import type { Routes } from '@/records/routes'
import { onHide, onShareRequest, onShow } from '@/runtime/page'
import { screenChanged } from '@/runtime/stray-taps'
import { buildUrl } from '@/runtime/url'
import { client_url } from '@/shell/http'
import { latestOnly } from '@/shell/latest'
import { usePage } from '@/shell/page'
import { getSignIn, getToken, setInviter } from '@/shell/session'
import { store } from '@/shell/store'
import { loadUserInfo } from '@/shell/user'
import { isOn, listOf, recordOf, toNumber } from '@/shell/values'
import { useTexts } from '@/texts'
import { useBuying } from './buying'
import type { DetailConfig, DetailShort, InfoRoute } from './config'
import { useDeliverTo } from './deliver-to'
import { useServiceContact } from './service-contact'
import { isMember } from '../product'
import { tappedGoods } from '../tapped'

/** What lies over the page, besides the specification sheet. */
export type Overlay = '' | 'voucher' | 'address' | 'area' | 'share' | 'menu'

/** Up to two pages of six goods each, or `most` goods. */
export function recommendedPages(
  { total, data }: Pick<PagedList<GoodsCard>, 'total' | 'data'>,
  most?: number,
) {
  const goods = listOf(data).slice(0, most)
  const starts = [0, 6].filter((start) => start < toNumber(total))
  return starts.map((start) => goods.slice(start, start + 6)).filter((page) => page.length)
}

/** The state of a goods page and all that one can do there. */
export function useGoodsDetail<R extends InfoRoute, K extends string>(config: DetailConfig<R, K>) {
  const page = usePage()
  const { id = '', room_id, lv_room_id, lv_user_id } = page.query
  const t = config.texts ?? useTexts('goods.goods_detail')

  const record = useRecord({
    route: config.info.route,
    params: () => config.info.params(id, inviteCode.value),
    pick: (data: Routes[R]) => (recordOf(data.data) ? data : undefined),
  })
  /** The goods wait a moment for the user record, so that members see their own price from the start. */
  const userAwaited = ref(false)
  const reply = computed(() => (userAwaited.value ? record.data.value : undefined))
  const goods = computed<Routes[R]['data'] | undefined>(() => reply.value?.data)
  /** Physical goods need a delivery address. */
  const isPhysical = computed(() => !config.noDelivery && goods.value?.type === 'goods')
  const seen = tappedGoods(id)
  const short = computed<DetailShort | undefined>(() => {
    if (!reply.value) return seen
    const { data, goods_short } = reply.value
    const gallery = listOf(goods_short?.gallery)
    return { ...data, ...goods_short, gallery: gallery.length || !data.image ? gallery : [data.image] }
  })
  const favouriteRequests = latestOnly()
  const { favourite: favorite, toggle: toFavorite } = useHeart(
    (cancel) => {
      favouriteRequests.drop()
      return page.post('app.goods/goods/goods_collect', { goods_id: id, cancel })
    },
    (isFavourite) => page.toast(isFavourite ? t.collect_success : t.collect_cancel_success),
  )
  const cartCount = ref(0)
  const promotion = shallowRef<SellerPromotion>()
  const recommended = shallowRef<GoodsCard[][]>([])
  const comments = shallowRef<Pick<PagedList<GoodsComment>, 'total' | 'data'>>({ total: 0, data: [] })
  /** What stands below the price is there, so that nothing moves when it is shown. */
  const complete = ref(false)
  const overlay = ref<Overlay>('')
  const visible = ref(true)

  const linkCode = page.query.invite_code
  const storedCode = ref('')
  const liveCode = ref('')
  const inviteCode = computed((): string => linkCode || storedCode.value || liveCode.value)
  if (config.inviteCode === 'use') {
    // The stored code belongs to one user, and goes and comes with them.
    watch(
      () => store.userInfo?.id,
      () => (storedCode.value = phone.storage.text('invite_code')),
      { immediate: true },
    )
  } else if (linkCode) setInviter(linkCode)

  const deliverTo = useDeliverTo(id, t)
  function findPlace(): void {
    if (!config.noDelivery) void deliverTo.find(isPhysical.value)
  }
  const vouchers = useShopVouchers(() => (config.noVouchers ? [] : goods.value?.voucher), t, { goods_id: id })
  const service = useServiceContact()
  const buying = useBuying({
    goods: () => goods.value,
    kinds: config.buys,
    forPoints: config.forPoints,
    delivered: deliverTo.allows,
    inCart,
    inviteCode: () => inviteCode.value,
    ready: tellWhoLed,
    notBought: () => config.fresh && void load(),
  })

  const countRequests = latestOnly()
  let signIn = getSignIn()

  /** Waits for `work`, but not for long. */
  const briefly = (work: Promise<unknown>, ms: number) =>
    Promise.race([work, new Promise<void>((done) => page.after(ms, done))])

  /** The code under which the mall has last given the goods: it knows now who has brought the shopper. */
  let toldCode = ''
  async function load(): Promise<void> {
    const code = inviteCode.value
    const loaded = await record.load()
    if (!loaded) return
    toldCode = code
    favorite.value = isOn(loaded.data.is_collect)
  }

  let codeComing: Promise<unknown> = Promise.resolve()

  /** A live room credits its anchor, unless the link names somebody. */
  async function takeLiveCode(): Promise<void> {
    if (inviteCode.value || !(room_id || lv_room_id || lv_user_id)) return
    const fields = { goods_id: id, room_id, lv_room_id, lv_user_id }
    const result = await page.post('app.user/user/get_invite_code', fields)
    if (result.errcode !== 0) return
    liveCode.value = result.data.invite_code ?? ''
    // It decides what the buttons are for.
    if (config.inviteCode === 'use') screenChanged()
  }

  /** The goods do not wait for the anchor's code, but nobody buys before the mall knows it. */
  async function tellWhoLed(): Promise<void> {
    await briefly(codeComing, 1000)
    const code = inviteCode.value
    if (!liveCode.value || toldCode === code) return
    // The page stays as it is, and when this fails the purchase goes on.
    const telling = page.post(config.info.route, config.info.params(id, code))
    await briefly(
      telling.then(({ errcode }) => errcode === 0 && (toldCode = code)),
      1000,
    )
  }

  async function start(): Promise<void> {
    const user = loadUserInfo()
    codeComing = takeLiveCode()
    if (config.inviteCode === 'await') await briefly(codeComing, 1000)
    await load()
    await briefly(user, 500)
    userAwaited.value = true
    if (!reply.value) return
    const { seller_id = 0, type } = reply.value.data
    // Lets the first picture start loading before the requests below.
    await nextTick()
    void countCart()
    findPlace()
    void service.find(seller_id)
    await briefly(Promise.all([findPromotion(seller_id), findComments(), recommend(seller_id, type)]), 1500)
    complete.value = true
  }

  async function findPromotion(seller: Id): Promise<void> {
    const list = JSON.stringify([{ s: seller, p: 0, n: 0 }])
    const result = await page.post('app.coupon/voucher_promote/promote_info', { list })
    if (result.errcode === 0) promotion.value = recordOf(result.data.pm_info?.[seller])
  }

  async function findComments(): Promise<void> {
    const result = await page.post('app.goods/goods/goods_comments', { id })
    if (result.errcode !== 0) return
    const found = result.data.data
    comments.value = { total: toNumber(found?.total), data: listOf(found?.data) }
  }

  async function recommend(seller_id: Id, type: string): Promise<void> {
    const { route, params, most } = config.recommended
    const result = await page.post(route, { seller_id, ignore_id: id, type, ...params })
    const found = result.data as { data?: PagedList<GoodsCard> }
    if (result.errcode === 0 && found.data) recommended.value = recommendedPages(found.data, most)
  }

  /** Something was put into the cart: a count that is still on its way is out of date. */
  function inCart(count: number): void {
    countRequests.drop()
    cartCount.value = count
  }

  async function countCart(): Promise<void> {
    if (!config.bar.includes('cart')) return
    const isLatest = countRequests.begin()
    const result = await page.post('app.order/cart/count', config.cart?.params)
    if (isLatest() && result.errcode === 0) cartCount.value = toNumber(result.data.cart_count)
  }

  async function refreshFavourite(): Promise<void> {
    const isLatest = favouriteRequests.begin()
    const result = await page.post('app.goods/goods/goods_collect_info', { goods_id: id })
    if (isLatest() && result.errcode === 0) {
      favorite.value = isOn(result.data.is_collect)
    }
  }

  async function choosePlace(): Promise<void> {
    const isAwaited = page.followTap()
    const sheet = await deliverTo.chooser()
    if (isAwaited()) overlay.value = sheet
  }

  void start()
  void page.setBasePanel(false)

  onShow(() => {
    visible.value = true
    if (!reply.value) return
    void countCart()
    if (getToken()) void refreshFavourite()
    // Another user has other prices, vouchers and addresses.
    const isAnother = signIn !== getSignIn()
    signIn = getSignIn()
    // The place in use may be that of the former user, until the mall has told who this is.
    if (isAnother) void loadUserInfo().then(findPlace)
    if (config.fresh || isAnother) void load()
  })
  onHide(() => (visible.value = false))

  const shareUrl = computed(() => {
    const invite_code = (getToken() && store.userInfo?.invite_code) || undefined
    return client_url(buildUrl(`/${page.path}`, { id, invite_code }))
  })
  onShareRequest(() => ({
    title: goods.value?.name,
    path: buildUrl(`/${page.path}`, { id, ...config.shareQuery?.(inviteCode.value) }),
    image: goods.value?.image,
  }))

  return {
    id,
    config: config as unknown as DetailConfig,
    t,
    reply,
    goods,
    isPhysical,
    short,
    failure: record.failure,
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
    isVip: computed(isMember),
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
  }
}

export type GoodsDetail = Omit<ReturnType<typeof useGoodsDetail<InfoRoute, string>>, 'buy'>
