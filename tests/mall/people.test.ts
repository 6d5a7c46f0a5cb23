/*
 * Puts requests to a mall that runs inside the test process, and checks how it treats people:
 * signing in, accounts, addresses and invitations. `ask` turns a route and a form into a request,
 * hands it to `shop.fetch` and gives back the parsed reply, whose `errcode` is 0 on success. A
 * mall is made anew before each test, so codes, tokens and clock moves don't reach the next one.
 * Routes that take a verification code need one ordered first, for the same number and purpose.
 * Time limits are passed by moving the mall's clock instead of waiting.
 */
import jsQR from 'jsqr'
import { beforeEach, describe, expect, test } from 'vitest'
import { createMall, type MallApp } from '@mall/app'
import { SAMPLE_CODE } from '@mall/people/codes'
import { LIN, ZHOU } from '@mall/people/seed'
import { qrCode } from '@mall/media/qr'
import { areaOf, regionIn } from '@mall/places/regions'

const MINUTE = 60_000
const NUMBER = '13912345678'
const ORIGIN = 'https://mall.example'

let shop: MallApp
beforeEach(() => {
  // The drawing function yields no bytes, so these tests don't depend on pictures being rendered.
  shop = createMall({ drawing: async () => new Uint8Array() })
})

/** Posts as a signed-in user, or as nobody. */
async function ask(route: string, form: Record<string, string> = {}, who: number | string = '') {
  // A number is signed in directly, without code or password; a string is taken as a token already
  // at hand. The default empty string is falsy, so the spread below adds no `token` field at all.
  const token = typeof who === 'number' ? shop.mall.signIn(who) : who
  const request = new Request(`${ORIGIN}/${route}`, {
    method: 'POST',
    body: new URLSearchParams({ ...form, ...(token && { token }) }).toString(),
  })
  // eslint-disable-next-line @typescript-eslint/no-explicit-any
  return (await (await shop.fetch(request)).json()) as { errcode: number; message: string; data: any }
}

async function enter(mobile: string, more = {}) {
  // Each call orders its own code, because a code is spent by the login that follows. The extra
  // fields go to the login alone.
  await ask('app.util/verify_code/sms', { mobile, type: 'login' })
  return ask('app.user/user/login', { mobile, verifycode: SAMPLE_CODE, ...more })
}

/**
 * The outer `data` is the payload of the reply, the inner one the record of the user.
 */
const userOf = async (token: string) => (await ask('app.user/account_manage/get_user', {}, token)).data.data

