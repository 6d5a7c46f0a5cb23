/*
 * Gives the English texts for the group-buying home page, goods list and goods detail. The list
 * takes its wording from the shared enModuleList and sets pt_num after it, so this file's value
 * wins.
 */
import type zh from '../zh/pt_index'
import { enModuleList } from '../shared/module-list'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  goods_detail: {
    success_num: ' make a group',
    total_group_tip: ' waiting for others to join',
    view_all: 'View all',
    on_group: 'Open groups',
    only_show_ten_group: 'Only 10 open groups are shown',
    buy_single: 'Buy alone',
    pt_start: 'New Group',
    join_group: 'Join',
  },
  index: { page_title: 'Group buying', goodsTitle: 'Recommended goods', pt_num: 'joined' },
  goods_list: { ...enModuleList, pt_num: 'joined' },
}

export default en

declare module '@/texts' {
  interface Texts {
    pt_index: typeof en
  }
}
