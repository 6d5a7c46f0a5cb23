/*
 * Serves two small web pages outside the app: a help desk that lists the common questions, and a
 * download page. Both pass through `page` for the same frame, and the `lang` query chooses the
 * words.
 */
import { html, raw } from 'hono/html'
import type { Context } from '../../context'
import { w, type Words } from '../../core/mall'
import { articles } from './sample-articles'

const style = `body{margin:0;padding:20px 16px;background:#eef2f7;color:#222;font:15px/1.6 system-ui,sans-serif}
h1{margin:0 0 16px;font-size:17px}
.bubble,details{margin:0 0 10px;padding:10px 14px;background:#fff;border-radius:12px}
summary{color:#1d62d8;line-height:28px}`

const page = (title: string, body: unknown) =>
  html`<!doctype html><meta charset="utf-8" /><meta name="viewport" content="width=device-width" />
    <title>${title}</title>
    <style>
      ${raw(style)}
    </style>
    <h1>${title}</h1>
    ${body}`

/**
 * Any `lang` other than "en", or none, gives Chinese. `{city}` is not filled in here, so question
 * articles shown on these pages must do without it.
 */
const sayIn = (lang?: string) => (words: Words) => (lang === 'en' ? words.en : words.zh)

const greeting = w('您好，请问有什么可以帮您？点一个问题看看。', 'Hello, how can we help? Tap a question.')
const noPackage = w(
  '示例商城没有安装包。在浏览器菜单里选择“添加到主屏幕”，就能全屏使用 Orbelle。',
  'The sample mall has no package to install. Choose "Add to Home Screen" in your browser\'s menu to use Orbelle full screen.',
)

/** Pages that stand for other people's sites: an online customer service and an app store. */
export function outsidePages({ web, catalogue }: Context): void {
  web.get('/play/service/:id', (c) => {
    const say = sayIn(c.req.query('lang'))
    const id = Number(c.req.param('id'))
    // Id 0 is the mall's own desk. A word such as "abc" becomes NaN, not 0, and goes to the
    // catalogue lookup.
    const name = id === 0 ? w('Orbelle 在线客服', 'Orbelle help desk') : catalogue.seller(id)?.name
    if (!name) return c.text('No such shop', 404)
    // Titles are escaped by `html`; texts are HTML already, so `raw` keeps their tags working.
    const answers = articles
      .filter(({ cate }) => cate === 'question')
      .map(
        ({ title, text }) =>
          html`<details>
            <summary>${say(title)}</summary>
            ${raw(say(text))}
          </details>`,
      )
    return c.html(
      page(
        say(name),
        html`<p class="bubble">${say(greeting)}</p>
          ${answers}`,
      ),
    )
  })

  web.get('/play/download', (c) =>
    c.html(page('Orbelle', html`<p class="bubble">${sayIn(c.req.query('lang'))(noPackage)}</p>`)),
  )
}
