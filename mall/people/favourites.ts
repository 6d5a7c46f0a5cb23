/*
 * Lists and removes the goods and sellers a user has marked. Goods are grouped by seller, in the
 * order in which the sellers first turn up, while marked sellers form a list of their own. Ids
 * that the catalogue does not know are left out of both.
 */
import type { FavouriteGoodsGroup } from '@/records/user'
import type { Catalogue } from '../catalogue/catalogue'
import { sellerName } from '../commerce/cart'
import { type Mall, refuse } from '../core/mall'
import { yuan } from '../core/money'
import { picture } from '../core/wire'

export function favouriteRoutes(mall: Mall, catalogue: Catalogue): void {
  mall.on('app.user/collect/collect_list', (call) => {
    const groups = new Map<number, FavouriteGoodsGroup>()
    for (const id of catalogue.favouritesOf(call.user)) {
      const article = catalogue.article(id)
      // The lowest regular price decides which one is shown; `toSorted` leaves the article's own
      // order as it is.
      const sku = article?.skus.toSorted((a, b) => a.price - b.price)[0]
      if (!article || !sku) continue
      const seller = article.sellerId
      const group = groups.get(seller) ?? {
        id: seller,
        seller_name: sellerName(call, catalogue, seller),
        goods: [],
      }
      // Setting a group that is already there keeps its place in the Map.
      groups.set(seller, group)
      group.goods.push({
        id,
        name: call.say(article.name),
        image: picture(call, article.image),
        price: yuan(sku.offerPrice ?? sku.price),
        score: sku.score ?? 0,
        source: article.source,
      })
    }
    const store = [...catalogue.favouriteSellersOf(call.user)].flatMap((id) => {
      const seller = catalogue.seller(id)
      if (!seller) return []
      const logo = picture(call, seller.logo)
      return [
        {
          seller_id: id,
          name: call.say(seller.name),
          logo,
          credit_level: 5,
          credit_level_name: call.say({ zh: '五星店铺', en: 'Five stars' }),
        },
      ]
    })
    return { data: { goods: [...groups.values()], store } }
  })

  mall.on('app.user/collect/collect_cancel', (call) => {
    // State 1 means sellers, anything else goods.
    const goods = call.text('state') !== '1'
    const known = goods ? catalogue.favouritesOf(call.user) : catalogue.favouriteSellersOf(call.user)
    // Takes an array or an object with keys alike, and a missing field gives an empty list. The
    // ids must become numbers to match the stored ones.
    const sent = Object.values(call.form[goods ? 'goods_id' : 'seller_id'] ?? {}).map(Number)
    if (!sent.length) refuse('请选择要取消的收藏', 'Choose what to remove')
    // An id that is not among the favourites is passed over.
    for (const id of sent) known.delete(id)
    call.tell('已取消收藏', 'Removed from your collection')
    return {}
  })
}
