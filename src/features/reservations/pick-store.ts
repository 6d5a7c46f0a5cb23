import { openActions } from '@/runtime/feedback'
import type { PageScope } from '@/shell/page'
import { useTexts } from '@/texts'

const t = useTexts('common.base')

/** Lists the stores by name; gives nothing when the user cancels. */
export async function pickStore<S extends { name: string }>(page: PageScope, stores: S[]) {
  const names = stores.map(({ name }) => name)
  return stores[await page.whileOpen(openActions(names, t.cancel))]
}
