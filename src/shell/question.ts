import { storage } from '@/phone/storage'
import type { Locale } from '@/texts'

/*
 * What a question to the mall consists of. The very first one goes out before the rest of the app is there, so
 * this file stays light.
 */

export type Params = Record<string, unknown>

export function baseUrl(): string {
  const set = document.querySelector<HTMLMetaElement>('meta[name="mall-url"]')?.content
  return (set || location.origin).replace(/\/*$/, '/')
}

export const apiurl = (route: string): string => baseUrl() + route

/** `list[0]=…` for lists, with empty places kept; absent values are left out. */
export function formBody(params: Params): string {
  const form = new URLSearchParams()
  const add = (name: string, value: unknown): void => {
    if (Array.isArray(value)) value.forEach((item, i) => add(`${name}[${i}]`, item ?? ''))
    else if (value !== null && typeof value === 'object') {
      for (const [key, item] of Object.entries(value)) add(`${name}[${key}]`, item)
    } else if (value !== undefined && value !== null) form.append(name, String(value))
  }
  for (const [name, value] of Object.entries(params)) add(name, value)
  return form.toString()
}

export interface SessionData {
  sess_id: string
  expire: number
}

export const getToken = () => storage.text('auth_token')
export const getLocale = (): Locale => (storage.get('app_locale') === 'en' ? 'en' : 'zh')
export const getCountry = () => storage.text('app_country') || 'zhongguo'
export const getDevice = () => 'APP-PLUS'

export function getSessionId(): string {
  const session = storage.record<SessionData>('sess_data', 'sess_id', 'expire')
  return session && session.expire > Date.now() ? session.sess_id : ''
}

/** What every question carries, with the token under the name that the mall gives it. */
export function commonFields(tokenName?: string): Params {
  return {
    ...(tokenName ? { [tokenName]: getToken() } : {}),
    api_locale: getLocale(),
    country: getCountry(),
    city_id: storage.record<{ city_id?: unknown }>('city')?.city_id,
    sess_id: getSessionId(),
    device: getDevice(),
    client_id: storage.text('client_id'),
    sdk_type: storage.text('sdk_type'),
  }
}

export const postOptions = (fields: Params): RequestInit => ({
  method: 'POST',
  headers: { 'content-type': 'application/x-www-form-urlencoded' },
  body: formBody(fields),
  signal: AbortSignal.timeout(10_000),
})

/** What came back for a question, read to its end. */
export interface Answer {
  status: number
  text: string
}

export async function readAnswer(coming: Promise<Response>): Promise<Answer> {
  const response = await coming
  return { status: response.status, text: await response.text() }
}

interface Asked {
  question: string
  answer: Promise<Answer>
}

declare global {
  interface Window {
    /** Asked while the app was still on its way to the phone. */
    askedFirst?: Asked
  }
}

/** A link may sign somebody in after the first question went out; its answer is then not theirs. */
const named = (route: string, params: Params) => `${getToken()} ${route}?${formBody(params)}`

/** Asks before the app is there. A user is known by a token whose name the last run has kept. */
export function askFirst(route: string, params: Params): Promise<Answer> | undefined {
  const tokenName = storage.text('auth_token_name')
  if (getToken() && !tokenName) return undefined
  const answer = readAnswer(fetch(apiurl(route), postOptions({ ...params, ...commonFields(tokenName) })))
  window.askedFirst = { question: named(route, params), answer }
  return answer
}

/** The answer to this question, if it was the first one. */
export function takeFirst(route: string, params: Params): Promise<Answer> | undefined {
  const asked = window.askedFirst
  if (asked?.question !== named(route, params)) return undefined
  window.askedFirst = undefined
  return asked.answer
}
