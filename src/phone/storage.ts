export interface PhoneStorage {
  /** Whatever was stored, which may be of any kind: an older version or somebody else may have put it there. */
  get(key: string): unknown
  /** A text or number as text, '' for anything else. */
  text(key: string): string
  /** A record that has these fields; nothing for anything else. */
  record<T extends object>(key: string, ...fields: (keyof T)[]): T | undefined
  /** A list, empty when there is none. */
  list<T>(key: string): T[]
  /** Keeps a copy of anything that JSON can hold; `undefined` removes the key. */
  set(key: string, value: unknown): void
  remove(key: string): void
  clear(): void
}

export const PREFIX = 'orbelle:'
/** What the browser would not store, for this run. */
const unstored = new Map<string, string>()

/** By itself, because a script in `index.html` needs no more. */
export function readStored(key: string): unknown {
  try {
    const text = unstored.get(key) ?? localStorage.getItem(PREFIX + key)
    return text === null ? undefined : JSON.parse(text)
  } catch {
    return undefined
  }
}

export const storage: PhoneStorage = {
  get: readStored,

  text(key) {
    const value = storage.get(key)
    return typeof value === 'string' || typeof value === 'number' ? String(value) : ''
  },

  record<T extends object>(key: string, ...fields: (keyof T)[]) {
    const value = storage.get(key)
    const fits = value && typeof value === 'object' && fields.every((field) => field in value)
    return fits ? (value as T) : undefined
  },

  list<T>(key: string) {
    const value = storage.get(key)
    return Array.isArray(value) ? (value as T[]) : []
  },

  set(key, value) {
    const text = JSON.stringify(value) as string | undefined
    if (text === undefined) return storage.remove(key)
    try {
      // Replaced at once: other windows must never find the key missing.
      localStorage.setItem(PREFIX + key, text)
      unstored.delete(key)
    } catch {
      storage.remove(key)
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
