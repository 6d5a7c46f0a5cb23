import { onBeforeUnmount } from 'vue'

/** While `isLost` is true, the browser asks before a reload or a closed window takes what was typed. */
export function askBeforeUnload(isLost: () => boolean): void {
  function ask(event: BeforeUnloadEvent): void {
    // Until Chrome 119, `preventDefault` alone does not make it ask.
    if (isLost()) event.returnValue = true
  }
  addEventListener('beforeunload', ask)
  onBeforeUnmount(() => removeEventListener('beforeunload', ask))
}
