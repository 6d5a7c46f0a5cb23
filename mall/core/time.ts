/** Lengths of time, in ms. */
export const MINUTE = 60_000
export const HOUR = 60 * MINUTE
export const DAY = 24 * HOUR

/** The first and the last second of the day that a time lies in. */
export const dayStart = (ms: number): number => new Date(ms).setHours(0, 0, 0, 0)
export const dayEnd = (ms: number): number => new Date(ms).setHours(23, 59, 59, 0)
