/*
 * Each GET route describes a page as a `PlayedPage`, and `playedPage` renders it with every choice
 * stored as JSON on its button. The inline script reads that JSON on a click and posts it to the
 * app that opened the page. If the page has an order, the script first sends the result to `POST
 * /play/pay`, where `settle` passes it to the mall. The app gets its message only after that
 * succeeds, so it can rely on the mall knowing the result.
 */
import type { Hono } from 'hono'
import { html, raw } from 'hono/html'
import { Refusal, type Words } from '../core/mall'
import type { Outsiders } from '../people/outsiders'
import type { Provider } from '../people/users'

/*
 * Pages that simulate sign-in providers, payment providers and mini-programs. The app opens them in a frame
 * or window and they reply with a message; see docs/phone.md.
 */

type PaymentResult = 'ok' | 'cancel' | 'fail'

/** `missing`: the provider's app is not installed; `none`: the app is left without an answer. */
type Result = PaymentResult | 'missing' | 'none'

/** Reports the result of a payment to the mall, before the app gets it. */
export type Settle = (order: string, result: PaymentResult) => void | Promise<void>

/**
 * The keys are the values of `provider` that the app passes; one that is not listed gets the name
 * and colour of `outside`.
 */
const providers: Record<string, { name: Words; colour: string }> = {
  weixin: { name: { zh: '微信', en: 'WeChat' }, colour: '#07c160' },
  wxpay: { name: { zh: '微信支付', en: 'WeChat Pay' }, colour: '#07c160' },
  alipay: { name: { zh: '支付宝', en: 'Alipay' }, colour: '#1677ff' },
  unionpay: { name: { zh: '云闪付', en: 'UnionPay' }, colour: '#e21836' },
}
const outside = { name: { zh: '外部应用', en: 'Outside app' }, colour: '#f6375b' }

/**
 * Apart from `words`, all of a choice goes into the message to the app.
 */
interface Choice {
  words: Words
  result: Result
  data?: unknown
}

interface PlayedPage {
  lang: 'zh' | 'en'
  provider: string
  title: Words
  text: Words
  rows?: { words: Words; value: string }[]
  /** Stands between the rows and the choices. */
  content?: ReturnType<typeof html>
  /** The message that this page sends to the app. */
  kind: 'sign-in' | 'pay' | 'mini-program'
  /**
   * The order matters: the style gives the first button the provider's colour.
   */
  choices: Choice[]
  /** The payment result to report to the mall first. */
  order?: string
}

/**
 * Needs `--colour` on an element above, which `playedPage` sets on the root.
 */
export const playedStyle = `
*{box-sizing:border-box}
body{margin:0;min-height:100vh;display:grid;place-items:center;background:#f5f5f7;color:#222;
font:14px/1.5 system-ui,'PingFang SC','Noto Sans CJK SC',sans-serif}
main{width:min(100% - 24px,351px);margin:12px 0;padding:24px 16px 16px;background:#fff;border-radius:12px;text-align:center}
b{display:inline-block;padding:2px 12px;border-radius:14px;background:var(--colour);color:#fff;font-size:12px}
h1{margin:16px 0 8px;font-size:17px}
p{margin:0;color:#666}
dl{margin:16px 0 0;text-align:left}
dt{color:#6b6b6b;font-size:12px}
dd{margin:0 0 8px;overflow-wrap:anywhere}
button{display:block;width:100%;min-height:44px;margin-top:8px;border:0;border-radius:22px;background:#f5f5f7;color:#222;font:inherit}
button:first-of-type{margin-top:24px;background:var(--colour);color:#fff;font-weight:600}
button:active{opacity:.7}button:disabled{opacity:.4}
#note{margin-top:12px}`

/**
 * The app is the parent in a frame and the opener in a window. All buttons are disabled at the
 * first click, so that one page gives one answer; only a failed report enables them again, for
 * another try. `missing` and `none` are not reported, as the mall takes only the three payment
 * results. A refusal shows the server's words, and an empty reply or a broken connection shows the
 * text from `data-failed`.
 */
const script = `
const app = parent === window ? opener : parent
const buttons = [...document.querySelectorAll('button[data-message]')]
const say = (words) => (document.querySelector('#note').textContent = words)
for (const button of buttons) button.onclick = async () => {
  const message = JSON.parse(button.dataset.message)
  const { order, failed } = document.body.dataset
  for (const each of buttons) each.disabled = true
  if (order && ['ok', 'cancel', 'fail'].includes(message.result)) {
    const form = new URLSearchParams({ order, result: message.result, lang: document.documentElement.lang })
    const reply = await fetch('/play/pay', { method: 'POST', body: form }).catch(() => undefined)
    if (!reply?.ok) {
      for (const each of buttons) each.disabled = false
      return say((await reply?.text()) || failed)
    }
  }
  // The sandboxed frame has no origin of its own, so read it from the address.
  app?.postMessage(message, location.origin)
}`

/**
 * The `html` template escapes what is put into it, so the JSON survives as an attribute and the
 * browser restores it for the script. Style and script go through `raw`, because escaped quotes
 * would break them. A payment's first choice becomes `{"orbelle":"pay","result":"ok"}`.
 */
