/*
 * Drives the pages for posts through taps and typed text, and checks the outcome in three places:
 * on the screen, in the requests that `app.sent` lists per route, and in the posts kept by the
 * mall. A reply can be held, lost, refused or rewritten, either through `network` while the app
 * opens or through `app` later; it has to be arranged before the tap that sends the request. The
 * first test is one long story in which each step builds on the state left by the one before. The
 * others open an app of their own and mostly start from a post that the mall already has.
 */
import { expect, test, vi } from 'vitest'
import type { MallApp } from '@mall/app'
import postsModule from '@mall/modules/posts'
import { phone } from '@/phone'
import { startPullDown } from '@/runtime/pull-down'
import { navigateTo, pressBack, topPage } from '@/runtime/stack'
import { setToken } from '@/shell/session'
import { fakePhone, LIN, open, startDoubleTap, until } from '../kit'

/**
 * Page paths stand here without a leading slash, the form that `app.onPage` and `app.page()`
 * compare with. `open` and `navigateTo` get the slash put in front.
 */
const FORM = 'publish/pages/publish_account/publish/publish'
const MINE = 'publish/pages/publish_account/my_publish/my_publish'
const SIGN_UP = 'publish/pages/publish_account/sign_up/sign_up_form'
const LIST = 'publish/pages/publish_index/publish/publish_list'
const DETAIL = 'publish/pages/publish_index/publish/publish_detail'
const HOME = 'publish/pages/publish_index/index/index'
const SIGN_IN = 'pages-other/pages/account/phone-login/phone-login'
const SAVE = 'app.publish/publish/publish_save'
const CATEGORIES = 'app.publish_cate/publish_cate/index'
const GET_USER = 'app.user/account_manage/get_user'
const ZHOU = 10087
const ROOM = 904

type App = Awaited<ReturnType<typeof open>>

const valueOf = async (app: App, field: string) => ((await app.see(field)) as HTMLInputElement).value
/**
 * The caller's options are spread last. A `query` among them would replace `{ id: ROOM }` as a
 * whole, and the form would no longer open for this post.
 */
const editRoom = (options: Parameters<typeof open>[1] = {}) =>
  open(`/${FORM}`, { signedIn: true, query: { id: ROOM }, ...options })

/** Each pick gives one picture. */
function camera() {
  // A mock, so that a test can check how many pictures the phone was asked for. The file holds a
  // single letter and is a PNG by its type alone.
  const pickImages = vi.fn(async () => ({
    ok: true as const,
    files: [new File(['x'], 'x', { type: 'image/png' })],
  }))
  // The phone hands back an upload's reply as text, so the mall's envelope is written out as JSON.
  // Each upload gets the same address; tests that use this camera cannot tell pictures apart by
  // it.
  const text = JSON.stringify({ errcode: 0, data: { file_url: `${location.origin}/files/x` } })
  fakePhone({ camera: { pickImages }, files: { upload: async () => ({ ok: true, text }) } })
  return pickImages
}

