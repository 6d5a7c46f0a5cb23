import { defineModule } from '../../context'
import { yuan } from '../../core/money'
import { addLinks } from './links'
import { walletRoutes } from './routes'

/** Balances, withdrawals and bank cards. */
export default defineModule({
  install(context) {
    const { ledger, links } = context
    walletRoutes(context)
    links.counts.balance = (userId) => yuan(ledger.amount(userId, 'balance'))
    links.counts.score = (userId) => ledger.amount(userId, 'score')
    addLinks(links)
  },
})
