import { randomText } from '../core/mall'
import { facePicture } from '../media/pictures'
import type { Provider } from './users'

export interface Outsider {
  account: string
  name: string
  avatar: string
}

/** The one account that the visitor of the sample mall has at each outside provider. */
const known: Record<Provider, Outsider> = {
  weixin: { account: 'wx-5201', name: '山茶', avatar: facePicture('🌺') },
  alipay: { account: 'ali-8802', name: '山茶', avatar: facePicture('🌺') },
}

/** Simulates the sign-in providers: a ticket is valid once, at the provider that issued it. */
export class Outsiders {
  private tickets = new Map<string, Provider>()

  of(provider: Provider): Outsider {
    return known[provider]
  }

  ticket(provider: Provider): string {
    const ticket = randomText()
    this.tickets.set(ticket, provider)
    return ticket
  }

  redeem(provider: Provider, ticket: string): Outsider | undefined {
    const good = this.tickets.get(ticket) === provider
    this.tickets.delete(ticket)
    return good ? known[provider] : undefined
  }
}
