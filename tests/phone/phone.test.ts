/*
 * Tests the `phone` object, which gives the app storage, position, payment, sign-in, scanning,
 * files and sharing, in a real browser. A sheet is opened by a call whose promise is kept, the
 * test presses buttons in the sheet, and then the promise is awaited for the answer. Parts of the
 * phone are replaced for one test by `fake`; browser functions are spied on and restored. Sheets
 * and storage are shared by the whole file, so both are cleared after each test. One group removes
 * the mark of the sample mall and checks what is left without it.
 */
import { afterEach, beforeAll, describe, expect, onTestFinished, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { closeSheet, phone, replacePhone, setPhoneServer, type Phone } from '@/phone'
import { toGcj02 } from '@/phone/coordinates'
import { pickPlace } from '@/shell/pick-place'
import { loadSections } from '@/texts'
import { drawn } from '../kit/waiting'

beforeAll(async () => {
  setPhoneServer('/')
  // The sheets are found by their visible words, so the texts have to be loaded before the first
  // test.
  await loadSections('common')
})
afterEach(() => {
  // A sheet left open by a failed test would otherwise give the next one two dialogs to choose
  // from.
  closeSheet()
  phone.storage.clear()
})

/**
 * `replacePhone` returns the function that undoes it, and `onTestFinished` runs that even if the
 * test fails. Call this inside a running test, as the hook needs one.
 */
function fake(parts: Parameters<typeof replacePhone>[0]): void {
  onTestFinished(replacePhone(parts))
}

const button = (name: string) => page.getByRole('button', { name, exact: true })

/**
 * Presses a button of the page that plays an outside app. No test reaches into its frame, so the page presses it
 * itself; written into the frame, it has no origin to name.
 */
async function choose(words: string): Promise<void> {
  await expect.element(page.getByRole('dialog').getByTitle(/./)).toBeVisible()
  // Waits until the outside page has loaded, so that the frame has its address and its content is
  // not replaced halfway.
  await expect.element(page.getByText('加载中')).not.toBeInTheDocument()
  const frame = document.querySelector<HTMLIFrameElement>('dialog[open] iframe')!
  const html = await (await fetch(frame.src)).text()
  // The words are matched whole, after trimming, and stand between single quotes in the script, so
  // they must not contain one.
  const press = `[...document.querySelectorAll('button')].find((one) => one.textContent.trim() === '${words}').click()`
  // Writing `srcdoc` loads the page anew inside the same frame, with the pressing script at its
  // end. The page would address its answer to `location.origin`; '*' takes its place, or the
  // answer would not be delivered.
  frame.srcdoc = `${html.replace('location.origin', "'*'")}<script>${press}</script>`
}

// Inside China the point is shifted, in Beijing by about 0.0014 degrees north and 0.0062 east.
// London and Tokyo lie outside and must come back unchanged.
test.each([
  ['Beijing', 39.915, 116.404, 39.916404, 116.410244],
  ['London', 51.5, -0.12, 51.5, -0.12],
  ['Tokyo', 35.68, 139.76, 35.68, 139.76],
])('a position in %s fits Chinese maps', (_, latitude, longitude, north, east) => {
  const point = toGcj02({ latitude, longitude })
  expect(point.latitude).toBeCloseTo(north, 5)
  expect(point.longitude).toBeCloseTo(east, 5)
})

describe('storage', () => {
  test('counts what it cannot read as absent', () => {
    phone.storage.set('city', { city_id: 1 })
    // Looks the key up by its ending, because the name in `localStorage` need not be the bare one.
    // The value is then cut off in the middle of its JSON.
    const key = Object.keys(localStorage).find((name) => name.endsWith('city'))!
    localStorage.setItem(key, '{"city_id":')
    expect(phone.storage.get('city')).toBeUndefined()
  })

  test('keeps the newest value for the run when the browser is full', () => {
    phone.storage.set('cart', 'old')
    // Every write to the browser now fails, while 'old' stays in it. After the spy is gone, 'new'
    // must still win over that stored value.
    const full = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
      throw new DOMException('', 'QuotaExceededError')
    })
    phone.storage.set('cart', 'new')
    full.mockRestore()
    expect(phone.storage.get('cart')).toBe('new')
    phone.storage.set('cart', 'one that fits')
    expect(phone.storage.get('cart')).toBe('one that fits')
    // Neither the value kept for the run nor the one in the browser may come back after this.
    phone.storage.remove('cart')
    expect(phone.storage.get('cart')).toBeUndefined()
  })

  test('other windows find the former value or the new one, never none', async () => {
    phone.storage.set('colour', 'red')
    // A window gets no `storage` event for its own writes, so a frame of the same origin has to
    // listen.
    const other = document.body.appendChild(document.createElement('iframe')).contentWindow!
    onTestFinished(() => other.frameElement!.remove())
    const heard: unknown[] = []
    const ended = new Promise((resolve) =>
      other.addEventListener('storage', ({ key, newValue }) => {
        if (key?.endsWith('end')) resolve(key)
        else if (key?.endsWith('colour')) heard.push(newValue)
      }),
    )
    phone.storage.set('colour', 'blue')
    // Serves as an end mark: once it is heard, the events of the earlier write have been heard as
    // well.
    phone.storage.set('end', 1)
    await ended
    expect(heard).toContain('"blue"')
    // A null would mean that the key was removed before the new value was written, a moment in
    // which another window finds nothing.
    expect(heard).not.toContain(null)
  })

  test('clears nothing but its own', () => {
    localStorage.setItem('foreign', '1')
    onTestFinished(() => localStorage.removeItem('foreign'))
    phone.storage.set('own', 1)
    phone.storage.clear()
    expect(phone.storage.get('own')).toBeUndefined()
    expect(localStorage.getItem('foreign')).toBe('1')
  })
})

