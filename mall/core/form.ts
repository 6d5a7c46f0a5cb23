export type FormValue = string | FormValue[] | { [key: string]: FormValue }
export type Form = Record<string, FormValue>

const forbidden = new Set(['__proto__', 'constructor', 'prototype'])

/** Reads `a=1&list[0]=x&list[1]=y&items[17]=z` into a record: keys 0, 1, 2 … make a list, others a map. */
export function readForm(body: string): Form {
  const root: Form = {}
  for (const [name, value] of new URLSearchParams(body)) {
    const path = [name.replace(/\[.*$/s, ''), ...[...name.matchAll(/\[([^\]]*)\]/g)].map((m) => m[1] ?? '')]
    if (path.some((key) => forbidden.has(key))) continue
    let at = root
    for (const [i, key] of path.entries()) {
      const name = key === '' ? String(Object.keys(at).length) : key
      if (i === path.length - 1) at[name] = value
      else {
        const next = at[name]
        at = typeof next === 'object' && !Array.isArray(next) ? next : ((at[name] = {}) as Form)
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
  return keys.every((key, i) => key === String(i)) ? keys.map((key) => value[key]!) : value
}
