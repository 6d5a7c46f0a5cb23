import { goodsInfo } from '@/features/goods/detail/info'
import type { GoodsDetailReply } from '@/records/goods'
import type { ApiReply } from '@/records/reply'
import { readUrl } from '@/runtime/url'
import { type RawReply, preloadRequest } from '@/shell/request'

/*
 * Whoever follows a link to goods sees their picture while the app is still on its way. The page takes the answer
 * and the place over.
 */

const GONE_MS = 5000

const goodsPage = `${import.meta.env.BASE_URL}pages-other/pages/goods/goods_detail/goods_detail`

/** Settles when the picture is on screen, or when there will be none. Nothing where the address names no goods. */
export function showFirstPicture(): Promise<void> | undefined {
  const { path, query } = readUrl(location.pathname + location.search)
  if (path !== goodsPage || !query.id) return undefined
  const answer = preloadRequest(goodsInfo.route, goodsInfo.params(query.id, query.invite_code ?? ''))
  document.querySelector('.launch')?.classList.add('goods')
  // What went wrong is for the page to tell.
  return answer?.then(show).catch(() => undefined)
}

async function show(answer: RawReply): Promise<void> {
  const goods = (JSON.parse(answer.text) as ApiReply<Partial<GoodsDetailReply>>).data.goods_short
  const address = goods?.video ? goods.video_image : goods?.gallery?.[0]
  // Without the launch screen the app is there already.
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
