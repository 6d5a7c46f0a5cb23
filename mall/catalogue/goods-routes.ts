/*
 * Registers the mall's routes for goods, categories, brands and search words. Handlers read the
 * fields of a call, look up or search the shared `Catalogue`, and leave the shape of goods to
 * `goodsCard` and `goodsDetail`. Lists are searched first, then cut to a page, and only then
 * turned into records. Favourites are the one thing that these routes change. `goodsOf`,
 * `goodsPoster` and `comment` are exported for use by other routes.
 */
import type { GoodsComment, TopCategory } from '@/records/goods'
import type { PagePath } from '@/runtime/url'
import { type Call, type Mall, refuse, type Words } from '../core/mall'
import { dayText, paged, type PageLink, picture } from '../core/wire'
import { posterPicture } from '../media/pictures'
import { namesOnlyIn } from '../places/places'
import type { Article, Catalogue, Category, Review, Source } from './catalogue'
import { goodsCard, goodsDetail, stockOf } from './goods-records'
import { ids, searchOffers, sentSearch } from './search'
import type { Vouchers } from './vouchers'

/** What the shop's own lists show. */
const inShop: Source[] = ['shop', 'pintuan', 'seckill', 'flash_sale']

/** Nothing is in stock for this province and the places in it. */
const unserved = namesOnlyIn(460_000)

const DETAIL_PAGE: PagePath = '/pages-other/pages/goods/goods_detail/goods_detail'
const LIST_PAGE: PagePath = '/pages-other/pages/goods/goods_list/goods_list'

/**
 * Finds the article whose id stands in `field`, or refuses, so callers need no check of their own.
 * `NoInfer` ties `field` to the fields already known from the call; a misspelt name fails the type
 * check and does not widen `F`.
 */
export function goodsOf<F extends string>(call: Call<F>, catalogue: Catalogue, field: NoInfer<F>): Article {
  return (
    catalogue.article(call.number(field)) ?? refuse('商品不存在或已下架', 'This product is no longer sold')
  )
}

