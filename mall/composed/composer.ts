import type { DiyComponent, UserEntry } from '@/records/page-builder'
import type { WidgetLink } from '@/records/reply'
import type { Catalogue } from '../catalogue/catalogue'
import type { Call, Words } from '../core/mall'
import { type PageLink, picture } from '../core/wire'
import { markPicture } from '../media/pictures'

/** The code points of the app's icons. */
export const glyph = {
  settings: 'e601',
  message: 'e602',
  balance: 'e603',
  box: 'e604',
  truck: 'e605',
  chat: 'e606',
  refund: 'e607',
  group: 'e608',
  flash: 'e609',
  gift: 'e60a',
  live: 'e60b',
  scooter: 'e60c',
  calendar: 'e60d',
  share: 'e60e',
  pin: 'e60f',
  heart: 'e610',
  service: 'e611',
  feedback: 'e612',
  question: 'e613',
  crown: 'e614',
  coupon: 'e615',
  redPacket: 'e616',
  coins: 'e617',
  store: 'e618',
  timer: 'e619',
  tag: 'e61a',
  orders: 'e61b',
  article: 'e61c',
  invite: 'e61d',
  exchange: 'e61e',
  trophy: 'e61f',
  history: 'e620',
  broadcast: 'e621',
  building: 'e622',
  tools: 'e623',
  plus: 'e625',
} as const

type Glyph = keyof typeof glyph

/** An entry of a menu: icon, Chinese and English name, page. */
export type Entry = [icon: Glyph, zh: string, en: string, page: PageLink]

/** An entry on the page of all services, with the name of a Remix icon. */
export type ServiceEntry = [icon: string, zh: string, en: string, page: PageLink]

/** An entry with a number; `key` names it in `Links.counts`. */
export type CountedEntry = [icon: Glyph | '', zh: string, en: string, page: PageLink, key: string]

/** What a menu entry opens: a page, or the goods of a category. */
export type Target = PageLink | [categoryId: number, name: Words]

export type MenuEntry = [thing: string, zh: string, en: string, target: Target]

/** Writes the parts of a page in the caller's language. */
export class Composer {
  private count = 0

  constructor(
    readonly call: Call,
    readonly catalogue: Catalogue,
  ) {}

  say(zh: string, en: string): string {
    return this.call.say({ zh, en })
  }

  picture(path: string): string {
    return picture(this.call, path)
  }

  /** `key` names the count shown beside the link. */
  link(fullUrl: PageLink, key = '', params?: Record<string, string>): WidgetLink {
    return { fullUrl, key, ...(params ? { params } : {}) }
  }

  widget(
    name: string,
    data: object,
    style: object = {},
    names: { id?: string; ref?: string } = {},
  ): DiyComponent {
    const id = names.id ?? `${name}_${++this.count}`
    const { ref } = names
    return { name, id, ...(ref ? { ref } : {}), data: { ...data }, style: { ...style } }
  }

  entries(list: Entry[]): UserEntry[] {
    return list.map(([icon, zh, en, page]) => ({
      title: this.say(zh, en),
      icon: { unicode: glyph[icon] },
      link: this.link(page),
    }))
  }

  serviceEntries(list: ServiceEntry[]): UserEntry[] {
    return list.map(([icon, zh, en, page]) => ({
      title: this.say(zh, en),
      useCusomzie: 1,
      iconImage: this.picture(markPicture(icon)),
      link: this.link(page),
    }))
  }

  /** A white card with a title and icons under it. */
  menu(title: string, list: UserEntry[], perRow = 4): DiyComponent {
    const look = { format: 2, showTitle: title ? 1 : 0, titleBold: 1, titleSize: 15, yTitleUpInPadding: 12 }
    return this.widget(
      'userNav',
      { title, list },
      {
        ...look,
        xTitleInPadding: 12,
        yTitleDownInPadding: 0,
        xOutPadding: 12,
        yDonwOutPadding: 8,
        borderRadius: 12,
        formatTwoNum: perRow,
        iconSize: 24,
        iconTextMargin: 6,
        fontSize: 12,
        yUpInPadding: 4,
        xInPadding: 2,
        yDonwInPadding: 8,
        color: '#333',
      },
    )
  }
}
