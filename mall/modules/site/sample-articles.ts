/*
 * Holds the mall's own writing in Chinese and English, and the small converter that turns its
 * lines into HTML. `write` runs while the module loads, so every text is finished HTML before a
 * route asks for it. The routes then pick articles by `cate`, choose a language and fill in
 * `{city}` for each call. `helpCategories` links the category numbers used by the app to the
 * `cate` values of the articles. The about text and the first-run reminder are made the same way
 * but stand apart from the list, without id or category.
 */
import { w, type Words } from '../../core/mall'

/**
 * One record serves all shoppers and both languages. The routes build new objects from it and
 * leave the record as it is. Its place in `articles` matters: lists keep that order, and a
 * notice's date is worked out from its position among the notices, so a notice put in front of the
 * others takes the newest date and makes the rest four days older.
 */
export interface Article {
  /**
   * Must differ from article to article, since a lookup takes the first match within its rows. It
   * also picks the ground of the goods picture in help lists, as the remainder by 6: 614 gives 2
   * and 615 gives 3.
   */
  id: number
  /** Here and in the text, `{city}` stands for the shopper's city. */
  title: Words
  /** HTML. */
  text: Words
  /**
   * Decides which routes can find the article. "notice" feeds the notice lists and "question" the
   * common questions and the help desk page, while the other three are reached through
   * `helpCategories`. It also shapes the content: a question is sent as its text alone, and the
   * others get a banner made from `thing` above it. A new value here needs an entry in
   * `helpCategories`, or a route of its own, before its articles can be opened.
   */
  cate: 'notice' | 'shopping' | 'after' | 'account' | 'question'
  /** The emoji that stands for it. */
  thing: string
}

/**
 * Looks at the start of the line only and turns each line into one block by itself, without
 * knowing its neighbours. Nothing is escaped, so a `&` or an angle bracket in a text counts as
 * HTML.
 */
function toHtml(line: string): string {
  // The mark is two characters, the sign and a space, and `slice(2)` drops both: "# 退货步骤" becomes
  // a heading that reads 退货步骤. Without the space the line falls through and becomes a paragraph,
  // sign included.
  if (line.startsWith('# ')) return `<h3>${line.slice(2)}</h3>`
  // Each item gets a list of its own at first; `write` joins the neighbours afterwards.
  return line.startsWith('- ') ? `<ul><li>${line.slice(2)}</li></ul>` : `<p>${line}</p>`
}

/** Paragraphs as HTML: "# " starts a heading, "- " an item of a list. */
function write(zh: string[], en: string[]): Words {
  // Where one list closes and the next opens at once, the pair of tags is removed, which merges a
  // run of items into one list. Two items and then a paragraph give two lists and a paragraph
  // after the first step, and one list of two items and the paragraph after the second. Items on
  // either side of a paragraph stay in separate lists. The join must stay empty: a line break
  // between the blocks would keep the tags from matching.
  const html = (lines: string[]) => lines.map(toHtml).join('').replaceAll('</ul><ul>', '')
  // The two languages are converted apart and never paired line by line, so nothing checks that
  // they have the same number of lines or the same marks.
  return w(html(zh), html(en))
}

/**
 * `id` is what the app sends as `cate_id`, and `cate` leads from there to the articles: 2 gives
 * "after", which finds 614 and 615. `cate` is typed here as a plain string, so a misspelt one
 * still compiles and shows up only as an empty help list. Articles whose `cate` is missing from
 * this table are also out of reach of the help detail route, which searches just these categories.
 */
export const helpCategories = [
  { id: 1, cate: 'shopping', name: w('购物指南', 'Shopping') },
  { id: 2, cate: 'after', name: w('售后服务', 'After-sales') },
  { id: 3, cate: 'account', name: w('账户安全', 'Your account') },
]

