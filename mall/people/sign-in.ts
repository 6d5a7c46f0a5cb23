/*
 * Signs users in and out and lets them register or reset a password. Somebody proves who they are
 * by a code sent to a phone or e-mail address, by a password, or by a ticket from an outside
 * provider. Each way of signing in ends in `signedIn`, which issues the token. A code is sent for
 * a purpose and is used up under the same target and purpose, so the names in the two lists must
 * match those given to `codes.use`.
 */
import { type Call, type Mall, randomText, refuse } from '../core/mall'
import type { Codes } from './codes'
import type { Outsiders } from './outsiders'
import {
  checkEmail,
  checkMobile,
  checkName,
  checkPassword,
  type Provider,
  signedIn,
  type Users,
} from './users'

/**
 * Codes for these go to a number given in the request, so the caller need not be signed in.
 */
const openPurposes = ['login', 'register', 'find_pwd', 'change_mobile', 'seller_apply', 'promote_apply']
/**
 * Codes for these go to the number stored for the signed-in user, never to one from the request.
 */
const ownPurposes = ['login_pwd', 'pay_pwd', 'check_mobile', 'withdraw', 'score_transfer']

/** Sign-in, registration, sign-out and verification codes. */
export function signInRoutes(mall: Mall, users: Users, codes: Codes, outsiders: Outsiders): void {
  // The caller picks the purpose, so each route passes the list of those that it allows.
  function send(call: Call<'type'>, target: string, purposes: string[]) {
    const purpose = call.text('type')
    if (!purposes.includes(purpose)) refuse('不支持的验证码类型', 'No codes are sent for this')
    const second = codes.send(target, purpose)
    call.tell('验证码已发送', 'The code has been sent')
    return { second }
  }
  mall.on('app.util/verify_code/sms', (call) => send(call, checkMobile(call, 'mobile'), openPurposes))
  mall.on('app.util/verify_code/email', (call) => send(call, checkEmail(call.text('email')), ['find_pwd']))
  mall.on('app.util/verify_code_auth/sms', (call) => send(call, users.mobileOf(call.user), ownPurposes))

  // Also registers: an unknown number gets a new user once its code is accepted. The invite code
  // counts only then, and an existing user's inviter stays as it was.
  mall.on('app.user/user/login', (call) => {
    const mobile = checkMobile(call, 'mobile')
    codes.use(mobile, 'login', call.text('verifycode'))
    const user = users.byMobile(mobile) ?? users.join({ mobile }, call.text('invite_code'))
    call.tell('登录成功', 'You are logged in')
    return signedIn(mall, user.id)
  })

  mall.on('app.user/user/login_for_pwd', async (call) => {
    const account = call.text('account')
    const user = users.byMobile(account) ?? users.byEmail(account) ?? users.byName(account)
    // An unknown account and a wrong password get the same answer.
    if (!user || !(await users.passwords.matches(user.id, 'login', call.text('password')))) {
      refuse('帐号或密码错误', 'The account or the password is not correct')
    }
    call.tell('登录成功', 'You are logged in')
    return signedIn(mall, user.id)
  })

  mall.on('app.user/user/register', (call) => {
    const mobile = checkMobile(call, 'mobile')
    const name = checkName(users, call.text('username'))
    const password = checkPassword(call.text('password'))
    if (users.byMobile(mobile)) refuse('该手机号已注册', 'This number already has an account')
    // Comes after the checks, so that a bad name, a weak password or a taken number is refused
    // before the code is touched.
    codes.use(mobile, 'register', call.text('verifycode'))
    const user = users.join({ mobile, name }, call.text('invite_code'))
    users.passwords.set(user.id, 'login', password)
    call.tell('注册成功，请登录', 'Your account is ready, please log in')
    return {}
  })

  mall.on('app.user/user/findpwd', (call) => {
    const password = checkPassword(call.text('password'))
    const email = call.text('email')
    const target = email ? checkEmail(email) : checkMobile(call, 'mobile')
    codes.use(target, 'find_pwd', call.text('verifycode'))
    const user = email ? users.byEmail(email) : users.byMobile(target)
    if (!user) refuse('该帐号不存在', 'There is no such account')
    users.passwords.set(user.id, 'login', password)
    // Whoever was signed in with the old password has to log in again.
    mall.signOutUser(user.id)
    call.tell('密码重置成功，请登录', 'Your password has been reset, please log in')
    return {}
  })

  /** Links the outside account to the signed-in user, or else signs its owner in. */
  function enter(call: Call, provider: Provider, ticket: string, inviteCode: string) {
    const outsider =
      outsiders.redeem(provider, ticket) ??
      refuse('授权登录失败', 'The provider did not confirm this sign-in')
    const owner = users.byAccount(provider, outsider.account)
    // For a signed-in caller the outside account is linked. Linking one's own account again is
    // allowed, and the reply repeats the caller's token, as the session goes on.
    if (call.userId) {
      if (owner && owner.id !== call.userId) {
        refuse('该帐号已被其他用户绑定', 'Another user has already linked this account')
      }
      users.get(call.userId).accounts[provider] = outsider.account
      call.tell('绑定成功', 'Your account has been linked')
      const token = call.text('token')
      return { token, auth_token: token }
    }
    // A first visit creates a user with the provider's picture but no mobile number, so `mobileOf`
    // refuses until one is bound.
    const accounts = { [provider]: outsider.account }
    const user = owner ?? users.join({ accounts, avatar: outsider.avatar }, inviteCode)
    call.tell('登录成功', 'You are logged in')
    return signedIn(mall, user.id)
  }
  mall.on('app.user/user/wx_app_login', (call) =>
    enter(call, 'weixin', call.text('access_token'), call.text('invite_code')),
  )
  /** Session -> the invite code, which comes only with the first of Alipay's two requests. */
  const invited = new Map<string, string>()
  mall.on('app.user/user/alipay_auth_info', (call) => {
    invited.set(call.sessId, call.text('invite_code'))
    return { authInfo: `apiname=com.alipay.account.auth&target_id=${randomText()}` }
  })
  mall.on('app.user/user/alipay_app_login', (call) =>
    enter(call, 'alipay', String(call.record('result').auth_code ?? ''), invited.get(call.sessId) ?? ''),
  )

  mall.on('app.user/auth/logout', (call) => {
    mall.signOut(call.text('token'))
    call.tell('已退出登录', 'Logged out')
    return {}
  })
}
