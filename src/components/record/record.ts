import { ref, shallowRef } from 'vue'
import type { RouteName, Routes } from '@/records/routes'
import { badReply, isUnanswered, type Params } from '@/shell/http'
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

export interface RecordOptions<R extends RouteName, T> {
  route: R | (() => R)
  /** Read anew for every request. */
  params?: () => Params
  /** Takes the record out of the reply's data; all of it when left out. `undefined` counts as a failure. */
  pick?: (data: Routes[R]) => T | undefined
  /** Cache the reply for so many minutes. */
  cacheMinutes?: number
  /** Keep the reply in memory while the app runs. */
  once?: boolean
  /** No toast when a reload fails: for things that the page can do without. */
  quiet?: boolean
}

interface LoadOptions {
  /** Drops the record that is shown. */
  clear?: boolean
  /** Bypasses the cache; see `postCache`. */
  force?: boolean | Params
}

export type LoadedRecord<T> = ReturnType<typeof useRecord<RouteName, T>>

/**
 * Loads one record; the latest request wins. `failure` is set only while there is nothing to show: a failed
 * reload keeps the record and toasts its message.
 */
export function useRecord<R extends RouteName, T = Routes[R]>(options: RecordOptions<R, T>) {
  const page = usePage()
  const data = shallowRef<T>()
  const failure = shallowRef<Failure>()
  const loading = ref(false)
  let latest = 0

  /** Gives the record, or nothing when the request failed or a later one overtook it. */
  async function load({ clear, force }: LoadOptions = {}): Promise<T | undefined> {
    const mine = ++latest
    if (clear) data.value = undefined
    failure.value = undefined
    loading.value = true
    const route = typeof options.route === 'function' ? options.route() : options.route
    const params = options.params?.()
    const reply = await (options.cacheMinutes
      ? page.postCache(route, params, options.cacheMinutes, force)
      : options.once
        ? page.postOnce(route, params, Boolean(force))
        : page.post(route, params))
    if (mine !== latest) return undefined
    loading.value = false
    if (reply.errcode === 0) {
      const record = options.pick ? options.pick(reply.data) : (recordOf(reply.data) as T | undefined)
      if (record !== undefined) return (data.value = record)
    }
    const problem = reply.errcode === 0 ? { ...failureOf(badReply()), empty: true } : failureOf(reply)
    if (data.value === undefined) failure.value = problem
    else if (!options.quiet) page.toast(problem.message)
    return undefined
  }

  return { data, failure, loading, load }
}
