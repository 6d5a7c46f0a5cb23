import type { Hono } from 'hono'
import { html, raw } from 'hono/html'
import { type Form, readForm } from './form'
import { type Mall, Refusal, refuse } from './mall'

type Html = ReturnType<typeof html>

export interface OfficeSection {
  title: string
  render(): Html
  /** What its buttons do, by name; the form holds the fields of the button. */
  actions: Record<string, (form: Form) => void | Promise<void>>
}

/** Ways in which the mall can fail to answer. */
const troubles = {
  none: 'Answers as always',
  slow: 'Answers after 12 seconds',
  status: 'Answers with status 500',
  text: 'Answers without JSON',
  empty: 'Answers without data',
} as const

export type Trouble = keyof typeof troubles

/** The page for acting as a seller, a courier or another shopper. Each subject adds its section. */
export class Office {
  readonly sections: OfficeSection[] = []
  trouble: Trouble = 'none'

  add(section: OfficeSection): void {
    for (const name of Object.keys(section.actions)) {
      if (this.sections.some(({ actions }) => Object.hasOwn(actions, name)))
        throw new Error(`The office action ${name} is registered twice`)
    }
    this.sections.push(section)
  }
}

/**
 * A button that posts an action of its section with some fields. Afterwards the page scrolls to the element
 * whose id is `fields.id`.
 */
export function button(
  action: string,
  label: string,
  fields: Record<string, string | number> = {},
  weight: 'main' | 'quiet' = 'main',
): Html {
  const hidden = Object.entries(fields).map(
    ([name, value]) => html`<input type="hidden" name="${name}" value="${value}" />`,
  )
  return html`<form method="post">
    <input type="hidden" name="action" value="${action}" />${hidden}<button class="${weight}">
      ${label}
    </button>
  </form>`
}

const style = `*{box-sizing:border-box}
body{margin:0 auto;max-width:760px;padding:12px;background:#f5f5f7;color:#222;font:15px/1.5 system-ui,sans-serif}
h1{font-size:22px;margin:4px 4px 12px}
h2{font-size:17px;margin:0 0 8px}
nav{display:flex;flex-wrap:wrap;gap:0 12px;margin:0 0 8px}
nav a{padding:4px;color:#d9264a}
section{margin:0 0 10px;padding:14px;background:#fff;border-radius:12px}
p{margin:0 0 8px}
small{color:#666;font-size:13px}
summary{min-height:40px;line-height:40px}
form{display:inline-block;margin:0 8px 8px 0}
button{min-height:40px;padding:4px 16px;border:1px solid #f6375b;border-radius:20px;background:#f6375b;color:#fff;font:inherit}
.quiet{border-color:#ccc;background:#fff;color:#222}
.row{display:flex;flex-wrap:wrap;gap:8px;align-items:center;padding:12px 0;border-top:1px solid #f0f0f0}
.row>:first-child{flex:1 1 220px;min-width:0}
.row form{margin:0}
.row{scroll-margin-top:12px}
.row:target{background:linear-gradient(90deg,#fff3d6,#fff)}
.said{background:#fff3d6}`

/** Reload when the tab is shown again, to pick up what was done in the app. */
const renewal = `<script>document.onvisibilitychange = () => document.hidden || location.reload()</script>`

/** The second click of a double click would act again, or on the row that has moved up. */
const singleClicks = `<script>onclick = (event) => event.detail < 2 || !event.target.closest('button')</script>`

/** Register first: its middleware makes the routes after it fail on demand. */
export function officeRoutes(mall: Mall, web: Hono, office: Office): void {
  const page = (said = '') =>
    html`<!doctype html>
      <html lang="en">
        <head>
          <meta charset="utf-8" />
          <meta name="viewport" content="width=device-width" />
          <title>Orbelle office</title>
          <style>
            ${raw(style)}
          </style>
        </head>
        <body>
          <h1>Orbelle office</h1>
          <nav>${office.sections.map(({ title }) => html`<a href="#${title}">${title}</a>`)}</nav>
          ${said ? html`<section class="said" role="status">${said}</section>` : raw(renewal)}
          ${raw(singleClicks)}
          ${office.sections.map(
            (section) =>
              html`<section id="${section.title}">
                <h2>${section.title}</h2>
                ${section.render()}
              </section>`,
          )}
        </body>
      </html>`

  web.get('/office', (c) => {
    mall.catchUp()
    return c.html(page())
  })
  web.post('/office', async (c) => {
    const from = c.req.header('origin')
    // Ignore the scheme: a proxy may have ended https.
    if (from && !from.endsWith(`//${new URL(c.req.url).host}`)) return c.text('Not from this page', 403)
    const form = readForm(await c.req.text())
    const name = String(form.action)
    const actions = office.sections.map((s) => s.actions).find((all) => Object.hasOwn(all, name))
    try {
      if (!actions) refuse('没有这个操作', 'There is no such action')
      await actions[name]!(form)
    } catch (error) {
      if (!(error instanceof Refusal)) throw error
      return c.html(page(error.words.en), 409)
    }
    // A reload of the page must not do it again.
    return c.redirect(`/office${form.id ? `#${encodeURIComponent(String(form.id))}` : ''}`, 303)
  })

  web.use('*', async (c, next) => {
    if (c.req.method !== 'POST' || office.trouble === 'none') return next()
    if (office.trouble === 'status') return c.text('Trouble', 500)
    if (office.trouble === 'text') return c.text('Trouble')
    if (office.trouble === 'empty') return c.json({ errcode: 0, message: '' })
    await new Promise((done) => setTimeout(done, 12_000))
    return next()
  })

  const HOUR = 3_600_000
  office.add({
    title: 'Clock',
    render: () =>
      html`<p>${new Date(mall.now()).toLocaleString('sv')}</p>
        ${button('clock', '1 hour on', { ms: HOUR })}${button('clock', '1 day on', { ms: 24 * HOUR })}`,
    actions: {
      clock: (form) => {
        const ms = Number(form.ms)
        if (ms > 0) mall.moveClock(ms)
      },
    },
  })
  office.add({
    title: 'Trouble',
    render: () => html`
      <p>Now: ${troubles[office.trouble]}</p>
      ${Object.entries(troubles).map(([to, label]) => (to === office.trouble ? '' : button('trouble', label, { to })))}
    `,
    actions: {
      trouble: (form) => {
        const to = String(form.to)
        if (Object.hasOwn(troubles, to)) office.trouble = to as Trouble
      },
    },
  })
}
