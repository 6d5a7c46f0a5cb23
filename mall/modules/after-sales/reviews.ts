/*
 * Lets shoppers review the lines of their orders and the seller answer. A new review is put both
 * with the article's reviews and in the list kept here, as one shared object, so a reply written
 * through this list also appears with the goods.
 */
import type { Review } from '../../catalogue/catalogue'
import type { Context } from '../../context'
import { refuse, w, type Words } from '../../core/mall'
import { goodsOf, type OwnLine, ownLine, paidOrder, picturesOf } from './lines'

export interface WrittenReview extends OwnLine {
  review: Review
}

/** The reviews that shoppers have written; they stand with the goods' other reviews. */
export class Reviews {
  /** The newest first. */
  readonly all: WrittenReview[] = []

  constructor(private context: Pick<Context, 'mall' | 'orders' | 'users' | 'messages'>) {}

  add({ order, line }: OwnLine, written: Pick<Review, 'score' | 'text' | 'pictures'>): void {
    const { mall, orders, users } = this.context
    // Comes before the review is stored, so nothing is left behind if the order throws.
    orders.reviewed(order, line.id)
    const { name, avatar } = users.get(order.userId)
    // Name, avatar and time are taken at the moment of writing; the name serves for both
    // languages.
    const review = { ...written, user: { name: w(name, name), avatar }, spec: line.specName, at: mall.now() }
    line.article.reviews.unshift(review)
    this.all.unshift({ order, line, review })
  }

  reply(lineId: number, reply: Words): void {
    // Finds reviews by line and skips answered ones, so a second reply is refused.
    const written = this.all.find(({ line, review }) => line.id === lineId && !review.reply)
    if (!written) refuse('没有待回复的评价', 'No such review waits for a reply')
    written.review.reply = reply
    this.context.messages.send(
      written.order.userId,
      2,
      w('商家回复了您的评价', 'The seller has replied to your comment'),
      reply,
      `/pages-other/pages/goods/goods_comments/goods_comments?id=${written.line.article.id}`,
    )
  }
}

export function reviewRoutes({ mall, orders }: Context, reviews: Reviews): void {
  mall.on('app.user_order/order_handle/comment_launch', (call) => {
    const one = call.text('order_goods_id') ? ownLine(call, orders) : undefined
    const order = one?.order ?? paidOrder(call, orders)
    // With order_goods_id the form covers that one line, without it the whole order. Reviewed and
    // refunded lines drop out either way.
    const lines = (one ? [one.line] : order.lines).filter((line) => !line.reviewed && !line.refunded)
    if (order.state !== 'to review' || !lines.length)
      refuse('没有可评价的商品', 'There is nothing to comment on')
    return { data: lines.map((line) => ({ id: line.id, ...goodsOf(call, line) })) }
  })

  mall.on('app.user_order/order_handle/order_comment', (call) => {
    const about = ownLine(call, orders)
    const score = call.number('comment_score')
    // The list also refuses fractions such as 4.5, which a range check would let through.
    if (![1, 2, 3, 4, 5].includes(score)) refuse('请选择 1 至 5 星', 'Please give one to five stars')
    if (!call.form.comment_memo) refuse('请输入点评内容', 'Please write a few words')
    const text = call.text('comment_memo')
    // The pictures are checked before add is called, so a refused picture stores no review.
    reviews.add(about, { score, text: w(text, text), pictures: picturesOf(call, 'comment_gallery') })
    call.tell('评价成功，感谢分享', 'Thank you for your comment')
    return {}
  })
}
