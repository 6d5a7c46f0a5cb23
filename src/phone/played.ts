import { currentLocale } from '@/texts'
import { no, type Answer } from './answer'
import { hasSampleServices, serverUrl } from './server'
import { openSheet } from './sheet'

export type PlayedKind = 'pay' | 'sign-in' | 'mini-program'

/** What a played page posts to the app. After `none` the app is never answered. */
export interface PlayedMessage {
  orbelle: PlayedKind
  result: 'ok' | 'cancel' | 'fail' | 'missing' | 'none'
  data?: unknown
}

const refusals = { cancel: 'cancelled', fail: 'failed', missing: 'missing' } as const

/** Opens a page of the server that stands in for an app which no browser has, and waits for its answer. */
export async function play(
  kind: PlayedKind,
  query: Record<string, string>,
): Promise<Answer<{ data: unknown }>> {
  if (!hasSampleServices()) return no('missing')
  const answer = await openSheet<{ message: PlayedMessage }>(() => import('./sheets/PlayedPage.vue'), {
    kind,
    address: serverUrl(`play/${kind}`, { ...query, lang: currentLocale() }),
  })
  if (!answer.ok) return answer
  const { result, data } = answer.message
  if (result === 'none') return new Promise(() => undefined)
  return result === 'ok'
    ? { ok: true, data }
    : no(refusals[result] ?? 'failed', typeof data === 'string' ? data : undefined)
}
