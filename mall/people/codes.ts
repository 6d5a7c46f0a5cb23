import { type Mall, refuse } from '../core/mall'

/** The sample mall sends no messages, so every verification code is this one. */
export const SAMPLE_CODE = '246810'

const LASTS_MS = 10 * 60_000
const RESEND_SECONDS = 60
const TRIES = 5

/** Verification codes, one for each phone number or e-mail address and purpose. */
export class Codes {
  private sent = new Map<string, { at: number; triesLeft: number }>()

  constructor(private mall: Mall) {}

  /** Returns the seconds until another code may be requested. */
  send(target: string, purpose: string): number {
    const name = `${purpose}/${target}`
    const now = this.mall.now()
    const wait = Math.ceil(((this.sent.get(name)?.at ?? 0) + RESEND_SECONDS * 1000 - now) / 1000)
    if (wait > 0) refuse(`请在 ${wait} 秒后重新获取`, `Please ask again in ${wait} seconds`)
    this.sent.set(name, { at: now, triesLeft: TRIES })
    return RESEND_SECONDS
  }

  /** Refuses a code that is wrong, old, used or tried too often; a right one is used up. */
  use(target: string, purpose: string, code: string): void {
    const name = `${purpose}/${target}`
    const sent = this.sent.get(name)
    if (!sent || sent.triesLeft === 0 || sent.at + LASTS_MS < this.mall.now()) {
      refuse('验证码已失效，请重新获取', 'This code is no longer valid, please get a new one')
    }
    if (code !== SAMPLE_CODE) {
      sent.triesLeft -= 1
      refuse('验证码错误', 'The code is not correct')
    }
    this.sent.delete(name)
  }
}
