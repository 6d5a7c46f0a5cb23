/*
 * Keeps a table from fixed paths to drawing functions and runs the one that a request names. The
 * table starts with `basePictures`, and other modules extend it through `add`. Nothing is drawn
 * until `draw` is called with a painter; the route that calls it caches the result.
 */
import { type Painter, svg } from './drawing'
import {
  caption,
  type Drawing,
  empty,
  face,
  flat,
  headline,
  icon,
  noPicture,
  saying,
  scene,
  ticker,
} from './motifs'

/** Pictures that the app requests by a fixed path under `/app/static/`. */
export class StaticPictures {
  /**
   * Each instance copies the base table into its own map, so additions to one don't show in
   * another.
   */
  private drawings = new Map(Object.entries(basePictures))

  /**
   * A path that is already taken throws, which also protects the base pictures from being
   * replaced. Entries of the same call that came before the clash stay registered.
   */
  add(pictures: Record<string, Drawing>): void {
    for (const [path, drawing] of Object.entries(pictures)) {
      if (this.drawings.has(path)) throw new Error(`The picture ${path} is registered twice`)
      this.drawings.set(path, drawing)
    }
  }

  /**
   * Gives undefined for an unknown path, which the route answers with a 404 and does not cache, so
   * a picture added later is still found.
   */
  draw(paint: Painter, path: string): Promise<string> | undefined {
    return this.drawings.get(path)?.(paint)
  }
}

/**
 * The keys are the paths after `/app/static/`. Their endings are only part of the key: the route
 * sends SVG whatever the name says, and browsers go by the content type. Pictures with words in
 * them come in pairs that end in `_zh` and `_en`.
 */
const basePictures: Record<string, Drawing> = {
  'logo.png': saying(200, 200, 'red', 'O', 130),
  'download_bg.jpg': scene('red', 750, 1334, '🛍️'),
  'nodata/no-image.png': noPicture(400, 400, '#eaeaef'),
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
  'components/sershare/wechat.png': flat('wechat-fill', '#07c160'),
  'components/sershare/moments.png': flat('camera-lens-fill', '#07c160'),
  'components/sershare/qq.png': flat('qq-fill', '#12a5ea'),
  'components/sershare/sinaweibo.png': flat('weibo-fill', '#e6162d'),
  'components/sershortcut/up.png': async () => svg(24, 12, '<path d="M12 0l12 12H0z" fill="#333"/>'),
  'components/uploadimg/components-base-upload-add.png': async () =>
    svg(60, 60, '<path d="M30 8v44M8 30h44" stroke="#999" stroke-width="5" stroke-linecap="round"/>'),
  'account/avatar_default.jpeg': face('😀'),
  'account/level_icon.png': icon('⭐'),
  'account/levelbg.png': scene('dark', 600, 800),
  'account/profit_stat_bg.png': scene('red', 750, 300),
  'goods_detail/cart.png': icon('🛒'),
  'goods_detail/cart_active.png': icon('🛒'),
  'invite/invite_head_zh.png': headline('邀请好友', '一起逛，一起省', '🎁'),
  'invite/invite_head_en.png': headline('Invite friends', 'Shop and save together', '🎁'),
  'invite/invite_banner1_zh.png': caption('我的奖励'),
  'invite/invite_banner1_en.png': caption('My rewards'),
  'invite/invite_banner2_zh.png': caption('我的邀请码'),
  'invite/invite_banner2_en.png': caption('My invite code'),
  'notice/kuaibao_zh.png': ticker('快报'),
  'notice/kuaibao_en.png': ticker('NEWS'),
  'reminder/reminder.png': scene('red', 750, 320, '📜'),
  'userorder/order_status.png': scene('red', 750, 240),
}
