import { no, type Answer } from './answer'
import { play } from './played'
import { hasSampleServices } from './server'

type Fields = Record<string, unknown>

export interface SignIn {
  /** The providers that this phone can sign in with; no others are offered. */
  providers(): string[]
  weixin(): Promise<Answer<{ accessToken: string; userInfo: Fields }>>
  /** `authInfo` comes from the server. `reply` is Alipay's whole answer, its field `result` a JSON text. */
  alipay(authInfo: string): Promise<Answer<{ reply: Fields & { result: string } }>>
}

function fields(value: unknown): Fields {
  return value && typeof value === 'object' ? (value as Fields) : {}
}

export const signIn: SignIn = {
  providers: () => (hasSampleServices() ? ['weixin', 'alipay'] : []),

  async weixin() {
    const answer = await play('sign-in', { provider: 'weixin' })
    if (!answer.ok) return answer
    const { access_token, userInfo } = fields(answer.data)
    return typeof access_token === 'string'
      ? { ok: true, accessToken: access_token, userInfo: fields(userInfo) }
      : no('failed', 'No access token')
  },

  async alipay(authInfo) {
    const answer = await play('sign-in', { provider: 'alipay', auth: authInfo })
    if (!answer.ok) return answer
    const reply = fields(answer.data)
    return typeof reply.result === 'string'
      ? { ok: true, reply: { ...reply, result: reply.result } }
      : no('failed', 'No result')
  },
}
