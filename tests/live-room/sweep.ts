/*
 * Maps the live room's route to the cases a sweep opens it in: a planned room, a live one and an
 * id that no room has.
 */
import live from '@mall/modules/live'
import type { SweepCases } from '../kit/sweep-cases'

export default {
  '/liveplay/pages/live_room/room/room': [
    { name: 'planned', query: { id: 704 } },
    {
      name: 'live',
      query: { id: 701 },
      // Strangers would make each run show other words.
      prepare: ({ subjects }) => void (subjects.use(live).rooms.get(701).crowded = false),
    },
    { name: 'unknown', query: { id: 1 }, meant: ['failed'], refused: ['app.liveplay/room_init'] },
  ],
} satisfies SweepCases
