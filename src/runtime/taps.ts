/*
 * What a tap means while the mall has not answered. What has been sent takes neither taps nor typing, and a late
 * reply opens, closes or chooses nothing once something else has been tapped.
 */

import { useTexts } from '@/texts'
import type { Page } from './page'
import { onRunEnd } from './run'
// Its listeners come first: a tap that it takes away was none.
import './stray-taps'

const t = useTexts('common.app')

interface Hold {
  parts: Element[]
  closed: () => void
}

interface Tap {
  control?: Element
}

const holds = new Set<Hold>()
let last: Tap = {}
/** The latest one whose reply is awaited. */
let followed = last

onRunEnd(() => holds.clear())

const isOpenSheet = (element: Element): element is HTMLElement =>
  element.matches('[role="dialog"]:not(.layer-leave-active)') &&
  (element as HTMLElement).style.display !== 'none'

/**
 * Keeps what has been sent as it is: the open sheets or, without one, the page itself if that is to be held. Scrolling,
 * the ways out and whatever opens later stay free. Gives what ends it. A sheet that is closed is no longer held, and
 * `closed` hears of it.
 */
export function holdStill({ scroller }: Page, what: 'page' | 'sheet', closed: () => void): () => void {
  const sheets = [...(scroller?.parentElement?.children ?? [])].filter(isOpenSheet)
  const parts = sheets.length ? sheets : scroller && what === 'page' ? [scroller] : []
  const fields = parts
    .flatMap((part) => [...part.querySelectorAll<HTMLInputElement>('input, textarea')])
    .filter((field) => !field.readOnly)
  for (const field of fields) field.setAttribute('readonly', 'sent')
  const hold = { parts, closed: () => (end(), closed()) }
  function end(): void {
    if (!holds.delete(hold)) return
    // The page itself may have locked a field meanwhile.
    for (const field of fields) if (field.getAttribute('readonly') === 'sent') field.readOnly = false
  }
  holds.add(hold)
  return end
}

export function sheetClosed(sheet: Element): void {
  for (const hold of holds) if (hold.parts.includes(sheet)) hold.closed()
}

/** The check is true while nothing else has been tapped on a page, nor a sheet or a page been left. */
export function followTap(): () => boolean {
  const tapped = (followed = last)
  return () => tapped === last
}

/** Keys, the phone's back button and the tab bar lead on as well, and are no taps on a page. */
export function goneOn(): void {
  last = {}
}

/** Buttons that close a sheet or leave a page, by the names that they all have. */
function isWayOut(target: Element): boolean {
  const name = target.closest('button')?.getAttribute('aria-label')
  return name === t.back || name === t.close
}

function onClick(event: MouseEvent): void {
  const { target } = event
  if (!(target instanceof Element)) return
  // A tap beside a card that stays only puts the keyboard away.
  const isMask = target.matches('[role="dialog"]:not([data-stays])')
  const isHeld = [...holds].some(({ parts }) => parts.some((part) => part.contains(target)))
  if (isHeld && !isMask && !isWayOut(target)) {
    event.preventDefault()
    event.stopImmediatePropagation()
    return
  }
  const tapped = isMask ? target : target.closest('button, a, label, input, textarea')
  // A tap on a label is followed by one on its field.
  const control = (tapped instanceof HTMLLabelElement && tapped.control) || tapped
  // The answer to a question changes nothing.
  if (!control?.closest('.page')) return
  // Of buttons that are idle, the busy one is wanted again.
  if (!control.closest('[data-idle]')) last = control === last.control ? last : { control }
  else if (control.matches('[aria-busy="true"]')) last = followed
}

function onKey({ key, target }: KeyboardEvent): void {
  // Elsewhere it closes nothing.
  if (key === 'Escape' && target instanceof Element && target.closest('.page [role="dialog"]')) goneOn()
}

addEventListener('click', onClick, true)
addEventListener('keydown', onKey, true)
