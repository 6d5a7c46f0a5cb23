/*
 * Plays mouse drags on the home page and checks that a long one scrolls the menu without opening
 * anything, while a tiny one still counts as a click.
 */
import { expect, test } from 'vitest'
import '@/runtime/mouse-swipes'
import { open, until } from '../kit'

/** A browser also clicks after a drag that ends on the element where it began. */
function drag(element: HTMLElement, way: number): void {
  const send = (type: string, clientX: number) =>
    element.dispatchEvent(new MouseEvent(type, { bubbles: true, cancelable: true, detail: 1, clientX }))
  send('mousedown', 200)
  for (const type of ['mousemove', 'mouseup', 'click']) send(type, 200 + way)
}

test('a mouse drags the menu of the home to its next page, and no swipe opens anything', async () => {
  const app = await open()
  const groups = await app.see('拼团')
  const row = groups.closest<HTMLElement>('[role=group]')!
  drag(await app.see('生鲜水果'), -60)
  // Scrolled by exactly its own width, the row stands on its second page.
  await until(() => row.scrollLeft === row.clientWidth)
  drag(await app.see('搜索商品'), -60)
  await app.settled()
  expect(app.page()).toBe('pages/index/home/home')

  // Three pixels are a shaky click, not a swipe, so the group has to open.
  drag(groups, 3)
  await until(() => app.page() !== 'pages/index/home/home')
})
