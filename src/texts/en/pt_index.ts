import type zh from '../zh/pt_index'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {}

export default en

declare module '@/texts' {
  interface Texts {
    pt_index: typeof en
  }
}
