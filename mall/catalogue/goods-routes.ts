import type { Hono } from 'hono'
import type { GoodsComment, TopCategory } from '@/records/goods'
import type { Article, Catalogue, Category, Review, Source } from './catalogue'
import { type Call, type Mall, readJson, refuse, type Words } from '../core/mall'
import { goodsCard, goodsDetail, stockOf } from './goods-records'
import { yuan } from '../core/money'
import { posterPicture } from '../media/pictures'
import { namesOnlyIn } from '../places/places'
import { ids, searchGoods, sentSearch } from './search'
import { settings } from '../core/settings'
import { suits, type Vouchers } from './vouchers'
import { dayText, paged, picture } from '../core/wire'

/** What the shop's own lists show. */
const inShop: Source[] = ['shop']

/** Nothing is in stock for this province and the places in it. */
const unserved = namesOnlyIn(460_000)

const DETAIL_PAGE = '/h5/pages-other/pages/goods/goods_detail/goods_detail'
const LIST_PAGE = '/pages-other/pages/goods/goods_list/goods_list'

export function goodsOf(call: Call, catalogue: Catalogue, field: string): Article {
  return (
    catalogue.article(call.number(field)) ?? refuse('商品不存在或已下架', 'This product is no longer sold')
  )
}

export function goodsRoutes(mall: Mall, catalogue: Catalogue, vouchers: Vouchers): void {
  mall.on('app.goods/goods/goods_info', (call) =>
    goodsDetail(call, catalogue, vouchers, goodsOf(call, catalogue, 'id')),
  )

  mall.on('app.goods/goods/search_goods', (call) => {
    const found = searchGoods(catalogue, {
      ...sentSearch(call, inShop),
      types: call.list('type'),
      brandIds: ids(call, 'brand_ids'),
      categoryIds: [...ids(call, 'sub_cate_id'), ...ids(call, 'seller_cate_id')],
    })
    const held = vouchers.holding(call.number('user_voucher_id'))
    const fitting = held && held.userId === call.userId ? found.filter((a) => suits(held.offer, a)) : found
    return { data: cards(call, fitting) }
  })

  mall.on('app.goods/goods/recommended_list', (call) => {
    const found = searchGoods(catalogue, {
      sources: inShop,
      types: call.list('type'),
      ignoreId: call.number('ignore_id'),
    }).filter((article) => stockOf(article) > 0)
    const seller = call.text('seller_id')
    const own = found.filter((article) => String(article.sellerId) === seller)
    return { data: cards(call, [...own, ...found.filter((article) => !own.includes(article))], 12) }
  })

  mall.on('app.goods/goods/goods_comments', (call) => {
    const article = goodsOf(call, catalogue, 'id')
    const seller = catalogue.seller(article.sellerId)
    const rows = article.reviews.toSorted((a, b) => b.at - a.at)
    const page = paged(rows, call.page())
    return { data: { ...page, data: page.data.map((row) => comment(call, row, seller?.name)) } }
  })

  mall.on('app.goods/goods/goods_sku_check', (call) => {
    const article = goodsOf(call, catalogue, 'goods_id')
    if (stockOf(article) < 1) refuse('该商品暂时无货', 'This product is sold out')
    if (unserved.has(call.text('area'))) refuse('该地区暂无库存', 'Out of stock for this area')
    return {}
  })

  mall.on('app.goods/goods/goods_collect_info', (call) => ({
    is_collect: catalogue.favouritesOf(call.user).has(call.number('goods_id')) ? 1 : 0,
  }))

  mall.on('app.goods/goods/goods_collect', (call) => {
    const known = catalogue.favouritesOf(call.user)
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
    const { data } = goodsDetail(call, catalogue, vouchers, article)
    const link = `${call.origin}${DETAIL_PAGE}?id=${article.id}`
    const poster = posterPicture({
      thing: article.thing,
      title: data.name,
      text: data.brief,
      price: `¥${data.min_price}`,
      tip: call.say({ zh: '扫码查看商品', en: 'Scan to see it' }),
      link,
    })
    return { img_url: picture(call, poster), goods: data, goods_name: data.name, share_url: link }
  })
}

function cards(call: Call, articles: Article[], perPage?: number) {
  const page = paged(articles, call.page(), perPage)
  return { ...page, data: page.data.map((article) => goodsCard(call, article)) }
}

