import { goodsInfo } from '@/features/goods/detail/info'
import type { GoodsDetailReply } from '@/records/goods'
import type { ApiReply } from '@/records/reply'
import { readUrl } from '@/runtime/url'
import { getToken, type RawReply, preloadRequest } from '@/shell/request'

/*
 * Shows the picture of linked goods while the app is still downloading. The goods page then reuses the preloaded
 * reply and draws the picture in the same place.
 */

const GONE_MS = 5000

const goodsPage = `${import.meta.env.BASE_URL}pages-other/pages/goods/goods_detail/goods_detail`

/** Settles when the picture is on screen, or when there will be none. Nothing where the address names no goods. */
export function showFirstPicture(): Promise<void> | undefined {
  const { path, query } = readUrl(location.pathname + location.search)
  if (path !== goodsPage || !query.id) return undefined
  // The request belongs to the session that the link brings, which the app takes over when it starts.
  if ((query.auth_token || query.sess_id) && !getToken()) return undefined
  const preloaded = preloadRequest(goodsInfo.route, goodsInfo.params(query.id, query.invite_code ?? ''))
  document.querySelector('.launch')?.classList.add('goods')
  // The goods page reports any error.
  return preloaded?.then(show).catch(() => undefined)
}

async function show(reply: RawReply): Promise<void> {
  const goods = (JSON.parse(reply.text) as ApiReply<Partial<GoodsDetailReply>>).data.goods_short
  const address = goods?.video ? goods.video_image : goods?.gallery?.[0]
  // No launch screen means that the app has started already.
  if (!address || !document.querySelector('.launch')) return
  const picture = new Image()
  picture.fetchPriority = 'high'
  picture.src = address
  picture.alt = ''
  picture.className = goods?.video ? 'first-picture film' : 'first-picture'
  document.body.append(picture)
  requestAnimationFrame((now) => giveWay(picture, now + GONE_MS))
  await picture.decode().catch(() => picture.remove())
  // It is on screen one frame later; the app's start would come before that.
  await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)))
}

/** Leaves when the page shows the same picture itself, when one has gone on, and at the latest after a while. */
function giveWay(picture: HTMLImageElement, end: number): void {
  const own = [
    ...document.querySelectorAll<HTMLImageElement | HTMLVideoElement>('#app img, #app video'),
  ].some((one) => ('poster' in one ? one.poster === picture.src : one.src === picture.src && one.complete))
  if (own || location.pathname !== goodsPage || performance.now() > end) picture.remove()
  else requestAnimationFrame(() => giveWay(picture, end))
}
