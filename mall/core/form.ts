/**
 * Turns a form body into nested records, lists and strings: `readForm` first builds records alone,
 * since fields may come in any order, and `listed` then makes lists of those whose keys fit.
 */
export type FormValue = string | FormValue[] | { [key: string]: FormValue }
export type Form = Record<string, FormValue>

/**
 * Looking up a `__proto__` part would lead `at` to `Object.prototype`, and the value would be
 * written there.
 */
const forbidden = new Set(['__proto__', 'constructor', 'prototype'])
const MAX_DEPTH = 16

/** Reads `a=1&list[0]=x&list[1]=y&items[17]=z` into a record: keys 0, 1, 2 … make a list, others a map. */
export function readForm(body: string): Form {
  const root: Form = {}
  // `list[]=x` appends; counting the keys anew for each field would take quadratic time.
  const sizes = new Map<Form, number>()
  for (const [name, value] of new URLSearchParams(body)) {
    const path = name.split('[', MAX_DEPTH + 1).map((key, i) => (i ? key.split(']', 1)[0]! : key))
    // A longer name is cut at 17 parts, so it fails this test and the whole field is dropped.
    if (path.length > MAX_DEPTH || path.some((key) => forbidden.has(key))) continue
    let at = root
    for (const [i, part] of path.entries()) {
      const size = sizes.get(at) ?? 0
      const key = part === '' ? String(size) : part
      if (!Object.hasOwn(at, key)) sizes.set(at, size + 1)
      if (i === path.length - 1) at[key] = value
      else {
        const next = at[key]
        at = typeof next === 'object' && !Array.isArray(next) ? next : ((at[key] = {}) as Form)
      }
    }
  }
  for (const key of Object.keys(root)) root[key] = listed(root[key]!)
  return root
}

function listed(value: FormValue): FormValue {
  if (typeof value === 'string' || Array.isArray(value)) return value
  const keys = Object.keys(value)
  for (const key of keys) value[key] = listed(value[key]!)
  // Integer keys come out in ascending order, so `a[1]=y&a[0]=x` still gives `['x', 'y']`.
  return keys.every((key, i) => key === String(i)) ? keys.map((key) => value[key]!) : value
}
