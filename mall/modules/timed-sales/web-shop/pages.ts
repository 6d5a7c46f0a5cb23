/*
 * Draws the web shop as HTML: one full home page, and fragments called sheets for its dialog.
 * Texts are pairs of Chinese and English words, and the `say` passed down through the functions
 * picks the language. The home page turns sessions into tabs and lists of cards, whose buttons
 * name the path of a goods sheet. Goods, reservation and notice sheets share one frame, and the
 * small row and price helpers keep an article looking alike in them. Nothing here changes stock or
 * reservations.
 */
import { html, raw } from 'hono/html'
import type { Article, Sku } from '../../../catalogue/catalogue'
import { leastPrice } from '../../../catalogue/goods-records'
import { w, type Words } from '../../../core/mall'
import { yuan } from '../../../core/money'
import { clockText } from '../../../core/wire'
import { iconPicture } from '../../../media/pictures'
import type { Store } from '../../../places/stores'
import { saleStock, saleStockOf } from '../records'
import type { Sale } from '../schedule'
import { script, style } from './assets'
import type { Reservation } from './reservations'

type Say = (words: Words) => string
type Markup = ReturnType<typeof html>

/**
 * The articles of a session share its sale: the tab takes start and stage from it, and the cards
 * take the stage.
 */
export interface Session {
  sale: Sale
  articles: Article[]
}

/**
 * The keys selling, upcoming and ended must equal the stages of a sale, because tabs and sheets
 * look up texts[stage].
 */
const texts = {
  title: w('今日秒杀榜', 'Deals of the day'),
  text: w('两小时一场，先预订，到店付', 'A new session every two hours. Reserve here, pay in the store.'),
  left: w('本场还剩', 'Ends in'),
  selling: w('抢购中', 'Selling now'),
  upcoming: w('即将开抢', 'Coming up'),
  ended: w('本场已结束', 'This session has ended'),
  soldOut: w('已售罄', 'Sold out'),
  look: w('先看看', 'Take a look'),
  reserve: w('立即预订', 'Reserve'),
  terms: w('到店自提时付款，每人限订一件', 'Pay when you collect it. One per person.'),
  reserved: w('预订成功', 'Reserved for you'),
  code: w('到店出示提货码并付款', 'Show this code and pay at the counter'),
  orders: w('我的预订', 'My reservations'),
  noOrders: w('还没有预订，去挑一件吧', 'You have not reserved anything yet'),
  cancel: w('取消预订', 'Cancel reservation'),
  cancelled: w('已取消', 'Cancelled'),
  goOn: w('继续逛逛', 'Keep shopping'),
  close: w('关闭', 'Close'),
  sorry: w('抱歉', 'Sorry'),
  failed: w('网络不给力，请再试一次', 'The shop cannot be reached. Please try again.'),
  apart: w(
    '本专区是独立网店，预订只在“我的预订”中查看，不计入商城订单。',
    'This is a separate shop. What you reserve is under "My reservations", not among your orders in the app.',
  ),
}

const prices = (price: number, regular: number) =>
  html`<strong>¥${yuan(price)}</strong><s>¥${yuan(regular)}</s>`
/**
 * Without an offer price the regular price fills both places, so the struck price equals the
 * strong one.
 */
const skuPrices = (sku: Sku) => prices(sku.offerPrice ?? sku.price, sku.price)
const skuName = (say: Say, sku: Sku) => sku.names.map(say).join(' · ')
const goOn = (say: Say) => html`<button class="pill" data-close>${say(texts.goOn)}</button>`

function card(say: Say, article: Article, { stage }: Sale) {
  const [price, regular] = [leastPrice(article), Math.min(...article.skus.map((sku) => sku.price))]
  // Whole amounts lose their decimals to keep the mark short: 15.00 becomes 15, while 15.50 stays
  // as it is.
  const saving = yuan(regular - price).replace('.00', '')
  const inStock = saleStockOf(article) > 0
  // Reserving needs both stock and a running sale. An upcoming article in stock still shows its
  // saving, but its button says "Take a look"; the button opens the same sheet either way.
  const canReserve = inStock && stage === 'selling'
  return html`<article>
    <img src="${article.image}" alt="" loading="lazy" />
    <mark>${say(inStock ? w(`省 ¥${saving}`, `Save ¥${saving}`) : texts.soldOut)}</mark>
    <div>
      <h2 id="name-${article.id}">${say(article.name)}</h2>
      <small>${say(article.brief)}</small>
      <p>${prices(price, regular)}</p>
      <button
        class="pill ${canReserve ? '' : 'quiet'}"
        data-show="goods/${article.id}"
        aria-describedby="name-${article.id}"
      >
        ${say(canReserve ? texts.reserve : texts.look)}
      </button>
    </div>
  </article>`
}

