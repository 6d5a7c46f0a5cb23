/*
 * Takes orders through returns, exchanges, refunds, complaints and reviews, and compares the pages
 * with the cases, complaints and ledger of the mall. openOrder creates the order while the mall is
 * being set up and returns the page together with that state. A test can then act for the merchant
 * by calling the mall directly and watch what the shopper sees next. camera decides which pictures
 * are picked and which uploads fail. Other tests change one reply to see how a page reads data of
 * another shape.
 */
import { expect, test } from 'vitest'
import type { MallApp } from '@mall/app'
import type { Order } from '@mall/commerce/order'
import { yuan } from '@mall/core/money'
import { afterSales } from '@mall/modules'
import { reasons, RETURN } from '@mall/modules/after-sales/cases'
import { navigateTo } from '@/runtime/stack'
import { buildUrl } from '@/runtime/url'
import { fakePhone, LIN, open, type OpenOptions, until } from '../kit'
import { orderIn, orderToSendBack } from './orders'

const pages = 'pages-account/pages/user_order'
const DETAIL = `${pages}/order_info/order_detail`
const HOME = 'pages/index/home/home'
const LAUNCH = 'app.user_order/order_handle/after_service_launch'
const SUBMIT = 'app.user_order/order_handle/submit_after_service'

/** Opens a page with the id of a new order. */
async function openOrder(
  path: string,
  place: (shop: MallApp) => Order = (shop) => orderIn(shop, 'to review'),
  options: OpenOptions = {},
) {
  let shop!: MallApp
  let order!: Order
  // This object is passed to open with the id 0 and filled in by the mall hook below, as the order
  // exists only then. The page therefore depends on the hook running before the query is read.
  const query = { id: 0 }
  const app = await open(`/${pages}/${path}`, {
    signedIn: true,
    query,
    // The options are spread after this hook, so a caller that passes its own mall or query
    // replaces the one that carries the order.
    mall: (fresh) => (query.id = (order = place((shop = fresh))).id),
    ...options,
  })
  // Waits for the name of the line and then takes the checkbox at the same index. The boxes are
  // looked up at every call, so the result is the one now on the page.
  const box = (index: number) => app.see(order.lines[index]!.article.name.zh).then(() => boxes()[index]!)
  const boxes = () => [...app.root.querySelectorAll<HTMLElement>('.order-goods [role=checkbox]')]
  return { app, order, box, ...shop.subjects.use(afterSales), ledger: shop.subjects.ledger }
}

/** The next pick gives pictures of these names; the upload of "bad" fails. */
function camera() {
  const roll = { next: [] as string[], allowed: 0 }
  fakePhone({
    camera: {
      pickImages: async (options) => {
        // Keeps the number of pictures that the page asked for, to be compared later.
        roll.allowed = options?.count ?? 0
        // Each file contains its own name as text. The upload reads it back and builds the address
        // from it, which lets a test follow a picture by its letter.
        return { ok: true, files: roll.next.map((name) => new File([name], name, { type: 'image/png' })) }
      },
    },
    files: {
      upload: async (_, picture) => {
        const name = await picture.text()
        const data = { file_url: address(name) }
        // The upload of "bad" does get an answer, but one that is no JSON, so a page that looks at
        // ok alone would take it for a success.
        return { ok: true, text: name === 'bad' ? 'Bad gateway' : JSON.stringify({ errcode: 0, data }) }
      },
    },
  })
  return roll
}
const address = (name: string) => `${location.origin}/files/${name}`

