/*
 * Keeps the web address that `find` fetches until `open` reads it at the tap; a tap before the
 * first reply works with an empty one.
 */
import { ref } from 'vue'
import type { Id } from '@/records/reply'
import { usePage } from '@/shell/page'
import { webPage } from '@/shell/route-config'

/** A seller's customer service: its own on the web, else the mall's page. */
export function useServiceContact() {
  const page = usePage()
  const outside = ref('')

  return {
    async find(sellerId: Id): Promise<void> {
      const fields = { source: 1, seller_id: sellerId }
      const reply = await page.post('app.system/system/get_custom_service', fields)
      // A failed reply or a missing address also overwrites, so no earlier seller's address stays.
      outside.value = (reply.errcode === 0 && reply.data.third_custom_service?.url) || ''
    },
    open(): void {
      page.navigateTo(webPage(outside.value) ?? '/pages-other/pages/system/customer_service/customer_service')
    },
  }
}