describe('signing in', () => {
  test('a new number makes a new person, the same number finds it again, and the inviter earns', async () => {
    // Read before the invitation, since the inviter's counters are compared with these values at
    // the end.
    const before = (await ask('app.user/account_manage/get_user', {}, LIN)).data.data
    const first = await userOf((await enter(NUMBER, { invite_code: before.invite_code })).data.token)
    expect(first).toMatchObject({
      mobile: NUMBER,
      pid: LIN,
      pid_username: before.username,
      set_pay_password: 0,
    })
    const again = await userOf((await enter(NUMBER)).data.token)
    expect(again.id).toBe(first.id)
    // Two sign-ins have happened by now, but the counters may rise just once: a returning number
    // must not pay the inviter a second time.
    const after = (await ask('app.user/account_manage/get_user', {}, LIN)).data.data
    expect(after).toMatchObject({ invite_num: before.invite_num + 1, score: before.score + 10 })
  })

  test('a code works for its own number and purpose, once, for ten minutes and five tries', async () => {
    const send = (type = 'login') => ask('app.util/verify_code/sms', { mobile: NUMBER, type })
    const login = (verifycode = SAMPLE_CODE, mobile = NUMBER) =>
      ask('app.user/user/login', { mobile, verifycode })

    // No code has been ordered yet, so even the right digits must fail.
    expect((await login()).errcode).not.toBe(0)
    expect((await send('find_pwd')).data.second).toBe(60)
    // The code ordered for `find_pwd` must not open a login.
    expect((await login()).errcode).not.toBe(0)
    // This order has to succeed although another code went to the same number a moment ago: the
    // wait counts per purpose. The repeat below has the same purpose and is refused.
    await send()
    expect((await send()).errcode).not.toBe(0)
    // A try with another number must leave the code usable, as the next line signs in with it.
    expect((await login(SAMPLE_CODE, '13912345679')).errcode).not.toBe(0)
    expect((await login()).errcode).toBe(0)
    expect((await login()).errcode).not.toBe(0)

    await send()
    // Eleven minutes is one past the lifetime of the code.
    shop.mall.moveClock(11 * MINUTE)
    expect((await login()).errcode).not.toBe(0)

    expect((await send()).errcode).toBe(0)
    // Five wrong tries use up the code, so the right digits fail afterwards although neither time
    // nor a login has ended it.
    for (let i = 0; i < 5; i++) await login('000000')
    expect((await login()).errcode).not.toBe(0)
  })

  // Name, phone number and e-mail address all go into the same `account` field and must lead to
  // the same person.
  test.each(['林小满', '13800138000', 'Xiaoman@orbelle.example'])(
    '%s and the password sign in',
    async (account) => {
      const right = await ask('app.user/user/login_for_pwd', { account, password: 'orbelle88' })
      expect((await userOf(right.data.auth_token)).id).toBe(LIN)
    },
  )

  test('after five wrong passwords the right one has to wait', async () => {
    const login = (password: string) => ask('app.user/user/login_for_pwd', { account: '周野', password })
    // The five go out together, so the count of failures must also hold for requests that overlap.
    const wrong = await Promise.all(Array.from({ length: 5 }, (_, i) => login(`wrong-${i}`)))
    expect(wrong.every((reply) => reply.errcode !== 0)).toBe(true)
    // The password is right here; the refusal comes from the lock, which has to be over eleven
    // minutes later.
    expect((await login('orbelle88')).errcode).not.toBe(0)
    shop.mall.moveClock(11 * MINUTE)
    expect((await login('orbelle88')).errcode).toBe(0)
  })

  test('registering refuses a taken number and name without using up the code', async () => {
    const form = { mobile: NUMBER, username: 'newcomer', password: 'secret1', verifycode: SAMPLE_CODE }
    // Even the taken number gets a code, so that its refusal below can't be put down to a missing
    // one.
    await ask('app.util/verify_code/sms', { mobile: '13800138000', type: 'register' })
    await ask('app.util/verify_code/sms', { mobile: NUMBER, type: 'register' })
    expect((await ask('app.user/user/register', { ...form, mobile: '13800138000' })).errcode).not.toBe(0)
    expect((await ask('app.user/user/register', { ...form, username: '林小满' })).errcode).not.toBe(0)
    // The same code was sent along with the taken name just before. Success here shows that the
    // refusal did not spend it.
    expect((await ask('app.user/user/register', form)).errcode).toBe(0)
    const login = await ask('app.user/user/login_for_pwd', { account: 'newcomer', password: 'secret1' })
    expect((await userOf(login.data.token)).mobile).toBe(NUMBER)
  })

  test('a token ends with the sign-out and with a new password, which gives a new one', async () => {
    // Three sign-ins of one person give three tokens, each needed for a different ending: `gone`
    // is signed out, `phone` changes the password, `tablet` is the bystander that must lose its
    // access too.
    const phone = shop.mall.signIn(LIN)
    const tablet = shop.mall.signIn(LIN)
    const gone = shop.mall.signIn(LIN)
    await ask('app.user/auth/logout', {}, gone)
    expect((await ask('app.user/account_manage/get_user', {}, gone)).errcode).toBe(60001)

    // No number is given: this route finds it through the token.
    await ask('app.util/verify_code_auth/sms', { type: 'login_pwd' }, phone)
    const form = { password: 'changed9', confirm_password: 'changed9', verifycode: SAMPLE_CODE }
    const reply = await ask('app.user/account_manage/resetpwd', form, phone)
    expect((await ask('app.user/account_manage/get_user', {}, tablet)).errcode).toBe(60001)
    expect((await userOf(reply.data.auth_token)).id).toBe(LIN)

    // One form serves both requests: the first needs number and purpose, the second also the code
    // and the new password.
    const found = { mobile: '13800138000', type: 'find_pwd', verifycode: SAMPLE_CODE, password: 'changed8' }
    await ask('app.util/verify_code/sms', found)
    expect((await ask('app.user/user/findpwd', found)).errcode).toBe(0)
    expect((await ask('app.user/account_manage/get_user', {}, reply.data.auth_token)).errcode).toBe(60001)
  })

  test('an outside account signs in, belongs to one person, and its ticket works once', async () => {
    // Each call opens the sign-in page again for a fresh ticket. The ticket sits in JSON inside
    // HTML, so its quotes appear as `&quot;` and the pattern has to match them in that form.
    const ticket = async () => {
      const page = await (await shop.fetch(new Request(`${ORIGIN}/play/sign-in?provider=weixin`))).text()
      return /access_token&quot;:&quot;(\w+)/.exec(page)![1]!
    }
    const enterWith = (access_token: string, who?: number) =>
      ask('app.user/user/wx_app_login', { access_token, userInfo: '{}' }, who)

    expect((await enterWith('made-up')).errcode).not.toBe(0)
    const used = await ticket()
    // Sent with LIN's token, the ticket ties the outside account to LIN. The later sign-in without
    // a token finds LIN through that tie, and ZHOU can't take the account over.
    expect((await enterWith(used, LIN)).errcode).toBe(0)
    expect((await enterWith(used)).errcode).not.toBe(0)
    expect((await userOf((await enterWith(await ticket())).data.token)).id).toBe(LIN)
    expect((await enterWith(await ticket(), ZHOU)).errcode).not.toBe(0)
  })

  test('who comes with Alipay counts for the inviter, whom only the first of two requests names', async () => {
    const { invite_code } = await userOf(shop.mall.signIn(LIN))
    const page = await (await shop.fetch(new Request(`${ORIGIN}/play/sign-in?provider=alipay`))).text()
    // With the escaped quotes removed, only punctuation is left between the key and its value,
    // which `\W+` skips.
    const auth_code = /auth_code\W+(\w+)/.exec(page.replaceAll('&quot;', ''))![1]!
    // Both requests carry the same `sess_id`. It is the one link between them, since the second
    // has no invite code.
    const session = { sess_id: 'a-phone' }
    await ask('app.user/user/alipay_auth_info', { ...session, invite_code })
    const reply = await ask('app.user/user/alipay_app_login', { ...session, 'result[auth_code]': auth_code })
    expect((await userOf(reply.data.token)).pid).toBe(LIN)
  })
})

