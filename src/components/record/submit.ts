import { ref } from 'vue'
import type { ApiReply } from '@/records/reply'
import { onHide } from '@/runtime/page'
import { screenChanged } from '@/runtime/stray-taps'
import { isUnanswered } from '@/shell/http'
import { usePage } from '@/shell/page'
import { useTexts } from '@/texts'

export interface SubmitOptions {
  /** The page stays after a success, so the button is free again. */
  stay?: boolean
  /** Sees a failure first; true when it has dealt with it and no toast is needed. */
  refused?: (reply: ApiReply) => boolean | void
  /**
   * For requests that move money or points. When one gets no reply it may have gone through: this reads again
   * what would show it, and gives false when that failed too. Nothing is sent until it has given true.
   */
  recheck?: () => Promise<boolean>
  /** For other requests that should not be sent twice: without a reply the user hears that it may have gone through. */
  once?: boolean
}

/** Sends a form once: `busy` lasts until the mall refuses or the page is left. */
export function useSubmit({ stay, refused, recheck, once }: SubmitOptions = {}) {
  const page = usePage()
  const t = useTexts('common.app')
  const busy = ref(false)
  let succeeded = false
  let unsure = false

  /** For another go on the same page. */
  function release(): void {
    busy.value = succeeded = false
  }

  async function findOut(): Promise<void> {
    unsure = !(await recheck!())
    if (unsure) page.toast(t.maybe_done)
    screenChanged()
  }

  /** Gives the reply of a success. A failure is toasted and gives nothing, as does a tap while busy. */
  async function submit<T>(send: () => Promise<ApiReply<T>>): Promise<ApiReply<T> | undefined> {
    if (busy.value) return undefined
    busy.value = true
    try {
      // This tap only finds out: the user has to see the result before sending again.
      if (unsure) return void (await findOut())
      const reply = await send()
      if (reply.errcode === 0) {
        succeeded = !stay
        return reply
      }
      // A connection can break at once: the second tap of a double tap must not send again.
      if (isUnanswered(reply)) screenChanged()
      if ((recheck || once) && isUnanswered(reply)) {
        page.toast(t.maybe_done)
        // A connection can break between the two taps of a double tap.
        screenChanged()
        if (recheck) await findOut()
      } else if (!refused?.(reply)) page.toast(reply.message)
      return undefined
    } finally {
      busy.value = succeeded
    }
  }

  onHide(() => {
    if (succeeded && !page.isTop()) release()
  })

  return { busy, submit, release }
}