describe('the place picker', () => {
  const here = { latitude: 30.2741, longitude: 120.1551 }

  test('offers the own position first', async () => {
    fake({ position: { locate: async () => ({ ok: true, ...here }) } })
    // Not awaited yet, because the promise settles when the sheet is answered, and that happens on
    // the next line.
    const picked = pickPlace()
    await button('使用此位置').click()
    expect(await picked).toMatchObject({
      ok: true,
      name: '我的位置',
      address: expect.stringMatching(/./),
      ...here,
    })
  })

  test('finds a place by its name when the phone does not say where it is', async () => {
    fake({ position: { locate: async () => ({ ok: false, reason: 'refused' }) } })
    phone.storage.set('city', { city_id: 330100, city_name: '杭州市' })
    const picked = pickPlace()
    await expect.element(page.getByText('无法获取您的位置')).toBeVisible()
    // Without a position there is nothing to confirm; the button becomes usable once a search
    // result has been chosen.
    await expect.element(button('使用此位置')).toBeDisabled()
    await page.getByPlaceholder('搜索地点').fill('西湖')
    const first = page.getByRole('listitem').getByRole('button').first()
    await first.click()
    // Reads the name from the list instead of expecting a fixed one, so the test does not depend
    // on the order of the results.
    const name = first.element().querySelector('strong')!.textContent
    await button('使用此位置').click()
    expect(await picked).toMatchObject({ ok: true, name, latitude: expect.any(Number) })
  })

  test('gives nothing when it is left', async () => {
    // The close button, the Escape key and a call from the program have to end in the same answer.
    const ways = [() => button('关闭').click(), () => userEvent.keyboard('{Escape}'), () => closeSheet()]
    for (const leave of ways) {
      const picked = pickPlace(here)
      await expect.element(button('使用此位置')).toBeEnabled()
      await leave()
      expect(await picked).toEqual({ ok: false, reason: 'cancelled' })
      // The next round looks for its buttons by name, so the former dialog must be gone first.
      await expect.poll(() => document.querySelector('dialog')).toBeNull()
    }
  })
})

