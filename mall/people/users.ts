/*
 * Holds the mall's users and serves the signed-in user's profile, security settings and
 * invitations. `Users` finds and creates the records and joins them with passwords and ledger; the
 * check functions validate input for the routes here and for sign-in. Lookups return the stored
 * records themselves, so a route saves a change by assigning to a field. Routes that change a
 * password or number check the input first, then use up a verification code, and write last.
 */
import { SIGNED_OUT, NEEDS_MOBILE } from '@/records/reply'
import type { UserInfo } from '@/records/user'
import { type Call, type Mall, refuse, type Words } from '../core/mall'
import { yuan } from '../core/money'
import { dayText, paged, picture } from '../core/wire'
import type { Codes } from './codes'
import type { Ledger } from './ledger'
import type { Passwords } from './passwords'

export type Provider = 'weixin' | 'alipay'

/**
 * Empty text stands for a missing avatar, number or address, so several users can share it.
 */
export interface MallUser {
  id: number
  name: string
  /** What a public person is called in English. */
  englishName?: string
  avatar: string
  mobile: string
  email: string
  /** 0 not told, 1 male, 2 female. */
  sex: number
  /** Who invited this user; 0 when nobody did. */
  inviterId: number
  /** End of the membership in ms; 0 if the user never was a member. */
  vipUntil: number
  /** The user has applied to close the account. */
  closing?: boolean
  /** The path of a page that the user gets in place of the home of the posts. */
  postsPage?: string
  /** Accounts at outside sign-in providers. */
  accounts: Partial<Record<Provider, string>>
}

/** What an inviter earns when somebody joins. */
export const INVITE_REWARD = { points: 10, credit: 5 }

/**
 * Added to a user's id to make the invite code: user 10086 has the code 110086.
 */
const INVITE_CODE_BASE = 100_000

export class Users {
  /**
   * By id, in the order of joining, which `invitedBy` relies on.
   */
  private all = new Map<number, MallUser>()
  /**
   * The ids of users whose pay password has been accepted; see `mayPay`.
   */
  private trusted = new Set<number>()

  constructor(
    private mall: Mall,
    readonly passwords: Passwords,
    private ledger: Ledger,
  ) {}

  /**
   * Fills in defaults for whatever is not given. `id` stands after the spread, so that an `id` of
   * undefined in `user` cannot replace the new one. A given id that is already in use replaces
   * that user.
   */
  add(user: Partial<MallUser>): MallUser {
    const id = user.id ?? this.mall.nextId()
    const record: MallUser = {
      name: `user_${id}`,
      avatar: '',
      mobile: '',
      email: '',
      sex: 0,
      inviterId: 0,
      vipUntil: 0,
      accounts: {},
      ...user,
      id,
    }
    this.all.set(id, record)
    return record
  }

  /** Registers a user and rewards the inviter named by the code. */
  join(user: Partial<MallUser>, inviteCode: string): MallUser {
    // An unknown or empty code is no error: the user joins without an inviter and nobody is
    // rewarded.
    const inviter = this.byInviteCode(inviteCode)
    const record = this.add({ ...user, inviterId: inviter?.id ?? 0 })
    if (inviter) {
      // Needs the finished record, since a user who gave no name has just got one made from the
      // id.
      const words = { zh: `邀请好友 ${record.name} 注册`, en: `${record.name} joined on your invitation` }
      this.ledger.add(inviter.id, 'points', INVITE_REWARD.points, words)
      this.ledger.add(inviter.id, 'credit', INVITE_REWARD.credit, words)
    }
    return record
  }

  /**
   * For ids that must exist, above all the caller's. The errcode tells the app that the session is
   * over, so use `known` where a missing user is an ordinary case.
   */
  get(id: number): MallUser {
    return this.all.get(id) ?? refuse('请先登录', 'Please log in first', SIGNED_OUT)
  }

  /** The name that others see. */
  publicName(id: number): Words {
    const { name, englishName = name } = this.get(id)
    return { zh: name, en: englishName }
  }

  known(id: number): MallUser | undefined {
    return this.all.get(id)
  }

  byMobile(mobile: string): MallUser | undefined {
    // Without this test, an empty number would find the first user who has none.
    return mobile ? this.find((user) => user.mobile === mobile) : undefined
  }

  byEmail(email: string): MallUser | undefined {
    // Ignores case, so two users cannot take the same address in different spellings.
    return email ? this.find((user) => user.email.toLowerCase() === email.toLowerCase()) : undefined
  }

  byName(name: string): MallUser | undefined {
    return this.find((user) => user.name === name)
  }

  byAccount(provider: Provider, account: string): MallUser | undefined {
    return this.find((user) => user.accounts[provider] === account)
  }

  byInviteCode(code: string): MallUser | undefined {
    // The reverse of `inviteCode`. An empty code gives -100000 and letters give NaN; neither is
    // the id of a user, so the result is undefined.
    return this.known(Number(code) - INVITE_CODE_BASE)
  }