export function goodsRoutes(mall: Mall, catalogue: Catalogue, vouchers: Vouchers): void {
  mall.on('app.goods/goods/goods_info', (call) =>
    goodsDetail(call, catalogue, vouchers, goodsOf(call, catalogue, 'id')),
  )

  mall.on('app.goods/goods/search_goods', (call) => {
    // The voucher narrows the search only if the caller holds it. With the id of someone else's
    // voucher the search runs as if none had been sent.
    const held = vouchers.holding(call.number('user_voucher_id'))
    const found = searchOffers(catalogue, {
      ...sentSearch(call, inShop),
      types: call.list('type'),
      brandIds: ids(call, 'brand_ids'),
      categoryIds: [...ids(call, 'sub_cate_id'), ...ids(call, 'seller_cate_id')],
      voucher: held?.userId === call.userId ? held.offer : undefined,
    })
    return { data: cards(call, catalogue, found) }
  })

  mall.on('app.goods/goods/recommended_list', (call) => {
    // Sold-out goods are removed before the list is paged, so that pages stay full.
    const found = searchOffers(catalogue, {
      sources: inShop,
      types: call.list('type'),
      ignoreId: call.number('ignore_id'),
    }).filter((article) => stockOf(article) > 0)
    const seller = call.text('seller_id')
    // The seller's goods move to the front and the others keep their search order behind them. The
    // ids are compared as text, so '0' brings the mall's own goods forward. Paging comes after
    // this, twelve to a page.
    const own = found.filter((article) => String(article.sellerId) === seller)
    return {
      data: cards(call, catalogue, [...own, ...found.filter((article) => !own.includes(article))], 12),
    }
  })

  mall.on('app.goods/goods/goods_comments', (call) => {
    const article = goodsOf(call, catalogue, 'id')
    const seller = catalogue.seller(article.sellerId)
    // Newest first. `toSorted` makes a copy; sorting in place would reorder the reviews that the
    // catalogue holds.
    const rows = article.reviews.toSorted((a, b) => b.at - a.at)
    const page = paged(rows, call.page())
    return { data: { ...page, data: page.data.map((row) => comment(call, row, seller?.name)) } }
  })

  mall.on('app.goods/goods/goods_sku_check', (call) => {
    const article = goodsOf(call, catalogue, 'goods_id')
    // Counts all SKUs together, so the goods pass as long as one of them is in stock.
    if (stockOf(article) < 1) refuse('该商品暂时无货', 'This product is sold out')
    // `area` is a place name and must equal one of the names in `unserved`; a longer address
    // containing such a name does not match.
    if (unserved.has(call.text('area'))) refuse('该地区暂无库存', 'Out of stock for this area')
    return {}
  })

  mall.on('app.goods/goods/goods_collect_info', (call) => ({
    is_collect: catalogue.favouritesOf(call.user).has(call.number('goods_id')) ? 1 : 0,
  }))

  mall.on('app.goods/goods/goods_collect', (call) => {
    // This is the catalogue's own set, not a copy, so adding or deleting here is already the saved
    // change.
    const known = catalogue.favouritesOf(call.user)
    // Removing takes the id as sent, so goods that have left the catalogue can still be dropped
    // from the favourites. Adding goes through `goodsOf` and refuses an unknown id.
    if (call.text('cancel') === '1') known.delete(call.number('goods_id'))
    else known.add(goodsOf(call, catalogue, 'goods_id').id)
    return {}
  })

  mall.on('app.goods/goods/get_goods_types', (call) => ({
    data: {
      goods: call.say({ zh: '商品', en: 'Goods' }),
      service: call.say({ zh: '服务', en: 'Service' }),
      virtual: call.say({ zh: '虚拟', en: 'Virtual' }),
    },
  }))

  mall.on('app.goods/goods/shareimage', (call) => {
    const article = goodsOf(call, catalogue, 'goods_id')
    return goodsPoster(call, catalogue, vouchers, article, `${DETAIL_PAGE}?id=${article.id}`)
  })
}

/** A poster of goods whose code leads to `page`. */
export function goodsPoster(
  call: Call,
  catalogue: Catalogue,
  vouchers: Vouchers,
  article: Article,
  page: PageLink,
) {
  // The full goods record is needed twice: its name, brief text and price go onto the poster, and
  // the reply carries it as `goods`.
  const { data } = goodsDetail(call, catalogue, vouchers, article)
  // `page` starts with a slash, so the link reads origin, `/h5`, then the page with its query. The
  // poster's code and `share_url` use the same link and must stay equal.
  const link = `${call.origin}/h5${page}`
  const poster = posterPicture({
    thing: article.thing,
    title: data.name,
    text: data.brief,
    price: `¥${data.min_price}`,
    tip: call.say({ zh: '扫码查看商品', en: 'Scan to see it' }),
    link,
  })
  return { img_url: picture(call, poster), goods: data, goods_name: data.name, share_url: link }
}

/**
 * Cuts the page first, so that cards are built only for the articles on it. Without `perPage` the
 * default of `paged` applies.
 */
function cards(call: Call, catalogue: Catalogue, articles: Article[], perPage?: number) {
  const page = paged(articles, call.page(), perPage)
  return { ...page, data: page.data.map((article) => goodsCard(call, catalogue, article)) }
}

/**
 * An anonymous review has no `user` key at all. A missing reply or seller becomes empty text, so
 * those fields are always present.
 */
export function comment(call: Call, review: Review, seller?: Words): GoodsComment {
  const { user } = review
  return {
    ...(user ? { user: { avatar: picture(call, user.avatar), username: call.say(user.name) } } : {}),
    comment_score: review.score,
    created_date: dayText(review.at),
    comment_memo: call.say(review.text),
    comment_gallery: review.pictures.map((path) => ({ sm: picture(call, path), lg: picture(call, path) })),
    spec_name: call.say(review.spec),
    comment_reply: review.reply ? call.say(review.reply) : '',
    seller_name: seller ? call.say(seller) : '',
  }
}

