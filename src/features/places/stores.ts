import { joinNames } from '@/records/addresses'
import type { Id } from '@/records/reply'
import { storedAreas } from '@/shell/areas'
import { fill, useTexts } from '@/texts'

const UNSET = '00:00:00'

/** A store's opening hours in words, which a page may have its own for. */
export function storeHours(
  store: { open_time_begin?: string; open_time_end?: string },
  { to = ' ~ ', allDay = '' } = {},
): string {
  const t = useTexts('common.store')
  const [begin, end] = [store.open_time_begin, store.open_time_end].map((time) =>
    time === UNSET ? '' : time,
  )
  if (begin && end) return begin + to + end
  if (begin) return fill(t.begin, { content: begin })
  return end ? fill(t.end, { content: end }) : allDay || t.all_day
}

/** `regions` go from large to small. A street in Latin letters stands before them, as its readers expect. */
export function joinAddress(regions: (string | undefined)[], street?: string): string {
  const parts = [...regions, street].filter(Boolean)
  const latin = /[a-z]/i.test(street ?? '') && !/\p{Script=Han}/u.test(street ?? '')
  return latin ? parts.reverse().join(', ') : joinNames(parts)
}

/** City, district and street; the street alone when either name is unknown. */
export function storeAddress(
  store: { address?: string; area_config?: { city_id?: Id; region_id?: Id } },
  areas = storedAreas(),
): string {
  const { city_id, region_id } = store.area_config ?? {}
  const names = [city_id, region_id].map((id) => areas?.db[String(id)]?.name)
  return joinAddress(names.every(Boolean) ? names : [], store.address)
}
