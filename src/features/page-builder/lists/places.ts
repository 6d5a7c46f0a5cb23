export { default as ShopNearStore } from './ShopNearStore.vue'
export { default as ShopStoreList } from './ShopStoreList.vue'