export function playedPage(page: PlayedPage) {
  // Without an order the attribute stays empty, and the script skips the report to the mall.
  const { lang, provider, kind, title, text, rows = [], content, choices, order = '' } = page
  const { name, colour } = providers[provider] ?? outside
  const failed = { zh: '网络异常，请重试', en: 'The network failed, please try again' }
  return html`<!doctype html>
    <html lang="${lang}" style="--colour:${colour}">
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width,initial-scale=1" />
        <title>${name[lang]}</title>
        <style>
          ${raw(playedStyle)}
        </style>
      </head>
      <body data-order="${order}" data-failed="${failed[lang]}">
        <main>
          <b>${name[lang]}</b>
          <h1>${title[lang]}</h1>
          <p>${text[lang]}</p>
          <dl>
            ${rows.map(
              (row) =>
                html`<dt>${row.words[lang]}</dt>
                  <dd>${row.value}</dd>`,
            )}
          </dl>
          ${content}
          ${choices.map(
            ({ words, ...answer }) =>
              html`<button data-message="${JSON.stringify({ orbelle: kind, ...answer })}">
                ${words[lang]}
              </button>`,
          )}
          <p id="note" role="status"></p>
        </main>
        <script>
          ${raw(script)}
        </script>
      </body>
    </html>`
}

export function playRoutes(web: Hono, outsiders: Outsiders, settle: Settle): void {
  // Everything but exactly `en` means Chinese, also a missing value.
  const langOf = (text?: string | null) => (text === 'en' ? 'en' : 'zh')

  web.get('/play/sign-in', (c) => {
    const provider: Provider = c.req.query('provider') === 'alipay' ? 'alipay' : 'weixin'
    const { name, avatar } = outsiders.of(provider)
    // Requested when the page is made, before the user chooses, but only the choice to allow
    // carries it to the app.
    const ticket = outsiders.ticket(provider)
    // The two shapes differ. For `alipay` the `result` is itself a JSON text inside the message,
    // so the app has to parse it once more. The other carries an object, with the avatar's path
    // resolved against the address of this request.
    const data =
      provider === 'alipay'
        ? { result: JSON.stringify({ success: 'true', result_code: '200', auth_code: ticket }) }
        : { access_token: ticket, userInfo: { nickName: name, avatarUrl: new URL(avatar, c.req.url).href } }
    return c.html(
      playedPage({
        lang: langOf(c.req.query('lang')),
        provider,
        kind: 'sign-in',
        title: { zh: '允许 Orbelle 登录？', en: 'Let Orbelle sign you in?' },
        text: { zh: 'Orbelle 将获得你的昵称和头像。', en: 'Orbelle will get your name and picture.' },
        rows: [{ words: { zh: '昵称', en: 'Name' }, value: name }],
        choices: [
          { words: { zh: '允许', en: 'Allow' }, result: 'ok', data },
          { words: { zh: '拒绝', en: 'Do not allow' }, result: 'cancel' },
          { words: { zh: '出错', en: 'Fail' }, result: 'fail' },
        ],
      }),
    )
  })

  // The order is not looked up here; it is shown and handed to the script, and `settle` decides
  // about it when the result is posted. Only `unionpay` offers the choice of an app that is not
  // installed.
  web.get('/play/pay', (c) => {
    const order = c.req.query('order') ?? ''
    const provider = c.req.query('provider') ?? ''
    return c.html(
      playedPage({
        lang: langOf(c.req.query('lang')),
        provider,
        kind: 'pay',
        order,
        title: { zh: '确认付款', en: 'Confirm your payment' },
        text: { zh: '示例商城不会扣款。', en: 'The sample mall takes no money.' },
        rows: [{ words: { zh: '付款单号', en: 'Payment' }, value: order }],
        choices: [
          { words: { zh: '付款', en: 'Pay' }, result: 'ok' },
          { words: { zh: '取消', en: 'Cancel' }, result: 'cancel' },
          { words: { zh: '付款失败', en: 'Fail' }, result: 'fail' },
          ...(provider === 'unionpay'
            ? [{ words: { zh: '未安装', en: 'Not installed' }, result: 'missing' as const }]
            : []),
          { words: { zh: '不回答', en: 'Never answer' }, result: 'none' },
        ],
      }),
    )
  })

  web.post('/play/pay', async (c) => {
    const form = new URLSearchParams(await c.req.text())
    const result = form.get('result')
    // Also narrows the type for `settle`. The empty body makes the page show its own words for a
    // failure.
    if (result !== 'ok' && result !== 'cancel' && result !== 'fail') return c.text('', 400)
    try {
      // Awaited before the reply, since the page takes a successful reply as leave to tell the
      // app.
      await settle(form.get('order') ?? '', result)
      return c.text('')
    } catch (error) {
      // A refusal is an expected outcome, so its words go to the page in the language that the
      // script sent. Other errors are passed on to Hono.
      if (error instanceof Refusal) return c.text(error.words[langOf(form.get('lang'))], 400)
      throw error
    }
  })
}
