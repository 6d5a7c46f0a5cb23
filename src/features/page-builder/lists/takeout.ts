export { default as TakeoutCategory } from './TakeoutCategory.vue'
export { default as TakeoutStoreList } from './TakeoutStoreList.vue'
