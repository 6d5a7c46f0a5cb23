import { useRecord } from '@/components/record/record'
import { onShow } from '@/runtime/page'
import { usePage } from '@/shell/page'
import { recordOf } from '@/shell/values'

/** The user's record with its balance and score, read anew whenever the page shows. Guards the page. */
export function useCurrentUser() {
  const page = usePage()
  const user = useRecord({ route: 'app.user/account_manage/get_user', pick: (data) => recordOf(data.data) })
  onShow(async () => {
    await page.setAuthPanel()
    void user.load()
  })
  return user
}
