import { cardLook } from '../../composed/user-centre'
import { defineModule } from '../../context'
import { scene } from '../../media/motifs'

/** Paid membership. */
export default defineModule({
  install({ links, settings, pictures }) {
    settings.texts.VIP_TITLE = { zh: '会员价', en: 'Member price' }
    pictures.add({
      'vip/vip_bg.png': scene('dark', 750, 400, '👑'),
    })
    links.moreOrders.add(80, [
      'crown',
      '会员订单',
      'Membership',
      '/pages-other/pages/vip/order_info/order_list',
    ])
    links.cards.add(10, (write) => [
      write.widget(
        'userVipBar',
        {
          infolist: [
            {
              tip: write.say('Orbelle 会员', 'Orbelle Member'),
              link: write.link('/pages-other/pages/vip/orderpay/vip_order_confirm'),
            },
          ],
        },
        {
          ...cardLook,
          box_padding_side: 14,
          bgcolor: 'linear-gradient(100deg, #2b2b36, #4a4350)',
          info_num_size: 20,
        },
      ),
    ])
  },
})