describe('outside apps', () => {
  test('WeChat signs in, or is refused', async () => {
    const allowed = phone.signIn.weixin()
    await choose('允许')
    expect(await allowed).toMatchObject({ ok: true, accessToken: expect.stringMatching(/./), userInfo: {} })

    const refused = phone.signIn.weixin()
    await choose('拒绝')
    expect(await refused).toEqual({ ok: false, reason: 'cancelled' })
  })

  test('a payment listens to its own frame alone, and may never answer', async () => {
    let answered = false
    // Stored as a flag instead of awaited: this promise is expected never to settle, and awaiting
    // it would hang the test.
    void phone.payment.request('alipay', 'order-1').then(() => (answered = true))
    await expect.element(page.getByRole('dialog')).toBeVisible()
    // Has the shape of a successful answer but comes from the page itself, not from the frame of
    // the payment.
    window.postMessage({ orbelle: 'pay', result: 'ok' }, '*')
    // Messages are delivered later, so a listener added now still hears this one, and it runs
    // after those added before. `drawn` then leaves time for a wrong answer to take effect.
    await new Promise((resolve) => addEventListener('message', resolve, { once: true }))
    await drawn()
    expect(answered).toBe(false)

    await choose('不回答')
    await expect.poll(() => document.querySelector('dialog')).toBeNull()
    // The sheet has closed without a word from the outside app, and the caller is still not told
    // of any result.
    expect(answered).toBe(false)
  })

  test('UnionPay says that it is not installed', async () => {
    const paid = phone.payment.request('unionpay', 'tn-1')
    await choose('未安装')
    expect(await paid).toEqual({ ok: false, reason: 'missing' })
  })

  // Browsers ignore leading blanks and tabs when they read an address, so the second entry is a
  // script like the first. The last one cannot be parsed at all, and has to end in an answer too,
  // not in an exception.
  test.each([
    'javascript:alert(1)',
    ' JaVa\tScript://%0Aalert(1)',
    'data:text/html,x',
    'blob:https://mall.example/1',
    'content://contacts/people',
    'intent://x#Intent;end',
    'file:///etc/hosts',
    'http://[',
  ])('never opens %s', async (address) => {
    const open = vi.spyOn(window, 'open')
    onTestFinished(() => open.mockRestore())
    expect(await phone.apps.openUrl(address)).toMatchObject({ ok: false })
    expect(open).not.toHaveBeenCalled()
  })

  test('an app is opened by a scheme of its own', async () => {
    const opened: string[] = []
    const { navigation } = window as unknown as { navigation: EventTarget }
    // Notes where the page was about to go and cancels it, so the test page stays. The `blur`
    // event imitates the window losing focus to the app that opens, and `openUrl` answers with ok.
    function takeOver(event: Event): void {
      opened.push((event as Event & { destination: { url: string } }).destination.url)
      event.preventDefault()
      dispatchEvent(new Event('blur'))
    }
    navigation.addEventListener('navigate', takeOver)
    onTestFinished(() => navigation.removeEventListener('navigate', takeOver))
    expect(await phone.apps.openUrl('javascript:void 0')).toMatchObject({ reason: 'refused' })
    expect(await phone.apps.openUrl('conchwallet://pay?order=7')).toEqual({ ok: true })
    // The refused script address is missing here, so it did not get as far as a navigation.
    expect(opened).toEqual(['conchwallet://pay?order=7'])
  })
})

