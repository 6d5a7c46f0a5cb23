/*
 * Answers the app's requests for account logs and earnings, all of them read from the ledger. A
 * route picks the rows of one account, and logPage cuts out the requested page and words it.
 * Totals cover all the chosen rows, not just the page shown. Earnings pass through a time filter
 * first, which the log of earnings and the profit summary share. Nothing here writes to the
 * ledger.
 */
import type { AccountLogRow } from '@/records/wallet'
import type { Context } from '../../context'
import { type Call, w } from '../../core/mall'
import { yuan } from '../../core/money'
import { paged, picture, timeText } from '../../core/wire'
import type { LedgerRow } from '../../people/ledger'

const ROWS_PER_PAGE = 20

/**
 * Keep these in rising order of points: the number reached is the user's level, and the last one
 * reached gives its name.
 */
const levels = [
  { name: w('青铜', 'Bronze'), point: 50 },
  { name: w('白银', 'Silver'), point: 200 },
  { name: w('黄金', 'Gold'), point: 500 },
  { name: w('铂金', 'Platinum'), point: 1000 },
  { name: w('钻石', 'Diamond'), point: 3000 },
]

/** The requested page of a log. `write` words an amount, which is negative for a debit. */
export function logPage(call: Call, rows: LedgerRow[], write: (amount: number) => string) {
  const page = paged(rows, call.page(), ROWS_PER_PAGE)
  // The flow is 0 for a debit and 1 for the rest, so a row of zero counts as income.
  const data = page.data.map((row): AccountLogRow => ({
    msg_content: call.say(row.words),
    created_at: timeText(row.at),
    amount: write(row.amount),
    flow: row.amount < 0 ? 0 : 1,
  }))
  return { ...page, data }
}

/**
 * Only a gain needs a sign added, since a negative amount brings its own and zero has none.
 */
const money = (amount: number) => (amount > 0 ? '+' : '') + yuan(amount)
const points = (amount: number) => (amount > 0 ? '+' : '') + amount
const sum = (rows: LedgerRow[]) => rows.reduce((all, row) => all + row.amount, 0)

/** From when until when each period lasts, in ms. A week begins on Monday. */
function periods(now: number) {
  const date = new Date(now)
  const [year, month, day] = [date.getFullYear(), date.getMonth(), date.getDate()]
  // Date carries values out of range over, so month - 1 in January gives December of the year
  // before. Days begin at midnight in the server's time zone.
  const start = (inMonth: number, onDay: number) => new Date(year, inMonth, onDay).getTime()
  return {
    all: [0, Infinity],
    month: [start(month, 1), Infinity],
    lastMonth: [start(month - 1, 1), start(month, 1)],
    today: [start(month, day), Infinity],
    week: [start(month, day - ((date.getDay() + 6) % 7)), Infinity],
  } as const
}

export function accountRoutes({ mall, ledger, users, settings }: Context): void {
  mall.on('app.user/account_detail/balance_detail', (call) => {
    const rows = ledger.rowsOf(call.user, call.text('type') === 'frozen_balance' ? 'frozen' : 'balance')
    return { data: { ...logPage(call, rows, money), amount: yuan(sum(rows)) } }
  })

  mall.on('app.user/account_detail/score_detail', (call) => {
    const rows = ledger.rowsOf(call.user, 'points')
    const app_score = settings.appModules.includes('app_score')
    return { data: { ...logPage(call, rows, points), amount: ledger.amount(call.user, 'points'), app_score } }
  })

  mall.on('app.user/account_detail/point_detail', (call) => {
    const rows = ledger.rowsOf(call.user, 'credit')
    const amount = sum(rows)
    const level_list = levels.map(({ name, point }) => ({ name: call.say(name), point }))
    // With 500 points Bronze, Silver and Gold are reached, so the level is 3 and its name Gold.
    // Below 50 the level is 0 with an empty name.
    const reached = level_list.filter((level) => level.point <= amount)
    const level = { user_level: reached.length, level_name: reached.at(-1)?.name ?? '' }
    return { data: { ...logPage(call, rows, points), amount, level_list, ...level } }
  })

  function profits(userId: number, period: keyof ReturnType<typeof periods>): LedgerRow[] {
    const [from, until] = periods(mall.now())[period]
    // The start belongs to the period and the end does not, so a row at midnight on the first
    // counts for the new month and not for the last.
    return ledger.rowsOf(userId, 'profit').filter((row) => from <= row.at && row.at < until)
  }

  mall.on('app.user/account_detail/vip_user_balance_detail', (call) => {
    // The app sends a position in this list: 2 means lastMonth. A number outside it gives the
    // whole log. The order is therefore part of the protocol.
    const period = (['all', 'month', 'lastMonth', 'today'] as const)[call.number('type')] ?? 'all'
    const rows = profits(call.user, period)
    return { data: { ...logPage(call, rows, money), rebate: yuan(sum(rows)) } }
  })

  mall.on('app.user/account_manage/profit', (call) => {
    // A user may have no known inviter; the pid fields then fall back to 0 and empty text.
    const inviter = users.known(users.get(call.user).inviterId)
    return {
      data: {
        total_rebate: yuan(sum(profits(call.user, 'all'))),
        today_rebate: yuan(sum(profits(call.user, 'today'))),
        week_rebate: yuan(sum(profits(call.user, 'week'))),
        invite_num: users.invitedBy(call.user).length,
        pid: inviter?.id ?? 0,
        pid_avatar: picture(call, inviter?.avatar ?? ''),
        pid_username: inviter?.name ?? '',
      },
    }
  })
}
