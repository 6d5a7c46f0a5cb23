export interface PhoneStorage {
  get<T>(key: string): T | undefined
  /** Keeps a copy of anything that JSON can hold; `undefined` removes the key. */
  set(key: string, value: unknown): void
  remove(key: string): void
  clear(): void
}

const PREFIX = 'orbelle:'
/** What the browser would not store, for this run. */
const unstored = new Map<string, string>()

export const storage: PhoneStorage = {
  get<T>(key: string) {
    try {
      const text = unstored.get(key) ?? localStorage.getItem(PREFIX + key)
      return text === null ? undefined : (JSON.parse(text) as T)
    } catch {
      return undefined
    }
  },

  set(key, value) {
    const text = JSON.stringify(value) as string | undefined
    storage.remove(key)
    if (text === undefined) return
    try {
      localStorage.setItem(PREFIX + key, text)
    } catch {
      unstored.set(key, text)
    }
  },

  remove(key) {
    unstored.delete(key)
    try {
      localStorage.removeItem(PREFIX + key)
    } catch {
      // Storage is forbidden, so there is nothing to remove.
    }
  },

  clear() {
    unstored.clear()
    try {
      for (const key of Object.keys(localStorage)) if (key.startsWith(PREFIX)) localStorage.removeItem(key)
    } catch {
      // As above.
    }
  },
}
