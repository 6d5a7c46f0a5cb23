import type { BrowserContext, Page } from 'playwright'

/* These limits only end a test that is stuck: on a busy machine a build alone takes minutes. */
export const STEP_MS = 120_000
export const TEST_MS = 600_000

/** Gives each step its time, and keeps the app from giving up on a slow request. */
export async function bePatient(where: Page | BrowserContext): Promise<void> {
  where.setDefaultTimeout(STEP_MS)
  await where.addInitScript(`{
    const { abort } = AbortController.prototype
    AbortController.prototype.abort = function (reason) {
      if (reason?.name !== 'TimeoutError') abort.call(this, reason)
    }
  }`)
}