export function homePage(say: Say, lang: string, sessions: Session[], secondsLeft: number) {
  // Tabs and lists are built from the same array in the same order, so the tab at index i belongs
  // to the section at index i. The first tab is pressed and its section is the one not hidden.
  // Without sessions both come out empty.
  const tabs = sessions.map(
    ({ sale }, i) =>
      html`<button aria-pressed="${String(i === 0)}">
        <b>${clockText(sale.start)}</b>${say(texts[sale.stage])}
      </button>`,
  )
  const lists = sessions.map(
    ({ sale, articles }, i) =>
      html`<section ${i ? 'hidden' : ''}>${articles.map((one) => card(say, one, sale))}</section>`,
  )
  // The html tag escapes the strings put into it, so style and script go through raw; otherwise
  // their quotes and angle brackets would be changed and break them. The clock and the sheet are
  // sent empty, the clock with its seconds in data-seconds.
  return html`<!doctype html>
    <html lang="${lang}">
      <meta charset="utf-8" /><meta name="viewport" content="width=device-width" />
      <title>${say(texts.title)}</title>
      ${raw(`<style>${style}</style>`)}
      <header>
        <img src="${iconPicture('⏰')}" alt="" />
        <h1>${say(texts.title)}</h1>
        <p>${say(texts.text)}</p>
        <div>
          ${say(texts.left)}<b id="clock" data-seconds="${secondsLeft}"></b>
          <button data-show="orders">${say(texts.orders)}</button>
        </div>
      </header>
      <nav>${tabs}</nav>
      ${lists}
      <footer>${say(texts.apart)}</footer>
      <dialog tabindex="-1" aria-labelledby="heading">
        <button id="close" data-close aria-label="${say(texts.close)}">×</button>
        <div id="sheet"></div>
        <p id="failed" role="alert" hidden>${say(texts.failed)}</p>
      </dialog>
      ${raw(`<script>${script}</script>`)}
    </html>`
}

/**
 * The dialog of the home page is labelled by the id "heading", which exists only in a sheet.
 * Content put there without this frame would leave the dialog without a name.
 */
const sheet = (title: string, body: Markup | Markup[]) =>
  html`<h2 id="heading">${title}</h2>
    ${body}`

/**
 * The note is the article's brief on a goods sheet, and the name of the chosen option in a
 * reservation.
 */
const goodsRow = (say: Say, article: Article, sku: Sku, note: string) =>
  html`<div class="goods">
    <img src="${article.image}" alt="" />
    <div>
      <h3>${say(article.name)}</h3>
      <small>${note}</small>
      <p class="price">${skuPrices(sku)}</p>
    </div>
  </div>`

const storeLines = (say: Say, store: Store) =>
  html`<p>${say(w(`自提门店：${store.name.zh}`, `Collect at our ${store.name.en} store`))}</p>
    <small>${say(store.address)}</small>`

export function goodsSheet(say: Say, article: Article, { stage, start }: Sale, store: Store) {
  // The first option with stock is checked in advance. It is undefined when the whole article is
  // sold out.
  const chosen = article.skus.find(saleStock)
  const opening = w(`${clockText(start)} 开抢`, `Starts at ${clockText(start)}`)
  // The words that close the button, or undefined when reserving is possible. Missing stock goes
  // before the stage: a sold-out upcoming article says "Sold out", while one in stock that starts
  // at 10:00 says "Starts at 10:00".
  const closed = chosen ? { upcoming: opening, selling: undefined, ended: texts.ended }[stage] : texts.soldOut
  // A browser does not render a template element, so an option carries its own prices along
  // unseen. Options without stock stay in the list but cannot be picked.
  const options = article.skus.map(
    (sku) =>
      html`<label>
        <input
          type="radio"
          name="spec"
          value="${sku.spec}"
          ${sku === chosen ? 'checked' : ''}
          ${saleStock(sku) ? '' : 'disabled'}
        /><span>${skuName(say, sku)}</span><template>${skuPrices(sku)}</template>
      </label>`,
  )
  // A sold-out article shows the prices of its first option, so an article needs at least one. The
  // action is relative: from /play/shop/en/seckill it leads to /play/shop/en/goods/7/reserve for
  // article 7, which keeps the language.
  return sheet(
    say(texts[stage]),
    html`<form action="goods/${article.id}/reserve">
      ${goodsRow(say, article, chosen ?? article.skus[0]!, say(article.brief))}
      <fieldset>${options}</fieldset>
      <div class="box">${storeLines(say, store)}<small>${say(texts.terms)}</small></div>
      <button class="pill" ${closed ? 'disabled' : ''}>${say(closed ?? texts.reserve)}</button>
    </form>`,
  )
}

function order(say: Say, { article, sku, store, code, cancelled }: Reservation) {
  const goods = goodsRow(say, article, sku, skuName(say, sku))
  // A cancelled reservation stays in the list as a plain block, without form, pickup code or
  // store, so it cannot be cancelled again from here.
  if (cancelled)
    return html`<div class="order">
      ${goods}
      <p class="box">${say(texts.cancelled)}</p>
    </div>`
  return html`<form class="order" action="orders/${code}/cancel">
    ${goods}
    <div class="box">
      <small>${say(texts.code)}</small><b class="code">${code}</b>${storeLines(say, store)}
    </div>
    <button class="pill quiet">${say(texts.cancel)}</button>
  </form>`
}

/**
 * Serves a new reservation and one already held alike, so asking twice shows the same code again.
 */
export const reservedSheet = (say: Say, reservation: Reservation) =>
  sheet(say(texts.reserved), [order(say, reservation), goOn(say)])

export function ordersSheet(say: Say, reservations: Reservation[]) {
  // An empty list becomes a notice under the usual heading of the orders, not under "Sorry".
  if (!reservations.length) return noticeSheet(say, texts.noOrders, texts.orders)
  return sheet(say(texts.orders), [...reservations.map((one) => order(say, one)), goOn(say)])
}

/**
 * The default title suits refusals, which arrive here from the shop's error handler with only
 * their words.
 */
export const noticeSheet = (say: Say, words: Words, title = texts.sorry) =>
  sheet(say(title), [html`<p class="notice">${say(words)}</p>`, goOn(say)])
