import { phone } from '@/phone'
import { navigateTo, openPages } from '@/runtime/stack'
import { getSdkType } from './session'
import { loadAppInfo } from './user'

const AGREEMENT = '/pages/reminder/reminder/reminder'

/** While the agreement is pending, every run shows it again. */
export function setAgreementPending(pending: boolean): void {
  phone.storage.set('firstEnter', 1)
  phone.storage.set('user_reminder_status', pending)
}

/** Opens the first-run agreement on Android, if the mall sends one, until the shopper has agreed. */
export async function isFirstEnter(): Promise<void> {
  const agreed = phone.storage.get('firstEnter') && phone.storage.get('user_reminder_status') !== true
  if (agreed || getSdkType() !== 'android' || !(await loadAppInfo()).user_reminder) return
  if (openPages().every((page) => `/${page.path}` !== AGREEMENT)) navigateTo(AGREEMENT)
}
