import { useRecord, type LoadedRecord } from '@/components/record/record'
import type { Amount } from '@/records/reply'
import type { RouteFor, RouteName } from '@/records/routes'
import type { PagePath } from '@/runtime/url'
import { recordOf, toNumber } from '@/shell/values'
import { percentOf, type WithdrawTerms } from './rules'

export type Settings = Record<string, Amount | undefined>

/** What tells the withdrawal from one account from that of another. */
export interface WithdrawConfig {
  /** What the account and the typed amount count. */
  unit: 'money' | 'points'
  /** Loads what the account holds: `amount` for the checks, `text` where the mall words it for display. */
  useAvailable(): LoadedRecord<{ amount: number; text?: string }>
  settings: { route: RouteFor<{ system_config: Settings }>; keys: string[] }
  terms(settings: Settings, available: number): WithdrawTerms
  applyRoute: RouteName
  /** The list of this account's withdrawals. */
  recordsPage: PagePath
  /** Opens after a success. */
  donePage: PagePath
}

export const scoreWithdrawal: WithdrawConfig = {
  unit: 'points',
  useAvailable: () =>
    useRecord({
      route: 'app.user/account_manage/get_user',
      pick: (data) => recordOf(data.data) && { amount: toNumber(data.data.score) },
    }),
  settings: {
    route: 'app.system/system/get_system_config',
    keys: [
      'USER_WITHDRAW_RATE',
      'USER_WITHDRAW_MAX',
      'USER_WITHDRAW_MIN',
      'SCORE_AMOUNT',
      'USER_WITHDRAW_CYCLE',
    ],
  },
  terms: (settings, score) => ({
    min: toNumber(settings.USER_WITHDRAW_MIN),
    max: percentOf(score, toNumber(settings.USER_WITHDRAW_MAX, 100)),
    fee: { worth: toNumber(settings.SCORE_AMOUNT), percent: toNumber(settings.USER_WITHDRAW_RATE) },
    cycle: toNumber(settings.USER_WITHDRAW_CYCLE),
  }),
  applyRoute: 'app.user/withdraw/withdraw_apply',
  recordsPage: '/pages-account/pages/withdraw/withdraw/withdraw_record',
  donePage: '/pages-account/pages/account/account_detail/score',
}
