import { phone } from '@/phone'
import { SIGN_IN_PAGE } from '@/shell/guards'
import type { PageScope } from '@/shell/page'
import { getToken } from '@/shell/session'

/**
 * For each show of a home that needs a user; false without one. A visitor is sent to sign-in, and to the home tab
 * on coming back unsigned. The stored `key` tells the two apart; the home tab must remove it.
 */
export function passEntryGate(page: PageScope, key: string): boolean {
  if (getToken()) return true
  if (phone.storage.get(key)) {
    phone.storage.remove(key)
    page.switchTab('/pages/index/home/home')
  } else {
    phone.storage.set(key, true)
    page.navigateTo(SIGN_IN_PAGE)
  }
  return false
}
