import { ref, watch, type Ref } from 'vue'
import { usePage } from '@/shell/page'

/** A slow reply does not hold the rest of the page back for longer. */
const PATIENCE_MS = 2500

/**
 * True from when each of these `useRecord`s has come or failed. What stands below them shows a skeleton until
 * then, so that it never jumps.
 */
export function useAnswered(
  ...records: { data: Ref<unknown>; failure: Ref<unknown> }[]
): Readonly<Ref<boolean>> {
  const answered = ref(false)
  const settle = (): void => void (answered.value = true)
  watch(
    () => records.every(({ data, failure }) => data.value !== undefined || failure.value),
    (all) => all && settle(),
  )
  usePage().after(PATIENCE_MS, settle)
  return answered
}
