/*
 * Holds all live rooms in memory and carries out what happens in them, from planning and start to
 * chat rights, likes, sales, replay and closing. A change is written to the room first and then
 * sent through the hub, either to the whole room with `notify` or to one user with `command`. The
 * hub in turn asks this class, through the rules set in the constructor, who may join and speak.
 * Rights combine what is stored for a member of one room with the anchor's managers and blacklist,
 * which hold for all of their rooms.
 */
import type { Article } from '../../catalogue/catalogue'
import { leastPrice } from '../../catalogue/goods-records'
import type { Context } from '../../context'
import { refuse, w, type Words } from '../../core/mall'
import { yuan } from '../../core/money'
import type { PageLink } from '../../core/wire'
import type { Anchors, RoomPlan } from './anchors'
import type { Hub } from './hub'

export const liveCategories = [
  { id: 71, name: w('美食', 'Food') },
  { id: 72, name: w('穿搭', 'Style') },
  { id: 73, name: w('居家', 'Home') },
]

/**
 * Keyed by the states of a room, so a new state needs a name here too.
 */
export const stateNames = {
  planned: w('未开始', 'Not started'),
  live: w('正在直播', 'Live now'),
  ended: w('已结束', 'Ended'),
  closed: w('已关闭', 'Closed'),
}

/** A signed-in user who has been in a room. */
export interface Member {
  userId: number
  /** In ms. */
  mutedUntil: number
  /**
   * Concerns this room only; the anchor's blacklist is looked up separately by isRemoved.
   */
  removed: boolean
  /** Absent until the anchor decides for this room: the anchor's managers are admins then. */
  admin?: boolean
  liked: boolean
  reported: boolean
}

/**
 * The plan's fields sit directly on the room, so editing a planned room means overwriting them.
 */
export interface Room extends RoomPlan {
  id: number
  anchorId: number
  /**
   * A room goes from planned to live to ended, and from any of these to closed. Nothing leads out
   * of closed.
   */
  state: 'planned' | 'live' | 'ended' | 'closed'
  /** When the live really began and ended; 0 until then. */
  startedAt: number
  endedAt: number
  /** The film's address; "" without a replay. */
  replay: string
  /** Nobody but the anchor may write. */
  muted: boolean
  /**
   * Keyed by user id. Entries stay when somebody is removed, as the removal itself is stored in
   * them.
   */
  members: Map<number, Member>
  /** The users who want to hear of the start. */
  reminders: Set<number>
  /**
   * Counts entries during the live, visitors included; someone who comes back is counted again.
   */
  watchers: number
  likes: number
  /**
   * Pieces sold, not orders.
   */
  sold: number
  /**
   * Net gain during the live, never below 0.
   */
  newFans: number
  /** Strangers come and chat while somebody listens. */
  crowded: boolean
}

export const roomLink = (room: Room): PageLink => `/liveplay/pages/live_room/room/room?id=${room.id}`

/** The rooms and what happens in them. Each change tells those who listen; routes check who may ask for it. */
export class Rooms {
  readonly all = new Map<number, Room>()

  constructor(
    private context: Pick<Context, 'mall' | 'users' | 'catalogue' | 'messages'>,
    private anchors: Anchors,
    private hub: Hub,
  ) {
    // The hub holds no knowledge of rooms and asks here instead. For an unknown room, ownerOf
    // gives undefined and mayJoin gives false, while the other two go through `get` and so refuse.
    hub.rules = {
      ownerOf: (id) => this.all.get(id)?.anchorId,
      mayJoin: (id, userId) => this.all.has(id) && !this.isRemoved(this.get(id), userId),
      maySpeak: (id, userId) => this.maySpeak(this.get(id), userId),
      joined: (id, userId) => this.enter(this.get(id), userId),
    }
  }

  /** Plans a room. `more` is for sample data. */
  add(anchorId: number, plan: RoomPlan, more: Partial<Room> = {}): Room {
    // `more` is spread last and can override every default, including the state and the times.
    const room: Room = {
      ...plan,
      id: more.id ?? this.context.mall.nextId(),
      anchorId,
      state: 'planned',
      startedAt: 0,
      endedAt: 0,
      replay: '',
      muted: false,
      members: new Map(),
      reminders: new Set(),
      watchers: 0,
      likes: 0,
      sold: 0,
      newFans: 0,
      crowded: false,
      ...more,
    }
    this.all.set(room.id, room)
    return room
  }

