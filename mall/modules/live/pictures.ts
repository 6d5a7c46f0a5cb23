import { codeOf, gradient, svg, type Tone, tones } from '../../media/drawing'
import { cross, type Drawing, empty, face, icon, scene, tick } from '../../media/motifs'

/** A room's cover: the anchor behind a table. It fills a phone's screen, and its middle makes a square card. */
export const studio =
  (tone: Tone, anchor: string, thing: string): Drawing =>
  async (paint) => {
    const lights = [
      [90, 250, 46],
      [660, 330, 70],
      [600, 150, 26],
      [150, 470, 22],
      [690, 560, 18],
      [270, 130, 16],
    ].map(([x, y, r]) => `<circle cx="${x}" cy="${y}" r="${r}"/>`)
    const goods = await Promise.all(
      [
        [190, 730, 130],
        [560, 730, 130],
        [375, 745, 210],
      ].map(async ([x = 0, y = 0, side = 0]) => {
        const shadow = `<ellipse cx="${x}" cy="${y + side * 0.44}" rx="${side * 0.42}" ry="${side * 0.07}" opacity=".14"/>`
        return shadow + (await paint.thing(codeOf(thing), x, y, side))
      }),
    )
    return svg(
      750,
      1334,
      `<defs>${gradient(tones[tone])}<radialGradient id="glow"><stop stop-color="#fff" stop-opacity=".7"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>
<linearGradient id="table" x2="0" y2="1"><stop stop-color="#fff3e2"/><stop offset=".35" stop-color="#e3bd92"/><stop offset="1" stop-color="#8a5f3c"/></linearGradient></defs>
<rect width="750" height="1334" fill="url(#tone)"/><circle cx="375" cy="500" r="400" fill="url(#glow)"/><g fill="#fff" opacity=".18">${lights.join('')}</g>
${await paint.thing(codeOf(anchor), 375, 510, 380)}<path d="M0 700Q375 650 750 700V1334H0z" fill="url(#table)"/>${goods.join('')}`,
    )
  }

export const livePictures: Record<string, Drawing> = {
  'liveplay/identityCard-bg-1.png': scene('blue', 480, 300, '🪪'),
  'liveplay/identityCard-bg-2.png': scene('blue', 480, 300, '🪪'),
  'liveplay/disabled.png': cross,
  'liveplay/refuse.png': cross,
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
