/*
 * Composes the mall's home page and offers the section widgets that modules can build on. Modules
 * put slides, menu entries and groups of widgets into `Links` beforehand; `home` reads them by
 * position each time it is called and writes them out through the caller's `Composer`. What
 * modules register is mostly functions of the composer, because words and prices depend on who is
 * asking. The result has two parts, which the app can fetch one after the other.
 */
import type { Article, Source } from '../catalogue/catalogue'
import { goodsCard } from '../catalogue/goods-records'
import type { PageLink } from '../core/wire'
import { bannerPicture, headingPicture, iconPicture, offerPicture } from '../media/pictures'
import type { Composer } from './composer'
import type { Links } from './links'
import { categoryPage, menuPage } from './menu'
import type { ComposedPage } from './pages'

export function addHomeSlides(links: Links): void {
  // A function, not a finished slide: the words and the category link need the caller's language.
  // Positions 10 and 30 leave 20 free for a slide between them.
  links.homeSlides.add(10, (write) => ({
    page: categoryPage(write.call, 211, { zh: '水果', en: 'Fruit' }),
    title: write.say('周末生鲜节', 'Fresh weekend'),
    text: write.say('产地直发 · 满99减20', 'From the farm · 20 off 99'),
    button: write.say('立即抢购', 'Shop now'),
    things: ['🍓', '🍇', '🍊'],
    tone: 'red',
  }))
  links.homeSlides.add(30, (write) => ({
    page: categoryPage(write.call, 292, { zh: '户外骑行', en: 'Outdoors and cycling' }),
    title: write.say('去野', 'Go outside'),
    text: write.say('帐篷单车 · 说走就走', 'Tents and bikes for today'),
    button: write.say('看装备', 'See the gear'),
    things: ['⛺', '🚲'],
    tone: 'green',
  }))
}

function banners(write: Composer, links: Links) {
  // Runs for each page that is composed, so a slide added later appears without a restart.
  const slides = links.homeSlides.all().map((slide) => slide(write))
  // `imgscale` is one value for the whole list, 750 / 280 or about 2.68, so the slides should
  // share that shape. The rest of a slide's fields travel in `look` to the drawing.
  return write.widget(
    'baseImageBanner',
    {
      imglist: slides.map(({ page, title, ...look }) => ({
        src: write.picture(bannerPicture({ title, ...look })),
        title,
        link: write.link(page),
      })),
      imgscale: 750 / 280,
      autoplay: 1,
    },
    { x_padding: 12, bottom_padding: 10, border_radius: 16 },
  )
}

/** The heading of a section. It opens the page that has more of the same. */
export function sectionHead(
  write: Composer,
  page: PageLink,
  words: { title: string; note?: string; more?: string },
) {
  // `words` is spread last, so a caller's own `more` replaces the default one.
  const look = { more: write.say('更多', 'More'), ...words }
  // The words are part of the picture, so the link's `name` repeats them as text. A missing note
  // is dropped with its separator: "Fruit" alone gives "Fruit · More".
  return write.widget(
    'baseImage',
    {
      src: write.picture(headingPicture(look)),
      width: 750,
      height: 84,
      link: { ...write.link(page), name: [look.title, look.note, look.more].filter(Boolean).join(' · ') },
    },
    { padding: 0 },
  )
}

/** Some goods of a module with their prices, now and before. `sorted` puts the best ones first. */
export function offersWidget(write: Composer, module: Source, sorted = (goods: Article[]) => goods) {
  const { call, catalogue } = write
  // A new array, so a `sorted` that sorts in place cannot disturb the catalogue's order. Without
  // `sorted`, the goods stay in the order of the map.
  const all = [...catalogue.articles.values()].filter(({ source }) => source === module)
  // Cut after sorting, otherwise the best goods could be lost. A module with fewer than four goods
  // shows what it has.
  const goods = sorted(all).slice(0, 4)
  return write.widget(
    'baseGridView',
    {
      line_num: 4,
      imglist: goods.map((article) => {
        // Goods without an earlier price get an empty text, which `offerPicture` receives in its
        // place.
        const { name, min_price, originalPrice = '' } = goodsCard(call, catalogue, article)
        return {
          src: write.picture(offerPicture(article.image, min_price, originalPrice)),
          width: 2,
          height: 3,
          link: { ...write.link(catalogue.pageOf(article)), name: `${name} ¥${min_price}` },
        }
      }),
    },
    {
      box_margin_side: 12,
      box_margin_bottom: 10,
      insidecolor: '#fff',
      box_padding_top: 12,
      box_padding_side: 12,
      box_padding_bottom: 8,
      item_word_space: 8,
      border_radius: 12,
    },
  )
}

