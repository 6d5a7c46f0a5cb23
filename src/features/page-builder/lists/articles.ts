/*
 * Both lists hold 800 rpx of room until they come near the screen and their code loads.
 */
import { nearby } from './nearby'

export const ShopHelpList = nearby(() => import('./ShopHelpList.vue'), 800)
export const ShopPublishList = nearby(() => import('./ShopPublishList.vue'), 800)
