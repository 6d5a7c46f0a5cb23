/** Rewrites every field of a reply, however deep it lies. */
function rewrite(value: unknown, field: (value: unknown) => unknown): unknown {
  if (Array.isArray(value)) return value.map((item) => rewrite(item, field))
  if (!value || typeof value !== 'object') return value
  return Object.fromEntries(
    Object.entries(value).map(([name, inner]) => [name, field(rewrite(inner, field))]),
  )
}

const hasNoEntries = (value: unknown) => typeof value === 'object' && !Object.keys(value ?? {}).length

/** As a server writes it that has `null` for empty texts, lists and records. */
export const withNulls = (data: unknown) =>
  rewrite(data, (value) => (value === '' || hasNoEntries(value) ? null : value))

/** As a server writes it that sends numbers and flags as texts, and `[]` for an empty record. */
export const withTexts = (data: unknown) =>
  rewrite(data, (value) => {
    if (typeof value === 'number' || typeof value === 'boolean') return String(Number(value))
    return value && hasNoEntries(value) ? [] : value
  })
