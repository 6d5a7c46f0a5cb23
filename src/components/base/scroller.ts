/** Cached by parent: the many blocks of a list share one. */
const known = new WeakMap<Element, Element | null>()

/** The nearest ancestor that scrolls vertically. */
export function scrollerOf(element: Element): Element | null {
  const parent = element.parentElement
  if (!parent) return null
  let scroller = known.get(parent)
  if (scroller === undefined) {
    scroller = /auto|scroll/.test(getComputedStyle(parent).overflowY) ? parent : scrollerOf(parent)
    known.set(parent, scroller)
  }
  return scroller
}
