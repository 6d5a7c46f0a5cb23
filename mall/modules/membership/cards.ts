import { w, type Words } from '../../core/mall'

export interface Card {
  id: number
  name: Words
  days: number
  /** In cents. */
  price: number
  /** What it saves against paying by the month. */
  discount: number
}

export const cards: Card[] = [
  { id: 1, name: w('月卡', 'Monthly'), days: 30, price: 1_500, discount: 0 },
  { id: 2, name: w('季卡', 'Quarterly'), days: 90, price: 3_900, discount: 600 },
  { id: 3, name: w('年卡', 'Yearly'), days: 365, price: 12_800, discount: 5_200 },
]

export const instructions = ({ name, days }: Card): Words =>
  w(
    `<h3>${name.zh}权益</h3><p>标有“会员价”的商品，付款成功后立即按会员价结算，可与优惠券、红包和积分同时使用。</p>
<h3>有效期</h3><p>自付款之日起 ${days} 天。已是会员的，在原到期日上顺延。到期后不会自动续费。</p>
<h3>其他说明</h3><p>会员仅限本人帐号使用，不可转让。拼团、秒杀等活动商品按活动价结算。</p>`,
    `<h3>${name.en} membership</h3><p>As soon as you have paid, you get the member price on all goods that show one. Coupons, red packets and points apply on top.</p>
<h3>How long it lasts</h3><p>${days} days from the day you pay. If you are a member already, they are added to your end date. It does not renew by itself.</p>
<h3>Good to know</h3><p>A membership belongs to one account and cannot be passed on. Group buys and timed sales keep their own prices.</p>`,
  )
