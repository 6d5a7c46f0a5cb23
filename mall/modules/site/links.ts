/*
 * Puts four site pages into the app's link lists: two under services, one under `more` and one on
 * the toolbar. Each entry holds a key, both labels and the page path.
 */
import type { Links } from '../../composed/links'

export function addLinks(links: Links): void {
  links.services.add(100, [
    'service',
    '客服',
    'Service',
    '/pages-other/pages/system/customer_service/customer_service',
  ])
  links.services.add(120, [
    'question',
    '帮助',
    'Help',
    '/pages-other/pages/system/help_article/help_article_list',
  ])
  links.more.add(20, [
    'questionnaire-line',
    '常见问题',
    'Questions',
    '/pages-other/pages/system/common_question/common_question_list',
  ])
  links.toolbar.add(10, ['settings', '设置', 'Settings', '/pages-other/pages/system/setting/setting', ''])
}
