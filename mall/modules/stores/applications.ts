/*
 * Takes applications to become a seller and lets the office decide on them. A request passes the
 * checks of names, details, region, categories and pictures, then uses up its verification code
 * and joins a list in memory. The office section shows that list and moves a waiting application
 * to approved or refused, which sends the applicant a message if a user applied. The same array is
 * returned to the caller, so whatever is added there shows up here.
 */
import { html } from 'hono/html'
import type { Context } from '../../context'
import { type Call, readJson, refuse, w } from '../../core/mall'
import { button } from '../../core/office'
import { timeText } from '../../core/wire'
import { areaOf, fitTogether } from '../../places/regions'
import { checkEmail, checkMobile } from '../../people/users'

export interface Application {
  id: number
  /** 0 for a guest. */
  userId: number
  name: string
  username: string
  contact: string
  mobile: string
  /** The region, or the city where none was chosen. */
  areaId: number
  /**
   * Only categories that have a parent; categoryIds refuses top-level ones.
   */
  categoryIds: number[]
  /**
   * Logo first, then gallery, then licence, in one flat list.
   */
  pictures: string[]
  /**
   * Leaves 'waiting' once, through decide_seller. A refused application no longer holds its names.
   */
  state: 'waiting' | 'approved' | 'refused'
  at: number
}

/**
 * Keyed by the state that decide_seller sets, so the decision itself picks the message.
 */
const verdicts = {
  approved: w(
    '您的商户入驻申请已通过，招商经理会尽快与您联系。',
    'Your application was approved. We will be in touch soon.',
  ),
  refused: w(
    '您的商户入驻申请未通过，请核对资料后重新提交。',
    'Your application was refused. Please check your papers and apply again.',
  ),
}

/** Applications to become a seller. The sample mall opens no shop for them, and so keeps no password. */
export function sellerApplications({ mall, catalogue, codes, messages, office }: Context): Application[] {
  // Change this array in place: the handlers, the office and the caller all hold the same one.
  const all: Application[] = []

  mall.on('app.system/system/get_goods_category', (call) => ({
    data: [...catalogue.categories.values()]
      .filter(({ parentId }) => parentId === call.number('channel_id'))
      .map(({ id, name }) => ({ id, name: call.say(name) })),
  }))

  // Compares exactly, so names that differ only in case count as different.
  function checkNames(name: string, username: string): void {
    if (!/^[\p{L}\p{N} ]{1,20}$/u.test(name))
      refuse('商户名称为 1 到 20 个字符，不支持特殊字符', 'A shop name has 1 to 20 characters, no symbols')
    if (!/^\w{2,8}$/.test(username))
      refuse('账号为 2 到 8 位英文、数字或下划线', 'A user name has 2 to 8 letters, digits or underscores')
    // Waiting and approved applications keep their names taken; after a refusal the same names can
    // be sent again.
    const standing = all.filter(({ state }) => state !== 'refused')
    // A seller's name is taken in each of its languages, not just the caller's.
    const names = [...catalogue.sellers.values()].flatMap((seller) =>
      Object.values<string>({ ...seller.name }),
    )
    if ([...names, ...standing.map((other) => other.name)].includes(name))
      refuse('该商户名称已被使用', 'This shop name is already taken')
    if (standing.some((other) => other.username === username))
      refuse('该账号已被使用', 'This user name is already taken')
  }

  function categoryIds(call: Call<'category'>): number[] {
    const sent = readJson(call.text('category'))
    // The JSON comes from the app, so anything but an array counts as empty and entries may be
    // null.
    const pairs = (Array.isArray(sent) ? sent : []) as ({
      channel_id?: unknown
      category_id?: unknown
    } | null)[]
    // A pair counts only if the category exists and channel_id is its parent. Others drop out.
    const ids = pairs.flatMap((pair) => {
      const category = catalogue.categories.get(Number(pair?.category_id))
      return category?.parentId && category.parentId === Number(pair?.channel_id) ? category.id : []
    })
    // One dropped pair makes ids shorter than pairs, and the whole request is refused: three pairs
    // with one wrong parent give 2 against 3.
    return ids.length && ids.length === pairs.length
      ? ids
      : refuse('请添加经营品类', 'Please add what you sell')
  }

  mall.on('app.seller/seller/tobe_supplier', (call) => {
    const [name, username] = [call.text('name'), call.text('username')]
    checkNames(name, username)
    checkDetails(call)
    const application: Application = {
      id: mall.nextId(),
      userId: call.userId,
      name,
      username,
      contact: call.text('contact_name'),
      mobile: checkMobile(call, 'contact_mobile'),
      areaId: areaId(call),
      categoryIds: categoryIds(call),
      pictures: [
        pictures(call, 'logo', 1),
        pictures(call, 'gallery', 8),
        pictures(call, 'company_license', 8),
      ].flat(),
      state: 'waiting',
      at: mall.now(),
    }
    // A number can have one waiting application at a time; once that is decided, it can apply
    // again.
    if (all.some(({ mobile, state }) => mobile === application.mobile && state === 'waiting'))
      refuse('该手机号已有申请正在审核', 'An application with this number is still being reviewed')
    // Last, so that no other refusal uses the code up.
    codes.use(application.mobile, 'seller_apply', call.text('verify_code'))
    // Newest first, which is also the order in the office.
    all.unshift(application)
    call.tell('申请已提交，请等待审核', 'Your application has been sent for review')
    return {}
  })

  const row = ({ id, name, contact, mobile, state, at, ...rest }: Application) =>
    html`<div class="row" id="${id}">
      <div>
        <b>${name}</b>: ${state}<br />
        <small>
          ${contact} ${mobile} · ${areaOf(rest.areaId)} ·
          ${rest.categoryIds.map((category) => catalogue.categories.get(category)?.name.en).join(', ')} ·
          ${timeText(at)}
        </small>
        <p>
          ${rest.pictures.map((address) => html`<img src="${address}" height="56" loading="lazy" alt="" /> `)}
        </p>
      </div>
      ${
        state === 'waiting'
          ? [
              button('decide_seller', 'Approve', { id, to: 'approved' }),
              button('decide_seller', 'Refuse', { id, to: 'refused' }, 'quiet'),
            ]
          : ''
      }
    </div>`

  office.add({
    title: 'Seller applications',
    render: () => html`${all.map(row)}`,
    actions: {
      decide_seller(form) {
        // Asking for 'waiting' here keeps a second press of a button from deciding again and
        // sending a second message.
        const application = all.find(({ id, state }) => id === Number(form.id) && state === 'waiting')
        if (!application) refuse('没有待审核的申请', 'This application does not wait for a decision')
        // Any value other than 'approved' counts as a refusal.
        const state = (application.state = form.to === 'approved' ? 'approved' : 'refused')
        // A guest has userId 0 and no inbox to write to.
        if (application.userId)
          messages.send(
            application.userId,
            1,
            w('商户入驻审核结果', 'Your seller application'),
            verdicts[state],
          )
      },
    },
  })

  return all
}

