/*
 * Tests how a page reads a record and how it submits. onPage() starts the app, makes its loader
 * give a small test page whatever the path, and returns the state of that page's setup, whose
 * functions the tests then call directly. A prepared answer, refusal or lost reply decides what
 * the next request meets. The two groups differ in what may be repeated: a reading can be tried
 * again or overtaken, while a submit has to guard against going out twice.
 */
import { defineComponent, h, ref, type VNode } from 'vue'
import { describe, expect, test, vi } from 'vitest'
import BasePopup from '@/components/base/BasePopup.vue'
import { isGone, useRecord, type RecordOptions } from '@/components/record/record'
import RecordView from '@/components/record/RecordView.vue'
import { useSubmit } from '@/components/record/submit'
import { setUpRuntime } from '@/runtime/app'
import { navigateTo, pressBack, topPage } from '@/runtime/stack'
import { prepareTexts } from '@/shell/language'
import { usePage } from '@/shell/page'
import { setToken } from '@/shell/session'
import { recordOf } from '@/shell/values'
import { useTexts } from '@/texts'
import { fakePhone, LIN, open, until } from '../kit'

const READ = 'app.user/consignee/consignee_data'
const WRITE = 'app.user/consignee/consignee_del'
const REFUSAL = 'refused for a test'
const NO_NETWORK = '网络连接失败，请检查后重试'

/** Opens a page whose whole setup is `use`. */
async function onPage<T>(use: () => T, view: (state: T) => VNode = () => h('p')) {
  const app = await open('/', { signedIn: true })
  let state: T | undefined
  const Host = defineComponent(() => {
    // The first setup makes the state and later ones share it. When a test navigates on, the next
    // page is this same component, and it then works with the state that the test holds.
    const own = (state ??= use())
    return () => view(own)
  })
  // From here on any path gives Host, so this has to follow the opening of the app and come before
  // the navigation.
  setUpRuntime({ load: () => async () => Host, prepare: prepareTexts })
  navigateTo('/pages-other/pages/system/about_us/about_us')
  return {
    app,
    state: await until(() => state),
    sent: (route: string) => app.asked.filter((one) => one.route === route).length,
  }
}

