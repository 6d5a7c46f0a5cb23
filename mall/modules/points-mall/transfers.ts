/*
 * Lets users give points to stores, with routes for the app and a panel for the office. A transfer
 * takes the points from the giver's ledger and is then kept in a list, from which both the daily
 * allowance and the history of stores are worked out, so there is no separate counter to keep in
 * step. The send method checks nothing itself: a caller has to look at the obstacle and the
 * allowance first, as the transfer route does. The office switch takes effect on the next request,
 * because the obstacle is worked out anew for every call.
 */
import { html } from 'hono/html'
import type { TransferStore } from '@/records/score-account'
import type { Context } from '../../context'
import { type Call, refuse, w, type Words } from '../../core/mall'
import { button } from '../../core/office'
import { dayText, paged, picture, timeText } from '../../core/wire'
import { pointsText } from '../../people/ledger'
import { cityOf } from '../../places/regions'
import { addStoreCodes } from '../../places/store-codes'
import { type Store, storeFront } from '../../places/stores'

const DAILY_LIMIT = 1000
const SHOWN = 10

interface Transfer {
  userId: number
  store: Store
  points: number
  at: number
}

/** Points that users give to stores. */
export class Transfers {
  /** The oldest first. */
  readonly all: Transfer[] = []
  /**
   * Only the office button changes this. While it is false, no store can receive points, but the
   * history can still be read.
   */
  isOn = true

  constructor(private context: Context) {}

  /** With the seller's name before it. */
  nameOf({ sellerId, name }: Store): Words {
    // A store whose seller is not in the catalogue goes by its own name alone.
    const seller = this.context.catalogue.seller(sellerId)?.name
    return seller ? w(`${seller.zh} ${name.zh}`, `${seller.en} ${name.en}`) : name
  }

  /** Why a store cannot receive points now. */
  obstacle(store: Store): Words | undefined {
    // The general switch comes before the store's own state, so a closed store also gives this
    // reason while transfers are off.
    if (!this.isOn) return w('积分转账功能已关闭', 'Sending points is switched off')
    if (store.closed) return w('该门店已停业，无法接收积分', 'This store has closed and takes no points')
    return undefined
  }

  leftToday(userId: number): number {
    // The allowance follows the calendar day, not the last 24 hours. After gifts of 300 and 250 on
    // one day, 1000 - 300 - 250 = 450 are left, and the next day starts at 1000 again.
    const today = dayText(this.context.mall.now())
    const sent = this.all.filter((one) => one.userId === userId && dayText(one.at) === today)
    return sent.reduce((left, { points }) => left - points, DAILY_LIMIT)
  }

  send(userId: number, store: Store, points: number, at = this.context.mall.now()): void {
    const { zh, en } = this.nameOf(store)
    // The ledger comes first: if it throws, no transfer is recorded and the allowance stays as it
    // was. Both entries carry the same time.
    this.context.ledger.add(userId, 'points', -points, w(`转账给${zh}`, `Sent to ${en}`), at)
    this.all.push({ userId, store, points, at })
  }

  /** The stores that a user has given points to, the latest first. */
  storesOf(userId: number): Store[] {
    const own = this.all.filter((one) => one.userId === userId)
    // The reversed list puts the latest gift first, and a Set keeps the first place of each store.
    // Gifts to A, B and then A again give A, B. The reversal works on the new array from map, so
    // the shared list keeps its order.
    return [...new Set(own.map(({ store }) => store).reverse())]
  }
}

/** A time that is not set is stored as midnight. */
function businessTime({ opens, closes }: Store): string {
  // Only the closing time is rewritten, so a store with neither time set reads 00:00 ~ 24:00, a
  // whole day.
  return `${opens} ~ ${closes.replace('00:00', '24:00')}`
}

