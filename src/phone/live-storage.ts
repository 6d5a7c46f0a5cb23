import { shallowReactive } from 'vue'
import { PREFIX, storage, type PhoneStorage } from './storage'

/** Which change of each key, or of all, was the latest: reading one lets Vue follow it. */
const changes = shallowReactive(new Map<string, number>())
const ALL = ''
let latest = 0

function changed(key: string): void {
  changes.set(key, ++latest)
}

function followed(key: string): string {
  changes.get(ALL)
  changes.get(key)
  return key
}

/** The phone's storage, which what is shown follows, also when another window changes it. */
export const liveStorage: PhoneStorage = {
  get: (key) => storage.get(followed(key)),
  text: (key) => storage.text(followed(key)),
  record: (key, ...fields) => storage.record(followed(key), ...fields),
  list: (key) => storage.list(followed(key)),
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
    changed(ALL)
  },
}

addEventListener('storage', ({ key }) => {
  if (key === null) changed(ALL)
  else if (key.startsWith(PREFIX)) changed(key.slice(PREFIX.length))
})
