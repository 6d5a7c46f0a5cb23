import type { Article } from '../../catalogue/catalogue'
import { type Mall, refuse } from '../../core/mall'
import { HOUR } from '../../core/time'

export type SaleKind = 'seckill' | 'flash_sale'

/** The running, just ended or next sale of some goods. Times are in ms. */
export interface Sale {
  stage: 'upcoming' | 'selling' | 'ended'
  start: number
  end: number
}

/** In hours: a sale runs, shows as ended, and is then announced again until its cycle is over. */
const cycles: Record<SaleKind, { selling: number; ended: number; whole: number }> = {
  seckill: { selling: 2, ended: 2, whole: 8 },
  flash_sale: { selling: 48, ended: 6, whole: 72 },
}

/** When goods are on sale. Sales repeat, so that some run, some are to come and some have ended at any hour. */
export class Schedule {
  private readonly opening: number
  private firstStarts = new Map<number, number>()

  constructor(private mall: Mall) {
    this.opening = new Date(mall.now()).setMinutes(0, 0, 0)
  }

  /** `hours` count from the full hour in which the mall opened. */
  add(articleId: number, hours: number): void {
    this.firstStarts.set(articleId, this.opening + hours * HOUR)
  }

  saleOf({ id, source }: Article): Sale {
    if (source !== 'seckill' && source !== 'flash_sale')
      refuse('该商品未参加活动', 'This product is not in a sale')
    return this.sale(source, this.firstStarts.get(id) ?? this.opening)
  }

  /** Until the sale starts or ends; 0 once it has ended. */
  secondsLeft({ stage, start, end }: Sale): number {
    if (stage === 'ended') return 0
    return Math.ceil(((stage === 'selling' ? end : start) - this.mall.now()) / 1000)
  }

  /** Until the running seckill session ends and the next one starts. */
  sessionSecondsLeft(): number {
    const session = cycles.seckill.selling * HOUR
    return Math.ceil((session - ((this.mall.now() - this.opening) % session)) / 1000)
  }

  private sale(kind: SaleKind, firstStart: number): Sale {
    const { selling, ended, whole } = cycles[kind]
    const now = this.mall.now()
    const latest = firstStart + Math.floor((now - firstStart) / (whole * HOUR)) * whole * HOUR
    const hours = (now - latest) / HOUR
    const stage = hours < selling ? 'selling' : hours < selling + ended ? 'ended' : 'upcoming'
    const start = stage === 'upcoming' ? latest + whole * HOUR : latest
    return { stage, start, end: start + selling * HOUR }
  }
}