function comment(call: Call, review: Review, seller?: Words): GoodsComment {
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
  const below = (id: number) => [...catalogue.categories.values()].filter((c) => c.parentId === id)

  const subCategory = (call: Call, { id, name, image }: Category) => {
    const query = new URLSearchParams({ sub_cate_id: String(id), sub_cate_name: call.say(name) })
    const url = `${LIST_PAGE}?${query}`.replaceAll('+', '%20')
    return { id, name: call.say(name), image: picture(call, call.say(image)), url }
  }

  const topCategory = (call: Call, top: Category): TopCategory => {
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
    const found = searchGoods(catalogue, {
      sources: inShop,
      words: call.text('keywords'),
      categoryIds: ids(call, 'sub_cate_id'),
    })
    const sold = [...catalogue.brands.values()].filter((brand) => found.some((a) => a.brandId === brand.id))
    return {
      data: sold.map(({ id, name, icon }) => ({ id, name: call.say(name), icon: picture(call, icon) })),
    }
  })

  mall.on('app.system/system/get_hot_words', (call) => {
    const words = {
      zh: '草莓,跑鞋,降噪耳机,连衣裙,绿植,茶,礼品卡',
      en: 'strawberries,shoes,headphones,dress,plant,tea',
    }
    return { data: JSON.stringify(call.say(words).split(',')) }
  })

  mall.on('app.system/system/get_goods_near_keywords', (call) => {
    const keyword = call.text('keyword')
    if (!keyword) return { list: [] }
    const names = searchGoods(catalogue, { sources: inShop, order: 1 }).map((article) =>
      call.say(article.name),
    )
    return { list: names.filter((name) => name.toLowerCase().includes(keyword.toLowerCase())).slice(0, 10) }
  })
}

/** Routes that goods pages need besides the goods. */
export function shopRoutes(mall: Mall, web: Hono, catalogue: Catalogue, vouchers: Vouchers): void {
  mall.on('app.system/system/get_system_config', (call) => {
    const asked = call.list('key').filter((key) => Object.hasOwn(settings, key))
    return { system_config: Object.fromEntries(asked.map((key) => [key, call.say(settings[key]!)])) }
  })

  mall.on('app.system/system/get_custom_service', (call) => {
    const seller = catalogue.seller(call.number('seller_id'))
    return {
      custom_service: {
        phone: seller?.phone ?? '',
        email: 'help@orbelle.example',
        qq: '',
        wechat: 'orbelle-help',
      },
      ...(seller?.chat ? { third_custom_service: { url: `${call.origin}/play/service/${seller.id}` } } : {}),
    }
  })

  web.get('/play/service/:id', (c) => {
    const name = catalogue.seller(Number(c.req.param('id')))?.name
    if (!name) return c.text('No such shop', 404)
    return c.html(
      `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${name.zh}</title>
<body style="font:16px/1.6 sans-serif;margin:24px"><h1 style="font-size:20px">${name.zh} · ${name.en}</h1><p>您好，请问有什么可以帮您？<br>Hello, how can we help?</p>`,
    )
  })

  mall.on('app.seller/seller/data', (call) => {
    const seller = catalogue.seller(call.number('id')) ?? refuse('店铺不存在', 'This shop does not exist')
    const collected = call.userId && catalogue.favouriteSellersOf(call.userId).has(seller.id)
    return {
      data: {
        id: seller.id,
        name: call.say(seller.name),
        logo: picture(call, seller.logo),
        gallery: [picture(call, call.say(seller.banner))],
        credit_level_name: call.say({ zh: '五星店铺', en: 'Five stars' }),
        category: call.say(seller.brief),
        collect_status: collected ? 1 : 0,
        initial_delivery_price: '0.00',
      },
    }
  })

  mall.on('app.coupon/voucher/voucher_get', (call) => {
    const id = call.number('voucher_id')
    const { offer } = vouchers.claim(call.user, id)
    call.tell('领取成功', 'It is yours')
    const reached = vouchers.claimedBy(call.user, id) >= offer.userLimit
    return {
      able_get: !reached && offer.quantity > 0,
      quantity: offer.quantity,
      ...(reached ? { disabled_btn_name: call.say({ zh: '已领取', en: 'Claimed' }) } : {}),
    }
  })

  mall.on('app.coupon/voucher_promote/promote_info', (call) => {
    const spent = new Map<number, number>()
    const lines = readJson(call.text('list'))
    for (const line of Array.isArray(lines) ? (lines as Record<string, unknown>[]) : []) {
      const amount = Math.round(Number(line.p) * 100) * Number(line.n)
      spent.set(Number(line.s), (spent.get(Number(line.s)) ?? 0) + (amount || 0))
    }
    const entries = [...spent].flatMap(([id, amount]) => {
      const tiers = catalogue.seller(id)?.returns ?? []
      const tier = tiers.findLast(({ full }) => full <= amount) ?? tiers[0]
      if (!tier) return []
      const missing = Math.max(0, tier.full - amount)
      const promotion = {
        seller_id: id,
        full: missing ? (0 as const) : (1 as const),
        buy_condition: yuan(tier.full),
        returnCoupon: yuan(tier.voucher),
        price: yuan(missing),
      }
      return [[id, promotion]]
    })
    return { pm_info: Object.fromEntries(entries) }
  })

  mall.on('app.coupon/voucher_promote/seller_promote', (call) => ({
    seller_pm_list: (catalogue.seller(call.number('seller_id'))?.returns ?? []).map(({ full, voucher }) => ({
      full: yuan(full),
      return: yuan(voucher),
    })),
  }))
}
