import { phone } from '@/phone'
import type { Id } from '@/records/reply'
import { signedInUser } from '@/shell/session'

/**
 * The address that a user picked last in a checkout that remembers it. `key` is its storage key; without one nothing is
 * remembered.
 */
export function useLastAddress(key?: string) {
  return {
    get(): Id | undefined {
      const last = key ? phone.storage.record<{ user: string; id: Id }>(key, 'user', 'id') : undefined
      return last?.user === signedInUser() ? last.id : undefined
    },
    set(id?: Id): void {
      if (key) phone.storage.set(key, id && { user: signedInUser(), id })
    },
  }
}
