export type Query = Record<string, string>
export type QueryValue = string | number | boolean | null | undefined

function decoded(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/** Builds an address: the one place where query values are encoded. Absent values are left out. */
export function buildUrl(path: string, query: Record<string, QueryValue> = {}): string {
  const fields = Object.entries(query)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`)
  if (!fields.length) return path
  return path + (path.includes('?') ? '&' : '?') + fields.join('&')
}

/** Takes an address apart: the one place where query values are decoded. */
export function readUrl(url: string): { path: string; query: Query } {
  const [address = ''] = url.split('#')
  const cut = address.indexOf('?')
  const query: Query = {}
  for (const field of cut < 0 ? [] : address.slice(cut + 1).split('&')) {
    if (!field) continue
    const at = field.indexOf('=')
    const name = decoded(at < 0 ? field : field.slice(0, at))
    if (name !== '__proto__') query[name] = at < 0 ? '' : decoded(field.slice(at + 1))
  }
  return { path: cut < 0 ? address : address.slice(0, cut), query }
}
