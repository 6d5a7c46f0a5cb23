/*
 * Drives single controls in a browser and checks what they emit, show and measure. `show` mounts a
 * component and hands back the means to work with it: `events` logs its emissions together with
 * clicks that bubble out of it, `given` changes props later, and `button` and `type` act for the
 * user. The countdown tests run on fake timers instead, the rich text tests measure rendered
 * boxes, and the last test follows links in the opened app. Clean-up is registered per mount, so a
 * test may show several components.
 */
import { createApp, effectScope, h, reactive, ref, type Component } from 'vue'
import { afterEach, beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest'
import BaseSegmentedControl from '@/components/base/BaseSegmentedControl.vue'
import ButtonSubmit from '@/components/base/ButtonSubmit.vue'
import CheckBox from '@/components/base/CheckBox.vue'
import CountDown from '@/components/base/CountDown.vue'
import { clockParts, useCountdown } from '@/components/base/countdown'
import LazyImage from '@/components/base/LazyImage.vue'
import { cssLength, rpx } from '@/components/base/lengths'
import SearchBox from '@/components/base/SearchBox.vue'
import StarRate from '@/components/base/StarRate.vue'
import ListItem from '@/components/list/ListItem.vue'
import FormRow from '@/components/parts/FormRow.vue'
import PriceText from '@/components/PriceText.vue'
import RichText from '@/components/RichText.vue'
import SerMenuGroup from '@/components/service/SerMenuGroup.vue'
import SerSearchBar from '@/components/service/SerSearchBar.vue'
import LiveCard from '@/features/page-builder/lists/LiveCard.vue'
import MarkupText from '@/features/page-builder/MarkupText.vue'
import Counters from '@/features/page-builder/user/Counters.vue'
import type { RouteConfig } from '@/records/reply'
import { topPage } from '@/runtime/stack'
import { openRouteConfig } from '@/shell/route-config'
import { loadSections } from '@/texts'
import { drawn, open, until, wait } from '../kit'

/** Shows one component; `events` tells what it has said, in order. */
async function show(component: Component, props: Record<string, unknown> = {}, listen: string[] = []) {
  // The components' own labels, such as 取消, come from this section, so it is loaded before
  // mounting.
  await loadSections('common')
  const events: unknown[] = []
  // A reactive copy: a test that writes to `given` makes the mounted component draw again with the
  // new prop.
  const given = reactive({ ...props })
  // Turns each event name into a Vue listener prop, 'Change' into `onChange`. An event without a
  // value is logged as `['Change']`, one with a value as `['Change', value]`. Names that are not
  // listed get no listener, which a component can notice.
  const heard = Object.fromEntries(
    listen.map((name) => [
      `on${name}`,
      (value: unknown) => events.push(value === undefined ? [name] : [name, value]),
    ]),
  )
  const root = document.createElement('div')
  document.body.append(root)
  // The wrapper stands for the row or page around the component. A click that is not stopped
  // inside reaches it and is logged as 'around', after what the component itself emitted on the
  // way.
  const app = createApp(() =>
    h('div', { onClick: () => events.push('around') }, h(component, { ...given, ...heard })),
  )
  app.mount(root)
  // Taps of the very moment in which it was drawn do not count.
  await wait(5)
  onTestFinished(() => {
    app.unmount()
    root.remove()
  })
  // An `aria-label` goes before the text. Despite the `!`, the result is undefined when no button
  // matches, and tests use that to prove a button's absence.
  const button = (text: string) =>
    [...root.querySelectorAll('button')].find((one) => (one.ariaLabel ?? one.textContent.trim()) === text)!
  // Setting `value` by script fires no event, so the `input` event is sent by hand; the short wait
  // lets Vue draw.
  const type = async (text: string) => {
    const input = root.querySelector('input')!
    input.focus()
    input.value = text
    input.dispatchEvent(new Event('input', { bubbles: true }))
    await wait(0)
  }
  return { root, events, given, button, type }
}

describe('a countdown', () => {
  beforeEach(() => void vi.useFakeTimers())
  afterEach(() => void vi.useRealTimers())

  // `useCountdown` is called outside a component here. The scope takes the place of the
  // component's lifetime, and stopping it ends the effects that would otherwise run on into later
  // tests.
  const run = <T>(use: () => T): T => {
    const scope = effectScope()
    onTestFinished(() => scope.stop())
    return scope.run(use)!
  }

  test('knows after a sleep how late it is, and ends once', () => {
    const onEnd = vi.fn()
    // Counting ticks would give 3598 after the sleep. The clock says 1 + 1800 + 1 seconds have
    // passed, so 1798 are left. The second sleep goes far beyond the end: the value stops at 0,
    // and the further ticks do not report the end again.
    const { left } = run(() => useCountdown(3600, { onEnd }))
    vi.advanceTimersByTime(1000)
    expect(left.value).toBe(3599)
    // While the phone sleeps the clock goes on but no timer runs.
    vi.setSystemTime(Date.now() + 1_800_000)
    vi.advanceTimersByTime(1000)
    expect(left.value).toBe(1798)
    vi.setSystemTime(Date.now() + 9_000_000)
    vi.advanceTimersByTime(5000)
    expect(left.value).toBe(0)
    expect(onEnd).toHaveBeenCalledTimes(1)
  })

  test('goes on when the phone’s clock is put back', () => {
    const { left } = run(() => useCountdown(60))
    // The clock goes back ten minutes and then ten seconds pass. The result has to be 60 - 10 =
    // 50, so a step backwards must not lengthen the countdown.
    vi.setSystemTime(Date.now() - 600_000)
    vi.advanceTimersByTime(10_000)
    expect(left.value).toBe(50)
  })

  test('follows later values only when told to, and never ends without having run', () => {
    const onEnd = vi.fn()
    const seconds = ref(0)
    // Both share `onEnd`, so the number of calls tells of the two together. Starting from 0 they
    // have nothing to run and report no end.
    const still = run(() => useCountdown(seconds, { onEnd }))
    const following = run(() => useCountdown(seconds, { onEnd, follow: true }))
    vi.advanceTimersByTime(5000)
    expect(onEnd).not.toHaveBeenCalled()
    seconds.value = 10
    // The watcher of `seconds` runs in a microtask, so time may advance only after that.
    return Promise.resolve().then(() => {
      vi.advanceTimersByTime(4000)
      // After 4 seconds the follower has 10 - 4 = 6 left, while the other one still holds its
      // first value.
      expect([still.left.value, following.left.value]).toEqual([0, 6])
      still.start(60)
      // Stopped before its end, this one stays silent. The single call expected below comes from
      // the follower, whose last 6 seconds pass within the 90.
      still.stop()
      vi.advanceTimersByTime(90_000)
      expect(onEnd).toHaveBeenCalledTimes(1)
    })
  })

  // The cells are days, hours, minutes and seconds: 90061 is 86400 + 3600 + 60 + 1, and 108000 is
  // 30 hours, that is 1 day and 6 hours.
  test.each([
    [90061, '01 01 01 01'],
    [108000, '01 06 00 00'],
    [59, '00 00 00 59'],
    [0, '00 00 00 00'],
  ])('of %i seconds reads %s', (seconds, cells) => {
    expect(Object.values(clockParts(seconds)).join(' ')).toBe(cells)
  })
})

// Without a day cell the days go into the hours: 3 days and 65 seconds read 72:01:05. A clock
// given 0 seconds reports `Timeup` once as it appears, unlike the bare `useCountdown` above.
test.each([
  [{ hour: 1, showDay: false }, '01:00:00', 0],
  [{ timestamp: 3 * 86400 + 65, showDay: false }, '72:01:05', 0],
  [{ second: 0 }, '00日00:00:00', 1],
])('a clock with %o starts at %s', async (props, text, ends) => {
  const { root, events } = await show(CountDown, props, ['Timeup'])
  expect(root.textContent.replace(/\s/g, '')).toBe(text)
  expect(events).toHaveLength(ends)
})

test('cancelling a search gives the words back first, then empties the field', async () => {
  const { root, events, button, type } = await show(SearchBox, {}, [
    'Input',
    'SearchClick',
    'Confirm',
    'Cancel',
  ])
  // The cancel button is absent until the field is in use, and its disappearance later shows that
  // cancelling is done.
  expect(button('取消')).toBeUndefined()
  await type('茶')
  root.querySelector('form')!.requestSubmit()
  await type('茶壶')
  button('清空').click()
  await type('杯')
  button('取消').click()
  await until(() => !button('取消'))
  // The order counts: `Cancel` still carries the typed 杯, and the `Input` with an empty value
  // follows it. Swapped, the page would no longer learn which words were given up. The clicks on
  // the buttons also bubble to the wrapper, hence the filter.
  expect(events.filter((event) => event !== 'around')).toEqual([
    ['SearchClick'],
    ['Input', { value: '茶' }],
    ['Confirm', { value: '茶' }],
    ['Input', { value: '茶壶' }],
    ['Input', { value: '' }],
    ['SearchClick'],
    ['Input', { value: '杯' }],
    ['Cancel', { value: '杯' }],
    ['Input', { value: '' }],
  ])
  expect(root.querySelector('input')!.value).toBe('')
})

test('words typed into the header stay when the page draws itself anew', async () => {
  const { root, events, given, type } = await show(SerSearchBar, { isInput: true, keywords: '' }, [
    'InputTitle',
  ])
  await type('hang')
  // Any changed prop forces a new drawing. `keywords` is still '' at that moment, and it must not
  // overwrite what was typed.
  given.right = false
  await wait(0)
  expect(root.querySelector('input')!.value).toBe('hang')
  expect(events).toEqual([['InputTitle', 'hang']])
})

test('tabs show counts above 0, speak of new choices only and follow the page', async () => {
  const values = [{ name: '全部', num: 0 }, { name: '待付款', num: 3 }, { name: '售后' }]
  const { root, events, given, button } = await show(
    BaseSegmentedControl,
    { values, isNumb: true, current: 0 },
    ['ClickItem'],
  )
  const chosen = () => root.querySelector('[aria-selected=true]')!.textContent
  // 全部 is the current tab, so tapping it emits nothing, and its count of 0 leaves the name bare.
  // Setting `current` from outside moves the choice, also without an event. That leaves index 1 as
  // the one choice reported.
  button('全部').click()
  button('待付款(3)').click()
  await until(() => chosen() === '待付款(3)')
  given.current = 2
  await until(() => chosen() === '售后')
  expect(events.filter((event) => event !== 'around')).toEqual([['ClickItem', 1]])
})

test.each([
  ['全部,待付款(12),待发货(3),待收货(25)'],
  ['All,Awaiting payment(12),To be shipped(3),Completed(4)'],
  ['全部,待付款(12),待发货(3),待收货(25),待评价(4)'],
  ['All,Awaiting payment(12),To be shipped(3),To be received(25),Completed(4)'],
])('the tabs %s are whole on a phone, of more than four the chosen one', async (names) => {
  const values = names.split(',').map((name) => ({ name }))
  // Mounted with one empty tab first, so the real names arrive as a change and the control must
  // fit itself again.
  const { root, given } = await show(BaseSegmentedControl, { values: [{ name: '' }], style: 'width: 7.5rem' })
  given.values = values
  await drawn()
  const row = root.querySelector('[role=tablist]')!.getBoundingClientRect()
  for (const [index, label] of root.querySelectorAll<HTMLElement>('[role=tab] span').entries()) {
    // Up to four tabs must all fit at once. With more, the row may scroll, so each one is chosen
    // in turn and has to come into view before it is measured.
    if (values.length > 4) {
      given.current = index
      await until(() => label.getBoundingClientRect().right <= row.right)
    }
    const box = label.getBoundingClientRect()
    expect(
      [box.left >= row.left, box.right <= row.right, box.bottom <= row.bottom],
      label.textContent,
    ).toEqual([true, true, true])
  }
})

// The text needs one of the two flags; given alone it is not shown.
test.each([
  [{ showIcon: true }, '每月一次'],
  [{ showText: true }, '每月一次'],
  [{}, ''],
])('a row with %o shows the text "%s"', async (props, text) => {
  expect((await show(ListItem, { text: '每月一次', ...props })).root.textContent).toBe(text)
})

test('a word that is longer than its row goes on in the next line', async () => {
  const word = 'Donaudampfschifffahrtselektrizitätenhauptbetriebswerk'
  const { root } = await show(ListItem, { title: word, note: word, text: word, showText: true })
  // A word that did not break would make the content wider than the line's own box.
  for (const line of root.querySelectorAll('.words > *'))
    expect(line.scrollWidth).toBeLessThanOrEqual(line.clientWidth)
})

const label = 'Photography'
const liveCard = () =>
  h(
    LiveCard,
    { look: { format: '3' }, title: '', goods: { name: '', image: '' } },
    { price: () => h(PriceText, { price: '269.00', size: 28 }) },
  )

// The last column is the width in pixels, 343 where it is left out. `[...'123', label, label]`
// makes five counters, and the entries are five as well, so the long word gets a fifth of the
// width at most.
test.each<[string, Component, object, string, number?]>([
  ['a form', FormRow, { label }, 'label'],
  ['counters', Counters, { look: {}, entries: [...'123', label, label].map((tip) => ({ tip })) }, 'span'],
  ['entries', SerMenuGroup, { options: Array(5).fill({ text: label }), columnNum: 5 }, '.words', 335],
  ['three live rooms to a line', liveCard, {}, '.now', 111],
])('%s: a long word or a price does not break', async (_, component, props, place, width = 343) => {
  const { root } = await show(component, { ...props })
  root.style.width = `${width}px`
  // The range measures the words and not the element around them. Less than 25 px is the height of
  // a single line.
  const words = document.createRange()
  words.selectNodeContents([...root.querySelectorAll(place)].at(-1)!)
  expect(words.getBoundingClientRect().height).toBeLessThan(25)
})

describe("the mall's HTML", () => {
  // Would stretch a block over the whole screen if its position took effect; each row tries to get
  // out of the box by another way.
  const cover = 'left:0;top:0;width:100vw;height:100vh;background:red'

  test.each([
    `<div style="position:fixed;z-index:999;${cover}">x</div>`,
    `<div style="--p:fixed;all:var(--p);${cover}">x</div>`,
    `<div style="--p:fixed;position:var(--p);${cover}">x</div>`,
    `<div style="transform:scale(60);margin:-200px;${cover}">x</div>`,
  ])('stays in its box: %s', async (html) => {
    // Both components draw the same markup but take it under different prop names.
    for (const component of [RichText, MarkupText]) {
      const { root } = await show(component, component === RichText ? { html } : { text: html })
      // The box is itself fixed, with its left and top edges at 100 px and a width of 100 px.
      root.style.cssText = 'position: fixed; top: 100px; left: 100px; width: 100px'
      const content = await until(() => root.querySelector('.rich-text > div'))
      expect(getComputedStyle(content).position).toBe('static')
      // The points lie outside that box: above and left of it, above it, left of it, and right of
      // it at x = 250. The content must not be what a tap there would hit.
      for (const [x, y] of [
        [20, 20],
        [150, 50],
        [50, 150],
        [250, 150],
      ] as const) {
        expect(document.elementFromPoint(x, y)).not.toBe(content)
      }
    }
  })

  // The second column is the markup that remains. Where it is left out or undefined, the default
  // `kept = html` demands that the input comes out unchanged. A table gains a `sideways` wrapper,
  // in which it can scroll.
  test.each([
    ['<p data-v-1a2b3c4d class="sheet" id="app" aria-modal="true" onclick="x()">a</p>', '<p>a</p>'],
    ['<a href="https://a.example/">a</a><script>x()</script>', '<a>a</a>'],
    [
      '<img src="javascript:x()" alt="a" width="120" height="50%">',
      '<img alt="a" width="120" height="50%" loading="lazy">',
    ],
    ['<p style="background-image: url(&quot;data:image/gif;base64,R0lGODlhAQABAAAAACw=&quot;);">a</p>'],
    ['<font color="#f00" size="5">a</font><p align="center" style="color: red">b</p>', undefined],
    [
      '<table border="1" cellpadding="4"><tbody><tr><td colspan="2" rowspan="3">a</td></tr></tbody></table>',
      '<div class="sideways"><table border="1" cellpadding="4"><tbody><tr><td colspan="2" rowspan="3">a</td></tr></tbody></table></div>',
    ],
  ])('%s keeps its harmless attributes only', async (html, kept = html) => {
    expect((await show(RichText, { html })).root.querySelector('.rich-text')!.innerHTML).toBe(kept)
  })

  // Draws an empty canvas and uses it as a data URL, so a picture has a true natural size and
  // needs no network.
  const picture = (width: number, height: number) =>
    `src="${Object.assign(document.createElement('canvas'), { width, height }).toDataURL()}"`
  const slice = picture(750, 150)
  type Place = Record<'left' | 'right' | 'top' | 'bottom', number>
  // The helpers judge the placed pictures in a box of 300 px. `touch` asks for no gap at all
  // between two slices and for the first to span the full width.
  const touch = ([a, b]: Place[]) => a!.bottom === b!.top && a!.left === 0 && a!.right === 300
  // Side by side means in order from left to right, with some height in common; equal tops are not
  // required.
  const sideBySide = ([a, b]: Place[]) => a!.right <= b!.left && a!.top < b!.bottom && b!.top < a!.bottom
  // Equal space on both sides, and more than none, so a picture stretched to the full width fails.
  const centred = ([a]: Place[]) => a!.left === 300 - a!.right && a!.left > 0
  // A small mark must neither grow beyond its 18 px by much nor push the sentence onto a second
  // line.
  const inLine = ([a]: Place[], height: number) => height < 40 && a!.bottom - a!.top <= 20

  // The slices are 750 by 150, so at a width of 300 they must be 60 high whatever their attributes
  // say. Each row is a way in which margins, breaks, blanks or paddings could open a gap or break
  // the proportions. The nested tables have no rule of their own and rely on the checks of shape
  // and width.
  test.each<[string, string, (places: Place[], height: number) => boolean]>([
    ['slices', `<img ${slice}><img ${slice}>`, touch],
    [
      'slices in paragraphs',
      `<p><img ${slice} width="750" height="150" style="width:750px;height:150px"></p>\n`.repeat(2),
      touch,
    ],
    ['slices with breaks', `<p>${`<img ${slice} style="vertical-align:baseline"><br>`.repeat(2)}</p>`, touch],
    ['slices with hard blanks', `<div>${`<img ${slice}>&nbsp;`.repeat(2)}</div>`, touch],
    ['slices, one without margins', `<p style="margin:0"><img ${slice}></p><p><img ${slice}></p>`, touch],
    [
      'slices that reach the edge of their padded section',
      `<section style="padding:9px 30px"><p style="margin:0 -30px"><img ${slice}><img ${slice}></p></section>`,
      touch,
    ],
    [
      'slices that are pulled over the edge of the text',
      `<section style="padding:9px 0"><p style="margin:0 -30px"><img ${slice}></p></section>`,
      ([a]) => a!.left === 0 && a!.right === 300,
    ],
    [
      'slices that are pulled out further than their section is padded',
      `<section style="padding:9px 8px"><p style="margin:0 -15px"><img ${slice}><img ${slice}></p></section>`,
      touch,
    ],
    [
      'slices that are pulled up',
      `<p><img ${slice}></p><p style="margin-top:-10px"><img ${slice}></p>`,
      ([a, b]) => a!.bottom - b!.top < 5,
    ],
    [
      'indented slices',
      `<p style="text-indent:2em"><img ${slice}>a</p><p><img ${slice}></p>`,
      ([a]) => a!.left === 0,
    ],
    ['slices with limits', `<img ${slice} style="min-width:750px;max-width:none">`.repeat(2), touch],
    [
      'slices in nested tables',
      `<table width="750"><tr><td><table width="750"><tr><td><img ${slice}></td></tr></table></td></tr></table>`,
      () => true,
    ],
    ['a square', `<img ${picture(750, 750)} style="width:750px;height:900px">`, ([a]) => a!.right === 300],
    ['halves', `<p>${`<img ${picture(400, 200)} style="width:49%"> `.repeat(2)}</p>`, sideBySide],
    [
      'a flex box',
      `<div style="display:flex"><img ${slice} style="width:375px"><img ${slice} style="width:375px"></div>`,
      sideBySide,
    ],
    ['a centred picture', `<p style="text-align:center"><img ${slice} width="100" height="20"></p>`, centred],
    ['a mark in a sentence', `<p>a <img ${picture(200, 200)} style="width:18px;height:18px"> b</p>`, inLine],
    ['a mark that has a height only', `<p>a <img ${picture(200, 200)} height="18"> b</p>`, inLine],
  ])('%s: pictures keep their shape and stay in the box', async (_, html, isPlaced) => {
    const { root } = await show(RichText, { html })
    root.style.cssText = 'position: fixed; top: 0; left: 0; width: 300px; font-size: 14px'
    const box = root.querySelector('.rich-text')!
    const pictures = [...box.querySelectorAll('img')]
    // `complete` can be true of a picture without any data, so a natural width is awaited too.
    await Promise.all(pictures.map((one) => until(() => one.complete && one.naturalWidth)))
    const places = pictures.map((one) => one.getBoundingClientRect())
    // One digit of precision allows the ratio to be off by less than 0.05, enough for rounding.
    // The square with a given size of 750 by 900 would yield 0.83 and fail.
    for (const [i, { width, height }] of places.entries())
      expect(width / height).toBeCloseTo(pictures[i]!.naturalWidth / pictures[i]!.naturalHeight, 1)
    // Inner boxes are checked as well, since one of them could scroll while the outer one looks
    // right.
    for (const scroller of [box, ...box.querySelectorAll('div')])
      expect(scroller.scrollWidth).toBeLessThanOrEqual(300)
    expect(isPlaced(places, box.clientHeight)).toBe(true)
  })

  // The last word is in `<i>`, so the test can find the end of the text and see whether it is
  // reachable.
  const long = 'Wash at 30 degrees, do not bleach, do not tumble <i>dry</i>'
  test.each([
    [false, `<pre>${long}</pre>`],
    [false, `<p style="white-space: nowrap">${long}</p>`],
    [false, `<div style="width:750px">${long}</div>`],
    [true, `<table width="750"><tr><td style="white-space:nowrap">${long}</td></tr></table>`],
    [true, `<table><tr><td>Shoulder</td><td>Length</td><td>118.5cm</td><td><i>Weight</i></td></tr></table>`],
    [
      false,
      `<table><tr><td>厂家网址</td><td><i>https://orbelle.example/kitchen/blender</i></td></tr></table>`,
    ],
    [true, `<div style="display:flex">${`<div style="flex:none;width:150px">${long}</div>`.repeat(2)}</div>`],
  ])('all can be read, and moves sideways (%s) only where it cannot wrap: %s', async (moves, html) => {
    const { root } = await show(RichText, { html })
    root.style.cssText = 'position: fixed; top: 0; left: 0; width: 200px; font-size: 14px'
    const boxes = [...root.querySelectorAll('.rich-text, .sideways')]
    // The browser caps 1000 at the farthest position, which is 0 where nothing overflows. The
    // check for `auto` matters because a script can also move a box with hidden overflow, which a
    // reader could not.
    for (const box of boxes) if (getComputedStyle(box).overflowX === 'auto') box.scrollLeft = 1000
    expect(boxes.some((box) => box.scrollLeft > 0)).toBe(moves)
    // After scrolling, the end of the last marked word must lie within the 200 px of the box.
    expect([...root.querySelectorAll('i')].at(-1)!.getBoundingClientRect().right).toBeLessThanOrEqual(200)
  })

  // Without pictures the `<img>` goes, and so does a style that could fetch one, also when the
  // address hides in the fallback of `var` or `env` or the function's name is written with CSS
  // escapes. Functions that load nothing, such as `rgb` and `calc`, remain.
  test.each<[string, (string | RegExp)?]>([
    ['<p>a<img src="https://a.example/x.png">b</p>', '<p>ab</p>'],
    [
      '<p style="color:rgb(200 0 0);border:1px solid hsla(9,50%,50%,.5);padding:calc(1em + 2px);list-style:square">a</p>',
    ],
    ...[
      'background: url(https://a.example/x.png)',
      'list-style: url("https://a.example/x.png")',
      'border-image: image-set("https://a.example/x.png" 1x) 1',
      'cursor: URL(//a.example/x.png), auto',
      'mask-image: url(https://a.example/x.png)',
      'list-style: var(--n, url(https://a.example/x.png))',
      'mask: env(n, url(https://a.example/x.png))',
      'border-image: var(--n, \\75rl(https://a.example/x.png) 1)',
      'list-style-image: var(--n, im\\61ge-set("https://a.example/x.png" 1x))',
    ].map<[string, RegExp]>((style) => [
      `<p style='color: red; ${style}'>a</p>`,
      /^<p style="color: red;[^("]*">a<\/p>$/,
    ]),
  ])('of words alone, %s loads nothing', async (html, kept = html) => {
    const { root } = await show(RichText, { html, wordsOnly: true })
    const shown = root.querySelector('.rich-text')!.innerHTML
    // The pattern allows neither a bracket nor a quote after the colour, so no function call can
    // be left in the style, while `color: red` proves that the rest of it survived.
    if (typeof kept === 'string') expect(shown).toBe(kept)
    else expect(shown).toMatch(kept)
  })
})

