import { clockParts } from '@/components/base/countdown'

/** `01:05:09` */
export function clockText(seconds: number): string {
  const { hour, minute, second } = clockParts(seconds, false)
  return `${hour}:${minute}:${second}`
}

/** From now until a date text such as `2030-01-02 03:04:05`; 0 when it has passed or is no date. */
export function secondsUntil(date = ''): number {
  // Safari reads such a date only with a "T", and a "T" only goes with dashes.
  const end = Date.parse(String(date).replaceAll('/', '-').replace(' ', 'T'))
  return Math.max(0, (end - Date.now()) / 1000) || 0
}
