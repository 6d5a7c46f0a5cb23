export { default as BaseBacktop } from '../base/BaseBacktop.vue'
export { default as BaseFixedIcon } from '../base/BaseFixedIcon.vue'
export { default as BasePopupAD } from '../base/BasePopupAD.vue'
export { default as BaseVideo } from '../base/BaseVideo.vue'
