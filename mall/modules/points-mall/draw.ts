import type { PrizeType } from '@/records/score-account'
import { sampleOffer } from '../../catalogue/vouchers'
import { Logistics, type Parcel } from '../../commerce/logistics'
import type { Context } from '../../context'
import { refuse, w, type Words } from '../../core/mall'
import { dayText } from '../../core/wire'
import type { Address } from '../../people/addresses'

export const DRAW_PRICE = 20
const DAILY_DRAWS = 20

export interface Sector {
  type: PrizeType
  name: Words
  thing: string
  /** In per cent. */
  chance: number
  points?: number
  /** In yuan. */
  voucher?: { amount: number; limit: number; sellerId: number }
}

const thanks = { type: 'thanks', name: w('谢谢参与', 'No luck'), thing: '😊' } as const

export const sectors: Sector[] = [
  { type: 'goods', name: w('蓝牙耳机', 'Headphones'), thing: '🎧', chance: 2 },
  { type: 'score', name: w('10积分', '10 points'), thing: '🪙', chance: 28, points: 10 },
  {
    type: 'voucher',
    name: w('5元券', '¥5 coupon'),
    thing: '🎟️',
    chance: 12,
    voucher: { amount: 5, limit: 39, sellerId: 12 },
  },
  { ...thanks, chance: 18 },
  { type: 'goods', name: w('毛绒小熊', 'Teddy bear'), thing: '🧸', chance: 6 },
  { type: 'score', name: w('50积分', '50 points'), thing: '💰', chance: 10, points: 50 },
  {
    type: 'voucher',
    name: w('20元券', '¥20 coupon'),
    thing: '🧧',
    chance: 6,
    voucher: { amount: 20, limit: 199, sellerId: 11 },
  },
  { ...thanks, chance: 18 },
]

export interface Prize {
  id: number
  userId: number
  sector: Sector
  at: number
  /** A copy: later changes in the address book do not move the prize. */
  address?: Address
  parcel?: Parcel
}

function byChance(): Sector {
  let left = Math.random() * 100
  return sectors.find(({ chance }) => (left -= chance) < 0) ?? sectors.at(-1)!
}

/** The lucky draw, and what was won in it. */
export class Draw {
  readonly prizes = new Map<number, Prize>()
  /** What the next draw wins, in place of chance. */
  next: Sector | undefined

  constructor(private context: Context) {}

  /** The newest first. */
  prizesOf(userId: number): Prize[] {
    return [...this.prizes.values()].filter((prize) => prize.userId === userId).reverse()
  }

  /** Refuses a user who may not draw now. */
  verify(userId: number): void {
    const { mall, ledger } = this.context
    const today = this.prizesOf(userId).filter(({ at }) => dayText(at) === dayText(mall.now()))
    if (today.length >= DAILY_DRAWS)
      refuse('今日抽奖次数已用完，明天再来吧', 'You have used today’s draws. Come back tomorrow')
    ledger.check(userId, 'points', DRAW_PRICE)
  }

  spin(userId: number): Prize {
    this.verify(userId)
    const sector = this.next ?? byChance()
    this.next = undefined
    return this.win(userId, sector)
  }

  /** Takes the price, and gives points and vouchers at once. */
  win(userId: number, sector: Sector, at = this.context.mall.now()): Prize {
    const { mall, ledger, vouchers } = this.context
    ledger.add(userId, 'points', -DRAW_PRICE, w('积分抽奖', 'Lucky draw'), at)
    if (sector.points) ledger.add(userId, 'points', sector.points, w('抽奖奖励', 'Won in the lucky draw'), at)
    if (sector.voucher) {
      const { amount, limit, sellerId } = sector.voucher
      const name = w('抽奖优惠券', 'Lucky draw coupon')
      vouchers.give(userId, sampleOffer(at, mall.nextId(), name, amount, limit, { sellerId, begins: at }))
    }
    const prize = { id: mall.nextId(), userId, sector, at }
    this.prizes.set(prize.id, prize)
    return prize
  }

  ship(id: number): void {
    const prize = this.prizes.get(id)
    if (!prize?.address || prize.parcel) refuse('该奖品不能发货', 'This prize cannot be shipped')
    prize.parcel = new Logistics(this.context.mall).send([])
  }
}
