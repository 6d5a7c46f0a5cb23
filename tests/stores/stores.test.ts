/*
 * Covers the store pages: a seller's list with the detail and code pages behind it, and the
 * chooser for a pickup store. Most tests turn on timing, namely a position that arrives after the
 * list, or replies that come back late or fail. The located helper starts where the position is
 * already known, while tests about its arrival fake their own and release it by hand. The names in
 * the list, in order, serve as the evidence for sorting and filtering.
 */
import { describe, expect, test, vi } from 'vitest'
import { type Phone, phone } from '@/phone'
import { navigateTo } from '@/runtime/stack'
import { buildUrl } from '@/runtime/url'
import { browserBack, fakePhone, open, startDoubleTap, type OpenOptions, until } from '../kit'

const LIST = '/pages-other/pages/seller/store_list/store_list'
const DETAIL = '/pages-other/pages/seller/store_detail/store_detail'
const CODE = '/pages-other/pages/seller/store_detail/store_qrcode'
const CHOOSER = '/pages-account/pages/community/address_select/address_select'
const SEARCH = 'app.community/community/get_store'
const BINJIANG = { latitude: 30.21, longitude: 120.21 }

/** Opens a page once the app knows that the phone is in Binjiang. */
async function located(path: Parameters<typeof navigateTo>[0], options?: OpenOptions) {
  // The fake must be in place before the app opens, and the page is entered only after the
  // position is stored. Otherwise the list could load without distances and the order of names
  // would depend on timing.
  fakePhone({ position: { locate: async () => ({ ok: true, ...BINJIANG }) } })
  const app = await open('/pages/cart/cart/cart', options)
  await until(() => phone.storage.get('location'))
  navigateTo(path)
  const names = () => [...app.root.querySelectorAll('.paged-list strong')].map((name) => name.textContent)
  return { ...app, names }
}

describe('a seller’s stores', () => {
  test('the nearest is opened on the map, its code saved, and paid', async () => {
    const openInMap = vi.fn<Phone['position']['openInMap']>(async () => ({ ok: true }))
    const saveToAlbum = vi.fn<Phone['files']['saveToAlbum']>(async () => ({ ok: true }))
    fakePhone({ position: { openInMap }, files: { saveToAlbum } })
    // The first save fails and later ones fall back to success, so the same button is tapped twice
    // below.
    saveToAlbum.mockResolvedValueOnce({ ok: false, reason: 'failed' })
    const app = await located(buildUrl(LIST, { seller_id: 11 }))
    await app.see('0.25km')
    expect(app.names()).toEqual(['滨江店', '湖滨店', '黄龙店', '未来城店', '南京东路店'])
    await app.tap('滨江店')
    await app.see('山野运动旗舰店')
    await app.see('09:30开始营业')
    await app.tap('杭州市滨江区江南大道 228 号')
    expect(openInMap.mock.calls).toEqual([
      [{ name: '滨江店', address: '江南大道 228 号', latitude: 30.2084, longitude: 120.2119 }],
    ])
    await app.tap('二维码')
    await app.tap('保存二维码')
    await app.see('保存失败，请重试')
    await app.tap('保存二维码')
    await app.see('保存成功')
    expect(saveToAlbum).toHaveBeenLastCalledWith(expect.stringMatching(/505\.png$/))
    await browserBack()
    await app.onPage(DETAIL.slice(1))
    await app.tap('去付款')
    await app.onPage('pages-account/pages/cash_order/orderpay/cash_order_confirm')
    // The store is the one chosen in the list, 505, not the first of the seller.
    expect(location.search).toBe('?store_id=505&seller_id=11')
  })

  test('opened before the position is known, the list gets its distances with it', async () => {
    // The position stays pending until arrive is called, so the list is surely drawn without
    // distances first.
    let arrive = () => {}
    const arrived = new Promise<void>((resolve) => (arrive = resolve))
    fakePhone({ position: { locate: () => arrived.then(() => ({ ok: true, ...BINJIANG })) } })
    const app = await open(LIST, { query: { seller_id: 11 } })
    await app.see('滨江店')
    arrive()
    await app.see('0.25km')
  })

  test('a search sends no position, and a late reply to an earlier text is dropped', async () => {
    const app = await located(buildUrl(LIST, { seller_id: 11 }))
    await app.see('黄龙店')
    // The reply for 滨 is let go only after 滨江 was typed. It would also match 湖滨店, so a single name
    // at the end shows that it was dropped.
    const release = app.hold('app.seller/seller_store')
    await app.type('搜索门店', '滨')
    await app.type('搜索门店', '滨江')
    await app.see('滨江店')
    release()
    await app.settled()
    expect(app.names()).toEqual(['滨江店'])
    expect(app.sent('app.seller/seller_store').at(-1)).not.toHaveProperty('lat')
    await app.type('搜索门店', '火星')
    await app.see('没有找到门店')
  })

  test('a store with next to no fields shows its street and says that it has no phone', async () => {
    const data = {
      id: 7,
      name: 'Corner',
      address: '1 Lane',
      tel: '',
      closed: '2',
      image: null,
      area_config: [],
    }
    const app = await open(DETAIL, {
      query: { store_id: 7 },
      network: ({ reply }) =>
        void reply('app.seller/seller_store/data', { errcode: 0, message: '', data: { data } }),
    })
    // The record has no coordinates, so the street must be plain text and not a button that opens
    // the map.
    expect((await app.see('1 Lane')).closest('button')).toBeNull()
    await app.see('全天')
    await app.see('否')
    expect(app.find('门店照片')).toBeUndefined()
    await app.tap('电话')
    await app.see('商户电话为空')
  })

  test('a code that is refused says why and offers nothing to save', async () => {
    const app = await open(CODE, { query: { id: 1 } })
    await app.see('门店不存在')
    expect(app.find('保存二维码')).toBeUndefined()
  })
})

