/*
 * Gives the office its section for judging anchors of the app and of the mini-program, and single
 * lives that await approval. Rendering offers buttons according to each anchor's state, and the
 * actions check the posted step against the same table, so a button and its permission cannot
 * drift apart. A decision changes the anchor or the application, may open or close a room, and
 * ends with a message to the user. The two kinds of anchor share rows, verdicts and texts but are
 * stored apart.
 */
import { html } from 'hono/html'
import type { Context } from '../../context'
import type { Form } from '../../core/form'
import { refuse, w, type Words } from '../../core/mall'
import { button, type OfficeSection } from '../../core/office'
import { type PageLink, timeText } from '../../core/wire'
import type { Anchor } from './anchors'
import type { MiniAnchor, MiniService } from './mini-service'
import type { Live } from './model'

/**
 * `waiting` is a state but no verdict: the office cannot send an anchor back to it.
 */
type Verdict = Exclude<Anchor['state'], 'waiting'>

/**
 * Where a message leads: each service has its own page for the anchor's space.
 */
const SPACE = '/liveplay/pages/live_my_home/my_home/my_home'
const MINI_SPACE = '/wxliveplay/pages/anchor_space/anchor_space/index'

const stateNames = { waiting: 'Under review', approved: 'Approved', refused: 'Refused', frozen: 'Frozen' }
/**
 * What the user is told and, where there is a reason to give, the memo kept with the anchor. An
 * approval has no memo.
 */
const verdicts: Record<Verdict, { news: Words; memo?: Words }> = {
  approved: { news: w('你的主播认证已通过。', 'You are now an anchor.') },
  refused: {
    news: w('你的主播认证未通过。', 'Your application to be an anchor was refused.'),
    memo: w('身份证照片不清晰，请重新上传', 'The photos of the ID card are blurred. Please upload new ones.'),
  },
  frozen: {
    news: w('你的主播账号已被封禁。', 'Your anchor account has been frozen.'),
    memo: w('直播内容违反平台规则', 'A live broke the rules of the mall.'),
  },
}
/** The buttons that each state offers. */
const steps: Record<Anchor['state'], Partial<Record<Verdict, string>>> = {
  waiting: { approved: 'Approve', refused: 'Refuse' },
  approved: { frozen: 'Freeze' },
  refused: {},
  frozen: { approved: 'Unfreeze' },
}

