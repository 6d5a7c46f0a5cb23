import type zh from '../zh/index'
import type { Translated } from '../translated'

const en: Translated<typeof zh> = {
  home: {
    page_title: 'Home',
    hot_goods: 'Hot goods',
    recommended_goods: 'Recommended goods',
    now_city: 'The current city is :content, do you want to switch?',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    index: typeof en
  }
}
