/*
 * A page, sheet or dialog that has just appeared, or was just uncovered, takes no tap that was aimed at the one
 * before. Taps at another place, keys and clicks by a script pass at once.
 */

import { onRunEnd } from './run'

/** Two taps this close are aimed at the same thing. */
const NEAR_PX = 48
const DOUBLE_TAP_MS = 500
/** Nobody reacts faster: such a tap was under way before the screen changed, wherever it lands. */
const REFLEX_MS = 100
/** The time to notice that something else lies under the finger now. */
const NOTICE_MS = 350
/** Taps that go on for longer than this are deliberate. */
const LONGEST_MS = 1000

let changedAt = -Infinity
let last: { x: number; y: number; at: number; takenAt: number } | undefined
let down: PointerEvent | undefined
let strayTouch = false

onRunEnd(() => {
  changedAt = -Infinity
  last = down = undefined
  strayTouch = false
})

export function screenChanged(): void {
  changedAt = performance.now()
}

function isStray({ clientX, clientY, timeStamp, pointerType }: PointerEvent): boolean {
  const age = timeStamp - changedAt
  if (pointerType === 'touch' && age < REFLEX_MS) return true
  if (!last || last.takenAt > changedAt || Math.hypot(clientX - last.x, clientY - last.y) > NEAR_PX)
    return false
  return age < NOTICE_MS || (timeStamp - last.at < DOUBLE_TAP_MS && age < LONGEST_MS)
}

function swallow(event: Event): void {
  event.preventDefault()
  event.stopImmediatePropagation()
}

function onClick(event: MouseEvent): void {
  if (!down || !event.detail) return
  const stray = isStray(down)
  down = undefined
  const at = event.timeStamp
  last = { x: event.clientX, y: event.clientY, at, takenAt: stray ? (last?.takenAt ?? 0) : at }
  if (stray) swallow(event)
}

function onPointerDown(event: PointerEvent): void {
  down = event
  strayTouch = isStray(event)
}

addEventListener('pointerdown', onPointerDown, true)
addEventListener('click', onClick, true)
// Cancelled too, because it would focus a field.
addEventListener('mousedown', (event) => down && isStray(down) && swallow(event), true)
// The picture viewer and the carousels read touches, not clicks.
for (const name of ['touchstart', 'touchmove', 'touchend']) {
  addEventListener(name, (event) => strayTouch && event.stopPropagation(), { capture: true, passive: true })
}
