import { useSubmit } from '@/components/record/submit'
import type { RouteName } from '@/records/routes'
import type { Params } from '@/shell/http'
import { usePage } from '@/shell/page'

/** Sends one of a room's management requests at a time, and shows the mall's message either way. */
export function useRoomAction() {
  const page = usePage()
  const { busy, submit } = useSubmit({ stay: true })

  /** Gives true when the mall has agreed. */
  async function act(route: RouteName, params: Params): Promise<boolean> {
    const reply = await submit(() => page.post(route, params))
    if (reply) page.toast(reply.message)
    return Boolean(reply)
  }

  return { busy, act }
}