describe('a record', () => {
  async function show(options: Pick<RecordOptions<typeof READ, string>, 'quiet' | 'cacheMinutes'> = {}) {
    const {
      app,
      state: record,
      sent,
    } = await onPage(
      () =>
        useRecord({
          route: READ,
          pick: ({ data }) => recordOf(data)?.consignee,
          ...options,
        }),
      (record) =>
        h(
          RecordView<string>,
          { record },
          { default: ({ data }: { data: string }) => h('p', data), skeleton: () => h('p', 'skeleton') },
        ),
    )
    // Set for later: the page shows its skeleton and asks for nothing until a test calls load().
    app.answer(READ, { data: { consignee: 'first' } })
    return { app, record, sent }
  }
  type App = Awaited<ReturnType<typeof show>>['app']

  test.each<[string, (app: App) => unknown, boolean]>([
    ['a refusal', (app) => app.trouble(READ, 'refused'), false],
    ['no network', (app) => app.trouble(READ, 'down'), true],
  ])('after %s shows the message and another try', async (_, spoil, unanswered) => {
    const { app, record } = await show()
    await app.see('skeleton')
    spoil(app)
    // A failure does not reject; load() gives undefined and the reason is in record.failure.
    expect(await record.load()).toBeUndefined()
    expect(record.failure.value?.unanswered).toBe(unanswered)
    await app.see(unanswered ? NO_NETWORK : REFUSAL)
    await app.tap('重试')
    await app.see('first')
    expect([record.failure.value, record.loading.value]).toEqual([undefined, false])
  })

  test.each([
    '订单不存在',
    '信息不存在或已下架',
    '这不是您的直播间',
    'This article does not exist any more',
    'No such order',
    'Only its publisher can do this',
  ])('what is gone, or for others ("%s"), leads back', async (message) => {
    const { app, record } = await show()
    app.reply(READ, { errcode: 1, message })
    await record.load()
    await app.see(message)
    // Another try could not change the answer, so there is just the way back.
    expect(app.find('重试')).toBeUndefined()
    await app.tap('返回')
    await app.onPage('pages/index/home/home')
  })

  test.each([
    ['订单已关闭，不能支付', 'Some of these orders are paid or closed', true],
    ['没有可评价的商品', 'There is nothing to comment on', true],
    ['该订单不能评价', 'You cannot comment on this order', true],
    ['您已报名', 'You have signed up already', true],
    ['该拼单已满，请参与其他拼单', 'This group is full. Join another', true],
    ['没有这个页面', 'There is no such page', true],
    ['门店休息中，请在营业时间再来', 'The store is closed. Please come back when it opens', false],
    ['活动未开始', 'The sale has not started yet', false],
    ['订单尚未付款', 'This order has not been paid yet', false],
    ['直播间人数已满', 'The room is full', false],
    ['请求已过期，请重试', 'The request has expired, please try again', false],
    ['错误次数过多，请稍后再试', 'Too many wrong tries, please try again later', false],
  ])('%s / %s is final: %s', (zh, en, isFinal) => {
    // The two languages have to agree. What counts as final is a state that waiting does not
    // change, such as a paid order, and not one that may pass, such as a closed store.
    expect([zh, en].map((message) => isGone({ message, unanswered: false }))).toEqual([isFinal, isFinal])
  })

  test('what is for members leads to sign-in, and is there afterwards', async () => {
    const { app, record } = await show()
    app.reply(READ, { errcode: 60001, message: '请先登录' })
    await record.load()
    expect(app.find('重试')).toBeUndefined()
    await app.tap('登录')
    await app.onPage('pages-other/pages/account/phone-login/phone-login')
    setToken(app.mall.signIn(LIN))
    app.answer(READ, { data: { consignee: 'first' } })
    // The test calls load() no more: coming back with a token is enough for the page to ask again.
    pressBack()
    await app.see('first')
  })

  test('the way back from what is gone in a sheet leads to the page beneath it', async () => {
    const use = () => ({ record: useRecord({ route: READ }), isOpen: ref(true) })
    const { app, state } = await onPage(use, ({ record, isOpen }) =>
      h(
        BasePopup,
        { show: isOpen.value, onHidePopup: () => (isOpen.value = false) },
        { default: () => h(RecordView<unknown>, { record }, { default: () => null }) },
      ),
    )
    app.reply(READ, { errcode: 1, message: '物流信息不存在' })
    const page = topPage()
    await state.record.load()
    await app.tap('返回')
    await app.gone('物流信息不存在')
    // The same page object, so the button has closed the sheet and not gone a step back.
    expect(topPage()).toBe(page)
  })

  test.each([[null], [[]], [{ data: [] }], [{ data: null }]])(
    'a success with the data %j is a failure',
    async (data) => {
      const { app, record } = await show()
      app.answer(READ, data)
      await record.load()
      await app.see('重试')
      expect(record.failure.value?.message).toBeTruthy()
    },
  )

  test.each(['succeeds', 'fails'])('an overtaken request that %s changes nothing', async (outcome) => {
    const { app, record } = await show()
    const release = app.hold(READ)
    if (outcome === 'fails') app.trouble(READ, 'refused')
    const early = record.load()
    // Lets the first request go out with its own outcome before the next answer is prepared.
    await app.settled()
    app.answer(READ, { data: { consignee: 'second' } })
    expect(await record.load()).toBe('second')
    release()
    // Undefined even where the early request succeeds, so its caller cannot take up old data.
    expect(await early).toBeUndefined()
    await app.settled()
    expect([record.data.value, record.failure.value, app.find(REFUSAL)]).toEqual([
      'second',
      undefined,
      undefined,
    ])
  })

  test.each([
    { quiet: false, clear: false, data: 'first', told: true },
    { quiet: true, clear: false, data: 'first', told: false },
    { quiet: true, clear: true, data: undefined, told: true },
  ])(
    'a failed reload with quiet $quiet and clear $clear leaves $data',
    async ({ quiet, clear, data, told }) => {
      const { app, record } = await show({ quiet })
      await record.load()
      app.trouble(READ, 'refused')
      await record.load({ clear })
      if (told) await app.see(REFUSAL)
      // By now a message would be there, so finding none below is not a matter of looking too
      // early.
      await app.settled()
      if (!told) expect(app.find(REFUSAL)).toBeUndefined()
      // The failure is kept in the record just when clear has emptied it; otherwise the old data
      // stays and the failure is at most told.
      expect([record.data.value, Boolean(record.failure.value)]).toEqual([data, clear])
    },
  )

  test.each([
    [false, 'second'],
    [true, 'first'],
  ])(
    'whose reload failed is renewed with the network, unless something was typed (%s)',
    async (typed, data) => {
      const listeners: ((type: 'wifi') => void)[] = []
      // In place before show(), because it gathers the listeners as they register while the app
      // and the page start.
      fakePhone({ device: { onNetwork: (listener) => (listeners.push(listener), () => undefined) } })
      const { app, record } = await show()
      await record.load()
      app.trouble(READ, 'down')
      await record.load()
      app.answer(READ, { data: { consignee: 'second' } })
      topPage()!.typed = typed
      for (const listener of listeners) listener('wifi')
      await app.settled()
      expect(record.data.value).toBe(data)
    },
  )

  test('comes from the cache unless it is forced', async () => {
    const { record, sent } = await show({ cacheMinutes: 5 })
    await record.load()
    await record.load()
    expect(sent(READ)).toBe(1)
    await record.load({ force: true })
    expect(sent(READ)).toBe(2)
  })
})

