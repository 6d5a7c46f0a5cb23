/*
 * Turns a tap into a stored avatar. The returned function checks for a session, has one image
 * picked and passes it to `send`, which shrinks and uploads it and then saves the address on the
 * user. `busy` spans the upload and the save but not the picking, so a picker that stays silent
 * doesn't block a later try.
 */
import { ref } from 'vue'
import { sendPicture } from '@/components/service/send-picture'
import { shrinkPicture } from '@/components/service/shrink-picture'
import { phone } from '@/phone'
import { screenChanged } from '@/runtime/stray-taps'
import { hideLoading, showLoading } from '@/shell/messages'
import { usePage } from '@/shell/page'
import { getToken } from '@/shell/session'
import { SIGN_IN_PAGE } from '@/shell/sign-in'
import { useTexts } from '@/texts'
import { useUserChange } from './user-change'

/** Lets the signed-in user upload a new avatar; guests are sent to sign in. */
export function useAvatarUpload({ toastSuccess = false } = {}) {
  const page = usePage()
  const t = useTexts('common.upload')
  const changeUser = useUserChange()
  const busy = ref(false)

  async function send(file: File): Promise<void> {
    showLoading(t.uploading)
    const { address, message } = await sendPicture(await shrinkPicture(file))
    hideLoading()
    // Without an address the user's record is left as it was.
    if (!address) return page.toast(message || t.uploadFail)
    const reply = await changeUser('app.user/account_manage/reset_avatar_email_username', { avatar: address })
    // A refusal is told in any case, a success only with `toastSuccess`.
    if (reply.errcode !== 0 || toastSuccess) page.toast(reply.message)
  }

  return async (): Promise<void> => {
    if (!getToken()) return page.navigateTo(SIGN_IN_PAGE)
    if (busy.value) return
    const picking = phone.camera.pickImages({ count: 1 })
    // It may never answer, so only the second tap of a double tap is to be ignored.
    screenChanged()
    const picked = await picking
    if (!picked.ok) {
      if (picked.reason !== 'cancelled') page.toast(t.uploadSelectFail)
    } else if (picked.files[0]) {
      busy.value = true
      await send(picked.files[0])
      busy.value = false
    }
  }
}
