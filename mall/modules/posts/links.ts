/*
 * Adds the menu entries that lead to the posts pages. Each entry has a number and a tuple in fixed
 * order: icon, Chinese label, English label and page path.
 */
import type { Links } from '../../composed/links'

export function addLinks(links: Links): void {
  links.homeMenu.add(180, ['📣', '同城', 'Local', '/publish/pages/publish_index/publish/publish_list'])
  links.local.add(10, ['map-2-line', '同城首页', 'Local posts', '/publish/pages/publish_index/index/index'])
  links.local.add(20, [
    'article-line',
    '同城发布',
    'All posts',
    '/publish/pages/publish_index/publish/publish_list',
  ])
  links.local.add(30, [
    'draft-line',
    '我的发布',
    'My posts',
    '/publish/pages/publish_account/my_publish/my_publish',
  ])
  links.examples.add(10, [
    'edit-2-line',
    '发布示例',
    'Posting demo',
    '/publish/pages/publish_index/demo/demo',
  ])
}
