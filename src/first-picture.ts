import { goodsInfo } from '@/features/goods/detail/info'
import type { GoodsDetailReply } from '@/records/goods'
import type { ApiReply } from '@/records/reply'
import { readUrl } from '@/runtime/url'
import { askFirst } from '@/shell/question'

/*
 * Stands in index.html itself and runs while the app is still on its way: whoever follows a link to goods sees
 * their picture at once. The page takes the answer and the place over.
 */

/** The app's start, which keeps a phone busy, waits for the picture no longer than this. */
const PATIENCE_MS = 600
const patience = new Promise((resolve) => setTimeout(resolve, PATIENCE_MS))
const GONE_MS = 5000

const goodsPage = `${import.meta.env.BASE_URL}pages-other/pages/goods/goods_detail/goods_detail`

declare global {
  interface Window {
    firstPicture?: Promise<unknown>
  }
}

async function show(answer: Promise<Response>): Promise<void> {
  const reply = (await (await answer).clone().json()) as ApiReply<Partial<GoodsDetailReply>>
  const goods = reply.data.goods_short
  const launch = document.querySelector('.launch')
  if (!launch || !goods?.gallery[0] || goods.video) return
  const picture = new Image()
  picture.src = goods.gallery[0]
  picture.alt = ''
  picture.className = 'first-picture'
  launch.replaceChildren()
  document.body.append(picture)
  await Promise.race([picture.decode().catch(() => undefined), patience])
  giveWay(picture, performance.now() + GONE_MS)
  // It is on screen one frame later; the app's start would come before that.
  await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)))
}

/** Leaves when the page shows the same picture itself, when one has gone on, and at the latest after a while. */
function giveWay(picture: HTMLImageElement, end: number): void {
  const own = [...document.images].some(
    (one) => one !== picture && one.src === picture.src && one.complete && one.width,
  )
  if (own || location.pathname !== goodsPage || performance.now() > end) picture.remove()
  else requestAnimationFrame(() => giveWay(picture, end))
}

const { path, query } = readUrl(location.pathname + location.search)
const answer =
  path === goodsPage && query.id
    ? askFirst(goodsInfo.route, goodsInfo.params(query.id, query.invite_code ?? ''))
    : undefined
if (answer) window.firstPicture = Promise.race([show(answer).catch(() => undefined), patience])