test('a post is published, refused, edited, approved, signed up for and taken down', async () => {
  // Filled by the `mall` callback while `open` runs, hence the `!`. It may be read once `open` has
  // resolved.
  let shop!: MallApp
  camera()
  const app = await open(`/${MINE}`, { signedIn: true, mall: (fresh) => (shop = fresh) })
  const posts = shop.subjects.use(postsModule)
  await app.see('合租找室友')
  await app.tap((await app.see('我要发布')).closest('button')!)
  await app.settled()
  // Going on without a category is refused: the form stays at its first step and shows the hint
  // that is awaited next.
  await app.tap('下一步')
  await app.see('请选择发布分类')
  await app.tap('户外')
  await app.tap('下一步')
  await app.type('标题（最多20字）', '夜跑')
  await app.type('请输入描述', '周五绕湖一圈')
  // Waits for each picture before the next pick, so the count goes 1, then 2, and a lost first
  // picture cannot hide behind the second.
  for (const count of [1, 2]) {
    await app.tap(app.root.querySelector<HTMLElement>('.upload')!)
    await until(() => app.root.querySelectorAll('.held').length === count)
  }
  await app.type('请输入时间', '周五 20:00')
  await app.tap('请选择费用')
  await app.tap('免费')
  await app.tap('添加一行')
  await app.type('请输入参数名', '配速')
  await app.type('请输入参数值', '六分')
  await app.tap('需要报名')
  await app.tap('添加一行报名信息')
  await app.type('请输入报名参数', '昵称')
  await app.tap('请选择活动地点')
  await app.type('小区/写字楼/学校等', '断桥')
  await app.tap('西湖断桥')
  await app.onPage(FORM)
  await app.see('西湖断桥')
  // The chosen place travels from the picker to the form through this storage key. The form has to
  // clear it after reading, or a later visit would find the old place again.
  expect(phone.storage.get('publish-template-area')).toBeUndefined()

  // Neither another category in between nor a refusal loses anything.
  for (const category of ['整租', '户外']) {
    // Back leads from the fields to the categories, not out of the form. The round ends on 户外
    // again, so what was typed for that category has to return with it.
    pressBack()
    await app.tap(category)
    await app.tap('下一步')
  }
  await app.tap('发布')
  // This first try has no city and is refused by the mall, not by the form: the request does go
  // out. Settling first lets the refusal arrive before the city is chosen.
  await until(() => app.sent(SAVE).length)
  await app.settled()
  await app.tap((await app.see('发布城市')).nextElementSibling as HTMLElement)
  await app.tap('浙江省')
  await app.tap('杭州市')
  await app.tap('发布')
  await app.onPage(DETAIL)
  for (const text of ['审核中', '夜跑', '周五 20:00', '免费', '配速', '六分', '西湖断桥']) await app.see(text)
  await until(() => app.root.querySelector('.map-pin'))
  const [first, second] = app.sent(SAVE)
  expect(first).toMatchObject({ id: '0', category_id: '4', sub_category_id: '41', publish_city_id: '0' })
  // Comparing the whole second request with the first proves that the detour through another
  // category and the refusal changed nothing: the city, from 0 to 330100, is the one difference.
  expect(second).toEqual({ ...first, publish_city_id: '330100' })

  // The detail page carries the new post's id in its query. The mall's map is keyed by numbers, so
  // it is converted before use.
  const id = Number(topPage()!.query.id)
  posts.refuse(id, '请写明距离')
  pressBack()
  await app.tap('已失效')
  // The row's text has something in front of the title, so the pattern is tied to the end: it
  // matches what ends in ": 夜跑".
  await app.tap(/: 夜跑$/)
  await app.tap('审核未通过')
  await app.see('审核未通过原因: 请写明距离')
  await app.tap(/: 夜跑$/)
  await app.tap('修改')
  await app.type('请输入描述', '周五绕湖十公里')
  await app.tap('发布')
  await app.onPage(DETAIL)
  // Sending the edit does not make the post public; it stands at -1 until `approve` below. The
  // question is still there although the edit touched just the description, and the one-element
  // array demands exactly one gallery picture.
  expect(posts.all.get(id)).toMatchObject({ status: -1, questions: ['昵称'], gallery: [expect.any(String)] })
  await app.see('西湖断桥')
  posts.approve(id)

  // Changes the user inside the running app. The token is set before the list opens, so that the
  // list is requested for the new user; the post is then found by its edited description, which
  // also shows that the edit was approved.
  async function findAs(user: number) {
    setToken(app.mall.signIn(user))
    navigateTo(`/${LIST}`)
    await app.onPage(LIST)
    await app.tap('周五绕湖十公里')
  }
  await findAs(ZHOU)
  await app.tap('我要报名')
  await app.tap('提交申请')
  await app.settled()
  // An empty answer is stopped on the page, so no request may have gone out by now.
  expect(app.sent('app.publish/sign_up/sign_up_form_save')).toEqual([])
  // The message has the same words as the field's hint.
  await until(() => app.find('请输入昵称') instanceof HTMLInputElement)
  await app.type('请输入昵称', '小周')
  await app.tap('提交申请')
  await app.onPage(DETAIL)
  await app.tap('我要报名')
  await app.see('您已报名')

  await findAs(LIN)
  await app.tap('报名列表')
  // The owner sees an answer joined to its question in one line, with the question as it was typed
  // into the form.
  expect((await app.see('小周')).textContent?.trim()).toBe('昵称 : 小周')
  navigateTo(`/${MINE}`)
  await app.tap(/: 夜跑$/)
  await app.tap('下架')
  await app.tap('确定')
  await app.gone('夜跑')
  // Taking a post down does not delete it. The record can still be found by its id, with status 0,
  // while the list no longer shows it.
  expect(posts.all.get(id)!.status).toBe(0)
}, 60_000)

