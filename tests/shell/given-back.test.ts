/*
 * Plants `whole`, a record with `null` at several depths, in what the mall sends, and looks for it
 * in a later request or in the call to a payment provider. `openFilled` and `compose` open a page
 * with the changed data; `given` waits for the request that carries a certain field and parses
 * that field as JSON. Where values travel as separate form fields instead, a `null` has to arrive
 * as an empty string.
 */
import { expect, test } from 'vitest'
import type { RouteName } from '@/records/routes'
import type { PagePath } from '@/runtime/url'
import { postCache } from '@/shell/http'
import { asReceived, listOf } from '@/shell/values'
import { fakePhone, until, type open } from '../kit'
import type { Edit } from '../kit/network'
import { compose, look, widget } from '../page-builder/compose'
import { openFilled } from '../sweep/open-case'

/*
 * What the mall gives out and wants back whole: it may refuse a record that lacks the fields that were `null`.
 */
const whole = { none: null, deep: { none: null, list: [{ none: null }, null] } }

type App = Awaited<ReturnType<typeof open>>

/** Waits for a request with this field, whatever its route. */
const given = async (app: App, field: string): Promise<unknown> =>
  JSON.parse(await until(() => app.asked.findLast(({ form }) => form.has(field))?.form.get(field)))

test.each<PagePath>([
  '/pages-account/pages/orderpay/orderpay/order_confirm',
  '/pages-account/pages/score_mall/orderpay/order_confirm',
  '/takeout/pages/to_orderpay/orderpay/order_confirm',
  '/service/pages/service_order/service_order/order_confirm',
  '/service/pages/service_package_order/service_package_order/order_confirm',
  '/prorate/pages/pr_goods/pr_goods/order_confirm',
])('the address of %s', async (path) => {
  const app = await openFilled(
    path,
    ({ answer }) =>
      void answer('app.user/consignee/consignee_list', ({ data }) => void Object.assign(data, whole)),
  )
  // The address has fields of its own besides the planted ones, so only the latter are compared.
  expect(await given(app, 'user_consignee')).toMatchObject(whole)
})

// Each row gives the form field to wait for, the page, the route whose reply brings the form, the
// way to the rows inside that reply, and the button that sends them. Only the first row is given
// the extra fields.
test.each<
  [field: string, PagePath, from: RouteName, rows: (data: Parameters<Edit>[0]) => object[], button: string]
>([
  [
    'sign_form',
    '/publish/pages/publish_account/sign_up/sign_up_form',
    'app.publish/sign_up/sign_up_form',
    ({ data }) => data,
    '提交申请',
  ],
  [
    'template',
    '/publish/pages/publish_account/publish/publish',
    'app.publish/publish/data',
    ({ classify }) => classify.template,
    '发布',
  ],
])('the fields of a form: %s', async (field, path, from, rows, button) => {
  const app = await openFilled(
    path,
    ({ answer }) => void answer(from, (data) => void Object.assign(rows(data)[0]!, whole)),
  )
  await app.see(button)
  await app.settled()
  // Collected before any typing. Each empty input is then filled by way of its placeholder, so
  // that a required one does not keep the button from sending.
  const empty = [...app.root.querySelectorAll('input')].filter((input) => !input.value)
  for (const input of empty) await app.type(input.placeholder, '12')
  await app.tap(button)
  expect(await given(app, field)).toContainEqual(expect.objectContaining(whole))
})

