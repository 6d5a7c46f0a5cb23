import { ref } from 'vue'
import { onScroll, thisPage } from '@/runtime/page'

export interface Section {
  /** The `data-section` of its element; the first section is the top of the page. */
  key: string
  name: string
}

/** The header is fully there when the page has been scrolled so far, in px. */
const FADE = 375
const GLIDE_MS = 300

/** Which section of a page is being read, and the way to the others. `header` is the height that covers them. */
export function useSectionBar(sections: () => Section[], header: () => number, fade = FADE) {
  const page = thisPage()
  /** From 0 at the top to 1. */
  const solid = ref(0)
  const current = ref(0)
  let gliding = false
  /** Where a tap has led: its section stays chosen there, however short the page is below it. */
  let landed: number | undefined

  function topOf(section: Section): number {
    const scroller = page.scroller
    const element = scroller?.querySelector(`[data-section="${section.key}"]`)
    if (!scroller || !element || section === sections()[0]) return 0
    const below = element.getBoundingClientRect().top - scroller.getBoundingClientRect().top
    return Math.max(0, below + scroller.scrollTop - header())
  }

  function follow(position: number): void {
    solid.value = Math.min(position, fade) / fade
    if (gliding || (landed !== undefined && Math.abs(position - landed) <= 2)) return
    landed = undefined
    current.value = Math.max(
      0,
      sections().findLastIndex((section) => topOf(section) < position),
    )
  }
  onScroll(follow)

  function glide(to: number): void {
    const scroller = page.scroller!
    const from = scroller.scrollTop
    const start = performance.now()
    const still = matchMedia('(prefers-reduced-motion: reduce)').matches
    const touch = new AbortController()
    const stop = (): void => {
      gliding = false
      touch.abort()
    }
    gliding = true
    for (const sign of ['touchstart', 'wheel']) {
      scroller.addEventListener(sign, stop, { passive: true, signal: touch.signal })
    }
    const step = (now: number): void => {
      if (!gliding || page.gone) return stop()
      const part = still ? 1 : Math.min(1, Math.max(0, now - start) / GLIDE_MS)
      scroller.scrollTop = from + (to - from) * (1 - (1 - part) ** 3)
      if (part < 1) return void requestAnimationFrame(step)
      landed = scroller.scrollTop
      stop()
    }
    requestAnimationFrame(step)
  }

  return {
    solid,
    current,
    go(index: number): void {
      const section = sections()[index]
      if (!section) return
      current.value = index
      glide(topOf(section))
    },
  }
}
