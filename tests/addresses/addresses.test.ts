/*
 * Drives the address pages as a shopper would, from the list, the form and the map to takeout
 * addresses, prizes and the goods page that names an address. The page tests tap and type by
 * visible words, then compare what is shown with the forms that were sent and with the mall's own
 * address book. openMall links the two sides by keeping the mall that open hands to its hook.
 * Replies are held, refused or lost to fix the order of events, and what the phone will answer
 * must be set before the tap that asks for it. A table without pages checks isSamePlace, the text
 * comparison.
 */
import { nextTick } from 'vue'
import { describe, expect, test } from 'vitest'
import type { MallApp } from '@mall/app'
import { refuse } from '@mall/core/mall'
import { isSamePlace } from '@/features/places/same-place'
import { type Answer, MAP_POINT, OWN_POSITION, phone, type Place, type Point } from '@/phone'
import { fakePhone, LIN, open, until } from '../kit'

const BOOK = 'pages-account/pages/account/consignee/consignee_list'
const EDITOR = 'pages-account/pages/account/consignee/consignee_detail'
const CONFIRM = 'pages-account/pages/orderpay/orderpay/order_confirm'
const HOME = 'pages/index/home/home'

const NAME = '请填写收货人姓名'
const PHONE = '请填写收货人手机号码'
const AREA = '请选择省市区县、乡镇等'
const STREET = '请填写街道、楼牌号等'

/**
 * Opens a page and returns the kit's app with a view into the mall. The caller's options may
 * replace signedIn, but its mall hook is wrapped rather than replaced: it runs after the mall has
 * been stored, which book() depends on.
 */
async function openMall(path: string, options: Parameters<typeof open>[1] = {}) {
  let shop!: MallApp
  const app = await open(`/${path}`, {
    signedIn: true,
    ...options,
    mall: (mall) => {
      shop = mall
      options.mall?.(mall)
    },
  })
  // The one before may still be fading away.
  const toast = () => [...app.root.querySelectorAll('.toast')].at(-1)?.textContent?.trim()
  // Toasts say the same as the fields that they are about.
  const field = (placeholder: string) =>
    app.root.querySelector<HTMLInputElement>(`[data-page="${EDITOR}"] [placeholder="${placeholder}"]`)
  return {
    ...app,
    // Asks the mall at every call, so a test sees a saved change by calling it again.
    book: () => shop.subjects.addresses.of(LIN),
    told: (text: string) => until(() => toast() === text),
    // Takes the place of the kit's own sent, which the takeout tests below use with full routes.
    // Here the end of a route is enough, and the forms come in the order of the requests, to be
    // read with get().
    sent: (route: string) => app.asked.filter((one) => one.route.endsWith(route)).map((one) => one.form),
    // Gives undefined while the form is not there and an empty string while it is not filled, so
    // waiting for any value waits for a loaded address.
    value: (placeholder: string) => field(placeholder)?.value,
    async type(placeholder: string, text: string): Promise<void> {
      const input = await until(() => field(placeholder))
      input.value = text
      // Setting value from a script fires no event, so the input event has to be sent by hand for
      // the page to notice the text.
      input.dispatchEvent(new Event('input', { bubbles: true }))
      await nextTick()
    },
  }
}

type App = Awaited<ReturnType<typeof openMall>>

/** A tap anywhere on the row opens the list. */
async function chooseArea(app: App, ...names: string[]): Promise<void> {
  await app.tap(app.root.querySelector<HTMLElement>('.form-row:has(.area) label')!)
  // The names go from the province down, as a lower level can be tapped only once it is offered.
  for (const name of names) await app.tap(name)
  // The field shows the levels without gaps: 浙江省, 杭州市 and 西湖区 are awaited as 浙江省杭州市西湖区.
  await app.see(names.join(''))
}

async function fillIn(app: App): Promise<void> {
  await app.type(NAME, '周野')
  await app.type(PHONE, '139 1234 5678')
  await chooseArea(app, '浙江省', '杭州市', '西湖区')
  await app.type(STREET, '龙井路 1 号')
}

/**
 * Settles what the phone answers to the next pick. A test that gives words alone gets the point
 * 30.26, 120.13, which the table of points below expects back.
 */
function pickPlace(place: Partial<Place>): void {
  const answer = { ok: true, name: '', address: '', latitude: 30.26, longitude: 120.13, ...place } as const
  fakePhone({ places: { pick: async () => answer } })
}

async function pickHere(app: App): Promise<void> {
  pickPlace({ name: '黄龙体育中心', address: '浙江省杭州市西湖区天目山路 7 号' })
  await app.tap('定位')
  await until(() => app.value(STREET) === '黄龙体育中心')
  // The street is filled from the phone's answer, but the area takes a request to the mall.
  // Without this wait a later step could run before the area is there.
  await app.settled()
}

