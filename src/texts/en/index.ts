/*
 * English texts for the home page: its title and two goods headings.
 */
import type zh from '../zh/index'
import type { Translated } from '../translated'

/**
 * The `home` group sits inside the table named `index`.
 */
const en: Translated<typeof zh> = {
  home: {
    page_title: 'Home',
    hot_goods: 'Hot goods',
    recommended_goods: 'Recommended goods',
  },
}

export default en

declare module '@/texts' {
  interface Texts {
    index: typeof en
  }
}