test('a check mark with a task of its own does not tap the row around it; a mere mark leaves the tap to the row', async () => {
  // Listening to `Change` gives the mark its task, and the click then stops at it. Without the
  // listener the same click goes on to the row. Both lists are compared whole, so an extra entry
  // fails.
  const own = await show(CheckBox, { selected: false }, ['Change'])
  own.root.querySelector<HTMLElement>('.check-box')!.click()
  expect(own.events).toEqual([['Change']])
  const mark = await show(CheckBox, { selected: true })
  mark.root.querySelector<HTMLElement>('.check-box')!.click()
  expect(mark.events).toEqual(['around'])
})

test('a row tells of taps also when it is off, but its switch speaks for itself', async () => {
  const off = await show(ListItem, { title: '余额', disabled: true }, ['Click'])
  off.button('余额').click()
  // Only the first entry is compared, as the tap may also bubble to the wrapper.
  expect(off.events[0]).toEqual(['Click', { showArrow: true }])
  const row = await show(ListItem, { title: '推送', showSwitch: true, switchChecked: true }, [
    'Click',
    'SwitchChange',
  ])
  row.button('推送').click()
  // The value is the state wanted next, the opposite of `switchChecked`. Neither `Click` nor
  // 'around' may appear beside it.
  expect(row.events).toEqual([['SwitchChange', { value: false }]])
})