test.each([false, true])(
  'an order goes where its shopper points, also to an address made on the way; a foreign mall: %s',
  async (foreign) => {
    const app = await openMall('pages/cart/cart/cart', { foreign })
    const goods = '海南贵妃芒 净重 5 斤 现摘现发'
    await app.see(goods)
    await app.tap(app.root.querySelector<HTMLElement>(`[role=checkbox][aria-label="${goods}"]`)!)
    // The button counts the ticked goods, so waiting for (1) also waits for the tick to take
    // effect.
    await app.tap(/\(1\)/)
    await app.onPage(CONFIRM)
    await app.tap(/文三路 398 号/)

    await app.onPage(BOOK)
    await app.see('该地区暂不支持配送')
    await app.tap(/^海南省.*迎宾路/)
    // The list is already open, so onPage alone would pass at once. Letting everything settle
    // first shows that the tap on an address without delivery really led nowhere.
    await app.settled()
    await app.onPage(BOOK)

    await app.tap('+ 新建地址')
    await app.onPage(EDITOR)
    await fillIn(app)
    await app.tap('保存')
    await app.onPage(BOOK)
    await app.tap(/^浙江省.*龙井路/)
    await app.onPage(CONFIRM)
    await app.see('浙江省杭州市西湖区龙井路 1 号')
    // The choice belongs to this order and must not stay behind in the phone's storage.
    expect(phone.storage.get('consignee_id')).toBeUndefined()
    // Totals are counted more than once, and earlier requests may carry another address. The one
    // that matters is found by the new street.
    const counted = await until(() =>
      app.sent('count_buy_total').find((form) => form.get('user_consignee')!.includes('龙井路 1 号')),
    )
    // The address travels as JSON text inside one form field, so it is parsed before it is
    // compared.
    expect(JSON.parse(counted.get('user_consignee')!)).toMatchObject({ consignee: '周野' })
  },
)

test('the address book is for looking at when nobody asks for an address', async () => {
  const app = await openMall(BOOK)
  await app.see('默认')
  // Remarks about delivery belong to picking for an order, and here nothing is being picked.
  expect(app.find(/不支持配送/)).toBeUndefined()
  await app.tap(/^浙江省.*万塘路/)
  await app.settled()
  await app.onPage(BOOK)
})