test('of two posts that are taken down in a row neither stays', async () => {
  const app = await open(`/${MINE}`, { signedIn: true })
  // Holds the replies until both posts are confirmed, so the second is taken down while the first
  // is still unanswered. Whatever the page does on the first reply must not bring the other row
  // back.
  const release = app.hold('app.publish/publish/update_status')
  for (const name of ['合租找室友', '实木餐椅两把'])
    for (const text of [new RegExp(`: ${name}$`), '下架', '确定']) await app.tap(text)
  release()
  for (const name of ['合租找室友', '实木餐椅两把']) await app.gone(name)
})

test('an edited post keeps its values when the categories come late, and sends only what is left', async () => {
  let release!: () => void
  // The hold has to be in place before the form asks for its categories, which happens during
  // `open`. So the post's values are on the screen first and the categories follow.
  const app = await editRoom({ network: ({ hold }) => (release = hold(CATEGORIES)) })
  await app.see('单间')
  release()
  pressBack()
  // The categories arrived after the post, yet the post's own one has to be ticked.
  expect(await app.see('合租')).toHaveAttribute('aria-checked', 'true')
  await app.tap('房屋租赁')
  await app.tap('合租')
  await app.tap('下一步')
  expect(await valueOf(app, '请输入月租')).toBe('¥2,100')

  const row = (await app.see('月租')).closest('.van-swipe-cell')!
  // Removal takes two taps: the first uncovers the delete button, the second deletes. Both
  // searches are limited to this row, since other rows have buttons with the same words.
  await app.tap(app.find('移除此行', row)!)
  await app.tap(app.find('删除', row)!)
  await app.tap('无需报名')
  const answer = app.hold(SAVE)
  // Both taps fall while the reply is held, so the second meets a request that is still running.
  // It must not send another; `more` below has to be empty.
  await app.tap('发布')
  await app.tap('发布')
  answer()
  await app.onPage(DETAIL)
  const [form, ...more] = app.sent(SAVE)
  expect(more).toEqual([])
  expect(form).toMatchObject({ id: '904', is_sign_up: '0' })
  // Without sign-up the template is left out of the request altogether, not sent as an empty list.
  expect(form).not.toHaveProperty('sign_up_template')
  // The rows travel as JSON text in one field. The rent, deleted above, is missing from the names,
  // and the others keep their order.
  const names = (JSON.parse(form!.template!) as { name: string }[]).map(({ name }) => name)
  expect(names).toEqual(['rooms', 'size', 'place', 'phone'])
})

