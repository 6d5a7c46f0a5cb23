/*
 * Gives the sweep one page in two cases: room 702 with its anchor signed in, and room 708 opened
 * by its id alone.
 */
import live from '@mall/modules/live'
import { HOSTS } from '@mall/modules/live/sample-rooms'
import type { SweepCases } from '../kit/sweep-cases'

export default {
  '/liveplay/pages/live_host_push/host_push/host_push': [
    {
      name: 'live',
      query: { id: 702 },
      signedIn: HOSTS.coach,
      // Strangers would make each run show other words.
      prepare: ({ subjects }) => void (subjects.use(live).rooms.get(702).crowded = false),
    },
    { name: 'summary', query: { id: 708 } },
  ],
} satisfies SweepCases