describe('the form', () => {
  test('names what is missing one by one, saves once, and keeps what was typed until the mall has it', async () => {
    const app = await openMall(EDITOR, { query: { type: 'add' } })
    // The pairs stand in the order in which the form complains. Each text is at once the
    // placeholder of the field and the toast about it, so one string checks both.
    const steps = [
      [NAME, () => app.type(NAME, '周野')],
      [PHONE, () => app.type(PHONE, '139 1234 5678')],
      [AREA, () => chooseArea(app, '浙江省', '杭州市', '西湖区')],
      [STREET, () => app.type(STREET, '龙井路 1 号')],
    ] as const
    for (const [missing, fill] of steps) {
      await app.tap('保存')
      await app.told(missing)
      const { activeElement } = document
      // The form also moves the focus to what is missing. The area has no placeholder, so its
      // visible text is compared instead.
      expect(activeElement?.getAttribute('placeholder') ?? activeElement?.textContent).toBe(missing)
      await fill()
    }
    // Four taps on save with something missing must not have caused a single request.
    expect(app.sent('consignee_save')).toEqual([])

    const before = app.book().length
    for (const [trouble, words] of [
      ['refused', 'refused for a test'],
      ['down', '网络连接失败，请检查后重试'],
    ] as const) {
      // Each trouble meets one save and is then used up, which is why the save after the loop goes
      // through. Both times the typed words must survive.
      app.trouble('app.user/consignee/consignee_save', trouble)
      await app.tap('保存')
      await app.told(words)
      expect([app.value(NAME), app.value(STREET)]).toEqual(['周野', '龙井路 1 号'])
    }
    // The held reply keeps the first save unfinished while the second tap comes. The book may then
    // grow by one address only.
    const release = app.hold('app.user/consignee/consignee_save')
    await app.tap('保存')
    await app.tap('保存')
    release()
    // The form was opened as the first page, so there is no list to go back to and it ends at
    // home.
    await app.onPage(HOME)
    expect(app.book()).toHaveLength(before + 1)
    // The spaces of 139 1234 5678 are gone in what is sent. No place was picked on the map, so
    // both coordinates go as 0, and a new address has the id 0.
    expect(Object.fromEntries(app.sent('consignee_save').at(-1)!)).toMatchObject({
      consignee_id: '0',
      country_id: '1',
      province_id: '330000',
      cityid: '330100',
      region_id: '330106',
      consignee: '周野',
      mobile: '13912345678',
      address: '龙井路 1 号',
      code: '',
      lng: '0',
      lat: '0',
      is_default: '0',
    })
  })

  test('a back press asks before typed words go', async () => {
    const app = await openMall(EDITOR)
    await app.type(NAME, '周野')
    await app.tap('返回')
    await app.see('填写的内容还没有保存，确定离开吗？')
    // Cancelling must keep both the form and the words; only the confirmed second try leaves.
    await app.tap('取消')
    expect(app.value(NAME)).toBe('周野')
    await app.tap('返回')
    await app.tap('确定')
    await app.onPage(HOME)
  })

  test('a back press leaves at once what nobody has changed', async () => {
    const app = await openMall(BOOK)
    await app.tap(/^编辑地址: .*万塘路/)
    // The form has to be loaded before the back press. Filling it from the mall must not count as
    // a change by the shopper, or the question would come up here as well.
    await until(() => app.value(NAME))
    await app.tap('返回')
    await app.onPage(BOOK)
  })

  test.each([
    ['finds it changed in the list', undefined, /龙井路 1 号/],
    ['hears that it was refused', { errcode: 1, message: '地址无效' }, '地址无效'],
  ])('who leaves while an address is being saved %s', async (_, refusal, seen) => {
    const app = await openMall(BOOK)
    await app.tap(/^编辑地址: .*万塘路/)
    await until(() => app.value(STREET))
    await app.type(STREET, '龙井路 1 号')
    const release = app.hold('app.user/consignee/consignee_save')
    if (refusal) app.reply('app.user/consignee/consignee_save', refusal)
    await app.tap('保存')
    // The street was changed, yet no question may come up, because the words are already on their
    // way to the mall.
    await app.tap('返回')
    await app.onPage(BOOK)
    // The list comes to rest before the release, so the outcome arrives while the shopper is
    // already looking at another page.
    await app.settled()
    release()
    await app.see(seen)
  })

  test('an address that is there keeps all that was not changed', async () => {
    const app = await openMall(BOOK)
    const old = app.book().find((address) => address.street.startsWith('万塘路'))!
    app.trouble('app.user/consignee/consignee_data', 'down')
    await app.tap(/^编辑地址: .*万塘路/)
    // An empty form here would write over the address.
    await app.see('网络连接失败，请检查后重试')
    // As long as the address could not be loaded, there must be no button that would save.
    expect(app.find('保存')).toBeUndefined()
    await app.tap('重试')
    await until(() => app.value(NAME) === old.name)
    await app.see('编辑地址')
    await app.type(NAME, '林小满（公司）')
    await app.tap(app.root.querySelector<HTMLElement>('[role=switch]')!)
    await app.tap('保存')
    await app.onPage(BOOK)
    await app.see('林小满（公司）')
    // The comparison covers the whole record, so its point, place, door and kind must come through
    // the form unharmed. The address was second in the book and moves to the head as the new
    // default.
    expect(app.book()[0]).toEqual({ ...old, name: '林小满（公司）', isDefault: true })
  })

  // The rows give the typed street, the chosen region and whether the point survives. Another
  // house number or another region means another place, while going from room 1203 to 1204 stays
  // in the same building.
  test.each([
    ['its text', '万塘路 20 号 B 座 1203', '西湖区', false],
    ['its area', '万塘路 18 号黄龙时代广场 B 座 1203', '滨江区', false],
    ['the door', '万塘路 18 号黄龙时代广场 B 座 1204', '西湖区', true],
  ])('a takeout address shows its door, and keeps it once when %s changes', async (_, ...change) => {
    const [street, region, isPlaced] = change
    const app = await openMall(BOOK)
    const { lng } = app.book()[1]!
    await app.tap(/^编辑地址: .*万塘路/)
    // The form shows the door, 1203, at the end of the street, although the mall stores it apart.
    await until(() => app.value(STREET) === '万塘路 18 号黄龙时代广场 B 座 1203')
    await app.type(STREET, street)
    // The picker opens with the province and city of the address in place, so one tap on a region
    // completes the choice.
    await app.tap(app.root.querySelector<HTMLElement>('.area')!)
    await app.tap(region)
    await app.tap('保存')
    await app.onPage(BOOK)
    await app.see(`浙江省杭州市${region}${street}`)
    const point = isPlaced ? { lng } : { lng: 0, lat: 0 }
    // The saved street now contains the door, so the separate fields must be empty; otherwise 1203
    // would be shown twice.
    expect(app.book()[1]).toMatchObject({ street, place: '', door: '', sex: 2, kind: 2, ...point })
  })

  // Each row changes the same stored address in its own way. A row without a point expects the
  // stored one to stay, and zeros mean that the address has no point any more.
  test.each<[string, (app: App) => Promise<void>, { lng: number; lat: number }?]>([
    [
      'stays when words are added to its text',
      (app) => app.type(STREET, `${app.value(STREET)} 门铃坏了请敲门`),
    ],
    ['is gone after its text was changed', (app) => app.type(STREET, '建国路 1 号'), { lng: 0, lat: 0 }],
    [
      'is gone after its area was changed',
      async (app) => {
        await app.tap(app.root.querySelector<HTMLElement>('.area')!)
        await app.tap('滨江区')
      },
      { lng: 0, lat: 0 },
    ],
    [
      'is the one that was picked anew, also when its words were completed',
      async (app) => {
        await pickHere(app)
        // The longer text still begins with the picked name, so the picked point stays and not the
        // one stored before.
        await app.type(STREET, '黄龙体育中心 2 号门')
      },
      { lng: 120.13, lat: 30.26 },
    ],
    [
      'is gone when another house was typed over a place that was picked anew',
      async (app) => {
        pickPlace({ name: '浙大路 38 号', address: '浙江省杭州市西湖区浙大路 38 号' })
        await app.tap('定位')
        await until(() => app.value(STREET) === '浙大路 38 号')
        await app.settled()
        // Two steps, because each alone looks harmless: 浙大路 is part of 浙大路 38 号, and 浙大路 99 号
        // contains 浙大路. The text has to be compared with what was picked, where 99 differs from
        // 38, and not with what stood there a moment ago.
        await app.type(STREET, '浙大路')
        await app.type(STREET, '浙大路 99 号')
      },
      { lng: 0, lat: 0 },
    ],
    [
      'is gone when another area was chosen before that of the place was known',
      async (app) => {
        // The reply that names the area of the place is kept back, so the shopper's choice comes
        // first. The late reply must neither replace that choice nor leave the point of a place in
        // Shanghai on an address in Hangzhou.
        const release = app.hold('app.user/consignee/compare_address')
        pickPlace({ name: '人民广场', address: '上海市黄浦区' })
        await app.tap('定位')
        await app.tap('正在定位')
        for (const name of ['浙江省', '杭州市', '滨江区']) await app.tap(name)
        release()
        await app.settled()
      },
      { lng: 0, lat: 0 },
    ],
    [
      'is gone when another area was chosen for a place that was picked anew',
      async (app) => {
        await pickHere(app)
        await app.tap(app.root.querySelector<HTMLElement>('.area')!)
        await app.tap('滨江区')
      },
      { lng: 0, lat: 0 },
    ],
  ])('the point of an address %s', async (_, change, point) => {
    const app = await openMall(BOOK)
    const { id, lng, lat } = app.book().find(({ street }) => street.startsWith('文三路'))!
    // With a point of zero the rows that expect it to be gone would pass without proving anything.
    expect(lng).toBeGreaterThan(0)
    await app.tap(/^编辑地址: .*文三路/)
    await until(() => app.value(STREET))
    await change(app)
    await app.tap('保存')
    await app.onPage(BOOK)
    expect(app.book().find((address) => address.id === id)).toMatchObject(point ?? { lng, lat })
  })

  // Decides whether an address keeps its point when its text is edited. One text must hold the
  // other whole, apart from spaces, commas and the names of the area: 文三路398号 is found in 文三路 398
  // 号枫华苑 5 幢 602. A cut through a number or a name does not count, so 文三路 1 is not in 文三路 12, nor
  // 大街12号 in 南大街12号. Sharing only a part, such as the same room in another street, is not enough
  // either.
  test.each<[before: string, now: string, same: boolean]>([
    // One holds the other whole.
    ['文三路398号', '文三路 398 号枫华苑 5 幢 602', true],
    ['文三路398号枫华苑5幢602', '文三路 398 号', true],
    ['枫华苑5幢602', '文三路398号枫华苑5幢602', true],
    ['文三路 398 号枫华苑 5 幢 602', '文三路 398 号枫华苑 5 幢 602 门铃坏了', true],
    ['文三路 12', '文三路 12 后门', true],
    ['中心大厦 3 室', '中心大厦 3 室', true],
    ['黄龙体育中心', '黄龙体育中心南门', true],
    ['Jianguo Road 8', 'Jianguo Road 8, 2nd floor', true],
    ['Fenghua Garden, Building 5', 'ROOM 602， Fenghua Garden Building 5', true],
    // The names of the area have a field of their own.
    ['浙江省杭州市西湖区北山街', '北山街12号', true],
    ['北山街 12 号', '杭州市西湖区北山街', true],
    ['杭州市西湖区文三路398号', '文三路398号', true],
    ['杭州市西湖区文三路90号', '杭州市西湖区文一路5号', false],
    ['Zhejiang Hangzhou West Lake Beishan Street', 'Beishan Street 12', true],
    ['Zhejiang Hangzhou West Lake Beishan Street', 'Hangzhou Street 12', false],
    // Another street, number or place.
    ['', '文三路 90 号', false],
    ['浙江省杭州市西湖区', '文三路 398 号', false],
    ['文三路 398 号', '西湖区', false],
    ['文三路90号', '文三路12号', false],
    ['文三路 1', '文三路 12', false],
    ['文三路39', '文三路398号', false],
    ['浙大路38号', '浙大路99号', false],
    ['中山北路1200号3楼', '中山北路12号3楼', false],
    ['15弄3号401', '115弄3号401', false],
    ['人民路 5 号', '新人民路 5 号', false],
    ['南大街12号', '大街12号', false],
    ['下沙 2 号大街 12 号', '下沙 2 号大街 99 号', false],
    ['地铁2号线文新站C口便利店', '地铁2号线古翠路站A口便利店', false],
    ['西溪大厦 301 ABC公司', '黄龙大厦 301 ABC公司', false],
    ['1号楼 文三路398号', '1号楼 学院路77号', false],
    ['5 幢 602 文三路', '5 幢 602 学院路', false],
    ['Room 501, Building 3, 88 Jianguo Road', 'Room 502, Building 3, 88 Jianguo Road', false],
    ['Room 201 Building 5, 398 Wensan Road', 'Room 201 Building 5, 99 Jianguo Road', false],
    ['Room 602 Building 5, Fenghua Garden', 'Room 602 Building 5, Liangzhu Garden', false],
    ['No. 5 Lane 398, Wensan Road', 'No. 5 Lane 398, Xueyuan Road', false],
    ['3 Floor, 398 Wensan Rd', '3 Floor, 100 Hefang Street', false],
    ['Flat 3, 12 Market Street', 'Flat 3, 12 Mill Road', false],
    ['2nd floor 88 Jianguo Road', '2nd floor 99 Jianguo Road', false],
    ['#88 Jianguo Road', '#99 Jianguo Road', false],
    ['88 Lake Road', '88 West Lake Road', false],
    ['Lake Road', '88 West Lake Road', false],
    // Nor is another room told from another house.
    ['文三路 398 号枫华苑 5 幢 602', '文三路 398 号枫华苑 6 幢 1 单元 603 门铃坏了', false],
    ['中山北路1200号三楼（放门口）', '中山北路 1200 号四楼', false],
    ['文三路 398 号枫华苑 5-602', '文三路 398 号枫华苑 5-603', false],
    ['枫华苑 5 幢 602', '枫华苑 5 幢 603', false],
    ['西溪大厦 A 座 302', '西溪大厦 A 座 303', false],
    ['88 Jianguo Road, Floor 3', '88 Jianguo Road, Floor 4. Please ring', false],
    ['88 Jianguo Road, 3rd Floor, #301', '88 Jianguo Road, 4th Floor, #401', false],
    ['398 Wensan Rd, Building 3', '398 wensan rd，Building 4', false],
  ])('%j, changed to %j, is the same place: %j', (before, now, same) => {
    // The area is given in the script of the row, so that its names can be recognised in the text
    // and left out of the comparison.
    const area = /\p{Script=Han}/u.test(before + now) ? '浙江省杭州市西湖区' : 'Zhejiang Hangzhou West Lake'
    // The new text comes first in the call, whereas the table lists the old one first.
    expect(isSamePlace(now, before, area)).toBe(same)
  })

  test('deleting asks first, and can be tried again', async () => {
    const app = await openMall(BOOK)
    const { id } = app.book()[0]!
    await app.tap(/^编辑地址: .*文三路/)
    await app.tap('删除地址')
    await app.see('是否确认删除该地址')
    await app.tap('取消')
    expect(app.sent('consignee_del')).toEqual([])
    app.trouble('app.user/consignee/consignee_del', 'refused')
    // The first round is refused and the second succeeds. The form must stay open after the
    // refusal, or there would be nothing left to tap.
    for (const words of ['refused for a test', '删除成功']) {
      await app.tap('删除地址')
      await app.tap('确定')
      await app.told(words)
    }
    await app.onPage(BOOK)
    await app.gone(/文三路/)
    // The row leaving the page is not enough; the id has to be gone from the mall's book, too.
    expect(app.book().map((address) => address.id)).not.toContain(id)
  })

  // An empty or null code turns into 86 where global is set and stays empty elsewhere. A stored
  // 852 goes back unchanged in both cases.
  test.each([
    { global: true, stored: '', sent: '86' },
    { global: true, stored: null, sent: '86' },
    { global: true, stored: '852', sent: '852' },
    { global: false, stored: '852', sent: '852' },
    { global: false, stored: '', sent: '' },
  ])(
    'with global $global the stored dialling code $stored is saved as $sent',
    async ({ global, stored, sent }) => {
      const app = await openMall(EDITOR, {
        query: { type: 'edit', id: 7 },
        network(network) {
          network.answer('app.util/init', (data) => ({ ...data, global }))
          network.answer('app.user/consignee/consignee_data', {
            data: {
              id: '7',
              consignee: '周野',
              mobile: '+86 139',
              code: stored,
              province_id: '440000',
              city_id: '441900',
              region_id: null,
              region: null,
              area: '广东省东莞市',
              address: '鸿福路 1 号',
              lng: null,
              lat: '',
              is_default: '0',
            },
          })
        },
      })
      // The city has no regions: region and region_id are null, and the area still has to show
      // province and city.
      await app.see('广东省东莞市')
      if (global) await app.see(`+${sent}`)
      // The stored number is shown as it is, with its prefix, and not split up.
      expect(app.value(PHONE)).toBe('+86 139')
      // A landline with an extension is sent just as it was typed, unlike the mobile number above,
      // which loses its spaces.
      await app.type(PHONE, '0769-2283 1234 转 8')
      await app.tap('保存')
      // What the mall stored as null or as empty text goes back as 0, for the region as for both
      // coordinates.
      expect(Object.fromEntries(await until(() => app.sent('consignee_save')[0]))).toMatchObject({
        code: sent,
        mobile: '0769-2283 1234 转 8',
        region_id: '0',
        lng: '0',
        lat: '0',
        is_default: '0',
      })
    },
  )

  test('malls that sell abroad get a dialling code', async () => {
    const app = await openMall(EDITOR, {
      mall: ({ mall }) =>
        mall.override('app.util/init', () => ({ auth_token_name: 'token', global: true }) as never),
    })
    await app.see('+86')
    await fillIn(app)
    await app.tap('保存')
    await until(() => app.sent('consignee_save')[0]?.get('code') === '86')
  })
})

