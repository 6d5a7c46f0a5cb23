import { defineComponent, h, onBeforeUnmount, onMounted, ref, type Component } from 'vue'
import { scrollerOf } from '@/components/base/scroller'
import { lazyComponent } from '@/lazy'
import { loadSections } from '@/texts'

/** How far below the screen a place counts as near. */
const NEAR_PX = 800

/** A widget that is loaded when it comes near the screen. Until then an empty box of `height` rpx stands for it. */
export function nearby(load: () => Promise<Component>, height: number): Component {
  const place = { 'aria-hidden': true, style: { height: `${height / 100}rem` } }
  const Widget = lazyComponent(
    async () => {
      const [widget] = await Promise.all([load(), loadSections('diy_page')])
      return widget
    },
    Object.assign(() => h('div', place), { inheritAttrs: false }),
  )

  return defineComponent({
    inheritAttrs: false,
    setup(_, { attrs }) {
      const near = ref(false)
      const kept = ref<HTMLElement>()
      let watcher: IntersectionObserver | undefined
      onMounted(() => {
        watcher = new IntersectionObserver(
          (changes) => {
            if (!changes.at(-1)!.isIntersecting) return
            near.value = true
            watcher?.disconnect()
          },
          { root: scrollerOf(kept.value!), rootMargin: `0px 0px ${NEAR_PX}px` },
        )
        watcher.observe(kept.value!)
      })
      onBeforeUnmount(() => watcher?.disconnect())
      return () => (near.value ? h(Widget, attrs) : h('div', { ref: kept, ...place }))
    },
  })
}
