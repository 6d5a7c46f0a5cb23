import { nearby } from './nearby'

export { default as LiveFixedIcon } from './LiveFixedIcon.vue'
export const LiveTab = nearby(() => import('./LiveTab.vue'), 88)
export const LiveList = nearby(() => import('./LiveList.vue'), 600)
/** The tabs of all other lists do the same. */
export const WxLiveTab = nearby(() => import('./ShopGoodsTab.vue'), 88)
export const WxLiveList = nearby(() => import('./WxLiveList.vue'), 600)
