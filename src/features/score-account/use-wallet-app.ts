import { ref } from 'vue'
import type { Id } from '@/records/reply'
import type { RechargeOrder } from '@/records/score-account'
import { screenChanged } from '@/runtime/stray-taps'
import { badReply } from '@/shell/http'
import { openApp } from '@/shell/links'
import { usePage } from '@/shell/page'
import { toNumber } from '@/shell/values'
import { useTexts } from '@/texts'
import { UNPAID } from './rules'

/** Pays recharges in the outside wallet. `onSettled` hears of an order that turns out to be paid or closed. */
export function useWalletApp(onSettled: (status: number) => void) {
  const page = usePage()
  const t = useTexts('score_account.recharge_order')
  /** The order that is being handed over. */
  const paying = ref<Id>()

  /** Asks the mall whether an order is still unpaid; false also when that cannot be found out. */
  async function isUnpaid(id: Id, { quiet = false } = {}): Promise<boolean> {
    const reply = await page.post('app.score_recharge/score_recharge/check_order', { id })
    const status = reply.errcode === 0 ? reply.data.data?.status : undefined
    if (status === undefined) {
      if (!quiet) page.toast((reply.errcode === 0 ? badReply() : reply).message)
      return false
    }
    if (toNumber(status) !== UNPAID) onSettled(toNumber(status))
    return toNumber(status) === UNPAID
  }

  async function pay({ id, wallets_openUrl = '' }: RechargeOrder, download = ''): Promise<void> {
    if (paying.value) return
    paying.value = id
    if ((await isUnpaid(id)) && page.isTop()) {
      const opened = await openApp(wallets_openUrl, download)
      // Without an address `openApp` has said so itself.
      if (!opened && wallets_openUrl) page.toast(t.no_wallet)
      // A double tap opens the wallet once.
      screenChanged()
    }
    paying.value = undefined
  }

  return { paying, isUnpaid, pay }
}
