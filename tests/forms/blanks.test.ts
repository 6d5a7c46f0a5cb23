/*
 * Types words with blanks around them into search fields and the password login, submits, and
 * compares what was sent. Searches and account names must be trimmed, while a password must keep
 * its blanks because they may belong to it.
 */
import { expect, test } from 'vitest'
import { open } from '../kit'

/* Keyboards and copied texts leave a blank behind the last word. */

test.each([
  ['pages-other/pages/seller/seller_list/seller_list', 'app.seller/seller/search_seller', 'keywords'],
  ['pages-other/pages/city/city/city', 'app.city/city/search_city', 'keywords'],
  [
    'pages-account/pages/community/address_select/address_select',
    'app.community/community/get_store',
    'address',
  ],
  [
    'takeout/pages/to_seller/seller_detail/store_goods_search',
    'app.to_seller/goods/seller_goods',
    'keywords',
  ],
] as const)('%s looks for a word without the blanks around it', async (path, route, name) => {
  const app = await open(`/${path}`, { query: { seller_id: 1 } })
  await app.settled()
  const field = app.root.querySelector<HTMLInputElement>('input')!
  // The field is found by its own placeholder, as each page words it differently. Submitting the
  // form stands in for the search key of a keyboard.
  await app.type(field.placeholder, ' 湖滨 ')
  field.form!.requestSubmit()
  await app.settled()
  // Takes the latest request, because a page may have loaded its list before the search.
  expect(app.sent(route).at(-1)).toMatchObject({ [name]: '湖滨' })
})

test('an account name goes out without the blanks around it, a password as typed', async () => {
  const app = await open('/pages-other/pages/account/pwd-login/pwd-login')
  await app.type('请输入帐号/手机号/邮箱', ' lin@example.com ')
  await app.type('密码6-16位数字+英文', ' orbelle88 ')
  const picture = await app.see(/^图片验证码: \w/)
  // The picture's label ends in the code, so the part behind ': ' can be typed in.
  await app.type('请输入图片验证码', picture.getAttribute('aria-label')!.split(': ')[1]!)
  await app.tap('登录')
  await app.settled()
  expect(app.sent('app.user/user/login_for_pwd')).toMatchObject([
    { account: 'lin@example.com', password: ' orbelle88 ' },
  ])
})
