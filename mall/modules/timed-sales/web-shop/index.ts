/*
 * Serves a small shop as HTML routes below a path that names the language. The handlers read the
 * language and shopper from the request, the goods routes look up a seckill article, and the
 * functions of ./pages draw the answer. One Reservations object, shared by the handlers, holds
 * what shoppers have booked. A refusal thrown on the way ends in onError, which words it as a
 * notice sheet.
 */
import { Hono, type Context as WebContext } from 'hono'
import type { Article } from '../../../catalogue/catalogue'
import type { Context } from '../../../context'
import { Refusal, refuse, type Words } from '../../../core/mall'
import type { Schedule } from '../schedule'
import { goodsSheet, homePage, noticeSheet, ordersSheet, reservedSheet, type Session } from './pages'
import { Reservations } from './reservations'

/** The user code is 14 random digits and the user's id, in Base64. Visitors without one share a list. */
function shopperOf(code = ''): string {
  try {
    // atob throws on text that is not Base64. Such a visitor gets the same empty shopper as one
    // without a code.
    return atob(code).slice(14)
  } catch {
    return ''
  }
}

function visit(c: WebContext) {
  const lang = c.req.param('lang') === 'en' ? 'en' : 'zh'
  return { lang, say: (words: Words) => words[lang], shopper: shopperOf(c.req.query('userid')) }
}

/** Plays the outside web shop of the app's middle tab: seckill goods, reserved here and collected in a store. */
export function webShop(context: Context, schedule: Schedule): void {
  const reservations = new Reservations(context, schedule)
  const onOffer = () =>
    [...context.catalogue.articles.values()].filter(
      ({ source, type }) => source === 'seckill' && type === 'goods',
    )
  // An id that is not a number becomes NaN, which equals no article id, so it is refused like an
  // article off sale.
  const goods = (id: string) =>
    onOffer().find((article) => article.id === Number(id)) ?? refuse('商品已下架', 'This product is gone')

  function sessions(): Session[] {
    // Articles with the same start form one session, so the sale of the first can stand for its
    // group below.
    const byStart = new Map<number, Article[]>()
    for (const article of onOffer()) {
      const { stage, start } = schedule.saleOf(article)
      if (stage !== 'ended') byStart.set(start, [...(byStart.get(start) ?? []), article])
    }
    return [...byStart]
      .sort(([a], [b]) => a - b)
      .map(([, articles]) => ({ sale: schedule.saleOf(articles[0]!), articles }))
  }

  const shop = new Hono()
  shop.get('/seckill', (c) => {
    const { lang, say } = visit(c)
    return c.html(homePage(say, lang, sessions(), schedule.sessionSecondsLeft()))
  })
  shop.get('/goods/:id', (c) => {
    const { say, shopper } = visit(c)
    const article = goods(c.req.param('id'))
    // A reservation still held comes before the sale's stage and stock, so its code stays in reach
    // after the session ends.
    const held = reservations.held(shopper, article)
    if (held) return c.html(reservedSheet(say, held))
    return c.html(goodsSheet(say, article, schedule.saleOf(article), reservations.storeOf(article)))
  })
  shop.post('/goods/:id/reserve', async (c) => {
    const { say, shopper } = visit(c)
    const spec = new URLSearchParams(await c.req.text()).get('spec') ?? ''
    return c.html(reservedSheet(say, reservations.add(shopper, goods(c.req.param('id')), spec)))
  })
  shop.get('/orders', (c) => {
    const { say, shopper } = visit(c)
    return c.html(ordersSheet(say, reservations.of(shopper)))
  })
  shop.post('/orders/:code/cancel', (c) => {
    const { say, shopper } = visit(c)
    reservations.cancel(shopper, c.req.param('code'))
    return c.html(ordersSheet(say, reservations.of(shopper)))
  })
  shop.onError((error, c) => {
    if (!(error instanceof Refusal)) throw error
    return c.html(noticeSheet(visit(c).say, error.words))
  })
  // Hono's route() copies the handlers that shop has at this moment, so the routes and onError
  // must be set before it.
  context.web.route('/play/shop/:lang', shop)
}