describe('the pickup-store chooser', () => {
  test('lists the city’s stores by distance, searches another city and keeps the choice', async () => {
    const app = await located(CHOOSER)
    await app.see('湖滨店')
    expect(app.names()).toEqual(['湖滨店', '武林店', '黄龙店', '文三路店'])
    await app.tap('杭州市')
    await app.tap('上海市')
    // 上海市 names both the province and its city. Waiting until the provinces are gone makes the
    // second tap hit the city.
    await app.gone('浙江省')
    await app.tap('上海市')
    await app.type('请输入取货地址', '南京东路')
    // Typing alone must not search: the four stores stay until the button is tapped. The search
    // then also takes the focus out of the field.
    expect(app.names()).toHaveLength(4)
    await app.tap('搜索')
    expect(document.activeElement).not.toBeInstanceOf(HTMLInputElement)
    await app.see('南京东路店')
    expect(app.names()).toHaveLength(1)
    await app.tap('选择此收货地址')
    await app.onPage('pages/cart/cart/cart')
    expect(phone.storage.text('shop_near_store_id')).toBe('506')
  })

  test('lists the stores again, by distance, when the first position comes', async () => {
    let arrive = () => {}
    const arrived = new Promise<void>((resolve) => (arrive = resolve))
    fakePhone({ position: { locate: () => arrived.then(() => ({ ok: true, ...BINJIANG })) } })
    const app = await open(CHOOSER)
    await app.see('黄龙店')
    expect(app.find(/km$/)).toBeUndefined()
    // The first half of a double tap lands before the list is sorted again, the second half after
    // it. The second must not choose the store that has moved under the finger, so nothing is
    // stored.
    const tapAgain = startDoubleTap((await app.see('黄龙店'))!)
    arrive()
    await app.see(/km$/)
    // That tap was aimed at another store.
    tapAgain(await app.see('选择此收货地址'))
    expect(phone.storage.text('shop_near_store_id')).toBe('')
  })

  test('further pages continue the submitted search, and a failed one is not skipped', async () => {
    const app = await located(CHOOSER)
    await app.see('湖滨店')
    app.answer(SEARCH, (_, form) => {
      // Each page holds one store named after its number, and there are two pages, so Store 2 can
      // appear only once the second page has loaded.
      const page = Number(form.get('page'))
      return { data: { data: [{ id: page, name: `Store ${page}`, address: '' }], last_page: 2 } }
    })
    const release = app.hold(SEARCH)
    await app.type('请输入取货地址', '路')
    await app.tap('搜索')
    await app.type('请输入取货地址', '广场')
    // The first page is already on its way and merely held, so the failure hits the second. Its
    // retry must ask for page 2 again, with 路 as submitted and not 广场, which was only typed.
    app.trouble(SEARCH, 'down')
    release()
    await app.tap(/重试/)
    await app.see('Store 2')
    expect(app.sent(SEARCH).map(({ address, page }) => address! + page)).toEqual(['路1', '路2', '路2'])
  })

  test.each([
    ['refused', { ok: false, reason: 'refused' }],
    ['outside all cities', { ok: true, latitude: 30, longitude: -40 }],
  ] as const)('says when the position is %s, and shows a place that was picked instead', async (_, fix) => {
    fakePhone({
      position: { locate: async () => fix },
      places: { pick: async () => ({ ok: true, name: '星光大道', address: '江南大道 1 号', ...BINJIANG }) },
    })
    const app = await open(CHOOSER)
    await app.see('黄龙店')
    await app.tap('定位失败')
    await app.see('江南大道 1 号')
  })
})
