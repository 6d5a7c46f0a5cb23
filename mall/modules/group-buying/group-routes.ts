/*
 * Turns the groups kept by Groups into records for the pages: the detail of one group, the open
 * groups of some goods and the latest openings. Groups does the work on places, expiry and states.
 * Reading can still change things, because asking for open groups lets strangers open new ones.
 */
import type { GroupDetail, GroupUser, PtGroupMember } from '@/records/group-buying'
import { goodsCard } from '../../catalogue/goods-records'
import { goodsOf } from '../../catalogue/goods-routes'
import type { Order } from '../../commerce/order'
import type { Context } from '../../context'
import { type Call, refuse, w, type Words } from '../../core/mall'
import { picture, timeText } from '../../core/wire'
import { type Group, type Groups, type Member, placesLeft } from './groups'

const SHOWN = 10

/**
 * The keys must cover every state of Group, as the detail looks its status up here.
 */
const statusCodes = { forming: 0, succeeded: 1, failed: 2 }

const user = (call: Call, { name, avatar }: Pick<Member, 'name' | 'avatar'>): GroupUser => ({
  username: call.say(name),
  avatar: picture(call, avatar),
})

/**
 * The member at index 0 is the head, so the order of group.members must be kept.
 */
const members = (call: Call, group: Group): PtGroupMember[] =>
  group.members.map((member, i) => ({
    is_pt_head: i ? 0 : 1,
    user: user(call, member),
    created_at: timeText(member.joinedAt),
  }))

export const avatars = (call: Call, group: Group): string[] =>
  group.members.map(({ avatar }) => picture(call, avatar || '/app/static/account/avatar_default.jpeg'))

/**
 * Rounds up, so a group with 1,500 ms left shows 2 seconds and does not reach 0 while it still
 * runs. Ended groups give 0.
 */
const secondsLeft = (call: Call, { state, endsAt }: Group): number =>
  state === 'forming' ? Math.ceil((endsAt - call.mall.now()) / 1000) : 0

/**
 * Whole units, rounded down: 125 minutes reads "2 h ago", 59 seconds "Just now".
 */
function ago(ms: number): Words {
  const minutes = Math.floor(ms / 60_000)
  const hours = Math.floor(minutes / 60)
  if (hours) return w(`${hours}小时前`, `${hours} h ago`)
  return minutes ? w(`${minutes}分钟前`, `${minutes} min ago`) : w('刚刚', 'Just now')
}

export function groupRoutes({ mall, catalogue, orders }: Context, groups: Groups): void {
  function detail(call: Call, order?: Order): GroupDetail {
    // An unpaid order may already be assigned to a group but holds no place in it, so it is
    // refused just like an unknown one.
    const group = order?.paidAt ? groups.of(order) : undefined
    if (!group) refuse('拼单不存在', 'This group does not exist')
    const { article } = group
    return {
      group_info: {
        id: group.id,
        goods_id: article.id,
        status: statusCodes[group.state],
        remain_people: placesLeft(group),
        remain_time: secondsLeft(call, group),
        success_num: group.size,
        pt_group_list: members(call, group),
      },
      avatars: avatars(call, group),
      goods_info: {
        ...goodsCard(call, catalogue, article),
        seller_id: article.sellerId,
        comment_list: article.reviews
          .flatMap((review) =>
            review.user ? { user: user(call, review.user), comment_memo: call.say(review.text) } : [],
          )
          .slice(0, 5),
      },
    }
  }

  mall.on('app.pt_order/pt_group/pt_detail', (call) =>
    detail(call, orders.own(call.user, call.number('pt_order_id'))),
  )

  // For anybody who has the link: it tells of the group and its goods, and nothing of the order.
  mall.on('app.pt_order/pt_share/pt_detail', (call) =>
    detail(call, orders.all.get(call.number('pt_order_id'))),
  )

  mall.on('app.pt_goods/pt_goods/pt_group', (call) => {
    const article = goodsOf(call, catalogue, 'goods_id')
    // Checking the source first matters: openFor would otherwise open stranger groups for goods
    // that are not sold by group.
    const open = article.source === 'pintuan' ? groups.openFor(article) : []
    // openFor puts the fullest groups first, so the cut keeps those closest to success.
    const data = open.slice(0, SHOWN).map((group) => ({
      id: group.id,
      user: user(call, group.members[0]!),
      success_num: group.size,
      join_user_num: group.members.length,
      end_timestamp: secondsLeft(call, group),
      pt_group_list: members(call, group),
    }))
    // The total counts all open groups, not just the ones sent.
    return { pt_group: { total: open.length, data } }
  })

  mall.on('app.pt_order/pt_group/lastest_pt_info', (call) => {
    // Goes through all group goods, topping each up with strangers' groups where needed, then
    // takes the head of each group. Sorting by joinedAt puts the newest openings first, before the
    // cut.
    const heads = [...catalogue.articles.values()]
      .flatMap((article) => (article.source === 'pintuan' ? groups.openFor(article) : []))
      .map((group) => group.members[0]!)
      .sort((a, b) => b.joinedAt - a.joinedAt)
    const data = heads
      .slice(0, SHOWN)
      .map((head) => ({ ...user(call, head), time_interval: call.say(ago(mall.now() - head.joinedAt)) }))
    return { data: { data } }
  })
}
