import { describe, expect, test } from 'vitest'
import type { MallApp } from '@mall/app'
import { historySettled } from '@/runtime/address'
import { navigateTo } from '@/runtime/stack'
import { buildUrl } from '@/runtime/url'
import { browserBack, LIN, open, until } from '../kit'
// What is fetched here need not be waited for later.
import '@/packages/pages/cart/cart/cart.vue'
import '@/packages/pages-account/pages/orderpay/orderpay/order_confirm.vue'
import '@/packages/pages-account/pages/orderpay/orderpay/payment_list.vue'

const CONFIRM = 'pages-account/pages/orderpay/orderpay/order_confirm'
const CASHIER = 'pages-account/pages/orderpay/orderpay/payment_list'
/** The button that makes the order. */
const PAY = `[data-page="${CONFIRM}"] .pay`

async function openMall(options: Parameters<typeof open>[1] = {}, path = '/pages/cart/cart/cart') {
  let shop!: MallApp
  const app = await open(path, {
    ...{ signedIn: true, ...options },
    mall: (mall) => {
      shop = mall
      options.mall?.(mall)
    },
  })
  const before = new Set(shop.subjects.orders.ofUser(LIN))
  /** What has been ordered in this test. */
  const orders = () => shop.subjects.orders.ofUser(LIN).filter((order) => !before.has(order))
  const price = () => app.root.querySelector(`[data-page="${CONFIRM}"] footer .now`)?.textContent
  const create = () => app.asked.findLast((one) => one.route.endsWith('/create'))?.form
  async function settled(): Promise<void> {
    await app.settled()
    await until(() => !app.root.querySelector(`${PAY}[aria-busy=true]`) && price())
  }
  return { ...app, shop, orders, price, create, settled }
}

/** The confirmation of the lines with these names, by way of the cart. */
async function confirm(names: string[], options?: Parameters<typeof open>[1]) {
  const app = await openMall(options)
  for (const name of names) {
    await app.see(name)
    await app.tap(app.root.querySelector<HTMLElement>(`[role=checkbox][aria-label="${name}"]`)!)
  }
  await app.tap(new RegExp(`\\(${names.length}\\)`))
  await app.onPage(CONFIRM)
  await app.settled()
  return app
}

const MANGO = '海南贵妃芒 净重 5 斤 现摘现发'
const BAG = '城市通勤双肩包 防泼水'
const COFFEE = '云南日晒咖啡豆 454 克'

test('a back press waits for the order that is being made', async () => {
  const app = await confirm([MANGO, BAG])
  const release = app.hold('app.order/order/create')
  await app.tap('去付款')
  await browserBack()
  release()
  await app.onPage(CASHIER)
  expect(app.orders()).toHaveLength(2)
})

test('one red packet stands once, however many sellers there are', async () => {
  const app = await confirm([MANGO, BAG])
  const rows = [...app.root.querySelectorAll('.checkout .list-item')].filter((row) =>
    /^红包/.test(row.textContent),
  )
  expect(rows.map((row) => row.textContent)).toEqual(['红包- ¥6.00'])
})

test('what is typed survives a refusal, and only the answer that never came is asked for again', async () => {
  const app = await confirm([MANGO, BAG])
  const memos = ['放在门口', '请打电话']
  for (const [i, field] of app.root.querySelectorAll('textarea').entries()) {
    field.value = memos[i]!
    field.dispatchEvent(new Event('input'))
  }
  await app.tap(app.root.querySelector<HTMLElement>('[role=switch][aria-label=是否需要发票]')!)
  await app.tap('去付款')
  await app.see('请填写邮箱')
  expect(app.create()).toBeUndefined()
  await app.type('邮箱', 'lin@orbelle.example')

  const ids: (string | null | undefined)[] = []
  for (const trouble of ['refused', 'down', 'lost', 250] as const) {
    app.trouble('app.order/order/create', trouble)
    const count = app.asked.length
    await app.tap('去付款')
    await until(() => app.asked.slice(count).some((one) => one.route.endsWith('/create')))
    if (trouble !== 250) await until(() => !app.root.querySelector('.checkout[inert]'))
    ids.push(app.create()!.get('form_id'))
  }
  await app.onPage(CASHIER)
  expect(new Set(ids).size).toBe(2)
  expect(ids[1]).toBe(ids[3])
  const orders = app.orders()
  expect(orders.map((order) => order.memo).sort()).toEqual(memos)
  expect(new Set(orders.map((order) => order.email))).toEqual(new Set(['lin@orbelle.example']))
})

