/*
 * Runs the live service of the mini-program, with anchors of its own. A user applies and, once
 * approved, can list rooms, each open one with a QR code that starts its live. Rooms come from two
 * places, the service's own plans and the app's rooms, and the lookups join them. The start code
 * holds the rest together: the list writes it into the picture's address, the picture route checks
 * it and draws it into the link, and the mini-program's page compares it again.
 */
import { md5 } from 'js-md5'
import type { WxAnchorApplication, WxLivePlan } from '@/records/live-forms'
import type { Context } from '../../context'
import { type Call, randomText, refuse, w, type Words } from '../../core/mall'
import { HOUR } from '../../core/time'
import { paged, picture } from '../../core/wire'
import { pngOf } from '../../media/png'
import { qrCode } from '../../media/qr'
import { LIN } from '../../people/seed'
import { type Anchor, APPLICATION_STATES } from './anchors'
import { checkApplication } from './application-routes'
import { miniRoom } from './list-routes'
import type { Live } from './model'
import { studio } from './pictures'
import type { Room } from './rooms'

const MINI_ROOM_PAGE = '/wxliveplay/pages/wl_index/wl_index/liveplay_detail'

/**
 * Must name each number that a room's record can carry, as `planRecord` takes the name for
 * granted.
 */
const stateNames: Record<string, Words> = {
  101: w('直播中', 'Live'),
  102: w('未开始', 'Not started'),
  103: w('已结束', 'Ended'),
  104: w('禁播', 'Banned'),
  107: w('已过期', 'Expired'),
}

/** `state` alone tells whether the user is an anchor. */
export interface MiniAnchor extends Pick<Anchor, 'userId' | 'state' | 'form' | 'memo' | 'description'> {
  name: string
  wechat: string
}

/** The mini-program's own live service. It has its own anchors, and also lists the app's rooms. */
export class MiniService {
  readonly anchors = new Map<number, MiniAnchor>()
  /** Rooms that only this service knows. */
  readonly plans: Room[] = []
  /**
   * Made anew with each instance, so codes handed out by an earlier one stop matching.
   */
  private secret = randomText()

  constructor(private live: Pick<Live, 'rooms'>) {}

  isAnchor(userId: number): boolean {
    return this.anchors.get(userId)?.state === 'approved'
  }

  room(id: number): Room {
    return this.plans.find((room) => room.id === id) ?? this.live.rooms.get(id)
  }

  /** The latest first. */
  roomsOf(userId: number): Room[] {
    const plans = this.plans.filter(({ anchorId }) => anchorId === userId)
    return [...plans, ...this.live.rooms.ofAnchor(userId)].sort((a, b) => b.begins - a.begins)
  }

  /** Whoever has it may start and end the room's live. */
  startCode(room: Pick<Room, 'id'>): string {
    // Rests on the id alone, so the picture route can check a code without looking up the room.
    return md5(this.secret + room.id)
  }
}

function applicationRecord(call: Call, anchor: MiniAnchor): WxAnchorApplication {
  return {
    status: APPLICATION_STATES.indexOf(anchor.state),
    realname: anchor.form.realName,
    anchor_name: anchor.name,
    identity_id: anchor.form.idCard,
    identity_img_front: picture(call, anchor.form.front),
    identity_img_back: picture(call, anchor.form.back),
    wechat_code: anchor.wechat,
    description: call.say(anchor.description),
    memo: anchor.memo ? call.say(anchor.memo) : '',
  }
}

