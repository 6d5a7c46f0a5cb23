import type { Article } from '../../catalogue/catalogue'
import type { Context } from '../../context'
import { type Call, refuse, w } from '../../core/mall'
import { paged } from '../../core/wire'
import type { Live } from './model'

const MOST_PER_PAGE = 100

/** An anchor's shop, and the market from which it is filled. Channels are the catalogue's top categories. */
export function shopRoutes({ mall, catalogue }: Context, { anchors, rooms, records }: Live): void {
  function channelOf({ categoryId }: Article) {
    let category = catalogue.categories.get(categoryId)
    while (category?.parentId) category = catalogue.categories.get(category.parentId)
    return category
  }

  function offered(call: Call<'is_market' | 'user_id'>): Article[] {
    if (!call.number('is_market')) return anchors.shopOf(anchors.named(call))
    const { shop } = anchors.get(call.user)
    return anchors.market().filter(({ id }) => !shop.has(id))
  }

  function ofSource(call: Call<'source' | 'is_market' | 'user_id'>): Article[] {
    const source = call.text('source')
    return offered(call).filter(
      (one) => source === 'all' || (one.source === 'prorate') === (source === 'prorate'),
    )
  }

  mall.on('app.liveplay/user_goods/channel_list', (call) => {
    const all = ofSource(call).map(channelOf)
    const channels = [...new Set(all)]
      .filter((channel) => channel !== undefined)
      .sort((a, b) => a.id - b.id)
      .map((channel) => ({
        channel_id: channel.id,
        name: call.say(channel.name),
        num: all.filter((one) => one === channel).length,
      }))
    const whole = { channel_id: 0, name: call.say(w('全部', 'All')), num: all.length }
    return { data: channels.length > 1 ? [whole, ...channels] : [whole] }
  })

  mall.on('app.liveplay/user_goods/goods_list', (call) => {
    const [channelId, roomId] = [call.number('channel_id'), call.number('room_id')]
    const inRoom = roomId ? rooms.get(roomId).goods : []
    const rows = ofSource(call)
      .filter((one) => !inRoom.includes(one.id) && (!channelId || channelOf(one)?.id === channelId))
      .map((one) => records.shopGoods(call, one))
    const perPage = Math.min(MOST_PER_PAGE, Math.max(1, Math.floor(call.number('limit', 10))))
    return { data: paged(rows, call.page(), perPage) }
  })

  mall.on('app.liveplay/user_goods/add_goods', (call) => {
    const { shop } = anchors.get(call.user)
    const ids = call.list('goods_id').map(Number)
    if (!ids.length) refuse('请选择商品', 'Please choose a product')
    const market = new Set(anchors.market().map(({ id }) => id))
    if (!ids.every((id) => market.has(id))) refuse('商品不存在或已下架', 'This product is no longer on sale')
    for (const id of ids.reverse()) shop.add(id)
    call.tell('添加成功', 'Added to your shop')
    return {}
  })

  mall.on('app.liveplay/user_goods/del_goods', (call) => {
    if (!anchors.get(call.user).shop.delete(call.number('goods_id')))
      refuse('小店里没有该商品', 'This product is not in your shop')
    call.tell('删除成功', 'Deleted')
    return {}
  })
}
