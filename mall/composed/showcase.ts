/*
 * Composes a demonstration page in three parts: texts and pictures, then navigation and user
 * widgets, then lists and the widgets that lie above the page. The helpers take the Composer of
 * the current request and return widgets in the order they are sent, and showcase at the end joins
 * them. The whole page is built on every request, though ComposedPages.part sends only the part
 * asked for. Ids of goods, sellers and articles are written out by hand, so they depend on the
 * data of the mall.
 */
import type { DiyComponent } from '@/records/page-builder'
import type { PageLink } from '../core/wire'
import { SHOE_FILM } from '../media/films'
import { bannerPicture, goodsPicture, iconPicture } from '../media/pictures'
import { type Composer, glyph } from './composer'
import type { Links } from './links'
import { liveRooms } from './lists'
import type { ComposedPage } from './pages'
import { counted } from './user-centre'

/**
 * Ends in id= so that a goods id can be put straight behind it: with 112 the link ends in
 * goods_detail?id=112.
 */
const GOODS = '/pages-other/pages/goods/goods_detail/goods_detail?id='

/**
 * A heading is a widget of its own, tied to the ones after it by order alone, so moving a group
 * means moving its heading too.
 */
function heading(write: Composer, zh: string, en: string): DiyComponent {
  return write.widget(
    'baseText',
    { content: write.say(zh, en) },
    { topMargin: 6, size: 17, weight: 600, padding: 6, leftMargin: 6 },
  )
}

/**
 * The arrow is added after the language is chosen, so neither text should bring its own. The text
 * and the arrow form one link.
 */
function textLink(write: Composer, zh: string, en: string, page: PageLink): DiyComponent {
  return write.widget(
    'baseText',
    { content: `${write.say(zh, en)} ›`, link: write.link(page) },
    { padding: 12, size: 14, color: '#f6375b' },
  )
}

/**
 * The order counts: pictures() pairs these by index with goods ids and takes the first three for a
 * layout. A fifth thing without a fifth id would link to id=undefined.
 */
const things = ['🍓', '🎧', '🪴', '👟'] as const

