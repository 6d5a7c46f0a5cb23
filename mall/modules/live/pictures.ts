/*
 * Draws the pictures of the live pages as SVG text. Each drawing is a function that runs when its
 * picture is wanted; some are built here, others come from the shared motifs. The table at the end
 * maps picture paths to drawings, and two of the stamps serve both sets of pages. The room cover
 * is not in that table but exported, since it depends on a tone, an anchor and a product.
 */
import { codeOf, gradient, svg, type Tone, tones } from '../../media/drawing'
import { type Drawing, empty, face, flat, icon, scene } from '../../media/motifs'

/** A room's cover: the anchor behind a table. It fills a phone's screen, and its middle makes a square card. */
export const studio =
  (tone: Tone, anchor: string, thing: string): Drawing =>
  async (paint) => {
    // Blurry-looking dots of the backdrop as centre x, centre y and radius, on a canvas of 750 by
    // 1334.
    const lights = [
      [90, 250, 46],
      [660, 330, 70],
      [600, 150, 26],
      [150, 470, 22],
      [690, 560, 18],
      [270, 130, 16],
    ].map(([x, y, r]) => `<circle cx="${x}" cy="${y}" r="${r}"/>`)
    // Each row is x, y and side. Promise.all keeps the order of the rows, so the large middle
    // product is drawn last and lies over its neighbours.
    const goods = await Promise.all(
      [
        [190, 730, 130],
        [560, 730, 130],
        [375, 745, 210],
      ].map(async ([x = 0, y = 0, side = 0]) => {
        // The shadow scales with the product: for y 745 and side 210 it sits at 837.4, 88.2 wide
        // and 14.7 high to each side of its centre. It precedes the product in the text and so
        // lies under it.
        const shadow = `<ellipse cx="${x}" cy="${y + side * 0.44}" rx="${side * 0.42}" ry="${side * 0.07}" opacity=".14"/>`
        return shadow + (await paint.thing(codeOf(thing), x, y, side))
      }),
    )
    // SVG paints in the order of the text: backdrop, glow, lights, anchor, table, goods. The table
    // must follow the anchor to hide what is behind it. Its edge is curved, at 700 on the sides
    // and 675 in the middle.
    return svg(
      750,
      1334,
      `<defs>${gradient(tones[tone])}<radialGradient id="glow"><stop stop-color="#fff" stop-opacity=".7"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>
<linearGradient id="table" x2="0" y2="1"><stop stop-color="#fff3e2"/><stop offset=".35" stop-color="#e3bd92"/><stop offset="1" stop-color="#8a5f3c"/></linearGradient></defs>
<rect width="750" height="1334" fill="url(#tone)"/><circle cx="375" cy="500" r="400" fill="url(#glow)"/><g fill="#fff" opacity=".18">${lights.join('')}</g>
${await paint.thing(codeOf(anchor), 375, 510, 380)}<path d="M0 700Q375 650 750 700V1334H0z" fill="url(#table)"/>${goods.join('')}`,
    )
  }

/** A rubber stamp on an application. */
const stamp =
  (colour: string, mark: string): Drawing =>
  async () =>
    svg(
      100,
      100,
      `<g fill="none" stroke="${colour}" opacity=".6" transform="rotate(-15 50 50)"><circle cx="50" cy="50" r="46" stroke-width="4"/><circle cx="50" cy="50" r="36" stroke-width="3" stroke-dasharray="3 5"/><path d="${mark}" stroke-width="7" stroke-linecap="round"/></g>`,
    )
/**
 * A stroke from 32 to 54 and a short one from 67 to 68, which the round line ends turn into a dot:
 * an exclamation mark.
 */
const refused = stamp('#f6375b', 'M50 32v22m0 13v1')
const frozen = stamp('#707070', 'M34 50h32')

/**
 * The keys are picture paths and must match what the pages ask for. In the animated one, y and
 * height change together so that their sum stays 34 (12 + 22, 26 + 8): the bars shrink and grow
 * from a fixed foot, each starting 0.25 s after the one before.
 */
export const livePictures: Record<string, Drawing> = {
  'liveplay/identityCard-bg-1.png': scene('blue', 480, 300, '🪪'),
  'liveplay/identityCard-bg-2.png': scene('blue', 480, 300, '🪪'),
  'liveplay/disabled.png': frozen,
  'liveplay/refuse.png': refused,
  'wxliveplay/admin_img.png': icon('🛡️'),
  'wxliveplay/bj.jpg': scene('violet', 750, 1334),
  'wxliveplay/default-fans.png': empty('👭'),
  'wxliveplay/default-live.png': empty('📹'),
  'wxliveplay/default-shop.png': empty('🏪'),
  'wxliveplay/disabled.png': frozen,
  'wxliveplay/head-bg.png': scene('red', 750, 360),
  'wxliveplay/icon-bg.png': async () =>
    svg(100, 100, '<circle cx="50" cy="50" r="50" fill="#000" opacity=".35"/>'),
  'wxliveplay/icon-like.png': icon('❤️'),
  'wxliveplay/icon-unlike.png': icon('🤍'),
  'wxliveplay/icon-save-pic.png': icon('💾'),
  'wxliveplay/icon-weChat.png': flat('wechat-fill', '#07c160'),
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
  'wxliveplay/pass.png': stamp('#19be6b', 'M38 51l9 9 16-18'),
  'wxliveplay/refuse.png': refused,
  'wxliveplay/test/head.jpg': face('🙂', '#fff0e3'),
}
