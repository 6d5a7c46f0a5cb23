import '@/runtime/base.css'
import { startApp } from './start-app'

// On a desk, the mouse stands for the finger.
if (!('ontouchstart' in window)) void import('@vant/touch-emulator')

void startApp(document.querySelector('#app')!)
