import type { Hono } from 'hono'
import { md5 } from 'js-md5'
import type { ChatMessage, HubEvent } from '@/phone/chat'
import type { LiveCommand, LiveNotice } from '@/records/live'
import { randomText, readJson, type Words } from '../../core/mall'

/** The id under which the mall's application is known to the messaging service. */
export const APP_KEY = 1_400_000_001

const SERVER = 'administrator'
const CUSTOM_NOTICE = 255
const MAX_TEXT = 70
/** An idle stream gets a comment this often, so that both ends notice a dead connection. */
const PING_MS = 15_000
/** A listener that is this many events behind is dropped; its app connects again. */
const MAX_BACKLOG = 1000

/** Each listener gets `Words` in its own language. */
export type Text = string | Words

/** What the hub asks of those who own the groups. */
export interface GroupRules {
  /** The owner is in the group without joining it. */
  ownerOf(group: number): number | undefined
  mayJoin(group: number, userId: number): boolean
  maySpeak(group: number, userId: number): boolean
  joined(group: number, userId: number): void
}

interface Connection {
  userId: number
  nick: string
  locale: keyof Words
  origin: string
  groups: Set<number>
  write(event: HubEvent): void
  close(): void
}

const isWords = (value: unknown): value is Words =>
  typeof value === 'object' && value !== null && 'zh' in value

/**
 * Plays the messaging cloud. Members can only send texts to a group; notices and messages to one member come
 * from the mall alone, so that nobody can forge a command.
 */
export class Hub {
  rules?: GroupRules
  /** Called when somebody has begun or ceased to listen. */
  readonly afterChange: (() => void)[] = []
  private connections = new Map<string, Connection>()
  private secret = randomText()
  private lastId = 0

  sign(userId: number): string {
    return md5(`${this.secret}:${userId}`)
  }

  /** The users who hear a group now. */
  listeners(group: number): number[] {
    return [...new Set(this.inGroup(group).map(({ userId }) => userId))]
  }

  notify(group: number, notice: LiveNotice<Text>): void {
    this.deliver(this.inGroup(group), SERVER, '', group, 'GROUP', (to) => ({
      operationType: CUSTOM_NOTICE,
      userDefinedField: wording(notice, to),
    }))
  }

  /** A command names no room, so it goes only to where the user is in this group. */
  command(group: number, userId: number, command: LiveCommand<Text>): void {
    const own = this.inGroup(group).filter((connection) => connection.userId === userId)
    this.deliver(own, SERVER, '', userId, 'C2C', (to) => ({ text: wording(command, to) }))
  }

  /** A line of the chat. Its sender's own connection does not get it back. */
  say(group: number, userId: number, nick: string, text: Text, sender?: Connection): void {
    const others = this.inGroup(group).filter((connection) => connection !== sender)
    this.deliver(others, userId, nick, group, 'GROUP', ({ locale }) => ({
      text: isWords(text) ? text[locale] : text,
    }))
  }

  remove(group: number, userId: number): void {
    for (const connection of this.inGroup(group))
      if (connection.userId === userId) connection.groups.delete(group)
    this.changed()
  }

  /** Breaks all connections, as a bad network would. */
  disconnectAll(): void {
    for (const connection of [...this.connections.values()]) connection.close()
  }

  serve(web: Hono): void {
    web.post('/im/listen', async (c) => {
      const { app, user, sign, lang } = await fieldsOf(c.req.raw)
      if (Number(app) !== APP_KEY || sign !== this.sign(Number(user))) return c.text('Wrong signature', 403)
      const stream = this.open(Number(user), lang === 'en' ? 'en' : 'zh', new URL(c.req.url).origin)
      const headers = {
        'content-type': 'text/event-stream',
        'cache-control': 'no-store',
        'x-accel-buffering': 'no',
      }
      return c.body(stream, 200, headers)
    })

    const actions: Record<string, (connection: Connection, group: number, text: string) => boolean> = {
      nick: (connection, _, text) => Boolean((connection.nick = text.slice(0, 40))),
      join: (connection, group) => {
        if (!this.rules?.mayJoin(group, connection.userId)) return false
        if (connection.groups.has(group)) return true
        connection.groups.add(group)
        this.rules.joined(group, connection.userId)
        this.changed()
        return true
      },
      quit: (connection, group) => {
        connection.groups.delete(group)
        this.changed()
        return true
      },
      send: (connection, group, text) => {
        const { userId, nick } = connection
        if (!text || [...text].length > MAX_TEXT) return false
        if (!this.inGroup(group).includes(connection) || !this.rules?.maySpeak(group, userId)) return false
        this.say(group, userId, nick, text, connection)
        return true
      },
    }
    for (const [name, action] of Object.entries(actions)) {
      web.post(`/im/${name}`, async (c) => {
        const { key, group, text } = await fieldsOf(c.req.raw)
        const connection = this.connections.get(String(key))
        if (!connection) return c.text('Not connected', 410)
        return c.body(
          null,
          action(connection, Number(group), typeof text === 'string' ? text : '') ? 204 : 403,
        )
      })
    }
  }

  private open(userId: number, locale: keyof Words, origin: string): ReadableStream<Uint8Array> {
    const key = randomText()
    const encoder = new TextEncoder()
    let ping: ReturnType<typeof setInterval>
    const forget = () => {
      clearInterval(ping)
      this.connections.delete(key)
      this.changed()
    }
    return new ReadableStream({
      start: (stream) => {
        const close = () => {
          forget()
          stream.close()
        }
        const put = (text: string) => {
          if (!this.connections.has(key)) return
          stream.enqueue(encoder.encode(`${text}\n\n`))
          if (stream.desiredSize! < -MAX_BACKLOG) close()
        }
        const write = (event: HubEvent) => put(`data: ${JSON.stringify(event)}`)
        this.connections.set(key, { userId, nick: '', locale, origin, groups: new Set(), write, close })
        ping = setInterval(() => put(':'), PING_MS)
        write({ key })
        this.changed()
      },
      cancel: forget,
    })
  }

  private inGroup(group: number): Connection[] {
    const owner = this.rules?.ownerOf(group)
    return [...this.connections.values()].filter(
      ({ groups, userId }) => groups.has(group) || userId === owner,
    )
  }

  private deliver(
    connections: Connection[],
    from: string | number,
    nick: string,
    to: number,
    conversationType: ChatMessage['conversationType'],
    payloadFor: (connection: Connection) => ChatMessage['payload'],
  ): void {
    const head = { ID: String(++this.lastId), from: String(from), nick, to: String(to), conversationType }
    for (const connection of connections)
      connection.write({ message: { ...head, payload: payloadFor(connection) } })
  }

  private changed(): void {
    for (const listener of this.afterChange) listener()
  }
}

/** As JSON text, in the listener's language and with the full address of its picture. */
function wording(record: object, { locale, origin }: Connection): string {
  return JSON.stringify(record, (name, value: unknown) => {
    if (name === 'image' && String(value).startsWith('/')) return origin + String(value)
    return isWords(value) ? value[locale] : value
  })
}

async function fieldsOf(request: Request): Promise<Record<string, unknown>> {
  return { ...(readJson(await request.text()) as object) }
}
