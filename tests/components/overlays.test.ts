/*
 * Opens and closes what lies above a page, such as sheets, dialogs, the region picker and the
 * share panel, and checks the focus, the back steps and the choice they leave behind. Tests mainly
 * work on a page of widgets; where the phone takes part, replace() swaps in parts whose answers
 * the test releases or records. The region functions are also called directly on a small tree, the
 * same one that is stored for the picker.
 */
import { expect, onTestFinished, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { areasBelow, choiceOf, countryOf, knownPath } from '@/components/service/areas'
import { phone, replacePhone, type ShareContent } from '@/phone'
import type { AreaTree } from '@/records/app'
import { openDialog, showToast } from '@/runtime/feedback'
import { pressBack } from '@/runtime/stack'
import { open, until } from '../kit'
// Fetched before the first test's time runs.
import '@/dev/Widgets.vue'

const widgets = '/dev/pages/widgets/widgets/widgets'

function replace(parts: Parameters<typeof replacePhone>[0]): void {
  // replacePhone swaps the parts at once and returns the way back, which runs when the test is
  // over.
  onTestFinished(replacePhone(parts))
}

test('a sheet closes by its mask, its button, Escape and the back press, and gives the focus back', async () => {
  const app = await open(widgets)
  const sheet = () => app.root.querySelector<HTMLElement>('.layer:not([style*="none"])')
  const ways = [
    () => sheet()!.click(),
    () => app.tap('关闭'),
    () =>
      document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true })),
    () => pressBack(),
    () => history.back(),
  ]
  for (const close of ways) {
    const opener = await app.see('sheet')
    // click() from a script does not move the focus, so the opener has to get it first; it is what
    // the focus is compared with after closing.
    opener.focus()
    opener.click()
    await app.see('配送至')
    // Escape is sent to the focused element and bubbles up from there, so the focus has to be in
    // the sheet by now.
    await until(() => sheet()!.contains(document.activeElement))
    await close()
    await app.gone('配送至')
    expect(document.activeElement).toBe(opener)
    // A back press is to close the sheet and go no further, so the page beneath must still be the
    // one on top.
    await app.onPage(widgets.slice(1))
  }
})

test('Tab goes round inside a sheet and a dialog', async () => {
  const app = await open(widgets)
  await app.tap('share')
  const first = await app.see('微信朋友')
  await until(() => first.closest('.layer')!.contains(document.activeElement))
  await userEvent.tab({ shift: true })
  expect(document.activeElement?.textContent?.trim()).toBe('取消')
  await userEvent.tab()
  expect(first.closest('.layer')!.contains(document.activeElement)).toBe(true)

  void openDialog({ content: 'Sure?', confirmText: 'Do it', cancelText: 'Leave it' })
  await app.see('Sure?')
  // The third step shows the round: after the last button the focus is on the first again.
  for (const name of ['Leave it', 'Do it', 'Leave it']) {
    await userEvent.tab()
    expect(document.activeElement?.textContent?.trim()).toBe(name)
  }
})

test('a message makes room for the question of a dialog that opens after it', async () => {
  const app = await open(widgets)
  showToast('Saved, but the picture did not arrive')
  void openDialog({ title: 'Leave?', content: 'Sure? '.repeat(60), confirmText: 'Yes', cancelText: 'No' })
  const dialog = (await app.see('Leave?')).closest('.dialog')!
  const message = await app.see(/^Saved/)
  expect(message.getBoundingClientRect().bottom).toBeLessThan(dialog.getBoundingClientRect().top)
})

test('the close button of the picture viewer is on the screen, and no picture lies under it or the counter', async () => {
  const app = await open(widgets)
  await app.tap('pictures')
  const close = await app.see('关闭')
  await until(() => {
    const { x, y, width, height } = close.getBoundingClientRect()
    // The point is the middle of the button; if something lay on top, elementFromPoint would give
    // that instead.
    return y > innerHeight / 2 && close.contains(document.elementFromPoint(x + width / 2, y + height / 2))
  })
  const [counter, slides] = ['index', 'swipe'].map((part) =>
    document.querySelector(`.van-image-preview__${part}`)!.getBoundingClientRect(),
  )
  expect(slides!.top).toBeGreaterThanOrEqual(counter!.bottom)
  expect(slides!.bottom).toBeLessThanOrEqual(close.getBoundingClientRect().top)
})

