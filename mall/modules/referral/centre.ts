/*
 * Installs the promoter centre: the calls of the app, the office section for applications and the
 * pictures. Two things are shared by all of it: the `promoters` handed in, and one `Applications`
 * object that both the app's calls and the office work on, so that a decision in the office shows
 * in the next call. Accounts and shop register their own routes from here.
 */
import type { PromoterInfo, PromoterLevel } from '@/records/referral'
import type { Context } from '../../context'
import type { Call } from '../../core/mall'
import { yuan } from '../../core/money'
import { dayText, paged, picture } from '../../core/wire'
import { accountRoutes } from './accounts'
import { Applications, applicationsSection } from './applications'
import { centrePictures } from './centre-pictures'
import { BASE_LEVEL, type Level, LEVELS, type Promoter, type Promoters } from './promoters'
import { shopRoutes } from './shop'

/** Installs all that the promoter centre and the pages behind it need. */
export function installCentre(context: Context, promoters: Promoters): void {
  const { mall, users, ledger, office, pictures } = context
  const applications = new Applications(context, promoters)

  function info(call: Call, { userId, name, shopName }: Promoter): PromoterInfo {
    const level = promoters.levelOf(userId)
    const settled = promoters.settledOf(userId)
    // Today is asked for by its day text and the month by the first seven characters of it, as in
    // '2030-04' from '2030-04-09'. Both follow the mall's clock.
    const today = promoters.settledOf(userId, dayText(mall.now()))
    const month = promoters.settledOf(userId, dayText(mall.now()).slice(0, 7))
    const friends = promoters.friendsOf(userId)
    // The second circle of the team. The promoter is left out, as a friend may in turn have the
    // promoter as a friend. Two friends who have three friends between them give 2 subordinates
    // and a team of 5.
    const theirFriends = friends
      .flatMap(({ id }) => promoters.friendsOf(id))
      .filter(({ id }) => id !== userId)
    // Sent under two names below, so it is worked out once.
    const balance = yuan(ledger.amount(userId, 'commission'))
    return {
      avatar: picture(call, users.get(userId).avatar),
      realname: name,
      invite_code: promoters.codeOf(userId),
      level_id: level.id,
      levelName: call.say(level.name),
      balance,
      balance_str: balance,
      stat_total_balance: yuan(settled.amount),
      stat_total_sales: yuan(settled.sales),
      unbalance: yuan(ledger.amount(userId, 'commissionUnsettled')),
      frozen_balance: yuan(ledger.amount(userId, 'commissionFrozen')),
      today_bonus: yuan(today.amount),
      month_bonus: yuan(month.amount),
      today_sales: yuan(today.sales),
      month_sales: yuan(month.sales),
      subordinate_number: friends.length,
      team_number: friends.length + theirFriends.length,
      shop_name: shopName,
    }
  }

  mall.on('app.pr_user/user/info', (call) => {
    const promoter = promoters.known(call.user)
    // Not being a promoter is a normal answer here and not a refusal: the flag is 0 and there is
    // no data.
    return promoter ? { is_prorate_user: 1, data: info(call, promoter) } : { is_prorate_user: 0 }
  })
  mall.on('app.pr_user/user/get_apply_info', (call) => ({ data: applications.record(call) }))
  mall.on('app.pr_user/user/apply', (call) => applications.apply(call))
  mall.on('app.pr_user/user/get_user_level', (call) => ({
    data: LEVELS.map((level) => levelRecord(call, level)),
  }))

  /** Friends who are not promoters have no level: only `all` lists them. */
  mall.on('app.pr_user/user/invite_list', (call) => {
    // Serves both the rows and the totals, so the two cannot disagree. The level arrives as text,
    // hence the comparison of strings; one that fits no level lists nobody.
    const at = (level: string) =>
      promoters
        .friendsOf(call.user)
        .filter(
          ({ id }) => level === 'all' || (promoters.known(id) && String(promoters.levelOf(id).id) === level),
        )
    // The name given on becoming a promoter goes before the account name, which serves for other
    // friends.
    const rows = at(call.text('level_id')).map(({ id, name, avatar, mobile }) => ({
      id,
      avatar: picture(call, avatar),
      realname: promoters.known(id)?.name ?? name,
      stat_total_balance: yuan(promoters.settledOf(id).amount),
      mobile,
    }))
    // Totals are counted only on request, as each level filters the friends anew. The count for
    // `all` can exceed the sum of the others, by the friends who are not promoters.
    const levels = ['all', ...[BASE_LEVEL, ...LEVELS].map(({ id }) => String(id))]
    return {
      data: paged(rows, call.page()),
      total: call.number('total')
        ? Object.fromEntries(levels.map((level) => [level, at(level).length]))
        : undefined,
    }
  })

  accountRoutes(context, promoters)
  shopRoutes(context, promoters)
  office.add(applicationsSection(applications))
  pictures.add(centrePictures)
}

function levelRecord(call: Call, { id, name, sales, percent }: Level): PromoterLevel {
  // `sales` is in cents: 500000 becomes 5000 and is written as '5,000'. The fixed locale gives
  // both languages the same grouping.
  const least = (sales / 100).toLocaleString('en')
  return {
    id,
    name: call.say(name),
    condition: call.say({ zh: `累计已结算销售额满 ¥${least}`, en: `Settled sales of ¥${least} or more` }),
    bonus: [
      {
        zh: `推广订单可得商品金额 ${percent}% 的佣金`,
        en: `Earn ${percent}% on sales under your code`,
      },
      { zh: '买家确认收货后结算，退款则扣回', en: 'Settled on receipt, taken back after a refund' },
    ].map((rule) => call.say(rule)),
  }
}
