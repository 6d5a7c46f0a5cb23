/*
 * Hands each takeout widget to `nearby` with its own import.
 */
import { nearby } from './nearby'

export const TakeoutCategory = nearby(() => import('./TakeoutCategory.vue'), 300)
export const TakeoutStoreList = nearby(() => import('./TakeoutStoreList.vue'), 600)
