import { phone } from '@/phone'
import { whileRunning } from '@/runtime/run'
import { navigateTo, openPages } from '@/runtime/stack'
import { getSdkType } from './session'
import { loadAppInfo } from './user'

const AGREEMENT = '/pages/reminder/reminder/reminder'

const waiting: (() => void)[] = []

/** While the agreement is pending, every run shows it again. */
export function setAgreementPending(pending: boolean): void {
  phone.storage.set('firstEnter', 1)
  phone.storage.set('user_reminder_status', pending)
  if (!pending) for (const resume of waiting.splice(0)) resume()
}

/** The agreement is asked for on Android, if the mall sends one, until the shopper has agreed. */
async function isAgreementDue(): Promise<boolean> {
  const agreed = phone.storage.get('firstEnter') && phone.storage.get('user_reminder_status') !== true
  return !agreed && getSdkType() === 'android' && Boolean((await loadAppInfo()).user_reminder)
}

/** Opens the first-run agreement when it is due. */
export async function isFirstEnter(): Promise<void> {
  if (!(await isAgreementDue())) return
  if (openPages().every((page) => `/${page.path}` !== AGREEMENT)) navigateTo(AGREEMENT)
}

/** The phone's position. It is not taken before the shopper has accepted an agreement that is due. */
export async function locateOnceAgreed(): ReturnType<typeof phone.position.locate> {
  if (await isAgreementDue()) await whileRunning(new Promise<void>((resume) => waiting.push(resume)))
  return whileRunning(phone.position.locate())
}
