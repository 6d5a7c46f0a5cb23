import {
  defineAsyncComponent,
  defineComponent,
  h,
  onBeforeUnmount,
  onMounted,
  ref,
  type Component,
} from 'vue'
import { scrollerOf } from '@/components/base/scroller'
import { loadSections } from '@/texts'

/** How far below the screen a place counts as near. */
const NEAR_PX = 800
const RETRY_MS = 3000

/** A widget whose code and rows come when its place does, which is kept for it until then. `height` in rpx. */
export function nearby(load: () => Promise<Component>, height: number): Component {
  const place = { 'aria-hidden': true, style: { height: `${height / 100}rem` } }
  const Widget = defineAsyncComponent({
    loader: async () => {
      const [widget] = await Promise.all([load(), loadSections('diy_page')])
      return widget
    },
    delay: 0,
    loadingComponent: () => h('div', place),
    onError: (_, retry, fail, attempts) => void (attempts < 4 ? setTimeout(retry, RETRY_MS) : fail()),
  })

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