  inviteCode(user: MallUser): string {
    return String(INVITE_CODE_BASE + user.id)
  }

  invitedBy(id: number): MallUser[] {
    // Reversed, so that the latest to join comes first.
    return [...this.all.values()].filter((user) => user.inviterId === id).reverse()
  }

  isVip(id: number): boolean {
    // An unknown user is no member, and a membership is over at the very moment of `vipUntil`.
    return (this.all.get(id)?.vipUntil ?? 0) > this.mall.now()
  }

  /** The user's mobile number. Without one, refuses with the errcode that asks to bind one. */
  mobileOf(id: number): string {
    return this.get(id).mobile || refuse('请先绑定手机号', 'Please bind a mobile number first', NEEDS_MOBILE)
  }

  /** Checks the pay password and refuses a wrong one. Orders and transfers need it. */
  async checkPayPassword(id: number, text: string): Promise<true> {
    // Asked first, because `matches` returns false for a missing password too and would also count
    // it as a wrong try.
    if (!this.passwords.has(id, 'pay')) refuse('请先设置支付密码', 'Please set a pay password first')
    if (!(await this.passwords.matches(id, 'pay', text))) {
      refuse('支付密码错误', 'The pay password is not correct')
    }
    this.trusted.add(id)
    return true
  }

  /** Whether the user has given the pay password. The app asks for it once, however often it pays then. */
  mayPay(id: number): boolean {
    return this.trusted.has(id)
  }

  private find(fits: (user: MallUser) => boolean): MallUser | undefined {
    return [...this.all.values()].find(fits)
  }
}

/** The number in a field, with the dialling code that the form sends as `code`. */
export function checkMobile<F extends string>(call: Call<F | 'code'>, field: NoInfer<F>): string {
  const mobile = call.text(field)
  // No code or 86 means a mainland number: 11 digits that begin with 1. Any other code allows 5 to
  // 15 digits. The result is the number alone, without the dialling code.
  const abroad = !['', '86'].includes(call.text('code'))
  return (abroad ? /^\d{5,15}$/ : /^1\d{10}$/).test(mobile)
    ? mobile
    : refuse('请输入正确的手机号', 'Please enter the correct phone number')
}

export function checkEmail(email: string): string {
  return /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(email)
    ? email
    : refuse('请输入正确的邮箱', 'Please enter the correct email')
}

/** A user name must not look like a phone number or an e-mail address, since all three sign in. */
export function checkName(users: Users, name: string, self = 0): string {
  // Letters and digits of any script count, so Chinese names pass. `@` is not among them, which
  // rules out e-mail addresses, and the second pattern rules out names of 5 to 15 digits.
  if (!/^[\p{L}\p{N}_]{2,20}$/u.test(name) || /^\d{5,15}$/.test(name)) {
    refuse('帐号须为 2-20 位文字、数字或下划线', 'Use 2 to 20 letters, digits or underscores')
  }
  // `self` is the id of the user who is renaming, so keeping one's own name is fine. With the
  // default 0, any owner of the name is a conflict.
  if ((users.byName(name)?.id ?? self) !== self) refuse('该帐号已被使用', 'This name is already taken')
  return name
}

export function checkPassword(password: string): string {
  return password.length >= 6 && password.length <= 20
    ? password
    : refuse('密码须为 6-20 位', 'A password has 6 to 20 characters')
}

/**
 * Builds the record in the app's field names. The balance is kept in cents and goes out in yuan,
 * while points and credit go out as they are. The end of a membership is sent only while it runs.
 */
function userInfo(call: Call, users: Users, ledger: Ledger, user: MallUser): UserInfo {
  const isVip = users.isVip(user.id) ? 1 : 0
  const balance = yuan(ledger.amount(user.id, 'balance'))
  return {
    id: user.id,
    username: user.name,
    avatar: picture(call, user.avatar),
    mobile: user.mobile,
    email: user.email,
    sex: user.sex,
    wx_openid: user.accounts.weixin ?? '',
    pid: user.inviterId,
    pid_username: user.inviterId ? users.get(user.inviterId).name : '',
    invite_code: users.inviteCode(user),
    invite_num: users.invitedBy(user.id).length,
    is_vip: isVip,
    is_show: isVip,
    vip_end_time: isVip ? dayText(user.vipUntil) : '',
    is_cancel: user.closing ? 1 : 0,
    set_pay_password: users.passwords.has(user.id, 'pay') ? 1 : 0,
    balance,
    balance_str: balance,
    score: ledger.amount(user.id, 'points'),
    point: ledger.amount(user.id, 'credit'),
    veltro: picture(call, user.postsPage ?? ''),
  }
}