describe('a place on the map', () => {
  const ADDRESS = '浙江省杭州市西湖区天目山路 7 号'
  // The rows give the picked place and the street and area that must follow. MAP_POINT and
  // OWN_POSITION are no names of a place, so the street takes the address instead.
  test.each([
    ['by its name', { name: '黄龙体育中心', address: ADDRESS }, '黄龙体育中心', '浙江省杭州市西湖区'],
    ['without a name', { name: MAP_POINT, address: ADDRESS }, ADDRESS, '浙江省杭州市西湖区'],
    ['around oneself', { name: OWN_POSITION, address: ADDRESS }, ADDRESS, '浙江省杭州市西湖区'],
    ['in a city without regions', { name: '湖心', address: '吉林省长春市' }, '湖心', '吉林省长春市'],
    ['at sea', { name: '孤岛', latitude: 25, longitude: 150 }, '孤岛', AREA],
  ])('%s', async (_, place, street, area) => {
    const app = await openMall(EDITOR)
    // The form is filled beforehand, so the pick has to replace what is there. At sea no area is
    // found, and the field must return to its placeholder instead of keeping 西湖区.
    await fillIn(app)
    pickPlace(place)
    await app.tap('定位')
    await until(() => app.value(STREET) === street)
    await app.see(area)
  })

  test('never leaves the area of another place, whatever the network does', async () => {
    const app = await openMall(EDITOR)
    await fillIn(app)
    pickPlace({ name: '人民广场', address: '上海市黄浦区' })
    app.trouble('app.user/consignee/compare_address', 'down')
    await app.tap('定位')
    await app.told('网络连接失败，请检查后重试')
    // The lost lookup has emptied the area, which the complaint about it proves. Keeping the old
    // one would join a street in Shanghai to a region of Hangzhou.
    await app.tap('保存')
    await app.told(AREA)

    const release = app.hold('app.user/consignee/compare_address')
    await app.tap('定位')
    await app.tap('正在定位')
    // An area chosen by hand while the lookup is still running wins over the reply that comes
    // later.
    for (const name of ['江苏省', '南京市', '玄武区']) await app.tap(name)
    release()
    await app.settled()
    await app.see('江苏省南京市玄武区')
  })
})