  get(id: number): Room {
    // The common way to a room by id: a wrong id ends the request here, so callers need not test
    // for undefined.
    return this.all.get(id) ?? refuse('直播间不存在', 'This live room does not exist')
  }

  /** A room of that anchor; another's is refused. */
  own(userId: number, id: number): Room {
    const room = this.get(id)
    return room.anchorId === userId ? room : refuse('这不是您的直播间', 'This is not your live room')
  }

  /** A room of which that user is the anchor or an admin. */
  managed(userId: number, id: number): Room {
    const room = this.get(id)
    // An admin who is removed or blacklisted loses the say over the room, even though the admin
    // mark itself remains.
    const may = room.anchorId === userId || (this.isAdmin(room, userId) && !this.isRemoved(room, userId))
    return may ? room : refuse('您不是本直播间的管理员', 'You are not an admin of this room')
  }

  /** The latest first. */
  ofAnchor(anchorId: number): Room[] {
    // Rooms that have run are ordered by their real start, the others by the planned one.
    const time = (room: Room) => room.startedAt || room.begins
    return [...this.all.values()]
      .filter((room) => room.anchorId === anchorId)
      .sort((a, b) => time(b) - time(a))
  }

  liveOf(anchorId: number): Room | undefined {
    // There is at most one for rooms started through `start`, which refuses a second.
    return this.ofAnchor(anchorId).find(({ state }) => state === 'live')
  }

  /** What shoppers are offered: all but closed rooms, the live ones first. */
  listed(): Room[] {
    const all = [...this.all.values()]
    // Within each state the rooms keep the order in which they were added.
    return ['live', 'planned', 'ended'].flatMap((state) => all.filter((room) => room.state === state))
  }

  start(room: Room): void {
    if (room.state !== 'planned') refuse('该直播间不能开播', 'This room cannot go live')
    this.anchors.get(room.anchorId)
    // Must be asked before the state changes below; afterwards the room would find itself.
    if (this.liveOf(room.anchorId))
      refuse('已有一场直播正在进行', 'Another live of this anchor is still running')
    room.state = 'live'
    room.startedAt = this.context.mall.now()
    const text = w(`「${room.name.zh}」开播了，快来看看。`, `"${room.name.en}" is live now.`)
    // One message for each user who asked for a reminder. The set is not emptied, and as a room
    // starts only once, nobody is told twice.
    for (const userId of room.reminders) {
      this.context.messages.send(userId, 1, w('直播开始了', 'The live has begun'), text, roomLink(room))
    }
  }

  /**
   * Without options, or with `replay` left out, a replay is added. Ending is possible only from
   * live, so endedAt is set along with a real start.
   */
  end(room: Room, { replay = true } = {}): void {
    if (room.state !== 'live') refuse('直播未在进行中', 'This room is not live')
    room.state = 'ended'
    room.endedAt = this.context.mall.now()
    if (replay) this.addReplay(room)
    this.hub.notify(room.id, {
      type: 'LIVE_STOP',
      content: w('主播已结束直播', 'The anchor has ended the live'),
    })
  }

  addReplay(room: Room): void {
    // Takes the film's address as it is now; a later change of the anchor's film does not reach
    // this replay. The anchor must exist.
    room.replay = this.anchors.all.get(room.anchorId)!.film
  }

  /** The platform closes a room, or its anchor deletes it. */
  close(room: Room, content = w('直播间已关闭', 'This live room has been closed')): void {
    if (room.state === 'closed') refuse('直播间已关闭', 'This live room has been closed')
    // A live that is cut short still gets its end, from which the duration is worked out. A
    // planned room keeps 0, and an ended one its earlier time.
    if (room.state === 'live') room.endedAt = this.context.mall.now()
    room.state = 'closed'
    this.hub.notify(room.id, { type: 'ROOM_CLOSE', content })
  }

