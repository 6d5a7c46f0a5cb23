import { onBeforeUnmount, ref, shallowRef, watch } from 'vue'
import type { RouteName, Routes, Sent } from '@/records/routes'
import { badReply, isUnanswered } from '@/shell/http'
import { latestOnly } from '@/shell/latest'
import { usePage } from '@/shell/page'
import { recordOf } from '@/shell/values'

export interface Failure {
  errcode: number
  message: string
  /** The mall did not answer, as opposed to refusing. */
  unanswered: boolean
  /** The request succeeded, but its reply holds no record. */
  empty?: boolean
}

export function failureOf(reply: { errcode: number; message: string }): Failure {
  return { errcode: reply.errcode, message: reply.message, unanswered: isUnanswered(reply) }
}

/** The mall says so in words only. Those of another mall that are not known here lead to another try. */
const GONE = [
  /不存在|下架|已经?(删除|结束|关闭|取消|失效|过期|报名|参与|评[价论]|被踢出)|未参加|[单团](人数)?已满|没有(这|找到|可|需要|待)/,
  /不能(评价|购买|报名|用积分)|无需|不提供|不是您|您不是|还不是|只有.+可以|无权/,
  /\bno (longer|such)\b|\bany ?more\b|\bhas (ended|expired)\b|\b(is over|group is full)\b|\b(been|or) closed\b|\bbeen removed\b|\bcancelled\b/i,
  /\bnothing to\b|\b(already in|up already|already (been )?reviewed)\b|\bcannot (be bought|comment|sign up)\b|\btakes no\b|^only\b/i,
  /\bnot (exist|found|offer|sold|in (an?|any|this)|your|an?)\b/i,
]

/** Whatever else a refusal says: when it asks for another try, there is one. */
const TRY_AGAIN = /重试|再试|稍[后候]|刷新|\b(try again|later|refresh)\b/i

/** What was asked for is not there any more, or not for this user, so that another try is of no use. */
export function isGone({ unanswered, message }: Pick<Failure, 'message' | 'unanswered'>): boolean {
  return !unanswered && !TRY_AGAIN.test(message) && GONE.some((words) => words.test(message))
}

/** Failures that stand on screen beside a button for another try. */
const offered = new WeakSet<object>()

/** For what offers another try: it follows by itself once there is a network. */
export function useRetry(failure: () => Pick<Failure, 'unanswered'> | undefined, retry: () => void): void {
  const tell = (now?: object, before?: object): void => {
    if (before) offered.delete(before)
    if (now) offered.add(now)
  }
  watch(failure, tell, { immediate: true, flush: 'sync' })
  onBeforeUnmount(() => tell(undefined, failure()))
  usePage().whenOnline(() => failure()?.unanswered && retry())
}

export interface RecordOptions<R extends RouteName, T, P = Sent<R>> {
  route: R | (() => R)
  /** Read anew for every request. */
  params?: () => Sent<R, P>
  /** Takes the record out of the reply's data; all of it when left out. `undefined` counts as a failure. */
  pick?: (data: Routes[R]) => T | undefined
  /** Cache the reply for so many minutes. */
  cacheMinutes?: number
  /** Keep the reply in memory while the app runs. */
  once?: boolean
  /** No toast when a reload fails: for things that the page can do without. */
  quiet?: boolean | (() => boolean)
  /** The record may be deleted while it is shown: a reload that finds it gone drops it. */
  mayGo?: boolean
}

interface LoadOptions {
  /** Drops the record that is shown. */
  clear?: boolean
  /** Bypasses the cache; see `postCache`. */
  force?: boolean | { reload: 1 }
}

export type LoadedRecord<T> = ReturnType<typeof useRecord<RouteName, T>>

/**
 * Loads one record; the latest request wins. `failure` is set only while there is nothing to show: a failed
 * reload keeps the record and toasts its message. What failed without a network is loaded again when there is one.
 */
export function useRecord<R extends RouteName, T = Routes[R], P extends Sent<R> = Sent<R>>(
  options: RecordOptions<R, T, P>,
) {
  const page = usePage()
  const data = shallowRef<T>()
  const failure = shallowRef<Failure>()
  const loading = ref(false)
  const requests = latestOnly()
  /** The last request got no reply. */
  let isLost = false
  /** The request that is repeated because there is a network again. */
  let repeated: { fields: string; result: Promise<T | undefined> } | undefined

  const routeNow = () => (typeof options.route === 'function' ? options.route() : options.route)
  const fieldsNow = () => JSON.stringify([routeNow(), options.params?.()])

  page.whenOnline(() => {
    // A reload must not change what stands beside typed words.
    const kept = failure.value ? offered.has(failure.value) : page.typed
    if (!isLost || kept) return
    const fields = fieldsNow()
    const result = request().finally(() => (repeated = undefined))
    repeated = { fields, result }
  })

  /** Gives the record, or nothing when the request failed or a later one overtook it. */
  function load({ clear, force }: LoadOptions = {}): Promise<T | undefined> {
    if (clear) data.value = undefined
    return repeated && repeated.fields === fieldsNow() ? repeated.result : request(force)
  }

  async function request(force?: LoadOptions['force']): Promise<T | undefined> {
    const isLatest = requests.begin()
    isLost = false
    failure.value = undefined
    loading.value = true
    const route = routeNow()
    const params = options.params?.()
    const reply = await (options.cacheMinutes
      ? page.postCache(route, params, options.cacheMinutes, force as boolean | Sent<R>)
      : options.once
        ? page.postOnce(route, params, Boolean(force))
        : page.post(route, params))
    if (!isLatest()) return undefined
    loading.value = false
    isLost = isUnanswered(reply)
    if (reply.errcode === 0) {
      const record = options.pick ? options.pick(reply.data) : (recordOf(reply.data) as T | undefined)
      if (record !== undefined) return (data.value = record)
    }
    const problem: Failure =
      reply.errcode === 0 ? { ...failureOf(badReply()), empty: true } : failureOf(reply)
    if (options.mayGo && (problem.empty || isGone(problem))) data.value = undefined
    const isQuiet = typeof options.quiet === 'function' ? options.quiet() : options.quiet
    if (data.value === undefined) failure.value = problem
    else if (!isQuiet) page.toast(problem.message)
    return undefined
  }

  return { data, failure, loading, load }
}
