import type { Links } from '../../composed/links'

export function addLinks(links: Links): void {
  links.homeMenu.add(180, ['📣', '同城', 'Local', '/publish/pages/publish_index/publish/publish_list'])
  links.liveAndLocal.add(10, [
    'broadcast',
    '同城首页',
    'Local posts',
    '/publish/pages/publish_index/index/index',
  ])
  links.liveAndLocal.add(20, [
    'article',
    '同城发布',
    'All posts',
    '/publish/pages/publish_index/publish/publish_list',
  ])
  links.liveAndLocal.add(30, [
    'orders',
    '我的发布',
    'My posts',
    '/publish/pages/publish_account/my_publish/my_publish',
  ])
  links.liveAndLocal.add(40, ['tools', '发布示例', 'Posting demo', '/publish/pages/publish_index/demo/demo'])
}
