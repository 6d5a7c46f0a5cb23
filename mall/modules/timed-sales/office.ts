/*
 * Builds the office panel through which a tester steers the timed sales. The rows show each
 * article's stage and stock as the schedule and the skus give them at that moment, and a button
 * sends the article id back as the form field goods, from which the action finds the article
 * again. No action edits the schedule: the skip buttons move the mall's clock forward, and since
 * stages are worked out from that clock, the sales turn by themselves. The take button uses up the
 * sale stock instead.
 */
import { html } from 'hono/html'
import type { Article } from '../../catalogue/catalogue'
import type { Context } from '../../context'
import type { Form } from '../../core/form'
import { refuse } from '../../core/mall'
import { button, type OfficeSection } from '../../core/office'
import { timeText } from '../../core/wire'
import { saleStock, saleStockOf } from './records'
import type { Schedule } from './schedule'

/** Time enough to go back to the app and see the page turn. */
const LEAD_SECONDS = 15

export function salesSection({ mall, catalogue }: Context, schedule: Schedule): OfficeSection {
  const articleOf = (form: Form) =>
    catalogue.article(Number(form.goods)) ?? refuse('商品不存在', 'This product does not exist')
  // Stops LEAD_SECONDS short of the turn: with 600 s left the clock moves by 585 s, or 585000 ms.
  // With 10 s left the difference is negative, and the maximum turns it into 0 so that time never
  // runs backwards. An ended sale has 0 seconds left and so moves nothing either.
  const skipTo = (seconds: number) => mall.moveClock(Math.max(0, seconds - LEAD_SECONDS) * 1000)

  function row(article: Article) {
    const { stage, start, end } = schedule.saleOf(article)
    const { id, name } = article
    // All three texts are built and the stage picks one, so a new stage needs an entry here as
    // well.
    const when = {
      upcoming: `starts ${timeText(start)}`,
      selling: `ends ${timeText(end)}`,
      ended: 'ended',
    }[stage]
    // The next turn of a running sale is its end, that of an announced one its start. An ended
    // sale gets no skip button, so its label is never shown.
    const skip = `${stage === 'selling' ? 'End' : 'Start'} in ${LEAD_SECONDS} s`
    return html`<div class="row" id="sale-${id}">
      <span>${name.zh}<br /><small>${name.en} · ${when} · ${saleStockOf(article)} left</small></span>
      ${stage === 'ended' ? '' : button('sale-skip', skip, { id: `sale-${id}`, goods: id })}
      ${stage === 'selling' ? button('sale-take', 'Others buy the rest', { id: `sale-${id}`, goods: id }, 'quiet') : ''}
    </div>`
  }

  // The source is compared as a plain string; a misspelt one compiles and simply gives an empty
  // list.
  const list = (title: string, source: string) =>
    html`<details>
      <summary>${title}</summary>
      ${[...catalogue.articles.values()].filter((article) => article.source === source).map(row)}
    </details>`

  return {
    title: 'Timed sales',
    render: () =>
      html`${button('sale-session', `Next seckill session in ${LEAD_SECONDS} s`)}
      ${list('Seckill goods', 'seckill')}${list('Flash-sale goods', 'flash_sale')}`,
    actions: {
      'sale-session': () => skipTo(schedule.sessionSecondsLeft()),
      'sale-skip': (form) => skipTo(schedule.secondsLeft(schedule.saleOf(articleOf(form)))),
      'sale-take'(form) {
        // Works sku by sku, because each has its own limit. The count is read once, before
        // anything is taken, so that the catalogue and offerStock are charged the same number:
        // stock 30 with offerStock 10 gives 10, which leaves 20 pieces out of it. A sku with
        // nothing left at the sale price skips the take.
        const article = articleOf(form)
        for (const sku of article.skus) {
          const num = saleStock(sku)
          if (num) catalogue.take(article.id, sku.spec, num)
          if (sku.offerStock) sku.offerStock -= num
        }
      },
    },
  }
}
