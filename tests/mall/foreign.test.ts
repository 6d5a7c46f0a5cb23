/*
 * Switches a fresh mall to its foreign mode and checks how its answers differ in form and in
 * strictness. The requests go through fetch as form posts, so values travel as text and the caller
 * passes the token itself. One test reads value types, one follows a token through its renewal,
 * and one sends an address back with a field missing.
 */
import { expect, test } from 'vitest'
import { LIN } from '@mall/people/seed'
import { freshMall, ORIGIN } from '../kit/mall'

function foreignMall() {
  const { mall, subjects, fetch } = freshMall()
  subjects.foreign.on = true
  return {
    token: mall.signIn(LIN),
    async ask(route: string, form: Record<string, string>) {
      const body = new URLSearchParams(form).toString()
      return (await fetch(new Request(`${ORIGIN}/${route}`, { method: 'POST', body }))).json()
    },
  }
}

test('a foreign mall writes the same in other ways', async () => {
  const { ask, token } = foreignMall()
  const { errcode, message, data } = await ask('app.util/init', {})
  expect({ errcode, message }).toEqual({ errcode: '0', message: null })
  expect(data).toMatchObject({ auth_token_name: 'user_token', global: '0' })
  // The list is an object whose keys jump from 0 to 2, so a reader can't treat it as an array or
  // count on index 1.
  expect(data.lang_list).toEqual({ 0: { name: '简体中文', lang: 'zh' }, 2: { name: 'English', lang: 'en' } })
  const user = await ask('app.user/account_manage/get_user', { user_token: token })
  expect(user.data.data).toMatchObject({ id: '10086', mobile: 13800138000 })
})

test('it renews a token, and the old one ends when the new one is used', async () => {
  const { ask, token } = foreignMall()
  const user = async (user_token: string) => ask('app.user/account_manage/get_user', { user_token })
  const renewed = (await user(token)).data.auth_token
  expect(renewed).not.toBe(token)
  // The old token must be tried before the renewed one is first used, because that use is what
  // ends it.
  expect((await user(token)).errcode).toBe('0')
  expect((await user(renewed)).errcode).toBe('0')
  expect((await user(token)).errcode).toBe('60001')
})

test('it refuses an address that comes back without a field', async () => {
  const { ask, token } = foreignMall()
  const sent = { user_token: token, module: 'order' }
  const refusalOf = async (address: object) => {
    const user_consignee = JSON.stringify(address)
    return (await ask('app.order/order/count_buy_total', { ...sent, user_consignee })).message
  }
  const [address] = Object.values(
    (await ask('app.user/consignee/consignee_list', sent)).data.data,
  ) as object[]
  // Picks the first field with a falsy value; the test needs a seeded address that has one.
  const [empty] = Object.entries(address!).find(([, value]) => !value)!
  // The rest is refused for the empty cart.
  expect(await refusalOf(address!)).not.toContain('came back')
  // JSON.stringify leaves out undefined values, so the field is absent from the request instead of
  // empty.
  expect(await refusalOf({ ...address, [empty]: undefined })).toBe(
    `user_consignee came back without ${empty}`,
  )
})
