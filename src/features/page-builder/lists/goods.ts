export { default as ShopGoodsList } from './ShopGoodsList.vue'
export { default as ShopGoodsTab } from './ShopGoodsTab.vue'
