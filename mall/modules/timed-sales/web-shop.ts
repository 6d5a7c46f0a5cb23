/*
 * Serves a single page with the running and coming seckill sessions, built anew for each request.
 * The goods are grouped by the start of their sale, and each group becomes a tab and a list of
 * cards. Tabs and lists belong together by position alone, which the script in the page relies on
 * to switch between them. The server sends the seconds left in the session, the browser counts
 * them down, and at zero the page loads itself again with the next programme.
 */
import { html, raw } from 'hono/html'
import type { Article } from '../../catalogue/catalogue'
import { leastPrice } from '../../catalogue/goods-records'
import type { Context } from '../../context'
import { w, type Words } from '../../core/mall'
import { yuan } from '../../core/money'
import { timeText } from '../../core/wire'
import { iconPicture } from '../../media/pictures'
import { saleStockOf } from './records'
import type { Schedule } from './schedule'

type Say = (words: Words) => string

/**
 * Setting display on section overrides the browser's own rule for hidden, so section[hidden] has
 * to switch it off again or every list would show. The long article selector matches the first
 * card when the number of cards is odd and lets it span both columns: five cards give one wide
 * card and two full pairs.
 */
const style = `*{box-sizing:border-box;margin:0}
body{background:#f5f5f7;color:#222;font:14px/1.4 -apple-system,'PingFang SC',Roboto,'Noto Sans CJK SC',sans-serif;font-variant-numeric:tabular-nums}
header{position:relative;padding:24px 16px 20px;color:#fff;background:linear-gradient(135deg,#4a2545,#17171f)}
header img{position:absolute;top:20px;right:12px;width:108px;height:108px}
h1{font-size:26px;color:#f7dda8}
header p{max-width:62%;margin:4px 0 14px;font-size:12px;opacity:.85}
#clock{margin-left:6px;padding:3px 8px;background:#f6375b;border-radius:6px;font-size:15px}
nav{position:sticky;top:0;z-index:1;display:flex;gap:8px;padding:8px 12px 12px;background:#17171f}
nav button{flex:1;padding:6px 0;border:0;border-radius:10px;background:#ffffff1a;color:#fff;font:inherit;font-size:11px}
nav b{display:block;font-size:17px}
nav [aria-pressed=true]{background:#f6375b}
section{display:grid;grid-template-columns:1fr 1fr;gap:8px;padding:12px}
section[hidden]{display:none}
article{position:relative;min-width:0;overflow:hidden;background:#fff;border-radius:12px}
article img{display:block;width:100%;aspect-ratio:1}
article div{padding:8px 10px 10px}
article:first-child:nth-last-child(odd){grid-column:1/-1;display:grid;grid-template-columns:1fr 1fr;align-items:center}
mark{position:absolute;top:8px;left:8px;padding:2px 8px;border-radius:10px;background:#f6375b;color:#fff;font-size:11px}
h2{font-size:14px;font-weight:600}
small,s{color:#707070;font-size:12px}
small{display:block;margin:2px 0 4px}
strong{margin-right:4px;color:#f6375b;font-size:18px}
footer{padding:0 16px 24px;color:#707070;font-size:12px;text-align:center}`

/**
 * The end is reckoned on the browser's clock from the seconds sent, so that clock need not agree
 * with the mall's. A jump of the mall's clock shows only after a reload. Each tick works out the
 * rest from the end, so late timers do not add up. Reading the rest as a date in UTC formats it:
 * 3725 s becomes 01:02:05. It needs less than a day, which a two-hour session keeps to.
 */
const script = `const tabs=[...document.querySelectorAll('nav button')],lists=document.querySelectorAll('section')
for(const tab of tabs)tab.onclick=()=>tabs.forEach((one,i)=>{one.setAttribute('aria-pressed',one===tab);lists[i].hidden=one!==tab})
const clock=document.getElementById('clock'),end=Date.now()+clock.dataset.seconds*1000
function tick(){const left=Math.ceil((end-Date.now())/1000);if(left<=0)return location.reload()
clock.textContent=new Date(left*1000).toISOString().slice(11,19);setTimeout(tick,1000)}
tick()`

