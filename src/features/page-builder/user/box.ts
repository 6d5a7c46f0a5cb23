/*
 * Turns the `box_` fields and background of a widget's style into CSS for its card.
 */
import type { CSSProperties } from 'vue'
import { ground, px, space, type Style } from '../look'

/** The card that several user widgets stand in. */
export function box(style: Style): CSSProperties {
  // The order is that of CSS `box-shadow`: sizes 0, 2, missing, 1 give `0px 2px 0 1px`.
  const shadow = [style.box_h_shadow, style.box_v_shadow, style.box_shadow_blur, style.box_shadow_spread]
  return {
    margin: space(style.box_margin_top, style.box_margin_side, style.box_margin_bottom),
    padding: space(style.box_padding_top, style.box_padding_side, style.box_padding_bottom),
    ...ground(style.bgcolor, style.bgsrc),
    borderRadius: px(style.box_border_radius),
    boxShadow: style.box_shadow_color ? `${space(...shadow)} ${style.box_shadow_color}` : undefined,
  }
}
