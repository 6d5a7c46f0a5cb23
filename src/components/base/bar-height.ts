import type { Directive } from 'vue'

const watching = new WeakMap<HTMLElement, ResizeObserver>()

const pageOf = (bar: HTMLElement) => bar.closest<HTMLElement>('.page-scroll')

/** Keeps the height of a fixed bar in a variable of its page, which leaves room for it: large text makes it grow. */
export const vHeight: Directive<HTMLElement, `--${string}`> = {
  mounted(bar, { value: name }) {
    const style = pageOf(bar)?.style
    // A covered page is not drawn. Its bar leaves the room as it is, or the page would come back shorter.
    const tell = () => void (bar.offsetHeight && style?.setProperty(name, `${bar.offsetHeight}px`))
    const watcher = new ResizeObserver(tell)
    watcher.observe(bar)
    watching.set(bar, watcher)
    tell()
  },
  beforeUnmount(bar, { value: name }) {
    watching.get(bar)?.disconnect()
    pageOf(bar)?.style.removeProperty(name)
  },
}
