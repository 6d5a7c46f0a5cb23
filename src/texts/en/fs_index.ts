import type zh from '../zh/fs_index'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {}

export default en

declare module '@/texts' {
  interface Texts {
    fs_index: typeof en
  }
}