test.each([false, true])(
  'one line is returned with pictures and refunded, by a foreign mall: %s',
  async (foreign) => {
    const roll = camera()
    const { app, order, box, cases, ledger } = await openOrder('order_info/order_detail', undefined, {
      foreign,
    })
    const line = order.lines[1]!
    const before = ledger.amount(LIN, 'balance')
    await app.tap('退换货')
    await app.see('请选择服务类型')
    // A second tap leaves the line ticked.
    await app.tap(await box(1))
    await app.tap(await box(1))
    expect((await box(1)).ariaChecked).toBe('true')
    await app.tap('我要退货退款')
    // Submit names one missing thing at a time, first the reason and then the state of the goods.
    await app.tap('提交')
    await app.see('请选择退换货理由')
    await app.tap('退款原因')
    await app.tap('质量问题')
    await app.tap('提交')
    await app.see('请选择货物状态')
    await app.tap('货物状态')
    await app.tap('已收到货')
    await app.see('自行寄回')
    await app.type(/补充描述有助于/, '开线了')

    // Three of these four arrive. Adding d, e and f would make 6 where 5 are allowed, so that pick
    // is left out whole. Deleting the second picture, b, leaves a and c for the case.
    roll.next = ['a', 'b', 'bad', 'c']
    await app.tap('上传图片')
    await app.see('上传失败')
    roll.next = ['d', 'e', 'f']
    await app.tap('上传图片')
    await app.see('图片最多上传5张')
    await app.tap('删除 图片 2')

    app.trouble(SUBMIT, 'refused')
    await app.tap('提交')
    await app.settled()
    // The refused request leaves no case behind, and the form keeps its entries, as the next tap
    // needs nothing more.
    expect(cases.ofOrder(order)).toEqual([])
    await app.tap('提交')
    await app.onPage(DETAIL)
    const [one, ...others] = cases.ofOrder(order)
    expect(others).toEqual([])
    expect(one).toMatchObject({ kind: 1, note: '开线了', pictures: [address('a'), address('c')] })
    expect(one!.line).toBe(line)

    await app.see('退货退款 · 待商家处理')
    // The merchant's consent happens in the mall itself, so the page is opened anew to show the
    // step that follows.
    cases.agree(one!)
    navigateTo(buildUrl(`/${DETAIL}`, { id: order.id, again: 1 }))
    await app.tap('买家寄回')
    await app.type('请输入快递单号', 'SF100200300')
    await app.tap('提交')
    await app.onPage(`${pages}/order_info/order_list`)
    cases.receive(one!)
    // The money comes back once the goods are received, and it is exactly what was paid for this
    // line.
    expect(ledger.amount(LIN, 'balance') - before).toBe(line.paid)

    navigateTo(`/${pages}/order_info/after_service_list`)
    await app.tap(`退款: ¥${yuan(line.paid)}`)
    await app.see('退商品金额')
    expect(app.find('退运费金额')).toBeUndefined()
  },
)

test('another line starts the request afresh, and a double tap sends one', async () => {
  const roll = camera()
  const { app, order, box, cases } = await openOrder('order_handle/after_service')
  await app.tap('换货')
  await app.type(/填写换货商品信息/, '换大一号')
  roll.next = ['a']
  await app.tap('上传图片')
  await app.see('图片 1')
  // Going to another line drops the kind, the text and the picture that were meant for the first.
  await app.tap(await box(1))
  // The form is empty again, so a tap on any part of a line chooses it.
  for (const line of [0, 1]) {
    await app.tap(order.lines[line]!.article.name.zh)
    expect((await box(line)).ariaChecked).toBe('true')
  }
  await app.tap('换货')
  // The ticked line itself brings the kinds back, too.
  await app.tap(await box(1))
  await app.tap('我要退款（无需退货）')
  await app.tap('退款原因')
  await app.tap('其他')
  let sent = 0
  app.answer(SUBMIT, () => void sent++)
  const button = await app.see('提交')
  await app.tap(button)
  // A direct click on the button already found follows at once, so it can meet the first request
  // before its reply.
  button.click()
  await app.onPage(HOME)
  // Nothing of the abandoned exchange may reach the mall: no note, no picture, and a single case
  // of kind 2.
  expect([sent, cases.ofOrder(order)]).toMatchObject([1, [{ kind: 2, note: '', pictures: [] }]])
})

test('when the first line has its request, a tap on another line chooses that one', async () => {
  const place = (shop: MallApp) => {
    const order = orderIn(shop, 'to review')
    const { cases } = shop.subjects.use(afterSales)
    // The first line gets its case before the page loads, so no line that can still be claimed is
    // chosen in advance.
    cases.add({ order, line: order.lines[0]!, kind: RETURN, reason: reasons[0]! })
    return order
  }
  const { app, order, box } = await openOrder('order_handle/after_service', place)
  await app.see('请选择退换货商品')
  await app.tap(order.lines[1]!.article.name.zh)
  expect((await box(1)).ariaChecked).toBe('true')
  await app.tap('换货')
  await app.type(/^填写换货商品信息/, '换大一码')
  // What was typed is not lost to another tap beside it.
  for (const line of order.lines) await app.tap(line.article.name.zh)
  expect(app.root.querySelector('textarea')!.value).toBe('换大一码')
})

test('a request shows what a line cost in points', async () => {
  const { app } = await openOrder('order_handle/after_service', undefined, {
    network: ({ answer }) =>
      answer(LAUNCH, ({ order_goods }) => {
        // With 20 points and a price of 0.00 the cost must read as points alone, without an amount
        // of zero.
        for (const line of order_goods!) Object.assign(line, { score: '20', price: '0.00' })
      }),
  })
  const cost = await until(() => app.root.querySelector('.cost'))
  expect(cost.textContent).toBe('20积分')
})

