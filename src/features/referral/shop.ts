/*
 * Keeps a shop name and the poster made for it in step. The loaded promoter record fills in the
 * name and asks for a first poster; any later change of the name drops the poster, and sharing
 * requests one anew before the sheet opens.
 */
import { ref, shallowRef, watch } from 'vue'
import { useSubmit } from '@/components/record/submit'
import type { Routes } from '@/records/routes'
import { withFields } from '@/shell/http'
import { usePage } from '@/shell/page'
import { useTexts } from '@/texts'
import { usePromoter } from './promoter'

const POSTER = 'app.pr_user/user/shop_share_img'

/** A promoter's shop. The mall learns its name only through the request for a poster. */
export function usePromoterShop(openShareSheet: () => void) {
  const page = usePage()
  const t = useTexts('pr_account.my_shop')
  const promoter = usePromoter()
  const name = ref('')
  /** Always the poster of the name in the field. */
  const poster = shallowRef<Routes[typeof POSTER]>()
  const { busy, submit } = useSubmit({ stay: true, empty: () => (name.value ? undefined : 'shop_name') })

  async function requestPoster() {
    const shop_name = name.value
    const reply = withFields(await page.post(POSTER, { shop_name }), 'img_url')
    // The name may change while the request is under way: a poster for "A" that arrives when the
    // field says "B" is not shown.
    if (reply.errcode === 0 && shop_name === name.value) poster.value = reply.data
    return reply
  }

  // Sync, so that no code after a change of name can still read the old poster.
  watch(name, () => (poster.value = undefined), { flush: 'sync' })
  watch(promoter.data, (record) => {
    name.value = record?.shop_name || (record?.realname ? record.realname + t.shop_msg : '')
    if (name.value) void requestPoster()
  })

  return {
    promoter,
    name,
    poster,
    busy,
    async share(): Promise<void> {
      if (await submit(requestPoster)) openShareSheet()
    },
  }
}