test('going back gives the focus to the button that left the page', async () => {
  const app = await open('/pages-other/pages/system/setting/setting')
  const row = (await app.see('关于我们')).closest('button')!
  row.focus()
  row.click()
  await app.onPage('pages-other/pages/system/about_us/about_us')
  // Without this the last line could be true before the page was left at all.
  await until(() => document.activeElement !== row)
  pressBack()
  await until(() => document.activeElement === row)
})

/**
 * db holds the names by id, st the nesting, where 0 is an end and {} a level with nothing in it.
 * JavaScript walks whole-number keys in ascending order, so 10 comes before 11 although it is
 * written after it.
 */
const tree: AreaTree = {
  db: {
    1: { name: 'Elsewhere', py: 'elsewhere' },
    2: { name: '中国', py: 'zhongguo' },
    10: { name: '浙江', py: '' },
    11: { name: '澳门', py: '' },
    20: { name: '杭州', py: '' },
    21: { name: '宁波', py: '' },
    30: { name: '西湖', py: '' },
  },
  st: { 1: {}, 2: { 11: 0, 10: { 21: {}, 20: { 30: 0 } } } },
}

test('the region tree is read by the country in use and as deep as it goes', () => {
  expect([countryOf(tree, 'zhongguo'), countryOf(tree, 'none')]).toEqual(['2', '1'])
  const names = (path: string[]) => areasBelow(tree, path).map(({ name }) => name)
  expect(names(['2'])).toEqual(['浙江', '澳门'])
  expect(names(['2', '10'])).toEqual(['杭州', '宁波'])
  // An end, an empty level, an end one level deeper, an unknown id and a step below an end: all
  // give an empty list rather than an error.
  for (const end of [['2', '11'], ['2', '10', '21'], ['2', '10', '20', '30'], ['9'], ['2', '11', '20']])
    expect(names(end)).toEqual([])
  expect(knownPath(tree, '2', [10, 20, 30])).toEqual(['10', '20', '30'])
  // The path is cut at the first unknown id; 30 is dropped although it exists, as there is no way
  // to it through 99.
  expect(knownPath(tree, '2', [10, 99, 30])).toEqual(['10'])
  expect(choiceOf(tree, '2', ['11'])).toEqual({
    country: { id: '2', name: '中国' },
    province: { id: '11', name: '澳门' },
    area: '澳门',
  })
})

test('a region is chosen level by level, and a province without cities at once', async () => {
  const app = await open(widgets, { stored: { area_js: tree } })
  const chosen = () => app.root.querySelector('output')!.textContent
  await app.tap('area')
  await app.tap('浙江')
  await app.tap('杭州')
  await app.tap('西湖')
  await app.gone('收货地区选择')
  expect(chosen()).toBe('浙江杭州西湖')

  await app.tap('area')
  expect((await app.see('西湖')).closest('[aria-current]')).toBeTruthy()
  await app.tap('浙江')
  // 澳门 has no level below, so this one tap completes the choice.
  await app.tap('澳门')
  await app.gone('收货地区选择')
  expect(chosen()).toBe('澳门')

  await app.tap('city')
  await app.tap('浙江')
  // 杭州 has 西湖 below it, yet the city picker is done at the second level.
  await app.tap('杭州')
  await app.gone('选择城市')
  expect(chosen()).toBe('浙江杭州')
})

test('Escape closes a sheet also when what was tapped last is gone from it', async () => {
  const app = await open(widgets, { stored: { area_js: tree } })
  const opener = await app.see('area')
  opener.focus()
  opener.click()
  const province = await app.see('浙江')
  province.focus()
  province.click()
  await app.see('杭州')
  // The tapped province goes with its level, and the browser then leaves the focus on body,
  // outside the sheet. A key pressed there would not pass through the sheet.
  await until(() => document.activeElement !== document.body)
  document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }))
  await app.gone('收货地区选择')
  expect(document.activeElement).toBe(opener)
})

test('a picker without its regions fetches them', async () => {
  const app = await open(widgets)
  await until(() => phone.storage.get('area_js'))
  // The regions were waited for first, since a fetch still under way could store them again after
  // the removal.
  phone.storage.remove('area_js')
  app.trouble('app.util/area_js', 'down')
  await app.tap('area')
  await app.tap('重试')
  await app.see('浙江省')
})

