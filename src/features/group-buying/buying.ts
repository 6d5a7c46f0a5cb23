import { watch } from 'vue'
import type { useBuying } from '@/features/goods/detail/buying'
import type { BuyKind } from '@/features/goods/detail/config'
import type { Id } from '@/records/reply'
import type { Sent } from '@/records/routes'
import { usePage } from '@/shell/page'

/** Buying at the group price: in the group with this id, or in a new one when it is 0. */
export function groupBuy(label: () => string, groupId: () => Id = () => 0): BuyKind {
  const group = (): Sent<'app.pt_order/pt_order/create'> => ({ pt_group_id: groupId() })
  return {
    label,
    checks: ['area', 'user'],
    price: 'pt_price',
    route: 'app.pt_order/pt_order/pt_start',
    params: () => ({ goods_id: undefined, ...group() }),
    confirm: {
      query: () => ({
        module: 'pintuan',
        order_api: 'app.pt_order/pt_order/create',
        param: JSON.stringify(group()),
      }),
    },
  }
}

/** Runs when the shopper leaves the sheet without joining, perhaps because the last place has just been taken. */
export function onJoinAbandoned({ choosing, offered }: ReturnType<typeof useBuying>, run: () => void): void {
  const page = usePage()
  watch(choosing, (open) => !open && offered.value[0] === 'join' && page.isTop() && run())
}
