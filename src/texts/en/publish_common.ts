/*
 * Holds the single English label for the publish action, under publish_common.
 */
import type zh from '../zh/publish_common'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  base: {
    publish: 'Publish',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    publish_common: typeof en
  }
}
