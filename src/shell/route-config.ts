import type { RouteConfig, WidgetLink } from '@/records/reply'
import { navigateTo, openPage, switchTab } from '@/runtime/stack'
import { buildUrl, outsideUrl, type PageUrl } from '@/runtime/url'
import { useTexts } from '@/texts'
import { toast } from './messages'
import { openMiniProgram } from './mini-program'
import { isOn } from './values'

const t = useTexts('common.app')

export function isWebAddress(address: string): boolean {
  try {
    return /^https?:$/.test(new URL(address).protocol)
  } catch {
    return false
  }
}

/** The page that shows a web address inside the app, or nothing for what is no web address. */
export function webPage(address: string, query: { from?: string; title?: string } = {}): PageUrl | undefined {
  if (!isWebAddress(address)) return undefined
  return buildUrl('/pages-other/pages/system/outer_route/outer_route', { ...query, outer_route: address })
}

/**
 * Opens the link of a banner, a menu entry or a topic picture. Links without a `route` lead nowhere, except
 * those of banners, which may have a `url` alone.
 */
export function openRouteConfig(link?: RouteConfig, { needsRoute = true } = {}): void {
  if (!link || (needsRoute && !link.route)) return
  const outer = link.type === 'outer'
  const url = outer
    ? webPage(link.route, { from: 'banner' })
    : link.type === 'app'
      ? outsideUrl(link.url)
      : undefined
  if (outer && !url) return toast(t.unsafe_link)
  if (url && (isOn(link.is_tabbar) || !navigateTo(url))) switchTab(url)
}

/** Opens a link of a page-builder widget. */
export function routeTo(link: WidgetLink): void {
  if (link.fullUrl) openPage(outsideUrl(link.fullUrl))
  else if (link.key === 'mini_program') {
    void openMiniProgram(link.params?.wxmp_originid ?? '', link.params?.url ?? '')
  }
}