test('a takeout address is saved with the area of its place, asked for anew where the request was lost', async () => {
  const [AREA_OF, SAVE] = ['app.user/consignee/compare_address', 'app.user/consignee/consignee_save'] as const
  pickPlace({ name: '黄龙体育中心', address: '浙江省杭州市西湖区天目山路 7 号' })
  const app = await open('/takeout/pages/to_account/consignee/consignee_detail', { signedIn: true })
  // The lookup fails twice, once after the pick and once when saving asks for it again. Only the
  // third request brings the region.
  app.trouble(AREA_OF, 'lost')
  await app.tap('选择收货地址')
  await app.see('网络连接失败，请检查后重试')
  await app.type('姓名', '小林')
  await app.type('手机号', '13900139000')
  await app.type('例：5号楼203室', '8 楼')
  app.trouble(AREA_OF, 'down')
  await app.tap('保存并使用')
  await app.settled()
  // Without its area the address must not be sent at all.
  expect(app.sent(SAVE)).toEqual([])
  await app.tap('保存并使用')
  // The second tap may not save a second address: the list compared below has exactly one entry.
  await app.tap('保存并使用')
  await app.onPage(HOME)
  expect(app.sent(SAVE)).toMatchObject([{ region_id: '330106' }])
})

describe('the place picker', () => {
  const SEARCH = 'app.city/city/get_city_near_location'
  // Inside this block NAME is a route and hides the placeholder of the same name above.
  const NAME = 'app.city/city/get_city_info_by_latlng'
  const HERE = { ok: true, latitude: 30.2577, longitude: 120.1432 } as const

  // Opens the form of a takeout address and from there the picker. The answer to the question for
  // a position is settled before the page opens, so an early request gets it, too.
  async function openPicker(fix: Answer<Point>, options?: Parameters<typeof open>[1]) {
    fakePhone({ position: { locate: async () => fix } })
    const app = await open('/takeout/pages/to_account/consignee/consignee_detail', {
      signedIn: true,
      ...options,
    })
    await app.settled()
    await app.tap('选择收货地址')
    return app
  }

  test.each([
    ['the sample mall', false],
    ['a foreign mall', true],
  ])('finds an address in another city of %s for a phone that gives no position', async (_, foreign) => {
    const app = await openPicker({ ok: false, reason: 'refused' }, { foreign })
    await app.see('黄龙体育中心')
    expect(Boolean(app.root.querySelector('.phone-map'))).toBe(!foreign)
    await app.see('无法获取您的位置')
    await app.tap('杭州市')
    await app.type('搜索城市', 'shanghai')
    // Waiting until another city has left the list makes sure that the search has taken effect
    // before the tap.
    await app.gone('北京市')
    await app.tap('上海市')
    await app.type('搜索地点', '世纪')
    await app.tap('陆家嘴')
    await app.tap('使用此位置')
    await app.type('姓名', '小林')
    await app.type('手机号', '13900139000')
    await app.type('例：5号楼203室', '8 楼')
    await app.settled()
    await app.tap('保存并使用')
    await until(() => app.sent('app.user/consignee/consignee_save').length)
    // The name of the place and its full address are sent apart, and city and point must be those
    // of the place found in Shanghai, not those of Hangzhou, where the picker began.
    expect(app.sent('app.user/consignee/consignee_save')).toMatchObject([
      { location_address: '陆家嘴', address: '上海市浦东新区世纪大道1号', cityid: '310100', lat: '31.2363' },
    ])
  })

  test('begins at the place that the app works with when the phone gives none', async () => {
    const app = await openPicker({ ok: false, reason: 'failed' })
    await app.tap('关闭')
    // The place is stored between two openings of the picker, so the second opening has to read
    // the storage afresh.
    phone.storage.set('location', { city_id: 310100, city_name: '上海市', lat: '31.2363', lng: '121.5053' })
    await app.tap('选择收货地址')
    await app.tap('使用此位置')
    await app.see('上海市浦东新区世纪大道1号')
  })

  // The list may be an object with keys or an array, and the whole reply may be an empty array. A
  // place without an address is still offered, but one without coordinates is left out, since it
  // gives no point to use.
  test.each([
    ['by key', { list: { 1: { title: '东门', address: '东街', lat: '30.5', lng: '120.1' } } }, '东门'],
    ['without an address', { list: [{ title: '东门', lat: 30.5, lng: 120.1 }] }, '东门'],
    ['without coordinates', { list: [{ title: '东门', address: '东街', lat: '', lng: null }] }, undefined],
    ['as an empty list', [], undefined],
  ])('reads places that come %s', async (_, data, name) => {
    const app = await openPicker(HERE, { network: ({ answer }) => void answer(SEARCH, data) })
    await app.see('我的位置')
    await app.type('搜索地点', '门')
    if (!name) return void (await app.see('没有找到相关地点'))
    await app.tap(name)
    await app.tap('使用此位置')
    await app.see(name)
  })

  test('says why a point cannot be taken, and still finds others', async () => {
    // The refusal sits inside a reply that arrived normally, so its message has to be read from
    // city_info.
    const data = { city_info: { status: '1', message: '该地区暂未开通服务' }, area: [] }
    const app = await openPicker(HERE, { network: ({ answer }) => void answer(NAME, data) })
    const use = await app.see('使用此位置')
    await app.see('输入小区、写字楼、学校等名称搜索')
    await app.see('该地区暂未开通服务')
    expect(use).toHaveProperty('disabled', true)
    await app.type('搜索地点', '断桥')
    await app.tap('西湖断桥')
    // The same button is looked at before and after: it must come back to life once a place that
    // can be used is chosen.
    expect(use).toHaveProperty('disabled', false)
  })

  test('offers another try when the mall does not answer', async () => {
    const app = await openPicker(HERE)
    // The first search has to be over, or it would use up the trouble meant for the typed one.
    await app.see('黄龙体育中心')
    app.trouble(SEARCH, 'down')
    await app.type('搜索地点', '断桥')
    await app.tap('重试')
    await app.see('西湖断桥')
  })

  test('takes the name of a city for a point that has no address', async () => {
    // Without an area in city_info there is no address to show, so the name of the city beside it
    // takes its place.
    const data = {
      city_info: { status: 0, area: null },
      area: { id: '330100', name: '杭州市', region_id: 0 },
    }
    const app = await openPicker(HERE, { network: ({ answer }) => void answer(NAME, data) })
    await app.tap('使用此位置')
    await app.see('杭州市')
  })
})