export function categoryRoutes(mall: Mall, catalogue: Catalogue): void {
  // Reads the catalogue at each call, so categories added after the routes were registered are
  // found too. Id 0 gives the top categories.
  const below = (id: number) => [...catalogue.categories.values()].filter((c) => c.parentId === id)

  const subCategory = (call: Call, { id, name, image }: Category) => {
    const query = new URLSearchParams({ sub_cate_id: String(id), sub_cate_name: call.say(name) })
    // `URLSearchParams` writes a space as a plus sign, which plain URI decoding leaves as it is,
    // so "Fresh fruit" must become `Fresh%20fruit`. A real plus in a name is already `%2B` at this
    // point and is not touched.
    const url = `${LIST_PAGE}?${query}`.replaceAll('+', '%20')
    return { id, name: call.say(name), image: picture(call, call.say(image)), url }
  }

  const topCategory = (call: Call, top: Category): TopCategory => {
    // Sub-categories are put under their headings in the order in which each heading first
    // appears; those without one share an entry with an empty name. Headings are compared as
    // objects, so sub-categories stand together only if they hold the very same `group` object.
    // Two objects with equal words make two headings.
    const subs = below(top.id)
    return {
      id: top.id,
      name: call.say(top.name),
      image: picture(call, call.say(top.image)),
      cate: [...new Set(subs.map(({ group }) => group))].map((group) => ({
        name: group ? call.say(group) : '',
        sub_cate: subs.filter((sub) => sub.group === group).map((sub) => subCategory(call, sub)),
      })),
    }
  }

  mall.on('app.cate/cate/cate_list', (call) => ({ data: below(0).map((top) => topCategory(call, top)) }))

  mall.on('app.cate/cate/get_cate', (call) => {
    const category = catalogue.categories.get(call.number('id')) ?? refuse('分类不存在', 'No such category')
    return { data: { id: category.id, name: call.say(category.name) } }
  })

  mall.on('app.brand/brand/brand_list', (call) => {
    // Brands are found through their goods: the keywords and categories select articles, and a
    // brand is listed when at least one of these belongs to it.
    const found = searchOffers(catalogue, {
      sources: inShop,
      words: call.text('keywords'),
      categoryIds: ids(call, 'sub_cate_id'),
    })
    // Goes through the brands and not the articles found, so each brand comes once and in the
    // catalogue's order.
    const sold = [...catalogue.brands.values()].filter((brand) => found.some((a) => a.brandId === brand.id))
    return {
      data: sold.map(({ id, name, icon }) => ({ id, name: call.say(name), icon: picture(call, icon) })),
    }
  })

  mall.on('app.system/system/get_hot_words', (call) => {
    const words = {
      zh: '草莓,跑鞋,降噪耳机,手表,绿植,茶,礼品卡',
      en: 'strawberries,shoes,headphones,watch,plant,tea',
    }
    // `data` is a JSON text and not an array, so the reader has to parse it. The language is
    // chosen before the split, so the two lists may differ in length.
    return { data: JSON.stringify(call.say(words).split(',')) }
  })

  mall.on('app.system/system/get_goods_near_keywords', (call) => {
    const keyword = call.text('keyword')
    if (!keyword) return { list: [] }
    // The names are taken in the caller's language, so a keyword finds only goods whose name in
    // that language contains it.
    const names = searchOffers(catalogue, { sources: inShop, order: 1 }).map((article) =>
      call.say(article.name),
    )
    // Upper and lower case do not matter, and the keyword may stand anywhere in the name: "TEA"
    // also finds "Steamer". The cut to ten comes after the filter, or matches further down would
    // be lost.
    return { list: names.filter((name) => name.toLowerCase().includes(keyword.toLowerCase())).slice(0, 10) }
  })
}
