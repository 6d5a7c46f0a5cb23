/*
 * English texts for the room of the person who is live: the chat, the camera filters, pausing and
 * ending, and the list of viewers with those who were muted or removed.
 */
import type zh from '../zh/live_host_push'
import type { Translated } from '../translated'

/**
 * Each tab of `audience` has its own message for an empty list: `all` goes with `none_all`,
 * `muted` with `none_muted` and `removed` with `none_removed`. A time follows `muted_until`, hence
 * its last space.
 */
const en: Translated<typeof zh> = {
  host_push: {
    page_title: 'My live room',
    chat_field: 'Say something…',
    chat_placeholder: 'Say something to your viewers',
    audience: 'Audience',
    beauty_menu: 'Camera filters',
    beauty: 'Smooth',
    whiteness: 'Brighten',
    pause: 'Pause the live',
    pause_tip: 'Pause the live in the mini program',
    sound_off: 'Sound off',
    end_question: 'End this live?',
    goods_changed: 'The products have changed. Please open the list again',
    warning: 'Warning',
  },
  audience: {
    title: 'Audience',
    all: 'All',
    muted: 'Muted',
    removed: 'Removed',
    search: 'Search by name',
    muted_until: 'Muted until ',
    none_all: 'No viewers to show',
    none_muted: 'Nobody is muted',
    none_removed: 'Nobody has been removed',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    live_host_push: typeof en
  }
}