test('a complaint whose reply is lost is not called a failure', async () => {
  const { app, order, box, complaints } = await openOrder('order_handle/complain')
  await app.tap(await box(1))
  await app.type(/让我们了解您的疑惑/, '商家不理人')
  // The complaint does reach the mall, only the answer is lost. The page cannot tell which it was,
  // so it says that the complaint may have taken effect.
  app.trouble('app.user_order/order_handle/do_complain', 'lost')
  await app.tap('提交')
  await app.see(/可能已经生效/)
  expect(complaints.all[0]!.line).toBe(order.lines[1])
})

// The text 1 opens all three kinds and 0 leaves one. The number 2 and a missing value offer none.
test.each([
  ['1', 3],
  ['0', 1],
  [2, 0],
  [undefined, 0],
])('a line with balance_time %s offers %i kinds', async (balance_time, count) => {
  const { app } = await openOrder('order_handle/after_service', undefined, {
    network: ({ answer }) =>
      answer(LAUNCH, (data) => {
        data.order_goods![0]!.balance_time = balance_time
      }),
  })
  await app.see('订单编号')
  expect(['我要退款（无需退货）', '我要退货退款', '换货'].filter((kind) => app.find(kind))).toHaveLength(
    count,
  )
  expect(app.find('提交')).toBeUndefined()
})

test('a line with a quantity can be claimed, also when the order header is empty', async () => {
  // The goods come with num and without any case, and the order beside them is an empty array
  // instead of a record. The line alone must be enough for a claim.
  const line = { id: '7', goods_name: '帆布鞋', num: '2', price: '59.00', balance_time: '0' }
  const { app } = await openOrder('order_handle/after_service', undefined, {
    network: ({ reply }) => reply(LAUNCH, { errcode: 0, data: { order: [], order_goods: [line] } }),
  })
  await app.see('x 2')
  await app.tap('我要退款（无需退货）')
  expect((await app.see('退款金额')).closest('.list-item')!.textContent).toContain('¥59.00')
})

test.each([
  ['after_service', LAUNCH],
  ['send_goods', `${LAUNCH}_buyer`],
  ['complain', 'app.user_order/order_handle/complain_launch'],
] as const)('%s is empty for an order without lines', async (name, route) => {
  const { app } = await openOrder(`order_handle/${name}`, undefined, {
    // The reply has an order but no order_goods at all, which must read as an empty page and not
    // break it.
    network: ({ reply }) => reply(route, { errcode: 0, data: { order: { order_sn: '1' } } }),
  })
  await app.see('暂无数据')
  expect(app.find('提交')).toBeUndefined()
})

test('a service is refunded, not returned', async () => {
  const { app } = await openOrder('order_handle/after_service', (shop) =>
    Object.assign(orderIn(shop, 'to ship', [111]), { type: 'service' }),
  )
  await app.tap('我要退款（无需退货）')
  await app.see('退款')
  await app.tap('提交')
  // The question speaks of a refund only, whereas for goods it names return and exchange.
  await app.see('请选择退款理由')
})

test('a tracking number stays with its line when the line before it has no field', async () => {
  const { app, order, cases } = await openOrder('order_handle/send_goods', orderToSendBack)
  await app.type('请输入快递单号', 'SF1')
  await app.tap('提交')
  await app.see(/快递单号应为/)
  // SF1 is refused, and the typed number has to stay in the field to be corrected.
  expect(await app.see('请输入快递单号')).toHaveProperty('value', 'SF1')
  await app.type('请输入快递单号', 'SF100200300')
  await app.tap('提交')
  await app.see('快递单号已提交')
  // The order has two cases, and the number must land in the one whose field was filled while the
  // other stays empty.
  expect(cases.ofOrder(order).map(({ courierNumber }) => courierNumber)).toEqual(['SF100200300', ''])
})

test('a complaint needs a text and a line, and gets its reply', async () => {
  const { app, order, box, complaints } = await openOrder('order_info/order_detail')
  await app.tap('更多')
  await app.tap('申诉')
  await app.tap('提交')
  await app.see('请输入申诉理由')
  await app.type(/让我们了解您的疑惑/, '商家不理人')
  await app.tap('提交')
  await app.see('请选择商品')
  // A tap on any part of a line chooses it, until the words are about one: then only a ring changes that.
  for (const line of [...order.lines].reverse()) await app.tap(line.article.name.zh)
  // The lines are tapped from the last to the first. The words typed before belong to the line
  // chosen first, so the later tap must not move the choice.
  expect((await box(1)).ariaChecked).toBe('true')
  await app.tap('提交')
  await app.onPage(DETAIL)
  expect(complaints.all[0]!.line).toBe(order.lines[1])

  complaints.reply(complaints.all[0]!.id, { zh: '已联系商家', en: '' })
  navigateTo(`/${pages}/order_info/order_complain_list`)
  await app.tap(`订单号: ${order.sn}`)
  await app.see('商家不理人')
  await app.see('已联系商家')
})

