/*
 * Supplies the drawings of the promoter centre, keyed by the picture paths under which
 * `installCentre` adds them. Icons, faces and scenes come from the shared motifs, while the pale
 * card grounds are made by `ringed`.
 */
import { codeOf, gradient, svg } from '../../media/drawing'
import { type Drawing, face, icon, scene } from '../../media/motifs'
import { posterFrame } from './shop'

/** A pale ground with fine rings, for dark text. */
const ringed =
  (width: number, height: number, colours: string[]): Drawing =>
  async () => {
    // The rings share a centre on the top edge, 60 from the right. At a width of 700 that is x =
    // 640, so the largest reaches left to 400; whatever passes the edges is cut off.
    const rings = [90, 140, 190, 240].map((r) => `<circle cx="${width - 60}" cy="0" r="${r}"/>`)
    return svg(
      width,
      height,
      `<defs>${gradient(colours)}</defs><rect width="${width}" height="${height}" fill="url(#tone)"/>
<g fill="none" stroke="#fff" stroke-width="2" opacity=".35">${rings.join('')}</g>`,
    )
  }

export const centrePictures: Record<string, Drawing> = {
  'prorate/default_avatar.jpg': face('😀'),
  'prorate/vip_bg.png': scene('dark', 750, 500),
  'prorate/vip_card_bg.jpg': ringed(700, 300, ['#fdf0d2', '#f7dda8', '#e9c27d']),
  'prorate/vip_func_bg.png': ringed(700, 140, ['#ffffff', '#fffaf0', '#fdf0d2']),
  'prorate/vip_icon_crown.png': icon('👑'),
  'prorate/vip_classify1.png': icon('🤝'),
  'prorate/vip_classify2.png': icon('📦'),
  'prorate/vip_classify3.png': icon('💰'),
  'prorate/vip_classify4.png': icon('🏪'),
  'prorate/share/share_bg.jpg': async (paint) => posterFrame(await paint.thing(codeOf('🏪'), 375, 690, 300)),
}
