import { html } from 'hono/html'
import type { Context } from '../../context'
import { button } from '../../core/office'
import { reminder } from './sample-articles'

/** The notice that makes the app ask for agreement at its first run; off until the office turns it on. */
export function firstRunNotice({ settings, office }: Context) {
  const notice = { sent: false }
  settings.appInfo.push((call) => (notice.sent ? { user_reminder: call.say(reminder) } : {}))
  office.add({
    title: 'Agreement',
    render: () =>
      html`<p>
          ${notice.sent ? 'Android phones that have not agreed are asked at their next start' : 'Nobody is asked to agree at the first run'}
        </p>
        ${button('agreement', notice.sent ? 'Stop asking' : 'Ask at the first run')}`,
    actions: {
      agreement: () => {
        notice.sent = !notice.sent
      },
    },
  })
  return notice
}
