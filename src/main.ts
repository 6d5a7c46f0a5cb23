import '@/runtime/base.css'
import { startApp } from './start-app'

void startApp(document.querySelector('#app')!)
