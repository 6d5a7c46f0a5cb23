/*
 * Keeps and shows what a user holds at single sellers. Each balance is a ledger account named by
 * `atSeller`, and `held` reads it for the purse, the total and the lists alike. The purse lets
 * payments draw on that same account. Both list routes sort their sellers first, by balance or by
 * distance, and then build the page through `sellerPage`.
 */
import type { SellerBalanceRow } from '@/records/wallet'
import type { Catalogue, Seller } from '../../catalogue/catalogue'
import type { Context } from '../../context'
import { type Call, refuse, w } from '../../core/mall'
import { yuan } from '../../core/money'
import { paged, picture } from '../../core/wire'
import { markPicture } from '../../media/pictures'
import { atSeller } from '../../people/ledger'
import { distance } from '../../places/places'
import { logPage } from './accounts'

const ROUTES = 'app.user_seller_balance/user_seller_balance'

/** A seller at which one can hold a balance: any but the mall itself. */
export function knownSeller(catalogue: Catalogue, id: number): Seller {
  // Id 0 is the mall itself and is not looked up; it ends in the same refusal as an unknown id.
  return (id ? catalogue.seller(id) : undefined) ?? refuse('店铺不存在', 'This shop does not exist')
}

export function sellerBalanceRoutes({ mall, ledger, catalogue, stores, payments }: Context): void {
  const held = (userId: number, sellerId: number) => ledger.amount(userId, atSeller(sellerId))
  const sellers = () => [...catalogue.sellers.values()].filter((seller) => seller.id)

  payments.purses.set('sellerBalance', {
    name: w('商户余额', 'Balance at this seller'),
    icon: markPicture('store-2-fill', '#fc8b01'),
    amount: held,
    // The amount comes in positive and is booked as a negative row.
    take: (userId, sellerId, amount, words) => void ledger.add(userId, atSeller(sellerId), -amount, words),
  })

  /** Metres to the seller's nearest store; sellers without one count as far away. */
  function away(call: Call<'lat' | 'lng'>, seller: Seller): number {
    const here = { lat: call.number('lat'), lng: call.number('lng') }
    // The finite fallback matters for sorting: two sellers without stores differ by 0, whereas
    // Infinity minus Infinity would be NaN.
    return Math.min(Number.MAX_SAFE_INTEGER, ...stores.of(seller.id).map((store) => distance(here, store)))
  }

  function sellerPage(call: Call, found: Seller[]) {
    const rows = found.map((seller): SellerBalanceRow => ({
      seller_id: seller.id,
      name: call.say(seller.name),
      logo: picture(call, seller.logo),
      credit_level_name: call.say(w('五星店铺', 'Five stars')),
      balance: yuan(held(call.user, seller.id)),
    }))
    return { seller: paged(rows, call.page()) }
  }

  mall.on(`${ROUTES}/total_balance`, ({ user }) => ({
    balance: yuan(sellers().reduce((sum, seller) => sum + held(user, seller.id), 0)),
  }))

  // Only the first page says which order was tapped, and the later ones must continue it.
  const byDistance = new Map<number, boolean>()

  mall.on(`${ROUTES}/user_seller_list`, (call) => {
    if (call.page() === 1) byDistance.set(call.user, call.text('nowClick') === 'distanceOrderBy')
    // Undefined when no first page was asked for before; the list is then ordered by balance.
    const near = byDistance.get(call.user)
    const value = (seller: Seller) => (near ? away(call, seller) : held(call.user, seller.id))
    // Anything but 'asc' sorts downwards, a missing value included.
    const direction = call.text(near ? 'distanceOrderBy' : 'balanceOrderBy') === 'asc' ? 1 : -1
    // Having ledger rows is what counts, so a seller whose balance was spent down to zero stays in
    // the list.
    const own = sellers().filter((seller) => ledger.rowsOf(call.user, atSeller(seller.id)).length)
    own.sort((a, b) => direction * (value(a) - value(b)))
    return sellerPage(call, own)
  })

  mall.on(`${ROUTES}/seller_list`, (call) => {
    const keyword = call.text('keyword').toLowerCase()
    // A seller is found by its own name or that of one of its stores, in either language. The line
    // break keeps the end of one name and the start of the other from forming a match. An empty
    // keyword matches every seller.
    const found = sellers().filter((seller) =>
      [seller, ...stores.of(seller.id)].some(({ name }) =>
        `${name.zh}\n${name.en}`.toLowerCase().includes(keyword),
      ),
    )
    found.sort((a, b) => away(call, a) - away(call, b))
    return sellerPage(call, found)
  })

  mall.on(`${ROUTES}/user_balance_in_seller`, (call) => {
    const { id, name, logo } = knownSeller(catalogue, call.number('seller_id'))
    const user_seller_balance = yuan(held(call.user, id))
    return { data: { user_seller_balance, logo: picture(call, logo), name: call.say(name) } }
  })

  mall.on(`${ROUTES}/user_seller_balance_detail`, (call) => {
    const rows = ledger.rowsOf(call.user, atSeller(call.number('seller_id')))
    // Amounts go out without their sign, so spending 6,380 cents reads 63.80.
    return { data: logPage(call, rows, (amount) => yuan(Math.abs(amount))) }
  })
}
