/*
 * Lets anchors book lives and apply for them. Both ways read the same form through one reader,
 * which refuses the first bad field it meets and returns a finished plan. An anchor whose lives
 * need no review gets a room at once or changes a planned one; otherwise the plan is kept on the
 * anchor as an application until the office decides. The title check and the application step are
 * exported for use elsewhere.
 */
import type { LivePlanField } from '@/records/live-forms'
import type { Context } from '../../context'
import { type Call, refuse, w, type Words } from '../../core/mall'
import { timeText } from '../../core/wire'
import type { Anchor, RoomPlan } from './anchors'
import { isPicture } from './application-routes'
import type { Live } from './model'
import { liveCategories } from './rooms'

export const TITLE_LENGTH = 40

/**
 * The title is the anchor's own words, so the same text serves both languages. The limit counts
 * UTF-16 units, by which many emoji take two.
 */
export function readTitle(text: string): Words {
  if (!text) refuse('请填写直播标题', 'Please give the live a title')
  if (text.length > TITLE_LENGTH)
    refuse(`标题最多 ${TITLE_LENGTH} 个字`, `The title may have ${TITLE_LENGTH} characters`)
  return w(text, text)
}

/** `2026-03-09 08:05`, with or without seconds; 0 for anything else. */
function readTime(text: string): number {
  // The text must come back unchanged from timeText, so a date that the parser would shift does
  // not pass. The least length of 16 keeps out `2026-03-09` alone, which would otherwise match as
  // a prefix.
  const ms = new Date(text.replace(' ', 'T')).getTime()
  return text.length >= 16 && timeText(ms).startsWith(text) ? ms : 0
}

/** An anchor has one application for a live at a time; a refused one is replaced. */
export function applyForLive(anchor: Anchor, plan: RoomPlan): void {
  // Only `false` means still waiting. Without an application the value is undefined, and after a
  // refusal it is true; both may go on.
  if (anchor.liveApplication?.refused === false)
    refuse('您已有一场直播在审核中', 'Another live of yours is still under review')
  anchor.liveApplication = { plan, refused: false }
}

/** Planning a live, and applying for one. */
export function planRoutes({ mall }: Context, { anchors, rooms, records }: Live): void {
  // Goods are left empty here: room_save fills them in, while an application is stored without
  // any.
  function readPlan(call: Call<LivePlanField>): RoomPlan {
    const [cover, categoryId] = [call.text('cover_img'), call.number('cate_id')]
    const [begins, ends] = [readTime(call.text('begin_time')), readTime(call.text('end_time'))]
    if (!isPicture(cover)) refuse('请设置直播封面', 'Please set a cover')
    const name = readTitle(call.text('name'))
    if (!liveCategories.some(({ id }) => id === categoryId))
      refuse('请选择直播分类', 'Please choose a category')
    if (!begins) refuse('请选择开播时间', 'Please choose a start time')
    // The start must lie in the future by the mall's clock, also when an existing plan is merely
    // edited.
    if (begins <= mall.now())
      refuse('开播时间已过，请重新选择', 'The start time has passed, please choose another')
    if (!ends) refuse('请选择结束时间', 'Please choose an end time')
    if (ends <= begins) refuse('结束时间须晚于开播时间', 'The end must be later than the start')
    return { name, cover, categoryId, begins, ends, goods: [] }
  }

  mall.on('app.liveplay/room/category', (call) => ({
    category: liveCategories.map(({ id, name }) => ({ id, name: call.say(name) })),
  }))

  mall.on('app.liveplay/room/info', (call) => ({
    room: records.card(call, rooms.own(call.user, call.number('room_id'))),
  }))

  mall.on('app.liveplay/room_manage/room_save', (call) => {
    const anchor = anchors.get(call.user)
    // An empty room_id asks for a new room. Otherwise the room must belong to the caller.
    const room = call.text('room_id') ? rooms.own(call.user, call.number('room_id')) : undefined
    if (room && room.state !== 'planned') refuse('只能修改未开播的直播', 'Only a planned live can be changed')
    // Needed for new rooms only: a room that exists may still be changed while it is planned.
    if (!room && !anchor.autoVerify)
      refuse('您的直播需要审核，请在我的空间申请直播', 'Your lives need approval: please apply in your space')
    const plan = readPlan(call)
    // The set drops products sent twice and keeps the order of their first mention.
    plan.goods = [...new Set(call.list('goods_ids').map(Number))]
    // A product that has left the shop may stay if the room already had it. With a shop of {1, 2}
    // and a room with [3], the goods [1, 3] pass and [1, 4] do not.
    if (plan.goods.some((id) => !anchor.shop.has(id) && !room?.goods.includes(id)))
      refuse('有商品不在您的小店中', 'Some of the goods are not in your shop')
    // The plan is written into the same room object, so its id, members and reminders survive.
    if (room) Object.assign(room, plan)
    else rooms.add(anchor.userId, plan)
    call.tell('预约成功', 'Your live is booked')
    return {}
  })

  mall.on('app.liveplay/room_manage/room_submit', (call) => {
    // The form is read before applyForLive runs, so a bad form leaves an earlier application as it
    // was.
    applyForLive(anchors.get(call.user), readPlan(call))
    call.tell('申请已提交，请等待审核', 'Your application is under review')
    return {}
  })
}