test('the settings of lists on a composed page, also those of a tab', async () => {
  // Each widget carries its own name as `mark`, by which its request is recognised later.
  const lists = ['shopGoodsList', 'shopStoreList', 'takeoutStoreList', 'liveList', 'wxLiveList']
  // The `tabbed` list has no settings of its own to check: it takes them from the widget `tabs`,
  // so `tab` is the mark to expect. The `null` ahead of that tab must not get in its way.
  const app = await compose([
    ...lists.map((name) => widget(name, { mark: name, ...whole })),
    widget('shopHelpList', { tabList: [{ mark: 'help', ...whole }] }),
    widget('shopGoodsTab', { tabList: [null, { mark: 'tab', ...whole }] }, {}, { id: 'tabs' }),
    widget('shopGoodsList', { source: 'tab', tabId: 'tabs' }, look, { id: 'tabbed' }),
  ])
  // Each call scrolls 500 further and then reads all that was sent so far. `until` repeats the
  // call, which is how lists far down the page come into view and load.
  const settings = () => {
    const scroller = app.root.querySelector('.page-scroll')!
    const before = scroller.scrollTop
    scroller.scrollTop += 500
    // A list that was passed too quickly loads on the way back.
    if (scroller.scrollTop === before) scroller.scrollTop = 0
    // Requests without `params` add nothing here.
    const sent = app.asked.flatMap(({ form }) => form.get('params') ?? [])
    // If a mark was sent more than once, the latest request counts.
    return new Map(sent.map((text) => JSON.parse(text) as { mark: string }).map((one) => [one.mark, one]))
  }
  for (const mark of [...lists, 'help', 'tab'])
    expect(await until(() => settings().get(mark)), mark).toMatchObject(whole)
})

test('a cached page knows how it came', async () => {
  const app = await compose([widget('liveList', whole)])
  await app.settled()
  // The same request twice: the first goes to the mall and fills the cache, the second is answered
  // from there. `asReceived` must find the record with its `null` fields in both cases.
  for (const source of ['mall', 'cache']) {
    const { data } = await postCache('app.diy_page/page/load', { page: 1 })
    const [list] = listOf(data.diy_page?.components as { data: object }[])
    expect(asReceived(list!.data), source).toEqual(whole)
  }
  // The page's own request, and the first of these.
  expect(app.pagesOf('app.diy_page/page/load')).toEqual([1, 1])
})

test('the entries of the user centre', async () => {
  const entries = [{ title: 'Wallet', hasCount: 1, showBadge: 1, ...whole }]
  const app = await compose([widget('userNav', { list: entries })], { signedIn: true })
  expect(await given(app, 'list')).toContainEqual(expect.objectContaining(whole))
})

test('an order for the provider of a payment', async () => {
  const got: unknown[] = []
  // Keeps the order and never settles, so the payment has no outcome and the page does not move
  // on.
  const request = (_: string, order: unknown) => (got.push(order), new Promise<never>(() => undefined))
  fakePhone({ payment: { providers: () => ['alipay'], request } })
  const app = await openFilled(
    '/pages-account/pages/orderpay/orderpay/payment_list',
    ({ answer }) =>
      void answer('app.order/order/order_pay', { paid: 0, payment_notice_id: 5, order_info: whole }),
  )
  await app.tap('支付宝')
  await app.tap(/^确认支付 /)
  await until(() => got.length)
  // Compared exactly: one call, with nothing added to the order or taken from it.
  expect(got).toEqual([whole])
})

test('as fields of the request, where `null` is an empty one', async () => {
  const posts = await compose([widget('shopPublishList', { cate: 4, none: null })])
  expect(await until(() => posts.sent('app.publish_index/publish_index/index')[0])).toMatchObject({
    none: '',
  })
  // Three apps run one after the other in this test, so each is closed before the next opens.
  await posts.close()

  const card = await openFilled(
    '/pages-account/pages/account/bankcard/bankcard_detail',
    ({ answer }) =>
      void answer('app.user/bank_card/bank_data', ({ bank_data }) => void Object.assign(bank_data, whole)),
  )
  await card.tap('确认修改')
  expect(await until(() => card.sent('app.user/bank_card/bankcard_save')[0])).toMatchObject({ none: '' })
  await card.close()

  // A button described by the mall: `name` is its label, `url` the route it posts to and `param`
  // the fields it sends.
  const operation = {
    btn: 'x',
    name: 'Remind',
    type: 2,
    url: 'app.user_order/order_handle/remind',
    param: whole,
  }
  const order = await openFilled(
    '/pages-account/pages/user_order/order_info/order_detail',
    ({ answer }) =>
      void answer('app.user_order/order_info/order_info', ({ data }) => void (data.operations = [operation])),
  )
  await order.tap('Remind')
  expect(await until(() => order.sent(operation.url)[0])).toMatchObject({ none: '' })
})
