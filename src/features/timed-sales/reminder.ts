import { shallowReactive, toRaw } from 'vue'
import { type Flag, type Id, SIGNED_OUT } from '@/records/reply'
import { screenChanged } from '@/runtime/stray-taps'
import { usePage } from '@/shell/page'
import { SIGN_IN_PAGE } from '@/shell/sign-in'
import { isOn } from '@/shell/values'

export type ReminderRoute =
  'app.seckill_goods/seckill_goods/subscribe' | 'app.flash_sale_goods/flash_sale_goods/subscribe'

interface Goods {
  id: Id
  is_subscribe?: Flag
}

// Kept by record, not by component: list rows are unmounted out of sight, and a reloaded record starts afresh.
const changed = shallowReactive(new WeakMap<Goods, boolean>())
const running = shallowReactive(new WeakSet<Goods>())

/** Sets and cancels the reminder of a sale's start. `onSet` takes the place of the toast after setting one. */
export function useReminder(route: ReminderRoute, { onSet }: { onSet?: () => void } = {}) {
  const page = usePage()

  async function send(record: Goods, wanted: boolean): Promise<void> {
    const goods = toRaw(record)
    if (running.has(goods)) return
    running.add(goods)
    const { errcode, message } = await page.post(route, { goods_id: goods.id, ...(!wanted && { cancel: 1 }) })
    running.delete(goods)
    if (errcode === 0) {
      changed.set(goods, wanted)
      // After a quick reply, the second tap of a double tap would undo the first.
      screenChanged()
    }
    if (wanted && errcode === 0 && onSet) onSet()
    else if (wanted && errcode === SIGNED_OUT && page.isTop())
      page.toast(message, () => page.navigateTo(SIGN_IN_PAGE))
    else page.toast(message)
  }

  return {
    isSet: (goods: Goods): boolean => changed.get(toRaw(goods)) ?? isOn(goods.is_subscribe),
    isBusy: (goods: Goods): boolean => running.has(toRaw(goods)),
    set: (goods: Goods) => send(goods, true),
    cancel: (goods: Goods) => send(goods, false),
  }
}
