import type { Article } from '../../catalogue/catalogue'
import type { Context } from '../../context'
import { type Call, refuse, type Words } from '../../core/mall'
import { filmPath } from '../../media/films'
import type { Promoters } from '../referral/promoters'

/** The position of a state is its code on the wire. */
export const APPLICATION_STATES = ['waiting', 'approved', 'refused', 'frozen'] as const

export interface ApplicationForm {
  realName: string
  idCard: string
  /** Photos of the ID card. */
  front: string
  back: string
}

/** What an anchor fills in to plan a live. Times are in ms. */
export interface RoomPlan {
  name: Words
  cover: string
  categoryId: number
  begins: number
  ends: number
  goods: number[]
}

/** A user who has applied to be an anchor. `state` alone tells whether they are one. */
export interface Anchor {
  userId: number
  state: (typeof APPLICATION_STATES)[number]
  form: ApplicationForm
  /** Why the application was refused or the anchor frozen. */
  memo?: Words
  /** The signature below the name. */
  description: Words
  /** May start a live without applying for it. */
  autoVerify: boolean
  /** The live that was applied for, until it is approved and becomes a room. */
  liveApplication?: { plan: RoomPlan; refused: boolean }
  /** Shown in place of a recording of their lives. */
  film: string
  /** Goods ids, in the order in which they were added. */
  shop: Set<number>
  /** User ids. Managers are admins in all of the anchor's rooms; the blacklist keeps users out of all. */
  fans: Set<number>
  managers: Set<number>
  blacklist: Set<number>
}

export class Anchors {
  readonly all = new Map<number, Anchor>()

  constructor(
    private context: Pick<Context, 'catalogue'>,
    private promoters: Promoters,
  ) {}

  /** Files an application, or renews one that was refused. */
  apply(userId: number, form: ApplicationForm, description: Words): Anchor {
    const before = this.all.get(userId)
    if (before && before.state !== 'refused') refuse('您已提交认证,无需重复提交', 'You have already applied')
    const anchor: Anchor = {
      userId,
      state: 'waiting',
      form,
      description,
      autoVerify: false,
      film: filmPath('studio'),
      shop: new Set(),
      fans: new Set(),
      managers: new Set(),
      blacklist: new Set(),
    }
    this.all.set(userId, anchor)
    return anchor
  }

  /** An approved anchor is also a promoter, and so earns on the referral goods that a live sells. */
  review(userId: number, state: Exclude<Anchor['state'], 'waiting'>, memo?: Words): Anchor {
    const anchor = this.all.get(userId) ?? refuse('申请不存在', 'There is no such application')
    Object.assign(anchor, { state, memo })
    if (state === 'approved' && !this.promoters.known(userId)) this.promoters.add(userId)
    return anchor
  }

  /** The user as an anchor, if they are an approved one. */
  known(userId: number): Anchor | undefined {
    const anchor = this.all.get(userId)
    return anchor?.state === 'approved' ? anchor : undefined
  }

  /** Refuses a user who is not an approved anchor. */
  get(userId: number): Anchor {
    return this.known(userId) ?? refuse('该用户还不是主播', 'This user is not an anchor')
  }

  /** The anchor whom a request names, or else the caller. */
  named(call: Call<'user_id'>): Anchor {
    const userId = call.number('user_id')
    if (!userId) return this.get(call.user)
    return this.known(userId) ?? refuse('主播不存在', 'There is no such anchor')
  }

  followedBy(userId: number): Anchor[] {
    return [...this.all.values()].filter(({ state, fans }) => state === 'approved' && fans.has(userId))
  }

  /** A blocked user is neither fan nor manager any longer. */
  block(anchor: Anchor, userId: number): void {
    anchor.blacklist.add(userId)
    anchor.fans.delete(userId)
    anchor.managers.delete(userId)
  }

  /** All that an anchor may put into a shop: referral goods and the sellers' ordinary ones. */
  market(): Article[] {
    const all = [...this.context.catalogue.articles.values()]
    return all.filter(({ source }) => source === 'prorate' || source === 'shop')
  }

  /** The latest first. */
  shopOf(anchor: Anchor): Article[] {
    return [...anchor.shop].reverse().flatMap((id) => this.context.catalogue.article(id) ?? [])
  }
}
