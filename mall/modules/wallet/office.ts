/*
 * Draws the office's list of withdrawals and passes the staff's decision to approve or refuse on
 * to Withdrawals.
 */
import { html } from 'hono/html'
import { yuan } from '../../core/money'
import { button, type OfficeSection } from '../../core/office'
import { timeText } from '../../core/wire'
import type { Users } from '../../people/users'
import { stateNames, type Withdrawal, type Withdrawals } from './withdrawals'

const SHOWN = 20

export function withdrawalsSection(withdrawals: Withdrawals, users: Users): OfficeSection {
  // Only a waiting withdrawal gets buttons; a settled one stays as a record. The id goes along in
  // the form and comes back as text, hence the Number() in the actions.
  const row = ({ id, userId, account, amount, fee, card, state, at }: Withdrawal) =>
    html`<div class="row" id="${id}">
      <div>
        <b>${stateNames[state].en}</b> ¥${yuan(amount)} from the ${account} of ${users.get(userId).name}, fee
        ¥${yuan(fee)}<br />
        <small>${card.bank} ${card.number} · ${card.holder} · ${timeText(at).slice(5, 16)}</small>
      </div>
      ${state === 'waiting' ? button('approve-withdrawal', 'Approve', { id }) : ''}
      ${state === 'waiting' ? button('refuse-withdrawal', 'Refuse', { id }, 'quiet') : ''}
    </div>`
  return {
    title: 'Withdrawals',
    // Spreading makes a copy, so reverse() leaves the map alone. Of 25 withdrawals the last 20
    // added are shown, latest first, whatever their state.
    render: () => html`${[...withdrawals.all.values()].reverse().slice(0, SHOWN).map(row)}`,
    actions: {
      'approve-withdrawal': (form) => withdrawals.approve(Number(form.id)),
      'refuse-withdrawal': (form) => withdrawals.refuse(Number(form.id)),
    },
  }
}
