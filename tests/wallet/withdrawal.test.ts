/*
 * Walks through withdrawing points and keeping bank cards as a user does, by tapping and typing in
 * the running app. Most tests open a page, fill it in and submit, then compare three things: what
 * the page shows, which requests were sent, and what the mall's ledger holds. The network is
 * troubled, held or answered by hand where a test needs a failure or a certain list of cards. The
 * small helpers below carry the steps that the withdrawal tests share.
 */
import { describe, expect, test } from 'vitest'
import wallet from '@mall/modules/wallet'
import { SAMPLE_CODE } from '@mall/people/codes'
import { ZHOU } from '@mall/people/seed'
import { browserBack, LIN, until } from '../kit'
import { open, type App } from './kit'

const PAGES = '/pages-account/pages/withdraw/withdraw'
const FORM = `${PAGES}/withdraw_operation`
const CARDS = '/pages-account/pages/account/bankcard/bankcard_list'
const CARD_FORM = '/pages-account/pages/account/bankcard/bankcard_detail'
const APPLY = 'app.user/withdraw/withdraw_apply'
const SAVE = 'app.user/bank_card/bankcard_save'
const AMOUNT = '请输入提现积分'
const CODE = '请输入手机验证码'

const typed = (app: App, field: string) => (app.find(field) as HTMLInputElement).value
const score = (app: App) => app.subjects.ledger.amount(LIN, 'points')
/**
 * The newest application comes last, so this has to be read after the submit that files it.
 */
const latest = (app: App) => [...app.subjects.use(wallet).withdrawals.all.values()].at(-1)!
/**
 * The search is limited to the form's own page, so that a large button of another page in the
 * document is not tapped instead.
 */
const submit = (app: App) =>
  app.tap(app.root.querySelector<HTMLElement>(`[data-page="${FORM.slice(1)}"] .size-large`)!)

/**
 * The code is typed only once the countdown shows that it was requested. Submitting is left to the
 * caller.
 */
async function fill(app: App, amount: string): Promise<void> {
  await app.type(AMOUNT, amount)
  await app.tap('获取验证码')
  await app.see(/\d+ s/)
  await app.type(CODE, SAMPLE_CODE)
}

/**
 * Opens the form directly, with no page before it, so going back from here leads home.
 */
async function form(): Promise<App> {
  const app = await open(FORM, { signedIn: true })
  await app.settled()
  return app
}

describe('withdrawing', () => {
  // The last column is what the score has lost in the end: all 290.51 points once approved,
  // nothing once refused. The 2.76 paid out and the fee of 0.15 make 2.91, which is 290.51 points
  // at 0.01 each, rounded.
  test.each([
    ['approve', '已到账', /¥2\.76 已转入/, 290.51],
    ['refuse', '已驳回', /已全额退回/, 0],
  ] as const)('to a new card, and the office says %s', async (action, state, reply, taken) => {
    const app = await open(`${PAGES}/withdraw`, { signedIn: true })
    const before = score(app)
    await app.see('提现明细')
    await app.tap('提现')
    await app.onPage(FORM)
    await app.tap('招商银行(8820)')
    await app.tap('添加银行卡')
    await app.type('请输入开户人姓名', '林小满')
    await app.type('请输入开户行名称', '宁波银行')
    await app.type('请输入开户银行卡卡号', '6222 0000 1111 4321')
    await app.tap('确认添加')
    await app.onPage(FORM)
    // The spaces typed into the number are not sent.
    expect(app.sent(SAVE)).toMatchObject([{ bank_account_number: '6222000011114321' }])
    await app.tap('宁波银行')
    await app.see('宁波银行(4321)')
    await fill(app, '290.51')
    await app.see('¥0.15')
    await submit(app)
    // The second tap stands for an impatient user, and must not file a second withdrawal.
    await submit(app)
    await app.onPage('/pages-account/pages/account/account_detail/score')
    await app.see('-290.51')
    expect(app.sent(APPLY)).toHaveLength(1)

    const section = app.subjects.office.sections.find(({ title }) => title === 'Withdrawals')!
    await section.actions[`${action}-withdrawal`]!({ id: String(latest(app).id) })
    expect(score(app)).toBe(before - taken)
    await browserBack()
    await app.onPage(FORM)
    // Going back after a success finds an empty form, so the same withdrawal is not sent again by
    // a stray tap.
    expect([typed(app, AMOUNT), typed(app, CODE)]).toEqual(['', ''])
    await browserBack()
    await app.tap('提现明细')
    await app.tap('手续费 ¥0.15')
    for (const text of [reply, state, '宁波银行(4321) 林小满']) await app.see(text)
  })

  test.each([
    ['an amount out of bounds', '99', SAMPLE_CODE, /提现金额区间是100-/],
    ['a wrong code', '200', '111111', '验证码错误'],
  ])('%s gets a clear word and stays typed', async (_, amount, code, word) => {
    const app = await form()
    const before = score(app)
    await fill(app, amount)
    // This replaces the code that fill has typed. In the first case it is the same code, so only
    // the amount is at fault.
    await app.type(CODE, code)
    await submit(app)
    await app.see(word)
    expect([typed(app, AMOUNT), typed(app, CODE), score(app)]).toEqual([amount, code, before])
  })

  test('the field shows the normalised amount, and a decimal does not limit later ones', async () => {
    const app = await form()
    // The rows run in one field, one after another. The last shows that a leading zero goes, that
    // further decimals are cut and not rounded (.678 becomes .67), and that the single decimal of
    // 1.2 sets no limit.
    for (const [text, shown] of [
      ['1.2', '1.2'],
      ['1.2x', '1.2'],
      ['012345.678', '12345.67'],
    ] as const) {
      await app.type(AMOUNT, text)
      expect(typed(app, AMOUNT)).toBe(shown)
    }
  })

  test('without an answer it is not called a failure, and not sent again before the score is known', async () => {
    const app = await form()
    const before = score(app)
    await fill(app, '200')
    app.trouble(APPLY, 'lost')
    // With the score out of reach as well, the app cannot tell whether the withdrawal went
    // through.
    app.trouble('app.user/account_manage/get_user', 'down')
    await submit(app)
    await app.settled()
    expect(app.root.querySelector('.app-card[role=status]')?.textContent).toContain('可能已经生效')

    // This tap fetches the score in place of sending again. It is 200 lower, so the first request
    // did take effect.
    await submit(app)
    await app.see(String(before - 200))
    expect(app.sent(APPLY)).toHaveLength(1)
    await app.tap('查看')
    await app.see('审核中')
  })

  test('nor is it called one for somebody who has left the form', async () => {
    const app = await form()
    await fill(app, '200')
    // The request is held until the user is on the home page, so its loss comes to light only
    // there.
    const release = app.hold(APPLY)
    app.trouble(APPLY, 'lost')
    await submit(app)
    await app.tap('返回')
    await app.onPage('/pages/index/home/home')
    release()
    await app.see(/可能已经生效/)
  })

  test('without its terms the form offers another try in place of wrong bounds', async () => {
    const app = await open(FORM, {
      signedIn: true,
      network: ({ trouble }) => trouble('app.system/system/get_system_config', 'down'),
    })
    await app.tap(await until(() => app.root.querySelector<HTMLElement>('[data-state=failed] button')))
    await app.see('每1个月可进行一次提现')
  })

  test('a user without a mobile number is sent to bind one', async () => {
    const app = await open(`${PAGES}/withdraw`, { signedIn: ZHOU })
    await app.see('提现明细')
    await app.tap('提现')
    await app.onPage('/pages-account/pages/account/account_manage/mobile')
  })
})