  warn(room: Room, content: Words): void {
    // Goes to the anchor alone, so the audience does not see it, and leaves the room's state as it
    // was.
    this.hub.command(room.id, room.anchorId, { type: 'ROOM_WARN', content })
  }

  /** Makes the user a member if need be. */
  member(room: Room, userId: number): Member {
    // A new entry leaves `admin` out on purpose: isAdmin then falls back to the anchor's managers.
    // Storing false here would strip a manager of the role.
    const member = room.members.get(userId) ?? {
      userId,
      mutedUntil: 0,
      removed: false,
      liked: false,
      reported: false,
    }
    room.members.set(userId, member)
    return member
  }

  /**
   * A decision for this room wins, even when it is false: a manager dismissed here stays dismissed
   * here but is still an admin in the anchor's other rooms.
   */
  isAdmin(room: Room, userId: number): boolean {
    return (
      room.members.get(userId)?.admin ?? Boolean(this.anchors.all.get(room.anchorId)?.managers.has(userId))
    )
  }

  /** From this room, or by the anchor's blacklist from all. */
  isRemoved(room: Room, userId: number): boolean {
    return Boolean(
      room.members.get(userId)?.removed || this.anchors.all.get(room.anchorId)?.blacklist.has(userId),
    )
  }

  mutedSeconds(room: Room, userId: number): number {
    const until = room.members.get(userId)?.mutedUntil ?? 0
    // Rounded up, so that a mute counts until it has fully run out: 1 ms left gives 1 second. A
    // past time or no mute gives 0.
    return Math.max(0, Math.ceil((until - this.context.mall.now()) / 1000))
  }

  maySpeak(room: Room, userId: number): boolean {
    // Ended and closed rooms are silent even for the anchor, while planned ones already allow
    // chat.
    if (room.state !== 'live' && room.state !== 'planned') return false
    // Must precede the test of `muted`, from which the anchor is exempt. Admins are not: muting
    // the room silences them too.
    if (userId === room.anchorId) return true
    const isSilenced = room.muted || this.isRemoved(room, userId) || this.mutedSeconds(room, userId) > 0
    // Visitors may watch but not write.
    return !isSilenced && Boolean(this.context.users.known(userId))
  }

  /** Visitors are counted, but are no members. */
  enter(room: Room, userId: number): void {
    // The anchor is not part of the audience, and entries before the start or after the end are
    // neither counted nor announced.
    if (room.state !== 'live' || userId === room.anchorId) return
    if (this.context.users.known(userId)) this.member(room, userId)
    const content = w('进入了直播间', ' joined')
    this.hub.notify(room.id, { type: 'USER_IN', user: this.nameOf(userId), content, total: ++room.watchers })
  }

  like(room: Room, userId: number): void {
    this.member(room, userId).liked = true
    const content = w('给主播点了赞', ' liked the live')
    this.hub.notify(room.id, { type: 'USER_STAR', user: this.nameOf(userId), content, total: ++room.likes })
  }

  /** Also counts the fans that a running live wins. */
  follow(anchorId: number, userId: number, on: boolean): void {
    const { fans, managers, blacklist } = this.anchors.get(anchorId)
    if (anchorId === userId) refuse('不能关注自己', 'You cannot follow yourself')
    if (on && blacklist.has(userId)) refuse('您暂时无法关注该主播', 'You cannot follow this anchor')
    // Repeating a choice changes nothing, so newFans cannot be driven up by following again and
    // again.
    if (on === fans.has(userId)) return
    if (on) fans.add(userId)
    else for (const set of [fans, managers]) set.delete(userId)
    const room = this.liveOf(anchorId)
    // The floor matters when an earlier fan leaves during the live: at 0 new fans the count stays
    // 0 instead of falling to -1.
    if (room) room.newFans = Math.max(0, room.newFans + (on ? 1 : -1))
  }

  bought(room: Room, userId: number, article: Article, count: number): void {
    // Only the room's own tally; the announcement names the buyer and the article but not the
    // number of pieces.
    room.sold += count
    const content = w(`购买了「${article.name.zh}」`, ` bought ${article.name.en}`)
    this.hub.notify(room.id, { type: 'USER_PAY', user: this.nameOf(userId), content })
  }

