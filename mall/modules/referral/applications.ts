/*
 * Carries a user from an application to being a promoter or being refused. `apply` files a checked
 * application as waiting; the office lists the applications, and its buttons lead to `approve` or
 * `refuse`, which accept only a waiting one. Both outcomes send the applicant a message, and
 * `record` reports the current state to the app. All of them work on `byUser`, which holds one
 * application per user.
 */
import { html } from 'hono/html'
import type { PromoterApplication } from '@/records/referral'
import type { Context } from '../../context'
import { type Call, type CallOf, refuse, w, type Words } from '../../core/mall'
import { button, type OfficeSection } from '../../core/office'
import { timeText } from '../../core/wire'
import { checkMobile } from '../../people/users'
import { areaOf, fitTogether } from '../../places/regions'
import type { Promoters } from './promoters'

/**
 * The state leaves 'waiting' once, for one of the other two, and `reason` is set only by a
 * refusal. A new attempt is a new object with a new id.
 */
interface Application {
  id: number
  userId: number
  name: string
  mobile: string
  area: string
  address: string
  inviteCode: string
  state: 'waiting' | 'approved' | 'refused'
  reason?: Words
  at: number
}

/**
 * The codes by which `record` reports the state to the app.
 */
const STATUS = { waiting: -1, approved: 1, refused: -2 }
const CENTRE = '/prorate/pages/pr_account/pr_account/info'

/**
 * The keys travel through the office form: each makes a button and comes back as `reason`. The
 * action tests for 'name' and takes anything else as the address, so a further reason needs a
 * change there too.
 */
const REASONS = {
  name: w('姓名与实名信息不符，请填写真实姓名', 'Please give your real name, as on your ID card'),
  address: w('地址不完整，请补充门牌号', 'The address is incomplete. Please add the house number'),
}

/** Applications to become a promoter. Only each user's latest one is kept. */
export class Applications {
  readonly byUser = new Map<number, Application>()

  constructor(
    private context: Context,
    private promoters: Promoters,
  ) {}

  apply(call: CallOf<'app.pr_user/user/apply'>): object {
    const { mall, codes } = this.context
    const userId = call.user
    if (this.promoters.known(userId)) refuse('您已是分销员', 'You are a promoter already')
    // A refused applicant may try again, but a waiting application must not be replaced while the
    // office is deciding on it.
    if (this.byUser.get(userId)?.state === 'waiting')
      refuse('申请正在审核中', 'Your application is under review')
    const name = call.text('name')
    if (!name || name.length > 30)
      refuse('请输入姓名（30 字以内）', 'Please enter a name of up to 30 characters')
    const mobile = checkMobile(call, 'contact_mobile')
    // The region may be 0, in which case the area text below is made from the city.
    const [cityId, regionId] = [call.number('cityId'), call.number('regionId')]
    if (!fitTogether(call.number('provinceId'), cityId, regionId))
      refuse('请选择地区', 'Please select your area')
    const address = call.text('address_detail') || refuse('请输入详细地址', 'Please enter your address')
    const inviteCode = call.text('invite_code')
    // The code is optional, but a wrong one is refused now, while the applicant can still correct
    // it; `approve` would pass over it without a word.
    if (inviteCode && !this.promoters.byCode(inviteCode))
      refuse('邀请码不存在', 'This invite code does not exist')
    // Checked last, so that another mistake does not use the code up.
    codes.use(mobile, 'promote_apply', call.text('verify_code'))

    // Fixed as text in the applicant's language at this moment; the office and `record` later show
    // it as it stands.
    const area = areaOf(regionId || cityId, call.locale)
    const filed = { id: mall.nextId(), userId, name, mobile, area, address, inviteCode, at: mall.now() }
    // Replaces an earlier refused application along with its reason.
    this.byUser.set(userId, { ...filed, state: 'waiting' })
    call.tell('申请已提交，请等待审核', 'Your application has been sent')
    return {}
  }

  /** An applicant whom nobody has invited yet becomes a friend of the promoter whose code was given. */
  approve(userId: number): void {
    const { users, messages } = this.context
    // Comes before any change, so pressing the button twice neither adds the promoter again nor
    // sends a second message.
    const application = this.waiting(userId)
    application.state = 'approved'
    this.promoters.add(userId, application.name)
    // `||=` assigns only if there is no inviter yet: with 0 and a code of promoter 7 the result is
    // 7, while an inviter 5 stays 5. If the code leads to no promoter, the value is 0.
    users.get(userId).inviterId ||= this.promoters.byCode(application.inviteCode)?.userId ?? 0
    const text = w('分享商品，开始赚取佣金吧。', 'Share goods and start earning commission.')
    messages.send(userId, 1, w('您已成为分销员', 'You are a promoter now'), text, CENTRE)
  }

  refuse(userId: number, reason: Words): void {
    // Changes the stored object in place. The reason keeps both languages, so `record` can give it
    // in the language of a later call.
    Object.assign(this.waiting(userId), { state: 'refused', reason })
    const title = w('分销员申请未通过', 'Your promoter application was refused')
    this.context.messages.send(userId, 1, title, reason, CENTRE)
  }

  /**
   * Undefined means that the user has not applied. `mobile` is the contact number from the form,
   * `user_mobile` the one of the account; they may differ.
   */
  record(call: Call): PromoterApplication | undefined {
    const application = this.byUser.get(call.user)
    if (!application) return undefined
    return {
      id: application.id,
      status: STATUS[application.state],
      name: application.name,
      mobile: application.mobile,
      invite_code: application.inviteCode,
      area: application.area,
      address_detail: application.address,
      refuse_reason: application.reason ? call.say(application.reason) : '',
      user_mobile: this.context.users.get(call.user).mobile,
    }
  }

  /**
   * Returns the stored object and not a copy, as both callers rely on their changes reaching
   * `byUser`.
   */
  private waiting(userId: number): Application {
    const application = this.byUser.get(userId)
    return application?.state === 'waiting'
      ? application
      : refuse('该申请不在审核中', 'This application is not under review')
  }
}

export function applicationsSection(applications: Applications): OfficeSection {
  const states = { waiting: 'Under review', approved: 'Approved', refused: 'Refused' }
  // The actions find the application by `user` alone, which is enough with one per user; the `id`
  // matches that of the row in the page.
  const buttons = ({ id, userId: user }: Application) => [
    button('approve-promoter', 'Approve', { id, user }),
    Object.keys(REASONS).map((reason) =>
      button('refuse-promoter', `Refuse: ${reason}`, { id, user, reason }, 'quiet'),
    ),
  ]
  // Hono's `html` escapes the strings put into it, which matters here because name and address are
  // whatever the applicant typed. Buttons appear only while a decision is open.
  const row = (one: Application) =>
    html`<div class="row" id="${one.id}">
      <div>
        <b>${states[one.state]}</b> ${one.name}, ${one.mobile}<br />
        <small>${one.area} ${one.address} · ${timeText(one.at).slice(5, 16)}</small>
      </div>
      ${one.state === 'waiting' ? buttons(one) : ''}
    </div>`
  return {
    title: 'Promoters',
    // Reads the Map at each rendering, so a decision shows the next time. Spreading it into an
    // array lets `reverse` work without touching the Map.
    render: () =>
      applications.byUser.size
        ? html`${[...applications.byUser.values()].reverse().map(row)}`
        : html`<small>Nobody has applied yet.</small>`,
    actions: {
      'approve-promoter': (form) => applications.approve(Number(form.user)),
      'refuse-promoter': (form) =>
        applications.refuse(Number(form.user), form.reason === 'name' ? REASONS.name : REASONS.address),
    },
  }
}
