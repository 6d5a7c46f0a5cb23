/*
 * Gives composed pages their store data: a list for the shopper's city and one store close by.
 * Both choose among stores with pickup, unless near_store is asked for a store by its id.
 */
import { limited } from '../../composed/lists'
import type { Context } from '../../context'
import type { Call } from '../../core/mall'
import { picture } from '../../core/wire'
import { cityIn } from '../../places/cities'
import { cityOf } from '../../places/regions'
import { type Store, storeFront, type Stores } from '../../places/stores'

/** What the store widgets of composed pages load. */
export function widgetRoutes({ mall, stores }: Context): void {
  // Equal opening and closing times stand for a store that never closes: 08:00 and 08:00 give 24h.
  mall.on('app.diy_page/page/store_list', (call) => ({
    store_list: limited(call, storesInCity(call, stores)).map((store) => ({
      id: store.id,
      seller_id: store.sellerId,
      name: call.say(store.name),
      image: picture(call, storeFront(store)),
      cover: picture(call, storeFront(store)),
      area_address: call.say(store.street),
      open_time: store.opens === store.closes ? '24h' : `${store.opens}-${store.closes}`,
      tel: store.phone,
    })),
  }))

  mall.on('app.diy_page/page/near_store', (call) => {
    // A store named by id is taken even without pickup; an unknown id falls back to the nearest.
    const store = stores.all.get(call.number('store_id')) ?? nearest(call, stores)
    return store ? { data: nearStore(call, store) } : {}
  })
}

/**
 * The home page also calls this to decide whether to show its store section.
 */
export function storesInCity(call: Call, stores: Stores): Store[] {
  const city = cityIn(call)
  return [...stores.all.values()].filter((store) => store.pickup && cityOf(store.regionId) === city)
}

/** A store in the shopper's region, else the first one. */
function nearest(call: Call<'region_id'>, stores: Stores): Store | undefined {
  const pickup = [...stores.all.values()].filter((store) => store.pickup)
  const region = call.number('region_id')
  // Undefined only when no store offers pickup; near_store then answers with an empty object.
  return pickup.find((store) => store.regionId === region) ?? pickup[0]
}

function nearStore(call: Call, store: Store) {
  return {
    id: store.id,
    name: call.say(store.name),
    image: [picture(call, storeFront(store))],
    area_config: { province: '', city: '', region: '' },
    address: call.say(store.address),
  }
}
