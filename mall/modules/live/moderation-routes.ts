/*
 * Registers the calls with which an anchor and the room's admins steer a live: its goods, its list
 * of members, mutes, removals and admins. A handler first settles which room is meant and whether
 * the caller may act there, then who is acted on, and only then changes anything through the rooms
 * service. That service stores the change and tells the listeners, so handlers just validate and
 * answer. Refusals cut a handler short, which is why the checks come before the changes.
 */
import { AudienceType } from '@/records/live-console'
import type { Context } from '../../context'
import { type Call, refuse } from '../../core/mall'
import { timeText } from '../../core/wire'
import type { Live } from './model'
import type { Room } from './rooms'

/**
 * The lengths a mute may have, in seconds; 0 is among them because it lifts the mute.
 */
const MUTE_SECONDS = [0, 600, 1800, 3600, 18_000]

/** What the anchor and the admins of a room do with its goods and its members. */
export function moderationRoutes({ mall }: Context, { anchors, rooms, records }: Live): void {
  // Narrower than rooms.managed, which has no regard for the state: planned and live rooms pass,
  // ended and closed ones are refused.
  function managed(call: Call<'room_id'>): Room {
    const room = rooms.managed(call.user, call.number('room_id'))
    const isOver = room.state === 'ended' || room.state === 'closed'
    return isOver ? refuse('直播已结束', 'The live has ended') : room
  }

  // Refuses a user who is not yet a member. Without this, rooms.member would quietly make a member
  // of whatever id was sent.
  function memberOf(call: Call<'user_id'>, room: Room): number {
    const userId = call.number('user_id')
    return room.members.has(userId) ? userId : refuse('该用户不在直播间', 'This user is not in the room')
  }

  /** The member to be acted on. Admins have no say over the anchor or each other. */
  function target(call: Call): [Room, number] {
    // The room comes first, so a caller without rights learns nothing about who is in it.
    const room = managed(call)
    const userId = memberOf(call, room)
    // The anchor is out of reach for everyone, even for themselves. Admins are out of reach unless
    // the caller is the anchor, which is what lets admin_auth dismiss one.
    if (userId === room.anchorId || (call.user !== room.anchorId && rooms.isAdmin(room, userId)))
      refuse('不能对主播或管理员进行此操作', 'You cannot do this to the anchor or an admin')
    return [room, userId]
  }

  // rooms.member would create a missing member, but it is reached only while a mute is running,
  // and then the member exists.
  const describe = (call: Call, room: Room, userId: number) => ({
    ...records.person(call, userId),
    role: rooms.isAdmin(room, userId) ? 1 : 0,
    muted_time: rooms.mutedSeconds(room, userId) ? timeText(rooms.member(room, userId).mutedUntil) : '',
  })

  mall.on('app.liveplay/room_user_manage/goods_push', (call) => {
    rooms.pushGoods(managed(call), call.number('goods_id'))
    call.tell('推荐成功', 'Shown to everyone')
    return {}
  })

  mall.on('app.liveplay/room_user_manage/goods_add', (call) => {
    const room = managed(call)
    // Text that is no number becomes NaN, which the check against the shop below then turns down.
    const ids = call.list('goods_ids').map(Number)
    const { shop } = anchors.get(room.anchorId)
    if (!ids.length) refuse('请选择商品', 'Please choose a product')
    if (!ids.every((id) => shop.has(id)))
      refuse('小店里没有该商品', 'This product is not in the anchor’s shop')
    // New goods go in front and setGoods drops later duplicates, so adding 7 to [5, 7] gives [7,
    // 5]: adding a product again moves it to the top.
    rooms.setGoods(room, [...ids, ...room.goods], call.user)
    call.tell('添加成功', 'Added to this live')
    return {}
  })

  mall.on('app.liveplay/room_user_manage/goods_del', (call) => {
    const [room, goodsId] = [managed(call), call.number('goods_id')]
    if (!room.goods.includes(goodsId)) refuse('本场没有该商品', 'This live has no such product')
    const others = room.goods.filter((id) => id !== goodsId)
    rooms.setGoods(room, others, call.user)
    call.tell('删除成功', 'Deleted')
    return {}
  })

  mall.on('app.liveplay/room_user_manage/fans_list', (call) => {
    // Only the anchor gets this list, not the admins, and it stays available after the live has
    // ended.
    const room = rooms.own(call.user, call.number('room_id'))
    const [type, keyword] = [call.number('type'), call.text('keyword').toLowerCase()]
    // The muted list takes anyone with time left on a mute, removed or not. For other types the
    // question is removal: the removed type lists those kept out, any other type those who are
    // not.
    const belongs = (userId: number) =>
      type === AudienceType.muted
        ? rooms.mutedSeconds(room, userId) > 0
        : rooms.isRemoved(room, userId) === (type === AudienceType.removed)
    // An empty keyword matches every name. The sort is stable, so admins come first and members
    // otherwise keep the order in which they joined.
    const rows = [...room.members.keys()]
      .filter((userId) => userId !== room.anchorId && belongs(userId))
      .map((userId) => ({ user_id: userId, ...describe(call, room, userId) }))
      .filter(({ username }) => username.toLowerCase().includes(keyword))
      .sort((a, b) => b.role - a.role)
    return { user_list: rows, user_total: rows.length }
  })

  mall.on('app.liveplay/room_user_manage/user_info', (call) => {
    const room = managed(call)
    const userId = memberOf(call, room)
    const muted = rooms.mutedSeconds(room, userId) ? (1 as const) : (0 as const)
    const forbid = rooms.isRemoved(room, userId) ? (1 as const) : (0 as const)
    return { info: { ...describe(call, room, userId), muted, forbid } }
  })

  mall.on('app.liveplay/room_user_manage/user_forbid', (call) => {
    // A missing time reads as -1, which is not in the list and is refused; were it 0, it would
    // lift the mute.
    const [[room, userId], seconds] = [target(call), call.number('time', -1)]
    if (!MUTE_SECONDS.includes(seconds)) refuse('请选择禁言时限', 'Please choose how long the mute lasts')
    rooms.mute(room, userId, seconds)
    if (seconds) call.tell('已禁言', 'Muted')
    else call.tell('已解除禁言', 'Unmuted')
    return {}
  })

  mall.on('app.liveplay/room_user_manage/kick_out', (call) => {
    // An unset of 1 lets the user back in; any other value removes them.
    const [[room, userId], remove] = [target(call), call.number('unset') !== 1]
    // Lifting the removal clears only this room's flag. A blacklisted user would still count as
    // removed, so the call is refused instead of reporting a success without effect.
    if (!remove && anchors.get(room.anchorId).blacklist.has(userId))
      refuse(
        '该用户在主播的黑名单中，请先在粉丝列表解除',
        'This user is blocked. Unblock them in the list of fans',
      )
    rooms.setRemoved(room, userId, remove)
    if (remove) call.tell('已踢出直播间', 'Removed from the room')
    else call.tell('已解封', 'They can come back now')
    return {}
  })

  mall.on('app.liveplay/room_user_manage/admin_auth', (call) => {
    // target also lets admins through, so this check must come first to keep appointments to the
    // anchor alone.
    rooms.own(call.user, call.number('room_id'))
    const [[room, userId], appoint] = [target(call), call.number('isadmin') === 1]
    rooms.setAdmin(room, userId, appoint)
    if (appoint) call.tell('已设为管理员', 'They are an admin now')
    else call.tell('已取消管理员', 'They are no longer an admin')
    return {}
  })
}
