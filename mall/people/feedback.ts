/*
 * Takes feedback from users to the office and brings the reply back. The routes check and add
 * entries, the office section shows those still waiting, and `answer` stores the reply and
 * notifies the user. They share one list in memory, where an empty Chinese reply marks an entry as
 * waiting.
 */
import { html } from 'hono/html'
import type { FeedbackRecord } from '@/records/user'
import { type Call, type Mall, refuse, type Words } from '../core/mall'
import type { OfficeSection } from '../core/office'
import { paged, picture, timeText } from '../core/wire'
import type { Messages } from './messages'

interface Entry {
  id: number
  /** 0 for a guest. */
  userId: number
  title: string
  memo: string
  gallery: string[]
  /**
   * Present from the start, with empty texts until someone answers.
   */
  reply: Words
  at: number
}

const MOST_PICTURES = 5
const THANKS = { zh: '感谢反馈，我们会尽快改进。', en: 'Thank you, we will see to it soon.' }

export class Feedback {
  /**
   * Newest first, because `add` puts entries at the front.
   */
  private all: Entry[] = []

  constructor(
    private mall: Mall,
    private messages: Messages,
  ) {}

  add(entry: Pick<Entry, 'userId' | 'title' | 'memo'> & Partial<Entry>): Entry {
    // The order of the fields matters: a caller may replace the defaults above the spread, such as
    // the time or the reply, but the id below it is always a new one.
    const added = {
      gallery: [],
      reply: { zh: '', en: '' },
      at: this.mall.now(),
      ...entry,
      id: this.mall.nextId(),
    }
    this.all.unshift(added)
    return added
  }

  of(userId: number): Entry[] {
    return this.all.filter((entry) => entry.userId === userId)
  }

  unanswered(): Entry[] {
    // Only the Chinese text is looked at, so a reply must fill `zh` or its entry keeps waiting.
    return this.all.filter((entry) => entry.reply.zh === '')
  }

  answer(id: number, reply: Words): void {
    // Looking among the waiting entries means that a second reply is refused and the first one
    // stands.
    const entry = this.unanswered().find((row) => row.id === id)
    if (!entry) refuse('没有待回复的反馈', 'This feedback does not wait for a reply')
    entry.reply = reply
    // A guest cannot be sent a message, but the stored reply still takes the entry off the
    // office's list.
    if (!entry.userId) return
    const title = { zh: '反馈有了回复', en: 'A reply to your feedback' }
    const page = `/pages-account/pages/user_help/user_help/user_help_detail?user_help_id=${id}` as const
    this.messages.send(entry.userId, 1, title, reply, page)
  }
}

export function feedbackSection(feedback: Feedback): OfficeSection {
  // The `html` tag escapes the title and memo, so markup typed by a user shows as text.
  const row = ({ id, title, memo, gallery }: Entry) =>
    html`<div class="row">
      <div>
        ${title}<br /><small>${memo}</small><br />
        ${gallery.map((address) => html`<img src="${address}" alt="" height="56" /> `)}
      </div>
      <form method="post">
        <input type="hidden" name="action" value="answer-feedback" />
        <input type="hidden" name="id" value="${id}" />
        <input name="reply" aria-label="Reply" placeholder="Thank you, we will see to it soon." />
        <button>Reply</button>
      </form>
    </div>`
  return {
    title: 'Feedback',
    render() {
      const entries = feedback.unanswered()
      return entries.length ? html`${entries.map(row)}` : html`<small>All feedback has its reply.</small>`
    },
    actions: {
      'answer-feedback': ({ id, reply }) => {
        // The office writes a single text, which serves both languages; a blank or missing one
        // becomes `THANKS`.
        const text = typeof reply === 'string' ? reply.trim() : ''
        feedback.answer(Number(id), text ? { zh: text, en: text } : THANKS)
      },
    },
  }
}

export function feedbackRoutes(mall: Mall, feedback: Feedback): void {
  // Gives list and detail the same shape.
  const record = (call: Call, entry: Entry): FeedbackRecord => ({
    id: entry.id,
    title: entry.title,
    created_at: timeText(entry.at),
    memo: entry.memo,
    gallery: entry.gallery.map((path) => picture(call, path)),
    reply: call.say(entry.reply),
  })

  mall.on('app.user/user_help/user_help_list', (call) => ({
    user_help_list: paged(
      feedback.of(call.user).map((entry) => record(call, entry)),
      call.page(),
    ),
  }))

  mall.on('app.user/user_help/user_help_detail', (call) => {
    // Searches the user's own entries, so another user's id counts as not found.
    const entry = feedback.of(call.user).find((row) => row.id === call.number('user_help_id'))
    if (!entry) refuse('反馈不存在', 'This feedback does not exist')
    return { user_help_detail: record(call, entry) }
  })

  mall.on('app.user/user_help/user_help_submit', (call) => {
    // Empty text is falsy and leads to the refusal, so the title and then the memo are checked
    // before the pictures.
    const title = call.text('title') || refuse('请输入问题标题', 'Please enter the title of your problem.')
    const memo = call.text('memo') || refuse('请输入发生的问题', 'Please enter the problem details')
    // Other addresses are dropped without a message and before the count: six entries of which one
    // is a local path leave five, which is still allowed.
    const gallery = call.list('gallery').filter((url) => /^https?:\/\//.test(url))
    if (gallery.length > MOST_PICTURES) {
      refuse(`图片最多上传${MOST_PICTURES}张`, `Please send ${MOST_PICTURES} pictures at most`)
    }
    // A guest may write, but an ended session must not make a guest of its user.
    const userId = call.text('token') ? call.user : 0
    feedback.add({ userId, title, memo, gallery })
    call.tell('提交成功，感谢您的反馈', 'Thank you for your feedback')
    return {}
  })
}
