import { listOf } from '@/shell/values'

const channels = ['mobile', 'email', 'qq', 'wx'] as const

/** The channels that are offered. The mall tells them apart by their order alone. */
export function contactsOf(service?: Record<string, string>) {
  const values = listOf(service)
  return channels.map((channel, i) => ({ channel, value: values[i] })).filter(({ value }) => value)
}
