/*
 * Checks that an account form closed while its request is still on the way finishes its work all
 * the same: the stored user takes over the change, and a refusal is still shown on the page
 * beneath. Both tests start on a page outside the account forms, hold the reply, save, go back and
 * only then release it. The hold has to come before the tap on save, or the reply could arrive
 * while the form is still open.
 */
import { expect, test } from 'vitest'
import { SAMPLE_CODE } from '@mall/people/codes'
import { navigateBack, navigateTo } from '@/runtime/stack'
import { setUserInfo, store } from '@/shell/store'
import { loadUserInfo } from '@/shell/user'
import { open } from '../kit'

const START = 'pages-other/pages/system/about_us/about_us'
const RENAME = 'reset_avatar_email_username'
const digits = { 请输入密码6位数字: '112233', '请再次输入密码(6位数字)': '112233' }

test.each([
  ['username', RENAME, { 请输入要修改的昵称: '小满' }, { username: '小满' }],
  ['email', RENAME, { 请输入邮箱: 'man@example.com' }, { email: 'man@example.com' }],
  ['pay_pwd', 'reset_paypwd', digits, { set_pay_password: 1 }],
] as const)(
  'the stored user follows when the form %s is closed before its reply',
  async (name, route, typed, changed) => {
    const app = await open(`/${START}`, { signedIn: true })
    // The flag starts at 0, so the 1 expected for pay_pwd has to come from the form.
    setUserInfo({ ...(await loadUserInfo())!, set_pay_password: 0 })
    navigateTo(`/pages-account/pages/account/account_manage/${name}`)
    for (const [field, text] of Object.entries<string>(typed)) await app.type(field, text)
    if (name === 'pay_pwd') {
      await app.tap('获取验证码')
      await app.see(/^\d+ s$/)
      await app.type('请输入验证码', SAMPLE_CODE)
    }
    const release = app.hold(`app.user/account_manage/${route}`)
    await app.tap('保存修改')
    navigateBack()
    await app.onPage(START)
    // Releasing before the form has gone would test an open form.
    await app.gone('保存修改')
    release()
    await expect.poll(() => store.userInfo).toMatchObject(changed)
  },
)

test('who leaves while a new name is sent hears that it was refused', async () => {
  const app = await open(`/${START}`, { signedIn: true })
  navigateTo('/pages-account/pages/account/account_manage/username')
  await app.type('请输入要修改的昵称', '小满')
  app.reply(`app.user/account_manage/${RENAME}`, { errcode: 1, message: '昵称已被使用' })
  const release = app.hold(`app.user/account_manage/${RENAME}`)
  await app.tap('保存修改')
  navigateBack()
  await app.onPage(START)
  release()
  await app.see('昵称已被使用')
})