describe('a prize goes to an address for good', () => {
  test.each([
    ['score_draw', 'score/pages/score_account/score_draw/prize'],
    ['score_prize', HOME],
  ])('%s', async (from, next) => {
    const told: unknown[] = []
    const app = await openMall(BOOK, {
      query: { from, prize_id: 7 },
      network: ({ answer }) =>
        answer('app.user/consignee/consignee_list', ({ data }) => {
          // Every listed address loses its street text, to see that the record goes back to the
          // mall with its null.
          for (const address of data) address.street = null
        }),
      mall: ({ mall }) =>
        mall.override('app.score_draw/score_draw/prize_consignee', (call) => {
          // push returns the new length, so the first request is refused and the second accepted,
          // and both are recorded.
          if (told.push(call.record('user_consignee')) === 1) refuse('奖品已发出', 'The prize is on its way')
          return {}
        }),
    })
    await app.tap(/^浙江省.*万塘路/)
    await app.see(/选定后无法修改/)
    await app.tap('取消')
    expect(told).toEqual([])
    await app.tap(/^浙江省.*万塘路/)
    await app.tap('确定')
    await app.told('奖品已发出')
    // After the refusal the list is still open and the choice can be made again.
    await app.onPage(BOOK)
    await app.tap(/^浙江省.*万塘路/)
    await app.tap('确定')
    await app.onPage(next)
    expect(told[1]).toMatchObject({ address: '万塘路 18 号黄龙时代广场 B 座', street: null })
    expect(app.sent('prize_consignee')[1]!.get('prize_id')).toBe('7')
  })
})

