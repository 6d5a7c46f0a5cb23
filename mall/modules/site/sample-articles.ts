import { w, type Words } from '../../core/mall'
import { bannerPicture } from '../../media/pictures'

export interface Article {
  id: number
  title: Words
  /** HTML. */
  text: Words
  /** A picture for each language. */
  image: Words
  cate: 'notice' | 'shopping' | 'after'
  /** The emoji that stands for it. */
  thing: string
}

const article = (id: number, cate: Article['cate'], thing: string, title: Words, text: Words): Article => {
  const look = { things: [thing], tone: 'orange' as const, height: 320 }
  return {
    id,
    cate,
    thing,
    title,
    text: w(`<p>${text.zh}</p>`, `<p>${text.en}</p>`),
    image: w(bannerPicture({ title: title.zh, ...look }), bannerPicture({ title: title.en, ...look })),
  }
}

/** What the mall writes: notices and help. */
export const articles: Article[] = [
  article(
    601,
    'notice',
    '🎁',
    w('新会员首单立减 10 元，全场包邮', '10 off your first order, free delivery'),
    w('注册后七天内有效，下单时自动使用。', 'Good for seven days after you join; it is used by itself.'),
  ),
  article(
    602,
    'notice',
    '🚚',
    w('杭州主城区今日下单，明日送达', 'Order today in Hangzhou, get it tomorrow'),
    w('晚上十点前付款的自营商品次日送达。', 'For our own goods paid before ten in the evening.'),
  ),
  article(
    603,
    'notice',
    '🔒',
    w('客服不会向您索要验证码', 'We never ask for your codes'),
    w('任何索要验证码或转账的电话都是诈骗。', 'Whoever asks for a code or a transfer is a fraud.'),
  ),
  article(
    611,
    'shopping',
    '🛒',
    w('怎样下单最划算', 'How to pay the least'),
    w('先领券，再凑满减，最后选会员价。', 'Get coupons first, then reach the next discount.'),
  ),
  article(
    612,
    'shopping',
    '👭',
    w('拼团是怎么回事', 'How group buying works'),
    w('人数凑齐即成团，没有成团会自动退款。', 'A full group gets the price; otherwise you are refunded.'),
  ),
  article(
    613,
    'shopping',
    '🏪',
    w('到店自提指南', 'Collecting in a store'),
    w('确认订单时选择门店，到店出示提货码。', 'Choose a store when you order and show your code there.'),
  ),
  article(
    614,
    'after',
    '↩️',
    w('七天无理由退货', 'Seven days to return'),
    w('在订单里点“售后”，选择退货退款。', 'Open the order, tap after-sales and choose a return.'),
  ),
  article(
    615,
    'after',
    '💰',
    w('退款多久到账', 'When refunds arrive'),
    w('余额即时到账，其他方式一至三天。', 'At once on your balance, else in one to three days.'),
  ),
]
