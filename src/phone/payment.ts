import type { Answer } from './answer'
import { play } from './played'
import { hasSampleServices } from './server'

export type PaymentProvider = 'alipay' | 'wxpay' | 'unionpay'

export interface Payment {
  /** The providers whose apps this phone can pay with. UnionPay is offered without, since it has a web page. */
  providers(): PaymentProvider[]
  /**
   * Hands an order to the provider's app. `orderInfo` goes as the server sent it; for UnionPay it is the
   * transaction number, and `missing` means that its app is not installed. Some providers never answer, so ask
   * the server as well.
   */
  request(provider: PaymentProvider, orderInfo: unknown): Promise<Answer<{ message: string }>>
}

export const payment: Payment = {
  providers: () => (hasSampleServices() ? ['alipay', 'wxpay'] : []),
  async request(provider, orderInfo) {
    const order = typeof orderInfo === 'string' ? orderInfo : JSON.stringify(orderInfo ?? '')
    const answer = await play('pay', { provider, order })
    return answer.ok ? { ok: true, message: String(answer.data ?? 'requestPayment:ok') } : answer
  },
}
