/*
 * Draws the after-sales section of the office and carries out its buttons. Cases, complaints and
 * reviews become rows of the same form, each with the steps that are possible now. A button sends
 * an action with an id, and the action calls the matching method of Cases, Complaints or Reviews,
 * which checks again whether the step is allowed.
 */
import { html } from 'hono/html'
import { w } from '../../core/mall'
import { yuan } from '../../core/money'
import { button, type OfficeSection } from '../../core/office'
import { type Case, type Cases, EXCHANGE, kindNames, stages } from './cases'
import type { Complaints } from './complaints'
import type { OwnLine } from './lines'
import type { Reviews } from './reviews'

/**
 * Applies to each of the three lists on its own, so up to 90 rows can appear. Older entries show
 * up nowhere in this section.
 */
const SHOWN = 30

const complaintReply = w(
  '平台已核实情况并联系商家，商家会在 24 小时内与您沟通解决。',
  'We have looked into it and spoken to the seller, who will contact you within 24 hours.',
)
const reviewReply = w('感谢您的评价，期待再次光临！', 'Thank you for your review. We hope to see you again!')

type Html = ReturnType<typeof html>

function row(
  id: number,
  { order, line }: OwnLine,
  title: string,
  text: string,
  pictures: string[],
  steps: Html | '',
) {
  // The html tag escapes plain strings, so a shopper's text appears as text, while nested html
  // pieces are put in unchanged.
  return html`<div class="row" id="${id}">
    <div>
      <b>${title}</b><br />${line.num} × ${line.article.name.en}<br />
      <small>${order.sn} · ${text}</small><br />
      ${pictures.map((url) => html`<img src="${url}" alt="" height="56" loading="lazy" /> `)}
    </div>
    <div class="steps">${steps}</div>
  </div>`
}

/**
 * The buttons mirror the stages that Cases accepts: agreeing from "asked", receiving from "sent",
 * refusing from any open stage. A new stage needs a change in both places, or it ends up without
 * buttons.
 */
function caseSteps({ id, stage, kind, needsParcel }: Case, amount: number): Html | '' {
  const refund = `refund ¥${yuan(amount)}`
  const decline = button('decline-case', 'Refuse', { id }, 'quiet')
  switch (stage) {
    case 'asked':
      // Without a parcel, agreeing pays the money back at once, so the button names the amount.
      return html`${button('agree-case', needsParcel ? 'Agree' : `Agree and ${refund}`, { id })}${decline}`
    case 'to send':
      return html`<small>Waits for the tracking number from the app</small>${decline}`
    case 'sent':
      return html`${button('receive-case', `Received: ${kind === EXCHANGE ? 'send a new one' : refund}`, { id })}${decline}`
    default:
      return ''
  }
}

function caseRow(one: Case, amount: number): Html {
  const title = `${kindNames[one.kind].en} · ${stages[one.stage].name.en}`
  // Empty parts are dropped, so a case without note or tracking number leaves no stray dots.
  const text = [one.reason.en, one.note, one.courierNumber].filter(Boolean).join(' · ')
  return row(one.id, one, title, text, one.pictures, caseSteps(one, amount))
}

/** What sellers and the platform do with cases, complaints and reviews. */
export function afterSalesSection(cases: Cases, complaints: Complaints, reviews: Reviews): OfficeSection {
  // Only asks whether there is a reply, so complaints and reviews can both use it.
  const replyButton = (action: string, id: number, replied: unknown) =>
    replied ? html`<small>Answered</small>` : button(action, 'Reply', { id })
  // Reviews go by the id of their line, as they have none of their own. An id that is no number
  // becomes NaN, which matches no entry, so the action is refused.
  return {
    title: 'After-sales',
    // The amount is worked out at each drawing, so it can differ from what the form showed when
    // the shopper asked.
    render: () =>
      html`${cases.all.slice(0, SHOWN).map((one) => caseRow(one, cases.refundOf(one)))}
      ${complaints.all
        .slice(0, SHOWN)
        .map((one) =>
          row(one.id, one, 'Complaint', one.text.en, [], replyButton('reply-complaint', one.id, one.reply)),
        )}
      ${reviews.all.slice(0, SHOWN).map((one) => {
        const { score, text, pictures, reply } = one.review
        const steps = replyButton('reply-review', one.line.id, reply)
        return row(one.line.id, one, `Review ${'★'.repeat(score)}`, text.en, pictures, steps)
      })}`,
    actions: {
      'agree-case': ({ id }) => cases.agree(cases.get(Number(id))),
      'decline-case': ({ id }) => cases.decline(cases.get(Number(id))),
      'receive-case': ({ id }) => cases.receive(cases.get(Number(id))),
      'reply-complaint': ({ id }) => complaints.reply(Number(id), complaintReply),
      'reply-review': ({ id }) => reviews.reply(Number(id), reviewReply),
    },
  }
}
