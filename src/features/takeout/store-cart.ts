import { computed, ref, shallowReactive, shallowRef } from 'vue'
import type { ApiReply, Id } from '@/records/reply'
import type { TakeoutCartLine, TakeoutCartList } from '@/records/takeout'
import { onRunEnd } from '@/runtime/run'
import { isUnanswered, post } from '@/shell/http'
import { storedLocation } from '@/shell/location'
import { toast } from '@/shell/messages'
import { listOf, toCents, toNumber } from '@/shell/values'
import { useTexts } from '@/texts'

const t = useTexts('to_seller.cart')
const common = useTexts('common.app')
/** On a bad line the store's own words may come later. */
const checking = () => t.checking || common.maybe_done

/** The mall's name of these carts. Some routes take it as `cart_from`, others as `cart_form`. */
export const TAKEOUT_CART = 'takeout_cart'

/** A SKU in the cart. It has no `id` until the mall has listed it. */
export type Line = Omit<TakeoutCartLine, 'id' | 'num'> & { id?: Id; num: number }
export type Dish = Omit<Line, 'num'>

/** Taps on one SKU that the mall has not confirmed yet. */
interface Change {
  dish: Dish
  by: number
  listeners: ((accepted: boolean) => void)[]
}

export const keyOf = (dish: Dish): string => `${dish.goods_id} ${dish.spec}`
const sum = (lines: Line[], each: (line: Line) => number) =>
  lines.reduce((total, line) => total + each(line) * line.num, 0)
const valueOf = (lines: Line[]) => sum(lines, (line) => toCents(line.price))

function readLines({ data }: TakeoutCartList): Line[] {
  const [group] = listOf(listOf(data).findLast(({ type }) => type === 'goods')?.items)
  return listOf(group?.items).map((line) => ({ ...line, num: Math.floor(toNumber(line.num)) }))
}

function withChange(lines: Line[], { dish, by }: Change): Line[] {
  const isIt = (line: Line) => keyOf(line) === keyOf(dish)
  const all = lines.some(isIt) ? lines : [...lines, { ...dish, id: undefined, num: 0 }]
  return all.map((line) => (isIt(line) ? { ...line, num: line.num + by } : line)).filter(({ num }) => num > 0)
}

/** How often a cart is read again until the mall answers. */
const READ_AGAIN_MS = 3000

export type StoreCart = ReturnType<typeof createCart>

/**
 * The cart of one store. Taps show at once and are kept as differences to what the mall holds. Only one request
 * runs at a time, so replies cannot overtake each other, and the taps made meanwhile go out as one. Requests
 * outlive the page: leaving right after a tap loses nothing.
 */
