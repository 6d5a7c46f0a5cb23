/*
 * Serves the page of an outside wallet in which a recharge can be paid or left to run out. The key
 * in the address picks the order, and a posted button value decides what happens to it before the
 * page is drawn. Without a matching order, the same page shows the download title and a single
 * button for leaving.
 */
import { html, raw } from 'hono/html'
import type { Context } from '../../context'
import { w, type Words } from '../../core/mall'
import { playedStyle } from '../../media/played-providers'
import { costOf, type Recharge, type Recharges, WALLET_PAGE } from './recharges'

/**
 * Keyed by the state of the order, with an extra entry for when there is none.
 */
const titles = {
  unpaid: w('确认付款', 'Confirm your payment'),
  paid: w('付款成功', 'You have paid'),
  closed: w('付款已过期', 'This payment has run out'),
  none: w('下载钱包APP', 'Get the wallet app'),
}

/** Without an order it stands for the page where the wallet can be downloaded. */
function walletPage(lang: keyof Words, order?: Recharge) {
  const say = (zh: string, en: string) => w(zh, en)[lang]
  const name = say('海螺钱包', 'Conch Wallet')
  const leave = (label: string) => html`<button type="button" onclick="window.close()">${label}</button>`
  // Stays undefined without an order, and the template then prints nothing in its place.
  const facts =
    order &&
    html`<dl>
      <dt>${say('付款单号', 'Payment')}</dt>
      <dd>${order.sn}</dd>
      <dt>${say('金额', 'Amount')}</dt>
      <dd>${costOf(order)} ${order.coin.unit}</dd>
    </dl>`
  // Only an unpaid order can be acted on. The form has no action address, so the browser posts to
  // the current one and the key and language stay in the query.
  const buttons =
    order?.state === 'unpaid'
      ? html`<button name="do" value="pay">${say('付款', 'Pay')}</button>
          ${leave(say('暂不付款', 'Leave'))}
          <button name="do" value="expire">${say('让它过期', 'Let it run out')}</button>`
      : leave(say('返回 Orbelle', 'Back to Orbelle'))
  return html`<!doctype html>
    <html lang="${lang}" style="--colour:#7c5cfc">
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width,initial-scale=1" />
        <title>${name}</title>
        <style>
          ${raw(playedStyle)}
        </style>
      </head>
      <body>
        <main>
          <b>${name}</b>
          <h1>${titles[order?.state ?? 'none'][lang]}</h1>
          <p>${say('示例商城不会扣款。', 'The sample mall takes no money.')}</p>
          ${facts}
          <form method="post">${buttons}</form>
        </main>
      </body>
    </html>`
}

/** Plays the outside wallet. It reports to the mall alone: the app learns the result by checking the order. */
export function walletApp({ web, mall }: Context, recharges: Recharges): void {
  web.on(['GET', 'POST'], WALLET_PAGE, async (c) => {
    // A GET gives false here, so merely opening or reloading the address by GET neither pays nor
    // closes an order.
    const choice = c.req.method === 'POST' && new URLSearchParams(await c.req.text()).get('do')
    // Has to run before the order is looked up, so that the choice and the page work with the
    // state it leaves behind.
    mall.catchUp()
    const order = [...recharges.all.values()].find(({ key }) => key === c.req.query('key'))
    if (order && choice === 'pay') recharges.pay(order)
    if (order && choice === 'expire') recharges.close(order)
    // Any language other than en falls back to Chinese.
    return c.html(walletPage(c.req.query('lang') === 'en' ? 'en' : 'zh', order))
  })
}
