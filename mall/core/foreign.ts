import { html } from 'hono/html'
import { type Mall, readJson } from './mall'
import { button, type OfficeSection } from './office'

type Ask = (request: Request) => Promise<Response>
type Fields = Record<string, unknown>

const TOKEN_NAME = 'user_token'
/** The user's own record always brings a new token, and so does every so many-th reply to a signed-in user. */
const RENEWED_EVERY = 4
/** The latest replies are kept, to know what a record had when it comes back. */
const KEPT_REPLIES = 100

/** Fields of requests that hold records of the mall. */
const returned = [
  'user_consignee',
  'params',
  'list',
  'template',
  'defined_template',
  'sign_up_template',
  'sign_form',
]

/**
 * Has the sample mall answer as others do: the replies mean the same, but are written differently, and records that
 * come back have to be complete. It stands before the mall, which knows nothing of it.
 */
export class Foreign {
  on = false
  private replies = 0
  private given: unknown[] = []
  /** What each renewed token has replaced. */
  private former = new Map<string, string>()
  private translated = new WeakSet<Request>()

  constructor(private mall: Mall) {}

  async answer(request: Request, ask: Ask): Promise<Response> {
    const { pathname, origin } = new URL(request.url)
    if (!this.on || this.translated.has(request)) return ask(request)
    if (/^\/(pictures|files)\//.test(pathname)) return withoutCors(await ask(request))
    if (request.method !== 'POST' || !/^\/(app\.|commonapi$)/.test(pathname)) return ask(request)

    const isUpload = request.headers.get('content-type')?.startsWith('multipart/')
    const form = new URLSearchParams(isUpload ? '' : await request.text())
    const token = form.get(TOKEN_NAME) ?? ''
    form.set('token', token)
    this.endFormer(token)
    for (const name of returned) {
      const missing = this.missingFields(readJson(form.get(name) ?? ''))
      if (missing.length) return refusal(`${name} came back without ${missing}`)
    }
    const { url, method, headers } = request
    const plain = isUpload ? request : new Request(url, { method, headers, body: form.toString() })
    this.translated.add(plain)
    const response = await ask(plain)
    if (!response.headers.get('content-type')?.includes('json')) return response
    const reply = (await response.json()) as { errcode: number; data?: Fields }
    if (reply.errcode === 0 && reply.data) this.renew(pathname, token, reply.data)
    const written = foreignReply(reply, origin)
    this.given = [...this.given.slice(1 - KEPT_REPLIES), written]
    return Response.json(written)
  }

  /** A client that uses the new token no longer needs the old one. */
  private endFormer(token: string): void {
    this.mall.signOut(this.former.get(token) ?? '')
    this.former.delete(token)
  }

  private renew(path: string, token: string, data: Fields): void {
    if (typeof data.token === 'string') {
      data[TOKEN_NAME] = data.token
      delete data.token
    }
    if ('auth_token_name' in data) data.auth_token_name = TOKEN_NAME
    const user = this.mall.userOf(token)
    if (!user || data.auth_token) return
    if (!path.endsWith('/get_user') && ++this.replies % RENEWED_EVERY) return
    const renewed = this.mall.signIn(user)
    this.former.set(renewed, token)
    data.auth_token = renewed
  }

  /** The fields that a record, or one inside it, had when it was given out and now lacks. */
  private missingFields(sent: unknown): string[] {
    if (!sent || typeof sent !== 'object') return []
    const inside = Object.values(sent).flatMap((value) => this.missingFields(value))
    if (Array.isArray(sent)) return inside
    const texts = Object.entries(sent).filter(([, value]) => value && typeof value !== 'object')
    // It is the record that is most like it, in more than half of these fields.
    let best = { alike: texts.length / 2, missing: [] as string[] }
    for (const record of recordsIn(this.given)) {
      const alike = texts.filter(([name, value]) => String(record[name]) === String(value)).length
      const missing = Object.keys(record).filter((name) => !(name in sent))
      if (alike > best.alike || (alike === best.alike && missing.length < best.missing.length))
        best = { alike, missing }
    }
    return [...best.missing, ...inside]
  }
}

function refusal(message: string): Response {
  console.error(message)
  return Response.json({ errcode: '1', message, data: [] })
}

function* recordsIn(value: unknown): Generator<Fields> {
  if (!value || typeof value !== 'object') return
  if (!Array.isArray(value)) yield value as Fields
  for (const inner of Object.values(value)) yield* recordsIn(inner)
}

function withoutCors(response: Response): Response {
  const headers = new Headers(response.headers)
  headers.delete('access-control-allow-origin')
  return new Response(response.body, { status: response.status, headers })
}

/** Pictures come from the same machine under its other name, which is another origin to a browser. */
function foreignReply(reply: object, origin: string): object {
  const other = origin.includes('//localhost')
    ? origin.replace('localhost', '127.0.0.1')
    : origin.replace('127.0.0.1', 'localhost')
  const text = JSON.stringify(foreignValue(reply))
  return JSON.parse(text.replaceAll(RegExp(`${origin}(?=/(pictures|files)/)`, 'g'), other)) as object
}

/** Their keys and places have a meaning, however deep. */
const keyed = new Set(['db', 'st', 'total', 'uinfo', 'avatars', 'custom_service'])

function foreignValue(value: unknown, name = '', isKeyed = keyed.has(name)): unknown {
  if (typeof value === 'number' || typeof value === 'boolean') return String(Number(value))
  if (value === '') return name.length % 2 ? null : false
  // Phone numbers, codes, and whatever else is all digits.
  if (typeof value === 'string' && /^[1-9]\d{0,14}$/.test(value)) return Number(value)
  if (!value || typeof value !== 'object') return value
  if (Array.isArray(value)) {
    const list = value.map((item) => foreignValue(item, '', isKeyed))
    return isKeyed ? list : list.length ? filtered(list) : null
  }
  const fields = Object.entries(value).map(([key, field]) => [
    key,
    foreignValue(field, key, isKeyed || undefined),
  ])
  // Some come as a list, others not at all.
  return fields.length ? Object.fromEntries(fields) : name.length % 2 ? [] : null
}

/** As a server writes a list from which it has removed rows: the others keep their places. */
function filtered(list: unknown[]): object {
  const place = list.length % 2 ? (i: number) => i + 1 : (i: number) => (i ? i + 1 : 0)
  return Object.fromEntries(list.map((item, i) => [place(i), item]))
}

export function foreignSection(foreign: Foreign): OfficeSection {
  return {
    title: 'Foreign mall',
    render: () => html`
      <p>
        ${
          foreign.on
            ? 'The mall answers as one that the app has never met'
            : 'The mall answers as the sample mall'
        }
      </p>
      ${button('foreign', foreign.on ? 'Answer as the sample mall' : 'Answer as a foreign mall')}
      <small>Reload the app afterwards.</small>
    `,
    actions: { foreign: () => void (foreign.on = !foreign.on) },
  }
}
