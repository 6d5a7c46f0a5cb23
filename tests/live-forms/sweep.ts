/*
 * Maps page routes to the cases a sweep opens them in. A case's `prepare` changes the mall before
 * the page opens, and what it returns can serve as the page's query, as with the planned room's
 * id.
 */
import live from '@mall/modules/live'
import type { SweepCases } from '../kit/sweep-cases'
import { addApplicant, addPlannedRoom, ZHOU } from './fixtures'

export default {
  '/liveplay/pages/live_submit_host/submit_host/submit_host': [
    { name: 'new', signedIn: ZHOU },
    { name: 'refused', signedIn: ZHOU, prepare: (shop) => void addApplicant(shop, 'refused') },
  ],
  '/liveplay/pages/live_start_live/start_live/start_live': [
    { name: 'new', meant: ['empty'] },
    { name: 'planned', prepare: (shop) => ({ room_id: addPlannedRoom(shop).id }) },
  ],
  '/wxliveplay/pages/wl_index/wl_index/liveplay_detail': { query: { room_id: 703 } },
  '/wxliveplay/pages/anchor_apply/anchor_apply/index': [
    { name: 'new', signedIn: ZHOU },
    {
      name: 'frozen',
      prepare: ({ subjects }) => {
        // Freezes every anchor in the mall, so the case need not know which is ZHOU's.
        for (const anchor of subjects.use(live).mini.anchors.values()) anchor.state = 'frozen'
      },
    },
  ],
} satisfies SweepCases
