/*
 * Sends merchant applications straight to the mall, without any page, to show that the mall checks
 * them itself. Each case spoils one field of an otherwise valid form.
 */
import { expect, test } from 'vitest'
import { SAMPLE_CODE } from '@mall/people/codes'
import { freshMall } from '../kit/mall'

const APPLY = 'app.seller/seller/tobe_supplier'
const picture = '["https://mall.example/files/1"]'
const good = {
  name: '小满菜园',
  username: 'xiaoman',
  password: 'secret88',
  confirm_password: 'secret88',
  contact_mobile: '13800138000',
  legal_idcard_number: '33010619900101123X',
  verify_code: SAMPLE_CODE,
  province_id: 330_000,
  cityId: 330_100,
  region_id: 0,
  category: '[{"channel_id":210,"category_id":212}]',
  logo: picture,
  gallery: picture,
  company_license: picture,
}

test.each([
  { name: '半山茶舍' },
  { name: '<b>' },
  { username: 'banshan' },
  { confirm_password: 'other888' },
  { region_id: 310_101 },
  { category: '[null]' },
  { category: '[{"channel_id":1,"category_id":212}]' },
  { logo: '["javascript:alert(1)"]' },
  { company_license: '[]' },
  { verify_code: '000000' },
])('an application with %o is refused, and the code stays good', async (bad) => {
  const { ask } = freshMall()
  // One code is requested and then used for both applications. The second can succeed only if the
  // refusal did not use the code up, even where the code itself was wrong.
  await ask('app.util/verify_code/sms', { mobile: good.contact_mobile, type: 'seller_apply' })
  expect((await ask(APPLY, { ...good, ...bad })).errcode).toBe(1)
  expect((await ask(APPLY, good)).errcode).toBe(0)
})
