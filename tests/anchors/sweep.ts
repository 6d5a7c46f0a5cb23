/*
 * Lists the queries with which the sweep opens the public anchor pages; `meant` and `refused` mark
 * the empty or failed outcomes that are expected there.
 */
import { HOSTS } from '@mall/modules/live/sample-rooms'
import type { SweepCases } from '../kit/sweep-cases'

export default {
  '/liveplay/pages/live_host_home/host_home/host_home': [
    { name: 'live', query: { user_id: HOSTS.farmer } },
    { name: 'not live, without replays', query: { user_id: HOSTS.gadgets }, meant: ['empty'] },
    { name: 'unknown', query: { user_id: 1 }, meant: ['failed'], refused: ['app.liveplay/user/info'] },
  ],
  '/liveplay/pages/live_host_home/host_home/host_store': { query: { user_id: HOSTS.farmer } },
} satisfies SweepCases
