/*
 * Tells tab pages from other pages and shows the cart count on a tab, blanking all badges when
 * cached replies are forgotten.
 */
import { tabBar } from '@/runtime/app'
import { isTabPath } from '@/runtime/page-table'
import { topPage } from '@/runtime/stack'
import { post } from './http'
import { latestOnly } from './latest'
import { getSignIn, onForget } from './session'
import { toNumber } from './values'

export function isTabbarPage(path: string = topPage()?.path ?? ''): boolean {
  // '/a/b?c=1' becomes 'a/b'; an empty path, as with no page open, counts as a tab page.
  const plain = path.replace(/^\//, '').replace(/\?.*$/s, '')
  return plain === '' || isTabPath(plain)
}

const badges = latestOnly()

/** Shows how many things are in the cart. */
export async function setTabBarBadge(tab = 3): Promise<void> {
  const isLatest = badges.begin()
  const signIn = getSignIn()
  const reply = await post('app.order/cart/count')
  // Without the sign-in check, a late reply could put the former user's count back after the
  // badges were blanked. A failed request leaves the old badge.
  if (reply.errcode === 0 && isLatest() && signIn === getSignIn())
    tabBar.badges[tab] = toNumber(reply.data.cart_count) > 0 ? `${reply.data.cart_count}` : ''
}

onForget(() => (tabBar.badges = tabBar.badges.map(() => '')))
