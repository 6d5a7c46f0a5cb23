import { html } from 'hono/html'
import { cardLook } from '../../composed/user-centre'
import { defineModule } from '../../context'
import { button } from '../../core/office'
import { DAY } from '../../core/time'
import { dayText } from '../../core/wire'
import { scene } from '../../media/motifs'
import { LIN } from '../../people/seed'
import { cards } from './cards'
import { membershipRoutes, type Purchase, PURCHASE_PAGE, RECORDS_PAGE } from './routes'

/** Paid membership. */
export default defineModule({
  install(context) {
    const { links, settings, pictures, office, users } = context
    const purchases = new Map<number, Purchase>()
    membershipRoutes(context, purchases)
    office.add({
      title: 'Membership',
      render: () =>
        users.isVip(LIN)
          ? html`<p>${users.get(LIN).name} is a member until ${dayText(users.get(LIN).vipUntil)}.</p>
              ${button('end_membership', 'Let it run out', { id: 'Membership' })}`
          : html`<p>${users.get(LIN).name} is not a member.</p>`,
      actions: { end_membership: () => void (users.get(LIN).vipUntil = 0) },
    })
    settings.texts.VIP_TITLE = { zh: '会员价', en: 'Member price' }
    pictures.add({
      'vip/vip_bg.png': scene('dark', 750, 400),
    })
    links.moreOrders.add(80, ['vip-crown-line', '会员订单', 'Member orders', RECORDS_PAGE])
    links.cards.add(10, (write) => [
      write.widget(
        'userVipBar',
        {
          infolist: [
            {
              tip: write.say('Orbelle 会员', 'Orbelle Member'),
              link: write.link(PURCHASE_PAGE),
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
    return purchases
  },

  seed({ mall }, purchases) {
    for (const [card, daysAgo] of [
      [cards[2]!, 195],
      [cards[0]!, 20],
    ] as const) {
      const id = mall.nextId()
      purchases.set(id, { id, userId: LIN, card, paidAt: mall.now() - daysAgo * DAY, noticeId: 0 })
    }
  },
})
