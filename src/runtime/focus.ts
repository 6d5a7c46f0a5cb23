import type { Directive } from 'vue'

const before = new WeakMap<HTMLElement, Element | null>()

/** Takes the focus while something lies above the page, and gives it back afterwards. */
export const vFocus: Directive<HTMLElement> = {
  mounted(element) {
    before.set(element, document.activeElement)
    ;(element.querySelector<HTMLElement>('input, textarea') ?? element).focus({ preventScroll: true })
  },
  unmounted(element) {
    const back = before.get(element)
    if (back instanceof HTMLElement && back.isConnected) back.focus({ preventScroll: true })
  },
}
