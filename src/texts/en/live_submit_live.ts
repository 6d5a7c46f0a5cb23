/*
 * Reuses the start_live texts, then replaces the start time hint and adds button_apply after the
 * spread so they win.
 */
import type zh from '../zh/live_submit_live'
import type { Translated } from '../translated'
import plan from './live_start_live'

const en: Translated<typeof zh> = {
  submit_live: {
    ...plan.start_live,
    text_appointmentTimeInfo: 'Choose the start time',
    button_apply: 'Apply now',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    live_submit_live: typeof en
  }
}
