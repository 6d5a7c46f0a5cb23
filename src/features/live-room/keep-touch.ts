/**
 * A `touchstart` listener. The events of a touch stay with the element where it began, and reach no parent once
 * that is removed: a swiper would hang between two slides. This passes them on to the listening element.
 */
export function keepTouch({ target, currentTarget }: TouchEvent): void {
  const touch = new AbortController()
  function passOn(event: Event): void {
    const { type, touches } = event as TouchEvent
    if (type !== 'touchmove') touch.abort()
    if ((target as Node).isConnected) return
    currentTarget?.dispatchEvent(Object.assign(new Event(type, { bubbles: true }), { touches }))
  }
  for (const type of ['touchmove', 'touchend', 'touchcancel'])
    target?.addEventListener(type, passOn, { passive: true, signal: touch.signal })
}
