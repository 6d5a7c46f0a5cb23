import type { Directive } from 'vue'

const watching = new WeakMap<HTMLElement, ResizeObserver>()

/** Keeps the height of a fixed bar in a variable of its parent, which leaves room for it: large text makes it grow. */
export const vHeight: Directive<HTMLElement, `--${string}`> = {
  mounted(bar, { value: name }) {
    const { style } = bar.parentElement!
    // A covered page is not drawn. Its bar leaves the room as it is, or the page would come back shorter.
    const tell = () => void (bar.offsetHeight && style.setProperty(name, `${bar.offsetHeight}px`))
    const watcher = new ResizeObserver(tell)
    watcher.observe(bar)
    watching.set(bar, watcher)
    tell()
  },
  beforeUnmount(bar, { value: name }) {
    watching.get(bar)?.disconnect()
    bar.parentElement?.style.removeProperty(name)
  },
}
