import type zh from '../zh/pt_index'
import { enModuleList } from '../shared/module-list'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  index: { page_title: 'Group buying', goodsTitle: 'Recommended', pt_num: 'joined' },
  goods_list: { ...enModuleList, pt_num: 'joined' },
}

export default en

declare module '@/texts' {
  interface Texts {
    pt_index: typeof en
  }
}
