/*
 * Adds a second promoter with friends and past commission, and a withdrawal for the ready user.
 */
import type { Context } from '../../context'
import { HOUR } from '../../core/time'
import { facePicture } from '../../media/pictures'
import { LIN } from '../../people/seed'
import wallet from '../wallet'
import { commissionPayout } from './accounts'
import type { Promoters } from './promoters'

const HE = 10089

/** One of the ready user's friends is a promoter too, with friends of his own. */
export function addSampleTeam({ mall, users }: Context, promoters: Promoters): void {
  promoters.add(HE)
  const buyer = users.add({ name: '许清和', avatar: facePicture('👵', 1), inviterId: HE })
  users.add({ name: '沈亦舟', avatar: facePicture('👦', 2), inviterId: HE })
  // The id is drawn without placing an order. The commission counts towards sales and money, but
  // the list of promotion orders skips it.
  const [orderId, at] = [mall.nextId(), mall.now() - 900 * HOUR]
  // 5,264 cents is the base level's 8 percent of 65,800.
  promoters.book({ orderId, promoterId: HE, buyerId: buyer.id, sales: 65_800, amount: 5_264 }, at)
  promoters.settle(orderId, at)
}

/** Needs the commission of the sample orders. */
export function addSampleWithdrawal(context: Context): void {
  const { withdrawals } = context.use(wallet)
  const card = {
    id: 0,
    userId: LIN,
    holder: '林小满',
    bank: '招商银行',
    number: '6214830100008820',
    isDefault: true,
  }
  // Filed as of 200 hours ago, after the two oldest sample orders were settled, 560 and 320 hours
  // ago. The amount is 3,000 cents.
  withdrawals.approve(withdrawals.file(card, commissionPayout(3_000), context.mall.now() - 200 * HOUR).id)
}
