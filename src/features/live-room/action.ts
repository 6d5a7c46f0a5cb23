import { useSubmit } from '@/components/record/submit'
import type { RouteName, Sent } from '@/records/routes'
import { screenChanged } from '@/runtime/stray-taps'
import { isUnanswered } from '@/shell/http'
import { usePage } from '@/shell/page'

/** Sends one of a room's management requests at a time, and shows the mall's message either way. */
export function useRoomAction() {
  const page = usePage()
  const { busy, submit } = useSubmit({ stay: true, lost: 'tell' })

  /** `unknown`: no reply came, so read again what the request may have changed. */
  async function act<R extends RouteName, P extends Sent<R>>(
    route: R,
    params: Sent<R, P>,
  ): Promise<'done' | 'refused' | 'unknown'> {
    if (busy.value) return 'refused'
    const request = page.post(route, params)
    await submit(() => request)
    const reply = await request
    // A quick reply frees the button between the two taps of a double tap.
    screenChanged()
    if (reply.errcode !== 0) return isUnanswered(reply) ? 'unknown' : 'refused'
    page.toast(reply.message)
    return 'done'
  }

  return { busy, act }
}
