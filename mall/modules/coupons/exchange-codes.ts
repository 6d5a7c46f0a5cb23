import type { Offer, Vouchers } from '../../catalogue/vouchers'
import { refuse } from '../../core/mall'

export interface ExchangeCode {
  code: string
  offer: Offer
  /** The voucher is good for one of the offer's goods, which the user chooses. */
  oneGoods: boolean
}

/** Vouchers that cannot be claimed, only had for a code. */
export class ExchangeCodes {
  readonly all: ExchangeCode[] = []

  constructor(private vouchers: Vouchers) {}

  ofOffer(offerId: number): ExchangeCode | undefined {
    return this.all.find(({ offer }) => offer.id === offerId)
  }

  /** Refuses a code that this user (0 for a guest) cannot exchange. */
  check(userId: number, typed: string): ExchangeCode {
    if (!typed) refuse('请输入兑换码', 'Please enter your code')
    const found =
      this.all.find(({ code }) => code === typed.toUpperCase()) ??
      refuse('兑换码不正确，请核对后重试', 'This code is not valid. Please check it')
    const { offer } = found
    if (this.vouchers.claimedBy(userId, offer.id) >= offer.userLimit)
      refuse('您已使用过该兑换码', 'You have already used this code')
    if (!this.vouchers.isOpen(offer)) refuse('兑换码已失效', 'This code has expired')
    return found
  }

  exchange(userId: number, typed: string, articleId: number): void {
    const { offer, oneGoods } = this.check(userId, typed)
    if (oneGoods && !offer.articleIds.includes(articleId))
      refuse('请选择一件适用商品', 'Please choose one of the eligible goods')
    offer.quantity -= 1
    this.vouchers.give(userId, oneGoods ? { ...offer, articleIds: [articleId] } : offer)
  }
}