describe('the chooser', () => {
  // The id ends the number, so each card has its own short name: card 2 is 000002, shown as 0002.
  const card = (id: number, is_default: '0' | '1') => ({
    id,
    is_default,
    bank_name: `Bank ${id}`,
    bank_account_name: 'Lin',
    bank_account_number: `00000${id}`,
  })
  const withCards = (...cards: object[]) =>
    open(FORM, {
      signedIn: true,
      network: ({ answer }) =>
        answer('app.user/bank_card/bank_list', { bank_list: { data: cards, current_page: 1, last_page: 1 } }),
    })

  // Cards 1 and 2 both claim to be the default, and the later one wins.
  test('takes the last default card', async () => {
    const app = await withCards(card(1, '1'), card(2, '1'), card(3, '0'))
    await app.see('Bank 2(0002)')
  })

  test('takes no other card by itself, and the form says so', async () => {
    const app = await withCards(card(1, '0'))
    await app.settled()
    await app.type(AMOUNT, '200')
    await app.see('请选择提现到的银行卡')
    await submit(app)
    await app.settled()
    expect(app.sent(APPLY)).toEqual([])
  })
})

describe('the card form', () => {
  test('names the first missing field', async () => {
    const app = await open(CARD_FORM, { signedIn: true })
    // Each round fills the field just named, so the next tap has to name the one after it. The
    // last field is filled but not submitted, so nothing may have been sent.
    for (const [word, field] of [
      ['开户人姓名不能为空', '请输入开户人姓名'],
      ['开户行名称不能为空', '请输入开户行名称'],
      ['银行卡号不能为空', '请输入开户银行卡卡号'],
    ] as const) {
      await app.tap('确认添加')
      await app.see(word)
      await app.type(field, '1')
    }
    expect(app.sent(SAVE)).toEqual([])
  })

  test('a refused edit keeps the id, so the next try adds no card', async () => {
    const app = await open(CARDS, { signedIn: true })
    await app.tap('招商银行')
    await app.type('请输入开户银行卡卡号', '12')
    await app.tap('确认修改')
    await app.see('银行卡号须为 12-19 位数字')
    await app.type('请输入开户银行卡卡号', '6214830100009999')
    // The switch takes the default mark off this card, which is why the list no longer shows the
    // word for it at the end.
    await app.tap(app.root.querySelector<HTMLElement>('[role=switch]')!)
    await app.tap('确认修改')
    await app.onPage(CARDS)
    await app.see('6214830100009999')
    // Still two cards: the second try has changed the one that was opened.
    expect(app.root.querySelectorAll('.bank-card')).toHaveLength(2)
    expect(app.find('常用')).toBeUndefined()
  })

  test('stays when deleting is refused, and leaves when it is done', async () => {
    const app = await open(CARDS, { signedIn: true })
    await app.tap('招商银行')
    app.trouble('app.user/bank_card/bank_delete', 'refused')
    // The refusal meets only the first round, which stays on the form. The second deletes the card
    // and returns to the list.
    for (const page of [CARD_FORM, CARDS]) {
      await app.tap('删除')
      await app.tap('确定')
      await app.settled()
      await app.onPage(page)
    }
    await app.gone('招商银行')
  })
})
