import { reactive } from 'vue'
import type { ApiReply, Id } from '@/records/reply'
import type { RouteName } from '@/records/routes'
import type { PageUrl } from '@/runtime/url'
import { BIND_PAGE, setTabBarBadge, SIGN_IN_PAGE } from '@/shell/guards'
import type { Params } from '@/shell/http'
import { usePage } from '@/shell/page'
import { getToken } from '@/shell/session'
import { useTexts } from '@/texts'

const ORDER_CONFIRM = '/pages-account/pages/orderpay/orderpay/order_confirm'

/** The second tap of a double tap comes within this time. */
const SECOND_TAP_MS = 400

interface Chosen {
  spec?: string
  num?: number
}

/** What a kind of purchase sends, and the page that follows; ordinary goods need nothing of it. */
export interface Purchase {
  route?: RouteName
  params?: Params
  confirm?: PageUrl
}

/** Putting goods into the cart and buying them at once, each one at a time. */
export function useCartActions() {
  const page = usePage()
  const t = useTexts('common')
  const busy = reactive({ cart: false, buy: false })

  async function once<T>(action: keyof typeof busy, run: () => Promise<T>): Promise<T | undefined> {
    if (busy[action]) return undefined
    busy[action] = true
    const result = await run()
    page.after(SECOND_TAP_MS, () => (busy[action] = false))
    return result
  }

  const signIn = () => page.navigateTo(SIGN_IN_PAGE)

  /** Tells why a purchase was refused, and leads to where the reason can be mended. */
  function refused(reply: ApiReply): void {
    if (reply.errcode === 60001) page.toast(reply.message, signIn)
    else if (reply.errcode === 60003) page.toast(reply.message, () => page.navigateTo(BIND_PAGE))
    else page.toast(reply.message)
  }

  return {
    busy,
    refused,

    /** True for who is signed in; others are asked to sign in first. */
    signedIn(): boolean {
      if (getToken()) return true
      page.toast(t.app.sign_in_first, signIn)
      return false
    },

    /** Gives how many lines the cart has now, or nothing when the mall refused. */
    addToCart: (
      goodsId: Id,
      { spec, num }: Chosen,
      { params, done }: { params?: Params; done?: string } = {},
    ): Promise<number | undefined> =>
      once('cart', async () => {
        const sent = { goods_id: goodsId, spec, num, form_id: '', ...params }
        const reply = await page.post('app.order/cart/add_item', sent)
        if (reply.errcode !== 0) return void refused(reply)
        page.toast(done || t.base.hastoCart)
        void setTabBarBadge()
        return Number(reply.data.cart_count)
      }),

    /** Leads to the order confirmation. True when the mall agreed. */
    buyNow: (
      goodsId: Id,
      { spec, num }: Chosen,
      { route = 'app.order/cart/buy_now', params, confirm = ORDER_CONFIRM }: Purchase = {},
    ): Promise<boolean | undefined> =>
      once('buy', async () => {
        const reply = await page.post(route, { goods_id: goodsId, spec, num, form_id: '', ...params })
        if (reply.errcode === 0) page.navigateTo(confirm)
        else refused(reply)
        return reply.errcode === 0
      }),
  }
}