function createCart(seller_id: Id, store_id: Id) {
  const held = shallowRef<Line[]>([])
  const loaded = ref(false)
  /** A reply was lost, and what the mall holds is not known until it has been read again: says why it is not yet. */
  const doubt = ref('')
  let readingAgain: ReturnType<typeof setTimeout> | undefined
  const waiting = shallowReactive(new Map<string, Change>())
  const sending = shallowRef<Change>()
  const clearing = ref(false)
  /** The mall's total less the sum of the lines, in cents; it keeps the total close while taps are on their way. */
  const adjustment = ref(0)
  const failures = ref(0)
  let mustRead = true
  let mustPrice = false
  let running: Promise<void> | undefined

  const lines = computed(() => {
    const changes = [...waiting.values()]
    if (clearing.value) return changes.reduce(withChange, [])
    return [...(sending.value ? [sending.value] : []), ...changes].reduce(withChange, held.value)
  })

  function fail(message: string, changes: (Change | undefined)[]): void {
    for (const change of changes.filter((one) => one !== undefined)) {
      const key = keyOf(change.dish)
      if (waiting.get(key) === change) waiting.delete(key)
      for (const tell of change.listeners) tell(false)
    }
    failures.value++
    toast(message)
  }

  async function read(): Promise<boolean> {
    mustRead = false
    clearTimeout(readingAgain)
    const reply = await post('app.to_order/to_cart/cart_list', {
      seller_id,
      store_id,
      cart_from: TAKEOUT_CART,
    })
    if (reply.errcode !== 0) {
      // Without the mall's numbers nothing can be sent safely.
      if (!doubt.value || waiting.size) fail(reply.message, [...waiting.values()])
      clearing.value = false
      mustRead = true
      if (isUnanswered(reply)) {
        doubt.value = checking()
        readingAgain = setTimeout(sync, READ_AGAIN_MS)
      } else if (doubt.value) doubt.value = reply.message
      return false
    }
    doubt.value = ''
    held.value = readLines(reply.data as TakeoutCartList)
    loaded.value = mustPrice = true
    return true
  }

  function request({ dish, by }: Change, line: Line | undefined): Promise<ApiReply> {
    const cart_form = TAKEOUT_CART
    const { goods_id, spec = null } = dish
    if (!line) {
      mustRead = true
      return post('app.to_order/to_cart/add_item', {
        cart_form,
        goods_id,
        store_id,
        spec,
        form_id: goods_id,
        num: by,
      })
    }
    const num = line.num + by
    return num > 0
      ? post('app.to_order/to_cart/update_item', {
          items: { [`${line.id}`]: JSON.stringify({ cart_form, num, spec }) },
        })
      : post('app.to_order/to_cart/delete_goods_item', { cart_form, id: line.id, goods_id, spec })
  }

  async function send(change: Change): Promise<void> {
    const key = keyOf(change.dish)
    const line = held.value.find((one) => keyOf(one) === key)
    waiting.delete(key)
    sending.value = change
    const reply = change.by > 0 || (line && change.by) ? await request(change, line) : undefined
    sending.value = undefined
    if (reply && reply.errcode !== 0) {
      mustRead = true
      doubt.value = isUnanswered(reply) ? checking() : ''
      // A lost reply says nothing against the later taps: they go out once the cart has been read again.
      if (doubt.value) return fail(common.maybe_done, [change])
      return fail(reply.message, [change, waiting.get(key)])
    }
    held.value = withChange(held.value, change)
    mustPrice = true
    for (const tell of change.listeners) tell(true)
  }

  async function removeAll(): Promise<void> {
    const id = held.value.map((line) => line.id).join(',')
    const reply = id ? await post('app.to_order/to_cart/delete_item', { id }) : undefined
    clearing.value = false
    mustPrice = true
    if (!reply || reply.errcode === 0) return void (held.value = [])
    mustRead = true
    doubt.value = isUnanswered(reply) ? checking() : ''
    fail(reply.message, [])
  }

  async function price(): Promise<void> {
    mustPrice = false
    if (!held.value.length) return void (adjustment.value = 0)
    const { lat, lng } = storedLocation() ?? {}
    const params = { seller_id, store_id, cart_from: TAKEOUT_CART, lat, lng }
    const reply = await post('app.to_seller/to_seller/computer_money', params)
    const total = reply.errcode === 0 ? reply.data.data?.total_current_price : undefined
    adjustment.value = total === undefined ? 0 : toCents(total) - valueOf(held.value)
  }

  async function work(): Promise<void> {
    // Start after `running` is set, also when there is nothing to wait for.
    await Promise.resolve()
    try {
      for (;;) {
        const [change] = waiting.values()
        if (mustRead) {
          if (!(await read())) return
        } else if (clearing.value) await removeAll()
        else if (change) await send(change)
        else if (mustPrice) await price()
        else return
      }
    } finally {
      running = undefined
    }
  }

  const sync = () => (running ??= work())

  return {
    lines,
    loaded,
    doubt,
    /** Counts refusals and lost replies. */
    failures,
    count: computed(() => sum(lines.value, () => 1)),
    /** Both in cents. */
    total: computed(() => (lines.value.length ? Math.max(0, valueOf(lines.value) + adjustment.value) : 0)),
    originTotal: computed(() => sum(lines.value, (line) => toCents(line.origin_price ?? line.price))),
    /** Resolves when the mall has all that is shown, or has refused it. */
    sync,
    isBusy: () => Boolean(running),
    stop: () => clearTimeout(readingAgain),
    load(): Promise<void> {
      mustRead = true
      return sync()
    },
    /** Resolves with whether the mall accepted it. */
    change(dish: Dish, by: number): Promise<boolean> {
      const before = waiting.get(keyOf(dish))
      return new Promise((tell) => {
        waiting.set(keyOf(dish), {
          dish,
          by: by + (before?.by ?? 0),
          listeners: [...(before?.listeners ?? []), tell],
        })
        void sync()
      })
    },
    clear(): void {
      waiting.clear()
      clearing.value = true
      void sync()
    },
  }
}

const open = new Map<string, { cart: StoreCart; users: number }>()
onRunEnd(() => {
  for (const { cart } of open.values()) cart.stop()
  open.clear()
})

/** The pages of one store share its cart. Each calls `leave` when it closes. */
export function shareCart(sellerId: Id, storeId: Id): { cart: StoreCart; leave: () => void } {
  const key = `${sellerId} ${storeId}`
  const entry = open.get(key) ?? { cart: createCart(sellerId, storeId), users: 0 }
  open.set(key, entry)
  entry.users++
  function forget(): void {
    if (entry.users) return
    entry.cart.stop()
    if (open.get(key) === entry) open.delete(key)
  }
  return {
    cart: entry.cart,
    leave() {
      entry.users--
      if (entry.cart.isBusy()) void entry.cart.sync().then(forget)
      else forget()
    },
  }
}