test('a double tap neither publishes nor deletes what comes to lie under the finger', async () => {
  const app = await editRoom()
  await app.see('单间')
  pressBack()
  // The first tap happens at once; the returned function makes the second tap on whatever element
  // it is given. Here the publish button appears after the step changed, and the second half of
  // the double tap must not press it.
  const secondTap = startDoubleTap(await app.see('下一步'))
  secondTap(await app.see('发布'))
  await app.settled()
  expect(app.sent(SAVE)).toEqual([])

  const row = (await app.see('月租')).closest('.van-swipe-cell')!
  // The same trap within a row: the delete button comes up after the first tap, and the row has to
  // survive the second.
  startDoubleTap(app.find('移除此行', row)!)(app.find('删除', row)!)
  // A function, because the buttons must be read again after a removal.
  const marks = () => [...app.root.querySelectorAll<HTMLElement>('.held .remove')]
  const before = marks()
  // Removes the second picture, then taps the first one's button as the other half of the double
  // tap. If there were three pictures, two would have to be left, not one.
  startDoubleTap(before[1]!)(before[0]!)
  await app.settled()
  expect([row.isConnected, marks().length]).toEqual([true, before.length - 1])
})

test('a double tap sends once when the reply is lost at once', async () => {
  // With a lost reply the mall may well have acted, so the page can just say that the request
  // possibly took effect, and it offers the button again.
  const app = await editRoom({ network: ({ trouble }) => trouble(SAVE, 'lost') })
  const secondTap = startDoubleTap(await app.see('发布'))
  await app.see(/可能已经生效/)
  // The button is usable again by now, but this tap still belongs to the first one. Counting it as
  // a new try would send the post twice.
  secondTap(await app.see('发布'))
  await app.settled()
  expect(app.sent(SAVE)).toHaveLength(1)
})

/** The first reply is in doubt; the second try changes the description. */
async function sendTwice(app: Awaited<ReturnType<typeof open>>): Promise<void> {
  // Callers arm the trouble for `SAVE` beforehand. Without it this tap would publish at once and
  // the awaited message would not appear.
  await app.tap('发布')
  await app.see(/可能已经生效/)
  await app.settled()
  await app.type('请输入描述', '橘色，三岁')
  await app.tap('发布')
  await app.onPage(DETAIL)
}

test('a new post whose reply was lost is filed once, also when it is sent again', async () => {
  let shop!: MallApp
  camera()
  const app = await open(`/${FORM}`, { signedIn: true, mall: (fresh) => (shop = fresh) })
  for (const text of ['其他', '下一步', '请选择发布城市', '浙江省', '杭州市']) await app.tap(text)
  await app.type('标题（最多20字）', '寻猫')
  await app.type('请输入描述', '橘色')
  await app.tap(app.root.querySelector<HTMLElement>('.upload')!)
  await until(() => app.root.querySelector('.held'))
  // Armed after the upload and just before sending, and without a count, so the second try gets
  // through.
  app.trouble(SAVE, 'lost')
  await sendTwice(app)
  const filed = shop.subjects.use(postsModule).newestFirst(({ title }) => title === '寻猫')
  // The array demands exactly one post with this title. It carries the changed description, so the
  // second try updated the post filed by the first instead of adding another.
  expect(filed).toMatchObject([{ description: '橘色，三岁' }])
})

test.each(['lost', 'down'] as const)(
  'a post without a picture whose first reply was %s is filed once',
  async (trouble) => {
    let shop!: MallApp
    const app = await open(`/${FORM}`, {
      signedIn: true,
      mall(fresh) {
        shop = fresh
        const posts = fresh.subjects.use(postsModule)
        // Stands in for the mall's own saving and files posts without a picture. Id 0 adds a post
        // for LIN, copied from `ROOM` with the new words; another id overwrites that post, so a
        // repeated send with a known id leaves the count as it is.
        const file = (id: number, title: string, description: string) => {
          const content = { title, description, image: '' }
          return id
            ? Object.assign(posts.all.get(id)!, content)
            : posts.add(LIN, { ...posts.all.get(ROOM)!, ...content })
        }
        // Last year's has the same words.
        file(0, '寻猫', '橘色')
        fresh.mall.override(SAVE, (call) =>
          file(call.number('id'), call.text('title'), call.text('description')),
        )
      },
    })
    await app.tap('其他')
    await app.tap('下一步')
    await app.type('标题（最多20字）', '寻猫')
    await app.type('请输入描述', '橘色')
    app.trouble(SAVE, trouble)
    await sendTwice(app)
    const filed = shop.subjects.use(postsModule).newestFirst(({ title }) => title === '寻猫')
    // Two posts, newest first: the changed one and last year's, untouched. Had the second try
    // taken the old post for its own, the old description would be gone; had it filed one more,
    // there would be three.
    expect(filed.map(({ description }) => description)).toEqual(['橘色，三岁', '橘色'])
  },
)

