/*
 * Makes the links, QR codes and posters with which users invite others. A call takes the page
 * address that the app sends, puts the caller's invite code into it and answers with picture
 * addresses. The picture routes draw SVG from the query of their own address alone, so nothing has
 * to be stored between the two requests.
 */
import type { Hono } from 'hono'
import { type Call, type Mall, refuse } from '../core/mall'
import { gradient, svg, tones, words } from '../media/drawing'
import { MOST_BYTES, qrCode } from '../media/qr'
import { INVITE_REWARD, type Users } from './users'

/** The address of a picture with the QR code of a text. */
export function qrPicture(text: string): string {
  // The encoding keeps a link with its own `?` and `&` together as one `text` parameter.
  return `/pictures/qr.svg?${new URLSearchParams({ text })}`
}

export function drawCode(text: string, x: number, y: number, side: number): string {
  // The path has a square of one unit for each dark cell, at its column and row, and the transform
  // then scales the whole. A code of 21 rows with a side of 420 is scaled by 20.
  const code = qrCode(text)
  const path = code.flatMap((row, at) => row.map((dark, i) => (dark ? `M${i} ${at}h1v1h-1z` : ''))).join('')
  const place = `translate(${x} ${y}) scale(${side / code.length})`
  return `<path transform="${place}" shape-rendering="crispEdges" d="${path}"/>`
}

function drawPoster(link: string, name: string, lang: string): string {
  const say = (zh: string, en: string) => (lang === 'en' ? en : zh)
  const middle = 'text-anchor="middle"'
  return svg(
    750,
    1100,
    `<defs>${gradient(tones.red)}</defs><rect width="750" height="1100" fill="url(#tone)"/>
${words('Orbelle', 375, 130, 64, `fill="#fff" font-weight="700" ${middle}`)}
${words(say('好物每天上新，邀你一起来逛', 'New finds every day. Come and join'), 375, 196, 30, `fill="#fff" ${middle}`)}
<rect x="75" y="260" width="600" height="740" rx="32" fill="#fff"/>${drawCode(link, 165, 340, 420)}
${words(say('扫码注册，领新人礼', 'Scan to join and get a gift'), 375, 846, 34, `fill="#222" font-weight="600" ${middle}`)}
${words(say(`${name} 邀请你`, `${name} invites you`), 375, 904, 28, `fill="#999" ${middle}`)}`,
  )
}

export function inviteRoutes(mall: Mall, web: Hono, users: Users): void {
  const link = (call: Call<'url'>) => {
    const given = call.text('url')
    // `new URL` below throws on text that it cannot parse, so the check has to come first.
    if (!/^https?:/.test(given) || !URL.canParse(given)) refuse('链接不正确', 'The link is not valid')
    const page = new URL(given)
    // `set` replaces an `invite_code` that the address already carries, so the caller's own code
    // wins.
    page.searchParams.set('invite_code', users.inviteCode(users.get(call.user)))
    return page.href
  }

  mall.on('app.user/invite/invite', (call) => {
    const url = link(call)
    return {
      data: {
        count_invite: users.invitedBy(call.user).length,
        send_score: INVITE_REWARD.points,
        send_point: INVITE_REWARD.credit,
        invite_code: users.inviteCode(users.get(call.user)),
        qrcode: call.origin + qrPicture(url),
        url,
      },
    }
  })

  mall.on('app.user/invite/shareimage', (call) => {
    const query = new URLSearchParams({
      text: link(call),
      name: users.get(call.user).name,
      lang: call.locale,
    })
    return { img_url: `${call.origin}/pictures/invite.svg?${query}` }
  })

  /** A page opened from a live room counts as an invitation by its host. */
  mall.on('app.user/user/get_invite_code', (call) => {
    // `known` gives undefined for a strange id, where `get` would refuse and ask the viewer to log
    // in.
    const host = users.known(call.number('lv_user_id'))
    return { invite_code: host ? users.inviteCode(host) : '' }
  })

  const drawn = (picture: string) =>
    new Response(picture, { headers: { 'content-type': 'image/svg+xml; charset=utf-8' } })
  web.get('/pictures/qr.svg', (c) =>
    drawn(
      svg(
        200,
        200,
        `<rect width="200" height="200" fill="#fff"/>${drawCode(textOf(c.req.query('text')), 16, 16, 168)}`,
      ),
    ),
  )
  web.get('/pictures/invite.svg', (c) =>
    drawn(drawPoster(textOf(c.req.query('text')), c.req.query('name') ?? '', c.req.query('lang') ?? '')),
  )
}

/**
 * The limit counts UTF-8 bytes, not characters: a Chinese character mostly takes three. A longer
 * text is dropped whole, since a cut link would lead elsewhere.
 */
function textOf(text = ''): string {
  return new TextEncoder().encode(text).length > MOST_BYTES ? '' : text
}