function texts(write: Composer): DiyComponent[] {
  // This is markup for the rich text widget, not plain text. Both languages use the same two
  // styles, bold and coloured, so the widget shows the same in either.
  const news = write.say(
    '<p>支持<b>加粗</b>、<span style="color:#f6375b">颜色</span>与图片：</p>',
    '<p><b>Bold</b>, <span style="color:#f6375b">coloured</span>, with pictures:</p>',
  )
  // Made ahead of the widgets because its address goes into the src of an img tag inside the rich
  // text string.
  const picture = write.picture(
    bannerPicture({ title: 'Orbelle', things: ['🎁'], tone: 'blue', height: 200 }),
  )
  // The two baseNav widgets differ by radio: wechat comes with a date and an author, tradition
  // with a subhead. The keyword rows are Chinese, English, goods id. Their index sets the look:
  // the first, at 0, is highlighted and has no left margin, the others are grey with a margin of
  // 8. Only the two names have a default, so a row without an id would link to id=undefined. The
  // ids repeat those in pictures(), 112 being the strawberries in both.
  return [
    write.widget(
      'baseNav',
      {
        content: write.say('一页看全部组件', 'All widgets on one page'),
        radio: 'wechat',
        date: '2026-03-01',
        author: 'Orbelle',
      },
      { background: '#fff', size: 20 },
    ),
    write.widget(
      'baseNav',
      {
        content: write.say('传统标题', 'A classic title'),
        radio: 'tradition',
        subhead: write.say('带副标题', 'With a line below'),
      },
      { background: '#fff', size: 17 },
    ),
    write.widget(
      'baseText',
      {
        content: write.say(
          '可以带<b>格式</b>的文字，点我看草莓',
          'Text with <b>markup</b>: tap to see strawberries',
        ),
        link: write.link(`${GOODS}112`),
      },
      {
        topMargin: 12,
        padding: 12,
        size: 14,
        color: '#8a4b08',
        background: '#fff7dc',
        align: 'center',
        topBorderRadius: 12,
        bottomBorderRadius: 12,
      },
    ),
    write.widget(
      'baseButton',
      {
        content: write.say('去领券', 'Get coupons'),
        link: write.link('/pages-account/pages/voucher/voucher/voucher_list'),
      },
      {
        color: '#fff',
        background: '#f6375b',
        clickColor: '#fff',
        clickBackground: '#c9203f',
        size: 15,
        height: 44,
        topMargin: 4,
        leftMargin: 24,
        borderRadius: 22,
      },
    ),
    write.widget(
      'baseSeparator',
      { lineStyle: 'dashed' },
      { border: 1, color: '#ccc', topPadding: 12, leftPadding: 12 },
    ),
    write.widget(
      'baseRichText',
      { content: `${news}<img src="${picture}">` },
      { padding: 12, background: '#fff' },
    ),
    write.widget(
      'shopKeyword',
      {
        title: write.say('大家在搜', 'People search for'),
        keywords: [
          ['草莓', 'Strawberries', '112'],
          ['跑鞋', 'Running shoes', '101'],
          ['降噪耳机', 'Headphones', '121'],
          ['绿植', 'Plants', '141'],
        ].map(([zh = '', en = '', id], i) => ({
          name: write.say(zh, en),
          color: i ? '#444' : '#f6375b',
          background: i ? '#f5f5f7' : '#fef0f3',
          marginLeft: i ? 8 : 0,
          link: write.link(`${GOODS}${id}`),
        })),
      },
      {
        topMargin: 6,
        leftMargin: 12,
        topPadding: 12,
        leftPadding: 12,
        bottomPadding: 12,
        background: '#fff',
        borderRadius: 12,
        titleSize: 15,
        titleWeight: 600,
        keywordSize: 13,
        keywordLineHeight: 24,
        keywordPaddingTop: 4,
        keywordPaddingLeft: 12,
        keywordBorderRadius: 16,
      },
    ),
  ]
}

function pictures(write: Composer): DiyComponent[] {
  // The index picks the ground of the picture. The layout passes i and the grid i + 1, so the
  // strawberry has ground 0 in the first and ground 1 in the second.
  const square = (thing: string, i: number) => write.picture(goodsPicture(thing, { ground: i }))
  // Without as const the tones would widen to string in this array. The banner widget is told a
  // scale of 750 / 280, about 2.68 to 1, so slides drawn in another proportion need another
  // imgscale.
  const slides = [
    { title: write.say('春天的味道', 'A taste of spring'), things: ['🍓'], tone: 'red' as const },
    { title: write.say('把声音留下', 'Keep the sound'), things: ['🎧'], tone: 'violet' as const },
  ]
  // The height has to stay equal to that of the baseImage widget below, which states 750 by 240 on
  // its own. Changing one alone gives the picture and its frame different proportions.
  const wide = {
    title: write.say('去露营', 'Go camping'),
    things: ['⛺', '🔦'],
    tone: 'green' as const,
    height: 240,
  }
  // In the layout, imgnum has to equal the length of the slice, 3 of the 4 things. The grid finds
  // its goods by index: strawberry 112, headphones 121, plant 141, shoes 101, so reordering things
  // means reordering these ids. The film goes through write.picture just as the images do, and its
  // preview is a goods picture with ground 3.
  return [
    write.widget(
      'baseImageBanner',
      {
        imglist: slides.map((slide) => ({ src: write.picture(bannerPicture(slide)), title: slide.title })),
        imgscale: 750 / 280,
        autoplay: 1,
        direction: 'vertical',
        showtitle: 1,
      },
      { top_padding: 8, x_padding: 12, bottom_padding: 8, border_radius: 16 },
    ),
    write.widget(
      'baseImage',
      { src: write.picture(bannerPicture(wide)), width: 750, height: 240, link: write.link(`${GOODS}103`) },
      { padding: 0 },
    ),
    write.widget(
      'baseImageLayout',
      {
        imgnum: 3,
        imglist: things.slice(0, 3).map((thing, i) => ({ src: square(thing, i), width: 1, height: 1 })),
      },
      { margin: 8, padding: 12, border_radius: 8 },
    ),
    write.widget(
      'baseGridView',
      {
        title: write.say('四宫格<i>图片</i>', 'A grid of <i>pictures</i>'),
        line_num: 2,
        imglist: things.map((thing, i) => ({
          src: square(thing, i + 1),
          width: 4,
          height: 3,
          tip: write.say('去看看', 'Have a look'),
          link: write.link(`${GOODS}${[112, 121, 141, 101][i]}`),
        })),
      },
      {
        box_margin_side: 12,
        box_margin_bottom: 8,
        insidecolor: '#fff',
        box_padding_side: 12,
        title_size: 15,
        title_weight: 600,
        title_padding_top: 12,
        title_padding_side: 12,
        box_padding_top: 10,
        box_padding_bottom: 12,
        item_word_space: 8,
        item_line_space: 8,
        border_radius: 8,
        tip_width: 60,
        tip_left: 20,
        tip_bottom: 6,
        tip_size: 12,
        tip_bgc: '#fff',
        tip_border_radius: 12,
        tip_lineHeight: 24,
      },
    ),
    write.widget(
      'baseVideo',
      { src: write.picture(SHOE_FILM), previewType: 1, preview1: square('👟', 3) },
      { padding: 12 },
    ),
  ]
}

