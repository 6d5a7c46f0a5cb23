import { codeOf, gradient, type Painter, svg, type Tone, tones, words } from './drawing'

type Drawing = (paint: Painter) => Promise<string>

/** An empty state: an emoji on a grey cloud. */
const empty =
  (thing: string): Drawing =>
  async (paint) =>
    svg(
      360,
      280,
      `<g fill="#eeeef3"><ellipse cx="180" cy="150" rx="130" ry="92"/><circle cx="86" cy="184" r="52"/><circle cx="278" cy="186" r="48"/></g>
<ellipse cx="180" cy="244" rx="96" ry="10" fill="#d9d9e3"/><g fill="#dcdce6"><circle cx="62" cy="72" r="7"/><circle cx="304" cy="58" r="10"/><circle cx="326" cy="96" r="5"/></g>
${await paint.thing(codeOf(thing), 180, 150, 164)}`,
    )

const face =
  (thing: string, ground = '#f0ecff'): Drawing =>
  async (paint) =>
    svg(
      200,
      200,
      `<rect width="200" height="200" fill="${ground}"/>${await paint.thing(codeOf(thing), 100, 102, 132)}`,
    )

const icon =
  (thing: string): Drawing =>
  async (paint) =>
    svg(120, 120, await paint.thing(codeOf(thing), 60, 60, 108))

const scene =
  (tone: Tone, width: number, height: number, ...things: string[]): Drawing =>
  async (paint) => {
    const step = width / (things.length + 1)
    const side = Math.min(height * 0.5, step * 0.9, 260)
    const drawn = await Promise.all(
      things.map((thing, i) => paint.thing(codeOf(thing), step * (i + 1), height * 0.5, side)),
    )
    return svg(
      width,
      height,
      `<defs>${gradient(tones[tone])}</defs><rect width="${width}" height="${height}" fill="url(#tone)"/>
<circle cx="${width * 0.92}" cy="0" r="${height * 0.6}" fill="#fff" opacity=".08"/><circle cx="${width * 0.1}" cy="${height}" r="${height * 0.45}" fill="#fff" opacity=".07"/>${drawn.join('')}`,
    )
  }

const saying =
  (width: number, height: number, tone: Tone, text: string, size: number): Drawing =>
  async () =>
    svg(
      width,
      height,
      `<defs>${gradient(tones[tone])}</defs><rect width="${width}" height="${height}" fill="url(#tone)"/>${words(text, width / 2, height / 2 + size / 3, size, 'fill="#fff" font-weight="700" text-anchor="middle"')}`,
    )

/** The placeholder shown until a picture has loaded. */
const noPicture =
  (width: number, height: number): Drawing =>
  async () => {
    const x = width / 2 - 32
    const y = height / 2 - 26
    return svg(
      width,
      height,
      `<rect width="${width}" height="${height}" fill="#f5f5f7"/><g transform="translate(${x} ${y})" fill="none" stroke="#d8d8e0" stroke-width="4" stroke-linejoin="round"><rect x="2" y="2" width="60" height="48" rx="7"/><circle cx="20" cy="18" r="5"/><path d="M4 44l18-16 12 10 10-8 16 14"/></g>`,
    )
  }

const marker =
  (thing: string, colour: string): Drawing =>
  async (paint) =>
    svg(
      96,
      116,
      `<path d="M48 112C38 96 8 78 8 46a40 40 0 0 1 80 0c0 32-30 50-40 66z" fill="${colour}"/><circle cx="48" cy="46" r="31" fill="#fff"/>${await paint.thing(codeOf(thing), 48, 46, 44)}`,
    )

const mark =
  (colour: string, path: string): Drawing =>
  async () =>
    svg(
      160,
      160,
      `<circle cx="80" cy="80" r="76" fill="${colour}" opacity=".14"/><circle cx="80" cy="80" r="56" fill="${colour}"/><path d="${path}" fill="none" stroke="#fff" stroke-width="11" stroke-linecap="round" stroke-linejoin="round"/>`,
    )

const tick = mark('#03c7a7', 'M55 82l18 18 34-38')
const cross = mark('#f6375b', 'M62 62l36 36M98 62l-36 36')

const ticker =
  (text: string): Drawing =>
  async () =>
    svg(
      text.length > 2 ? 96 : 72,
      40,
      words(text, 2, 30, 28, 'fill="#f6375b" font-weight="800" font-style="italic"'),
    )

const flourish =
  (points: string): Drawing =>
  async () =>
    svg(60, 20, `<path d="${points}" fill="none" stroke="#f6375b" stroke-width="3" stroke-linecap="round"/>`)

