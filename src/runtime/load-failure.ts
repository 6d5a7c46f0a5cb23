import { missingEverywhere, type Retry } from '@/lazy'
import { serverPage } from '@/offline/version'
import { phone } from '@/phone'
import { useTexts } from '@/texts'
import { endLoading, openDialog, showToast } from './feedback'
import { openPages, tabPages, topPage } from './stack'

const t = useTexts('common.app')

/** Whether a restart would lose something. */
export const hasTypedInput = () => [...tabPages(), ...openPages()].some((page) => page.typed)

async function confirm(content: string, confirmText: string): Promise<boolean> {
  const answer = await openDialog({
    content,
    confirmText,
    cancelText: t.cancel,
  })
  return answer !== undefined
}

/**
 * When the server answers and the file still does not come, only a restart helps: a new deployment has removed
 * the file, or the browser has cached the failure. The open pages come back after it, but not what was typed.
 */
export async function retryOrRestart(retry: Retry): Promise<'loaded' | 'offline' | 'stopped'> {
  if (await retry()) return 'loaded'
  if (!(await serverPage(10_000))) {
    showToast(t.net_error)
    return 'offline'
  }
  if (!hasTypedInput() || (await confirm(t.reload_loses_input, t.reload))) {
    await window.renewFiles?.()
    phone.update.restart()
  }
  return 'stopped'
}

/** The dialog for code that a tap needs. */
export async function offerRetry(retry: Retry): Promise<void> {
  const page = topPage()
  endLoading()
  while (page === topPage() && (await confirm(t.load_failed, t.try_again))) {
    if ((await retryOrRestart(retry)) !== 'offline') return
  }
}

/** The components and texts that the top page lacks. */
export const missingNow = (): Retry[] => [...missingEverywhere, ...(topPage()?.missing ?? [])]

export async function loadMissing(): Promise<boolean> {
  return (await Promise.all(missingNow().map((retry) => retry()))).every(Boolean)
}
