/*
 * Serves the page that plays the mini-program. Each request works everything out again from the
 * handed path: first which rooms it opens and whether they may be run, then, for a POST, the
 * action of the form, and last the drawing. The path is read a second time for the drawing, so the
 * page shows the state that the action left behind. A refusal on the way becomes a line on the
 * page instead of an error.
 */
import { html, raw } from 'hono/html'
import type { Context } from '../../context'
import { Refusal, refuse, w, type Words } from '../../core/mall'
import { timeText } from '../../core/wire'
import { playedPage } from '../../media/played-providers'
import type { MiniService } from './mini-service'
import type { Live } from './model'
import { studio } from './pictures'
import { applyForLive, readTitle, TITLE_LENGTH } from './plan-routes'
import { liveCategories, type Room, stateNames } from './rooms'

const START_PAGE = '/liveplay/pages/live_start_live/start_live/start_live'
const DEFAULT_COVER = 'liveplay/cover-default.png'
const HOUR_MS = 3_600_000
const DEFAULT_MS = 2 * HOUR_MS

const style = `
form{margin-top:16px;padding-top:16px;border-top:1px solid #f0f0f0}
form button:first-of-type{margin-top:12px}
.room{display:flex;gap:12px;align-items:center;text-align:left;overflow-wrap:anywhere}
.room img{flex:none;width:72px;height:72px;border-radius:8px;object-fit:cover}
input{width:100%;min-height:44px;padding:0 12px;border:1px solid #ddd;border-radius:8px;font:inherit;font-size:16px}
.said{margin-top:16px;padding:8px;border-radius:8px;background:#fff3d6;color:#222}
#live~button:first-of-type{background:#f5f5f7;color:#222;font-weight:400}`

/** Sends the forms without leaving the page: a frame's navigation would add entries to the app's history. */
const script = `
document.addEventListener('submit', async (event) => {
  event.preventDefault()
  const { target: form, submitter: button } = event
  const body = new URLSearchParams([...new FormData(form), ['action', button.value]])
  button.disabled = true
  const text = await fetch(location.href, { method: 'POST', body }).then((reply) => reply.text(), () => '')
  const shown = new DOMParser().parseFromString(text, 'text/html').querySelector('#live')
  button.disabled = false
  if (shown) document.querySelector('#live').replaceWith(shown)
  document.querySelector('#note').textContent = shown ? '' : document.body.dataset.failed
})`

/** The path may carry the user's session or a start code. */
const withoutSecrets = (path: string) => path.replace(/\b(auth_token|sess_id|code)=[^&]+/g, '$1=…')

/** What a handed path opens. */
interface Visit {
  rooms: Room[]
  /** The rooms may be started and ended. */
  mayRun: boolean
  /** The anchor whose session came along. */
  anchorId?: number
}

