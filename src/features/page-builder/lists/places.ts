/*
 * Store widgets whose code is fetched only as they come near the screen.
 */
import { nearby } from './nearby'

export const ShopNearStore = nearby(() => import('./ShopNearStore.vue'), 0)
export const ShopStoreList = nearby(() => import('./ShopStoreList.vue'))
