/*
 * Goods widgets load near the screen; boxes of 88 and 1600 rpx hold their places until then.
 */
import { nearby } from './nearby'

export const ShopGoodsTab = nearby(() => import('./ShopGoodsTab.vue'), 88)
export const ShopGoodsList = nearby(() => import('./ShopGoodsList.vue'), 1600)