/** Plays the WeChat mini-program: shows the room of the handed path, and lets its anchor start and end a live. */
export function playMiniProgram({ mall, web, pictures }: Context, live: Live, mini: MiniService): void {
  const { anchors, rooms } = live
  pictures.add({ [DEFAULT_COVER]: studio('red', '🎙️', '🛍️') })

  function visit(path: string): Visit {
    const [page, search] = path.split('?')
    const query = new URLSearchParams(search)
    // `room_id` wins over `id`. With neither, `Number(null)` gives 0, and a text that is no number
    // gives NaN; both count as no room below.
    const id = Number(query.get('room_id') ?? query.get('id'))
    if (page === START_PAGE) {
      const userId = mall.userOf(query.get('auth_token') ?? '') || refuse('请先登录', 'Please log in first')
      const anchorId = anchors.get(userId).userId
      // Leaving out `anchorId`, here and for a running live, keeps the form for a new live off the
      // page.
      if (id) return { rooms: [rooms.own(anchorId, id)], mayRun: true }
      const running = rooms.liveOf(anchorId)
      if (running) return { rooms: [running], mayRun: true }
      const planned = rooms.ofAnchor(anchorId).filter(({ state }) => state === 'planned')
      // `filter` has made a new array, so reversing it in place leaves the anchor's rooms in their
      // order.
      return { rooms: planned.reverse(), mayRun: true, anchorId }
    }
    // Other paths open nothing, which shows a page without rooms rather than a refusal.
    if (!id || !/^\/(wx)?liveplay\//.test(path)) return { rooms: [], mayRun: false }
    const room = mini.room(id)
    // Without the room's own start code the room is shown but has no buttons. A code is made from
    // the room's id, so one for room 751 does not run 752.
    return { rooms: [room], mayRun: query.get('code') === mini.startCode(room) }
  }

  /** A live for `later` begins at the full hour after next. The app can change it once it is there. */
  function addNew(anchorId: number, title: string, later: boolean): Words | undefined {
    const anchor = anchors.get(anchorId)
    // At 14:20 the hour is 14, and plus 2 gives 16:00; at 14:00 sharp it is 16:00 as well. So a
    // planned live begins more than one hour ahead and at most two.
    const begins = later ? (Math.floor(mall.now() / HOUR_MS) + 2) * HOUR_MS : mall.now()
    // The goods are a copy of the shop's list, so the two can change apart.
    const plan = {
      name: readTitle(title.trim()),
      cover: `/app/static/${DEFAULT_COVER}`,
      categoryId: liveCategories[0]!.id,
      begins,
      ends: begins + DEFAULT_MS,
      goods: [...anchor.shop],
    }
    // Without automatic approval no room is added here: the plan goes along with the application.
    if (!anchor.autoVerify) {
      applyForLive(anchor, plan)
      return w('申请已提交，请等待审核', 'Your application is under review')
    }
    const room = rooms.add(anchorId, plan)
    return later ? w('预约成功', 'The live is planned') : void rooms.start(room)
  }

  /** Gives what there is to say besides the room's new state. */
  function act({ rooms: shown, mayRun, anchorId }: Visit, form: URLSearchParams): Words | undefined {
    const action = form.get('action')
    // Without an `anchorId` the request falls through to the room check below, where a form that
    // names no room is refused.
    if ((action === 'new' || action === 'plan') && anchorId)
      return addNew(anchorId, form.get('title') ?? '', action === 'plan')
    // Searches only the rooms that the path opened, so a form cannot reach another room by its id.
    const room = shown.find(({ id }) => id === Number(form.get('room')))
    if (!room || !mayRun) refuse('无法执行该操作', 'This cannot be done here')
    if (action === 'start') return void rooms.start(room)
    // Whatever is not `start` ends the live here, and only `end` asks for a replay.
    rooms.end(room, { replay: action === 'end' })
    return w('直播已结束', 'The live has ended')
  }

  // The forms post to the page's own address, so the session never stands in the page.
  function draw({ rooms: shown, mayRun, anchorId }: Visit, lang: keyof Words) {
    // The script adds the pressed button's value as `action` itself, because `FormData` of the
    // form alone leaves buttons out.
    const button = (action: string, zh: string, en: string) =>
      html`<button name="action" value="${action}">${{ zh, en }[lang]}</button>`
    const buttons: Partial<Record<Room['state'], unknown>> = {
      planned: button('start', '开始直播', 'Start the live'),
      live: [
        button('end', '结束直播', 'End the live'),
        button('end-without-replay', '结束且不保留回放', 'End without a replay'),
      ],
    }
    const title = w('直播标题', 'Title of a new live')[lang]
    const newLive = (id: number) =>
      html`<form method="post">
        <input
          name="title"
          required
          maxlength="${TITLE_LENGTH}"
          placeholder="${title}"
          aria-label="${title}"
        />
        ${
          anchors.get(id).autoVerify
            ? [button('new', '立即开播', 'Go live now'), button('plan', '预约直播', 'Plan it for later')]
            : button('new', '申请直播', 'Apply for this live')
        }
      </form>`
    const roomForm = (room: Room) =>
      html`<form method="post">
        <input type="hidden" name="room" value="${room.id}" />
        <div class="room">
          <img src="${room.cover}" alt="" />
          <div>
            <strong>${room.name[lang]}</strong>
            <p>${stateNames[room.state][lang]} · ${timeText(room.startedAt || room.begins).slice(5, 16)}</p>
          </div>
        </div>
        ${mayRun ? buttons[room.state] : ''}
      </form>`
    return html`${shown.map(roomForm)}${anchorId ? newLive(anchorId) : ''}`
  }

  web.on(['GET', 'POST'], '/play/mini-program', async (c) => {
    const path = c.req.query('path') ?? ''
    const lang = c.req.query('lang') === 'en' ? 'en' : 'zh'
    const form = c.req.method === 'POST' ? new URLSearchParams(await c.req.text()) : undefined
    let said: Words | undefined
    // Only a refusal turns into words; any other error is thrown on.
    function orSay<T>(run: () => T): T | undefined {
      try {
        return run()
      } catch (error) {
        if (!(error instanceof Refusal)) throw error
        said = error.words
        return undefined
      }
    }
    // This must come before the drawing. After `new`, for example, the second visit finds the
    // running live and shows that room alone.
    if (form) orSay(() => (said = act(visit(path), form)))
    const shown = orSay(() => draw(visit(path), lang))
    c.header('cache-control', 'no-store')
    // The page's address carries the handed path and with it perhaps a session, which a referrer
    // could pass on.
    c.header('referrer-policy', 'no-referrer')
    // `raw` keeps the quotes and arrows of the style and script, which the template would
    // otherwise escape. Rows with an empty value are dropped.
    return c.html(
      playedPage({
        lang,
        provider: 'weixin',
        kind: 'mini-program',
        title: w('小程序已打开', 'The mini-program is open'),
        text: w('真实手机会在此处打开小程序。', 'A real phone would open the mini-program here.'),
        rows: [
          { words: w('原始 ID', 'Original id'), value: c.req.query('id') ?? '' },
          { words: w('页面', 'Page'), value: withoutSecrets(path) },
        ].filter(({ value }) => value),
        content: html`<style>
            ${raw(style)}
          </style>
          <div id="live">${said ? html`<p class="said" role="status">${said[lang]}</p>` : ''}${shown}</div>
          <script>
            ${raw(script)}
          </script>`,
        choices: [{ words: w('返回 Orbelle', 'Back to Orbelle'), result: 'ok' }],
      }),
    )
  })
}
