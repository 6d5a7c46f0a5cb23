/*
 * Answers the app's requests about takeout stores: channel and store lists, a store's details and
 * reviews, favourites, share points and vouchers. The handlers read kitchens and offers afresh on
 * each call and share a few builders, so a store's card and its facts look the same wherever they
 * are used. Collecting a store, sharing and claiming a voucher change state; the other handlers
 * only read.
 */
import type { TakeoutStore } from '@/records/takeout'
import type { PagePath } from '@/runtime/url'
import { comment } from '../../catalogue/goods-routes'
import type { Offer } from '../../catalogue/vouchers'
import { limited } from '../../composed/lists'
import type { Context } from '../../context'
import { type Call, refuse, w } from '../../core/mall'
import { yuan } from '../../core/money'
import { dayText, distanceText, flag, paged, picture } from '../../core/wire'
import { iconPicture, storePicture } from '../../media/pictures'
import { type Kitchen, type Kitchens, metresAway } from './kitchens'
import { isNamed } from './menu-routes'
import { channels } from './sample-kitchens'

const SHARE_POINTS = 5

/**
 * An offer tied to certain dishes goes by its own name, as a bare spending rule would hide that
 * limit. Others show the rule in whole yuan terms: a limit of 3000 and an amount of 500 read
 * "Reach 30, save 5".
 */
const tip = ({ name, limit, amount, articleIds }: Offer) =>
  articleIds.length
    ? name
    : w(`满${limit / 100}减${amount / 100}`, `Reach ${limit / 100}, save ${amount / 100}`)
/**
 * Each kitchen is a sub-category of its own. Channel 3 and kitchen 41 give 341, which stays unique
 * as long as kitchen ids are below 100.
 */
const subCategoryId = (kitchen: Kitchen) => kitchen.channelId * 100 + kitchen.id

function distanceTo(call: Call, kitchen: Kitchen): string {
  const metres = metresAway(call, kitchen)
  return metres === undefined ? '' : distanceText(metres)
}

