/*
 * Checks the order lists and the order pages of services and packages: paying together, booking,
 * cancelling, and the ways to goods and stores. The tests start from the mall's sample orders, to
 * which some add or change one before the page loads. `openOrder` finds the order's id in that
 * same mall, so no id is written down here. Where a rule holds for both sorts, a table runs it
 * with the folder of each.
 */
import { expect, test } from 'vitest'
import type { MallApp } from '@mall/app'
import { browserBack, open } from '../kit'
import {
  BICYCLE,
  HAIRCUT,
  HUBIN,
  MASSAGE,
  orderOf,
  place,
  RIDE_PACKAGE,
  RUNNERS_PACKAGE,
  YOGA,
} from './reservations-kit'

const SERVICES = 'service/pages/service_order/service_order'
const PACKAGES = 'service/pages/service_package_order/service_package_order'
const STORE = 'pages-other/pages/seller/store_detail/store_detail'

/**
 * The id is not known until the mall exists, so `query` is passed first and filled in by the
 * callback while the page opens. `change` runs before that and can still alter the order.
 */
function openOrder(folder: string, goodsId: number, change?: (shop: MallApp) => void) {
  const query = { id: 0 }
  function mall(shop: MallApp): void {
    change?.(shop)
    query.id = orderOf(shop, goodsId).id
  }
  return open(`/${folder}/order_detail`, { signedIn: true, query, mall })
}

test.each([
  [SERVICES, MASSAGE, '257.00'],
  [PACKAGES, RIDE_PACKAGE, '588.00'],
])('unpaid orders of %s are paid together', async (folder, goodsId, sum) => {
  // One unpaid order is added to the sample one. For services that makes 159.00 for the massage
  // and 98.00 for the other, together 257.00.
  const app = await open(`/${folder}/order_list`, { signedIn: true, mall: (shop) => place(shop, goodsId) })
  await app.tap('全选')
  await app.tap('合并支付')
  await app.onPage('pages-account/pages/orderpay/orderpay/payment_list')
  await app.settled()
  await app.see('余额支付')
  expect(new URLSearchParams(location.search).get('module')).toBe('service')
  // Pages below the current one can stay in the document, so the sum is looked for in the last.
  expect([...app.root.querySelectorAll('.page')].at(-1)!.textContent).toContain(sum)
})

test('the service list books from its lines; the package list only opens its orders', async () => {
  const services = await open(`/${SERVICES}/order_list`, { signedIn: true, query: { state: 3 } })
  await services.tap('预约')
  await services.see('服务过期时间')
  await services.close()

  const packages = await open(`/${PACKAGES}/order_list`, {
    signedIn: true,
    network: ({ answer }) =>
      answer('app.service_package_order/order_info/order_list', ({ data }) => {
        // Makes the mall offer booking on the package lines. The button must still be missing,
        // which shows that the list itself leaves it out.
        for (const order of data.data) order.order_goods[0].btn_service = 1
      }),
  })
  await packages.see('跑者养护套餐')
  expect(packages.find('预约')).toBeUndefined()
  await packages.tap('跑者养护套餐')
  await packages.see('套餐中包含的商品(3)')
})

test.each([
  [SERVICES, BICYCLE, '自行车全车保养'],
  [PACKAGES, 1655, '香薰肩颈按摩'],
])(
  'an unpaid order of %s books nothing, and loses its pay button when cancelled',
  async (folder, id, name) => {
    const app = await openOrder(folder, id)
    await app.see(name)
    await app.see('立即付款')
    expect(app.find('预约')).toBeUndefined()
    await app.tap('取消订单')
    await app.tap('是')
    await app.see('已取消')
    await app.gone('立即付款')
  },
)

test('a package and its services open their own pages, and a discount shows on the line', async () => {
  const app = await openOrder(PACKAGES, RUNNERS_PACKAGE, (shop) => {
    // In hundredths: 2000 is shown as -¥20.00.
    orderOf(shop, RUNNERS_PACKAGE).lines[0]!.voucher = 2000
  })
  await app.see('-¥20.00')
  await app.tap('跑者养护套餐')
  await app.onPage('service/pages/service_package_goods/service_package_goods/goods_detail')
  await browserBack()
  await app.onPage(`${PACKAGES}/order_detail`)
  await app.tap('运动放松按摩')
  await app.onPage('service/pages/service_goods/service_goods/goods_detail')
  expect(location.search).toBe(`?id=${MASSAGE}`)
})

test('the seller row opens a single store at once, and lets one of several be chosen', async () => {
  const seller = async (app: Awaited<ReturnType<typeof open>>) => {
    // `querySelector` does not wait, so the order has to be on screen first.
    await app.see('订单编号')
    await app.tap(app.root.querySelector<HTMLElement>('.seller button')!)
  }
  const single = await openOrder(SERVICES, HAIRCUT)
  await seller(single)
  await single.onPage(STORE)
  await single.close()

  const several = await openOrder(SERVICES, YOGA)
  await seller(several)
  await several.tap('湖滨店')
  await several.onPage(STORE)
  expect(location.search).toBe(`?store_id=${HUBIN}`)
})
