import { phone } from '@/phone'
import type { Id } from '@/records/reply'
import { LAST_USER } from '@/shell/session'

/**
 * The address that a user picked last in a checkout that remembers it. `key` is its storage key; without one nothing is
 * remembered.
 */
export function useLastAddress(key?: string) {
  const user = () => phone.storage.text(LAST_USER)
  return {
    get(): Id | undefined {
      const last = key ? phone.storage.record<{ user: string; id: Id }>(key, 'user', 'id') : undefined
      return last?.user === user() ? last.id : undefined
    },
    set(id?: Id): void {
      if (key) phone.storage.set(key, id && { user: user(), id })
    },
  }
}
