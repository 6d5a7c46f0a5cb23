import { shallowRef, watch } from 'vue'
import { phone } from '@/phone'
import { openDialog } from '@/runtime/feedback'
import { clearings, listSearches } from '@/shell/searches'
import { useTexts } from '@/texts'

const t = useTexts('common.base')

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
  watch(clearings, read)

  return {
    entries,
    read,
    add(entry: T): void {
      read()
      entries.value = [entry, ...entries.value.filter((one) => id(one) !== id(entry))].slice(0, most)
      phone.storage.set(key, entries.value)
      listSearches(key)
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
