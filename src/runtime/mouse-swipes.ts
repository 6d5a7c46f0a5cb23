import '@vant/touch-emulator'

/*
 * Lets a mouse do what a finger does. The emulator serves whatever listens to touches; rows that the browser
 * scrolls sideways are dragged here.
 */

/** A mouse that moves less than this is clicking. */
const SLOP_PX = 8
/** A drag this long is a swipe: it turns a page of a paged row, and is no click wherever it ends. */
const SWIPE_PX = 40

function sidewaysScroller(element: Element | null): HTMLElement | undefined {
  if (!element) return undefined
  const scrolls = element.scrollWidth > element.clientWidth && getComputedStyle(element).overflowX === 'auto'
  return scrolls && element instanceof HTMLElement ? element : sidewaysScroller(element.parentElement)
}

let dragged = false
let pressed: MouseEvent | undefined

function startDrag(down: MouseEvent): void {
  dragged = false
  pressed = down
  const target = down.target as Element
  const row = down.button === 0 && !target.closest('input, textarea') && sidewaysScroller(target)
  if (!row) return
  const from = row.scrollLeft
  const paged = getComputedStyle(row).scrollSnapType.includes('mandatory')

  const move = ({ clientX }: MouseEvent): void => {
    dragged ||= Math.abs(clientX - down.clientX) > SLOP_PX
    if (!dragged) return
    getSelection()?.removeAllRanges()
    row.style.scrollSnapType = 'none'
    row.scrollTo({ left: from + down.clientX - clientX, behavior: 'instant' })
  }
  const drop = ({ clientX }: MouseEvent): void => {
    removeEventListener('mousemove', move)
    if (!dragged) return
    const way = down.clientX - clientX
    const turn = Math.abs(way) > SWIPE_PX ? Math.sign(way) : 0
    row.style.scrollSnapType = ''
    if (paged) row.scrollTo({ left: from + turn * row.clientWidth, behavior: 'smooth' })
  }
  addEventListener('mousemove', move)
  addEventListener('mouseup', drop, { once: true })
}

/** What follows the mouse, such as a live room, is still under it when the button is released. */
function dropClick(click: MouseEvent): void {
  if (!pressed || !click.detail) return
  const way = Math.hypot(click.clientX - pressed.clientX, click.clientY - pressed.clientY)
  pressed = undefined
  if (!dragged && way <= SWIPE_PX) return
  click.preventDefault()
  click.stopPropagation()
}

addEventListener('mousedown', startDrag, true)
addEventListener('click', dropClick, true)
// Dragging a picture out of the page would end the swipe.
addEventListener('dragstart', (event) => event.target instanceof HTMLImageElement && event.preventDefault())