describe('the account', () => {
  test('a number changes only after the old one is proven, and never to a taken one', async () => {
    const bind = (mobile: string, who = LIN) =>
      ask('app.user/account_manage/reset_mobile', { mobile, verifycode: SAMPLE_CODE }, who)
    // Codes go to both numbers beforehand, so the two refusals below have other reasons than a
    // missing code.
    for (const mobile of [NUMBER, '13800138000']) {
      await ask('app.util/verify_code/sms', { mobile, type: 'change_mobile' })
    }
    expect((await bind(NUMBER)).errcode).not.toBe(0)
    expect((await bind('13800138000', ZHOU)).errcode).not.toBe(0)

    await ask('app.util/verify_code_auth/sms', { type: 'check_mobile' }, LIN)
    // This proves the old number. The code ordered for NUMBER at the start still works afterwards,
    // so the refused attempt has not spent it.
    await ask('app.user/account_manage/verifycode_mobile', { verifycode: SAMPLE_CODE }, LIN)
    expect((await bind(NUMBER)).errcode).toBe(0)
    expect((await userOf(shop.mall.signIn(LIN))).mobile).toBe(NUMBER)

    const next = '13912345679'
    await ask('app.util/verify_code/sms', { mobile: next, type: 'change_mobile' })
    // The proof covers a single change: a second one fails despite a fresh code for the new
    // number.
    expect((await bind(next)).errcode).not.toBe(0)
  })

  test('a pay password has six digits and needs a bound number', async () => {
    const set = (password: string, who = LIN) =>
      ask(
        'app.user/account_manage/reset_paypwd',
        { password, confirm_password: password, verifycode: SAMPLE_CODE },
        who,
      )
    const check = (pay_password: string) => ask('app.user/account_manage/check_paypwd', { pay_password }, LIN)
    // ZHOU has no bound number to send a code to, which has an error code of its own.
    expect((await ask('app.util/verify_code_auth/sms', { type: 'pay_pwd' }, ZHOU)).errcode).toBe(60003)
    await ask('app.util/verify_code_auth/sms', { type: 'pay_pwd' }, LIN)
    // The refused letters must not spend the code, because the valid password on the next line
    // uses the same one.
    expect((await set('abcdef')).errcode).not.toBe(0)
    expect((await set('246813')).errcode).toBe(0)
    expect((await check('135790')).errcode).not.toBe(0)
    expect((await check('246813')).errcode).toBe(0)
  })

  test('a message read by its owner is read, and by others is not there', async () => {
    const unread = async () => (await ask('app.index/index/user_msg_count', {}, LIN)).data.msg_count
    const before = await unread()
    const [message] = (await ask('app.user/msg/msg_list', { system_type: '2' }, LIN)).data.data.data
    // For ZHOU the message must look absent, and the attempt must not lower LIN's unread count.
    expect((await ask('app.user/msg/update_msg_read', { id: message.id }, ZHOU)).errcode).not.toBe(0)
    expect(await unread()).toBe(before)
    await ask('app.user/msg/update_msg_read', { id: message.id }, LIN)
    expect(await unread()).toBe(before - 1)
  })
})

