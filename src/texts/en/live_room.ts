/*
 * Holds the English texts of a live room in four groups: the room itself, the wait before it
 * starts, the share poster and the prompts shown to visitors. The table is plain data whose type
 * derives from the Chinese one, so a change of keys has to begin there. The default export carries
 * the strings, while the module augmentation at the end just tells the compiler that Texts has a
 * live_room entry.
 */
import type zh from '../zh/live_room'
import type { Translated } from '../translated'

/**
 * Several strings are fragments with their spacing built in: ' watching' and ' likes' start with a
 * space so that a number can stand in front, as in 12 watching, while 'Live ID: ' ends with one.
 * Trimming them would run the words together. The :count in goods_title is a placeholder and
 * remains in the string as exported.
 */
const en: Translated<typeof zh> = {
  room: {
    page_title: 'Live room',
    loading: 'Loading…',
    preparing: 'Connecting…',
    room_id: 'Live ID: ',
    watching: ' watching',
    likes: ' likes',
    follow: '+ Follow',
    following: 'Following',
    anchor: 'Anchor',
    anchor_home: 'The anchor’s page',
    colon: ': ',
    chat: 'Chat',
    new_lines: 'New messages',
    chat_field: 'Say something…',
    chat_placeholder: 'Say something to the anchor',
    chat_off: 'Chat is off',
    chat_off_tip: 'The chat is not available right now',
    send: 'Send',
    empty_text: 'Type a message first',
    not_sent: 'Your message was not sent. Please try again',
    room_is_muted: 'The chat is muted for everyone',
    you_are_muted: 'You have been muted',
    removed: 'You have been removed from the room',
    more: 'More',
    share: 'Share',
    like: 'Like',
    report: 'Report',
    already_reported: 'You have already reported this room',
    sound_off: 'Sound off',
    sound_on: 'Sound on',
    mute_all: 'Mute everyone',
    unmute_all: 'Unmute everyone',
    goods: 'Products',
    goods_title: 'Products in this live (:count)',
    no_goods: 'No products in this live yet',
    goods_changed: 'The products have changed. Open the list to see them',
    ended: 'The live has ended',
    closed: 'This live room is closed',
  },
  prepare: {
    coming: 'Coming soon',
    starts_in: 'Starts in',
    day: 'days',
    hour: 'hours',
    minute: 'min',
    second: 'sec',
    book: 'Remind me',
    booked: 'Reminder set',
  },
  poster: {
    title: 'Share this live',
    share: 'Share with friends',
    save: 'Save picture',
    making: 'Making the poster…',
    failed: 'The poster could not be made. Please try again',
    save_success: 'Saved',
    save_fail: 'The picture could not be saved',
  },
  visitor: {
    share: 'Visitors cannot share. Sign in now?',
    report: 'Visitors cannot report a room. Sign in now?',
    like: 'Visitors cannot like a live. Sign in now?',
    follow: 'Visitors cannot follow an anchor. Sign in now?',
    send: 'Visitors cannot chat. Sign in now?',
    remind: 'Visitors cannot set a reminder. Sign in now?',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    live_room: typeof en
  }
}
