/*
 * Answers requests for the takeout channels, for pages of stores and for the vouchers of the
 * checkout. Channels and stores come from the constant arrays of sample-kitchens, not from a
 * Kitchens instance, and takeoutStore turns a store into the record that is sent.
 */
import type { TakeoutStore } from '@/records/takeout'
import type { PagePath } from '@/runtime/url'
import { voucherList } from '../../commerce/checkout'
import { limited } from '../../composed/lists'
import type { Context } from '../../context'
import type { Call } from '../../core/mall'
import { yuan } from '../../core/money'
import { paged, picture } from '../../core/wire'
import { iconPicture, storePicture } from '../../media/pictures'
import { channels, kitchens, type SampleKitchen } from './sample-kitchens'

export function takeoutRoutes({ mall, checkout }: Context): void {
  // `satisfies` has the compiler check the path against PagePath, so a path that is not a known
  // page fails the type check.
  mall.on('app.to_diy_page/diy_page/takeout_category', (call) => ({
    url: '/takeout/pages/to_seller/store_list/store_list' satisfies PagePath,
    list: channels.map(([id, thing, name]) => ({
      id,
      name: call.say(name),
      image: picture(call, iconPicture(thing)),
    })),
  }))

  mall.on('app.to_diy_page/diy_page/store_list', (call) => {
    // limited works on the whole array before paged cuts it, so page numbers count what limited
    // returned.
    const page = paged(limited(call, kitchens), call.page())
    // `total` carries the number of the last page, not the number of stores.
    return {
      store_list: page.data.map((kitchen) => takeoutStore(call, kitchen)),
      data: { current_page: page.current_page, total: page.last_page },
    }
  })

  mall.on('app.to_order/to_order/voucher_list', (call) => voucherList(call, checkout))
}

function takeoutStore(call: Call, kitchen: SampleKitchen): TakeoutStore {
  const image = picture(call, storePicture(kitchen.thing, kitchen.tone))
  // `store_id` follows the same rule as `storeId` in the sample stores: seller 41 has store 411.
  // The two must agree, because Kitchens.named refuses a request whose seller and store do not
  // belong together. A score of 0 means no reviews and is sent as an empty text.
  return {
    seller_id: kitchen.id,
    store_id: kitchen.id * 10 + 1,
    name: call.say(kitchen.name),
    image,
    cover: image,
    comment_score: kitchen.score || '',
    thirty_sales: kitchen.sold,
    distance: kitchen.away < 1000 ? `${kitchen.away}m` : `${(kitchen.away / 1000).toFixed(1)}km`,
    initial_delivery_price: yuan(kitchen.from * 100),
    free_freight: kitchen.freeDelivery ? 1 : 0,
    is_quality_safe: kitchen.safe ? 1 : 0,
    voucher: kitchen.offers.map((offer) => ({ reduce_limit_txt: call.say(offer) })),
    category_name: '',
    area_name: '',
  }
}
