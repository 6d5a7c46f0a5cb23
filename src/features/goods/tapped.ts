import type { GoodsCard, GoodsShort } from '@/records/goods'
import type { Id } from '@/records/reply'

let tapped: GoodsCard | undefined

/** Lists tell which goods were just tapped, so that their page starts with what is known already. */
export function rememberGoods(goods: GoodsCard): void {
  tapped = goods
}

export function tappedGoods(id: Id): GoodsShort | undefined {
  if (!tapped || String(tapped.id) !== String(id)) return undefined
  const { name, brief, type, image, min_price, min_vip_price } = tapped
  return { id, name, brief, type, min_price, min_vip_price, gallery: image ? [image] : [] }
}
