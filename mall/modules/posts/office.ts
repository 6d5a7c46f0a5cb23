import { html } from 'hono/html'
import { POST_STATUS } from '@/records/publish'
import type { Context } from '../../context'
import { button } from '../../core/office'
import { timeText } from '../../core/wire'
import { LIN } from '../../people/seed'
import { type Post, type Posts, wordsOf } from './posts'
import { textOf } from './read-form'

const OUTSIDE_PAGE = '/play/neighbourhood'

export function postsOffice({ office, users, web }: Context, posts: Posts): void {
  // Shows the main picture first, then the gallery. Refusing has a form of its own because it
  // carries a reason, and its hidden action value must match a key of the actions below.
  const row = ({ id, title, description, category, userId, image, gallery, at }: Post) =>
    html`<div class="row" id="${id}">
      <div style="overflow-wrap: anywhere">
        <b>${wordsOf(title).en}</b><br />
        <small>${users.get(userId).name} · ${category.name.en} · ${timeText(at).slice(5, 16)}</small>
        <p>${wordsOf(description).en}</p>
        ${[image, ...gallery].map((address) => html`<img src="${address}" height="56" loading="lazy" alt="" /> `)}
      </div>
      ${button('approve-post', 'Approve', { id })}
      <form method="post">
        <input type="hidden" name="action" value="refuse-post" />
        <input type="hidden" name="id" value="${id}" />
        <input
          name="reason"
          placeholder="Reason"
          aria-label="Reason"
          required
          style="height: 40px; font-size: 16px"
        />
        <button class="quiet">Refuse</button>
      </form>
    </div>`

  office.add({
    title: 'Posts',
    // Lists only posts in review, so a post leaves the panel as soon as it is approved or refused.
    render: () =>
      html`${posts.newestFirst(({ status }) => status === POST_STATUS.inReview).map(row)}
      ${button(
        'switch-posts-home',
        `Give 林小满 ${users.get(LIN).postsPage ? 'the composed' : 'an outside'} home of the posts`,
        {},
        'quiet',
      )}`,
    actions: {
      'approve-post': (form) => posts.approve(Number(form.id)),
      'refuse-post': (form) => posts.refuse(Number(form.id), textOf(form.reason)),
      'switch-posts-home'() {
        const user = users.get(LIN)
        // Works as a toggle: undefined stands for the composed home, an address for an outside
        // one. The button's label reads the same field and names the home that a press would give.
        user.postsPage = user.postsPage ? undefined : OUTSIDE_PAGE
      },
    },
  })

  web.get(OUTSIDE_PAGE, (c) =>
    c.html(
      html`<!doctype html><meta charset="utf-8" /><meta name="viewport" content="width=device-width" />
        <body style="padding: 16px; font: 15px/1.6 system-ui, sans-serif">
          <h3>街坊论坛 · Neighbourhood forum</h3>
          <p>这一页代表商城之外的网站。This page stands for a site outside the mall.</p>
        </body>`,
    ),
  )
}