test('stars keep the score that was given; those for show cannot be tapped', async () => {
  const { root, events, button } = await show(StarRate, { value: '5' }, ['Change'])
  button('3').click()
  // The prop still says '5', so the 3 that is shown is kept by the component itself.
  await until(() => root.querySelector('[aria-label="3 / 5"]'))
  expect(events[0]).toEqual(['Change', { value: 3 }])
  // The string 'true' has to switch the stars off just as the boolean does.
  const shown = await show(StarRate, { value: 3.5, disabled: 'true' }, ['Change'])
  for (const star of shown.root.querySelectorAll<HTMLElement>('i')) star.click()
  expect(shown.events).not.toContainEqual(expect.arrayContaining(['Change']))
})

test.each([
  [{}, 1],
  [{ loading: true }, 0],
  [{ disabled: true }, 0],
])('the main button with %o submits %i times', async (state, times) => {
  const { events, button } = await show(ButtonSubmit, { title: '提交', ...state }, ['Submit'])
  button('提交').click()
  // A tap may still reach the wrapper when the button is busy or off, so those entries are left
  // out of the count.
  expect(events.filter((event) => event !== 'around')).toHaveLength(times)
})

test('a picture that fails leaves its placeholder, without a change of size', async () => {
  const { root } = await show(LazyImage, { realSrc: 'data:image/png;base64,broken', mode: 'aspectFill' })
  const image = root.querySelector('img')!
  // Taken before the failure is known, to compare with the height after it.
  const before = root.firstElementChild!.getBoundingClientRect().height
  // `complete` also becomes true when loading has failed; the drawing awaited next lets the
  // component react.
  await until(() => image.complete)
  await drawn()
  // The failed image stays invisible, and the placeholder is the background of its parent, so it
  // shows through.
  expect(getComputedStyle(image).opacity).toBe('0')
  expect(getComputedStyle(image.parentElement!).backgroundImage).toContain('no-img-square')
  expect(root.firstElementChild!.getBoundingClientRect().height).toBe(before)
})