describe('a submit', () => {
  async function show(options: Parameters<typeof useSubmit>[0] = {}) {
    const { app, state, sent } = await onPage(() => ({
      ...useSubmit(options),
      page: usePage(),
      t: useTexts('common.app'),
    }))
    app.answer(WRITE, {})
    return { ...state, app, tap: () => state.submit(() => state.page.post(WRITE)), count: () => sent(WRITE) }
  }

  test.each([
    { stay: false, requests: 1 },
    { stay: true, requests: 2 },
  ])('with stay $stay a double tap and a later one send $requests', async ({ stay, requests }) => {
    const { busy, tap, count } = await show({ stay })
    // Both start in the same turn. The second is dropped without a request and gives undefined,
    // not the reply of the first.
    const replies = await Promise.all([tap(), tap()])
    expect(replies.map((reply) => reply?.errcode)).toEqual([0, undefined])
    // Without stay a success keeps it busy, so the tap below sends nothing and the count stays at
    // 1; with stay it is free again and that tap sends the second request.
    expect(busy.value).toBe(!stay)
    await tap()
    expect(count()).toBe(requests)
  })

  test.each([
    ['refused', REFUSAL],
    ['down', NO_NETWORK],
  ] as const)('%s: tells why and can be sent again', async (trouble, message) => {
    const { app, tap } = await show()
    app.trouble(WRITE, trouble)
    expect(await tap()).toBeUndefined()
    await app.see(message)
    expect((await tap())?.errcode).toBe(0)
  })

  test('a refusal that the page handles is not toasted, and needs no recheck', async () => {
    const recheck = vi.fn(async () => true)
    // refused returns true for errcode 1, which hands the refusal to the page. A refusal is also a
    // reply, so nothing was lost that recheck would have to clear up.
    const { app, busy, tap } = await show({ refused: (reply) => reply.errcode === 1, lost: { recheck } })
    app.trouble(WRITE, 'refused')
    await tap()
    await app.settled()
    expect([app.find(REFUSAL), busy.value, recheck.mock.calls]).toEqual([undefined, false, []])
  })

  test.each([
    { rechecks: [true], sentAfterEachTap: [1, 2] },
    { rechecks: [false, false, true], sentAfterEachTap: [1, 1, 1, 2] },
  ])('after a lost reply nothing is sent until a recheck succeeds: $rechecks', async (row) => {
    const results = [...row.rechecks]
    // Each recheck uses up one result; the empty list at the end shows that all of them were asked
    // for.
    const { app, t, tap, count } = await show({ lost: { recheck: async () => results.shift()! } })
    app.trouble(WRITE, 'lost')
    // With [false, false, true] the first three taps leave the count at 1 and the fourth raises it
    // to 2; with [true] the second tap does.
    for (const [n, sent] of row.sentAfterEachTap.entries()) {
      await tap()
      expect(count()).toBe(sent)
      if (n === row.rechecks.length) continue
      await app.see(t.maybe_done)
      // Gone before the next tap, so that the message seen then is a new one.
      await app.gone(t.maybe_done)
    }
    expect(results).toEqual([])
  })

  test('is free again on a page that one comes back to, and after an error', async () => {
    const { busy, page, submit, tap } = await show()
    // The error goes on to the caller, but the submit is not left busy by it.
    await expect(submit(() => Promise.reject(new Error('broken')))).rejects.toThrow('broken')
    expect(busy.value).toBe(false)
    await tap()
    expect(busy.value).toBe(true)
    page.navigateTo('/pages-other/pages/account/forget/forget')
    // The submit has succeeded and stayed busy; it is the navigation that frees it.
    await until(() => !busy.value)
  })
})
