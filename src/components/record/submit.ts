import { ref, toValue, watch, type MaybeRefOrGetter } from 'vue'
import { type ApiReply, SIGNED_OUT } from '@/records/reply'
import { openDialog } from '@/runtime/feedback'
import { onBackPress, onHide } from '@/runtime/page'
import { topPage } from '@/runtime/stack'
import { screenChanged } from '@/runtime/stray-taps'
import { holdStill } from '@/runtime/taps'
import { askBeforeUnload } from '@/runtime/unload'
import { atRest, isUnanswered } from '@/shell/http'
import { usePage } from '@/shell/page'
import { getToken } from '@/shell/session'
import { isSignInPage, SIGN_IN_PAGE } from '@/shell/sign-in'
import { useTexts } from '@/texts'
import { showField } from './missing'

/**
 * What follows a request that got no reply, and may have gone through. Without it such a request counts as refused: for
 * what can be sent twice without harm.
 */
type AfterLoss =
  /** The user hears that it may have gone through: for what should not be sent twice, and cannot be looked up. */
  | 'tell'
  /**
   * For money and points, and wherever the user has to see what came of it: reads again what would show it, and gives
   * false when that failed too. Nothing is sent until it has given true.
   */
  | { recheck: () => Promise<boolean>; find?: never }
  /**
   * For what adds something: looks for it. True when it is there, which counts as a success; undefined when this
   * request failed too, and then it is looked for again before anything is sent. With `changes` the next request does
   * not add another, but changes the one that was found.
   */
  | { find: () => Promise<boolean | undefined>; changes?: boolean; recheck?: never }

export interface SubmitOptions {
  /** The page stays after a success, so the button is free again. */
  stay?: boolean
  /** What takes neither taps nor typing while it is sent: by default the page, or its open sheet, unless it stays. */
  holds?: 'page' | 'sheet' | 'nothing'
  /** Sees a failure first; true when it has dealt with it and no toast is needed. */
  refused?: (reply: ApiReply) => boolean | void
  lost?: AfterLoss
  /** Names a field that is still empty, where the mall alone checks the form: its refusal leads there. */
  empty?: () => string | undefined
  /** A form that takes a while to fill in: while it is true, a back press or a reload asks before typed words go. */
  long?: MaybeRefOrGetter<boolean>
}

/**
 * Choices and pictures count as typed text: they survive an ended session, and long forms ask before they are lost.
 * What the form was loaded with does not count.
 */
export function countAsTyped(entered: object): void {
  const page = usePage()
  watch(entered, () => void (page.typed ||= page.self.tapped))
}

/** Sends a form once: `busy` lasts until the mall refuses or the page is left. */
export function useSubmit({
  stay,
  holds = stay ? 'nothing' : 'page',
  refused,
  lost,
  empty,
  long,
}: SubmitOptions = {}) {
  const page = usePage()
  const t = useTexts('common.app')
  const busy = ref(false)
  /** A request got no reply, and none has succeeded since: it may have gone through. */
  const unsure = ref(false)
  /** What `busy` stands for. Once the form is released, it no longer matters to it what comes of a request. */
  let current = { succeeded: false }
  let sending = false
  const check = typeof lost === 'object' ? lost : undefined
  /** Nothing is sent before it is known what came of the last request. */
  let mustFindOut = false

  // Until the mall has refused it, what is on screen is what was sent.
  if (holds !== 'nothing')
    watch(busy, (now, _, onCleanup) => now && onCleanup(holdStill(page.self, holds, closed)), {
      flush: 'sync',
    })

  /** Whoever has closed the sheet may send it anew at once, unless one has to see first what came of it. */
  function closed(): void {
    if (stay && !check?.recheck) release()
  }

  /** For another go on the same page. */
  function release(): void {
    busy.value = false
    current = { succeeded: false }
  }

  /** True when what was sent has been found. */
  async function findOut({ find, recheck }: NonNullable<typeof check>): Promise<boolean> {
    const found = find ? await find() : (await recheck()) ? false : undefined
    mustFindOut = found === undefined
    if (mustFindOut || recheck) page.toast(t.maybe_done)
    screenChanged()
    return found === true
  }

  const maybeDone = <T>(): ApiReply<T> => ({ errcode: 0, message: t.maybe_done, data: {} as T })

  function accept<T>(request: typeof current, reply: ApiReply<T>): ApiReply<T> {
    request.succeeded = !stay
    unsure.value = false
    if (long) page.typed = false
    return reply
  }

  /** Gives the reply of a success. A failure is toasted and gives nothing, as does a tap while busy. */
  async function submit<T>(send: () => Promise<ApiReply<T>>): Promise<ApiReply<T> | undefined> {
    if (busy.value) return undefined
    busy.value = true
    const request = (current = { succeeded: false })
    try {
      if (check && mustFindOut) {
        const isFound = await findOut(check)
        // What a recheck shows, the user has to see before sending again.
        if (mustFindOut || check.recheck) return undefined
        if (isFound && !check.changes) return accept(request, maybeDone())
      }
      // Choices, too, must survive an ended session.
      if (toValue(long)) page.typed = true
      sending = page.self.sending = true
      const reply = await send()
      sending = page.self.sending = false
      if (reply.errcode === 0) return accept(request, reply)
      const isLost = isUnanswered(reply)
      unsure.value ||= isLost
      // A connection can break at once: the second tap of a double tap must not send again.
      if (isLost) screenChanged()
      if (lost && isLost) {
        page.toast(t.maybe_done)
        if (!check) return undefined
        if (await findOut(check)) return accept(request, maybeDone())
        if (check.find && !mustFindOut) page.toast(reply.message)
        return undefined
      }
      if (refused?.(reply)) return undefined
      // Sign-in opens above the form, which keeps what was entered.
      if (reply.errcode === SIGNED_OUT && !getToken() && !isSignInPage(page.self))
        page.navigateTo(SIGN_IN_PAGE)
      else page.toast(reply.message)
      const field = !isLost && empty?.()
      // Free again before it is shown, or no keyboard would come with it.
      if (request === current) busy.value = false
      if (field) showField(page, field)
      return undefined
    } finally {
      if (request === current) busy.value = request.succeeded
    }
  }

  onHide(() => {
    if (current.succeeded && !page.isTop()) release()
  })

  // Whoever leaves before the reply sees what was loaded before it.
  page.self.on('unload', async () => {
    if (!sending) return
    await atRest()
    const top = topPage()
    if (!top?.shown) return
    top.hide()
    top.show()
  })

  async function askToLeave(): Promise<void> {
    const question = { content: t.leave_tip, confirmText: t.confirm, cancelText: t.cancel }
    if ((await openDialog(question)) !== undefined) page.back()
  }

  if (long) {
    askBeforeUnload(() => page.typed && Boolean(toValue(long)))
    onBackPress(() => {
      // What is on its way to the mall is not lost.
      if (busy.value || !page.typed || !toValue(long)) return false
      void askToLeave()
      return true
    })
  }

  return { busy, unsure, submit, release }
}
