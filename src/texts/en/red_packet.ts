/*
 * Holds the texts for claiming red packets; a :content of 50 turns reduce_limit into "Reach 50".
 */
import type { Translated } from '../translated'
import type zh from '../zh/red_packet'

const en: Translated<typeof zh> = {
  red_packet_list: {
    page_title: 'Get red packet',
    reduce_limit: 'Reach :content',
    no_threshold: 'No threshold',
    receive_now: 'Get now',
    received: 'Claimed',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    red_packet: typeof en
  }
}
