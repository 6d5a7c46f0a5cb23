/*
 * Holds the English texts shared by the group-buying card, avatars, join prompt and member list.
 */
import type zh from '../zh/pt_common'
import type { Translated } from '../translated'

/**
 * The card's fragments carry their own spaces, so 'Needs ', 2, ' more' and ' to fill' read "Needs
 * 2 more to fill".
 */
const en: Translated<typeof zh> = {
  pt_card: {
    lack: 'Needs ',
    human_unit: ' more',
    to_group: ' to fill',
    join_pt: 'Join',
    day: 'd ',
    remaining: 'Remaining ',
  },
  pt_avatars: {
    head: 'Host',
  },
  pt_join: {
    join: 'Join ',
    some_one_group: "'s group",
    only: 'Only ',
    quota: ' more can join',
    till_end: ' left',
    join_group: 'Join',
  },
  pt_members: {
    members: 'Group members',
    initiator: 'Host',
    popTxt1: '· Started',
    popTxt2: '· Joined',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    pt_common: typeof en
  }
}
