/** By parent: the many blocks of a list ask for the same one. */
const known = new WeakMap<Element, Element | null>()

/** The nearest thing around an element that scrolls up and down. */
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
