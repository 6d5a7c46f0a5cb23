import type zh from '../zh/anchor_space'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  index: {
    page_title: 'Anchor space',
    live_code: 'Live code',
    watch_live_history: 'Watch live history',
    play: 'start',
    no_data: 'No data',
    live_code_not_exist: 'Live code not exist',
    save_photo: 'Save photo',
    confirm_save_photo: 'Confirm save photo',
    photo_save_success: 'Photo save success',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    anchor_space: typeof en
  }
}
