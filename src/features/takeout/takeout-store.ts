import { computed, onScopeDispose, ref, shallowRef, watch } from 'vue'
import { useRecord } from '@/components/record/record'
import type { SpecChoice } from '@/features/goods/sku-choice'
import { onFirstPosition } from '@/features/places/first-position'
import { storeHours } from '@/features/places/stores'
import type { Id } from '@/records/reply'
import type { TakeoutGoodsRow } from '@/records/takeout'
import { buildUrl } from '@/runtime/url'
import { storedLocation } from '@/shell/location'
import { usePage } from '@/shell/page'
import { idOf, listOf, recordOf, toNumber } from '@/shell/values'
import { useTexts } from '@/texts'
import { type Dish, keyOf, shareCart, type StoreCart } from './store-cart'

export type OpenedStore = ReturnType<typeof useTakeoutStore>

/** Opening hours without their seconds. A kitchen may close at midnight; the same time twice means all day. */
export function hoursOf({ open_time_begin, open_time_end }: Parameters<typeof storeHours>[0]): string {
  const [begin, end] = [open_time_begin, open_time_end].map((time) => time?.replace(/^(\d+:\d\d):00$/, '$1'))
  return storeHours(begin === end ? {} : { open_time_begin: begin, open_time_end: end }, { to: '-' })
}

export function position() {
  const { lat, lng } = storedLocation() ?? {}
  return { lat, lng }
}

/** What the menu, the search and a dish's page have in common; `TakeoutStoreDock` shows its bar and sheets. */
export function useTakeoutStore(sellerId: () => Id) {
  const page = usePage()
  const common = useTexts('common')
  const t = useTexts('to_seller.cart')

  const info = useRecord({
    route: 'app.to_seller/to_seller/seller_info',
    params: () => ({
      from: 'seller_detail',
      seller_id: sellerId(),
      store_id: page.query.store_id,
      ...position(),
    }),
    pick: ({ data }) => recordOf(data),
    quiet: true,
  })
  const vouchers = useRecord({
    route: 'app.to_seller/voucher/voucher_list',
    params: () => ({ seller_id: sellerId() }),
    pick: ({ data }) => listOf(data),
    quiet: true,
  })
  /** A shared link names only the seller. */
  const storeId = computed(() => idOf(page.query.store_id, info.data.value?.store_id))

  /** There once the store is known. */
  const cart = shallowRef<StoreCart>()
  let leave: (() => void) | undefined
  onScopeDispose(() => leave?.())

  async function load(): Promise<void> {
    void vouchers.load()
    void cart.value?.load()
    if (!(await info.load()) || cart.value) return
    const shared = shareCart(sellerId(), storeId.value)
    cart.value = shared.cart
    leave = shared.leave
    void shared.cart.load()
  }

  onFirstPosition(() => (info.data.value || info.loading.value) && load())
  // The reason for a refusal may be that the store has closed meanwhile.
  watch(
    () => cart.value?.failures.value,
    (_now, before) => before !== undefined && page.isTop() && info.load(),
  )

  const sheet = ref<'cart' | 'vouchers' | 'spec'>()
  /** The goods in the specification sheet; `turn` makes each opening start afresh. */
  const wanted = shallowRef<{ goods: TakeoutGoodsRow; turn: number; added?: () => void }>()
  const linesOf = (goods: TakeoutGoodsRow) =>
    cart.value?.lines.value.filter((line) => String(line.goods_id) === String(goods.id)) ?? []

  /** Nothing is added or bought before it is known what the cart holds: it is read again, and the user told why. */
  function readAgainIfUnsure(): boolean {
    const doubt = cart.value?.doubt.value
    if (!doubt) return false
    void cart.value!.sync()
    page.toast(doubt)
    return true
  }

  async function change(dish: Dish, by: number): Promise<boolean> {
    // Before the cart has been read once, nothing can have been lost.
    if (cart.value?.loaded.value && readAgainIfUnsure()) return false
    const held = cart.value?.lines.value.find((line) => keyOf(line) === keyOf(dish))?.num ?? 0
    if (by < 0 || held + by <= toNumber(dish.quantity)) return cart.value?.change(dish, by) ?? false
    page.toast(common.base.out_of_stock)
    return false
  }

  async function addSku(goods: TakeoutGoodsRow, spec: string | undefined, num: number, spec_name = '') {
    const sku = listOf(goods.spec_goods).find((row) => row.spec === spec)
    if (!sku?.spec) return void page.toast(t.not_for_sale)
    const { price, origin_price, quantity } = sku
    const { id: goods_id, name, image } = goods
    return change({ goods_id, name, image, spec: sku.spec, spec_name, price, origin_price, quantity }, num)
  }

  /** Opens the specification sheet; `added` runs once the mall has accepted the choice. */
  function choose(goods: TakeoutGoodsRow, added?: () => void): void {
    wanted.value = { goods, turn: (wanted.value?.turn ?? 0) + 1, added }
    sheet.value = 'spec'
  }

  return {
    sellerId,
    storeId,
    info,
    vouchers,
    cart,
    sheet,
    wanted,
    load,
    readAgainIfUnsure,
    change,
    choose,
    async confirm({ spec, num, spec_arr }: SpecChoice): Promise<void> {
      const { goods, added } = wanted.value!
      if (await addSku(goods, spec, num, spec_arr.map(({ name }) => name).join(' '))) added?.()
    },
    countOf(goods: TakeoutGoodsRow): number {
      if (!cart.value?.loaded.value) return toNumber(goods.cart_num) + linesOf(goods).reduce(addNum, 0)
      return linesOf(goods).reduce(addNum, 0)
    },
    /** One more; goods with several SKUs ask which. */
    add(goods: TakeoutGoodsRow): void {
      if (hasChoices(goods)) choose(goods)
      else void addSku(goods, listOf(goods.spec_goods)[0]?.spec, 1)
    },
    /** One less; with several SKUs in the cart, its list opens to choose which. */
    subtract(goods: TakeoutGoodsRow): void {
      const [line, ...others] = linesOf(goods)
      if (others.length) sheet.value = 'cart'
      else if (line) void change(line, -1)
    },
    openGoods: ({ id }: TakeoutGoodsRow) =>
      page.navigateTo(
        buildUrl('/takeout/pages/to_goods/goods_detail/goods_detail', { id, store_id: storeId.value }),
      ),
  }
}

const addNum = (total: number, line: { num: number }) => total + line.num

export const hasChoices = (goods: TakeoutGoodsRow): boolean => listOf(goods.spec_goods).length > 1
