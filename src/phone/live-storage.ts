import { shallowReactive } from 'vue'
import { PREFIX, storage, type PhoneStorage } from './storage'

/** Which change of each key was the latest: reading one lets Vue follow it. */
const changes = shallowReactive(new Map<string, number>())
let latest = 0

function changed(...keys: string[]): void {
  for (const key of keys) changes.set(key, ++latest)
}

/** The phone's storage, which what is shown follows, also when another window changes it. */
export const liveStorage: PhoneStorage = {
  get: (key) => (changes.get(key), storage.get(key)),
  text: (key) => (changes.get(key), storage.text(key)),
  record: (key, ...fields) => (changes.get(key), storage.record(key, ...fields)),
  list: (key) => (changes.get(key), storage.list(key)),
  set(key, value) {
    storage.set(key, value)
    changed(key)
  },
  remove(key) {
    storage.remove(key)
    changed(key)
  },
  clear() {
    storage.clear()
    changed(...changes.keys())
  },
}

addEventListener('storage', ({ key }) => {
  if (key === null) changed(...changes.keys())
  else if (key.startsWith(PREFIX)) changed(key.slice(PREFIX.length))
})
