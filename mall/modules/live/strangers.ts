import { html } from 'hono/html'
import type { Context } from '../../context'
import { w } from '../../core/mall'
import { button } from '../../core/office'
import type { Live } from './model'
import type { Room } from './rooms'
import { STRANGERS } from './sample-rooms'

const STEP_MS = 1300

const remarks = [
  w('来了来了', 'Here I am!'),
  w('主播好', 'Hello everyone'),
  w('看起来真不错', 'That looks really good'),
  w('今天下单什么时候发货？', 'If I order today, when does it ship?'),
  w('上次买过，家里人都喜欢', 'Bought it last time, my family loves it'),
  w('能拿近一点看看吗', 'Could you hold it closer?'),
  w('包邮吗？', 'Is shipping free?'),
  w('已下单，坐等收货', 'Ordered. Now I wait'),
  w('讲得很清楚 👍', 'Very well explained 👍'),
  w('第二件再讲一下吧', 'Please show the second one again'),
  w('送人合适吗', 'Would it make a good gift?'),
  w('关注了，下次开播记得叫我', 'Followed. See you next time'),
]

const replies = [
  w('欢迎新来的朋友，有问题直接问', 'Welcome, everyone. Ask me anything'),
  w('今天下单，明天发货', 'Order today and it ships tomorrow'),
  w('点左下角的袋子，能看到本场全部商品', 'Tap the bag below to see all of today’s products'),
]

/** What happens in a crowded room, over and over. */
const script = [
  'chat',
  'push',
  'chat',
  'like',
  'enter',
  'reply',
  'chat',
  'buy',
  'like',
  'chat',
  'enter',
  'chat',
  'like',
] as const

/** Strangers enter, chat, like and buy in crowded rooms. Their timer runs only while somebody listens. */
export function installStrangers({ users, office }: Context, { hub, rooms }: Live): void {
  const steps = new WeakMap<Room, number>()
  let timer: ReturnType<typeof setInterval> | undefined

  const heard = () =>
    [...rooms.all.values()].filter(
      (room) => room.crowded && room.state === 'live' && hub.listeners(room.id).length,
    )

  function act(room: Room): void {
    const step = steps.get(room) ?? 0
    steps.set(room, step + 1)
    const turn = <T>(all: readonly T[], at: number) => all[at % all.length]!
    const round = Math.floor(step / script.length)
    const userId = turn(STRANGERS, room.id + step * 5)
    const goods = turn(rooms.goodsOf(room), Math.floor(round / 2))
    // A real anchor speaks and pushes goods for themselves.
    const isUnattended = !hub.listeners(room.id).includes(room.anchorId)
    if (rooms.isRemoved(room, userId)) return
    switch (turn(script, step)) {
      case 'enter':
        return rooms.enter(room, userId)
      case 'like':
        return rooms.like(room, userId)
      case 'buy':
        return goods && rooms.bought(room, userId, goods, 1)
      case 'push':
        return goods && isUnattended ? rooms.pushGoods(room, goods.id) : undefined
      case 'reply':
        return isUnattended ? hub.say(room.id, room.anchorId, '', turn(replies, round)) : undefined
      case 'chat':
        rooms.member(room, userId)
        if (rooms.maySpeak(room, userId))
          hub.say(room.id, userId, users.get(userId).name, turn(remarks, step * 7 + round * 3))
    }
  }

  function wake(): void {
    if (heard().length) {
      timer ??= setInterval(() => {
        heard().forEach(act)
        wake()
      }, STEP_MS)
    } else {
      clearInterval(timer)
      timer = undefined
    }
  }
  hub.afterChange.push(wake)

  office.add({
    title: 'Live chat',
    render: () => html`
      ${rooms
        .listed()
        .filter(({ state }) => state === 'live')
        .map(
          (room) =>
            html`<div class="row" id="chat-${room.id}">
              <span>${room.name.en}<br /><small>${hub.listeners(room.id).length} listening</small></span>
              ${button('live-crowd', room.crowded ? 'Strangers go quiet' : 'Strangers come', { id: `chat-${room.id}`, room: room.id }, 'quiet')}
            </div>`,
        )}
      ${button('live-disconnect', 'Break all chat connections', {}, 'quiet')}
    `,
    actions: {
      'live-crowd'(form) {
        const room = rooms.get(Number(form.room))
        room.crowded = !room.crowded
        wake()
      },
      'live-disconnect': () => hub.disconnectAll(),
    },
  })
}
