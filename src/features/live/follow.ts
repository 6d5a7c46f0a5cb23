import { ref, toValue, watch, type MaybeRefOrGetter } from 'vue'
import type { Id } from '@/records/reply'
import { screenChanged } from '@/runtime/stray-taps'
import { usePage } from '@/shell/page'
import { isOn } from '@/shell/values'

/**
 * Follows or unfollows an anchor, one request at a time. `followed` is the mall's flag. A refusal is always
 * shown; with `quiet`, a success is not.
 */
export function useFollow(
  anchorId: MaybeRefOrGetter<Id | undefined>,
  followed: MaybeRefOrGetter<unknown>,
  { quiet = false } = {},
) {
  const page = usePage()
  const isFollow = ref(false)
  const busy = ref(false)
  watch([() => toValue(anchorId), () => isOn(toValue(followed))], ([, on]) => (isFollow.value = on), {
    immediate: true,
  })

  /** Gives true when the mall has agreed. */
  async function toggle(): Promise<boolean> {
    if (busy.value) return false
    busy.value = true
    const follow = isFollow.value ? 0 : 1
    const reply = await page.post('app.liveplay/fans/follow_anchor', {
      liveplay_user_id: toValue(anchorId),
      follow,
    })
    busy.value = false
    const agreed = reply.errcode === 0
    if (agreed) {
      isFollow.value = follow === 1
      // The second tap of a double tap would take it back.
      screenChanged()
    }
    if (!agreed || !quiet) page.toast(reply.message)
    return agreed
  }

  return { isFollow, busy, toggle }
}
