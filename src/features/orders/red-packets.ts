/*
 * Fetches promotion tiers through a quiet record, but only when the caller wants them and
 * `hasModule` finds `app_promote` in the app info; until a load brings data, `tiers` is an empty
 * array.
 */
import { computed } from 'vue'
import { useRecord } from '@/components/record/record'
import type { AppInfo } from '@/records/app'
import { hasModule } from '@/shell/user'
import { listOf } from '@/shell/values'

/** How much earns which red packet, where the mall has such promotions. */
export function useRedPacketTiers(wanted = false) {
  const record = useRecord({
    route: 'app.coupon/red_packet_promote/promote_info',
    pick: ({ data }) => listOf(data),
    quiet: true,
  })

  async function loadTiers(info: AppInfo): Promise<void> {
    if (wanted && hasModule(info, 'app_promote')) await record.load()
  }

  return { tiers: computed(() => record.data.value ?? []), loadTiers }
}
