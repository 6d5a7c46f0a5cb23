import { shallowRef } from 'vue'
import { phone } from '@/phone'
import { openDialog } from '@/runtime/feedback'
import { useTexts } from '@/texts'

const t = useTexts('common.base')

/** Names the keys under which searches are kept. */
const LIST = 'search_keys'
const listed = () => phone.storage.list<string>(LIST)

/** Whose searches stay on the phone after a sign-out. */
const LEFT_BY = 'searches_left_by'

export const leaveSearches = (userId: unknown): void => phone.storage.set(LEFT_BY, userId)
export const searchesLeftBy = () => phone.storage.get(LEFT_BY)

/** Clears all search histories, for when another user signs in. */
export function forgetSearches(): void {
  for (const key of [...listed(), LIST, LEFT_BY]) phone.storage.remove(key)
}

interface HistoryOptions<T> {
  most?: number
  /** Tells entries apart; a known one moves to the front. */
  id?: (entry: T) => unknown
}

/** What was searched on this phone, the latest first. Pages that name the same key share it. */
export function useSearchHistory<T = string>(
  key: string,
  { most = 10, id = (entry) => entry }: HistoryOptions<T> = {},
) {
  const entries = shallowRef<T[]>([])

  /** Another page may have added something. */
  function read(): void {
    entries.value = phone.storage.list<T>(key)
  }
  read()

  return {
    entries,
    read,
    add(entry: T): void {
      read()
      entries.value = [entry, ...entries.value.filter((one) => id(one) !== id(entry))].slice(0, most)
      phone.storage.set(key, entries.value)
      phone.storage.set(LIST, [...new Set([...listed(), key])])
    },
    async clear(): Promise<void> {
      const confirmed = await openDialog({
        content: t.clear_search_record,
        confirmText: t.yes,
        cancelText: t.cancel,
      })
      if (confirmed === undefined) return
      entries.value = []
      phone.storage.remove(key)
    },
  }
}
