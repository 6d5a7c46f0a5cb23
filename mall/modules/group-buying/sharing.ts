/*
 * Lets users list what they have bought and show chosen purchases to others. The first route gives
 * each bought line a random id; the second takes a user id and a list of such ids and returns the
 * lines that match. Both draw on the same list of purchases and the same id map, which lives in
 * memory, so links stop matching after a restart.
 */
import type { FriendPurchaseRow, PurchaseShareRow } from '@/records/purchase-sharing'
import { goodsCard } from '../../catalogue/goods-records'
import type { BoughtLine } from '../../commerce/order'
import type { Context } from '../../context'
import { randomText } from '../../core/mall'
import { dayText, paged, picture } from '../../core/wire'

const SHAREABLE: string[] = ['shop', 'pintuan', 'seckill', 'flash_sale', 'prorate']

/** A user's purchases, and the chosen ones of them that a share link shows to anybody. */
export function sharingRoutes({ mall, orders, catalogue, users }: Context): void {
  // The mall is not told what was shared. Rows have random ids, so a link cannot be edited to show others.
  const shareIds = new WeakMap<BoughtLine, string>()
  // The id belongs to the line object itself, not to its contents. Orders must therefore keep
  // handing out the same objects: a copied line would get a new id, and links already sent would
  // no longer find it.
  function shareId(line: BoughtLine): string {
    if (!shareIds.has(line)) shareIds.set(line, randomText().slice(0, 12))
    return shareIds.get(line)!
  }

  // Unpaid orders have a `paidAt` of 0 and drop out. Sorting works on the array that filter made,
  // so the user's own list keeps its order. Refunds are judged line by line, so the other lines of
  // a partly refunded order stay.
  const purchases = (userId: number) =>
    orders
      .ofUser(userId)
      .filter((order) => order.paidAt)
      .sort((a, b) => b.paidAt - a.paidAt)
      .flatMap((order) => order.lines.map((line) => ({ order, line })))
      .filter(({ line }) => !line.refunded && SHAREABLE.includes(line.article.source))

  mall.on('app.pt_user_order/pt_order_info/my_purchase_order', (call) => {
    const page = paged(purchases(call.user), call.page())
    const data = page.data.map(({ line }): PurchaseShareRow => {
      const { id, source, name, brief, min_price, originalPrice, sales_num } = goodsCard(
        call,
        catalogue,
        line.article,
      )
      // Picture and variant come from the line as it was bought, while name and prices come from
      // the article's present card.
      const bought = {
        id: shareId(line),
        image: picture(call, line.image),
        spec_name: call.say(line.specName),
      }
      return { ...bought, gid: id, source, name, brief, min_price, originalPrice, sales_num }
    })
    return { data: { ...page, data } }
  })

  mall.on('app.pt_order/pt_share/friend_purchase_order', (call) => {
    const ids = new Set(call.list('id_arr'))
    // Matching starts from the named user's purchases, so an id that belongs to someone else or to
    // a line since refunded is left out without an error.
    const shared = purchases(call.number('uid')).filter(({ line }) => ids.has(shareId(line)))
    const page = paged(shared, call.page())
    const data = page.data.map(({ order, line }): FriendPurchaseRow => {
      const { avatar, name } = users.get(order.userId)
      return {
        uinfo: [[picture(call, avatar), name, dayText(order.paidAt)]],
        goods_list: [goodsCard(call, catalogue, line.article)],
      }
    })
    return { data: { ...page, data } }
  })
}