test('the form is still there after a district was chosen on the way to its place', async () => {
  const app = await editRoom({ stored: { city: { city_id: 330100, city_name: '杭州市' } } })
  await app.type('请输入描述', '朝南')
  // Goes from the place field to the picker, on to the choice of city, and into the districts. The
  // form stays below all these pages and has to keep the description typed before.
  for (const text of ['文三数码街', '杭州市', '切换区县', '西湖区']) await app.tap(text)
  await app.type('小区/写字楼/学校等', '断桥')
  await app.tap('西湖断桥')
  await app.onPage(FORM)
  await app.see('西湖断桥')
  expect(await valueOf(app, '请输入描述')).toBe('朝南')
})

test('the list shows that a post was taken down when the reply got lost', async () => {
  const app = await open(`/${MINE}`, { signedIn: true })
  app.trouble('app.publish/publish/update_status', 'lost')
  for (const text of [/: 合租找室友$/, '下架', '确定']) await app.tap(text)
  await app.see(/可能已经生效/)
  // The reply did not tell whether it worked, yet the row has to go, because the mall did take the
  // post down.
  await app.gone('合租找室友')
})

test('a card has one call button, which offers all of its numbers', async () => {
  const call = vi.fn(() => ({ ok: true as const }))
  fakePhone({ dialler: { call } })
  const app = await open(`/${LIST}`, {
    mall({ subjects }) {
      const room = subjects.use(postsModule).all.get(ROOM)!
      // Emptying `entries` leaves the description as the source of the numbers. It is changed
      // before the page asks for the list.
      Object.assign(room, { description: '电话 13900000001 13900000002', entries: [] })
    },
  })
  const button = await app.see('13900000001')
  // The card shows the first number alone; the second turns up among the choices after the tap.
  expect(app.find('13900000002')).toBeUndefined()
  await app.tap(button)
  await app.tap('13900000002')
  await until(() => call.mock.calls.length)
  // One call with one number. The page is still the list, so tapping the button did not also open
  // the post under it.
  expect([call.mock.calls, app.page()]).toEqual([[['13900000002']], LIST])
})

test('a post that did not load offers another try instead of an empty form', async () => {
  // The trouble is given no count and hits one request, so the try below succeeds.
  const app = await editRoom({ network: ({ trouble }) => trouble('app.publish/publish/data', 'down') })
  await app.settled()
  // Neither step of the form may show: a form without the post's values could be sent and
  // overwrite them.
  expect([app.find('发布'), app.find('下一步')]).toEqual([undefined, undefined])
  await app.tap(app.root.querySelector<HTMLElement>('.page-scroll .app-button')!)
  expect(await valueOf(app, '标题（最多20字）')).toBe('合租找室友')
})

test('a left-over place enters no field, and a pick takes only what fits into the gallery', async () => {
  const pick = camera()
  const place = { area: '别处', lat: 1, lng: 1 }
  // `index` says which field a place is meant for. This one lies in storage before the form opens;
  // another, for index 0, is put there while it is open.
  const app = await editRoom({ stored: { 'publish-template-area': { ...place, index: 3 } } })
  await app.see('文三数码街')
  phone.storage.set('publish-template-area', { ...place, index: 0 })
  // Nothing was opened on top of the form, so the event of coming back to it is fired by hand.
  topPage()!.call('show')
  await app.settled()
  expect(await valueOf(app, '请输入月租')).toBe('¥2,100')
  expect(app.find('别处')).toBeUndefined()
  await app.tap(app.root.querySelector<HTMLElement>('.upload')!)
  // The phone is asked for as many pictures as there is still room for, which is 6 for this post.
  expect(pick).toHaveBeenCalledWith({ count: 6 })
})

