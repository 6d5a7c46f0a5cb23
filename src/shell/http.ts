import { tryLoad } from '@/lazy'
import { phone } from '@/phone'
import type { AppInfo } from '@/records/app'
import { type ApiReply, SIGNED_OUT } from '@/records/reply'
import type { RouteName, Routes, Sent } from '@/records/routes'
import { endLoading, openDialog } from '@/runtime/feedback'
import { onRunEnd, whileRunning } from '@/runtime/run'
import { useTexts } from '@/texts'
import {
  type RawReply,
  apiurl,
  baseUrl,
  commonFields,
  type Params,
  postOptions,
  readReply,
  takePreloaded,
} from './request'
import {
  forgetReplies,
  getSignIn,
  getToken,
  onForget,
  renewToken,
  setCurrency,
  setGlobal,
  setSessionId,
  setToken,
  suggestCountry,
} from './session'
import { store } from './store'
import { asReceived, isOn, readData, recordOf } from './values'

const t = useTexts('common')

/** Errcodes of the app itself: the mall never answered, or not with a reply. */
export const NO_ANSWER = 99001
export const NO_REPLY = 99002

export function isUnanswered(reply: { errcode: number }): boolean {
  return reply.errcode === NO_ANSWER || reply.errcode === NO_REPLY
}

export { apiurl, formBody, type Params } from './request'

export interface PostOptions {
  /** Told when the mall says that the user is not signed in. */
  onSignedOut?: () => void
  /** Sent without waiting for the application info: for data that needs no token. */
  early?: boolean
  /** Asked after waiting for the application info: true when the request need not be sent any more. */
  isObsolete?: () => boolean
}

type Transport = (url: string, init: RequestInit) => Promise<Response>
let transport: Transport = (url, init) => fetch(url, init)

/** Another way to the mall: tests answer inside the browser. */
export function setTransport(to: Transport): void {
  transport = to
}

/** A picture that the mall keeps for the app. */
export const static_url = (path: string): string => `${baseUrl()}app/${path}`

export const defaultAvatar = (): string => static_url('static/account/avatar_default.jpeg')

