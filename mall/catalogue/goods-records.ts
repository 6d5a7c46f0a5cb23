/*
 * Translates articles and voucher offers into the records that the app receives. Amounts turn from
 * cents into yuan text, texts into the caller's language, and picture paths into addresses for the
 * call. `goodsCard` serves the lists and `goodsDetail` the goods pages; both build on the same
 * helpers for prices, stock and SKU rows. A module adds or replaces fields through the rules of
 * its source in the catalogue.
 */
import type { VoucherOffer } from '@/records/coupons'
import type { GoodsCard, GoodsDetailReply, GoodsRecord, SkuRow, SpecGroup } from '@/records/goods'
import type { Call } from '../core/mall'
import { yuan } from '../core/money'
import { picture, timeText } from '../core/wire'
import type { Article, Catalogue, Sku } from './catalogue'
import type { Offer, Vouchers } from './vouchers'

/** The regular price and stock, which modules send beside their own. */
export const regularFields = (sku: Sku): Partial<SkuRow> => ({
  original_price: yuan(sku.price),
  original_quantity: sku.stock,
})

/**
 * The price to pay for a SKU: the module's own, or the regular one where the module sets none.
 */
export const offerPrice = (sku: Sku): string => yuan(sku.offerPrice ?? sku.price)

function specGroups(call: Call, article: Article): SpecGroup[] {
  return article.groups.map((group) => ({
    name: call.say(group.name),
    config_type: { colour: 1, picture: 2, text: 0 }[group.kind],
    item: group.items.map((item) => ({ name: call.say(item.name), extra: picture(call, item.extra) })),
  }))
}

/**
 * The module's fields come last, so they can replace `price` and `quantity`. `regularFields`
 * serves such modules, as it keeps the regular values under other names.
 */
const skuRows = (catalogue: Catalogue, article: Article): SkuRow[] =>
  article.skus.map((sku) => ({
    spec: sku.spec,
    spec_index: sku.index,
    price: yuan(sku.price),
    use_vip_price: yuan(sku.vipPrice),
    quantity: sku.stock,
    ...catalogue.rulesOf(article).skuFields?.(sku, article),
  }))

/** What an article costs at least, in its own module. */
export const leastPrice = (article: Article): number =>
  Math.min(...article.skus.map((sku) => sku.offerPrice ?? sku.price))

/**
 * Looks at the regular fields alone, so unlike `leastPrice` it does not notice a module's offer.
 */
const leastOf = (article: Article, field: 'price' | 'vipPrice'): number =>
  Math.min(...article.skus.map((sku) => sku[field]))

export const stockOf = (article: Article): number => article.skus.reduce((sum, sku) => sum + sku.stock, 0)

/** What the price was before: the list price, or the regular one beside a module's own. */
function formerPrice(article: Article): number {
  // With a regular price of 5000 and an offer of 3900 the former price is 5000. Without a cheaper
  // offer both minima are equal and the list price counts, which is 0 when there was no reduction.
  const regular = leastOf(article, 'price')
  return leastPrice(article) < regular ? regular : article.listPrice
}

/**
 * `originalPrice` is empty text when there is no former price, so that no struck-through zero is
 * sent. A SKU without `score` counts as 0 in `min_score`. The source's `cardFields` come last and
 * win over the fields here.
 */
export function goodsCard(call: Call, catalogue: Catalogue, article: Article): GoodsCard {
  const former = formerPrice(article)
  const price = yuan(leastPrice(article))
  return {
    id: article.id,
    name: call.say(article.name),
    image: picture(call, article.image),
    brief: call.say(article.brief),
    source: article.source,
    type: article.type,
    min_price: price,
    min_vip_price: yuan(leastOf(article, 'vipPrice')),
    min_score: Math.min(...article.skus.map((sku) => sku.score ?? 0)),
    originalPrice: former ? yuan(former) : '',
    comment_num: article.reviews.length,
    sales_num: article.sold,
    quantity: stockOf(article),
    spec: specGroups(call, article),
    spec_goods: skuRows(catalogue, article),
    ...catalogue.rulesOf(article).cardFields?.(article),
  }
}

export function voucherOffer(call: Call, vouchers: Vouchers, offer: Offer): VoucherOffer {
  // A visitor who is not signed in has claimed nothing, so `is_get` depends on the limit alone.
  // With a limit of 2 it turns true at the second claim. An offer without a begin or an end sends
  // the zero date for it.
  const claimed = call.userId ? vouchers.claimedBy(call.userId, offer.id) : 0
  return {
    id: offer.id,
    name: call.say(offer.name),
    reduce_amount: yuan(offer.amount),
    reduce_limit: yuan(offer.limit),
    begin_time: offer.begins ? timeText(offer.begins) : '0000-00-00 00:00:00',
    end_time: offer.ends ? timeText(offer.ends) : '0000-00-00 00:00:00',
    currency: '¥',
    getted: claimed,
    user_limit: offer.userLimit,
    quantity: offer.quantity,
    seller_id: offer.sellerId,
    is_get: claimed >= offer.userLimit,
    general: offer.takeout ? 2 : 0,
  }
}

/** The reply of all goods pages; modules add the fields of their own to `data`. */
export function goodsDetail(
  call: Call,
  catalogue: Catalogue,
  vouchers: Vouchers,
  article: Article,
): GoodsDetailReply {
  // `price` may be a module's offer while `vipPrice` stays the regular member price. An offer can
  // thus be the lower of the two, which is why `vip_thrift` is held at 0: 3900 against 4700 would
  // give -800.
  const [price, vipPrice] = [leastPrice(article), leastOf(article, 'vipPrice')]
  const shared = {
    id: article.id,
    name: call.say(article.name),
    brief: call.say(article.brief),
    type: article.type,
    seller_id: article.sellerId,
    min_price: yuan(price),
    min_vip_price: yuan(vipPrice),
    video: article.video ? picture(call, article.video) : '',
  }
  // Built before the reply because `video_image` reuses its `image`. The check of `call.userId`
  // comes first since `favouritesOf` stores a new set for each id it is asked about, and visitors
  // should not get one.
  const data: GoodsRecord = {
    ...shared,
    image: picture(call, article.image),
    is_collect: call.userId && catalogue.favouritesOf(call.userId).has(article.id) ? 1 : 0,
    original_price: yuan(formerPrice(article)),
    quantity: stockOf(article),
    spec: specGroups(call, article),
    spec_goods: skuRows(catalogue, article),
    voucher: vouchers.offersFor(article).map((offer) => voucherOffer(call, vouchers, offer)),
  }
  // The description holds picture paths that start with a slash; the origin is put before them
  // because the app does not show the HTML from the mall's own address. `energy_value` is one for
  // each full ten yuan: 5990 cents give 5.
  return {
    goods_short: {
      ...shared,
      vip_thrift: yuan(Math.max(0, price - vipPrice)),
      video_image: article.video ? data.image : '',
      gallery: article.gallery.map((path) => picture(call, path)),
      mobile_description: call.say(article.description).replaceAll('src="/', `src="${call.origin}/`),
    },
    data,
    is_my_code: 0,
    energy_value: { energy_value: Math.floor(price / 1000) },
  }
}
