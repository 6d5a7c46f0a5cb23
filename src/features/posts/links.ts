import { useSubmit } from '@/components/record/submit'
import { SIGNED_OUT } from '@/records/reply'
import { buildUrl } from '@/runtime/url'
import { usePage } from '@/shell/page'
import { getToken } from '@/shell/session'
import { BIND_PAGE, SIGN_IN_PAGE } from '@/shell/sign-in'
import { useTexts } from '@/texts'

export const POST_FORM = '/publish/pages/publish_account/publish/publish'
export const POST_DETAIL = '/publish/pages/publish_index/publish/publish_detail'

const NO_MOBILE = -1

/** Opens the form for a new post, after the mall has said that this user may publish. */
export function useNewPost() {
  const page = usePage()
  const t = useTexts('common.cart')
  const { busy, submit } = useSubmit({
    stay: true,
    refused({ errcode, message }) {
      // Whoever has gone on is not led away on coming back.
      if (!page.isTop()) return true
      if (errcode === NO_MOBILE)
        page.toast(message, () => page.navigateTo(buildUrl(BIND_PAGE, { delta_step: 1 })))
      else if (errcode === SIGNED_OUT) sendToSignIn()
      else return false
      return true
    },
  })
  const sendToSignIn = () => page.toast(t.login_first, () => page.navigateTo(SIGN_IN_PAGE))

  async function openPostForm(): Promise<void> {
    const isAwaited = page.followTap()
    if (!getToken()) sendToSignIn()
    else if ((await submit(() => page.post('app.publish/publish/publish_check'))) && isAwaited())
      page.navigateTo(POST_FORM)
  }

  return { busy, openPostForm }
}