describe('addresses', () => {
  const form = {
    consignee_id: '0',
    consignee: '周野',
    mobile: NUMBER,
    address: '龙井路 1 号',
    province_id: '330000',
    cityid: '330100',
    region_id: '330106',
    is_default: '0',
  }
  const save = (more = {}, who = ZHOU) => ask('app.user/consignee/consignee_save', { ...form, ...more }, who)
  const list = async (more = {}, who = ZHOU) =>
    (await ask('app.user/consignee/consignee_list', more, who)).data.data

  test('the first is the default until another one takes over', async () => {
    // Id 0 asks for the default address. ZHOU has none yet, so the reply holds no record.
    expect(await list({ id: '0' })).toBeUndefined()
    const first = (await save()).data.jump_info.id
    const second = (await save({ is_default: '1', consignee: '老周' })).data.jump_info.id
    const flags = (await list()).map((row: { id: number; is_default: number }) => [row.id, row.is_default])
    // The default comes first in the list, and the older address has lost its flag: two defaults
    // must not exist side by side.
    expect(flags).toEqual([
      [second, 1],
      [first, 0],
    ])
    expect(await list({ id: '0', cart: '1' })).toMatchObject({ id: second, area: '浙江省杭州市西湖区' })
    expect((await list({ id: String(first) })).id).toBe(first)
  })

  // The last row carries a placeholder, because the id of LIN's address is known only once the
  // mall runs. The test swaps it for the real one.
  test.each([
    ['no name', { consignee: '' }],
    ['no area', { province_id: '0', cityid: '0', region_id: '0' }],
    ['a city of another province', { province_id: '320000' }],
    ["somebody else's address", { consignee_id: 'of-lin' }],
  ])('%s is refused', async (_, more) => {
    const [other] = await list({}, LIN)
    const fields = 'consignee_id' in more ? { consignee_id: String(other.id) } : more
    expect((await save(fields)).errcode).not.toBe(0)
    expect(await list()).toEqual([])
    // LIN's address has to be unchanged as well, so a refused save may neither add a row nor
    // overwrite one.
    expect(await list({}, LIN)).toContainEqual(other)
  })

  test('only an order minds where the mall does not deliver', async () => {
    // A region of 0 is accepted when province and city are given, unlike the row with three zeros
    // above.
    const far = { province_id: '460000', cityid: '460200', region_id: '0' }
    await save(far)
    expect((await list())[0]).toMatchObject({ disabled: 0, disabled_msg: '' })
    // A cart or a goods id turns the list into one for an order, and then the same address is
    // disabled with a reason.
    for (const asked of [{ cart: '1' }, { goods_id: '101' }]) {
      expect((await list(asked))[0].disabled).toBe(1)
      expect((await list(asked))[0].disabled_msg).not.toBe('')
    }
  })

  // The Shanghai street bears Beijing's name and must not move the address there. Without a
  // district the result stays at the city, as for 220100, and 0 means that no area was found.
  test.each([
    ['浙江省杭州市西湖区文三路 398 号', 330106],
    ['上海市黄浦区北京东路 1 号', 310101],
    ['吉林省长春市人民大街', 220100],
    ['Somewhere at sea', 0],
  ])('%s lies in %i', (address, id) => expect(regionIn(address)).toBe(id))

  // The English name drops the kind of area and doesn't repeat a name: prefecture and city of Dali
  // give one "Dali". The apostrophe in Yan'an and the full "Zhaoxian" are kept.
  test.each([
    [330106, '浙江省杭州市西湖区', 'Zhejiang Hangzhou Xihu'],
    [110105, '北京市朝阳区', 'Beijing Chaoyang'],
    [610602, '陕西省延安市宝塔区', "Shaanxi Yan'an Baota"],
    [532901, '云南省大理白族自治州大理市', 'Yunnan Dali'],
    [130133, '河北省石家庄市赵县', 'Hebei Shijiazhuang Zhaoxian'],
  ])('area %i is called %s or %s', (id, zh, en) => expect([areaOf(id), areaOf(id, 'en')]).toEqual([zh, en]))

  test('a bare point of the map gets the areas of the nearest place, and none at sea', async () => {
    const compare = async (lat: string, lng: string) =>
      (await ask('app.user/consignee/compare_address', { address: '', lat, lng }, LIN)).data.data
    expect(await compare('30.26', '120.13')).toEqual({
      province: { id: 330000, name: '浙江省' },
      city: { id: 330100, name: '杭州市' },
      region: { id: 330106, name: '西湖区' },
    })
    expect(await compare('25', '150')).toBeUndefined()
  })
})

