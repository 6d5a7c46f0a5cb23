import { ref } from 'vue'
import { useCountdown } from '@/components/base/countdown'
import { NEEDS_MOBILE } from '@/records/reply'
import type { Sent } from '@/records/routes'
import { usePage } from '@/shell/page'
import { BIND_PAGE } from '@/shell/sign-in'
import { toNumber } from '@/shell/values'

/** To a number or address that was typed, or to the signed-in user's own phone. */
type CodeRoute = 'app.util/verify_code/sms' | 'app.util/verify_code/email' | 'app.util/verify_code_auth/sms'

interface CodeRequestOptions {
  route: CodeRoute
  fields: () => Sent<CodeRoute> | Promise<Sent<CodeRoute>>
  /** Says what must be put right first. */
  problem?: () => string | undefined
}

const USUAL_WAIT = 60

/** Requests a code, and then waits as long as the mall wants before the next. */
export function useCodeRequest({ route, fields, problem }: CodeRequestOptions) {
  const page = usePage()
  const busy = ref(false)
  const { left, start } = useCountdown(0)

  /** False when no request was sent. */
  function send(): boolean {
    if (busy.value || left.value) return false
    const refusal = problem?.()
    if (refusal) {
      page.toast(refusal)
      return false
    }
    void post()
    return true
  }

  async function post(): Promise<void> {
    busy.value = true
    const reply = await page.post(route, await fields())
    busy.value = false
    // Whoever has gone on is not led away on coming back.
    const leadsOn = reply.errcode === NEEDS_MOBILE && page.isTop()
    page.toast(reply.message, leadsOn ? () => page.navigateTo(BIND_PAGE) : undefined)
    if (reply.errcode === 0) start(toNumber(reply.data.second) || USUAL_WAIT)
  }

  return { busy, left, send }
}

export type CodeRequest = ReturnType<typeof useCodeRequest>