/** The office reviews anchors of both services, and the lives that are applied for. */
export function reviewSection({ users, messages }: Context, live: Live, mini: MiniService): OfficeSection {
  const { anchors, rooms } = live
  const tell = (userId: number, text: Words, page: PageLink) =>
    messages.send(userId, 1, w('直播审核', 'Live review'), text, page)

  // The step comes from the posted form and must be offered for the anchor's present state.
  // Approving twice fails the second time, as `approved` offers only `frozen`. Object.hasOwn keeps
  // inherited names such as `toString` from passing, and an unknown anchor is refused too.
  function verdictOf(form: Form, anchor: Anchor | MiniAnchor | undefined): Verdict {
    const to = String(form.to)
    const isOffered = anchor && Object.hasOwn(steps[anchor.state], to)
    return isOffered
      ? (to as Verdict)
      : refuse('无法这样处理该申请', 'This application cannot take that step')
  }

  // The action is part of the id, since one user may be an anchor in both services and have two
  // rows on the page.
  function row(action: string, { userId: user, state, form }: Anchor | MiniAnchor, more: unknown = '') {
    const id = `${action}-${user}`
    return html`<div class="row" id="${id}">
      <div>
        <b>${stateNames[state]}</b> ${users.get(user).name}<br />
        <small>${form.realName} · ${form.idCard}</small>
      </div>
      ${Object.entries(steps[state]).map(([to, label]) =>
        button(action, label, { id, user, to }, to === 'approved' ? 'main' : 'quiet'),
      )}
      ${more}
    </div>`
  }

  function anchorRow(anchor: Anchor) {
    // Must equal the id that `row` builds for `review-anchor`, as the button sits in that row.
    const fields = { id: `review-anchor-${anchor.userId}`, user: anchor.userId }
    const label = anchor.autoVerify ? 'Review each live' : 'Allow lives without review'
    const toggle = anchor.state === 'approved' ? button('auto-verify', label, fields, 'quiet') : ''
    return row('review-anchor', anchor, toggle)
  }

  function liveRow({ userId: user, liveApplication }: Anchor) {
    // Draws nothing without an application or after a refusal; only `false` means waiting.
    if (liveApplication?.refused !== false) return ''
    const { name, begins } = liveApplication.plan
    const fields = { id: `review-anchor-${user}`, user }
    // The slice cuts the year and the seconds: `2026-03-09 08:05:00` becomes `03-09 08:05`.
    return html`<div class="row">
      <div>
        <b>Applies for a live</b> ${users.get(user).name}<br />
        <small>${name.en} · ${timeText(begins).slice(5, 16)}</small>
      </div>
      ${button('review-live', 'Approve the live', { ...fields, to: 'approved' })}
      ${button('review-live', 'Refuse the live', { ...fields, to: 'refused' }, 'quiet')}
    </div>`
  }

  return {
    title: 'Anchors',
    render() {
      // A Map keeps the order of insertion, so reversing a copy puts the latest entries on top.
      const all = [...anchors.all.values()].reverse()
      return html`${all.map(liveRow)}${all.map(anchorRow)}
        <p><b>Anchors of the mini-program</b></p>
        ${[...mini.anchors.values()].reverse().map((anchor) => row('review-mini-anchor', anchor))}`
    },
    actions: {
      'review-anchor'(form) {
        const before = anchors.all.get(Number(form.user))
        // Refuses a missing anchor as well, which is why `before` may be taken as present from
        // here on.
        const verdict = verdictOf(form, before)
        // Only the first decision sets this. Unfreezing an anchor later leaves the choice made
        // with `auto-verify` alone. The state must be read before the review below replaces it.
        if (before!.state === 'waiting') before!.autoVerify = verdict === 'approved'
        const { userId } = anchors.review(before!.userId, verdict, verdicts[verdict].memo)
        const running = rooms.liveOf(userId)
        // Freezing cuts off a live that is running. Planned rooms are not touched here.
        if (running && verdict === 'frozen') rooms.close(running)
        tell(userId, verdicts[verdict].news, SPACE)
      },
      'review-mini-anchor'(form) {
        const anchor = mini.anchors.get(Number(form.user))
        const state = verdictOf(form, anchor)
        // With an approval the memo is undefined and is still assigned, which wipes the reason of
        // an earlier freeze.
        Object.assign(anchor!, { state, memo: verdicts[state].memo })
        tell(anchor!.userId, verdicts[state].news, MINI_SPACE)
      },
      'auto-verify'(form) {
        const anchor = anchors.get(Number(form.user))
        anchor.autoVerify = !anchor.autoVerify
      },
      'review-live'(form) {
        const anchor = anchors.get(Number(form.user))
        const { userId, liveApplication: application } = anchor
        // Also stops a second click, since the first one has cleared the application or marked it
        // refused.
        if (application?.refused !== false) refuse('没有待审核的直播', 'No live is waiting for review')
        const { name } = application.plan
        if (form.to === 'approved') {
          // The room is made from the plan as it was applied for. Clearing the application
          // afterwards lets the anchor apply again.
          rooms.add(userId, application.plan)
          anchor.liveApplication = undefined
          tell(userId, w(`「${name.zh}」已通过审核。`, `"${name.en}" has been approved.`), SPACE)
        } else {
          // The refused application is kept on the anchor; applyForLive replaces it when the next
          // one comes.
          application.refused = true
          tell(userId, w(`「${name.zh}」未通过审核。`, `"${name.en}" has been refused.`), SPACE)
        }
      },
    },
  }
}
