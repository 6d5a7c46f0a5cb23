/**
 * Builds the day, hour and minute levels of a time picker by walking through 30 days in
 * quarter-hour steps and filing each step under its local day and hour. Values are zero-padded
 * text.
 */
const MINUTE = 60_000
const STEP = 15 * MINUTE
const LEAD = 30 * MINUTE
const DAYS = 30

export interface TimeOption {
  text: string
  value: string
  children?: TimeOption[]
}

const two = (number: number) => String(number).padStart(2, '0')
const dayOf = (date: Date) => `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`

/** An hour after a time like `2026-03-09 08:15`; empty for any other text. */
export function hourAfter(time: string): string {
  const date = new Date(new Date(time.replace(' ', 'T')).getTime() + 60 * MINUTE)
  return Number.isNaN(date.getTime())
    ? ''
    : `${dayOf(date)} ${two(date.getHours())}:${two(date.getMinutes())}`
}

/** Days, their hours and their quarters, from half an hour after `now` on. */
export function timeOptions(now: number): TimeOption[] {
  const days: TimeOption[] = []
  // Rounds up to a full quarter: at 08:05 the first time is 08:45 (08:35 rounded up), and at 08:15
  // it is exactly 08:45.
  const first = Math.ceil((now + LEAD) / STEP) * STEP
  for (let ms = first; ms < first + DAYS * 24 * 60 * MINUTE; ms += STEP) {
    const date = new Date(ms)
    const hours = (optionIn(days, dayOf(date)).children ??= [])
    optionIn((optionIn(hours, two(date.getHours())).children ??= []), two(date.getMinutes()))
  }
  return days
}

function optionIn(options: TimeOption[], value: string): TimeOption {
  // `push` gives the new length, so one less is the index of the option just added.
  return options.find((one) => one.value === value) ?? options[options.push({ text: value, value }) - 1]!
}