test('the sample addresses read in English, down to the door', async () => {
  const app = await openMall(BOOK, { locale: 'en' })
  // The pattern is tied to both ends, so nothing may follow the room number.
  await app.see(/^Zhejiang [a-z ]+ 398 Wensan Road, Fenghua Garden Building 5, Room 602$/i)
  await app.see(/ 18 Wantang Road, Huanglong Times Plaza, Tower B 1203$/)
  await app.see(/ 88 Yingbin Road, Building 3, Room 201$/)
})

test('goods name a takeout address with its place and door, and its area once', async () => {
  const levels = { province: '浙江省', city: '杭州市', region: '西湖区', area: '浙江省杭州市西湖区' }
  // The address already begins with its area. Putting the two together as they are would name
  // province, city and region twice.
  const data = {
    id: 7,
    ...levels,
    address: `${levels.area}北山街`,
    location_address: '断桥',
    doorplate: '2 号亭',
  }
  const app = await openMall('pages-other/pages/goods/goods_detail/goods_detail', {
    query: { id: 101 },
    network: (network) => network.answer('app.user/consignee/consignee_list', { data }),
  })
  await app.see('浙江省杭州市西湖区北山街 断桥 2 号亭')
})

test('goods name an address whose city has no regions', async () => {
  // There is no ready area text here, so it has to be put together from province and city without
  // the nulls showing up.
  const address = {
    id: 7,
    country: null,
    province: '广东省',
    city: '东莞市',
    region: null,
    address: '鸿福路 1 号',
  }
  const app = await openMall('pages-other/pages/goods/goods_detail/goods_detail', {
    query: { id: 101 },
    network: (network) => network.answer('app.user/consignee/consignee_list', { data: address }),
  })
  await app.see('广东省东莞市鸿福路 1 号')
})