export function miniServiceRoutes({ mall, web }: Context, live: Live, mini: MiniService): void {
  function roomRecord(call: Call, room: Room) {
    // A planned room whose end has passed becomes 107. That spread comes last, to win over the 102
    // of the row. The row's single article is blanked out, as the detail route puts the full list
    // in its place.
    const isOverdue = room.state === 'planned' && room.ends < mall.now()
    return { ...miniRoom(call, live, room), goods: undefined, ...(isOverdue && { live_status: 107 }) }
  }

  web.get('/live-codes/:room/:file', (c) => {
    const id = Number(c.req.param('room'))
    const code = mini.startCode({ id })
    // The file name must be the right code, so knowing a room's number is not enough to get its
    // picture.
    if (c.req.param('file') !== `${code}.png`) return c.notFound()
    // Encoding keeps the inner `?` and `&` inside one `path` parameter; unencoded, `code` would
    // become a parameter of the outer address.
    const query = new URLSearchParams({ path: `${MINI_ROOM_PAGE}?room_id=${id}&code=${code}` })
    const png = pngOf(qrCode(`${new URL(c.req.url).origin}/play/mini-program?${query}`), 6)
    const bytes = Uint8Array.from(atob(png), (letter) => letter.charCodeAt(0))
    return c.body(bytes, 200, { 'content-type': 'image/png' })
  })

  function planRecord(call: Call, room: Room): WxLivePlan {
    const record = roomRecord(call, room)
    // An overdue room, 107, is not open and so gets no code.
    const isOpen = record.live_status === 101 || record.live_status === 102
    return {
      ...record,
      live_status_name: call.say(stateNames[record.live_status]!),
      has_video: room.replay ? 1 : 0,
      live_code: isOpen ? picture(call, `/live-codes/${room.id}/${mini.startCode(room)}.png`) : '',
      live_tip: call.say(
        w('用微信扫码即可开播，请勿转发', 'Scan it in WeChat to go live. Do not pass it on.'),
      ),
    }
  }

  mall.on('app.wl_room/wl_room/detail', (call) => {
    const room = mini.room(call.number('roomid'))
    const articles = live.rooms.goodsOf(room)
    // Pairs each row with the article at the same index, so `roomGoods` and `goodsOf` must keep
    // the same order and length.
    const goods = live.records.roomGoods(call, room).map((row, i) => ({
      name: row.name,
      cover_img: row.image,
      des: call.say(w(`已售 ${articles[i]!.sold} 件`, `${articles[i]!.sold} sold`)),
      price_type: 1,
      price: String(row.min_price),
      price2: '',
      url: row.url!,
    }))
    // `goods` has to follow the spread, which carries an undefined `goods` that would otherwise
    // replace the list.
    return { data: { ...roomRecord(call, room), cover_img: picture(call, room.cover), goods } }
  })

  mall.on('app.wl_apply/wl_apply/apply_data', (call) => {
    const anchor = mini.anchors.get(call.user)
    return anchor ? { data: applicationRecord(call, anchor) } : {}
  })

  mall.on('app.wl_apply/wl_apply/apply_to_anchor', (call) => {
    const userId = call.user
    const before = mini.anchors.get(userId)
    // Only a refused application may be followed by another, which then replaces it whole, memo
    // included.
    if (before && before.state !== 'refused') refuse('您已提交认证,无需重复提交', 'You have already applied')
    const [name, wechat, text] = [
      call.text('anchor_name'),
      call.text('wechat_code'),
      call.text('description'),
    ]
    const form = {
      realName: call.text('realname'),
      idCard: call.text('identity'),
      front: call.text('front'),
      back: call.text('back'),
    }
    checkApplication(form, text)
    if (!name || name.length > 15) refuse('主播昵称为 1 到 15 个字', 'An anchor name has 1 to 15 characters')
    if (!/^[\w-]{6,20}$/.test(wechat)) refuse('微信账号格式不正确', 'This is not a valid WeChat ID')
    // The user's own earlier application does not count, so a refused applicant can keep the name.
    // Applications of others count in every state.
    if ([...mini.anchors.values()].some((other) => other !== before && other.name === name))
      refuse('该主播昵称已被使用', 'This anchor name is taken')
    mini.anchors.set(userId, { userId, state: 'waiting', form, name, wechat, description: w(text, text) })
    return {}
  })

  mall.on('app.wl_live_plan/wl_liver_plan/get_user_anchor', (call) => ({
    is_anchor: mini.isAnchor(call.user) ? (1 as const) : (0 as const),
  }))

  mall.on('app.wl_live_plan/wl_liver_plan/liver', (call) => {
    if (!mini.isAnchor(call.user)) refuse('您还不是主播', 'You are not an anchor')
    const page = paged(mini.roomsOf(call.user), call.page())
    return { live_list: page.data.map((room) => planRecord(call, room)), total_page: page.last_page }
  })
}

export function addSampleMiniAnchor({ mall, pictures }: Context, live: Live, mini: MiniService): void {
  const { form, description } = live.anchors.get(LIN)
  mini.anchors.set(LIN, {
    userId: LIN,
    state: 'approved',
    form,
    name: '林小满',
    wechat: 'lin_xiaoman',
    description,
  })

  const plans = [
    { id: 751, name: w('阳台上的小番茄', 'Tomatoes on the balcony'), tone: 'green', thing: '🍅', hours: 30 },
    { id: 752, name: w('换盆的正确时机', 'When to repot'), tone: 'blue', thing: '🌵', hours: -130 },
  ] as const
  for (const { id, name, tone, thing, hours } of plans) {
    const cover = `liveplay/cover-${id}.png`
    pictures.add({ [cover]: studio(tone, '💁🏻‍♀️', thing) })
    // At 14:20, 30 hours on from 14:00 is 20:00 the next day, and -130 hours is 04:00 five days
    // earlier. The end of the second room has then passed as well.
    const begins = (Math.floor(mall.now() / HOUR) + hours) * HOUR
    const plan = { name, cover: `/app/static/${cover}`, categoryId: 73, goods: [141, 142] }
    mini.plans.push(live.rooms.add(LIN, { ...plan, begins, ends: begins + 2 * HOUR }, { id }))
    // Adding builds the room in full; it is then taken out of the app's rooms, so that the
    // service's plans hold it instead.
    live.rooms.all.delete(id)
  }
}