function navigation(write: Composer): DiyComponent[] {
  // Nine icons are more than one row of four holds (row 1, rowNum 4), which leaves five over. The
  // names count from 1: the phone at index 2 is Channel 3. They all lead to the same goods list.
  const icons = ['🍎', '🍵', '📱', '👗', '🎒', '💄', '🧸', '⛺', '📚']
  // Both search bars spread this first, so a value that a bar sets after it wins. What they do not
  // share is written at each bar.
  const bar = { showFirst: 1, leftShow: 'lbs', inputColor: '#fff' }
  // The search bars and the notice bar are sent with empty data: only their style is decided here,
  // not what they show.
  return [
    // The place opens the map in the first bar, and the location page in the second.
    write.widget('shopSearchBar', {}, { ...bar, inputShape: 'fillet', scanShow: 1, jumpShow: 'location' }),
    write.widget('shopSearchBar', {}, { ...bar, inputShape: 'round' }),
    write.widget(
      'shopNav',
      {
        iconlist: icons.map((thing, i) => ({
          iconimg: write.picture(iconPicture(thing)),
          iconname: write.say(`频道 ${i + 1}`, `Channel ${i + 1}`),
          iconurl: write.link('/pages-other/pages/goods/goods_list/goods_list'),
        })),
      },
      { bgColor: '#fff', row: 1, rowNum: 4, iconShape: 'round', fColor: '#555', fsize: 12 },
    ),
    write.widget(
      'shopNoticeBar',
      {},
      { column: 8, row: 12, iconShape: 'round', insidecolor: '#fff7dc', icolor: '#fc8b01', autoplay: 1 },
    ),
  ]
}

/**
 * The entries come from two sources: three are made here, and the assets are read from links. The
 * assets go through counted once for each widget that shows them, so the two widgets do not share
 * one array.
 */
