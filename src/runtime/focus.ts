import type { Directive } from 'vue'

const before = new WeakMap<HTMLElement, Element | null>()

const FOCUSABLE = 'a[href], button, input, select, textarea, iframe, [tabindex]'

/** A `keydown` listener that makes Tab go round inside its element, and not on to the page behind. */
export function trapTab(event: KeyboardEvent): void {
  if (event.key !== 'Tab') return
  const stops = [...(event.currentTarget as Element).querySelectorAll<HTMLElement>(FOCUSABLE)].filter(
    (stop) => stop.tabIndex >= 0 && !stop.matches(':disabled') && stop.getClientRects().length,
  )
  const ahead = event.shiftKey ? Node.DOCUMENT_POSITION_PRECEDING : Node.DOCUMENT_POSITION_FOLLOWING
  if (stops.some((stop) => (event.target as Node).compareDocumentPosition(stop) & ahead)) return
  event.preventDefault()
  stops.at(event.shiftKey ? -1 : 0)?.focus()
}

/** Takes the focus while something lies above the page, and gives it back afterwards. */
export const vFocus: Directive<HTMLElement> = {
  mounted(element) {
    before.set(element, document.activeElement)
    element.addEventListener('keydown', trapTab)
    ;(element.querySelector<HTMLElement>('input, textarea') ?? element).focus({ preventScroll: true })
  },
  unmounted(element) {
    const back = before.get(element)
    if (back instanceof HTMLElement && back.isConnected) back.focus({ preventScroll: true })
  },
}