export function transferRoutes(
  { mall, stores, settings, codes, users }: Context,
  transfers: Transfers,
): void {
  const storeOf = (call: Call<'store_id'>) =>
    stores.all.get(call.number('store_id')) ?? refuse('门店不存在', 'This store does not exist')

  // For calls that need a store able to take points. Refusing ends the call, so code after it can
  // rely on the store.
  function receiver(call: Call): Store {
    const store = storeOf(call)
    const obstacle = transfers.obstacle(store)
    return obstacle ? refuse(obstacle.zh, obstacle.en) : store
  }

  const record = (call: Call, store: Store): TransferStore => ({
    id: store.id,
    name: call.say(transfers.nameOf(store)),
    image: [picture(call, storeFront(store))],
    business_time: businessTime(store),
    area_config: { city_id: cityOf(store.regionId), region_id: store.regionId },
    address: call.say(store.street),
    tel: store.phone,
  })

  mall.on('app.module/module/is_installed', (call) => ({
    data: settings.appModules.includes(call.text('module')) ? 1 : 0,
  }))

  mall.on('app.score_transfer/score_transfer/score_status', () => ({ data: transfers.isOn ? 1 : 0 }))

  // A store that cannot receive points still gets an answer here, with allow at 0 and the reason,
  // so the page can show both. Only an unknown store is refused.
  mall.on('app.score_transfer/score_transfer/store_info', (call) => {
    const store = storeOf(call)
    const obstacle = transfers.obstacle(store)
    const name = call.say(transfers.nameOf(store))
    return { data: { name, allow: obstacle ? 0 : 1, allow_string: obstacle ? call.say(obstacle) : '' } }
  })

  // The empty answer means yes. A no is the refusal thrown by the receiver check.
  mall.on('app.score_transfer/score_transfer/allow_transfer', (call) => {
    receiver(call)
    return {}
  })

  mall.on('app.score_transfer/score_transfer/transfer', (call) => {
    const [userId, store] = [call.user, receiver(call)]
    // Allows 1 to 999999999 without sign, decimals or leading zeros. This also keeps out negative
    // amounts, which would add points to the sender.
    if (!/^[1-9]\d{0,8}$/.test(call.text('num'))) refuse('积分应为整数', 'Points must be a whole number')
    const [points, left] = [call.number('num'), transfers.leftToday(userId)]
    if (points > left) {
      refuse(
        `每日最多转账 ${DAILY_LIMIT} 积分，今日还可转 ${left}`,
        `You can send ${DAILY_LIMIT} points a day: ${left} left for today`,
      )
    }
    // Comes after the checks on store and amount, so a request refused by those never reaches the
    // code, and before anything is written.
    codes.use(users.mobileOf(userId), 'score_transfer', call.text('verifycode'))
    transfers.send(userId, store, points)
    call.tell('转账成功', 'Your points have been sent')
    return {}
  })

  mall.on('app.score_transfer/score_transfer/transfered_history', (call) => {
    const keyword = call.text('keyword').toLowerCase()
    const rows = transfers.storesOf(call.user).map((store) => record(call, store))
    // The search looks at the name in the language of the call and runs before paging, so the
    // pages count matches only. An empty keyword matches every store.
    const found = rows.filter(({ name }) => name.toLowerCase().includes(keyword))
    return { data: paged(found, call.page()) }
  })
}

export function transferOffice(context: Context, transfers: Transfers): void {
  const row = ({ userId, store, points, at }: Transfer) =>
    html`<div class="row">
      <div>
        <b>${transfers.nameOf(store).en}</b> received ${pointsText(points)}<br />
        <small>${context.users.get(userId).name} · ${timeText(at).slice(5, 16)}</small>
      </div>
    </div>`

  addStoreCodes(context, {
    title: 'Points codes',
    folder: 'points-codes',
    // The store id in the path tells the transfer page who receives the points.
    page: ({ id }) => `/score/pages/score_account/transfer/transfer?store_id=${id}`,
  })
  context.office.add({
    title: 'Points sent',
    // Takes the last ten and shows the newest first. The slice is a copy, so reversing it leaves
    // the stored order alone.
    render: () =>
      html`${button('switch-transfers', transfers.isOn ? 'Switch transfers off' : 'Switch transfers on', {}, 'quiet')}
      ${transfers.all.slice(-SHOWN).reverse().map(row)}`,
    actions: { 'switch-transfers': () => void (transfers.isOn = !transfers.isOn) },
  })
}
