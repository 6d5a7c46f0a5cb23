/*
 * Gives the office a panel in which an operator plays the part of other shoppers and of the clock.
 * Each row carries its group's id in its buttons; the id comes back as form text, is turned into a
 * number and leads to the group on which addStranger or fail then acts.
 */
import { html } from 'hono/html'
import { button, type OfficeSection } from '../../core/office'
import { timeText } from '../../core/wire'
import type { Group, Groups } from './groups'

function row({ id, article, members, size, endsAt }: Group) {
  return html`<div class="row" id="${id}">
    <div>
      ${article.name.en}<br />
      <small>
        ${members.length} of ${size}: ${members.map(({ name }) => name.en).join(', ')} · until
        ${timeText(endsAt).slice(5, 16)}
      </small>
    </div>
    ${button('group-join', 'A stranger joins', { id })}${button('group-end', 'Let it run out', { id }, 'quiet')}
  </div>`
}

/** What other shoppers and the clock do to a group. Strangers' groups that no user has chosen are folded away. */
export function groupsSection(groups: Groups): OfficeSection {
  return {
    title: 'Groups',
    render() {
      // The spread makes a fresh array, because reverse works in place and must not turn
      // `groups.forming` itself around.
      const forming = [...groups.forming].reverse()
      const others = forming.filter(({ orders }) => !orders.length)
      return html`${forming.filter(({ orders }) => orders.length).map(row)}
        <details>
          <summary>Groups of strangers (${others.length})</summary>
          ${others.map(row)}
        </details>`
    },
    actions: {
      'group-join': (form) => groups.addStranger(groups.get(Number(form.id))),
      'group-end': (form) => groups.fail(groups.get(Number(form.id))),
    },
  }
}
