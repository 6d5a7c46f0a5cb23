/*
 * English texts for the page with an anchor's live code, from its replay link to the dialog that
 * saves the picture.
 */
import type zh from '../zh/anchor_space'
import type { Translated } from '../translated'

/**
 * Both imports are types only, so using this table does not load the zh one.
 */
const en: Translated<typeof zh> = {
  index: {
    page_title: 'Anchor space',
    live_code: 'Live code',
    watch_live_history: 'Watch the replay',
    play: 'start',
    no_data: 'No data',
    live_code_not_exist: 'There is no live code',
    save_photo: 'Save photo',
    confirm_save_photo: 'Save this picture?',
    photo_save_success: 'Picture saved',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    anchor_space: typeof en
  }
}