/** What the mall writes: notices, help and answers to common questions. */
export const articles: Article[] = [
  {
    id: 601,
    cate: 'notice',
    thing: '🎁',
    title: w('新会员首单立减 10 元，满 99 包邮', '10 off your first order'),
    text: write(
      [
        '欢迎来到 Orbelle！注册后七天内，第一笔订单可立减 10 元。',
        '# 怎样使用',
        '- 在领券中心领取优惠券。',
        '- 确认订单时选择优惠券，金额会自动更新。',
        '每位会员限用一次，订单取消后优惠券退回。',
      ],
      [
        'Welcome to Orbelle! Your first order within seven days of joining is 10 yuan cheaper.',
        '# How to use it',
        '- Get the coupon under Coupons on the home page.',
        '- Choose it when you confirm the order; the total updates by itself.',
        'One for each member. If the order is cancelled, the coupon comes back.',
      ],
    ),
  },
  {
    id: 602,
    cate: 'notice',
    thing: '🚚',
    title: w('{city}主城区今日下单，明日送达', 'Next-day delivery in {city}'),
    text: write(
      [
        '晚上十点前付款的自营商品，次日送达{city}主城区。',
        '生鲜商品全程冷链，请留意骑手来电。其他店铺的商品由商家在 48 小时内发出，可在订单里查看物流。',
      ],
      [
        'Our own goods, paid for before ten in the evening, reach central {city} the next day.',
        "Fresh food travels chilled, so please watch for the courier's call. Other shops send their goods within 48 hours; you can follow each parcel from its order.",
      ],
    ),
  },
  {
    id: 603,
    cate: 'notice',
    thing: '🔒',
    title: w('客服不会向您索要验证码', 'We never ask for your codes'),
    text: write(
      [
        '近期有人冒充商城客服，以“订单异常”“退款理赔”为由行骗。请记住：',
        '- 客服不会索要验证码、登录密码或支付密码。',
        '- 退款只会原路退回，不需要您先转账。',
        '- 不要共享屏幕，不要打开陌生链接。',
        '拿不准时请先挂断，再从“客服”页面联系我们。',
      ],
      [
        'Some callers pretend to be our staff and talk of a problem with an order or a refund. Please remember:',
        '- We never ask for a code, your password or your pay password.',
        '- A refund goes back the way you paid. You never have to transfer money first.',
        '- Do not share your screen or open links from strangers.',
        'If in doubt, hang up and reach us from the customer service page.',
      ],
    ),
  },
  {
    id: 611,
    cate: 'shopping',
    thing: '🛒',
    title: w('怎样下单最划算', 'How to pay the least'),
    text: write(
      [
        '# 三步省钱',
        '- 先领券：商品页和领券中心都有优惠券。',
        '- 再凑单：购物车会提示离下一档优惠还差多少。',
        '- 看会员价：带会员标记的商品，会员自动按会员价结算。',
        '每一项优惠都会列在确认订单页，付款前可以逐项核对。',
      ],
      [
        '# Three steps',
        '- Get coupons first, on the goods page or under Coupons on the home page.',
        '- Look at the cart: it tells how far you are from the next discount.',
        '- Watch for the VIP tag: members pay that price automatically.',
        'The order confirmation lists every discount, so you can check them before you pay.',
      ],
    ),
  },
  {
    id: 612,
    cate: 'shopping',
    thing: '👭',
    title: w('拼团是怎么回事', 'How group buying works'),
    text: write(
      [
        '和别人一起买，价格更低。您可以自己开团，也可以加入别人的团。',
        '- 付款后，把链接分享给朋友。',
        '- 限时内人数凑齐即成团，商家随后发货。',
        '- 没有成团会自动全额退款。',
      ],
      [
        "Buy together and pay less. Start a group of your own, or join somebody else's.",
        '- After paying, share the link with friends.',
        '- When the group is full in time, the shop sends the goods.',
        '- If it does not fill, you get all your money back.',
      ],
    ),
  },
  {
    id: 613,
    cate: 'shopping',
    thing: '🏪',
    title: w('到店自提指南', 'Collecting in a store'),
    text: write(
      [
        '支持自提的商品不收运费。',
        '- 确认订单时选择“到店自提”和门店。',
        '- 付款后，在订单里找到提货码。',
        '- 营业时间内到店出示提货码，当面验货。',
        '提货码就是取货凭证，请不要发给陌生人。',
      ],
      [
        'Goods that you collect cost nothing to deliver.',
        '- Choose pickup and a store when you confirm the order.',
        '- After paying, find the pickup code in the order.',
        '- Show the code during opening hours and check the goods on the spot.',
        'Whoever has the code can collect the goods, so keep it from strangers.',
      ],
    ),
  },
  {
    id: 614,
    cate: 'after',
    thing: '↩️',
    title: w('七天无理由退货', 'Seven days to return'),
    text: write(
      [
        '签收后七天内，未使用且包装完好的商品可以退货。生鲜和虚拟商品除外。',
        '# 退货步骤',
        '- 在订单里点“售后”，选择退货退款。',
        '- 商家同意后寄回商品，并填写快递单号。',
        '- 商家收货后退款。',
      ],
      [
        'Unused goods in their packaging can be returned within seven days of delivery, except fresh food and virtual goods.',
        '# How to return',
        '- Open the order, tap Returns and choose what to send back.',
        '- When the shop agrees, send the goods back and enter the express number.',
        '- You are refunded when the shop has them.',
      ],
    ),
  },
  {
    id: 615,
    cate: 'after',
    thing: '💰',
    title: w('退款多久到账', 'When refunds arrive'),
    text: write(
      [
        '商家同意后，退款按原支付方式退回：',
        '- 余额：即时到账。',
        '- 微信、支付宝：一至三天。',
        '- 银行卡：三至七个工作日。',
        '超过时间仍未收到，请带上订单号联系客服。',
      ],
      [
        'Once the shop agrees, the money goes back the way you paid:',
        '- Balance: at once.',
        '- WeChat and Alipay: one to three days.',
        '- Bank cards: three to seven working days.',
        'If it takes longer, contact customer service with your order number.',
      ],
    ),
  },
  {
    id: 616,
    cate: 'account',
    thing: '🔑',
    title: w('设置支付密码', 'Setting a pay password'),
    text: write(
      [
        '用余额付款时需要六位数字的支付密码。在账户设置里验证手机号后即可设置或修改。',
        '请不要使用生日或连续数字，也不要与登录密码相同。',
      ],
      [
        'Paying from your balance needs a pay password of six digits. Set or change it in your account settings, with a code sent to your phone.',
        'Avoid birthdays and runs of digits, and keep it different from your sign-in password.',
      ],
    ),
  },
  {
    id: 617,
    cate: 'account',
    thing: '👋',
    title: w('怎样注销账户', 'Closing your account'),
    text: write(
      [
        '在“设置”里点“账户注销”，我们会在十日内处理。',
        '注销后数据无法恢复。请先用完余额、处理完未完成的订单；想撤销申请，联系客服即可。',
      ],
      [
        'Tap "Close account" in the settings; we handle the request within ten days.',
        'Nothing can be restored afterwards, so use up your balance and finish open orders first. To withdraw the request, contact customer service.',
      ],
    ),
  },
  {
    id: 621,
    cate: 'question',
    thing: '📦',
    title: w('下单后多久发货？', 'When will my order be sent?'),
    text: write(
      ['自营商品当天发出，其他店铺在 48 小时内发出。发货后可在订单里查看物流。'],
      [
        'Our own goods leave the same day, those of other shops within 48 hours. From then on you can follow the parcel in the order.',
      ],
    ),
  },
  {
    id: 622,
    cate: 'question',
    thing: '📍',
    title: w('可以修改收货地址吗？', 'Can I change the delivery address?'),
    text: write(
      ['未付款的订单请取消后重新下单。已付款但未发货的订单，请尽快联系店铺客服。'],
      [
        "Cancel an unpaid order and place it again. If it is paid but not yet sent, contact the shop's customer service at once.",
      ],
    ),
  },
  {
    id: 623,
    cate: 'question',
    thing: '💳',
    title: w('付款后订单仍显示待付款？', 'I paid, but the order says unpaid'),
    text: write(
      ['支付结果偶尔会晚几分钟，请不要重复付款。稍后下拉刷新订单列表；仍未更新请联系客服。'],
      [
        'The result of a payment can take a few minutes, so please do not pay again. Pull the order list down to refresh it, and contact us if nothing changes.',
      ],
    ),
  },
  {
    id: 624,
    cate: 'question',
    thing: '🎟️',
    title: w('优惠券为什么不能用？', "Why can't I use my coupon?"),
    text: write(
      ['请检查：', '- 是否在有效期内。', '- 商品金额是否达到门槛（不含运费）。', '- 是否属于这家店铺。'],
      [
        'Please check that:',
        '- it is valid today,',
        '- the goods reach its minimum, not counting delivery,',
        '- it belongs to this shop.',
      ],
    ),
  },
  {
    id: 625,
    cate: 'question',
    thing: '🏙️',
    title: w('怎样切换城市？', 'How do I change my city?'),
    text: write(
      ['点首页左上角的城市名，选择城市或区县。即使不允许定位，也可以手动搜索地址。'],
      [
        'Tap the city at the top left of the home and choose a city or district. You can search for a place even without allowing location access.',
      ],
    ),
  },
]

