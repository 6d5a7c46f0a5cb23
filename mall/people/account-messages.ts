/*
 * Turns ledger rows into messages for the user they belong to. A hook on the ledger looks up the
 * account in a table, writes the change with its sign and sends it with a title, a page link and
 * the row's own time. Accounts missing from the table, such as `frozen`, send nothing.
 */
import { yuan } from '../core/money'
import type { Words } from '../core/mall'
import type { PageLink } from '../core/wire'
import type { Ledger } from './ledger'
import type { Messages } from './messages'

const PAGES = '/pages-account/pages/account'

/** The accounts whose changes leave a message, with the page that lists them. */
const accounts: Record<string, [title: Words, page: PageLink]> = {
  balance: [{ zh: '余额变动', en: 'Your balance changed' }, `${PAGES}/account_detail/balance`],
  profit: [{ zh: '收益变动', en: 'Your earnings changed' }, `${PAGES}/account_detail/profit_share`],
  commission: [
    { zh: '佣金变动', en: 'Your commission changed' },
    '/prorate/pages/pr_account/pr_account/bonus_log',
  ],
  points: [{ zh: '积分变动', en: 'Your points changed' }, `${PAGES}/account_detail/score`],
  seller: [
    { zh: '商户余额变动', en: 'A store balance changed' },
    `${PAGES}/user_seller_balance/user_seller_balance`,
  ],
}

/** From now on each row of the ledger leaves an account message. */
export function sendAccountMessages(ledger: Ledger, messages: Messages): void {
  ledger.afterAdd.push(({ userId, account, amount, words, at }) => {
    // The part before the slash decides, so one entry can serve a whole family of accounts.
    const known = accounts[account.split('/')[0]!]
    if (!known || !amount) return
    const size = Math.abs(amount)
    // The sign goes before the currency: -6,380 cents reads -¥63.80, while 500 points read +500.
    const change = (amount < 0 ? '-' : '+') + (account === 'points' ? size : `¥${yuan(size)}`)
    const text = { zh: `${words.zh}：${change}`, en: `${words.en}: ${change}` }
    messages.send(userId, 1, known[0], text, known[1], at)
  })
}
