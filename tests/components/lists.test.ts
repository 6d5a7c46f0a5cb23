/*
 * Drives the state of the paged list and its component together, against a transport that plays
 * the mall. show() mounts one list in a 600 px box and hands the test the mall, so a test changes
 * what the next answers hold and then compares the rows in the state with the rows drawn. The
 * transport counts the requests under way, which settled() goes by. The last test opens pages of
 * the app instead and compares the place before leaving with that after coming back.
 */
import { createApp, h } from 'vue'
import { expect, onTestFinished, test, vi } from 'vitest'
import { usePagedList, type PagedRows } from '@/components/list/paged-list'
import PagedList from '@/components/list/PagedList.vue'
import type { HelpArticleRow } from '@/records/page-builder'
import { Page, pageKey } from '@/runtime/page'
import { pageTable } from '@/runtime/page-table'
import { resetHttp, setTransport } from '@/shell/http'
import { navigateBack, navigateTo, topPage } from '@/runtime/stack'
import { open, settle, until, wait } from '../kit'

/**
 * Counts up from `from`: numbers(3, 5) gives 5, 6, 7.
 */
const numbers = (count: number, from = 1) => Array.from({ length: count }, (_, i) => from + i)

/** A list on a page of 600 px, and a mall that owns `ids`, ten to a page. */
function show({ ids = numbers(1000), height = 30, read = (rows: HelpArticleRow[]) => rows } = {}) {
  // Tests change it while the list is in use. A request reads ids and hold as it arrives, but down
  // and refusal only once its wait is over, so a change made in between still counts for those
  // two.
  const mall = {
    ids,
    /** What the app sends with each request. */
    tab: 'a',
    asked: [] as string[],
    atOnce: 0,
    /** The next answers are no answers. */
    down: 0,
    /** What the mall says in place of rows. */
    refusal: '',
    /** Holds the answers to requests of this tab. */
    hold: undefined as { tab: string; until: Promise<void> } | undefined,
  }
  const traffic = { open: 0, changes: 0 }
  setTransport(async (url, init) => {
    if (url.endsWith('/init')) return Response.json({ errcode: 0, data: { auth_token_name: 'token' } })
    const form = new URLSearchParams(String(init.body))
    const page = Number(form.get('page'))
    const tab = form.get('tab')!
    mall.asked.push(`${tab}${page}`)
    // The request counts itself before the comparison, so 1 means that no two were under way
    // together.
    mall.atOnce = Math.max(mall.atOnce, ++traffic.open)
    // Page 2 takes the ids at 10 to 19. Past the end the slice is empty, not an error.
    const data = mall.ids.slice((page - 1) * 10, page * 10).map((id) => ({ id, tab }))
    const last_page = Math.ceil(mall.ids.length / 10)
    await (mall.hold?.tab === tab ? mall.hold.until : wait(5))
    traffic.open--
    traffic.changes++
    // The check before the decrement holds the count at 0; otherwise it would go to -1, which is
    // truthy, and later answers would fail too.
    if (mall.down && mall.down--) throw new TypeError('Failed to fetch')
    if (mall.refusal) return Response.json({ errcode: 1, message: mall.refusal, data: {} })
    return Response.json({
      errcode: 0,
      data: { data: { data, current_page: page, last_page, per_page: 10 } },
    })
  })

  const root = document.createElement('div')
  root.style.cssText = 'height: 600px; overflow: auto'
  document.body.append(root)
  let list!: PagedRows<HelpArticleRow>
  const app = createApp({
    setup() {
      list = usePagedList({
        route: 'app.diy_page/page/help_list',
        rows: ({ data }) => read(data.data),
        paging: ({ data }) => data,
        params: () => ({ tab: mall.tab }),
        id: (row) => row.id,
      })
      return () =>
        h(
          PagedList<HelpArticleRow>,
          { list },
          {
            default: ({ row }: { row: HelpArticleRow }) =>
              h('p', { style: { height: `${height}px` } }, row.id),
          },
        )
    },
  })
  app.provide(pageKey, new Page(pageTable.get('pages/cart/cart/cart')!, {}))
  app.mount(root)
  onTestFinished(() => {
    app.unmount()
    root.remove()
    resetHttp()
  })
  return {
    mall,
    list,
    root,
    settled: () => settle(root, traffic),
    shown: () => [...root.querySelectorAll('p')].map((row) => Number(row.textContent)),
    retry: () =>
      [...root.querySelectorAll('button')].find((button) => button.textContent?.includes('重试'))!.click(),
  }
}