/**
 * Goes into the settings texts as `ABOUT_US` at install, with both languages still in it. It does
 * not pass through the `say` of the article routes, which is what fills in `{city}`, so the text
 * has to read well without a placeholder.
 */
export const aboutUs = write(
  [
    'Orbelle 把用心的小店聚在一起：产地水果、耐穿的衣服、楼下的餐馆，都在一个购物车里。',
    '# 我们的承诺',
    '- 每家店铺都经过审核。',
    '- 付款前看到的金额，就是您支付的金额。',
    '- 七天无理由退货，客服每天 9:00–21:00 在线。',
    '这是示例商城：这里的商品、订单和付款都不是真的。',
  ],
  [
    'Orbelle brings careful little shops together: fruit from the orchard, clothes that last and the kitchen downstairs, all in one cart.',
    '# What we promise',
    '- Every shop is checked before it opens.',
    '- The amount you see before paying is the amount you pay.',
    '- Seven days to return, and people to talk to every day from 9:00 to 21:00.',
    'This is a sample mall: its goods, orders and payments are not real.',
  ],
)

/**
 * Sent as `user_reminder` with the app info while the first-run notice is switched on, in the
 * language of each call. As with the about text, `{city}` is not filled in on this path.
 */
export const reminder = write(
  [
    '欢迎使用 Orbelle。开始之前，请了解我们怎样使用您的信息：',
    '- 位置：用于显示所在城市和附近门店。',
    '- 相机和相册：仅在扫码或上传图片时使用。',
    '- 手机号和地址：用于登录和配送。',
    '您可以随时在手机设置里关闭这些权限。',
  ],
  [
    'Welcome to Orbelle. This is how we use your information:',
    '- Your location, to show your city and the stores near you.',
    '- Camera and photos, only when you scan a code or send a picture.',
    '- Your phone number and address, to log you in and to deliver.',
    "You can withdraw these permissions in your phone's settings at any time.",
  ],
)
