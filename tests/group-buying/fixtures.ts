import type { MallApp } from '@mall/app'
import groupBuying from '@mall/modules/group-buying'
import { LIN } from '@mall/people/seed'

export const CAMERA = 171
export const LEMONS = 172
export const SOCKS = 173
export const BEAR = 174

export const DAY = 24 * 3_600_000

type Shop = Pick<MallApp, 'subjects'>

export const groupsOf = ({ subjects }: Shop) => subjects.use(groupBuying)

/**
 * The ready user's latest group order of these goods. Among the sample orders the camera's group has failed, the
 * bear's is full, the lemons' needs one more, and the socks are unpaid.
 */
export const orderOf = ({ subjects }: Shop, articleId: number, userId = LIN) =>
  subjects.orders
    .ofUser(userId)
    .findLast((order) => order.module === 'pintuan' && order.lines[0]!.article.id === articleId)!

/** A second shopper with a mobile number, passwords, an address and 1,000 yuan. */
export function addFriend({ subjects }: Shop): number {
  const { users, addresses, ledger } = subjects
  const { id } = users.add({ name: 'Mo', mobile: '13500135000' })
  users.passwords.set(id, 'login', 'orbelle88')
  users.passwords.set(id, 'pay', '135790')
  addresses.save({ ...addresses.chosen(LIN, 0)!, id: undefined, userId: id })
  ledger.add(id, 'balance', 100_000, { zh: '充值', en: 'Recharge' })
  return id
}