function people(write: Composer, links: Links): DiyComponent[] {
  // Typing the icon as a key of glyph lets the compiler catch a misspelt name, which would
  // otherwise send an undefined unicode.
  const entry = (zh: string, en: string, page: PageLink, icon: keyof typeof glyph) => ({
    title: write.say(zh, en),
    icon: { unicode: glyph[icon] },
    link: write.link(page),
    showArrow: 1 as const,
  })
  // Two widgets use this by position: slice(2) gives the user bar the service entry, and list[0]
  // lends its balance link to the picture in the floating bar. An entry put in front would change
  // both, and one added at the end would also appear in the user bar.
  const list = [
    entry('余额', 'Balance', '/pages-account/pages/account/account_detail/balance', 'balance'),
    entry('收藏', 'My collection', '/pages-account/pages/account/collect/collect', 'heart'),
    entry('客服', 'Service', '/pages-other/pages/system/customer_service/customer_service', 'service'),
  ]
  const member = {
    tip: write.say('Orbelle 会员', 'Orbelle Member'),
    link: write.link('/pages-other/pages/vip/orderpay/vip_order_confirm'),
  }
  // The cards spread this first and then set their own values. That order makes the member bar
  // dark, as its #2b2b36 comes after the white. The first three measures repeat cardLook of the
  // user centre, so a change there does not reach this page.
  const card = { box_margin_side: 12, box_margin_bottom: 8, box_border_radius: 12, bgcolor: '#fff' }
  // The user bar fills infolist and sets show_info to 1, where the user centre sends an empty list
  // and 0. The floating bar mixes two kinds of entry: is_pic 1 brings a src, is_pic 0 a glyph with
  // a text above and one below.
  return [
    write.widget(
      'userInfoBar',
      {
        operatelist: list.slice(2),
        infolist: counted(write, links.assets.all()),
        show_info: 1,
        tip_text: write.say('换头像', 'Change'),
      },
      {
        bgcolor: '#fff',
        box_padding_top: 12,
        box_padding_side: 12,
        box_padding_bottom: 12,
        attach_type: 2,
        a_u_position: 'column',
        avatar_img_width: 72,
        info_section_padding_top: 12,
        tip_size: 10,
        tip_left: 15,
        tip_bottom: 0,
        tip_width: 70,
        tip_bgc: '#f6375b',
        tip_color: '#fff',
        tip_border_radius: 8,
      },
    ),
    write.widget('userVipBar', { infolist: [member] }, { ...card, bgcolor: '#2b2b36', box_padding_side: 14 }),
    write.widget(
      'userShortcutMenu',
      { infolist: counted(write, links.assets.all()) },
      { ...card, box_padding_top: 10, box_padding_bottom: 10 },
    ),
    write.widget(
      'userNav',
      { list },
      { format: 1, xOutPadding: 12, yDonwOutPadding: 8, xInPadding: 12, borderRadius: 12 },
    ),
    write.menu(write.say('宫格入口', 'Entries in a grid'), list, 3),
    write.widget(
      'userFloatingBar',
      {
        operatelist: [
          { is_pic: 1, src: write.picture(iconPicture('🎁')), link: list[0]!.link },
          {
            is_pic: 0,
            tip_up: write.say('邀请有礼', 'Invite friends'),
            icon: { unicode: glyph.gift },
            tip_down: write.say('各得 10 积分', '10 points each'),
            link: write.link('/pages-account/pages/invite/invite/invite'),
          },
        ],
      },
      {
        ...card,
        box_padding_side: 12,
        box_justify_content: 'space-between',
        img_width: 48,
        img_height: 48,
        tip_up_size: 15,
        tip_up_weight: 600,
        tip_down_size: 12,
        tip_down_color: '#707070',
      },
    ),
  ]
}

/**
 * Base style for the lists of goods, stores and rooms. Names, prices and briefs are switched on
 * here, so a list that wants no brief has to say showbrief: 0 after the spread. The object is
 * shared by all requests and must not be altered while a page is built.
 */
const cells = {
  innerpadding: 8,
  x_outerpadding: 12,
  y_down_outerpadding: 8,
  insidecolor: '#fff',
  border_radius: 12,
  showname: 1,
  showprice: 1,
  pricecolor: '#f6375b',
  showbrief: 1,
  briefcolor: '#707070',
  innermargin: 8,
}
/**
 * Handed as it is to the tab widgets and spread where more is added, as in the help list. Like
 * cells it outlives the request, so a change made for one page would show in later ones.
 */
