import type { Context } from '../../context'
import { refuse } from '../../core/mall'
import { picture } from '../../core/wire'

export function sellerRoutes({ mall, catalogue }: Context): void {
  mall.on('app.seller/seller/data', (call) => {
    const seller = catalogue.seller(call.number('id')) ?? refuse('店铺不存在', 'This shop does not exist')
    const collected = call.userId && catalogue.favouriteSellersOf(call.userId).has(seller.id)
    return {
      data: {
        id: seller.id,
        name: call.say(seller.name),
        logo: picture(call, seller.logo),
        gallery: [picture(call, call.say(seller.banner))],
        credit_level_name: call.say({ zh: '五星店铺', en: 'Five stars' }),
        category: call.say(seller.brief),
        collect_status: collected ? 1 : 0,
        initial_delivery_price: '0.00',
      },
    }
  })
}
