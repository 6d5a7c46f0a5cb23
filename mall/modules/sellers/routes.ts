/*
 * Answers the calls about sellers: one seller's page, its favourite mark, its vouchers and the
 * search. Most figures are worked out on request from the seller's goods and their reviews, while
 * banner colours, minimum order and local delivery come from `profileOf`. `basics` holds the
 * fields that the seller's page and the search rows have in common.
 */
import type { SellerRow } from '@/records/sellers'
import type { Article, Seller } from '../../catalogue/catalogue'
import { voucherOffer } from '../../catalogue/goods-records'
import type { Context } from '../../context'
import type { Call } from '../../core/mall'
import { sum } from '../../core/money'
import { paged, picture } from '../../core/wire'
import { bannerPicture } from '../../media/pictures'
import { profileOf } from './profiles'
import { goodsOfSeller, named, sellerOf, shelvesOf } from './shelf'

const soldOf = (goods: Article[]) => sum(goods.map((article) => article.sold))

export function sellerRoutes({ mall, catalogue, vouchers }: Context): void {
  // Only the seller's own vouchers that are open now; other kinds of offer and takeout vouchers
  // are left out.
  const offersOf = (seller: Seller) =>
    [...vouchers.offers.values()].filter(
      (offer) =>
        offer.sellerId === seller.id && offer.kind === 'voucher' && !offer.takeout && vouchers.isOpen(offer),
    )

  function gallery(call: Call, seller: Seller): string[] {
    // The `Set` drops repeated things, so two banners do not show the same one. A seller with a
    // single thing gets only the first banner, and one without goods gets none.
    const things = [...new Set(goodsOfSeller(catalogue, seller.id).map((article) => article.thing))]
    const titles = [
      { zh: '本店热卖', en: 'Best sellers' },
      { zh: '当季上新', en: 'New this season' },
    ]
    const look = { text: call.say(seller.brief), tone: profileOf(seller.id).tone, height: 400 }
    return titles
      .map((title, i) => ({ ...look, title: call.say(title), things: things.slice(i, i + 1) }))
      .filter((banner) => banner.things.length)
      .map((banner) => picture(call, bannerPicture(banner)))
  }

  // The minimum order is kept in cents and sent in yuan: 1900 becomes 19, and a seller without one
  // gets 0.
  const basics = (call: Call, seller: Seller) => ({
    id: seller.id,
    name: call.say(seller.name),
    logo: picture(call, seller.logo),
    initial_delivery_price: (profileOf(seller.id).minimumOrder ?? 0) / 100,
  })

  function row(call: Call, seller: Seller, goods: Article[]): SellerRow {
    // The score is the mean over the reviews of all the given goods, so 5, 4 and 4 give 4.3.
    // Without reviews the divisor is 1, which gives 0.0 instead of NaN.
    const scores = goods.flatMap((article) => article.reviews.map((review) => review.score))
    return {
      ...basics(call, seller),
      comment_score: (sum(scores) / (scores.length || 1)).toFixed(1),
      total_count: soldOf(goods),
      is_local_delivery: profileOf(seller.id).localDelivery ? 1 : 0,
      voucher: offersOf(seller).map(({ id, limit, amount }) => {
        // A limit of 9,900 cents and an amount of 1,000 read as "Reach 99, save 10". A limit of 0
        // has no threshold to name and uses the shorter text.
        const [spend, save] = [limit / 100, amount / 100]
        const tip = spend
          ? { zh: `满${spend}减${save}`, en: `Reach ${spend}, save ${save}` }
          : { zh: `立减${save}`, en: `Save ${save}` }
        return { id, tip: call.say(tip) }
      }),
    }
  }

  mall.on('app.seller/seller/data', (call) => {
    const seller = sellerOf(call, catalogue, 'id')
    // Guests have no favourites to look up, so their status is 0.
    const collected = call.userId && catalogue.favouriteSellersOf(call.userId).has(seller.id)
    return {
      data: {
        ...basics(call, seller),
        gallery: gallery(call, seller),
        credit_level_name: call.say({ zh: '五星店铺', en: 'Five stars' }),
        category: call.say(seller.brief),
        collect_status: collected ? 1 : 0,
      },
    }
  })

  mall.on('app.seller/seller/seller_collect', (call) => {
    const known = catalogue.favouriteSellersOf(call.user)
    const { id } = sellerOf(call, catalogue, 'seller_id')
    // Adding or removing twice changes nothing more, since the favourites are a set.
    if (call.number('cancel')) known.delete(id)
    else known.add(id)
    return {}
  })

  mall.on('app.seller/voucher/voucher_list', (call) => ({
    data: offersOf(sellerOf(call, catalogue, 'seller_id')).map((offer) =>
      voucherOffer(call, vouchers, offer),
    ),
  }))

  mall.on('app.seller/seller/search_seller', (call) => {
    // Sellers without goods are left out here, which keeps them out of both the results and the
    // channels.
    const shops = [...catalogue.sellers.values()]
      .map((seller) => ({ seller, goods: goodsOfSeller(catalogue, seller.id) }))
      .filter(({ goods }) => goods.length)
    // Empty keywords match every shop, because each string includes the empty one.
    const words = call.text('keywords').toLowerCase()
    const [channel, category] = [call.number('channel_id'), call.number('cate_id')]
    // 0 means no filter. When both are sent, the same article has to match the category and the
    // channel.
    const fits = ({ categoryId }: Article) =>
      (!category || categoryId === category) &&
      (!channel || catalogue.categories.get(categoryId)?.parentId === channel)
    const found = shops.filter(
      ({ seller: { name }, goods }) =>
        `${name.zh}\n${name.en}`.toLowerCase().includes(words) && goods.some(fits),
    )
    // Sorts in place, which leaves `shops` as it was because `filter` made a new array. Any other
    // order type keeps the catalogue's order.
    if (call.number('order_by_type') === 1) found.sort((a, b) => soldOf(b.goods) - soldOf(a.goods))

    const page = paged(found, call.page())
    // Built from `shops`, not `found`, so the choice of channels stays complete while a search
    // narrows the results.
    const channels = shelvesOf(
      catalogue,
      shops.flatMap(({ goods }) => goods),
    ).map(({ top, subs }) => ({
      id: top.id,
      name: call.say(top.name),
      cate: named(call, subs),
    }))
    return {
      data: { ...page, data: page.data.map(({ seller, goods }) => row(call, seller, goods)) },
      channel_list: channels,
      cub_cate_list: channels.flatMap(({ cate }) => cate),
    }
  })
}
