import '@vant/touch-emulator'

/*
 * Lets a mouse do what a finger does. The emulator serves whatever listens to touches; rows that the browser
 * scrolls sideways are dragged here.
 */

/** A mouse that moves less than this is clicking. */
const SLOP_PX = 8
/** A drag this long turns a page of a paged row. */
const TURN_PX = 40

function sidewaysScroller(element: Element | null): HTMLElement | undefined {
  if (!element) return undefined
  const scrolls = element.scrollWidth > element.clientWidth && getComputedStyle(element).overflowX === 'auto'
  return scrolls && element instanceof HTMLElement ? element : sidewaysScroller(element.parentElement)
}

let dragged = false

function startDrag(down: MouseEvent): void {
  dragged = false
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
    const turn = Math.abs(way) > TURN_PX ? Math.sign(way) : 0
    row.style.scrollSnapType = ''
    if (paged) row.scrollTo({ left: from + turn * row.clientWidth, behavior: 'smooth' })
  }
  addEventListener('mousemove', move)
  addEventListener('mouseup', drop, { once: true })
}

addEventListener('mousedown', startDrag)
// Dragging a picture out of the page would end the swipe.
addEventListener('dragstart', (event) => event.target instanceof HTMLImageElement && event.preventDefault())
addEventListener(
  'click',
  (event) => {
    if (!dragged || !event.detail) return
    event.preventDefault()
    event.stopPropagation()
  },
  true,
)
