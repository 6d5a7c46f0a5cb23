/*
 * Checks how typed and pasted text turns into amounts, points, phone numbers and codes, partly by
 * calling amountIn and contactNumber directly and partly through the fields of opened pages. The
 * page tests enter text through the browser's own editing commands, so the field's input handling
 * and caret take part. They then read the field's value, the amount offered for payment or the
 * form sent to the mall. The same characters may mean different things typed and pasted, so the
 * helper enter takes a flag for it.
 */
import { expect, test } from 'vitest'
import { nextTick } from 'vue'
import { SAMPLE_CODE } from '@mall/people/codes'
import { amountIn } from '@/components/amount-text'
import { contactNumber } from '@/components/typed-text'
import { fakePhone, open, until } from '../kit'

const CASH = '/pages-account/pages/cash_order/orderpay/cash_order_confirm'
const POINTS = '/score/pages/score_account'

type App = Awaited<ReturnType<typeof open>>

/** Types as a keyboard does, or pastes the whole text at once. */
async function enter(app: App, field: string | RegExp, text: string, isPasted = false) {
  const input = (await app.see(field)) as HTMLInputElement
  input.focus()
  // Selecting everything makes the first insertion replace the old text. An empty text inserts
  // nothing, so the old value then stays, selected.
  input.select()
  // A string is walked character by character, one edit each, so the field can correct itself
  // between keys; the one-element array arrives as a single edit.
  for (const part of isPasted ? [text] : text) document.execCommand('insertText', false, part)
  return input
}

// Digits beyond two decimals are cut, not rounded: "12.345" gives "12.34", and "12" without
// decimals. A point that belongs to a word is no decimal point, so "Rs.1,250" is 1250, while a
// bare ".5" becomes "0.5".
test.each([
  ['', '', ''],
  ['.', '0.', '0'],
  ['.5', '0.5', '0'],
  ['¥.5', '0.5', '0'],
  ['0', '0', '0'],
  ['00', '0', '0'],
  ['05', '5', '5'],
  ['0080', '80', '80'],
  ['00.5', '0.5', '0'],
  ['100', '100', '100'],
  ['12.', '12.', '12'],
  ['12.345', '12.34', '12'],
  ['1..2', '1.2', '1'],
  ['1.2.3', '1.23', '1'],
  ['-1.2e3', '1.23', '1'],
  ['-1e3 元', '13', '13'],
  ['Rs. 12.50', '12.50', '12'],
  ['Rs.1,250', '1250', '1250'],
  ['每人，12.50元', '12.50', '12'],
  ['¥ 12.50', '12.50', '12'],
])('the amount in "%s" is "%s", without decimals "%s"', (text, amount, whole) =>
  expect([amountIn(text), amountIn(text, true)]).toEqual([amount, whole]),
)

test('an amount has a decimal point, whichever sign the keyboard has for it', async () => {
  const app = await open(CASH, { signedIn: true, query: { store_id: 501, seller_id: 11 } })
  // A typed comma is a decimal point at once, because the field can't know what follows. "1,250"
  // therefore stands at "1.25" after four keys, and the last 0 is a third decimal and is dropped.
  const typed = {
    '12,50': '12.50',
    '12。5': '12.5',
    '１２，５': '12.5',
    '.5': '0.5',
    ',5': '0.5',
    '1,250': '1.25',
  }
  // A pasted text is seen whole, so a comma before three digits groups thousands and "1,250" is
  // 1250, while "12,50" still has two decimals.
  const pasted = {
    '1,250.00': '1250.00',
    '1,250': '1250',
    '12,50': '12.50',
    '¥1,250,000': '1250000',
    'Rs. 12.50': '12.50',
    '12..5': '12.5',
    '【山野运动旗舰店】您本次消费金额为1250.00元': '1250.00',
    '【山野运动旗舰店】您本次消费金额为人民币1,250.00元，谢谢惠顾': '1250.00',
  }
  for (const [text, amount] of Object.entries(typed))
    expect([text, (await enter(app, '请输入金额', text)).value]).toEqual([text, amount])
  for (const [text, amount] of Object.entries(pasted))
    expect([text, (await enter(app, '请输入金额', text, true)).value]).toEqual([text, amount])

  const input = await enter(app, '请输入金额', '1250')
  // A comma typed between 12 and 50 splits the number there, and the caret has to end up behind
  // the new point, at 3.
  input.setSelectionRange(2, 2)
  document.execCommand('insertText', false, ',')
  expect([input.value, input.selectionEnd]).toEqual(['12.50', 3])
  await enter(app, '请输入金额', '30')
  input.setSelectionRange(1, 1)
  // Nobody knows which number is meant.
  for (const text of [
    '【山野运动旗舰店】您本次消费金额为1,250元',
    '共3件，45.00元',
    '12月28日消费58元',
    '数量 2 45.00元',
    '尾号8820 45.00元',
  ]) {
    // The first text goes in between 3 and 0; the later ones would replace the whole selected
    // value. Either way the 30 must survive.
    document.execCommand('insertText', false, text)
    expect([text, input.value]).toEqual([text, '30'])
    input.select()
  }
  await enter(app, '请输入金额', '20,')
  await app.see('支付 ¥20.00')
})

