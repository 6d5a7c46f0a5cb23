import { html } from 'hono/html'
import { streetAddress } from '@/records/addresses'
import type { PrizeAddress, PrizeRecord, PrizeType } from '@/records/score-account'
import type { Context } from '../../context'
import { type Call, refuse, w, type Words } from '../../core/mall'
import { button, type OfficeSection } from '../../core/office'
import { paged, picture, timeText } from '../../core/wire'
import { iconPicture } from '../../media/pictures'
import { type Address, addressText, consigneeRecord } from '../../people/addresses'
import { type Draw, DRAW_PRICE, type Prize, type Sector, sectors } from './draw'

const SHOWN = 10

const buttons: Record<PrizeType, Words> = {
  score: w('查看积分', 'View my points'),
  voucher: w('立即查看', 'View my coupons'),
  goods: w('填写收货地址', 'Add address'),
  thanks: w('', ''),
}

const sectorRecord = (call: Call, { name, thing }: Sector) => ({
  name: call.say(name),
  img: picture(call, iconPicture(thing)),
})

export function drawRoutes({ mall, ledger, addresses, catalogue }: Context, draw: Draw): void {
  function own<F extends string>(call: Call<F>, field: NoInfer<F>): Prize {
    const [userId, prize] = [call.user, draw.prizes.get(call.number(field))]
    return prize?.userId === userId ? prize : refuse('奖品不存在', 'This prize does not exist')
  }

  function addressRecord(call: Call, given: Address): PrizeAddress {
    const record = consigneeRecord(addresses, given, call, false)
    const { consignee, mobile, country, province, city, region } = record
    return { consignee, mobile, country, province, city, region, address: streetAddress(record) }
  }

  function prizeRecord(call: Call, { id, sector, at, address, parcel }: Prize): PrizeRecord {
    const seller = sector.voucher && catalogue.seller(sector.voucher.sellerId)
    return {
      id,
      ...sectorRecord(call, sector),
      awards: { type: sector.type },
      seller_name: seller ? call.say(seller.name) : '',
      created_at: timeText(at),
      consignee: address ? 1 : 0,
      consignee_arr: address && addressRecord(call, address),
      delivery_status: parcel ? 1 : 0,
      is_confirm: parcel?.receivedAt ? 1 : 0,
      express: parcel ? call.say(parcel.courier) : '',
      order_sn: parcel?.number ?? '',
    }
  }

  mall.on('app.score_draw/score_draw/turntable', (call) => ({
    list: sectors.map((sector) => sectorRecord(call, sector)),
    score: ledger.amount(call.user, 'points'),
    expendScore: DRAW_PRICE,
  }))

  mall.on('app.score_draw/score_draw/draw_verify', (call) => {
    draw.verify(call.user)
    return {}
  })

  mall.on('app.score_draw/score_draw/make_prize', (call) => {
    const prize = draw.spin(call.user)
    const { sector } = prize
    return {
      prize: prizeRecord(call, prize),
      data: {
        ...sectorRecord(call, sector),
        type: sector.type,
        btn1: call.say(buttons[sector.type]),
        turntable_index: sectors.indexOf(sector),
      },
      score: ledger.amount(call.user, 'points'),
    }
  })

  mall.on('app.score_draw/score_draw/prize_info', (call) => ({
    data: prizeRecord(call, own(call, 'prize_id')),
  }))

  mall.on('app.score_draw/score_draw/prize_list', (call) => {
    const page = paged(draw.prizesOf(call.user), call.page())
    return { data: { ...page, data: page.data.map((prize) => prizeRecord(call, prize)) } }
  })

  mall.on('app.score_draw/score_draw/prize_consignee', (call) => {
    const prize = own(call, 'prize_id')
    if (prize.sector.type !== 'goods') refuse('该奖品无需收货地址', 'This prize needs no address')
    if (prize.address) refuse('收货地址已选定，无法修改', 'This prize has its address already')
    const address =
      addresses.get(call.user, Number(call.record('user_consignee').id)) ??
      refuse('地址不存在', 'This address does not exist')
    prize.address = { ...address }
    return {}
  })

  mall.on('app.score_draw/score_draw/confirm_receipt', (call) => {
    const { parcel } = own(call, 'id')
    if (!parcel) refuse('奖品尚未发货', 'This prize has not been shipped yet')
    if (parcel.receivedAt) refuse('已确认收货', 'You have confirmed this already')
    parcel.receivedAt = mall.now()
    return {}
  })
}

export function drawSection({ users }: Context, draw: Draw): OfficeSection {
  function state({ address, parcel }: Prize): string {
    if (parcel) return parcel.receivedAt ? 'Received' : 'Shipped'
    return address ? 'To ship' : 'No address yet'
  }
  function row(prize: Prize) {
    const { id, userId, sector, address, parcel } = prize
    return html`<div class="row" id="${id}">
      <div>
        <b>${state(prize)}</b> ${sector.name.en} for ${users.get(userId).name}<br />
        <small>${address && `${address.name} · ${addressText(address)}`}</small>
      </div>
      ${address && !parcel ? button('ship-prize', 'Ship', { id }) : ''}
    </div>`
  }
  const fix = (sector: Sector, index: number) =>
    button('fix-draw', sector.name.en, { index, id: 'Lucky draw' }, sector === draw.next ? 'main' : 'quiet')
  const goods = () => [...draw.prizes.values()].filter(({ sector }) => sector.type === 'goods')
  return {
    title: 'Lucky draw',
    render: () =>
      html`<p>The next draw wins: ${draw.next?.name.en ?? 'what chance gives'}</p>
        ${sectors.map(fix)} ${goods().slice(-SHOWN).reverse().map(row)}`,
    actions: {
      'fix-draw': (form) => void (draw.next = sectors[Number(form.index)]),
      'ship-prize': (form) => draw.ship(Number(form.id)),
    },
  }
}
