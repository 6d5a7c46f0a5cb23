import { type Mall, refuse } from '../core/mall'

type Kind = 'login' | 'pay'

interface Secret {
  salt: Uint8Array<ArrayBuffer>
  hash: string
}

const ROUNDS = 5000
const TRIES = 5
const LOCKED_MS = 10 * 60_000

async function hashOf(text: string, salt: Uint8Array<ArrayBuffer>): Promise<string> {
  const key = await crypto.subtle.importKey('raw', new TextEncoder().encode(text), 'PBKDF2', false, [
    'deriveBits',
  ])
  const bits = await crypto.subtle.deriveBits(
    { name: 'PBKDF2', hash: 'SHA-256', salt, iterations: ROUNDS },
    key,
    256,
  )
  return Array.from(new Uint8Array(bits), (byte) => byte.toString(16).padStart(2, '0')).join('')
}

/** Login and pay passwords, hashed. Five wrong tries in a row lock a password for ten minutes. */
export class Passwords {
  private secrets = new Map<string, Promise<Secret>>()
  private wrong = new Map<string, { count: number; until: number }>()

  constructor(private mall: Mall) {}

  set(userId: number, kind: Kind, text: string): void {
    const salt = crypto.getRandomValues(new Uint8Array(16))
    this.secrets.set(
      `${kind}/${userId}`,
      hashOf(text, salt).then((hash) => ({ salt, hash })),
    )
    this.wrong.delete(`${kind}/${userId}`)
  }

  has(userId: number, kind: Kind): boolean {
    return this.secrets.has(`${kind}/${userId}`)
  }

  /** Refuses after too many wrong ones; otherwise tells whether the password is right. */
  async matches(userId: number, kind: Kind, text: string): Promise<boolean> {
    const name = `${kind}/${userId}`
    const tries = this.wrong.get(name)
    const count = tries && tries.until > this.mall.now() ? tries.count : 0
    if (count >= TRIES) refuse('错误次数过多，请稍后再试', 'Too many wrong tries, please try again later')
    // Count the try before hashing, so that parallel tries cannot bypass the limit.
    this.wrong.set(name, { count: count + 1, until: this.mall.now() + LOCKED_MS })
    const secret = await this.secrets.get(name)
    if (!secret || (await hashOf(text, secret.salt)) !== secret.hash) return false
    this.wrong.delete(name)
    return true
  }
}
