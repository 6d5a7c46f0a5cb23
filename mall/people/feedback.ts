import { html } from 'hono/html'
import type { FeedbackRecord } from '@/records/user'
import { type Call, type Mall, refuse, type Words } from '../core/mall'
import { button, type OfficeSection } from '../core/office'
import { paged, timeText } from '../core/wire'

interface Entry {
  id: number
  /** 0 for a guest. */
  userId: number
  title: string
  memo: string
  gallery: string[]
  reply: Words
  at: number
}

const MOST_PICTURES = 5

export class Feedback {
  private all: Entry[] = []

  constructor(private mall: Mall) {}

  add(entry: Pick<Entry, 'userId' | 'title' | 'memo'> & Partial<Entry>): Entry {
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
    return this.all.filter((entry) => entry.reply.zh === '')
  }
}

export function feedbackSection(feedback: Feedback): OfficeSection {
  const reply = { zh: '感谢反馈，我们会尽快改进。', en: 'Thank you, we will see to it soon.' }
  return {
    title: 'Feedback',
    render: () =>
      html`${feedback
        .unanswered()
        .map(
          ({ id, title }) =>
            html`<div class="row"><span>${title}</span>${button('thank', 'Thank for it', { id })}</div>`,
        )}`,
    actions: {
      thank: ({ id }) => {
        for (const entry of feedback.unanswered()) if (String(entry.id) === id) entry.reply = reply
      },
    },
  }
}

export function feedbackRoutes(mall: Mall, feedback: Feedback): void {
  const record = (call: Call, entry: Entry): FeedbackRecord => ({
    id: entry.id,
    title: entry.title,
    created_at: timeText(entry.at),
    memo: entry.memo,
    gallery: entry.gallery,
    reply: call.say(entry.reply),
  })

  mall.on('app.user/user_help/user_help_list', (call) => ({
    user_help_list: paged(
      feedback.of(call.user).map((entry) => record(call, entry)),
      call.page(),
    ),
  }))

  mall.on('app.user/user_help/user_help_detail', (call) => {
    const entry = feedback.of(call.user).find((row) => row.id === call.number('user_help_id'))
    if (!entry) refuse('反馈不存在', 'This feedback does not exist')
    return { user_help_detail: record(call, entry) }
  })

  mall.on('app.user/user_help/user_help_submit', (call) => {
    const title = call.text('title') || refuse('请输入问题标题', 'Please enter the title of your problem.')
    const memo = call.text('memo') || refuse('请输入发生的问题', 'Please enter the problem details')
    const gallery = call.list('gallery').filter((url) => /^https?:\/\//.test(url))
    if (gallery.length > MOST_PICTURES) {
      refuse(`图片最多上传${MOST_PICTURES}张`, `Please send ${MOST_PICTURES} pictures at most`)
    }
    feedback.add({ userId: call.userId, title, memo, gallery })
    call.tell('提交成功，感谢您的反馈', 'Thank you for your feedback')
    return {}
  })
}
