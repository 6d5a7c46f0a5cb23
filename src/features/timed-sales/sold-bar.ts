import type { Stage } from './sale'

type BarText = 'activity_not_start' | 'activity_end_yet' | 'activity_start' | 'sale_out' | 'will_be_sale_out'

/** How far the bar of a flash sale is filled, and its text; without one the share sold is told. */
export function soldBar(stage: Stage, percent: number): { filled: number; text?: BarText } {
  if (stage === 'upcoming') return { filled: 0, text: 'activity_not_start' }
  if (stage === 'ended') return { filled: 100, text: 'activity_end_yet' }
  if (percent === 0) return { filled: 0, text: 'activity_start' }
  if (percent === 100) return { filled: 100, text: 'sale_out' }
  return percent > 95 ? { filled: 100, text: 'will_be_sale_out' } : { filled: percent }
}
