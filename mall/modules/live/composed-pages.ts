/*
 * Builds the two home pages of live video as descriptions, in the language of the writer that is
 * passed in. The app's home puts a banner above tabbed room lists; the mini-program's home pairs a
 * tab bar with one list, and the two find each other by the id `live`. Its replay tab carries the
 * status `ended`, the value by which the list route picks ended rooms.
 */
import { strip } from '../../composed/banners'
import { liveRooms } from '../../composed/lists'
import type { ComposedPage } from '../../composed/pages'

/**
 * Both homes share this look, so a change here alters the room cards of each.
 */
const cells = {
  format: '2',
  innerpadding: 8,
  x_outerpadding: 12,
  y_up_outerpadding: 8,
  y_down_outerpadding: 12,
  insidecolor: '#fff',
  border_radius: 12,
  showname: 1,
  showbrief: 1,
  briefcolor: '#222',
  showsalecount: 1,
  showprice: 1,
}
const tabs = { textActiveColor: '#d81e44', textSize: 15, leftPadding: 12 }

/** The home of live video: rooms by category and of the hosts that one follows. */
export const liveHome: ComposedPage = (write) => ({
  title: write.say('直播', 'Live'),
  color: '#000000',
  bgcolor: '#ffffff',
  parts: [
    [
      // The cards below hand over to the mini-program.
      strip(
        write,
        '/liveplay/pages/live_room/room/room',
        ['🍓', '🎬'],
        'red',
        {
          title: write.say('进直播间逛逛', 'Step into a live'),
          text: write.say('边聊边买 · 上滑换一间', 'Chat, buy, swipe for more'),
        },
        12,
      ),
      ...liveRooms(write, 'live', tabs, cells),
    ],
  ],
})

/** The home of live video in the mini-program. */
export const miniLiveHome: ComposedPage = (write) => ({
  title: write.say('小程序直播', 'Mini-program live'),
  color: '#000000',
  bgcolor: '#ffffff',
  parts: [
    [
      write.widget(
        'wxLiveTab',
        {
          activeIndex: 0,
          tabList: [
            { name: write.say('全部', 'All') },
            { name: write.say('回放', 'Replays'), status: 'ended' },
          ],
        },
        tabs,
        { id: 'live' },
      ),
      write.widget('wxLiveList', { source: 'tab', tabId: 'live' }, cells, { ref: 'wx_live_tab_live' }),
    ],
  ],
})
