/*
 * English texts that live pages have in common: a dialog, the audience counts and the goods of a
 * room.
 */
import type zh from '../zh/live_common'
import type { Translated } from '../translated'

/**
 * `one_view` is the singular of `text_haveLook`: "1 view", "2 views".
 */
const en: Translated<typeof zh> = {
  dialog: {
    title: 'Notice',
    edit: 'Edit',
    confirm: 'Confirm',
    cancel: 'Cancel',
  },
  room: {
    text_wantLook: ' waiting',
    text_haveLook: ' views',
    one_view: ' view',
  },
  goods: {
    stock: 'Stock',
    sold: 'Sold',
    add: 'Add goods',
    none: 'No products',
    done: 'Done',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    live_common: typeof en
  }
}
