import { phone } from '@/phone'
import type { PageUrl } from '@/runtime/url'
import { usePage } from '@/shell/page'
import { getToken } from '@/shell/session'
import { SIGN_IN_PAGE } from '@/shell/sign-in'

/**
 * For a home that sends people on to another page, and to the home tab when they come back from there. The page
 * remembers who was sent; with `key` the storage does, and the home tab must remove that key.
 */
export function useEntryGate(key?: string) {
  const page = usePage()
  let sent = false

  function mark(on: boolean): void {
    if (key) phone.storage.set(key, on || undefined)
    else sent = on
  }

  function sendTo(url: PageUrl): void {
    if (!page.isTop()) return
    const isBack = key ? phone.storage.get(key) : sent
    mark(!isBack)
    if (isBack) page.switchTab('/pages/index/home/home')
    else page.navigateTo(url)
  }

  return {
    sendTo,
    /** Call it at each show. Without a user it leads to sign-in and gives false. */
    pass(): boolean {
      if (getToken()) return true
      sendTo(SIGN_IN_PAGE)
      return false
    },
  }
}