describe('in front of a real mall', () => {
  beforeAll(() => {
    const mark = document.querySelector('meta[name="sample-mall"]')!
    mark.remove()
    // Vitest runs a function returned by `beforeAll` after the group, so the mark is back for the
    // tests below.
    return () => document.head.append(mark)
  })

  test('no provider is offered and nothing is played', async () => {
    expect([...phone.payment.providers(), ...phone.signIn.providers()]).toEqual([])
    // None of these calls may open a sheet and wait for it, or `Promise.all` would not settle.
    const answers = await Promise.all([
      phone.payment.request('wxpay', 'order-1'),
      phone.signIn.weixin(),
      phone.signIn.alipay('auth'),
      phone.apps.openMiniProgram('gh_1', 'pages/live'),
    ])
    for (const answer of answers) expect(answer).toEqual({ ok: false, reason: 'missing' })
  })

  test('the place picker has the mall find places, and no map without tiles', async () => {
    const here = { latitude: 30.2741, longitude: 120.1551 }
    const locate = vi.fn<Phone['position']['locate']>().mockResolvedValue({ ok: true, ...here })
    // Holds for the first call alone. The button to locate again makes the second call, which gets
    // the position set above.
    locate.mockResolvedValueOnce({ ok: false, reason: 'refused' })
    fake({ position: { locate } })

    const picked = pickPlace()
    await expect.element(page.getByText('请允许定位，或手动选择位置')).toBeVisible()
    await expect.element(page.getByPlaceholder('搜索城市')).toBeVisible()
    expect(document.querySelector('dialog[open] .phone-map')).toBeNull()
    await button('重新定位').click()
    await button('使用此位置').click()
    expect(await picked).toEqual({
      ok: true,
      name: '我的位置',
      address: expect.stringMatching(/杭州市/),
      ...here,
    })
  })

  test('a place without tiles opens in the phone’s own map', async () => {
    // Returns null and opens nothing; what counts is that the browser was asked once and that no
    // sheet appeared.
    const open = vi.spyOn(window, 'open').mockReturnValue(null)
    onTestFinished(() => open.mockRestore())
    await phone.position.openInMap({ name: '断桥', address: '北山街', latitude: 30.259, longitude: 120.148 })
    expect(open).toHaveBeenCalledOnce()
    expect(document.querySelector('dialog')).toBeNull()
  })
})

/** A QR code that says "orbelle:7", a row of bits a word. */
const CODE =
  '18n0f mzi9 wp5p wspp wpjx mxc1 18prz 1kw 18696 b97b 15dnm f3f3 15akj 3hx 18q0y mtri wtn5 wu0s wrws mygc 18poy'

/**
 * Draws 21 rows of 21 squares, 10 pixels each, with a margin of 20: 20 + 210 + 20 makes the 250 of
 * the canvas. The highest of the 21 bits is on the left, so a row of 1 has its one square at x =
 * 20, from pixel 220 to 230. No rows leave a white sheet.
 */
async function picture(rows: number[]): Promise<File> {
  const canvas = new OffscreenCanvas(250, 250)
  const paper = canvas.getContext('2d')!
  paper.fillStyle = '#fff'
  paper.fillRect(0, 0, 250, 250)
  paper.fillStyle = '#000'
  rows.forEach((bits, y) => {
    for (let x = 0; x < 21; x++) if ((bits >> (20 - x)) & 1) paper.fillRect(20 + x * 10, 20 + y * 10, 10, 10)
  })
  return new File([await canvas.convertToBlob()], 'code.png', { type: 'image/png' })
}

test('the scanner reads a code from the album, and says when there is none', async () => {
  // The words are read in base 36, one to a row. The blank picture has to come first, since
  // `shift` hands them out in this order.
  const pictures = [await picture([]), await picture(CODE.split(' ').map((row) => parseInt(row, 36)))]
  const pickImages: Phone['camera']['pickImages'] = async () => ({ ok: true, files: [pictures.shift()!] })
  fake({ camera: { pickImages } })
  const scanned = phone.scanner.scan()
  await button('从相册选择').click()
  // The promise is still open here: a picture without a code leaves the scanner up for another
  // choice.
  await expect.element(page.getByText('没有识别到二维码')).toBeVisible()
  await button('从相册选择').click()
  expect(await scanned).toEqual({ ok: true, text: 'orbelle:7' })
})

