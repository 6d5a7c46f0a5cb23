import { phone } from '@/phone'
import type { SignedIn } from '@/records/user'
import { reading } from '@/runtime/feedback'
import { renewPagesBeneath } from '@/runtime/stack'
import { atRest } from '@/shell/http'
import { usePage } from '@/shell/page'
import { forgetSearches } from '@/shell/searches'
import { getSignIn, getToken, leaveLinkSession, setToken, thisTab } from '@/shell/session'
import { isSignInPage, loginSuccess } from '@/shell/sign-in'
import { loadAppInfo, loadUserInfo, storeUserCode } from '@/shell/user'
import { useTexts } from '@/texts'
import {
  codeField,
  phoneField,
  useAccountForm,
  type AccountField,
  type AccountFormState,
  type FormValues,
} from './account-form'

export const PASSWORD_PAGE = '/pages-other/pages/account/pwd-login/pwd-login'

export const inviteCode = () => phone.storage.text('invite_code')

/** Stores the reply's token and drops what belonged to another user. False when the reply has no token. */
export async function startSession(data: SignedIn): Promise<boolean> {
  const { user: before } = thisTab
  const token = data[(await loadAppInfo()).auth_token_name] ?? data.auth_token
  if (!token) return false
  leaveLinkSession()
  setToken(token)
  const user = await loadUserInfo(true)
  if (user) storeUserCode(user.id)
  else forgetSearches()
  if (before && before !== String(user?.id)) renewPagesBeneath(isSignInPage)
  return true
}

interface SignInOptions {
  route: 'app.user/user/login' | 'app.user/user/login_for_pwd'
  fields: AccountField[]
  values?: FormValues
  /** The user is signed in. */
  done: (message: string) => void
}

export function useSignInForm({ route, done, ...options }: SignInOptions) {
  const page = usePage()
  const t = useTexts('common.app')
  const byCode = route === 'app.user/user/login'
  const form: AccountFormState = useAccountForm({
    ...options,
    purpose: 'login',
    save: route,
    extra: () =>
      byCode ? { invite_code: inviteCode(), promotion_code: phone.storage.text('promotion_code') } : {},
    async done(reply) {
      if (await startSession(reply.data)) return done(reply.message)
      page.toast(t.bad_reply)
      form.reopen()
    },
  })

  // Whoever goes back while the sign-in is on its way is signed in all the same.
  page.self.on('unload', async () => {
    const before = getSignIn()
    await atRest()
    if (!getToken() || before === getSignIn()) return
    await startSession({ auth_token: getToken() })
    loginSuccess()
  })
  return form
}

/** Leaves the sign-in pages when the message has been read. */
export function useLeaveSignIn() {
  const page = usePage()
  return (message: string): void => {
    page.toast(message)
    page.after(reading.ms, loginSuccess)
  }
}

/** Gives the signed-in user a mobile number, or another one. */
export function useBindForm(
  done: (message: string) => void,
  more: { fields?: AccountField[]; values?: FormValues } = {},
) {
  return useAccountForm({
    fields: [phoneField, codeField],
    ...more,
    purpose: 'change_mobile',
    save: 'app.user/account_manage/reset_mobile',
    changes: ({ mobile }) => ({ mobile }),
    done: (reply) => done(reply.message),
  })
}
