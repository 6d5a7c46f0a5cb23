/*
 * Gives the list widgets under the names by which `registry.ts` looks them up, so renaming an
 * export here breaks its entry there. Apart from `LiveFixedIcon`, which comes with this module,
 * each is imported only when its loader runs.
 */
import { nearby } from './nearby'

/**
 * The widgets taken from `./rows` share one module: once it has loaded, further calls get the same
 * copy.
 */
const rows = () => import('./rows')
const posts = () => import('./ShopPublishList.vue')

export { default as LiveFixedIcon } from './LiveFixedIcon.vue'
export const LiveList = nearby(async () => (await rows()).LiveList, 600)
export const LiveTab = nearby(async () => (await rows()).LiveTab, 88)
export const ShopGoodsList = nearby(async () => (await rows()).ShopGoodsList, 1600)
export const ShopGoodsTab = nearby(async () => (await rows()).ShopGoodsTab, 88)
export const ShopHelpList = nearby(async () => (await rows()).ShopHelpList, 800)
export const ShopNearStore = nearby(async () => (await rows()).ShopNearStore, 0)
export const ShopPublishList = nearby(async () => (await posts()).default, 800)
export const ShopStoreList = nearby(async () => (await rows()).ShopStoreList, 400)
export const TakeoutCategory = nearby(async () => (await rows()).TakeoutCategory, 300)
export const TakeoutStoreList = nearby(async () => (await rows()).TakeoutStoreList, 600)
export const WxLiveList = nearby(async () => (await rows()).WxLiveList, 600)
// It does what the tabs of goods do.
export { ShopGoodsTab as WxLiveTab }
