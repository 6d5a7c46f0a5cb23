export { default as ShopHelpList } from './ShopHelpList.vue'
export { default as ShopPublishList } from './ShopPublishList.vue'