/** The look that the lists of the home's sections share. */
export const sectionLook = {
  showname: 1,
  namecolor: '#222',
  showbrief: 1,
  briefcolor: '#555',
  innerpadding: 8,
  x_outerpadding: 12,
  insidecolor: '#fff',
  border_radius: 12,
}

/**
 * For the list under the home's tabs. Unlike `sectionLook`, it turns on the price, the sales count
 * and the button for adding goods.
 */
const goodsLook = {
  format: '2',
  innerpadding: 8,
  x_outerpadding: 12,
  y_up_outerpadding: 0,
  y_down_outerpadding: 12,
  insidecolor: '#fff',
  border_radius: 12,
  showname: 1,
  showprice: 1,
  pricecolor: '#d81e44',
  showsalecount: 1,
  salecountcolor: '#707070',
  showaddbtn: 1,
  addbtncolor: '#f6375b',
}

/**
 * The first part has the search bar, slides, menu, notices and offers; the second has the
 * sections, then the tabs with their goods. The tabs and the goods list are tied by name: the id
 * `home_tabs` returns as the list's `tabId` and inside its ref `goods_tab_home_tabs`, so renaming
 * one means renaming all three. Each tab carries the settings that its goods are searched by, such
 * as `cate_id: 260` for the home tab.
 */
export const home: ComposedPage = (write, links) => ({
  title: write.say('Orbelle 商城', 'Orbelle'),
  color: '#000000',
  bgcolor: '#ffe0e6',
  parts: [
    [
      write.widget(
        'shopSearchBar',
        {},
        {
          showFirst: 1,
          leftShow: 'city',
          inputShape: 'round',
          inputColor: '#fff',
          inputTip: write.say('搜索商品', 'Search goods'),
          scanShow: 1,
          messageShow: 1,
        },
      ),
      banners(write, links),
      write.widget(
        'shopNav',
        {
          iconlist: links.homeMenu.all().map((entry) => ({
            iconimg: write.picture(iconPicture(entry[0])),
            iconname: write.say(entry[1], entry[2]),
            iconurl: write.link(menuPage(write.call, entry)),
          })),
        },
        { bgColor: '#fff', row: 2, rowNum: 5, iconShape: 'square', fColor: '#444', fsize: 11 },
      ),
      write.widget(
        'shopNoticeBar',
        {},
        {
          column: 10,
          row: 12,
          insidecolor: '#fff',
          iconShape: 'fillet',
          icolor: '#d81e44',
          fcolor: '#444',
          direction: 'vertical',
          autoplay: 1,
        },
      ),
      ...links.homeOffers.all().flatMap((widgets) => widgets(write)),
    ],
    [
      ...links.homeSections.all().flatMap((widgets) => widgets(write)),
      write.widget(
        'shopGoodsTab',
        {
          activeIndex: 0,
          tabList: [
            { name: write.say('推荐', 'For you'), goods_source: 'shop' },
            { name: write.say('热卖', 'Bestsellers'), goods_source: 'shop', order_by_type: 1 },
            { name: write.say('拼团', 'Groups'), goods_source: 'pintuan' },
            { name: write.say('居家', 'Home'), goods_source: 'shop', cate_id: 260 },
          ],
        },
        { textActiveColor: '#d81e44', textSize: 15, leftPadding: 12 },
        { id: 'home_tabs' },
      ),
      write.widget('shopGoodsList', { source: 'tab', tabId: 'home_tabs' }, goodsLook, {
        ref: 'goods_tab_home_tabs',
      }),
    ],
  ],
})