test('short pages fill the screen one after the other, and no more than that', async () => {
  const { mall, list, root, shown, settled } = show({ height: 6 })
  await list.reload()
  // Pages of the app ask for more 800 px before the end.
  await until(() => root.scrollHeight > 1400)
  // Rows of 6 px make 60 px a page, so the rows alone pass 1400 px with page 24, at 1440. The
  // bound of 1600 below leaves room for a page or two more, not for a list that goes on loading.
  await settled()
  const pages = mall.asked.length
  expect(root.scrollHeight).toBeLessThan(1600)
  expect(mall.asked).toEqual(numbers(pages).map((page) => `a${page}`))
  expect(mall.atOnce).toBe(1)
  expect(shown()).toEqual(numbers(pages * 10))
})

test('scrolling brings every row once, to the last; those far away are gone, but not their place', async () => {
  const { mall, list, root, shown } = show({ ids: numbers(400), height: 100 })
  await list.reload()
  // New rows move the end further down, so each try scrolls anew until page 40 is in.
  await until(() => {
    root.scrollTop = root.scrollHeight
    return list.status.value === 'noMore'
  }, 10_000)
  expect(list.rows.value.map((row) => row.id)).toEqual(numbers(400))
  expect(mall.asked).toHaveLength(40)
  expect(mall.atOnce).toBe(1)
  await until(() => shown().length < 150 && shown().at(-1) === 400)

  const top = root.getBoundingClientRect().top
  for (const line of [200, 30, 390]) {
    root.scrollTop = (line - 1) * 100
    await until(() => {
      const row = [...root.querySelectorAll('p')].find((one) => one.textContent === String(line))
      return row && Math.abs(row.getBoundingClientRect().top - top) < 2
    })
  }
  expect(shown().length).toBeLessThan(150)
})

test('the late answer of a former tab reaches nobody', async () => {
  const { mall, list, shown } = show({ ids: numbers(10) })
  let release!: () => void
  mall.hold = { tab: 'a', until: new Promise((resolve) => (release = resolve)) }
  const late = list.reload()
  mall.tab = 'b'
  mall.ids = numbers(5, 500)
  // The hold is for tab a alone, so this request is answered after the usual 5 ms and its rows are
  // in before the late ones arrive.
  await list.reload(true)
  release()
  await late
  expect(list.rows.value.map((row) => row.id)).toEqual(numbers(5, 500))
  await until(() => shown().length)
  expect(shown()).toEqual(numbers(5, 500))
})

test('a pull-down that fails leaves the list as it is, and the next page comes after it', async () => {
  // Ten rows of 200 px are 2000 px, more than the 600 on view and the 800 ahead, so the list asks
  // for nothing by itself and the requests can be counted exactly.
  const { mall, list, settled } = show({ ids: numbers(40), height: 200 })
  await list.reload()
  await list.more()
  await settled()
  mall.down = 1
  await list.refresh()
  expect([list.status.value, list.rows.value.length]).toEqual(['more', 20])
  // The failed refresh asked for page 1 but must not move the count of pages: what follows page 2
  // is page 3.
  await list.more()
  expect(list.rows.value.map((row) => row.id)).toEqual(numbers(30))
  expect(mall.asked).toEqual(['a1', 'a2', 'a1', 'a3'])
  await list.refresh()
  expect(list.rows.value).toHaveLength(10)
  // What a reload was to bring is still missing.
  mall.down = 2
  // Not awaited, so that the refresh comes in while the reload is under way. The outcome is that
  // of a failed reload, not the untouched list that a failed refresh left further up.
  void list.reload()
  await list.refresh()
  expect(list.status.value).toBe('failed')
})

test('a page that does not come leaves the rows alone and is asked for again on request only', async () => {
  const { mall, list, root, retry, shown, settled } = show({ ids: numbers(20), height: 200 })
  await list.reload()
  mall.down = 1
  root.scrollTop = root.scrollHeight
  await until(() => list.status.value === 'failed')
  await settled()
  expect(mall.asked).toEqual(['a1', 'a2'])
  expect(shown()).toEqual(numbers(10))
  retry()
  await until(() => shown().length === 20)
  expect(mall.asked).toEqual(['a1', 'a2', 'a2'])

  // A refresh that fails keeps what there is; the next try starts at the first page, not behind the last.
  mall.down = 1
  await list.reload()
  expect(shown()).toEqual(numbers(20))
  retry()
  // The six are a1, a2, a2, then the a1 that failed, a1 again and a2.
  await until(() => mall.asked.length === 6 && list.status.value === 'noMore')
  await until(() => shown().length === 20)
  expect(shown()).toEqual(numbers(20))
})

