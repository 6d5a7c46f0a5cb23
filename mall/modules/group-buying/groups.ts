import type { Article } from '../../catalogue/catalogue'
import { people } from '../../catalogue/sample-goods'
import type { Order } from '../../commerce/order'
import type { Context } from '../../context'
import { refuse, w, type Words } from '../../core/mall'
import { MINUTE } from '../../core/time'

const OPEN_MS = 24 * 60 * MINUTE

/** By goods id; two people make a group of any other goods. */
const sizes: Record<number, number> = { 172: 3, 173: 5 }

export const groupSize = (article: Article): number => sizes[article.id] ?? 2

export interface Member {
  name: Words
  avatar: string
  joinedAt: number
  /** Strangers, whom the mall plays, have none. */
  order?: Order
}

export interface Group {
  id: number
  article: Article
  size: number
  /** The first one opened the group. */
  members: Member[]
  endsAt: number
  state: 'forming' | 'succeeded' | 'failed'
  /** The orders made for it. An unpaid one holds no place. */
  orders: Order[]
}

export const placesLeft = (group: Group): number => group.size - group.members.length

/** Groups open with a paid order, and end when they are full or their time is up. */
export class Groups {
  readonly all = new Map<number, Group>()
  readonly forming = new Set<Group>()
  private byOrder = new Map<Order, Group>()
  private strangers = 0

  constructor(private context: Context) {
    context.mall.beforeEach(() => {
      for (const group of this.forming) if (group.endsAt <= context.mall.now()) this.fail(group)
    })
  }

  get(id: number): Group {
    return this.all.get(id) ?? refuse('拼单不存在', 'This group does not exist')
  }

  /** The group that an order has joined, or will join when it is paid. */
  of(order: Order): Group | undefined {
    return this.byOrder.get(order)
  }

  /** The forming groups of some goods, the fullest first. Strangers open new ones, so that there are always some. */
  openFor(article: Article): Group[] {
    const open = [...this.forming].filter((group) => group.article === article)
    const wanted = 2 + (article.id % 3)
    for (let n = open.filter(({ members }) => !members[0]!.order).length; n < wanted; n++) {
      const head = this.stranger(this.context.mall.now() - (7 + (article.id % 53) + n * 173) * MINUTE)
      const group = this.open(article, head)
      for (let more = n % (group.size - 1); more > 0; more--) this.addStranger(group)
      open.push(group)
    }
    return open.sort((a, b) => placesLeft(a) - placesLeft(b) || a.endsAt - b.endsAt)
  }

  /** Refuses unless the user can take a place in the group with these goods. */
  checkPlace(group: Group, userId: number, article: Article): void {
    if (group.article !== article) refuse('拼单与商品不符', 'This group is for other goods')
    const own = group.orders.find((order) => order.userId === userId && order.state !== 'cancelled')
    if (own?.paidAt) refuse('您已参与该拼单', 'You are already in this group')
    this.checkForming(group)
    if (own) refuse('您在该拼单中有待付款的订单', 'You already have an unpaid order for this group')
  }

  /** Notes which group a new order is for. */
  assign(order: Order, group: Group): void {
    this.byOrder.set(order, group)
    group.orders.push(order)
  }

  /** A paid order takes its place, or opens a new group. */
  join(order: Order): void {
    const { name, avatar } = this.context.users.get(order.userId)
    const member = { name: w(name, name), avatar, joinedAt: order.paidAt, order }
    const group = this.of(order)
    if (group) this.add(group, member)
    else this.assign(order, this.open(order.lines[0]!.article, member))
  }

  addStranger(group: Group): void {
    this.checkForming(group)
    let member: Member
    do member = this.stranger(this.context.mall.now())
    while (group.members.length < people.length && group.members.some(({ name }) => name === member.name))
    this.add(group, member)
  }

  /** Ends a group that is not full, and refunds its members. */
  fail(group: Group): void {
    this.checkForming(group)
    this.end(group, 'failed', (order) => this.context.orders.refund(order))
  }

  private checkForming({ state }: Group): void {
    if (state === 'succeeded')
      refuse('该拼单已满，请参与其他拼单或发起新拼单', 'This group is full. Join another or start your own')
    if (state === 'failed')
      refuse(
        '该拼单已结束，请参与其他拼单或发起新拼单',
        'This group has ended. Join another or start your own',
      )
  }

  private open(article: Article, head: Member): Group {
    const group: Group = {
      id: this.context.mall.nextId(),
      article,
      size: groupSize(article),
      members: [head],
      endsAt: head.joinedAt + OPEN_MS,
      state: 'forming',
      orders: [],
    }
    this.all.set(group.id, group)
    this.forming.add(group)
    return group
  }

  private add(group: Group, member: Member): void {
    group.members.push(member)
    if (!placesLeft(group)) this.end(group, 'succeeded', (order) => this.context.orders.grouped(order))
  }

  /** Unpaid orders are cancelled, so that nobody pays for a place that is gone. */
  private end(group: Group, state: Group['state'], settle: (order: Order) => unknown): void {
    for (const order of group.orders) {
      if (order.state === 'grouping') settle(order)
      else if (order.state === 'unpaid') this.context.orders.cancel(order)
    }
    group.state = state
    this.forming.delete(group)
  }

  private stranger(joinedAt: number): Member {
    return { ...people[++this.strangers % people.length]!, joinedAt }
  }
}
