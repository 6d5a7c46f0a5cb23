import { type ApiReply, SIGNED_OUT } from '@/records/reply'
import type { FieldOf, RouteName, Routes, UsualField } from '@/records/routes'
import type { Form, FormValue } from './form'

/** A text in both languages. */
export interface Words {
  zh: string
  en: string
}

export const w = (zh: string, en: string): Words => ({ zh, en })

/** Thrown by a handler to refuse a request. */
export class Refusal extends Error {
  constructor(
    readonly errcode: number,
    readonly words: Words,
    readonly data: object = {},
  ) {
    super(words.en)
  }
}

export function refuse(zh: string, en: string, errcode = 1, data: object = {}): never {
  throw new Refusal(errcode, { zh, en }, data)
}

/**
 * One request, as a handler sees it, with the fields of its route. A function that reads some of them names these:
 * `(call: Call<'goods_id' | 'num'>) => …`.
 */
export class Call<Field extends string = never> {
  /** The message of the reply; see `tell`. */
  message = ''

  constructor(
    readonly mall: Mall,
    readonly form: Form,
    readonly origin: string,
    readonly userId: number,
    readonly sessId: string,
  ) {}

  get locale(): 'zh' | 'en' {
    return this.form.api_locale === 'en' ? 'en' : 'zh'
  }

  say(words: Words): string {
    return words[this.locale]
  }

  /** Sets the message of a successful reply, which forms show when they are done. */
  tell(zh: string, en: string): void {
    this.message = this.say({ zh, en })
  }

  /** The signed-in user's id; refuses a caller who is not signed in. */
  get user(): number {
    return this.userId || refuse('请先登录', 'Please log in first', SIGNED_OUT)
  }

  text(name: Field | UsualField): string {
    const value = this.form[name]
    return typeof value === 'string' ? value.trim() : ''
  }

  number(name: Field | UsualField, absent = 0): number {
    const value = this.text(name)
    return value !== '' && Number.isFinite(Number(value)) ? Number(value) : absent
  }

  page(): number {
    return Math.max(1, Math.floor(this.number('page', 1)))
  }

  /** A list in any of its forms: `name[0]=…`, texts joined by "," or a JSON list. */
  list(name: Field | UsualField): string[] {
    const value = this.form[name]
    if (Array.isArray(value)) return value.filter((v): v is string => typeof v === 'string')
    if (typeof value !== 'string' || value === '') return []
    const json = value.startsWith('[') ? readJson(value) : undefined
    return Array.isArray(json) ? json.map(String) : value.split(',')
  }

  /** A record, sent as JSON text or as `name[key]=…`. */
  record(name: Field | UsualField): Record<string, unknown> {
    const value: FormValue | undefined = this.form[name]
    const record = typeof value === 'string' ? readJson(value) : value
    return record && typeof record === 'object' && !Array.isArray(record)
      ? (record as Record<string, unknown>)
      : {}
  }
}

export function readJson(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

/** A request to this route; `CallOf<RouteName>` is for what reads a field wherever one is sent. */
export type CallOf<R extends RouteName> = Call<FieldOf<R>>

type Handler<R extends RouteName> = (call: CallOf<R>) => Routes[R] | Promise<Routes[R]>

interface Session {
  id: string
  expires: number
  userId: number
}

const SESSION_SECONDS = 7 * 24 * 3600

/** Sample data may name ids of its own up to here. All others are counted from here on, so that none can meet. */
const SAMPLE_IDS = 1_000_000

/**
 * Routes by name, sessions, the clock and the ids. Each subject keeps its own records and adds its routes
 * with `on`.
 */
export class Mall {
  private handlers = new Map<string, Handler<RouteName>>()
  private tokens = new Map<string, Session>()
  private dueTasks: (() => void)[] = []
  private lastId = SAMPLE_IDS
  private shift = 0

  on<R extends RouteName>(route: R, handler: Handler<R>): void {
    if (this.handlers.has(route)) throw new Error(`${route} is registered twice; a test uses \`override\``)
    this.handlers.set(route, handler)
  }

  /** For tests: answers a route with this handler, whether or not it has one already. */
  override<R extends RouteName>(route: R, handler: Handler<R>): void {
    this.handlers.set(route, handler)
  }

  /** Adds a task that runs before every request, such as cancelling overdue orders. */
  beforeEach(task: () => void): void {
    this.dueTasks.push(task)
  }

  /** Runs the tasks of `beforeEach`. */
  catchUp(): void {
    for (const task of this.dueTasks) task()
  }

  /** The mall's time in ms; `moveClock` lets deadlines pass without waiting. */
  now(): number {
    return Date.now() + this.shift
  }

  moveClock(ms: number): void {
    this.shift += ms
  }

  /** Ids are unique over all kinds of records, those of the sample data included. */
  nextId(): number {
    return ++this.lastId
  }

  signIn(userId: number): string {
    const id = randomText()
    this.tokens.set(id, { id, userId, expires: this.now() + SESSION_SECONDS * 1000 })
    return id
  }

  signOut(token: string): void {
    this.tokens.delete(token)
  }

  signOutUser(userId: number): void {
    for (const [token, session] of this.tokens) if (session.userId === userId) this.tokens.delete(token)
  }

  userOf(token: string): number {
    const session = this.tokens.get(token)
    return session && session.expires > this.now() ? session.userId : 0
  }

  async answer(route: string, form: Form, origin: string): Promise<ApiReply> {
    this.catchUp()
    const text = (name: string) => (typeof form[name] === 'string' ? form[name] : '')
    const sessId = text('sess_id') || randomText()
    const call = new Call(this, form, origin, this.userOf(text('token')), sessId)
    const handler = this.handlers.get(route)
    try {
      if (!handler) refuse('没有这个接口', `No such route: ${route}`, 404)
      const data = await handler(call)
      const session = text('sess_id') ? {} : { sess_id: sessId, sess_expire: SESSION_SECONDS }
      return { errcode: 0, message: call.message, data: { ...session, ...(data as object) } }
    } catch (error) {
      if (!(error instanceof Refusal)) throw error
      return { errcode: error.errcode, message: call.say(error.words), data: error.data }
    }
  }
}

export function randomText(): string {
  return crypto.randomUUID().replaceAll('-', '')
}
