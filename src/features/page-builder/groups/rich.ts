export { default as BaseRichText } from '../base/BaseRichText.vue'
