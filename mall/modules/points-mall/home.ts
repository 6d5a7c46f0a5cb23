import { type BannerSet, slide, tile } from '../../composed/banners'
import { w } from '../../core/mall'

const GOODS = '/pages-account/pages/score_mall/goods/goods_detail'
const ACCOUNT = '/score/pages/score_account'
const exchange = w('去兑换', 'Exchange')

/** The banners and topics of the points mall's home. */
export const homePromotions: BannerSet = {
  banners: [
    slide(`${GOODS}?id=801`, ['🍪', '🥛'], 'orange', {
      title: w('积分换好物', 'Treats for points'),
      text: w('黄油曲奇 · 180 积分起', 'Butter cookies from 180 points'),
      button: exchange,
    }),
    slide(`${ACCOUNT}/score_draw/score_draw`, ['🎁', '🎉'], 'violet', {
      title: w('幸运大转盘', 'Spin the wheel'),
      text: w('20 积分一次 · 赢蓝牙耳机', 'Win headphones for 20 points'),
      button: w('去抽奖', 'Try your luck'),
    }),
    slide(`${GOODS}?id=821`, ['🎒', '⛺'], 'green', {
      title: w('周末去徒步', 'Off for a hike'),
      text: w('折叠背包 · 积分全额兑', 'A backpack for points alone'),
      button: exchange,
    }),
  ],
  topics: [
    {
      name: w('', ''),
      ratio: 0.44,
      pictures: [
        tile(
          `${ACCOUNT}/score_draw/score_draw`,
          '🎡',
          'red',
          w('积分抽奖', 'Lucky draw'),
          w('每天 20 次', '20 spins a day'),
        ),
        tile(
          `${ACCOUNT}/score_recharge/score_recharge`,
          '🪙',
          'blue',
          w('积分充值', 'Recharge'),
          w('即时到账', 'Yours at once'),
        ),
      ],
    },
  ],
}
