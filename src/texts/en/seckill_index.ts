import type zh from '../zh/seckill_index'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {}

export default en

declare module '@/texts' {
  interface Texts {
    seckill_index: typeof en
  }
}