test('a corrected amount is what stands in the field', async () => {
  const app = await open(CASH, { signedIn: true, query: { store_id: 501, seller_id: 11 } })
  // Each row deletes the digits before the caret and types a 3. "100" passes through "00": were
  // that tidied to "0" on the way, the result would be 30 and not 300.
  for (const [before, count, after] of [
    ['0.50', 1, '3.50'],
    ['12.50', 2, '3.50'],
    ['100', 1, '300'],
  ] as const) {
    const input = await enter(app, '请输入金额', before)
    input.setSelectionRange(count, count)
    for (let i = 0; i < count; i++) document.execCommand('delete')
    document.execCommand('insertText', false, '3')
    expect(input.value).toBe(after)
    await app.see(`支付 ¥${Number(after).toFixed(2)}`)
  }

  const input = await enter(app, '请输入金额', '')
  for (const composed of ['１', '１２', '１２，', '１２，５']) {
    // While an input method is composing, the field must leave its text alone, though the page
    // already counts 12.50. Only the end of the composition rewrites it to "12.5".
    input.value = composed
    input.dispatchEvent(new InputEvent('input', { data: composed, isComposing: true, bubbles: true }))
    await nextTick()
    expect(input.value).toBe(composed)
  }
  await app.see('支付 ¥12.50')
  input.dispatchEvent(new CompositionEvent('compositionend', { data: '１２，５', bubbles: true }))
  expect(input.value).toBe('12.5')
})

test.each([
  ['a withdrawal', '/pages-account/pages/withdraw/withdraw/withdraw_operation', '请输入提现积分', '12.5'],
  ['a commission', '/prorate/pages/pr_account/pr_account/do_withdraw', '请输入提现金额', '12.5'],
  ['a transfer', `${POINTS}/transfer/transfer?store_id=501`, '请输入积分数量', '12'],
  ['a recharge', `${POINTS}/score_recharge/recharge_operation`, '请输入充值积分数', '12'],
  ['a whole price', '/pages-other/pages/goods/goods_list/goods_list', '最低价', '12'],
  ['a price', '/prorate/pages/pr_goods/pr_goods/list', '最低价', '12.5'],
])('12,5 is never 125 in %s', async (_, path, field, amount) => {
  const [page = '', query] = path.split('?')
  const app = await open(page, { signedIn: true, query: Object.fromEntries(new URLSearchParams(query)) })
  // The price fields of the goods lists are in the filter drawer, which has to be opened first.
  if (field === '最低价') await app.tap('筛选')
  const input = await enter(app, field, '12,5')
  input.blur()
  await until(() => input.value === amount)
})

test('nobody buys 0 points: a first 0 leaves the field empty', async () => {
  const app = await open(`${POINTS}/score_recharge/recharge_operation`, { signedIn: true })
  for (const [typed, points] of Object.entries({ '0': '', '05': '5', '10': '10' }))
    expect([typed, (await enter(app, '请输入充值积分数', typed)).value]).toEqual([typed, points])
})

// Spaces, hyphens, the +86 prefix and full-width digits all have to come down to 13800138000.
test.each(['138 0013 8000', '+86 138-0013-8000', '１３８００１３８０００'])(
  'a number written as %s signs in, and is a takeout address’s',
  async (number) => {
    const app = await open('/pages-other/pages/account/pwd-login/pwd-login')
    await app.type('请输入帐号/手机号/邮箱', number)
    await app.type('密码6-16位数字+英文', 'orbelle88')
    const captcha = (await app.see(/^图片验证码: \w/)).getAttribute('aria-label')!
    await app.type('请输入图片验证码', captcha.split(': ')[1]!.replaceAll(' ', ''))
    await app.tap('登录')
    await app.onPage('pages/index/home/home')
    await app.close()

    const place = { ok: true, name: '断桥', address: '北山街', latitude: 30.26, longitude: 120.15 } as const
    fakePhone({ places: { pick: async () => place } })
    const form = await open('/takeout/pages/to_account/consignee/consignee_detail', { signedIn: true })
    await form.type('姓名', '小林')
    await form.type('手机号', number)
    await form.tap('选择收货地址')
    await form.type('例：5号楼203室', '2 号亭')
    await form.settled()
    await form.tap('保存并使用')
    await until(() => form.sent('app.user/consignee/consignee_save')[0]?.mobile === '13800138000')
  },
)

test.each(['246 810', '246-810', '２４６８１０', '24681099'])(
  'of a pasted code %s the six digits count',
  async (text) => {
    const app = await open('/pages-account/pages/withdraw/withdraw/withdraw_operation', { signedIn: true })
    const input = await enter(app, '请输入手机验证码', text, true)
    expect(input.value).toBe(SAMPLE_CODE)
    // One too many, at the end and in the middle.
    await enter(app, '请输入手机验证码', `${SAMPLE_CODE}77`)
    expect(input.value).toBe(SAMPLE_CODE)
    // With six digits in place, a seventh in the middle is refused. It must not push out the last
    // digit, and the caret stays at 2.
    input.setSelectionRange(2, 2)
    document.execCommand('insertText', false, '7')
    expect([input.value, input.selectionEnd]).toEqual([SAMPLE_CODE, 2])
  },
)

// Only a text that is a mobile number as a whole is reduced to digits. An extension or a note
// behind it keeps the text as it was written.
test.each([
  ['１３８ ００１３－８０００', '13800138000'],
  ['+86 138-0013-8000', '13800138000'],
  ['0571-8888 1234 转 5', '0571-8888 1234 转 5'],
  ['13800138000 妈妈', '13800138000 妈妈'],
])('the contact number %s is sent as %s', (typed, sent) => expect(contactNumber(typed)).toBe(sent))