  /** 0 seconds lift the mute. */
  mute(room: Room, userId: number, seconds: number): void {
    // For 0 the `&&` yields 0, which counts as no mute. For 600 it yields now plus 600,000 ms. A
    // new mute replaces the old one rather than adding to it.
    this.member(room, userId).mutedUntil = seconds && this.context.mall.now() + seconds * 1000
    const minutes = Math.ceil(seconds / 60)
    const muted = w(`您已被禁言 ${minutes} 分钟`, `You have been muted for ${minutes} min`)
    this.hub.command(
      room.id,
      userId,
      seconds
        ? { type: 'USER_FORBID', content: muted, time: seconds }
        : { type: 'USER_NOFORBID', content: w('您已被解除禁言', 'You can chat again') },
    )
  }

  setRemoved(room: Room, userId: number, removed: boolean): void {
    // Goes through `member`, so the removal is remembered and mayJoin turns the user away when
    // they try to return.
    this.member(room, userId).removed = removed
    if (!removed) return
    const content = w('您已被踢出房间', 'You have been removed from the room')
    // Sent before the hub drops the user, while the message can still reach them.
    this.hub.command(room.id, userId, { type: 'KICK_OUT', content })
    this.hub.remove(room.id, userId)
  }

  setAdmin(room: Room, userId: number, admin: boolean): void {
    // Stores false instead of deleting the mark, since without a mark a manager of the anchor
    // would be an admin again.
    this.member(room, userId).admin = admin
    this.hub.command(
      room.id,
      userId,
      admin
        ? { type: 'ADMIN_AUTH', content: w('您已成为管理员', 'You are now an admin of this room') }
        : { type: 'ADMIN_NOAUTH', content: w('您的管理员身份已被取消', 'You are no longer an admin') },
    )
  }

  muteAll(room: Room, muted: boolean, byUserId: number): void {
    // Separate from the mutes of single members, which go on running when the room is opened
    // again.
    room.muted = muted
    this.hub.notify(room.id, {
      type: muted ? 'GROUP_FORBID' : 'GROUP_NOFORBID',
      user: this.nameOf(byUserId),
      content: muted ? w('开启了全员禁言', ' muted the room') : w('取消了全员禁言', ' unmuted the room'),
    })
  }

  goodsOf(room: Room): Article[] {
    // An id that the catalogue does not know becomes an empty list and vanishes in the flattening.
    // It stays in room.goods, so that list can be longer than this one.
    return room.goods.flatMap((id) => this.context.catalogue.article(id) ?? [])
  }

  /** The goods' page, opened so that the sale counts for the anchor. */
  goodsLink(room: Room, article: Article): string {
    return `${this.context.catalogue.pageOf(article)}&lv_room_id=${room.id}&lv_user_id=${room.anchorId}`
  }

  setGoods(room: Room, goods: number[], byUserId: number): void {
    // Replaces the whole list. The set keeps the first of any duplicates, and with it the order:
    // [7, 5, 7] becomes [7, 5].
    room.goods = [...new Set(goods)]
    this.hub.notify(room.id, { type: 'GOODS_UPDATE', total: room.goods.length, user_id: byUserId })
  }

  /** Puts the goods' card on every screen. */
  pushGoods(room: Room, goodsId: number): void {
    // Searches the room's own goods, so a product must be both listed in this live and present in
    // the catalogue.
    const article =
      this.goodsOf(room).find(({ id }) => id === goodsId) ??
      refuse('本场没有该商品', 'This live has no such product')
    const { image, name } = article
    const url = this.goodsLink(room, article)
    this.hub.notify(room.id, { type: 'GOODS_LINK', url, image, name, price: yuan(leastPrice(article)) })
  }

  /**
   * Announcements go to the whole room, so they carry the public name; someone without an account
   * appears as a visitor.
   */
  private nameOf(userId: number): Words {
    const { users } = this.context
    return users.known(userId) ? users.publicName(userId) : w('游客', 'A visitor')
  }
}
