import { platform } from '@/phone/platform'
import { readStored, storage } from '@/phone/storage'
import { timeoutSignal } from '@/phone/timeout'
import type { RouteName, Sent } from '@/records/routes'
import type { Locale } from '@/texts'

/*
 * Builds requests to the mall. One may be preloaded before the rest of the app has been downloaded, so keep
 * this file small.
 */

export type Params = Record<string, unknown>

export function baseUrl(): string {
  const set = document.querySelector<HTMLMetaElement>('meta[name="mall-url"]')?.content
  return (set || location.origin).replace(/\/*$/, '/')
}

export const apiurl = (route: string): string => baseUrl() + route

/** `list[0]=…` for lists, with empty places kept. Absent values are left out; a `null` of the mall goes back empty. */
export function formBody(params: Params): string {
  const form = new URLSearchParams()
  const add = (name: string, value: unknown): void => {
    if (Array.isArray(value)) value.forEach((item, i) => add(`${name}[${i}]`, item ?? ''))
    else if (value !== null && typeof value === 'object') {
      for (const [key, item] of Object.entries(value)) add(`${name}[${key}]`, item)
    } else if (value !== undefined) form.append(name, String(value ?? ''))
  }
  for (const [name, value] of Object.entries(params)) add(name, value)
  return form.toString()
}

export interface SessionData {
  sess_id: string
  expire: number
}

export const getToken = () => storage.text('auth_token')
export const getLocale = (): Locale => (readStored('app_locale') === 'en' ? 'en' : 'zh')
export const getCountry = () => storage.text('app_country') || 'zhongguo'
const getDevice = () => 'APP-PLUS'

export function getSessionId(): string {
  const session = storage.record<SessionData>('sess_data', 'sess_id', 'expire')
  return session && session.expire > Date.now() ? session.sess_id : ''
}

/** The fields of every request, with the token under the name that the mall gives it. */
export function commonFields(tokenName?: string): Params {
  return {
    ...(tokenName ? { [tokenName]: getToken() } : {}),
    api_locale: getLocale(),
    country: getCountry(),
    city_id: storage.record<{ city_id?: unknown }>('city')?.city_id,
    sess_id: getSessionId(),
    device: getDevice(),
    client_id: storage.text('client_id'),
    // The first request of a new phone leaves before anything has been stored.
    sdk_type: storage.text('sdk_type') || platform(),
  }
}

export const postOptions = (fields: Params): RequestInit => ({
  method: 'POST',
  headers: { 'content-type': 'application/x-www-form-urlencoded' },
  body: formBody(fields),
  signal: timeoutSignal(10_000),
})

/** A response with its whole body, not parsed yet. */
export interface RawReply {
  status: number
  text: string
}

export async function readReply(coming: Promise<Response>): Promise<RawReply> {
  const response = await coming
  return { status: response.status, text: await response.text() }
}

interface Preloaded {
  key: string
  reply: Promise<RawReply>
}

declare global {
  interface Window {
    /** Sent while the app was still downloading. */
    preloadedRequest?: Preloaded
  }
}

/** Includes the token: a link may sign somebody in after the preloaded request was sent. */
const requestKey = (route: string, params: Params) => `${getToken()} ${route}?${formBody(params)}`

/** Sends a request before the app has started, with the token's field name stored by the last run. */
export function preloadRequest<R extends RouteName>(
  route: R,
  params: Sent<R>,
): Promise<RawReply> | undefined {
  const tokenName = storage.text('auth_token_name')
  if (getToken() && !tokenName) return undefined
  const reply = readReply(fetch(apiurl(route), postOptions({ ...params, ...commonFields(tokenName) })))
  window.preloadedRequest = { key: requestKey(route, params), reply }
  return reply
}

/** The reply to this request if it was preloaded; it is handed out once. */
export function takePreloaded(route: string, params: Params): Promise<RawReply> | undefined {
  const preloaded = window.preloadedRequest
  if (preloaded?.key !== requestKey(route, params)) return undefined
  window.preloadedRequest = undefined
  return preloaded.reply
}
