/*
 * Loads the invitation's summary and then its poster, and offers copying the code and saving the
 * picture. Both requests send the same registration address.
 */
import { watch } from 'vue'
import { useRecord } from '@/components/record/record'
import { useSavePicture } from '@/components/save-picture'
import { phone } from '@/phone'
import { client_url } from '@/shell/http'
import { usePage } from '@/shell/page'
import { recordOf } from '@/shell/values'
import { useTexts } from '@/texts'

/** The user's invitation: the mall adds the invite code to the registration page's address and draws the poster. */
export function useInvitation() {
  const page = usePage()
  const t = useTexts('invite.invite')
  const common = useTexts('common.base')
  const params = () => ({ url: client_url('pages-other/pages/account/register/register') })
  const summary = useRecord({ route: 'app.user/invite/invite', params, pick: (data) => recordOf(data.data) })
  const poster = useRecord({
    route: 'app.user/invite/shareimage',
    params,
    // An empty address becomes undefined, so the poster counts as absent.
    pick: (data) => data.img_url || undefined,
  })
  const { saving, save: savePoster } = useSavePicture(t)

  // Without `immediate` this waits for the summary's data to change, and each later change
  // requests the poster again.
  watch(summary.data, () => void poster.load())

  async function copyCode(code: string): Promise<void> {
    const copied = await phone.clipboard.write(code)
    // A failed copy shows no message here.
    if (copied.ok) page.toast(common.copy_success)
  }

  return { summary, poster: poster.data, saving, copyCode, savePoster }
}
