import { limited } from '../../composed/lists'
import type { Context } from '../../context'
import { type Call, refuse } from '../../core/mall'
import { picture } from '../../core/wire'
import { storePicture } from '../../media/pictures'
import { regionIn } from '../../places/regions'
import type { Store, Stores } from '../../places/stores'

export function sellerRoutes({ mall, catalogue, stores }: Context): void {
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

  mall.on('app.diy_page/page/store_list', (call) => ({
    store_list: limited(call, [...stores.all.values()]).map((store) => ({
      id: store.id,
      seller_id: store.sellerId,
      name: call.say(store.name),
      image: picture(call, storePicture(store.thing)),
      cover: picture(call, storePicture(store.thing)),
      area_address: call.say(store.address),
      open_time:
        store.opens === store.closes ? '24h' : `${store.opens.slice(0, 5)}-${store.closes.slice(0, 5)}`,
      tel: store.phone,
    })),
  }))

  mall.on('app.diy_page/page/near_store', (call) => {
    const store = stores.all.get(call.number('store_id')) ?? nearest(call, stores)
    return store ? { data: nearStore(call, store) } : {}
  })
}

/** A store in the shopper's region, else the first one. */
function nearest(call: Call, stores: Stores): Store | undefined {
  const pickup = [...stores.all.values()].filter((store) => store.pickup)
  const region = call.number('region_id')
  return pickup.find((store) => regionIn(store.address.zh) === region) ?? pickup[0]
}

function nearStore(call: Call, store: Store) {
  return {
    id: store.id,
    name: call.say(store.name),
    image: [picture(call, storePicture(store.thing))],
    area_config: { province: '', city: '', region: '' },
    address: call.say(store.address),
  }
}