test('a phone reads the QR code of an invitation', async () => {
  const url = `${ORIGIN}/h5/pages-other/pages/account/register/register`
  const { data } = (await ask('app.user/invite/invite', { url }, LIN)).data
  expect(data.url).toBe(`${url}?invite_code=${data.invite_code}`)
  expect((await shop.fetch(new Request(data.qrcode))).status).toBe(200)

  // Pixels per module of the code. A blank margin of four modules on each side accounts for the 8
  // below: 25 modules would give (25 + 8) * 4 = 132 pixels.
  const scale = 4
  const code = qrCode(data.url)
  const side = (code.length + 8) * scale
  // Four bytes per pixel, all 255, make an opaque white ground.
  const pixels = new Uint8ClampedArray(side * side * 4).fill(255)
  for (let at = 0; at < side * side; at++) {
    // Turns a pixel index into a module, less the margin. With a side of 132, pixel 2128 lies in
    // row 16 and column 16, which is module 0, 0.
    const [row, column] = [Math.floor(at / side / scale) - 4, Math.floor((at % side) / scale) - 4]
    // In the margin the indexes fall outside the code, so the lookup gives undefined and the pixel
    // stays white. Three bytes are cleared, not four, to keep the pixel opaque.
    if (code[row]?.[column]) pixels.fill(0, at * 4, at * 4 + 3)
  }
  expect(jsQR(pixels, side, side)?.data).toBe(data.url)
})
