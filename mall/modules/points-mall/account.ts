import type { Context } from '../../context'
import { HOUR } from '../../core/time'
import { LIN } from '../../people/seed'
import { accountPictures } from './account-pictures'
import { Draw, sectors } from './draw'
import { drawRoutes, drawSection } from './draw-routes'
import { coins, rechargeRoutes, Recharges } from './recharges'
import { transferOffice, transferRoutes, Transfers } from './transfers'
import { walletApp } from './wallet-app'

/** What users do with their points besides buying goods: send them to stores, buy more, and draw prizes. */
export function installAccount(context: Context) {
  const [transfers, recharges, draw] = [new Transfers(context), new Recharges(context), new Draw(context)]
  context.pictures.add(accountPictures)
  transferRoutes(context, transfers)
  transferOffice(context, transfers)
  rechargeRoutes(context, recharges)
  walletApp(context, recharges)
  drawRoutes(context, draw)
  context.office.add(drawSection(context, draw))
  return { transfers, recharges, draw }
}

/** She has spent exactly the points that she bought and won. */
export function seedAccount(
  { mall, stores, addresses }: Context,
  { transfers, recharges, draw }: ReturnType<typeof installAccount>,
): void {
  const ago = (days: number) => Math.round(mall.now() - days * 24 * HOUR)

  recharges.pay(recharges.open(LIN, 300, coins[0]!, ago(30.2)), ago(30.2) + 48_000)
  recharges.close(recharges.open(LIN, 1000, coins[1]!, ago(11.4)))

  transfers.send(LIN, stores.all.get(507)!, 50, ago(28.1))
  transfers.send(LIN, stores.all.get(501)!, 140, ago(22.3))
  transfers.send(LIN, stores.all.get(503)!, 80, ago(16.9))

  draw.win(LIN, sectors[3]!, ago(19.21))
  draw.win(LIN, sectors[5]!, ago(19.2))
  const [received, shipped] = [draw.win(LIN, sectors[4]!, ago(14.1)), draw.win(LIN, sectors[0]!, ago(10.3))]
  for (const prize of [received, shipped]) {
    prize.address = { ...addresses.of(LIN)[0]! }
    draw.ship(prize.id)
  }
  received.parcel!.receivedAt = ago(11)
}