/** Pictures that the app asks for by a path of its own. */
const pictures: Record<string, Drawing> = {
  'logo.png': saying(200, 200, 'red', 'O', 130),
  'download_bg.jpg': scene('red', 750, 1334, '🛍️'),
  'nodata/no-image.png': noPicture(400, 400),
  'components/nodata/no-img-square.png': noPicture(400, 400),
  'components/nodata/no-img-higher.png': noPicture(400, 560),
  'components/nodata/no-img-wider.png': noPicture(750, 300),
  'components/nodata/default.png': empty('📦'),
  'components/nodata/order.png': empty('🧾'),
  'components/nodata/coupon.png': empty('🎟️'),
  'components/nodata/collection.png': empty('💝'),
  'components/nodata/commodity.png': empty('🛍️'),
  'components/nodata/result.png': empty('🔍'),
  'components/nodata/search.png': empty('🔍'),
  'components/nodata/article.png': empty('📰'),
  'components/nodata/network.png': empty('📡'),
  'components/nodata/permissions.png': empty('🔒'),
  'components/nodata/location.png': empty('🗺️'),
  'components/sershare/wechat.png': icon('💬'),
  'components/sershare/moments.png': icon('📸'),
  'components/sershare/qq.png': icon('🐧'),
  'components/sershare/sinaweibo.png': icon('📣'),
  'components/sershortcut/up.png': async () => svg(24, 12, '<path d="M12 0l12 12H0z" fill="#333"/>'),
  'components/uploadimg/components-base-upload-add.png': async () =>
    svg(60, 60, '<path d="M30 8v44M8 30h44" stroke="#999" stroke-width="5" stroke-linecap="round"/>'),
  'account/avatar_default.jpeg': face('😀'),
  'account/level_icon.png': icon('⭐'),
  'account/levelbg.png': scene('dark', 600, 800),
  'account/profit_stat_bg.png': scene('red', 750, 300),
  'cash_order/pay_success.png': tick,
  'cash_order/pay_fail.png': cross,
  'goods_detail/cart.png': icon('🛒'),
  'goods_detail/cart_active.png': icon('🛒'),
  'invite/invite_head_zh.png': scene('red', 750, 420, '🎁', '🧧'),
  'invite/invite_head_en.png': scene('red', 750, 420, '🎁', '🧧'),
  'invite/invite_banner1_zh.png': saying(750, 160, 'orange', '邀请好友 一起省钱', 44),
  'invite/invite_banner1_en.png': saying(750, 160, 'orange', 'Invite friends, save together', 40),
  'invite/invite_banner2_zh.png': saying(750, 160, 'red', '好友下单 你得奖励', 44),
  'invite/invite_banner2_en.png': saying(750, 160, 'red', 'They shop, you are rewarded', 40),
  'liveplay/identityCard-bg-1.png': scene('blue', 480, 300, '🪪'),
  'liveplay/identityCard-bg-2.png': scene('blue', 480, 300, '🪪'),
  'liveplay/disabled.png': cross,
  'liveplay/refuse.png': cross,
  'notice/kuaibao_zh.png': ticker('快报'),
  'notice/kuaibao_en.png': ticker('NEWS'),
  'pintuan/not_known_user.png': face('❔', '#f5f5f7'),
  'pintuan/title_left_bg.png': flourish('M8 10h30M48 10h4'),
  'pintuan/title_right_bg.png': flourish('M8 10h4M22 10h30'),
  'prorate/default_avatar.jpg': face('😀'),
  'prorate/vip_bg.png': scene('dark', 750, 500),
  'prorate/vip_card_bg.jpg': scene('orange', 700, 300),
  'prorate/vip_classify1.png': icon('🥉'),
  'prorate/vip_classify4.png': icon('🏆'),
  'prorate/vip_func_bg.png': scene('orange', 700, 160),
  'prorate/vip_icon_crown.png': icon('👑'),
  'prorate/share/share_bg.jpg': scene('red', 750, 1100, '🎁'),
  'publish/center_bg.jpg': scene('blue', 750, 360),
  'reminder/reminder.png': scene('red', 750, 320, '📜'),
  'score/bg.png': scene('violet', 750, 1334),
  'score/caidai.png': icon('🎊'),
  'score/circle.png': async () =>
    svg(600, 600, '<circle cx="300" cy="300" r="286" fill="#ffd36b" stroke="#fc8b01" stroke-width="26"/>'),
  'score/error.png': empty('😅'),
  'takeout/map/user_mark.png': marker('🏠', '#3f83f8'),
  'takeout/map/store_mark.png': marker('🏪', '#fc8b01'),
  'takeout/map/deliver_mark.png': marker('🛵', '#03c7a7'),
  'userorder/order_status.png': scene('red', 750, 240),
  'vip/vip_bg.png': scene('dark', 750, 400, '👑'),
  'wxliveplay/admin_img.png': icon('🛡️'),
  'wxliveplay/bj.jpg': scene('violet', 750, 1334),
  'wxliveplay/default-fans.png': empty('👥'),
  'wxliveplay/default-live.png': empty('📹'),
  'wxliveplay/default-shop.png': empty('🏪'),
  'wxliveplay/disabled.png': cross,
  'wxliveplay/head-bg.png': scene('red', 750, 360),
  'wxliveplay/icon-bg.png': async () =>
    svg(100, 100, '<circle cx="50" cy="50" r="50" fill="#000" opacity=".35"/>'),
  'wxliveplay/icon-like.png': icon('❤️'),
  'wxliveplay/icon-unlike.png': icon('🤍'),
  'wxliveplay/icon-save-pic.png': icon('💾'),
  'wxliveplay/icon-weChat.png': icon('💬'),
  'wxliveplay/id_photo.png': icon('🪪'),
  'wxliveplay/livling.gif': async () =>
    svg(
      40,
      40,
      `<g fill="#fff">${[6, 17, 28]
        .map(
          (x, i) =>
            `<rect x="${x}" y="12" width="6" height="22" rx="3"><animate attributeName="height" values="22;8;22" dur=".9s" begin="${i * 0.25}s" repeatCount="indefinite"/><animate attributeName="y" values="12;26;12" dur=".9s" begin="${i * 0.25}s" repeatCount="indefinite"/></rect>`,
        )
        .join('')}</g>`,
    ),
  'wxliveplay/no_data.png': empty('📹'),
  'wxliveplay/pass.png': tick,
  'wxliveplay/refuse.png': cross,
  'wxliveplay/test/head.jpg': face('🙂', '#fff0e3'),
}

export function drawStatic(paint: Painter, path: string): Promise<string> | undefined {
  return Object.hasOwn(pictures, path) ? pictures[path]!(paint) : undefined
}
