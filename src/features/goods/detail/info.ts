import type { Query } from '@/runtime/url'

/** The request for the shop's own goods; it is preloaded when a link leads to them. */
export const goodsInfo = {
  route: 'app.goods/goods/goods_info',
  params: (id: string, invite_code: string) => ({ id, from: 'detail', invite_code }),
} as const

/** A live room credits its anchor, unless the link names somebody: the goods are asked for under the anchor's code. */
export const needsLiveCode = ({ invite_code, room_id, lv_room_id, lv_user_id }: Query): boolean =>
  !invite_code && Boolean(room_id || lv_room_id || lv_user_id)
