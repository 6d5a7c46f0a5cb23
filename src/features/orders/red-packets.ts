import { shallowRef } from 'vue'
import type { RedPacketTier } from '@/components/pack/promotions'
import type { AppInfo } from '@/records/app'
import { usePage } from '@/shell/page'

/** How much earns which red packet, where the mall has such promotions. */
export function useRedPacketTiers(wanted = false) {
  const page = usePage()
  const tiers = shallowRef<RedPacketTier[]>([])

  async function loadTiers(info: AppInfo): Promise<void> {
    if (!wanted || !info.app_modules?.includes('app_promote')) return
    const reply = await page.post('app.coupon/red_packet_promote/promote_info')
    if (reply.errcode === 0) tiers.value = reply.data.data ?? []
  }

  return { tiers, loadTiers }
}
