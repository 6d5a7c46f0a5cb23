import type { Component } from 'vue'
import { lazyComponent, tryLoad } from '@/lazy'
import * as front from './groups/front'

/**
 * Every widget of composed pages by the name that the mall gives it. A group's code is loaded when a page first
 * needs one of its widgets; `front` comes with the app. Each takes `com`, its description, and `diyparentdata`.
 */
const groups = {
  front: () => Promise.resolve(front),
  texts: () => import('./groups/texts'),
  rich: () => import('./groups/rich'),
  extras: () => import('./groups/extras'),
  user: () => import('./groups/user'),
  lists: () => import('./lists/widgets'),
}

const widgets: Record<string, [group: keyof typeof groups, widget: string]> = {
  shopSearchBar: ['front', 'ShopSearchBar'],
  shopNav: ['front', 'ShopNav'],
  shopNoticeBar: ['front', 'ShopNoticeBar'],
  baseImage: ['front', 'BaseImage'],
  baseImageLayout: ['front', 'BaseImageLayout'],
  baseImageBanner: ['front', 'BaseImageBanner'],
  baseGridView: ['front', 'BaseGridView'],

  baseText: ['texts', 'BaseText'],
  baseNav: ['texts', 'BaseNav'],
  baseRichText: ['rich', 'BaseRichText'],
  baseButton: ['texts', 'BaseButton'],
  baseSeparator: ['texts', 'BaseSeparator'],
  shopKeyword: ['texts', 'ShopKeyword'],

  baseVideo: ['extras', 'BaseVideo'],
  baseFixedIcon: ['extras', 'BaseFixedIcon'],
  baseBacktop: ['extras', 'BaseBacktop'],
  basePopupAD: ['extras', 'BasePopupAD'],

  userInfoBar: ['user', 'UserInfoBar'],
  userNav: ['user', 'UserNav'],
  userShortcutMenu: ['user', 'UserShortcutMenu'],
  userVipBar: ['user', 'UserVipBar'],
  userFloatingBar: ['user', 'UserFloatingBar'],

  shopGoodsList: ['lists', 'ShopGoodsList'],
  shopGoodsTab: ['lists', 'ShopGoodsTab'],
  shopNearStore: ['lists', 'ShopNearStore'],
  shopStoreList: ['lists', 'ShopStoreList'],
  shopHelpList: ['lists', 'ShopHelpList'],
  shopPublishList: ['lists', 'ShopPublishList'],
  liveList: ['lists', 'LiveList'],
  liveTab: ['lists', 'LiveTab'],
  wxLiveList: ['lists', 'WxLiveList'],
  wxLiveTab: ['lists', 'WxLiveTab'],
  liveFixedIcon: ['lists', 'LiveFixedIcon'],
  takeoutCategory: ['lists', 'TakeoutCategory'],
  takeoutStoreList: ['lists', 'TakeoutStoreList'],
}

export const widgetNames = Object.keys(widgets)

type Group = keyof typeof groups

const loaded = new Map<Group, Record<string, Component>>()

const entry = (name: string) => (Object.hasOwn(widgets, name) ? widgets[name] : undefined)

async function loadGroup(group: Group): Promise<Record<string, Component>> {
  if (!loaded.has(group)) loaded.set(group, (await groups[group]()) as Record<string, Component>)
  return loaded.get(group)!
}

/** Preloads the code of the named widgets, so that they are drawn together; unknown names are skipped. */
export async function loadWidgets(names: string[]): Promise<void> {
  const needed = new Set(names.flatMap((name) => entry(name)?.[0] ?? []))
  await Promise.all([...needed].map((group) => tryLoad(() => loadGroup(group))))
}

/** The widget of a name. One whose code did not come makes its page offer another try. */
export function widgetOf(name: string): Component | undefined {
  const [group, widget = ''] = entry(name) ?? []
  if (!group) return undefined
  return loaded.get(group)?.[widget] ?? lazyComponent(async () => (await loadGroup(group))[widget]!)
}
