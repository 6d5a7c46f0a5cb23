import type { TablePath } from './page-table'

/** The path of a page of the table, as links have it: `/pages/cart/cart/cart`. */
export type PagePath = `/${TablePath}`
/** A link to a page: its bare path, or what `buildUrl` or `outsideUrl` returns. */
export type PageUrl = PagePath | (string & { readonly __brand: 'PageUrl' })

export type Query = Record<string, string>
export type QueryValue = string | number | boolean | null | undefined

/** Half an emoji cannot be encoded: it becomes the replacement character, as in a browser's own forms. */
const encoded = (text: string) => encodeURIComponent(text.replace(/\p{Surrogate}/gu, '\ufffd'))

function decoded(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/** Builds an address: the one place where query values are encoded. Absent values are left out. */
export function buildUrl(path: PageUrl, query: Record<string, QueryValue> = {}): PageUrl {
  const fields = Object.entries(query)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => `${encoded(name)}=${encoded(String(value))}`)
  if (!fields.length) return path
  return (path + (path.includes('?') ? '&' : '?') + fields.join('&')) as PageUrl
}

/**
 * Lets an address from outside the code pass as a link: one from the mall, a scanned code, a push message, the
 * browser or storage. Nothing is checked here; navigation refuses a path that is not in the table.
 */
export const outsideUrl = (address: string) => address as PageUrl

/** A link of the mall with its fields. Values that the mall has escaped already hold nothing else to escape. */
export function linkWith(address: string, fields: Record<string, QueryValue> = {}): PageUrl {
  const plain = Object.entries(fields).map(([name, value]) => {
    const isEscaped = typeof value === 'string' && /^[\w.!~*'()+%/-]*$/.test(value)
    return [name, isEscaped ? decoded(value) : value]
  })
  return buildUrl(outsideUrl(address), Object.fromEntries(plain) as typeof fields)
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
