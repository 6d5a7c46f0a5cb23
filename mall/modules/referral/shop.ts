/*
 * Lets a promoter name a shop and get a poster and a link for it. The first route saves the name
 * and answers with two addresses; the second draws the poster from its query alone. Name, link and
 * language travel in the picture's address, so drawing needs neither a user nor a lookup.
 */
import type { Context } from '../../context'
import { refuse } from '../../core/mall'
import { gradient, svg, tones, words } from '../../media/drawing'
import { drawCode } from '../../people/invites'
import type { Promoters } from './promoters'

/** More than can be typed: the app suggests a name made from the promoter's own. */
const LONGEST_NAME = 40

const shopLink = (origin: string, code: string) =>
  `${origin}/h5/prorate/pages/pr_goods/pr_goods/list?${new URLSearchParams({ invite_code: code })}`

/** A promoter's shop is the list of referral goods under the promoter's code. */
export function shopRoutes({ mall, web }: Context, promoters: Promoters): void {
  mall.on('app.pr_user/user/shop_share_img', (call) => {
    // Must come before `codeOf`, which gives an empty code for users who are not promoters.
    const promoter = promoters.get(call.user)
    const name = call.text('shop_name') || refuse('请输入店铺名称', 'Please enter a name for your shop')
    if (name.length > LONGEST_NAME) refuse('店铺名称过长', 'This name is too long')
    // Asking for the poster also saves the name, which then becomes the title of the goods list
    // under this promoter's code.
    promoter.shopName = name
    const link = shopLink(call.origin, promoters.codeOf(call.user))
    const query = new URLSearchParams({ link, name, lang: call.locale })
    return { img_url: `${call.origin}/pictures/shop-poster.svg?${query}`, shop_url: link }
  })

  web.get('/pictures/shop-poster.svg', (c) => {
    const { link = '', name = '', lang } = c.req.query()
    // The query can hold anything, so the lengths are cut here again. Missing values draw as empty
    // text, and a language other than `en` gives Chinese.
    const poster = drawPoster(link.slice(0, 500), name.slice(0, LONGEST_NAME), lang === 'en')
    return c.body(poster, 200, { 'content-type': 'image/svg+xml; charset=utf-8' })
  })
}

/** The poster's ground, with a white card for the code. */
export const posterFrame = (inside: string): string =>
  svg(
    750,
    1100,
    `<defs>${gradient(tones.dark)}</defs><rect width="750" height="1100" fill="url(#tone)"/>
<g fill="none" stroke="#f7dda8"><rect x="28" y="28" width="694" height="1044" rx="24" opacity=".4"/><path d="M215 122h60M475 122h60" stroke-width="2"/></g>
${words('Orbelle', 375, 135, 40, 'fill="#f7dda8" font-weight="700" text-anchor="middle"')}
<rect x="115" y="390" width="520" height="600" rx="32" fill="#fff"/>${inside}`,
  )

function drawPoster(link: string, name: string, english: boolean): string {
  const middle = 'text-anchor="middle"'
  // Estimates the width in ems: 1 for a character above U+00FF, such as a Chinese one, and 0.62
  // for a Latin one.
  const ems = [...name].reduce((sum, char) => sum + (char > '\u00ff' ? 1 : 0.62), 0)
  // Fits the name into 620 units, at no more than 68. Five Chinese characters would allow 124 and
  // get 68; twenty get 31. An empty name divides by zero, which gives Infinity and so 68.
  const size = Math.min(68, Math.floor(620 / ems))
  return posterFrame(`${words(name, 375, 256, size, `fill="#fff" font-weight="700" ${middle}`)}
${words(english ? 'Good things, picked for you' : '精选好物，为你推荐', 375, 322, 30, `fill="#f7dda8" ${middle}`)}
${drawCode(link, 175, 450, 400)}
${words(english ? 'Scan to visit my shop' : '扫码逛我的店', 375, 932, 34, `fill="#222" font-weight="600" ${middle}`)}`)
}
