import type { TimeLeft } from '@/records/orders'
import { toNumber } from '@/shell/values'

/** In seconds; 0 without a time. */
export const secondsLeft = ({ hour, minute, second }: TimeLeft = {}): number =>
  toNumber(hour) * 3600 + toNumber(minute) * 60 + toNumber(second)