test.each([
  [LIST, {}],
  [DETAIL, { id: ROOM }],
  [MINE, {}],
  [SIGN_UP, { id: 3 }],
  ['publish/pages/publish_account/sign_up/sign_up_list', { id: ROOM }],
])('what users wrote runs nothing and stays in its box on %s', async (path, query) => {
  // Three tricks in one text: a handler that would run, a fixed box 9000 pixels high, and 300
  // letters without a place to break the line.
  const text = `<img src="x" onerror="alert(1)"><div style="position:fixed;height:9000px">${'W'.repeat(300)}</div>`
  const rows = [{ name: text, value: text }]
  const app = await open(`/${path}`, {
    signedIn: true,
    query,
    mall({ subjects }) {
      subjects.users.get(LIN).name = text
      const { all } = subjects.use(postsModule)
      all.get(3)!.questions = [text]
      const signUps = [{ userId: ZHOU, answers: rows }]
      // The text goes into each part of the post that users write, including the answers of a
      // sign-up, before any page loads it.
      Object.assign(all.get(ROOM)!, { title: text, description: text, tags: text, ownRows: rows, signUps })
    },
  })
  await app.see(/WWW/)
  await app.settled()
  const { scrollWidth, clientWidth, scrollHeight } = topPage()!.scroller!
  expect(app.root.querySelector('[onerror]')).toBeNull()
  // Equal widths mean that the long word was broken or clipped and does not push the page
  // sideways.
  expect(scrollWidth).toBe(clientWidth)
  expect(scrollHeight).toBeLessThan(9000)
})

test.each([
  ['a guest', false, SIGN_IN],
  ['a user without a mobile number', ZHOU, 'pages-account/pages/account/account_manage/mobile'],
  ['anybody else', true, FORM],
])('the button for a new post leads %s on', async (_, signedIn, next) => {
  // The guest has no session, a number signs in that user, and `true` stands for the ready user.
  // The list is narrowed to one category, so the bicycle must be missing.
  const app = await open(`/${LIST}`, { signedIn, query: { cate_id: 2 } })
  await app.see('招聘求职')
  expect(app.find(/公路车/)).toBeUndefined()
  await app.tap('我要发布')
  await app.onPage(next)
})

test.each([
  ['a guest', false, SIGN_IN],
  ['a user with an outside page', true, 'pages-other/pages/system/outer_route/outer_route'],
])('the home of the posts sends %s away once, and then to the home tab', async (_, signedIn, away) => {
  const app = await open(`/${HOME}`, {
    signedIn,
    // Changes the mall's real reply in place, so the rest of the user record stays as it is.
    network: ({ answer }) => answer(GET_USER, ({ data }) => void (data.veltro = 'https://forum.invalid/')),
  })
  await app.onPage(away)
  // Coming back must not send the user away a second time, which would trap them between the two
  // pages; the home tab follows instead.
  pressBack()
  await app.onPage('pages/index/home/home')
})

test.each(['', 'javascript:alert(1)'])(
  'with the outside address %o the composed home shows',
  async (veltro) => {
    const app = await open(`/${HOME}`, {
      signedIn: true,
      stored: { isHomeEnter: true },
      network: ({ answer }) => answer(GET_USER, ({ data }) => void (data.veltro = veltro)),
    })
    await app.see(/公路车/)
    await app.settled()
    // Neither value may lead away: the posts appear and the page is still the same one after
    // everything has settled.
    expect(app.page()).toBe(HOME)
  },
)

