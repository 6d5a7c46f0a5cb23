import { useSubmit } from '@/components/record/submit'
import { readTabs } from '@/features/cart/tabs'
import type { CartList } from '@/records/cart'
import { type ApiReply, type Id, SIGNED_OUT, NEEDS_MOBILE } from '@/records/reply'
import type { RouteName, Sent } from '@/records/routes'
import type { PageUrl } from '@/runtime/url'
import { isUnanswered } from '@/shell/http'
import { usePage } from '@/shell/page'
import { getToken } from '@/shell/session'
import { BIND_PAGE, SIGN_IN_PAGE } from '@/shell/sign-in'
import { setTabBarBadge } from '@/shell/tab-bar'
import { toNumber } from '@/shell/values'
import { useTexts } from '@/texts'

export const ORDER_CONFIRM = '/pages-account/pages/orderpay/orderpay/order_confirm'

interface Chosen {
  spec?: string
  num?: number
}

export type BuyRoute = Extract<RouteName, `${string}/${'buy_now' | 'buy' | 'pt_start'}`>

/** What a kind of purchase sends and waits for, and the page that follows; ordinary goods need nothing of it. */
export interface Purchase {
  route?: BuyRoute
  params?: Sent<BuyRoute>
  ready?: () => Promise<unknown>
  confirm?: () => PageUrl
}

/** `stay`: a refusal to add opens no page. `sellerId`: the seller whose own cart it is. */
interface CartOptions {
  stay?: boolean
  sellerId?: Id
}

/** Putting goods into the cart and buying them at once, each one at a time. */
export function useCartActions({ stay, sellerId }: CartOptions = {}) {
  const page = usePage()
  const t = useTexts('common')
  const signIn = () => page.navigateTo(SIGN_IN_PAGE)

  /** Tells why a purchase was refused, and opens sign-in or the phone binding where that is the reason. */
  function refused(reply: ApiReply): true {
    // Whoever has gone on is not led away on coming back.
    if (!page.isTop()) return true
    if (reply.errcode === SIGNED_OUT) page.toast(reply.message, signIn)
    else if (reply.errcode === NEEDS_MOBILE) page.toast(reply.message, () => page.navigateTo(BIND_PAGE))
    else page.toast(reply.message)
    return true
  }

  function toasted({ message }: ApiReply): true {
    page.toast(message)
    return true
  }

  type Added = Sent<'app.order/cart/add_item'>
  /** What the latest tap asks for, and what was last sent. */
  let wanted: Added = {}
  let sent: Added = {}
  /** How much the cart held when it was last looked into. */
  let held = 0

  /** After a lost reply. Another choice is to be added in any case. */
  async function isInCart(): Promise<boolean | undefined> {
    if (JSON.stringify(wanted) !== JSON.stringify(sent)) return false
    const { goods_id, spec, type, cart_form } = sent
    const fields = { type, cart_from: cart_form, seller_id: sellerId }
    const reply = await page.post('app.order/cart/cart_list', fields)
    if (isUnanswered(reply)) return undefined
    const lines = readTabs(reply.data as CartList).flatMap(({ items }) =>
      items.flatMap((group) => group.items),
    )
    held = lines.reduce((sum, { num }) => sum + toNumber(num), 0)
    return lines.some((line) => String(line.goods_id) === String(goods_id) && (!spec || line.spec === spec))
  }

  const add = useSubmit({
    stay: true,
    holds: 'sheet',
    lost: { find: isInCart },
    refused: stay ? toasted : refused,
  })
  const buy = useSubmit({ stay: true, holds: 'page', refused })

  return {
    addBusy: add.busy,
    buyBusy: buy.busy,
    refused,

    /** True when signed in; otherwise opens the sign-in page. */
    signedIn(): boolean {
      if (getToken()) return true
      page.toast(t.app.sign_in_first, signIn)
      return false
    },

    /** Gives how many lines the cart has now, or nothing when the mall refused. */
    async addToCart(
      goodsId: Id,
      { spec, num }: Chosen,
      {
        params,
        ready,
        done,
      }: { params?: Sent<'app.order/cart/add_item'>; ready?: Purchase['ready']; done?: string } = {},
    ): Promise<number | undefined> {
      if (add.busy.value) return undefined
      const choice = (wanted = { goods_id: goodsId, spec, num, form_id: '', ...params })
      const reply = await add.submit(async () => {
        await ready?.()
        sent = choice
        return page.post('app.order/cart/add_item', sent)
      })
      if (!reply) return undefined
      void setTabBarBadge()
      const isSure = reply.message !== t.app.maybe_done
      page.toast(isSure ? done || t.base.hastoCart : reply.message)
      return isSure ? toNumber(reply.data.cart_count) : held
    },

    /** True when it leads to the order confirmation: the mall has agreed, and the shopper has not closed the sheet. */
    async buyNow(
      goodsId: Id,
      { spec, num }: Chosen,
      { route = 'app.order/cart/buy_now', params, ready, confirm }: Purchase = {},
    ): Promise<boolean> {
      const sent = { goods_id: goodsId, spec, num, form_id: '', ...params }
      const send = async () => {
        await ready?.()
        return page.post(route, sent)
      }
      const isAwaited = page.followTap()
      if (!(await buy.submit(send)) || !isAwaited()) return false
      page.navigateTo(confirm?.() ?? ORDER_CONFIRM)
      return true
    },
  }
}
