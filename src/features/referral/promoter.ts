/*
 * Reads what the mall knows of the signed-in promoter and describes to the withdrawal feature how
 * commission is paid out. The promoter record and the balance come from the same route, but each
 * picks its own part of the reply.
 */
import { useRecord } from '@/components/record/record'
import type { WithdrawConfig } from '@/features/withdrawal/config'
import type { PromoterInfo } from '@/records/referral'
import { static_url } from '@/shell/http'
import { isOn, listOf, recordOf, toNumber } from '@/shell/values'

export const PROMOTER_PAGES = '/prorate/pages/pr_account/pr_account'

export const promoterPicture = (file: string): string => static_url(`static/prorate/${file}`)

/**
 * `||` rather than `??`, so an empty avatar text gets the default picture too.
 */
export const avatarOf = ({ avatar }: { avatar?: string }): string =>
  avatar || promoterPicture('default_avatar.jpg')

export interface Promoter extends PromoterInfo {
  approved: boolean
}

/** The signed-in user as a promoter. A reply without the flag and the record is a failure, not a "no". */
export const usePromoter = () =>
  useRecord({
    route: 'app.pr_user/user/info',
    // `approved` is spread last, so it wins over a field of that name in the record. A flag
    // without a record still gives a promoter, one that holds nothing but `approved`.
    pick: ({ is_prorate_user, data }): Promoter | undefined =>
      is_prorate_user === undefined && !recordOf(data)
        ? undefined
        : { ...recordOf(data), approved: isOn(is_prorate_user) },
  })

export const useLevels = () =>
  useRecord({ route: 'app.pr_user/user/get_user_level', pick: (data) => listOf(data.data) })

export const commissionWithdrawal: WithdrawConfig = {
  unit: 'money',
  useAvailable: () =>
    useRecord({
      route: 'app.pr_user/user/info',
      pick: ({ data }) => data && { amount: toNumber(data.balance), text: data.balance_str },
    }),
  settings: {
    route: 'app.pr_user/user/get_prorate_system_config',
    keys: ['USER_WITHDRAW_RATE', 'USER_WITHDRAW_MAX', 'USER_WITHDRAW_MIN'],
  },
  // An absent maximum becomes Infinity, so it sets no upper limit.
  terms: (settings) => ({
    min: toNumber(settings.USER_WITHDRAW_MIN),
    max: toNumber(settings.USER_WITHDRAW_MAX, Infinity),
  }),
  applyRoute: 'app.pr_user/user/withdraw_apply',
  recordsPage: `${PROMOTER_PAGES}/withdraw_log`,
  donePage: `${PROMOTER_PAGES}/info`,
}
