/*
 * Adds the ways into live video to the mall's menus and a section of rooms to its home page. The
 * menu entries hold an icon, the label in Chinese and in English, and the path to open; paths
 * under `/wxliveplay/` lead to the mini-program's pages, the others to the app's own.
 */
import { sectionLook, sectionHead } from '../../composed/home'
import type { Links } from '../../composed/links'

export function addLinks(links: Links): void {
  links.homeMenu.add(150, ['🎬', '直播', 'Live', '/pages/live_index/live_index/index'])
  links.services.add(40, ['live', '直播', 'Live', '/liveplay/pages/live_index/live_index/index'])
  links.live.add(50, ['live-line', '直播中心', 'Live center', '/liveplay/pages/index/index/index'])
  links.live.add(55, ['mic-line', '主播空间', 'Anchor space', '/liveplay/pages/live_my_home/my_home/my_home'])
  links.live.add(60, [
    'user-heart-line',
    '关注的主播',
    'Anchors I follow',
    '/liveplay/pages/live_hosts/hosts/hosts',
  ])
  links.live.add(70, [
    'broadcast-line',
    '小程序直播',
    'Mini live',
    '/wxliveplay/pages/wl_index/wl_index/index',
  ])
  links.live.add(80, [
    'user-voice-line',
    '小程序主播',
    'Mini anchor',
    '/wxliveplay/pages/anchor_apply/anchor_apply/index',
  ])
  links.live.add(90, [
    'movie-line',
    '小程序空间',
    'Mini studio',
    '/wxliveplay/pages/anchor_space/anchor_space/index',
  ])
  // A function of the writer, so the title is worded for each page that is written. The spread
  // comes first, so the keys after it win over the shared look.
  links.homeSections.add(10, (write) => [
    sectionHead(write, '/liveplay/pages/live_index/live_index/index', {
      title: write.say('正在直播', 'Live now'),
    }),
    write.widget(
      'liveList',
      { source: 'dynamic', limit: 2 },
      { ...sectionLook, format: '2', showsalecount: 1, y_down_outerpadding: 10 },
    ),
  ])
}