/** The lists of stores, and what a store tells about itself. */
export function storeRoutes({ mall, catalogue, ledger, vouchers }: Context, kitchens: Kitchens): void {
  // A function rather than a stored list, so kitchens added after the routes are registered appear
  // too.
  const all = () => [...kitchens.all.values()]
  const offersOf = (kitchen: Kitchen) =>
    [...vouchers.offers.values()].filter((offer) => offer.sellerId === kitchen.id && vouchers.isOpen(offer))
  const channelRows = (call: Call) =>
    channels.map(([id, thing, name]) => ({
      id,
      name: call.say(name),
      image: picture(call, iconPicture(thing)),
    }))

  // Leaves out name and image because the two lists that use the card send these under different
  // fields. A score of 0 is sent as an empty string, so an unrated store doesn't seem to be rated
  // zero.
  function card(call: Call, kitchen: Kitchen): Omit<TakeoutStore, 'name' | 'image'> {
    return {
      seller_id: kitchen.id,
      store_id: kitchen.storeId,
      cover: picture(call, storePicture(kitchen.thing, kitchen.tone)),
      comment_score: kitchen.score || '',
      thirty_sales: kitchen.sold,
      distance: distanceTo(call, kitchen),
      initial_delivery_price: yuan(kitchen.minimum),
      free_freight: flag(!kitchen.freight),
      is_quality_safe: flag(kitchen.safe),
      voucher: offersOf(kitchen).map((offer) => ({ reduce_limit_txt: call.say(tip(offer)) })),
    }
  }

  const facts = (call: Call, kitchen: Kitchen) => ({
    store_name: call.say(kitchen.name),
    logo: picture(call, kitchen.logo),
    comment_star: kitchen.score,
    thirty_sales: kitchen.sold,
    address: call.say(kitchen.street),
    tel: kitchen.phone,
    open_time_begin: `${kitchen.opens}:00`,
    open_time_end: `${kitchen.closes}:00`,
  })

  mall.on('app.to_diy_page/diy_page/takeout_category', (call) => ({
    url: '/takeout/pages/to_seller/store_list/store_list' satisfies PagePath,
    list: channelRows(call),
  }))

  mall.on('app.to_diy_page/diy_page/store_list', (call) => {
    // The `total` sent below is the number of the last page, not a count of stores.
    const page = paged(limited(call, all()), call.page())
    return {
      store_list: page.data.map((kitchen) => {
        const row = card(call, kitchen)
        return { ...row, name: call.say(kitchen.name), image: row.cover!, category_name: '', area_name: '' }
      }),
      data: { current_page: page.current_page, total: page.last_page },
    }
  })

  mall.on('app.to_cate/to_cate/sub_cates', (call) => {
    const tops = channelRows(call).map((row) => ({ ...row, level: 1 }))
    const top = tops.find(({ id }) => id === call.number('id'))
    // Without a known channel id the answer is the channels themselves. With one, it is that
    // channel's kitchens, headed by the channel renamed "All", which keeps its own id and level 1.
    if (!top) return { data: tops }
    const subs = all()
      .filter((kitchen) => kitchen.channelId === top.id)
      .map((kitchen) => ({
        id: subCategoryId(kitchen),
        name: call.say(kitchen.kind),
        image: picture(call, iconPicture(kitchen.thing)),
        level: 2,
      }))
    return { data: [{ ...top, name: call.say(w('全部', 'All')) }, ...subs] }
  })

  mall.on('app.to_seller/to_seller/seller_list', (call) => {
    const filter = call.list('filter')
    // Channels may come as a list, a single id or both. An empty, zero or non-numeric value is
    // dropped, and if nothing is left the channel doesn't limit the search.
    const wanted = [...call.list('business_category'), call.text('cate_id')].map(Number).filter(Boolean)
    const sub = call.number('sub_category_id')
    const words = call.text('keywords')
    // All conditions must hold together. The keywords may match the store's name or that of one of
    // its dishes, so a search for a dish finds the stores that sell it.
    const found = all().filter(
      (kitchen) =>
        (!wanted.length || wanted.includes(kitchen.channelId)) &&
        (!sub || sub === subCategoryId(kitchen)) &&
        (!filter.includes('freight_free') || !kitchen.freight) &&
        (!filter.includes('quality_alliance') || kitchen.safe) &&
        [kitchen, ...kitchens.dishes(kitchen)].some(({ name }) => isNamed(name, words)),
    )
    const order = call.number('orderBy')
    // Lower ranks come first. By default, an open store with 4.5 ranks at -4.5 and a closed one
    // with 4.9 at 5.1: the 10 outweighs any score up to 5, so closed stores come last. An unknown
    // distance counts as 0.
    const rank = (kitchen: Kitchen) => {
      if (order === 1) return -kitchen.sold
      if (order === 2) return metresAway(call, kitchen) ?? 0
      return (kitchens.isClosed(kitchen) ? 10 : 0) - kitchen.score
    }
    found.sort((a, b) => rank(a) - rank(b))
    // Pinned stores count only in the default order. They are taken out of the paged rows and sent
    // apart with page 1, so no store is listed twice.
    const pinned = found.filter((kitchen) => kitchen.pinned && !order)
    const page = paged(
      found.filter((kitchen) => !pinned.includes(kitchen)),
      call.page(),
    )
    const row = (kitchen: Kitchen) => ({
      ...card(call, kitchen),
      store_name: call.say(kitchen.name),
      logo: picture(call, kitchen.logo),
      delivery_type: 0,
      vocher_count: offersOf(kitchen).length,
    })
    return { pt_data: call.page() === 1 ? pinned.map(row) : [], data: { ...page, data: page.data.map(row) } }
  })

  mall.on('app.to_seller/to_seller/seller_info', (call) => {
    // Below, `closed` and `is_open` are not opposites: the first comes from isClosed, the second
    // tells whether the kitchen delivers at all.
    const kitchen = kitchens.named(call)
    return {
      data: {
        ...facts(call, kitchen),
        store_id: kitchen.storeId,
        seller_name: call.say(kitchen.name),
        credit_level_name: '',
        category: call.say(kitchen.kind),
        collected: flag(call.userId && catalogue.favouriteSellersOf(call.userId).has(kitchen.id)),
        comment_score: kitchen.score,
        is_quality_alliance: flag(kitchen.safe),
        distance_format: distanceTo(call, kitchen),
        store_lat: kitchen.lat,
        store_lng: kitchen.lng,
        closed: flag(kitchens.isClosed(kitchen)),
        is_open: flag(kitchen.delivers),
        initial_delivery_price: yuan(kitchen.minimum),
        voucher_count: offersOf(kitchen).length,
      },
    }
  })

  mall.on('app.to_seller/to_seller/store_info', (call) => {
    const kitchen = kitchens.named(call)
    const km = kitchen.radius / 1000
    const introduce = w(
      `${kitchen.name.zh}，主营${kitchen.kind.zh}。接单后现做现装，配送周边 ${km} 公里。`,
      `${kitchen.name.en} packs every order fresh and delivers within ${km} km.`,
    )
    return {
      data: {
        ...facts(call, kitchen),
        is_quality_safe: flag(kitchen.safe),
        introduce: kitchen.score ? call.say(introduce) : '',
        distance: distanceTo(call, kitchen),
        channel: call.say(kitchen.kind),
      },
    }
  })

  mall.on('app.to_seller/to_seller/seller_comment', (call) => {
    const kitchen = kitchens.named(call)
    // Type 1 keeps only reviews with pictures. The filter makes a new array, so sorting it leaves
    // the kitchen's own list in its order.
    const rows = kitchen.reviews
      .filter((review) => call.number('type') !== 1 || review.pictures.length)
      .sort((a, b) => b.at - a.at)
    const page = paged(rows, call.page())
    return { data: { ...page, data: page.data.map((review) => comment(call, review, kitchen.name)) } }
  })

  mall.on('app.to_seller/to_seller/seller_collect', (call) => {
    // The set is changed in place and not written back, so this relies on getting the stored set
    // itself. Collecting a store twice has no further effect.
    const known = catalogue.favouriteSellersOf(call.user)
    const { id } = kitchens.named(call)
    if (call.number('cancel')) known.delete(id)
    else known.add(id)
    return {}
  })

  /** The day on which each user last earned points by sharing. */
  const rewarded = new Map<number, string>()
  mall.on('app.user/account_manage/share_get_score', (call) => {
    const today = dayText(mall.now())
    // Points are given once per calendar day of the mall's clock. The refusal has to end the call,
    // since the lines after it add the points without another check.
    if (rewarded.get(call.user) === today)
      refuse('今天已领过分享积分', 'You have had today’s points for sharing')
    ledger.add(call.user, 'points', SHARE_POINTS, w('分享奖励', 'Reward for sharing'))
    rewarded.set(call.user, today)
    return { data: SHARE_POINTS }
  })

  mall.on('app.to_seller/voucher/voucher_list', (call) => ({
    data: offersOf(kitchens.named(call)).map((offer) => ({
      id: offer.id,
      name: call.say(offer.name),
      reduce_amount: yuan(offer.amount),
      reduce_limit: call.say(w(`满¥${offer.limit / 100}可用`, `Reach ¥${offer.limit / 100}`)),
      begin_time: offer.begins ? dayText(offer.begins) : '',
      end_time: offer.ends ? dayText(offer.ends) : '',
      user_limit: offer.userLimit,
      user_has: vouchers.claimedBy(call.userId, offer.id),
      tip: call.say(tip(offer)),
    })),
  }))

  mall.on('app.to_seller/voucher/voucher_get', (call) => {
    const [userId, id] = [call.user, call.number('voucher_id')]
    // Only takeout offers can be claimed here. The id of another kind of offer gets the same
    // answer as an unknown one.
    if (!vouchers.offers.get(id)?.takeout) refuse('优惠券不存在', 'This coupon does not exist')
    vouchers.claim(userId, id)
    call.tell('领取成功', 'It is yours')
    return {}
  })
}
