import { ref, watchSyncEffect, type Ref } from 'vue'
import { isFrameable } from './frameable'
import { topPage } from './stack'

function isInForeignFrame(): boolean {
  try {
    for (let inner: Window = window; inner !== inner.parent; inner = inner.parent) {
      if (inner.parent.origin !== window.origin) return true
    }
    return false
  } catch {
    return true
  }
}

/**
 * The server's `frame-ancestors` sees only the first address; a link, the back button or a restored page stack
 * can bring other pages into the same frame. True from then on.
 */
export function useFrameGuard(): Ref<boolean> {
  const refused = ref(false)
  if (isInForeignFrame()) {
    watchSyncEffect(() => {
      const page = topPage()
      if (page && !isFrameable(`/${page.path}`, page.query)) refused.value = true
    })
  }
  return refused
}