test('a tap right after a choice does not order at the former price', async () => {
  const app = await confirm([MANGO, BAG])
  const former = app.price()
  const release = app.hold('app.order/order/count_buy_total')
  await app.tap(/^用.*积分抵现/)
  await app.tap('去付款')
  release()
  await app.settled()
  expect(app.create()).toBeUndefined()
  const agreed = app.price()
  expect(agreed).not.toBe(former)
  await app.tap('去付款')
  await app.onPage(CASHIER)
  const total = app.orders().reduce((sum, order) => sum + order.amounts.total, 0)
  expect(agreed).toBe(`¥${(total / 100).toFixed(2)}`)
})

describe('who opens the page may name the create route, but not what is ordered', () => {
  const create = 'app.order/order/create'
  test.each([
    ['app.pr_order/order/create', 'app.pr_order/order/create'],
    ['app.user/auth/logout', create],
    ['app.order/order/create/../../../app.user/auth/logout', create],
    ['', create],
  ])('%s', async (order_api, expected) => {
    const app = await confirm([MANGO])
    const param = JSON.stringify({ invite_code: '110086', user_voucher_sn: 'none', user_consignee: '{}' })
    navigateTo(buildUrl(`/${CONFIRM}`, { order_api, param }))
    await until(() => app.root.querySelectorAll(PAY).length === 2)
    await until(() => app.root.querySelectorAll(`${PAY}[aria-busy=true]`).length === 0)
    app.trouble('*', 'refused')
    await app.tap('去付款')
    const asked = await until(() =>
      app.asked.findLast((one) => one.form.has('form_id') && one.form.has('memo')),
    )
    expect(asked.route).toBe(expected)
    expect(asked.form.get('invite_code')).toBe('110086')
    expect(asked.form.get('user_consignee')).toContain('林小满')
  })
})

test('an order that is collected needs no address', async () => {
  const app = await confirm([MANGO], {
    mall: ({ subjects }) => {
      for (const address of subjects.addresses.of(LIN)) subjects.addresses.remove(LIN, address.id)
    },
  })
  await app.tap('去付款')
  await until(() => app.root.querySelector('[role=status]')?.textContent?.includes('请选择收货地址'))
  expect(app.create()).toBeUndefined()
  await app.tap(app.root.querySelector<HTMLElement>('[role=switch][aria-label=自提]')!)
  await app.see('自提门店')
  await app.settled()
  await app.tap('去付款')
  await app.onPage(CASHIER)
  expect(app.orders()).toMatchObject([{ storeId: 503, address: undefined }])
})

test('gift cards for everything leave nothing to pay, and can be taken back', async () => {
  const SOAP = '氨基酸沐浴露 1 升 白茶香'
  const app = await confirm([SOAP], {
    mall: ({ subjects }) => {
      subjects.carts.add(LIN, 'cart', 151, subjects.catalogue.article(151)!.skus[0]!.spec, 1)
    },
  })
  const former = app.price()
  await app.tap('填写礼品卡')
  await app.type('请输入兑换码', 'WRONG')
  await app.tap('确认兑换')
  await app.see('兑换码无效或不适用于该商品')
  await app.type('请输入兑换码', 'GIFT2001')
  await app.tap('确认兑换')
  await app.see('礼品卡 (1)')
  await app.settled()
  expect(app.price()).toBe('¥6.00')
  expect(app.find(/积分抵现/)).toBeUndefined()

  await app.tap('礼品卡 (1)')
  await app.tap('删除')
  await app.gone('礼品卡 (1)')
  await app.settled()
  await app.see(/积分抵现/)
  expect(app.price()).not.toBe(former)
  await app.tap(/^用.*积分抵现/)
  await until(() => app.price() === former)
})

test('what was picked and typed stays when the page is shown again, or opens anew', async () => {
  const app = await confirm([COFFEE])
  const { addresses } = app.shop.subjects
  const other = addresses.of(LIN).find((address) => !address.isDefault && address.provinceId !== 460_000)!
  await app.type('请填写备注', '放在门口')
  await app.tap(/林小满/)
  await app.tap(new RegExp(`^浙江.*${other.street}`))
  await app.onPage(CONFIRM)
  await app.see(new RegExp(other.street))

  await historySettled()
  history.back()
  await app.onPage('pages/cart/cart/cart')
  history.forward()
  await app.onPage(CONFIRM)
  await app.settled()
  await app.tap('去付款')
  await app.onPage(CASHIER)
  const [order] = app.orders()
  expect(order).toMatchObject({ memo: '放在门口', address: { text: expect.stringContaining(other.street) } })
})
