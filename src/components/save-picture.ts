import { ref } from 'vue'
import { phone } from '@/phone'
import { usePage } from '@/shell/page'

/** Saves a picture to the album, one at a time, and tells how it went. */
export function useSavePicture(texts: { save_success: string; save_fail: string }) {
  const page = usePage()
  const saving = ref(false)

  async function save(address: string): Promise<void> {
    if (saving.value) return
    saving.value = true
    const saved = await phone.files.saveToAlbum(address)
    saving.value = false
    if (saved.ok) page.toast(texts.save_success)
    else if (saved.reason !== 'cancelled') page.toast(texts.save_fail)
  }

  return { saving, save }
}
