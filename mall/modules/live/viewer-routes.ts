import type { Context } from '../../context'
import { type Call, refuse, w } from '../../core/mall'
import { picture } from '../../core/wire'
import { posterPicture } from '../../media/pictures'
import type { Live } from './model'
import { roomLink } from './rooms'

/** How many rooms the swiper gets on either side of the opened one. */
const NEIGHBOURS = 3

export function viewerRoutes({ mall, orders }: Context, { rooms, records }: Live): void {
  const roomOf = (call: Call<'room_id'>) => rooms.get(call.number('room_id'))
  /** The caller as a member of a room that is live. */
  const attend = (call: Call) => {
    const [userId, room] = [call.user, roomOf(call)]
    if (room.state !== 'live') refuse('直播未在进行中', 'This room is not live')
    if (rooms.isRemoved(room, userId)) refuse('您已被踢出房间', 'You have been removed from the room')
    return { room, member: rooms.member(room, userId) }
  }

  mall.on('app.liveplay/room_init', (call) => {
    const listed = rooms.listed()
    const room = (!call.text('room_id') && listed[0]) || roomOf(call)
    const at = listed.indexOf(room)
    const others = [...listed.slice(at + 1), ...listed.slice(0, Math.max(0, at))]
    const after = others.splice(0, Math.min(NEIGHBOURS, Math.ceil(others.length / 2)))
    const list = [...(call.text('room_id') ? others.slice(-NEIGHBOURS) : []), room, ...after]
    return { room_list: list.map(({ id, cover }) => ({ id, cover_img: picture(call, cover) })) }
  })

  mall.on('app.liveplay/room_init/start', (call) => ({ room: records.room(call, roomOf(call)) }))

  mall.on('app.liveplay/room_init/goods_list', (call) => {
    const list = records.roomGoods(call, roomOf(call))
    return { list, total: list.length }
  })

  mall.on('app.liveplay/room/live_start', (call) =>
    roomOf(call).startedAt ? {} : refuse('直播还未开始', 'The live has not begun yet'),
  )

  mall.on('app.liveplay/room/user_subscribe', (call) => {
    const [userId, room] = [call.user, roomOf(call)]
    if (room.state !== 'planned') refuse('直播已开始或已结束', 'This live has already begun')
    if (call.number('is_sub')) room.reminders.add(userId)
    else room.reminders.delete(userId)
    return {}
  })

  mall.on('app.liveplay/room/user_star', (call) => {
    const { room, member } = attend(call)
    if (!member.liked) rooms.like(room, member.userId)
    call.tell('点赞成功', 'Thanks for the like')
    return {}
  })

  mall.on('app.liveplay/room/user_report', (call) => {
    const { member } = attend(call)
    if (member.reported) refuse('您已举报过', 'You have already reported this room')
    member.reported = true
    call.tell('举报成功，我们会尽快核实', 'Thank you. We will look into it')
    return {}
  })

  mall.on('app.liveplay/room/share', (call) => {
    const room = roomOf(call)
    const title = call.say(room.name)
    const [sharer, anchor] = [call.user, room.anchorId].map((id) => records.person(call, id).username)
    const desc = call.say(w(`${sharer} 邀你看 ${anchor} 的直播`, `${sharer} invites you to watch ${anchor}`))
    const poster = posterPicture({
      title,
      text: desc,
      price: '',
      tip: call.say(w('扫码进入直播间', 'Scan to watch')),
      thing: rooms.goodsOf(room)[0]?.thing ?? '🎬',
      link: `${call.origin}/h5${roomLink(room)}`,
    })
    return { file_url: picture(call, poster), info: { title, desc } }
  })

  mall.on('app.liveplay/fans/follow_anchor', (call) => {
    const on = call.number('follow') === 1
    rooms.follow(call.number('liveplay_user_id'), call.user, on)
    if (on) call.tell('关注成功', 'You are following this anchor')
    else call.tell('已取消关注', 'Unfollowed')
    return {}
  })

  mall.on('app.liveplay/room_user_manage/all_forbid', (call) => {
    const muted = call.number('unset') !== 1
    rooms.muteAll(rooms.managed(call.user, call.number('room_id')), muted, call.user)
    if (muted) call.tell('已开启全员禁言', 'The room is muted')
    else call.tell('已取消全员禁言', 'The room is no longer muted')
    return {}
  })

  // A member who pays for a room's goods during its live has bought them there.
  orders.afterStep.push((order, step) => {
    if (step !== 'paid') return
    for (const { article, num } of order.lines) {
      const room = rooms
        .listed()
        .find(
          ({ state, members, goods }) =>
            state === 'live' && members.has(order.userId) && goods.includes(article.id),
        )
      if (room) rooms.bought(room, order.userId, article, num)
    }
  })
}
