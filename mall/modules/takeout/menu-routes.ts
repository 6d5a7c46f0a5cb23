/*
 * Answers for a store's menu: the number of dishes, the categories, pages of dishes and one dish
 * in detail. The store comes from kitchens.named and a single dish from kitchens.dish; both refuse
 * what they cannot find, so the handlers have no missing case to deal with. The list is filtered
 * by words, then by category, then reordered and only then cut into a page.
 */
import type { Article } from '../../catalogue/catalogue'
import { goodsCard, goodsDetail, stockOf } from '../../catalogue/goods-records'
import type { Context } from '../../context'
import { w, type Words } from '../../core/mall'
import { paged } from '../../core/wire'
import type { StoreCarts } from './cart'
import type { Kitchens } from './kitchens'

/** The category of the dishes that sell best. */
const POPULAR = -1
const PER_PAGE = 20

/**
 * Either language can match, and the line break keeps a match from running from one name into the
 * other. Empty words match every name.
 */
export const isNamed = ({ zh, en }: Words, words: string): boolean =>
  `${zh}\n${en}`.toLowerCase().includes(words.toLowerCase())

const bestSellers = (dishes: Article[]) => dishes.toSorted((a, b) => b.sold - a.sold).slice(0, 6)

export function menuRoutes(
  { mall, catalogue, vouchers }: Context,
  kitchens: Kitchens,
  carts: StoreCarts,
): void {
  mall.on('app.to_seller/goods/goods_count', (call) => ({
    data: kitchens.dishes(kitchens.named(call)).length,
  }))

  // Popular is not a category of the store. When its id -1 comes back as `cate_id`, seller_goods
  // picks by sales instead of by categoryId.
  mall.on('app.to_seller/seller_category/seller_first_cate', (call) => ({
    data: [{ id: POPULAR, name: w('热销', 'Popular') }, ...kitchens.named(call).categories].map(
      ({ id, name }) => ({
        id,
        name: call.say(name),
      }),
    ),
  }))

  mall.on('app.to_seller/goods/load_cate_by_goods_id', (call) => ({
    data: kitchens.dish(call.number('goods_id')).categoryId,
  }))

  mall.on('app.to_seller/goods/seller_goods', (call) => {
    const kitchen = kitchens.named(call)
    const [category, first] = [call.number('cate_id'), call.number('goods_id')]
    const all = kitchens.dishes(kitchen).filter((dish) => isNamed(dish.name, call.text('keywords')))
    // Category 0 keeps every dish. The words have been applied before this, so Popular means the
    // six best sellers among the matches, not among the whole menu.
    const found =
      category === POPULAR
        ? bestSellers(all)
        : all.filter((dish) => !category || dish.categoryId === category)
    // Moves the dish named by `goods_id` to the front, if it is among those found. The other pairs
    // compare as 0 and the sort is stable, so they keep their order. It has to happen before
    // paging, or the dish could land on a later page.
    found.sort((a, b) => Number(b.id === first) - Number(a.id === first))
    const lines = carts.of(call, kitchen)
    const page = paged(found, call.page(), PER_PAGE)
    // One dish can be in the cart with several specs, so `cart_num` adds them up: 2 of one spec
    // and 1 of another give 3.
    const rows = page.data.map((dish) => {
      const { id, name, image, min_price, spec, spec_goods } = goodsCard(call, catalogue, dish)
      return {
        ...{ id, name, image, min_price, spec, spec_goods },
        thirty_sales: dish.sold,
        cart_min_price: min_price,
        quantity: stockOf(dish),
        cart_num: lines.reduce((sum, line) => sum + (line.articleId === id ? line.num : 0), 0),
      }
    })
    return { data: { ...page, data: rows } }
  })

  mall.on('app.to_seller/goods/goods_info', (call) => {
    const dish = kitchens.dish(call.number('id'))
    const { goods_short, data } = goodsDetail(call, catalogue, vouchers, dish)
    return {
      goods_short: {
        ...goods_short,
        image: data.image,
        thirty_sales: dish.sold,
        spec_goods: data.spec_goods,
      },
      data: { ...data, voucher: [] },
    }
  })
}