test('a picture goes to the mall and comes back whole', async () => {
  const sent = await picture([1, 2, 3])
  const reply = await phone.files.upload('/app.util/upload/image', sent)
  // Gives false if the upload failed; the download below then fails in turn, and the comparison
  // with it.
  const address = reply.ok && (JSON.parse(reply.text) as { data: { file_url: string } }).data.file_url
  const percents: number[] = []
  const got = await phone.files.download(String(address), (percent) => percents.push(percent))
  // Compares byte by byte, so a picture that was encoded anew on the way would not pass.
  expect(got.ok && new Uint8Array(await got.file.arrayBuffer())).toEqual(
    new Uint8Array(await sent.arrayBuffer()),
  )
  expect(percents.at(-1)).toBe(100)

  expect(await phone.files.download('/files/none')).toEqual({
    ok: false,
    reason: 'failed',
    detail: 'Status 404',
  })
})

test('a drawing is saved as a PNG on a white ground', async () => {
  const saved: { name: string; address: string }[] = []
  const click = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (
    this: HTMLAnchorElement,
  ) {
    saved.push({ name: this.download, address: this.href })
  })
  onTestFinished(() => click.mockRestore())
  const svg = (text: string) => new Blob([text], { type: 'image/svg+xml;charset=utf-8' })
  // The right half is left transparent, which is where the white ground has to show.
  const halfRed =
    '<svg xmlns="http://www.w3.org/2000/svg" width="20" height="10"><rect width="10" height="10" fill="red"/></svg>'
  expect(await phone.files.saveToAlbum(svg(halfRed))).toEqual({ ok: true })
  expect(await phone.files.saveToAlbum(svg('no drawing'))).toMatchObject({ ok: false })

  // The array must match in length too, so the drawing that could not be read has saved nothing.
  expect(saved).toMatchObject([{ name: expect.stringMatching(/\.png$/) }])
  const png = await (await fetch(saved[0]!.address)).blob()
  // The first byte of a PNG is not a letter; the three after it spell the name.
  expect(await png.slice(1, 4).text()).toBe('PNG')
  const context = new OffscreenCanvas(2, 1).getContext('2d')!
  context.imageSmoothingEnabled = false
  // Shrinks the picture to two pixels, one for each half. Without smoothing the colours do not
  // mix, so the left reads pure red and the right opaque white.
  context.drawImage(await createImageBitmap(png), 0, 0, 2, 1)
  expect([...context.getImageData(0, 0, 2, 1).data]).toEqual([255, 0, 0, 255, 255, 255, 255, 255])
})

test('a picture that may not be read is shown for a long press, and shared as its link', async () => {
  const drawing = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="20" height="10"/>'
  // Rejects with the error that `fetch` gives when a page may not read from another origin. The
  // picture can still be displayed, which is what the sheet for the long press relies on.
  const reading = vi.spyOn(window, 'fetch').mockRejectedValue(new TypeError('Failed to fetch'))
  const copying = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue()
  onTestFinished(() => [reading, copying].forEach((spy) => spy.mockRestore()))
  const saved = phone.files.saveToAlbum(drawing)
  await expect.element(page.getByRole('dialog').getByRole('img')).toHaveAttribute('src', drawing)
  await expect.element(page.getByText('长按图片保存二维码')).toBeVisible()
  await button('关闭').click()
  expect(await saved).toMatchObject({ reason: 'cancelled' })
  // This address yields no picture even for display, so the answer is a failure and no sheet waits
  // to be closed.
  expect(await phone.files.saveToAlbum('data:image/png,none')).toMatchObject({ reason: 'failed' })

  const link = 'https://mall.example/h5/goods'
  const poster = { provider: 'weixin', kind: 2, title: '', summary: '', picture: drawing } as const
  // The picture cannot be fetched, so the link goes to the clipboard in its place. With an empty
  // link there is nothing to fall back on, and the last check expects a failure.
  expect(await phone.share.send({ ...poster, link })).toEqual({ ok: true, way: 'copied' })
  expect(copying).toHaveBeenCalledExactlyOnceWith(link)
  expect(await phone.share.send({ ...poster, link: '' })).toMatchObject({ reason: 'failed' })
})
