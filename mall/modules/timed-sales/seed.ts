import { buildGoods } from '../../catalogue/goods-builder'
import type { Context } from '../../context'
import { flashSaleGoods, flashSaleStarts, seckillGoods, seckillSessions } from './sample-goods'
import type { Schedule } from './schedule'

export function addGoods({ mall, catalogue }: Context, schedule: Schedule): void {
  const flashSale = buildGoods(flashSaleGoods, mall.now())
  catalogue.add([...buildGoods(seckillGoods, mall.now()), ...flashSale])
  for (const { hours, ids } of seckillSessions) for (const id of ids) schedule.add(id, hours)
  for (const [i, article] of flashSale.entries()) {
    schedule.add(article.id, flashSaleStarts[i % flashSaleStarts.length]!)
    // The app is told one stock for both prices.
    for (const sku of article.skus) {
      sku.stock = sku.offerStock ?? sku.stock
      delete sku.offerStock
    }
  }
}
