/*
 * Answers questions about sellers' stores: those of one seller, a single store, and the ones that
 * offer pickup. Each answer is built by sellerStore, and the searches also pass through
 * nearestFirst, which sorts and then cuts out the page.
 */
import type { SellerStore } from '@/records/stores'
import type { Context } from '../../context'
import { type Call, refuse } from '../../core/mall'
import { paged, picture } from '../../core/wire'
import { goodsPicture } from '../../media/pictures'
import { cityOf } from '../../places/regions'
import { type Store, storeFront, storeRecord } from '../../places/stores'

export function storeRoutes({ mall, catalogue, stores }: Context): void {
  mall.on('app.seller/seller_store', (call) =>
    nearestFirst(
      call,
      stores.of(call.number('seller_id')).filter(({ name }) => holds(name, call.text('name'))),
    ),
  )

  mall.on('app.seller/seller_store/index', (call) => {
    const rows = stores.of(call.number('seller_id')).map((store) => sellerStore(call, store))
    // A limit of 0 becomes undefined, which leaves the page size to paged.
    return { data: paged(rows, call.page(), call.number('limit') || undefined) }
  })

  mall.on('app.seller/seller_store/data', (call) => {
    const store = stores.all.get(call.number('id')) ?? refuse('门店不存在', 'This store does not exist')
    const seller = catalogue.seller(store.sellerId)
    // If the seller is not found, seller_name is simply missing from the answer.
    return { data: { ...sellerStore(call, store), seller_name: seller && call.say(seller.name) } }
  })

  /** Without a city: those of all cities. */
  function pickupStores(call: Call<'cityId'>): Store[] {
    const city = call.number('cityId')
    return [...stores.all.values()].filter(
      (store) => store.pickup && (!city || cityOf(store.regionId) === city),
    )
  }

  mall.on('app.community/community/get_store_info', (call) => nearestFirst(call, pickupStores(call)))
  mall.on('app.community/community/get_store', (call) =>
    nearestFirst(
      call,
      pickupStores(call).filter(({ address }) => holds(address, call.text('address'))),
    ),
  )
}

/**
 * Ignores spaces and case, so "westlake" finds "West Lake".
 */
const plain = (text: string) => text.replaceAll(' ', '').toLowerCase()

/**
 * Searches both languages whatever the caller's own is. Empty words match every store, so a
 * request without a search text gets them all.
 */
const holds = ({ zh, en }: Store['name'], words: string) =>
  [zh, en].some((text) => plain(text).includes(plain(words)))

function nearestFirst(call: Call, stores: Store[]) {
  const rows = stores.map((store) => sellerStore(call, store))
  // Sorted before paging, or only the stores within a page would be in order. A store without a
  // distance counts as 0 and comes first; if none has one, the sort is stable and keeps the given
  // order.
  rows.sort((a, b) => Number(a.distance ?? 0) - Number(b.distance ?? 0))
  return { data: paged(rows, call.page()) }
}

function sellerStore(call: Call, store: Store): SellerStore {
  const { thing, regionId } = store
  const photos = [
    storeFront(store),
    goodsPicture(thing, { pose: 'row', ground: 3 }),
    goodsPicture(thing, { ground: 1 }),
  ]
  // Spread first, so that the fields below win over those of the same name. The distance that
  // nearestFirst sorts by comes from storeRecord.
  return {
    ...storeRecord(call, store),
    seller_id: store.sellerId,
    address: call.say(store.street),
    area_config: { city_id: cityOf(regionId), region_id: regionId },
    lat: String(store.lat),
    lng: String(store.lng),
    closed: store.closed ? 1 : 0,
    image: photos.map((path) => picture(call, path)),
  }
}