test.each([
  ['order_complain_list', 'order_complain'],
  ['order_complain_detail', 'complain_detail'],
])('%s names the money that a settled complaint brought back', async (page, route) => {
  // One record serves both pages: the list gets it inside a page of results, the detail page as it
  // is.
  const one = { id: 1, status: 1, return_total: '12.50', order_time: '2026-01-02', order_sn: '7' }
  const app = await open(`/${pages}/order_info/${page}`, {
    signedIn: true,
    query: { id: 1 },
    network: ({ answer }) =>
      answer(`app.user_order/order_info/${route}`, {
        data: route === 'complain_detail' ? one : { data: [one], last_page: 1 },
      }),
  })
  await app.see('退款: ¥12.50')
})

test('a line without a case names none where the mall writes its kind as "0"', async () => {
  const { app } = await openOrder('order_handle/complain', undefined, {
    network: ({ answer }) =>
      answer('app.user_order/order_handle/complain_launch', ({ data }) => {
        // The text 0 counts as true in JavaScript, so a plain test for a value would show this
        // line as having a case.
        Object.assign(data[0], { changetype: '0', changetypename: '无售后' })
        Object.assign(data[1], { changetype: '2', changetypename: '仅退款' })
      }),
  })
  await app.see('仅退款')
  expect(app.find('无售后')).toBeUndefined()
})

test('a review with stars and pictures appears on the goods', async () => {
  const roll = camera()
  const { app, order } = await openOrder('order_info/order_detail')
  const { article } = order.lines[1]!
  await app.tap('评价')
  await app.onPage(`${pages}/order_handle/order_comment`)
  await app.tap('评价')
  await app.tap('提交')
  await app.see('请输入点评内容')
  await app.tap('4')
  await app.type(/分享您的使用体验/, '很好穿')
  roll.next = ['a', 'b']
  await app.tap('上传图片')
  await app.see('图片 2')
  // A browser's picker gives more than it is asked for.
  roll.next = ['c', 'd', 'e', 'f']
  await app.tap('上传图片')
  await app.see('图片最多上传5张')
  // With a and b in place the pick of four would make 6 and was left out whole. These three make
  // exactly 5, so the page asks for 3 and then takes the upload button away.
  roll.next = ['c', 'd', 'e']
  await app.tap('上传图片')
  await app.gone('上传图片')
  expect(roll.allowed).toBe(3)

  // The refusal serves one request. The second tap sends the same review, whose 4 stars and five
  // pictures must have survived.
  app.reply('app.user_order/order_handle/order_comment', { errcode: 1, message: '含有敏感词' }, 1)
  await app.tap('提交')
  await app.see('含有敏感词')
  await app.tap('提交')
  await app.onPage(DETAIL)
  expect(article.reviews[0]).toMatchObject({ score: 4, pictures: [...'abcde'].map(address) })
  navigateTo(buildUrl('/pages-other/pages/goods/goods_comments/goods_comments', { id: article.id }))
  await app.see('很好穿')
  // Only a page that is not inert counts, so a picture still held by a page beneath does not pass
  // for one in the comments.
  await until(() => app.root.querySelector(`.page:not([inert]) img[src="${address('a')}"]`))
})

test('a review of blanks alone is sent', async () => {
  const { app, order } = await openOrder('order_handle/order_comment')
  await app.tap('评价')
  // Two blanks are not an empty review: they are sent as typed, while a review without any text is
  // refused above.
  await app.type(/分享您的使用体验/, '  ')
  await app.tap('提交')
  await until(() => order.lines[1]!.reviewed)
  expect(app.sent('app.user_order/order_handle/order_comment')[0]!.comment_memo).toBe('  ')
})

test.each(['comment', 'order_comment'])(
  'a refused %s page with nothing beneath it leads home',
  async (name) => {
    // The page is the first one opened, so there is nothing to go back to after the refusal.
    const app = await open(`/${pages}/order_handle/${name}`, { signedIn: true, query: { id: 1 } })
    await app.see(/不存在/)
    await app.onPage(HOME)
  },
)
