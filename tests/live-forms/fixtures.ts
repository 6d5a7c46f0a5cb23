/*
 * Prepares a mall for the tests of the live forms: an application that is already decided, a room
 * that is still to come, and form posts that go straight to the mall's `fetch`.
 */
import type { MallApp } from '@mall/app'
import { w } from '@mall/core/mall'
import live from '@mall/modules/live'
import { LIN, ZHOU } from '@mall/people/seed'

export { LIN, ZHOU }

export const ID_CARD = '33010619920315002X'
export const PHOTO = 'https://mall.example/files/1'
const HOUR = 3_600_000

/** 周野 has applied, and the office has decided. */
export function addApplicant({ subjects }: MallApp, state: 'approved' | 'refused' | 'frozen') {
  const { anchors } = subjects.use(live)
  const photo = '/app/static/wxliveplay/id_photo.png'
  anchors.apply(ZHOU, { realName: '周野', idCard: ID_CARD, front: photo, back: photo }, w('露营', 'Camping'))
  return anchors.review(ZHOU, state, w('照片模糊', 'Blurred photos'))
}

export function addPlannedRoom({ subjects, mall }: MallApp, anchorId = LIN) {
  // The 30 hours are added before rounding down to the hour, so the start is more than 29 and at
  // most 30 hours away: 10:20 UTC gives 16:00 on the next day.
  const begins = Math.floor(mall.now() / HOUR + 30) * HOUR
  const cover = '/app/static/liveplay/cover-703.png'
  const plan = { name: w('换盆', 'Repotting'), cover, categoryId: 73, goods: [141, 142] }
  return subjects.use(live).rooms.add(anchorId, { ...plan, begins, ends: begins + HOUR })
}

export const postForm = (shop: Pick<MallApp, 'fetch'>, path: string, form: Record<string, string | number>) =>
  shop.fetch(
    new Request(`https://mall.example${path}`, {
      method: 'POST',
      body: new URLSearchParams(Object.entries(form).map(([name, value]) => [name, String(value)])),
    }),
  )
