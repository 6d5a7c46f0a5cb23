/*
 * Puts the wallet together: it creates the stores for cards, recharges and withdrawals, hands them
 * to the routes and the office section that work on them, and adds the wallet's links.
 */
import { defineModule } from '../../context'
import { yuan } from '../../core/money'
import { accountRoutes } from './accounts'
import { bankCardRoutes, BankCards } from './bank-cards'
import { addLinks } from './links'
import { withdrawalsSection } from './office'
import { rechargeRoutes, Recharges } from './recharges'
import { scoreWithdrawalRoutes } from './score-withdrawal'
import { seedWallet } from './seed'
import { sellerBalanceRoutes } from './seller-balances'
import { Withdrawals } from './withdrawals'

/** Accounts and their logs, recharges, withdrawals and bank cards. */
export default defineModule({
  install(context) {
    const { mall, ledger, links, office, users } = context
    const cards = new BankCards(mall)
    const recharges = new Recharges(context)
    // Withdrawals get the same BankCards object that the card routes change, so it must exist
    // first.
    const withdrawals = new Withdrawals(context, cards)

    accountRoutes(context)
    sellerBalanceRoutes(context)
    rechargeRoutes(context, recharges)
    bankCardRoutes(mall, cards)
    scoreWithdrawalRoutes(context, withdrawals)
    office.add(withdrawalsSection(withdrawals, users))

    // The counts are functions, so a balance is read from the ledger when asked for. The balance
    // is worded in yuan, while points stay a plain number.
    links.counts.balance = (userId) => yuan(ledger.amount(userId, 'balance'))
    links.counts.score = (userId) => ledger.amount(userId, 'points')
    addLinks(links)
    return { cards, recharges, withdrawals }
  },
  seed: seedWallet,
})
