import { useLiveDialogs } from '@/features/live/dialogs'
import type { LiveRoom } from '@/records/live'
import { usePage } from '@/shell/page'
import { getToken } from '@/shell/session'
import { isOn } from '@/shell/values'
import { useTexts } from '@/texts'

export type MemberAction = 'share' | 'report' | 'like' | 'follow' | 'send' | 'remind'

interface VisitorOptions {
  signIn?(): void
  /** For a caller that has to dismiss the question. */
  dialogs?: ReturnType<typeof useLiveDialogs>
}

/**
 * Gives a function that runs an action for a signed-in user, and asks a visitor to sign in. By default the sign-in
 * page takes the room's place, and leads back to it.
 */
export function useVisitorCheck(
  room: () => LiveRoom,
  { signIn, dialogs = useLiveDialogs() }: VisitorOptions = {},
) {
  const page = usePage()
  const t = useTexts('live_room.visitor')

  async function signInInPlace(): Promise<void> {
    // A token that the mall no longer knows would keep the sign-in page away; this request drops it.
    if (getToken()) await page.post('app.user/account_manage/get_user')
    if (getToken()) page.redirectTo(page.self.url)
    else void page.setAuthPanel()
  }

  return (action: MemberAction, run: () => unknown): void => {
    if (!isOn(room().is_visitor)) return void run()
    void dialogs.confirm({ content: t[action] }).then((agreed) => agreed && (signIn ?? signInInPlace)())
  }
}
