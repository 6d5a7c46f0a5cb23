import type { RechargeOrder } from '@/records/score-account'
import { timeLeft } from '../../commerce/order-records'
import type { Context } from '../../context'
import { type Call, randomText, refuse, w, type Words } from '../../core/mall'
import { dayText, paged, picture, timeText } from '../../core/wire'
import { facePicture } from '../../media/pictures'

const PAY_MS = 15 * 60_000
const MOST_POINTS = 100_000
/** Coins are counted in these fractions of one. */
const FRACTIONS = 100_000

export const WALLET_PAGE = '/play/wallet'

interface Coin {
  type: string
  unit: string
  name: Words
  /** The fractions that one point costs. */
  rate: number
  icon: string
}

export const coins: Coin[] = [
  { type: 'shell', unit: 'SHL', name: w('贝壳币', 'Shell coin'), rate: 5000, icon: facePicture('🐚', 2) },
  { type: 'star', unit: 'STR', name: w('星光币', 'Star coin'), rate: 125, icon: facePicture('⭐', 1) },
  { type: 'gem', unit: 'GEM', name: w('宝石币', 'Gem coin'), rate: 3, icon: facePicture('💎', 3) },
]

export interface Recharge {
  id: number
  sn: string
  /** Names the payment in the wallet, which has no session of the mall's. */
  key: string
  userId: number
  points: number
  coin: Coin
  state: 'unpaid' | 'paid' | 'closed'
  at: number
  paidAt: number
}

const states = {
  unpaid: { status: 0, name: w('待付款', 'Unpaid') },
  paid: { status: 1, name: w('已支付', 'Paid') },
  closed: { status: 2, name: w('已关闭', 'Closed') },
}

export const costOf = ({ points, coin }: Pick<Recharge, 'points' | 'coin'>): string =>
  String((points * coin.rate) / FRACTIONS)

/** Orders for points, paid with a coin in an outside wallet. */
export class Recharges {
  readonly all = new Map<number, Recharge>()

  constructor(private context: Context) {
    context.mall.beforeEach(() => {
      for (const order of this.all.values()) {
        if (order.state === 'unpaid' && order.at + PAY_MS <= context.mall.now()) this.close(order)
      }
    })
  }

  open(userId: number, points: number, coin: Coin, at = this.context.mall.now()): Recharge {
    const id = this.context.mall.nextId()
    const sn = `PR${dayText(at).replaceAll('-', '')}${id}`
    const order: Recharge = {
      id,
      sn,
      key: randomText(),
      userId,
      points,
      coin,
      state: 'unpaid',
      at,
      paidAt: 0,
    }
    this.all.set(id, order)
    return order
  }

  /** Does nothing once the order is paid or closed. */
  pay(order: Recharge, at = this.context.mall.now()): void {
    if (order.state !== 'unpaid') return
    this.context.ledger.add(order.userId, 'points', order.points, w('积分充值', 'Points recharge'), at)
    order.state = 'paid'
    order.paidAt = at
  }

  close(order: Recharge): void {
    if (order.state === 'unpaid') order.state = 'closed'
  }
}

function orderRecord(call: Call, order: Recharge): RechargeOrder {
  const { status, name } = states[order.state]
  const isUnpaid = order.state === 'unpaid'
  return {
    id: order.id,
    order_sn: order.sn,
    created_at: timeText(order.at),
    score: order.points,
    amount: costOf(order),
    coin_unit: order.coin.unit,
    status,
    statu_str: call.say(name),
    status_name: call.say(name),
    status_tip: isUnpaid ? call.say(w('请在钱包APP中完成支付', 'Please pay in your wallet app')) : '',
    pay_end_time: timeLeft(isUnpaid ? order.at + PAY_MS - call.mall.now() : 0),
    paid_time: order.paidAt ? timeText(order.paidAt) : '',
    wallets_openUrl: `${call.origin}${WALLET_PAGE}?key=${order.key}&lang=${call.locale}`,
  }
}

export function rechargeRoutes({ mall }: Context, recharges: Recharges): void {
  const download = (call: Call) => ({
    wallets_download_url: `${call.origin}${WALLET_PAGE}?lang=${call.locale}`,
  })

  function own(call: Call<'id'>): Recharge {
    const [userId, order] = [call.user, recharges.all.get(call.number('id'))]
    return order?.userId === userId ? order : refuse('订单不存在', 'This order does not exist')
  }

  mall.on('app.score_recharge/score_recharge/conf_info', (call) => ({
    data: {
      payment_list: coins.map((coin) => ({
        coin_type: coin.type,
        coin_unit: coin.unit,
        rate: costOf({ points: 1, coin }),
        name: call.say(coin.name),
        icon: picture(call, coin.icon),
      })),
    },
  }))

  mall.on('app.score_recharge/score_recharge/create_order', (call) => {
    const [userId, points] = [call.user, call.number('score')]
    if (!Number.isInteger(points) || points < 1) refuse('积分应为整数', 'Points must be a whole number')
    if (points > MOST_POINTS)
      refuse(`单次最多充值 ${MOST_POINTS} 积分`, `You can buy at most ${MOST_POINTS} points at a time`)
    const coin =
      coins.find(({ type }) => type === call.text('coin_type')) ??
      refuse('请选择支付币种', 'Please choose a coin')
    if (call.number('amount') !== Number(costOf({ points, coin })))
      refuse('汇率已变动，请重新下单', 'The rate has changed, please order again')
    return { id: recharges.open(userId, points, coin).id }
  })

  mall.on('app.score_recharge/score_recharge/order_list', (call) => {
    const { user } = call
    const orders = [...recharges.all.values()].filter(({ userId }) => userId === user).reverse()
    const rows = orders.map((order) => orderRecord(call, order))
    return { data: { ...paged(rows, call.page()), ...download(call) } }
  })

  mall.on('app.score_recharge/score_recharge/order_detail', (call) => ({
    data: { ...orderRecord(call, own(call)), ...download(call) },
  }))

  mall.on('app.score_recharge/score_recharge/check_order', (call) => ({
    data: { status: states[own(call).state].status },
  }))

  mall.on('app.score_recharge/score_recharge/order_cancel', (call) => {
    const order = own(call)
    if (order.state !== 'unpaid') refuse('只能取消待付款的订单', 'Only an unpaid order can be cancelled')
    recharges.close(order)
    call.tell('订单已取消', 'The order has been cancelled')
    return {}
  })

  mall.on('app.score_recharge/score_recharge/order_delete', (call) => {
    const order = own(call)
    if (order.state !== 'closed') refuse('只能删除已关闭的订单', 'Only a closed order can be deleted')
    recharges.all.delete(order.id)
    call.tell('订单已删除', 'The order has been deleted')
    return {}
  })
}
