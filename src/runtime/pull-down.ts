/*
 * Turns a downward drag at the top of a page into a growing space above it and, if the drag was
 * long enough, into a refresh. The touch handlers set the distance and the returned style draws
 * it. Letting go calls startPullDown, which raises page.view.refreshing; a watcher on that flag
 * then sets the resting height and later closes the space, so a refresh started by code looks the
 * same.
 */
import { computed, onBeforeUnmount, ref, watch, type Ref } from 'vue'
import type { Page } from './page'

/**
 * Compared with the damped distance, which is 0.4 of the finger's way: the finger has to travel
 * 160 px.
 */
const FIRES_AT = 64
const RESTS_AT = 52

/** The pull-down gesture of a page: drag from its top, let go to refresh. */
export function usePullDown(page: Page, scroller: Ref<HTMLElement | undefined>) {
  const distance = ref(0)
  const dragging = ref(false)
  let startY = 0
  let startX = 0

  function start(event: TouchEvent): void {
    const touch = event.touches[0]
    // A missing scroller counts as scrolled, so no drag starts without one.
    if (!touch || event.touches.length > 1 || (scroller.value?.scrollTop ?? 1) > 0 || page.view.refreshing)
      return
    startY = touch.clientY
    startX = touch.clientX
    dragging.value = true
  }

  function move(event: TouchEvent): void {
    const touch = event.touches[0]
    if (!dragging.value || !touch) return
    const down = touch.clientY - startY
    // Until the space opens, the gesture may still be a scroll or a sideways swipe. With 6 px
    // across and 3 down it waits; with 9 across and 5 down it gives up until the next touch.
    if (distance.value === 0 && (down <= 0 || Math.abs(touch.clientX - startX) > down)) {
      if (down < -4 || Math.abs(touch.clientX - startX) > 8) dragging.value = false
      return
    }
    distance.value = Math.max(0, down * 0.4)
    if (distance.value && event.cancelable) event.preventDefault()
  }

  function end(): void {
    if (!dragging.value) return
    dragging.value = false
    // When it fires, the distance is left to the watcher, which brings it to 52.
    if (distance.value >= FIRES_AT) startPullDown(page)
    else distance.value = 0
  }

  watch(
    () => page.view.refreshing,
    (refreshing) => (distance.value = refreshing ? RESTS_AT : 0),
  )

  watch(scroller, (box, _, onCleanup) => {
    if (!box || !page.window.pullDown) return
    const stop = new AbortController()
    box.addEventListener('touchstart', start, { passive: true, signal: stop.signal })
    // Must not be passive, or preventDefault in move could not stop the browser's own scrolling.
    box.addEventListener('touchmove', move, { passive: false, signal: stop.signal })
    box.addEventListener('touchend', end, { signal: stop.signal })
    box.addEventListener('touchcancel', end, { signal: stop.signal })
    onCleanup(() => stop.abort())
  })
  onBeforeUnmount(() => (dragging.value = false))

  return {
    turn: computed(() => distance.value * 4),
    style: computed(() => ({
      height: `${distance.value}px`,
      paddingTop: page.window.pullIndicator === 'circle' && distance.value ? '15vh' : undefined,
      transition: dragging.value ? undefined : 'height 200ms',
    })),
  }
}

/** Runs the page's refresh as if it had been pulled down. The indicator can be seen also where nothing loads. */
export async function startPullDown(page: Page): Promise<void> {
  page.view.refreshing = true
  const seen = new Promise((resolve) => setTimeout(resolve, 400))
  // Waits at least 400 ms, and a hook whose promise rejects still lets the page spring back.
  await Promise.allSettled([seen, ...page.call('pullDown')])
  page.view.refreshing = false
}