// 100rpx make 1rem, so 320rpx are 3.2rem. A sum is wrapped in `calc`, where CSS demands blanks
// around the minus, so they are added if the given length has none.
test.each([
  ['320rpx', '3.2rem'],
  ['100vh - 100rpx', 'calc(100vh - 1rem)'],
  ['100vh-100rpx', 'calc(100vh - 1rem)'],
  ['50%', '50%'],
])('the length %s is %s', (given, css) => expect(cssLength(given)).toBe(css))

// A bare number counts as rpx, 80 giving 0.8rem; percentages stay, and an empty string becomes
// zero.
test('sizes are whole numbers of rpx or percentages', () => {
  expect(['160rpx', 80, '70%', ''].map(rpx)).toEqual(['1.6rem', '0.8rem', '70%', '0rem'])
})

const web = 'pages-other/pages/system/outer_route/outer_route'
const help = '/pages-other/pages/system/help_article/help_article_detail'

// An outer address travels whole in one query field, its own `&` and blank included, and is not
// split up. The script, the empty `route` and the unknown type all end on the home page, the
// latter two in spite of a usable `url`. A tab is recognised with or without `is_tabbar`.
test.each<[string, Partial<RouteConfig>, string, Record<string, string>?]>([
  [
    'a web address',
    { type: 'outer', route: 'https://a.example/x y?a=1&b=2' },
    web,
    { from: 'banner', outer_route: 'https://a.example/x y?a=1&b=2' },
  ],
  ['a script', { type: 'outer', route: 'javascript:alert(1)' }, 'pages/index/home/home'],
  ['a page of the app', { type: 'app', route: 'x', url: `${help}?id=7` }, help.slice(1), { id: '7' }],
  ['a page without a route', { type: 'app', route: '', url: help }, 'pages/index/home/home'],
  [
    'a tab',
    { type: 'app', route: 'x', url: '/pages/shop/cate/cate', is_tabbar: true },
    'pages/shop/cate/cate',
  ],
  [
    'a tab that is not called one',
    { type: 'app', route: 'x', url: '/pages/shop/cate/cate' },
    'pages/shop/cate/cate',
  ],
  ['anything else', { type: '', route: 'x', url: help }, 'pages/index/home/home'],
])('the link to %s', async (_, link, path, query = {}) => {
  await open()
  // The empty defaults complete the record, and the fields of the row override them.
  openRouteConfig({ type: '', route: '', url: '', ...link })
  expect(topPage()!.path).toBe(path)
  expect(topPage()!.query).toEqual(query)
})