/** The shareable address of a page. A development mall on a local network has the app beside it, on port 8080. */
export function client_url(path: string): string {
  const base = baseUrl()
  const plain = path.replace(/^\//, '')
  const { hostname, origin, port } = new URL(base, location.href)
  const besideMall = hostname.startsWith('192.168.') && !port && origin !== location.origin
  return besideMall ? `${base.slice(0, -1)}:8080/h5/${plain}` : `${base}h5/${plain}`
}

/** What any reply may carry besides its own data. */
interface SessionFields {
  login_feature?: { message: string }
  sess_id?: string
  sess_expire?: number
  auth_token?: string
}

function failure(errcode: number, key: keyof typeof t.app): ApiReply<never> {
  return { errcode, message: t.app[key], data: {} as never }
}

const underWay = new Set<Promise<unknown>>()

/** Resolves when no request is on its way, nor follows from the last replies. */
export async function atRest(): Promise<void> {
  do {
    await Promise.allSettled(underWay)
    await new Promise((resolve) => setTimeout(resolve))
  } while (underWay.size)
}

/** JavaScript rounds numbers of more than 15 digits, such as those of bank cards. As texts they stay whole. */
function withWholeNumbers(json: string): string {
  if (!/[:[,]\s*\d{16}/.test(json)) return json
  return json.replace(/"[^"\\]*(?:\\.[^"\\]*)*"|[-+.\w]+/g, (part) =>
    /^\d{16,}$/.test(part) ? `"${part}"` : part,
  )
}

/** `preloaded` is the reply to this request when it has been sent already. */
async function request(route: string, params: Params, preloaded?: Promise<RawReply>): Promise<ApiReply> {
  const tokenName = route.includes('/init') ? undefined : store.appInfo?.auth_token_name
  let text: string
  const coming =
    preloaded ?? readReply(transport(apiurl(route), postOptions({ ...params, ...commonFields(tokenName) })))
  underWay.add(coming)
  const arrived = () => void underWay.delete(coming)
  coming.then(arrived, arrived)
  try {
    const response = await whileRunning(coming)
    if (response.status !== 200) return failure(NO_ANSWER, 'server_error')
    text = response.text
  } catch (error) {
    const late = error instanceof DOMException && ['TimeoutError', 'AbortError'].includes(error.name)
    return failure(NO_ANSWER, late ? 'timeout' : 'net_error')
  }
  try {
    const reply = readData(JSON.parse(withWholeNumbers(text))) as Partial<ApiReply> | undefined
    if (!reply || reply.errcode === undefined) return badReply()
    const errcode = Number(reply.errcode)
    // A refusal needs a message, or the user would see no reaction.
    const message = reply.message || (errcode === 0 ? '' : t.app.server_error)
    return { errcode, message, data: reply.data }
  } catch {
    return badReply()
  }
}

/** Stands for a reply that cannot be used. */
export const badReply = (): ApiReply<never> => failure(NO_REPLY, 'bad_reply')

/** Turns a success that lacks a required field into a failure. */
export function withFields<T extends object>(reply: ApiReply<T>, ...fields: (keyof T)[]): ApiReply<T> {
  const whole = reply.errcode !== 0 || fields.every((field) => reply.data[field])
  return whole ? reply : badReply()
}

let starting: Promise<ApiReply> | undefined

/** The application info, fetched once a run however many ask for it. */
export async function ensureInit(): Promise<ApiReply> {
  if (store.inited) return { errcode: 0, message: '', data: store.appInfo }
  if (starting) return starting
  const coming: Promise<ApiReply> = request('app.util/init', {}).then((reply) => {
    // The country or the language has changed since it was sent.
    if (coming !== starting) return ensureInit()
    starting = undefined
    if (reply.errcode !== 0) return reply
    if (!reply.data) return badReply()
    const info = { ...(reply.data as AppInfo) }
    info.auth_token_name ||= 'auth_token'
    const session = reply.data as SessionFields
    setSessionId(session.sess_id, session.sess_expire)
    store.appInfo = info
    store.inited = true
    phone.storage.set('auth_token_name', info.auth_token_name)
    if (info.country) suggestCountry(info.country)
    if (info.currency) setCurrency(info.currency)
    setGlobal(isOn(info.global))
    return reply
  })
  return (starting = coming)
}

let sessionEnded = (): void => undefined

/** Told when the mall has refused the token, which is gone by then. */
export function onSessionEnd(listener: () => void): void {
  sessionEnded = listener
}

/** Sends a request to the mall. Always settles; `errcode` 0 is success. */
export async function post<R extends RouteName, P extends Sent<R> = Sent<R>>(
  route: R,
  params = {} as Sent<R, P>,
  options: PostOptions = {},
): Promise<ApiReply<Routes[R]>> {
  const preloaded = takePreloaded(route, params)
  if (!store.inited && !preloaded && !options.early && !route.includes('/init')) {
    const ready = await ensureInit()
    if (ready.errcode !== 0) return { ...ready, data: {} as never }
    if (options.isObsolete?.()) return failure(NO_ANSWER, 'net_error')
  }
  const signIn = getSignIn()
  const signInNumber = signIns.includes(route) ? ++signInsSent : 0
  let token = getToken()
  let reply = (await request(route, params, preloaded)) as ApiReply<Routes[R]>
  // The mall has renewed the token while this request was on its way, and no longer knows the one it carried.
  while (reply.errcode === SIGNED_OUT && token !== getToken() && signIn === getSignIn()) {
    token = getToken()
    reply = (await request(route, params)) as ApiReply<Routes[R]>
  }
  if (signInNumber && reply.errcode === 0) {
    // Whoever has signed in since stays signed in, and nobody waits for this one any more.
    if (signInNumber < latestSignIn) return new Promise<never>(() => undefined)
    latestSignIn = signInNumber
  }
  const data = (reply.data ??= {} as never) as SessionFields
  if (isUnanswered(reply)) endLoading()
  const warning = recordOf(data.login_feature)
  if (warning) {
    await openDialog({
      title: 'warning',
      content: warning.message,
      confirmText: t.base.yes,
    })
  }
  if (reply.errcode === 0) {
    if (signIn === getSignIn()) setSessionId(data.sess_id, data.sess_expire)
    if (data.auth_token) takeToken(route, token, data.auth_token)
  } else if (reply.errcode === SIGNED_OUT) {
    if (token && token === getToken()) {
      setToken()
      sessionEnded()
    }
    // With a token by now, the user has signed in since the request was sent.
    if (!getToken()) options.onSignedOut?.()
  }
  return reply
}

const signIns: RouteName[] = [
  'app.user/user/login',
  'app.user/user/login_for_pwd',
  'app.user/user/wx_app_login',
  'app.user/user/alipay_app_login',
]

let signInsSent = 0
/** The number of the latest one that has succeeded. */
let latestSignIn = 0

/** Any reply may bring a token. To a signed-in user it is the same user's, except when somebody signs in. */
function takeToken(route: RouteName, sentWith: string, token: string): void {
  if (signIns.includes(route)) setToken(token)
  else if (sentWith !== getToken()) return
  else if (sentWith) renewToken(token)
  else setToken(token)
}

const ENTRY = 'post_data_'
/** Counts how often the caches were dropped: the reply to a request from before is not cached. */
let forgotten = 0

/** The stored entry's key: the same route and parameters, in the same order, give the same one. */
async function cacheKey(route: string, params: Params): Promise<string> {
  const digest = await whileRunning(tryLoad(() => import('js-md5')))
  return digest ? ENTRY + digest.md5(route + JSON.stringify(params)) : ''
}

/**
 * Caches successful replies for `minutes`, across restarts. `force` bypasses the cache; as a record it also adds
 * fields to this one request, whose reply is still cached under `params`.
 */
export async function postCache<R extends RouteName, P extends Sent<R> = Sent<R>>(
  route: R,
  params = {} as Sent<R, P>,
  minutes = 30,
  force: boolean | Sent<R> = false,
  options?: PostOptions,
): Promise<ApiReply<Routes[R]>> {
  const sentAt = Date.now()
  const lifetime = minutes * 60_000
  const before = forgotten
  // Without the digest's code there is no key, and nothing is cached.
  const key = await cacheKey(route, params)
  const cached = phone.storage.record<ApiReply<Routes[R]>>(key, 'errcode', 'data')
  const left = (cached?.timestamp ?? 0) - sentAt
  // One that lasts longer comes from a clock that was ahead, and may be of any age.
  if (!force && cached && left > 0 && left <= lifetime)
    return { ...cached, data: readData(cached.data) as Routes[R] }
  const reply = await post(route, typeof force === 'object' ? { ...params, ...force } : params, options)
  if (reply.errcode === 0 && key && before === forgotten)
    cacheReply(key, { ...reply, data: asReceived(reply.data), timestamp: sentAt + lifetime })
  return reply
}

function cacheReply(key: string, reply: ApiReply): void {
  phone.storage.set(key, reply)
  const keys = listedKeys()
  if (!keys.includes(key)) phone.storage.set('api_cache_key', [...keys, key].join(','))
}

function listedKeys(): string[] {
  return phone.storage.text('api_cache_key').split(',').filter(Boolean)
}

const once = new Map<string, Promise<ApiReply>>()

/** Caches the reply to the same request in memory, until the app restarts. */
export async function postOnce<R extends RouteName, P extends Sent<R> = Sent<R>>(
  route: R,
  params = {} as Sent<R, P>,
  force = false,
  options?: PostOptions,
): Promise<ApiReply<Routes[R]>> {
  const key = route + JSON.stringify(params)
  let pending = force ? undefined : once.get(key)
  if (!pending) {
    pending = post(route, params, options)
    once.set(key, pending)
    void pending.then((reply) => {
      if (reply.errcode !== 0 && once.get(key) === pending) once.delete(key)
    })
  }
  return (await pending) as ApiReply<Routes[R]>
}

export function dropStoredReplies(): void {
  for (const key of listedKeys()) phone.storage.remove(key)
  phone.storage.remove('api_cache_key')
}

onForget(() => {
  forgotten++
  once.clear()
  dropStoredReplies()
})

/** As at the start of a run. */
export function resetHttp(): void {
  underWay.clear()
  starting = undefined
  once.clear()
  store.inited = false
  store.appInfo = undefined
  store.userInfo = undefined
}

onRunEnd(resetHttp)

/** After a change of country the mall may answer with another currency. */
export async function renewAppInfo(): Promise<void> {
  store.inited = false
  starting = undefined
  forgetReplies()
  await ensureInit()
}