/** Whether a line of its text is cut through. */
function cutsALine(box: Element): boolean {
  const end = box.getBoundingClientRect().bottom
  const texts = document.createTreeWalker(box, NodeFilter.SHOW_TEXT)
  const range = document.createRange()
  // Walks the text nodes, because a range over text gives a rectangle for each line, while an
  // element's box would span several lines at once.
  while (texts.nextNode()) {
    range.selectNodeContents(texts.currentNode)
    // A line is cut when it starts above the lower edge and ends below it. With the edge at 100, a
    // line from 90 to 110 counts; one from 80 to 100.6 does not, as one pixel is allowed for
    // rounding.
    for (const line of range.getClientRects()) if (line.top < end - 1 && line.bottom > end + 1) return true
  }
  return false
}

test.each([
  ['a long text', '周末一起去爬山。'.repeat(60)],
  ['short paragraphs', '<p>周末爬山</p>'.repeat(20)],
  ['large letters', `<div style="font-size: 41px">${'周末一起去爬山。'.repeat(9)}</div>`],
  [
    'lines of many sizes',
    [12, 31, 17, 44, 12, 28].map((px) => `<h2 style="font-size: ${px}px">爬山</h2>`).join(''),
  ],
])('the beginning of a post with %s ends on a whole line, and loads no picture', async (_, description) => {
  const app = await open(`/${LIST}`, {
    network: ({ answer }) =>
      answer('app.publish_index/publish_index/index', (data) => {
        // Each post of the real list gets the same description, so the first one found will do.
        // The picture in front would show if it were kept.
        for (const post of data.data.data)
          post.description = `<img src="/pictures/x.png" width="9" height="9">${description}`
      }),
  })
  const words = await until(() => app.root.querySelector('article .rich-text'))
  await app.settled()
  // The text has to be longer than its box, or the check for a cut line would prove nothing. The
  // lower limit of 40 rules out a box that shrank to almost nothing.
  expect(words.scrollHeight).toBeGreaterThan(words.clientHeight)
  expect(words.clientHeight).toBeGreaterThan(40)
  expect([cutsALine(words), words.querySelector('img')]).toEqual([false, null])
})

test('the field for tags is as high as its text', async () => {
  const app = await editRoom()
  const field = (await app.see('请输入标签，以逗号隔开')) as HTMLTextAreaElement
  const low = field.clientHeight
  await app.type('请输入标签，以逗号隔开', '近地铁，拎包入住，'.repeat(20))
  expect(field.clientHeight).toBeGreaterThan(low * 2)
  // Equal heights mean that the field does not scroll inside.
  expect(field.scrollHeight).toBe(field.clientHeight)
  await app.type('请输入标签，以逗号隔开', '近地铁')
  // Shrinking is checked too: a height taken from `scrollHeight` without resetting it first grows
  // but does not go down again.
  expect(field.clientHeight).toBe(low)
})

test('another try brings the publisher with the posts', async () => {
  const USER = 'app.publish_index/publish_index/get_publish_user'
  const app = await open('/publish/pages/publish_index/publish/publish_user_center', {
    query: { uid: ZHOU },
    network: ({ trouble }) => {
      // Both requests fail once, so a retry that reads just the posts would leave the page without
      // the publisher's name.
      trouble(USER, 'down')
      trouble('app.publish_index/publish_index/index', 'down')
    },
  })
  await app.tap('重试')
  await app.see('周野')
})

test('own posts stay as they are when a pull-down fails', async () => {
  const app = await open(`/${MINE}`, { signedIn: true })
  const post = await until(() => app.root.querySelector('.paged-list .words'))
  app.trouble('app.publish/publish/publish_list', 'down')
  startPullDown(topPage()!)
  await app.see('网络连接失败，请检查后重试')
  await app.settled()
  // The very element from before is still in the document, so the rows were kept and not built
  // again. A message is enough here; the retry button would have replaced the list.
  expect([post.isConnected, app.find('重试')]).toEqual([true, undefined])
})