const tabs = { textActiveColor: '#f6375b', textSize: 15, leftPadding: 12 }

/**
 * Tabs and the list they control are two widgets joined by name. For the goods these are the id
 * show_tabs, the tabId show_tabs and the ref goods_tab_show_tabs; for the mini-program rooms
 * show_wx, with wx_live_tab_ before it in the ref. The three spellings have to change together,
 * and each pair needs a name of its own on the page.
 */
function lists(write: Composer): DiyComponent[] {
  // A limit written after the spread wins: the list with three in a row asks for 3 and the one
  // with one in a row for 2, while the carousel keeps 4.
  const some = { goods_source: 'shop', limit: 4 }
  // The format picks the arrangement: '3' for three in a row, '2' for the carousel, '4' for one in
  // a row. A list controlled by tabs has only source 'tab' in its data, so the source and limit of
  // the goods stand in the tabs. liveRooms returns an array, hence the spread, and show_live keeps
  // its name apart from the other two. Nothing in this function checks that category 210, seller
  // 11 or article 614 exists.
  return [
    heading(write, '商品：一行三个', 'Goods, three in a row'),
    write.widget('shopGoodsList', { ...some, limit: 3 }, { ...cells, format: '3', showbrief: 0 }),
    heading(write, '商品：轮播', 'Goods in a carousel'),
    write.widget('shopGoodsList', some, { ...cells, format: '2', display: 2 }),
    heading(write, '商品：一行一个', 'Goods, one in a row'),
    write.widget(
      'shopGoodsList',
      { ...some, limit: 2 },
      { ...cells, format: '4', format_detail: 1, showaddbtn: 1 },
    ),
    heading(write, '商品页签', 'Goods by tab'),
    write.widget(
      'shopGoodsTab',
      {
        activeIndex: 0,
        tabList: [
          { name: write.say('拼团', 'Groups'), goods_source: 'pintuan', limit: 4 },
          { name: write.say('生鲜', 'Fresh'), goods_source: 'shop', cate_id: 210, limit: 4 },
        ],
      },
      tabs,
      { id: 'show_tabs' },
    ),
    write.widget(
      'shopGoodsList',
      { source: 'tab', tabId: 'show_tabs' },
      { ...cells, format: '2', showbrief: 0 },
      { ref: 'goods_tab_show_tabs' },
    ),
    heading(write, '门店', 'Stores'),
    textLink(
      write,
      '山野运动的全部商品',
      'All goods of Shanye Sports',
      '/pages-other/pages/seller/seller_goods/seller_goods_list?seller_id=11',
    ),
    write.widget(
      'shopNearStore',
      {
        icon: { unicode: glyph.pin },
        iconText: write.say('换门店', 'Change'),
        iconLink: write.link('/pages-account/pages/community/address_select/address_select'),
      },
      {
        insidecolor: '#fff',
        outLeftPadding: 12,
        outBottomPadding: 8,
        innerTopPadding: 12,
        innerLeftPadding: 12,
        innerBottomPadding: 12,
        imgDia: 64,
        textSize: 14,
        iconSize: 24,
        iconTextSize: 11,
      },
    ),
    write.widget('shopStoreList', { limit: 2 }, { ...cells, format: '4', showopentime: 1, showsalecount: 1 }),
    heading(write, '帮助', 'Help'),
    textLink(
      write,
      '全屏阅读：七天无理由退货',
      'Read in full screen: seven days to return',
      '/pages-other/pages/system/help_article/help_article_detail2?cate_id=614',
    ),
    write.widget(
      'shopHelpList',
      {
        tabList: [
          { name: write.say('购物', 'Shopping'), cate: 'shopping' },
          { name: write.say('售后', 'Returns'), cate: 'after' },
        ],
      },
      {
        ...tabs,
        listBgColor: '#fff',
        listLeftPadding: 12,
        listFirstImageHeight: 140,
        listNextImageHeight: 64,
        listTextColor: 15,
      },
    ),
    heading(write, '外卖', 'Takeout'),
    write.widget(
      'takeoutCategory',
      {},
      { row: 2, rowNum: 5, iconShape: 'round', bgColor: '#fff', fsize: 12 },
    ),
    write.widget(
      'takeoutStoreList',
      { limit: 3 },
      {
        ...cells,
        format: '4',
        y_up_outerpadding: 8,
        showstar: 1,
        showsalecount: 1,
        showdistance: 1,
        showdelivery: 1,
        showtag: 1,
      },
    ),
    heading(write, '直播', 'Live'),
    ...liveRooms(write, 'show_live', tabs, { ...cells, format: '2', showsalecount: 1 }),
    write.widget(
      'wxLiveTab',
      {
        activeIndex: 0,
        tabList: [
          { name: write.say('小程序直播', 'Mini-program live') },
          { name: write.say('回放', 'Replays'), status: 'ended' },
        ],
      },
      tabs,
      { id: 'show_wx' },
    ),
    write.widget(
      'wxLiveList',
      { source: 'tab', tabId: 'show_wx' },
      { ...cells, format: '2' },
      { ref: 'wx_live_tab_show_wx' },
    ),
    heading(write, '同城', 'Local posts'),
    write.widget(
      'shopPublishList',
      { limit: 3 },
      { x_outerpadding: 12, innerpadding: 12, innermargin: 8, border_radius: 12, insidecolor: '#fff' },
    ),
  ]
}

