import { phone } from '@/phone'
import type { Query } from '@/runtime/url'
import { setTextLocale, useTexts } from '@/texts'
import { loadAreas, renewAreas } from './areas'
import { isFirstEnter } from './first-run'
import { dropStoredReplies } from './http'
import { checkArguments, getClientId, handlePush, stopPolling } from './links'
import { awaitPosition, init_location, storedLocation } from './location'
import { toast } from './messages'
import { getLocale, getSdkType, getToken, setInviter, signInByLink, takeLinkSession } from './session'
import { loadUserInfo } from './user'

const t = useTexts('common.base')

const mobileNetworks = ['2g', '3g', '4g']

function tellNetwork(type: string): void {
  if (type === 'none') toast(t.net_none)
  else if (mobileNetworks.includes(type)) toast(t.net_gprs)
}

/** Once a run, before the first page opens. */
export async function launch(): Promise<void> {
  awaitPosition()
  phone.storage.remove('basePopupAD')
  phone.storage.set('app_locale', getLocale())
  if (!(await setTextLocale(getLocale()))) throw new Error('The common texts did not come')
  tellNetwork(phone.device.network())
}

let listening: (() => void)[] = []
let areasTimer: ReturnType<typeof setTimeout> | undefined

/** Each time the app comes to the front. `query` and `deepLink` are those of the link that opened it. */
export function show(query: Query, deepLink = ''): void {
  takeFromLink(query)
  // The tree is large, and nobody needs it for the first screen.
  clearTimeout(areasTimer)
  areasTimer = setTimeout(() => void loadAreas(), 1000)
  if (!listening.length) {
    listening = [
      phone.push.onClick((message) => void handlePush(message)),
      phone.push.onReceive((message) => void handlePush(message)),
      phone.device.onNetwork(tellNetwork),
      phone.device.onLaunch(() => checkArguments(phone.device.launchArguments())),
    ]
    checkArguments(deepLink)
  }
  getSdkType()
  getClientId()
  void isFirstEnter()
  const place = storedLocation()
  void init_location(place?.lat && place.lng ? 'current_location' : 'all')
}

/** A link may carry an invitation; a session only for an app in which nobody is signed in. */
export function takeFromLink(query: Query): void {
  if (query.invite_code) setInviter(query.invite_code)
  if (query.promotion_code) phone.storage.set('promotion_code', query.promotion_code)
  if (getToken()) return
  if (query.sess_id && query.sess_expire) takeLinkSession(query.sess_id, query.sess_expire)
  if (!query.auth_token) return
  signInByLink(query.auth_token)
  void loadUserInfo()
}

/** Drops the cached replies and the region tree. */
export function clearApiCache(showToast = true): void {
  dropStoredReplies()
  renewAreas()
  if (showToast) toast(t.clearcachesuccess)
}

export function stopListening(): void {
  stopPolling()
  clearTimeout(areasTimer)
  for (const stop of listening) stop()
  listening = []
}
