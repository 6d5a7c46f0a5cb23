/*
 * Keeps the site messages in memory and serves them to the app. Other code adds them with `send`;
 * the routes list one kind at a time, count the unread ones and mark single messages as read.
 * Titles and texts stay in both languages until a route puts them into the caller's.
 */
import type { MessageKind } from '@/records/user'
import { type Mall, refuse, type Words } from '../core/mall'
import { dayText, paged, type PageLink } from '../core/wire'

interface Message {
  id: number
  /** 0 for a message to everybody. */
  userId: number
  kind: MessageKind
  title: Words
  text: Words
  /** The page that the message opens; "" for none. */
  path: string
  at: number
  isRead: boolean
}

/** Site messages: kind 0 to everybody, 1 about the account, 2 about orders. */
export class Messages {
  private all: Message[] = []

  constructor(private mall: Mall) {}

  send(
    userId: number,
    kind: MessageKind,
    title: Words,
    text: Words,
    path: PageLink | '' = '',
    at = this.mall.now(),
  ): void {
    this.all.push({ id: this.mall.nextId(), userId, kind, title, text, path, at, isRead: false })
  }

  /**
   * For kind 0 the `userId` plays no part. Messages of the same moment are ordered by id, the
   * later one first.
   */
  of(userId: number, kind: MessageKind): Message[] {
    return this.all
      .filter((message) => message.kind === kind && (kind === 0 || message.userId === userId))
      .sort((a, b) => b.at - a.at || b.id - a.id)
  }

  unread(userId: number, kind: 1 | 2): number {
    return this.of(userId, kind).filter((message) => !message.isRead).length
  }

  /**
   * Looks for the user's own row, so another user's message is refused like a missing one.
   * Messages to everybody have user 0 and a single `isRead` for all readers, so they are not
   * marked here; the list reports them as read.
   */
  read(userId: number, id: number): void {
    const message = this.all.find((row) => row.id === id && row.userId === userId)
    if (!message) refuse('消息不存在', 'This message does not exist')
    message.isRead = true
  }
}

export function messageRoutes(mall: Mall, messages: Messages): void {
  mall.on('app.index/index/user_msg_count', (call) => ({
    msg_count: messages.unread(call.user, 1) + messages.unread(call.user, 2),
  }))

  mall.on('app.user/msg/msg_list', (call) => {
    const kind = call.number('system_type')
    // Besides refusing other numbers, this narrows `kind` to the type that `of` takes.
    if (kind !== 0 && kind !== 1 && kind !== 2) refuse('没有这类消息', 'There are no such messages')
    const rows = messages.of(call.user, kind).map((message) => ({
      id: message.id,
      system_type: message.kind,
      title: call.say(message.title),
      msg_content: call.say(message.text),
      created_date: dayText(message.at),
      is_read: message.isRead || kind === 0 ? (1 as const) : (0 as const),
      path: message.path,
    }))
    return {
      data: {
        ...paged(rows, call.page()),
        count_unread_type1: messages.unread(call.user, 1),
        count_unread_type2: messages.unread(call.user, 2),
      },
    }
  })

  mall.on('app.user/msg/update_msg_read', (call) => {
    messages.read(call.user, call.number('id'))
    return {}
  })
}