/**
 * These widgets stand in the last part, so only the reply for page 3 holds them.
 */
function above(write: Composer): DiyComponent[] {
  const gift = write.picture(iconPicture('🎁'))
  // Puts the gift icon and the back-to-top button at the same right edge. Only bottom, 22 against
  // 14, tells their places apart, so the two values have to stay different.
  const place = { positionX: 'right', right: 4, positionY: 'bottom' }
  // The height suits the frame of the pop-up: 336 / 280 is 1.2, and so is 900 / 750, with the 750
  // that pictures() states as the width of its wide banner. Another frame needs another height
  // here.
  const poster = {
    title: write.say('新人礼', 'A gift'),
    text: write.say('首单立减', 'On your first order'),
    things: ['🎁'],
    height: 900,
  }
  // The words of the pop-up and of the live icon are drawn into their pictures. The language
  // therefore has to be chosen before bannerPicture is called, and each language has a picture of
  // its own.
  return [
    write.widget(
      'baseFixedIcon',
      { img: { src: gift }, link: write.link('/pages-account/pages/invite/invite/invite') },
      { ...place, bottom: 22, width: 52, height: 52 },
    ),
    write.widget(
      'baseBacktop',
      {},
      { ...place, bottom: 14, dia: 44, background: '#fff', borderColor: '#eee', color: '#444' },
    ),
    write.widget(
      'basePopupAD',
      {
        img: { src: write.picture(bannerPicture(poster)) },
        link: write.link('/pages-account/pages/voucher/voucher/voucher_list'),
        showType: 1,
      },
      { contTop: 22, width: 280, height: 336 },
    ),
    write.widget(
      'liveFixedIcon',
      {
        img: {
          src: write.picture(
            bannerPicture({
              title: write.say('进入直播', 'Watch live'),
              things: ['🎬'],
              tone: 'violet',
              height: 150,
            }),
          ),
        },
        link: write.link('/pages/live_index/live_index/index'),
      },
      { padding: 12, height: 60, bottom: 12, borderRadius: 12 },
    ),
  ]
}

/** Every widget once or more, in its styles. */
export const showcase: ComposedPage = (write, links) => ({
  title: write.say('页面组件', 'All widgets'),
  color: '#000000',
  bgcolor: '#ffffff',
  parts: [
    [...texts(write), ...pictures(write)],
    [...navigation(write), ...people(write, links)],
    [...lists(write), ...above(write)],
  ],
})