test('without a first answer there is another try, and then what the mall has', async () => {
  const { mall, list, root, retry } = show({ ids: [] })
  mall.down = 1
  await list.reload()
  await until(() => root.textContent?.includes('重试'))
  retry()
  await until(() => root.textContent?.includes('暂无数据'))
})

// Both come with errcode 1, so it is the wording that picks the button.
test.each([
  ['服务不存在', '返回'],
  ['请稍后再试', '重试'],
])('a first answer "%s" leads to "%s"', async (refusal, label) => {
  const { mall, list, root } = show()
  mall.refusal = refusal
  await list.reload()
  await until(() => root.textContent?.includes(refusal))
  expect(root.querySelector('button')?.textContent?.trim()).toBe(label)
})

test('rows that the app itself cannot read are no empty list', async () => {
  const report = vi.spyOn(window, 'reportError').mockReturnValue()
  onTestFinished(() => report.mockRestore())
  // The mall's rows hold just id and tab, so title is undefined and trim throws while the answer
  // is read.
  const slip = (rows: HelpArticleRow[]) => rows.map((row) => ({ ...row, title: row.title.trim() }))
  const { list, root } = show({ read: slip })
  await list.reload()
  await until(() => root.textContent?.includes('重试'))
  expect(report).toHaveBeenCalledOnce()
})

test.each([
  ['in the middle', [3, 7]],
  ['more than a page', numbers(12, 5)],
  ['all that had come', numbers(20)],
])('rows removed %s leave no gap behind them', async (_, removed) => {
  const { mall, list, root, shown } = show({ ids: numbers(45), height: 200 })
  await list.reload()
  await list.more()
  // With 3 and 7 gone, the third page of the mall starts at id 23. A list that simply went on from
  // page 2 to page 3 would miss 21 and 22.
  mall.ids = mall.ids.filter((id) => !removed.includes(id))
  list.change((rows) => rows.filter((row) => !removed.includes(Number(row.id))))
  await until(() => {
    root.scrollTop = root.scrollHeight
    return list.status.value === 'noMore'
  })
  await until(() => shown().length === mall.ids.length)
  expect(shown()).toEqual(mall.ids)
})

const RESERVATIONS = '/service/pages/service_reservation/service_reservation'

test.each([
  [`${RESERVATIONS}/list?id=1`, 'app.service_reservation/reservation/log', 'data'],
  [
    '/score/pages/score_account/score_recharge/recharge_order',
    'app.score_recharge/score_recharge/order_list',
    'data',
  ],
  ['/pages-account/pages/account/bankcard/bankcard_list', 'app.user/bank_card/bank_list', 'bank_list'],
] as const)('%s keeps its place when it is loaded anew', async (path, route, name) => {
  const app = await open(path, {
    signedIn: true,
    mall: ({ mall }) =>
      mall.override(route, (call) => {
        const current_page = call.page()
        // Page 1 has the ids 10 to 19 and page 4 those from 40 to 49, so none comes twice.
        const data = numbers(10, current_page * 10).map((id) => ({ id, status: 0, service_left_time: 1 }))
        return { [name]: { data, current_page, last_page: 4, per_page: 10 } } as never
      }),
  })
  const cards = () => app.root.querySelectorAll('.paged-list .block > *').length
  await until(() => cards() >= 10)
  const { scroller } = topPage()!
  await until(() => {
    scroller!.scrollTop = scroller!.scrollHeight
    return cards() === 40
  })
  await app.settled()
  const { scrollTop } = scroller!
  navigateTo('/pages-other/pages/system/setting/setting')
  await app.settled()
  const asked = app.sent(route).length
  // Holding the answers keeps the reload under way until it is known that coming back asked for
  // the list again.
  const release = app.hold(route)
  navigateBack()
  await until(() => app.sent(route).length > asked)
  release()
  await app.settled()
  expect([cards(), scroller!.scrollTop]).toEqual([40, scrollTop])
})
