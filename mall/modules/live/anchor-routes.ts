/*
 * Serves the pages on which anchors manage their profile, fans and rooms, and on which viewers
 * look at an anchor. Three builders, for the profile, the fans and the rooms, make the replies;
 * the home route bundles them all, and single routes send them one by one. Anchors decides who
 * counts as an anchor, while the fan, manager and blacklist sets are read and changed directly on
 * the anchor object. Managing routes start from the caller, viewing routes from the user that the
 * request names.
 */
import type { AnchorFans, AnchorRooms, LiveAnchor } from '@/records/anchors'
import { RoomStatus } from '@/records/live'
import type { Context } from '../../context'
import { type Call, refuse, w } from '../../core/mall'
import { paged, picture } from '../../core/wire'
import type { Anchor } from './anchors'
import type { Live } from './model'

const SIGNATURE_LENGTH = 40

/**
 * Ignores case. An empty search text is part of every text, so it filters nothing out.
 */
const holds = (text: string, part: string) => text.toLowerCase().includes(part.toLowerCase())
/**
 * Wraps a part of the home reply as if it were a reply of its own, with its own error code.
 */
const asReply = <T>(data: T) => ({ errcode: 0, message: '', data })

/** An anchor's own space with fans and rooms, and the anchor as viewers see them. */
export function anchorRoutes({ mall, users }: Context, { anchors, rooms, records }: Live): void {
  function profile(call: Call, anchor: Anchor): LiveAnchor {
    const room = rooms.liveOf(anchor.userId)
    return {
      ...records.person(call, anchor.userId),
      description: call.say(anchor.description),
      fans_number: anchor.fans.size,
      is_follow: anchor.fans.has(call.userId) ? 1 : 0,
      live: room ? records.card(call, room) : [],
    }
  }

  // Managers are taken out of the fans here and listed apart. With five fans, one of them a
  // manager, `fans_count` is 4 and `manager_count` 1, whereas the profile's `fans_number` is 5.
  // The counts follow the name search but cover all pages. Fans and blocked users are paged by the
  // same page number.
  function fansOf(call: Call<'username'>, anchor: Anchor): AnchorFans {
    const found = (ids: Set<number>) =>
      [...ids].filter((id) => holds(users.get(id).name, call.text('username')))
    const row = (id: number) => ({ user_id: id, ...records.person(call, id) })
    const fans = found(anchor.fans).filter((id) => !anchor.managers.has(id))
    const [managers, blocked] = [found(anchor.managers), found(anchor.blacklist)]
    return {
      fans_list: paged(
        fans.map((id) => ({ fans_user_id: id, ...records.person(call, id) })),
        call.page(),
      ),
      fans_count: fans.length,
      manager_list: managers.map(row),
      manager_count: managers.length,
      black_list: paged(blocked.map(row), call.page()),
      black_count: blocked.length,
    }
  }

  function roomsOf(call: Call<'status' | 'is_playback' | 'name'>, anchor: Anchor): AnchorRooms {
    // An empty list means rooms in every state; otherwise the codes are compared as numbers with
    // the room's code in RoomStatus.
    const states = call.list('status').map(Number)
    const found = rooms
      .ofAnchor(anchor.userId)
      .filter((room) => !states.length || states.includes(RoomStatus[room.state]))
      .filter((room) => room.replay || !call.number('is_playback'))
      .filter((room) => holds(call.say(room.name), call.text('name')))
    // Other viewers do not learn of a planned live. For them, or when nothing was applied for, the
    // value is falsy and its spread adds no `submit`.
    const applied = anchor.userId === call.userId && anchor.liveApplication
    return {
      lists: paged(
        found.map((room) => records.card(call, room)),
        call.page(),
      ),
      ...(applied && {
        submit: {
          name: call.say(applied.plan.name),
          cover_img: picture(call, applied.plan.cover),
          status: applied.refused ? 2 : 0,
        },
      }),
    }
  }

  mall.on('app.liveplay/user/live_my_home', (call) => {
    const anchor = anchors.known(call.user)
    // Uses `known` rather than `get`, so a user who is no anchor gets an answer the page can show
    // instead of a refusal.
    if (!anchor) return { is_anchor: 0 as const }
    // The home page carries just the first page of these goods, whatever page the request asks
    // for.
    const goods = anchors.shopOf(anchor).map((article) => records.shopGoods(call, article))
    return {
      is_anchor: 1 as const,
      auto_verify: anchor.autoVerify ? (1 as const) : (0 as const),
      info: asReply({ data: profile(call, anchor) }),
      fans_data: asReply(fansOf(call, anchor)),
      records: asReply(roomsOf(call, anchor)),
      goods: asReply({ data: paged(goods, 1) }),
    }
  })

  mall.on('app.liveplay/user/info', (call) => ({ data: profile(call, anchors.named(call)) }))
  mall.on('app.liveplay/room/records', (call) => roomsOf(call, anchors.named(call)))
  mall.on('app.liveplay/fans/fans_list', (call) => fansOf(call, anchors.get(call.user)))

  mall.on('app.liveplay/user/description', (call) => {
    const [anchor, text] = [anchors.get(call.user), call.text('description')]
    if (!text || text.length > SIGNATURE_LENGTH)
      refuse(`签名为 1 到 ${SIGNATURE_LENGTH} 个字`, `A signature has 1 to ${SIGNATURE_LENGTH} characters`)
    // The anchor writes one text, which then serves readers of both languages.
    anchor.description = w(text, text)
    return {}
  })

  mall.on('app.liveplay/fans/set_black', (call) => {
    const [anchor, userId] = [anchors.get(call.user), call.number('user_id')]
    if (!call.number('set')) {
      // Set.delete tells whether the user was there. Unblocking does not make them a fan or
      // manager again.
      if (!anchor.blacklist.delete(userId)) refuse('该用户不在黑名单中', 'This user is not blocked')
      return {}
    }
    // Blocking also ends the fandom, so a second attempt to block the same user is refused here.
    if (!anchor.fans.has(userId)) refuse('该用户不是您的粉丝', 'This user is not a fan of yours')
    const room = rooms.liveOf(anchor.userId)
    anchors.block(anchor, userId)
    // The strict comparison matters: the value is undefined without a running live or for someone
    // who is not among its members, and true for someone already removed, whose removal the second
    // call below would otherwise lift.
    if (room?.members.get(userId)?.removed === false) {
      // Out of the running live at once; after that the blacklist alone keeps them out.
      rooms.setRemoved(room, userId, true)
      rooms.setRemoved(room, userId, false)
    }
    return {}
  })

  mall.on('app.liveplay/fans/set_manager', (call) => {
    const [{ fans, managers }, userId] = [anchors.get(call.user), call.number('user_id')]
    // Holds for taking the role away as well as for giving it. Adding a manager twice or deleting
    // one who is none changes nothing.
    if (!fans.has(userId)) refuse('该用户不是您的粉丝', 'This user is not a fan of yours')
    if (call.number('set')) managers.add(userId)
    else managers.delete(userId)
    return {}
  })

  mall.on('app.liveplay/fans/follow_list', (call) => {
    // The search comes after the mapping because the name shown is first known from
    // `records.person`. Paging comes last, so that it counts matches alone.
    const rows = anchors
      .followedBy(call.user)
      .map(({ userId, description }) => ({
        liveplay_user_id: userId,
        ...records.person(call, userId),
        description: call.say(description),
      }))
      .filter(({ username }) => holds(username, call.text('username')))
    return { list: paged(rows, call.page()) }
  })

  mall.on('app.liveplay/room_manage/room_close', (call) => {
    rooms.close(rooms.own(call.user, call.number('room_id')))
    call.tell('删除成功', 'Deleted')
    return {}
  })
}
