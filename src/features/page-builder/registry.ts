import { shallowReactive, type Component } from 'vue'
import * as front from './groups/front'

/**
 * Every widget of composed pages by the name that the mall gives it. Widgets of one file come together, when a
 * page needs the first of them; those that homes begin with are there from the start. Each takes `com`, its description, and `diyparentdata`, what its page tells it.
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

const loaded = shallowReactive(new Map<string, Record<string, Component>>())

const entry = (name: string) => (Object.hasOwn(widgets, name) ? widgets[name] : undefined)

/** Fetches what the named widgets need; names that stand for nothing are passed over. */
export async function loadWidgets(names: string[]): Promise<void> {
  const needed = new Set(names.flatMap((name) => entry(name)?.[0] ?? []))
  await Promise.all(
    [...needed].map(async (group) => {
      if (!loaded.has(group)) loaded.set(group, (await groups[group]()) as Record<string, Component>)
    }),
  )
}

/** The widget of a name, once it has been fetched. */
export function widgetOf(name: string): Component | undefined {
  const [group = '', widget = ''] = entry(name) ?? []
  return loaded.get(group)?.[widget]
}