const texts = {
  title: w('今日秒杀榜', 'Deals of the day'),
  text: w('两小时一场，先看好再开抢', 'A new session every two hours. Pick your favourites early.'),
  left: w('本场还剩', 'Ends in'),
  selling: w('抢购中', 'Selling now'),
  upcoming: w('即将开抢', 'Coming up'),
  soldOut: w('已售罄', 'Sold out'),
  where: w(
    '看中了？在首页点“秒杀”即可下单或设置提醒。',
    'Found something? Tap "Seckill" on the home page to buy it or set a reminder.',
  ),
}

function card(say: Say, article: Article) {
  // The regular price is the lowest among the skus, the same figure that the app's rows show.
  const [price, regular] = [leastPrice(article), Math.min(...article.skus.map((sku) => sku.price))]
  // Shortens whole amounts for the badge: 170.00 becomes 170, while 9.50 stays as it is.
  const saving = yuan(regular - price).replace('.00', '')
  return html`<article>
    <img src="${article.image}" alt="" loading="lazy" />
    <mark>${say(saleStockOf(article) ? w(`省 ¥${saving}`, `Save ¥${saving}`) : texts.soldOut)}</mark>
    <div>
      <h2>${say(article.name)}</h2>
      <small>${say(article.brief)}</small>
      <strong>¥${yuan(price)}</strong><s>¥${yuan(regular)}</s>
    </div>
  </article>`
}

/** Stands for the outside web shop of the app's middle tab: the programme of the seckill sessions. */
export function webShop({ web, catalogue }: Context, schedule: Schedule): void {
  // Goods of one session share the exact same start, as their offsets count from one opening hour
  // and their cycles are equally long; that is why the time in ms can serve as the key. Ended
  // sales are left out until they are announced again.
  function sessions(): [start: number, goods: Article[]][] {
    const byStart = new Map<number, Article[]>()
    for (const article of catalogue.articles.values()) {
      // The source is tested first because saleOf refuses goods that are in no sale, and one such
      // article would fail the whole page. For those goods sale is simply false.
      const sale = article.source === 'seckill' && schedule.saleOf(article)
      if (sale && sale.stage !== 'ended')
        byStart.set(sale.start, [...(byStart.get(sale.start) ?? []), article])
    }
    // A running session started in the past, so ascending order puts it before the coming ones.
    return [...byStart].sort(([a], [b]) => a - b)
  }

  web.get('/play/shop/:lang/seckill', (c) => {
    // Anything other than en falls back to Chinese, so an unknown language still gets a page.
    const lang = c.req.param('lang') === 'en' ? 'en' : 'zh'
    const say: Say = (words) => words[lang]
    // Read once for both tabs and lists; two readings could differ if a session turned in between.
    const all = sessions()
    // A group exists only once an article has been put in it, so there is always a first one, and
    // its stage holds for the whole group.
    const tabs = all.map(
      ([start, [first]], i) =>
        html`<button aria-pressed="${String(i === 0)}">
          <b>${timeText(start).slice(11, 16)}</b>
          ${say(schedule.saleOf(first!).stage === 'selling' ? texts.selling : texts.upcoming)}
        </button>`,
    )
    // All lists but the first start hidden, in step with the tab that is marked as pressed.
    const lists = all.map(
      ([, goods], i) => html`<section ${i ? 'hidden' : ''}>${goods.map((one) => card(say, one))}</section>`,
    )
    // The style and script go through raw because the html helper escapes inserted strings, which
    // would spoil the quotes in the one and the arrows in the other. Texts and names are inserted
    // without raw and do get escaped.
    return c.html(
      html`<!doctype html>
        <html lang="${lang}">
          <meta charset="utf-8" /><meta name="viewport" content="width=device-width" />
          <title>${say(texts.title)}</title>
          ${raw(`<style>${style}</style>`)}
          <header>
            <img src="${iconPicture('⏰')}" alt="" />
            <h1>${say(texts.title)}</h1>
            <p>${say(texts.text)}</p>
            ${say(texts.left)}<b id="clock" data-seconds="${schedule.sessionSecondsLeft()}"></b>
          </header>
          <nav>${tabs}</nav>
          ${lists}
          <footer>${say(texts.where)}</footer>
          ${raw(`<script>${script}</script>`)}
        </html>`,
    )
  })
}