/** The signed-in user's own record, its passwords and its phone number. */
export function userRoutes(mall: Mall, users: Users, codes: Codes, ledger: Ledger): void {
  mall.on('app.user/account_manage/get_user', (call) => ({
    data: userInfo(call, users, ledger, users.get(call.user)),
  }))

  // Changes one field per call: the avatar if given, else the e-mail address, else the name. A
  // call with none of them ends in `checkName`, which refuses the empty name.
  mall.on('app.user/account_manage/reset_avatar_email_username', (call) => {
    const user = users.get(call.user)
    if (call.text('avatar')) {
      if (!/^https?:\/\//.test(call.text('avatar'))) refuse('图片地址不正确', 'The picture is not valid')
      user.avatar = call.text('avatar')
    } else if (call.text('email')) {
      const email = checkEmail(call.text('email'))
      // Compares records, so a user may save their own address again, for example with other
      // capitals.
      if ((users.byEmail(email) ?? user) !== user) refuse('该邮箱已被使用', 'This email is already taken')
      user.email = email
    } else {
      user.name = checkName(users, call.text('username'), user.id)
      // `publicName` would otherwise go on showing the old English name beside the new one.
      delete user.englishName
    }
    call.tell('修改成功', 'Saved')
    return {}
  })

  mall.on('app.user/account_manage/reset_sex', (call) => {
    const sex = call.number('sex')
    if (sex !== 1 && sex !== 2) refuse('请选择性别', 'Please choose a sex')
    users.get(call.user).sex = sex
    call.tell('修改成功', 'Saved')
    return {}
  })

  mall.on('app.user/account_manage/resetpwd', (call) => {
    const password = checkPassword(call.text('password'))
    checkRepeated(call)
    codes.use(users.mobileOf(call.user), 'login_pwd', call.text('verifycode'))
    users.passwords.set(call.user, 'login', password)
    // Ends the old sessions before `signedIn` issues a new token; the other way round, the new
    // token would be at risk of ending with them.
    mall.signOutUser(call.user)
    call.tell('密码修改成功', 'Your password has been changed')
    return signedIn(mall, call.user)
  })

  mall.on('app.user/account_manage/reset_paypwd', (call) => {
    const password = call.text('password')
    // The pay password has its own rule of six digits, not the 6 to 20 characters of
    // `checkPassword`.
    if (!/^\d{6}$/.test(password)) refuse('支付密码须为 6 位数字', 'A pay password has exactly 6 digits')
    checkRepeated(call)
    codes.use(users.mobileOf(call.user), 'pay_pwd', call.text('verifycode'))
    users.passwords.set(call.user, 'pay', password)
    call.tell('支付密码设置成功', 'Your pay password has been set')
    return {}
  })

  mall.on('app.user/account_manage/check_paypwd', async (call) => {
    await users.checkPayPassword(call.user, call.text('pay_password'))
    return {}
  })

  // User id -> the time in ms until which the proof of the current number holds.
  const provedUntil = new Map<number, number>()

  // The first of two steps to change a number: a code sent to the current one opens `reset_mobile`
  // for ten minutes.
  mall.on('app.user/account_manage/verifycode_mobile', (call) => {
    codes.use(users.mobileOf(call.user), 'check_mobile', call.text('verifycode'))
    provedUntil.set(call.user, mall.now() + 10 * 60_000)
    return {}
  })

  mall.on('app.user/account_manage/reset_mobile', (call) => {
    const user = users.get(call.user)
    const mobile = checkMobile(call, 'mobile')
    // A user without a number has nothing to prove and can bind one directly. For others a missing
    // proof counts as 0, which is long past.
    if (user.mobile && (provedUntil.get(user.id) ?? 0) < mall.now()) {
      refuse('请先验证当前手机号', 'Please verify your current number first')
    }
    if (users.byMobile(mobile)) refuse('该手机号已被使用', 'This number is already taken')
    // This code went to the new number, so the user has shown that they hold both.
    codes.use(mobile, 'change_mobile', call.text('verifycode'))
    // One proof serves for one change; the next needs a new code.
    provedUntil.delete(user.id)
    user.mobile = mobile
    call.tell('绑定成功', 'Your number has been bound')
    return {}
  })

  mall.on('app.user/account_manage/invite_list', (call) => {
    // Hides the fourth to seventh digits from the inviter: 13900139001 becomes 139****9001.
    const rows = users.invitedBy(call.user).map((user) => ({
      avatar: picture(call, user.avatar),
      username: user.name,
      is_vip: users.isVip(user.id) ? (1 as const) : (0 as const),
      mobile: user.mobile.replace(/^(\d{3})\d{4}/, '$1****'),
    }))
    return { data: paged(rows, call.page()) }
  })
}

/**
 * Compares the raw fields of the call, so it says nothing about length or form; callers check
 * those themselves.
 */
function checkRepeated(call: Call<'password' | 'confirm_password'>): void {
  if (call.text('password') !== call.text('confirm_password')) {
    refuse('两次输入的密码不一致', 'The two passwords differ')
  }
}

/** A new token, under both field names that the app reads. */
export function signedIn(mall: Mall, userId: number): { token: string; auth_token: string } {
  const token = mall.signIn(userId)
  return { token, auth_token: token }
}