/**
 * Checks the fields that the application does not keep. The email may be left empty; it is checked
 * only when sent.
 */
function checkDetails(
  call: Call<'password' | 'confirm_password' | 'legal_idcard_number' | 'contact_email'>,
): void {
  const password = call.text('password')
  if (!/^[a-z\d]{6,16}$/i.test(password))
    refuse('密码为 6 到 16 位英文或数字', 'A password has 6 to 16 letters or digits')
  if (password !== call.text('confirm_password')) refuse('两次密码不一致', 'The two passwords do not match')
  // Seventeen digits, then a digit or an X in either case.
  if (!/^\d{17}[\dx]$/i.test(call.text('legal_idcard_number')))
    refuse('请输入 18 位身份证号', 'An ID card number has 18 characters')
  if (call.text('contact_email')) checkEmail(call.text('contact_email'))
}

function areaId(call: Call<'cityId' | 'region_id' | 'province_id'>): number {
  const [city, region] = [call.number('cityId'), call.number('region_id')]
  if (!fitTogether(call.number('province_id'), city, region))
    refuse('请选择注册所在地', 'Please choose the registered region')
  // Region 0 means none was chosen, and the city stands in for it.
  return region || city
}

/**
 * NoInfer makes F come from the call alone, so a field that the call does not declare is a type
 * error. An empty list, too many entries or a single address without http or https refuses the
 * whole list.
 */
function pictures<F extends string>(call: Call<F>, field: NoInfer<F>, most: number): string[] {
  const addresses = call.list(field)
  const good =
    addresses.length > 0 && addresses.length <= most && addresses.every((one) => /^https?:\/\//.test(one))
  return good ? addresses : refuse('请重新上传图片', 'Please add the pictures again')
}
