import type { DiyComponent } from '@/records/page-builder'
import { listOf } from '@/shell/values'

const record = (value: unknown): Record<string, unknown> =>
  value && typeof value === 'object' && !Array.isArray(value) ? (value as Record<string, unknown>) : {}

/** What the mall sent, with every field that widgets rely on: one bad component does not cost the others. */
export function readComponents(list: unknown): DiyComponent[] {
  return listOf(list as unknown[])
    .map(record)
    .map((com) => ({
      name: String(com.name ?? ''),
      id: String(com.id ?? ''),
      ref: com.ref ? String(com.ref) : undefined,
      data: record(com.data),
      style: record(com.style),
    }))
}
