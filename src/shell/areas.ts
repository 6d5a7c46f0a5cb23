import { phone } from '@/phone'
import type { AreaTree } from '@/records/app'
import { onRunEnd } from '@/runtime/run'
import { post } from './http'
import { recordOf } from './values'

let fetching: Promise<void> | undefined
onRunEnd(() => (fetching = undefined))

export const storedAreas = () => phone.storage.record<AreaTree>('area_js', 'db', 'st')

/** The region tree, fetched when it is missing; once for all who ask at the same time. */
export async function loadAreas(): Promise<void> {
  if (storedAreas()) return
  fetching ??= post('app.util/area_js').then((reply) => {
    fetching = undefined
    if (reply.errcode === 0 && recordOf(reply.data.area_js)) phone.storage.set('area_js', reply.data.area_js)
  })
  await fetching
}

export function renewAreas(): void {
  phone.storage.remove('area_js')
  void loadAreas()
}
