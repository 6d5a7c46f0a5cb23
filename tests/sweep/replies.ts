const hasNoEntries = (value: unknown) => typeof value === 'object' && !Object.keys(value ?? {}).length

/** As a server writes it that has `null` for empty texts, lists and records, however deep they lie. */
export function withNulls(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(withNulls)
  if (!value || typeof value !== 'object') return value
  return Object.fromEntries(
    Object.entries(value).map(([name, field]) => {
      const inner = withNulls(field)
      return [name, inner === '' || hasNoEntries(inner) ? null : inner]
    }),
  )
}
