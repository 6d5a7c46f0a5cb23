import { ref } from 'vue'
import { phone } from '@/phone'
import type { Id } from '@/records/reply'

/** Names the keys under which searches are kept. */
const LIST = 'search_keys'
/** Who has left them. They outlast a sign-out, but not another user's sign-in. */
const OWNER = 'searches_left_by'

const listed = () => phone.storage.list<string>(LIST)

/** Counts the times that all histories were cleared, for the pages that show one. */
export const clearings = ref(0)

export const listSearches = (key: string): void => phone.storage.set(LIST, [...new Set([...listed(), key])])

export function forgetSearches(): void {
  for (const key of [...listed(), LIST, OWNER]) phone.storage.remove(key)
  clearings.value++
}

/** Clears all search histories if they are another user's. */
export function claimSearches(user: Id): void {
  const owner = phone.storage.text(OWNER)
  if (owner && owner !== String(user)) forgetSearches()
  phone.storage.set(OWNER, user)
}