test('pictures are sent side by side, keep the picked order, and a refusal is told', async () => {
  const file = (name: string) => new File([name], name, { type: 'image/png' })
  let picks = [file('a'), file('b'), file('c')]
  // Keeps each upload open under the name of its picture until the test answers it.
  const waiting = new Map<string, (text: string) => void>()
  replace({
    camera: { pickImages: async () => ({ ok: true, files: picks }) },
    files: {
      upload: async (_, picture) => {
        const name = await picture.text()
        return { ok: true, text: await new Promise<string>((resolve) => waiting.set(name, resolve)) }
      },
    },
  })
  const answer = (name: string) =>
    waiting.get(name)!(JSON.stringify({ errcode: 0, data: { file_url: `/${name}.png` } }))
  const app = await open(widgets)
  const shown = () =>
    [...app.root.querySelectorAll('.overlays .row > img')].map((img) => img.getAttribute('src'))
  const tile = await until(() => app.root.querySelector<HTMLElement>('.upload.tile'))

  await app.tap(tile)
  // All three are waiting before a single one is answered, which sending one by one could not
  // reach.
  await until(() => waiting.size === 3)
  answer('c')
  await app.see('1 / 3')
  answer('a')
  waiting.get('b')!('{"errcode":1,"message":"图片太暗","data":{}}')
  await app.see('图片太暗')
  // c was answered before a, so the order comes from picking, and the refused b has left no gap.
  expect(shown()).toEqual(['/a.png', '/c.png'])

  waiting.clear()
  picks = ['d', 'e', 'f', 'g'].map(file)
  await app.gone('上传中')
  await app.tap(tile)
  await app.see('图片最多上传3张')
  // Two are there and four more would make six, over the limit of 3, so none of the four is sent.
  expect([waiting.size, shown().length]).toEqual([0, 2])
})

test.each([
  ['IMG_0042.HEIC', 'IMG_0042.jpg'],
  ['a.cat.png', 'a.cat.jpg'],
  ['1000012345', '1000012345.jpg'],
])('a large photo %s is sent smaller, as the file %s', async (name, sent) => {
  const canvas = Object.assign(document.createElement('canvas'), { width: 700, height: 500 })
  const pen = canvas.getContext('2d')!
  const noise = pen.createImageData(700, 500)
  // Random colours hardly compress as PNG, which keeps the file large; each fourth byte is the
  // opacity and stays at 255.
  noise.data.forEach((_, i) => (noise.data[i] = i % 4 === 3 ? 255 : Math.random() * 256))
  pen.putImageData(noise, 0, 0)
  const photo = await new Promise<Blob>((resolve) => canvas.toBlob((blob) => resolve(blob!)))
  const files = [new File([photo], name, { type: 'image/png' })]
  // A form takes the name from the File itself, so what is read back is what an upload would
  // carry.
  const form = new FormData()
  replace({
    camera: { pickImages: async () => ({ ok: true, files }) },
    files: { upload: async (_, picture) => (form.append('file', picture), { ok: true, text: '' }) },
  })
  const app = await open(widgets)
  await app.tap(await until(() => app.root.querySelector<HTMLElement>('.upload.tile')))
  const file = (await until(() => form.get('file'))) as File
  expect([file.name, file.type]).toEqual([sent, 'image/jpeg'])
  expect(file.size).toBeLessThan(photo.size)
})

test('the share panel hands over what the host gave and stays open when sharing fails', async () => {
  const sent: ShareContent[] = []
  let works = false
  replace({
    share: {
      send: async (content) => {
        sent.push(content)
        return works ? { ok: true, way: 'shared' } : { ok: false, reason: 'failed' }
      },
    },
    device: { platform: () => 'android' },
  })
  const app = await open(widgets)
  await app.tap('share')
  await app.tap('朋友圈')
  await app.see('分享失败')
  works = true
  await app.tap('QQ好友')
  await app.gone('分享至')
  expect(sent).toMatchObject([
    { provider: 'weixin', scene: 'timeline', kind: 0, title: 'Orbelle' },
    { provider: 'qq', scene: undefined, kind: 1 },
  ])
})
