import { watch } from 'vue'
import { onReconnect } from '@/runtime/network'
import { openPages, renewPages, tabPages } from '@/runtime/stack'
import { lacksInfo } from './guards'
import { ensureInit } from './http'
import { show } from './start'
import { store } from './store'

function catchUp(): void {
  if (![...tabPages(), ...openPages()].some(lacksInfo)) return
  renewPages((page) => !lacksInfo(page) || page.touched, { keepIds: true })
  show({})
}

/**
 * After a start without the mall, pages lack the application info and the user. When the mall first answers, they
 * load anew, except those on which something was typed or chosen. Gives a function that stops it.
 */
export function recoverFromOfflineStart(): () => void {
  const stops = [
    watch(() => store.appInfo, catchUp, { once: true }),
    onReconnect(() => void (store.appInfo || ensureInit())),
  ]
  return () => stops.forEach((stop) => stop())
}
