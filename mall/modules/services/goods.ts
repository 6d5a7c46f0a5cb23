/*
 * Describes the two kinds of bookable goods, single services and packages of them, and registers
 * their catalogue routes. Both kinds go through one loop for categories and search, while the
 * detail routes share a helper and differ in what they add under service_goods. The text and
 * package helpers are exported because orders and reservations show the same lines. What a service
 * gives comes from its terms, and what a package holds from packageContents.
 */
import type { PackageService } from '@/records/services'
import type { Article, Catalogue } from '../../catalogue/catalogue'
import { goodsCard, goodsDetail, leastPrice } from '../../catalogue/goods-records'
import { ids, searchGoods, sentSearch } from '../../catalogue/search'
import type { Context } from '../../context'
import { type Call, refuse, w } from '../../core/mall'
import { yuan } from '../../core/money'
import { paged, picture } from '../../core/wire'
import { categories, packageContents, termsOf } from './sample-goods'

/**
 * Each value is also the source of its goods in the catalogue, the module name of their orders and
 * the start of their route names, so the spelling has to agree in all of these.
 */
export type Kind = 'service' | 'service_package'

export const goodsPage = (kind: Kind) =>
  kind === 'service'
    ? '/service/pages/service_goods/service_goods/goods_detail'
    : '/service/pages/service_package_goods/service_package_goods/goods_detail'

/** The services of a package; none for other goods. */
export const servicesIn = (catalogue: Catalogue, article: Article): Article[] =>
  (packageContents[article.id] ?? []).flatMap((id) => catalogue.article(id) ?? [])

export const packageService = (call: Call, service: Article): PackageService => ({
  goods_id: service.id,
  image: picture(call, service.image),
  name: call.say(service.name),
  price: `¥${yuan(leastPrice(service))}`,
})

/** The short lines that tell what a service or a package gives. */
export function serviceInfo(call: Call, article: Article): string[] {
  // A package is recognised by its entry in packageContents; any other article gives undefined
  // here and is described by its terms instead.
  const count = packageContents[article.id]?.length
  if (count) return [call.say(w(`含 ${count} 项服务，可分开预约`, `${count} services, booked one by one`))]
  // For 1608 this gives 30 minutes and 2 visits. For 1603 uses is 0, so the second line reads "Any
  // number of visits in 30 days".
  const { minutes, uses, days } = termsOf(article.id)
  return [
    w(`服务时长：${minutes} 分钟`, `${minutes} minutes a visit`),
    uses
      ? w(`服务次数：${uses} 次`, uses === 1 ? 'One visit' : `${uses} visits`)
      : w(`${days} 天内不限次数`, `Any number of visits in ${days} days`),
  ].map((line) => call.say(line))
}

export function goodsRoutes({ mall, catalogue, vouchers }: Context): void {
  for (const kind of ['service', 'service_package'] as const) {
    catalogue.addSource(kind, { page: goodsPage(kind) })

    mall.on(`app.${kind}_goods/goods/sub_category_list`, (call) => {
      // The ids may repeat, one for each article. That does no harm, as they only filter the
      // categories map, which also sets the order of the rows.
      const used = searchGoods(catalogue, { sources: [kind] }).map(({ categoryId }) => categoryId)
      return {
        data: [...categories]
          .filter(([id]) => used.includes(id))
          .map(([id, name]) => ({ id, name: call.say(name) })),
      }
    })

    mall.on(`app.${kind}_goods/goods/search_goods`, (call) => {
      // The module's own filters stand after the spread, so they win over fields of the same name
      // from sentSearch.
      const found = searchGoods(catalogue, {
        ...sentSearch(call, [kind]),
        categoryIds: ids(call, 'sub_cate_id'),
        ignoreId: call.number('ignore_id'),
      })
      const page = paged(found, call.page())
      return { data: { ...page, data: page.data.map((article) => goodsCard(call, catalogue, article)) } }
    })
  }

  function detail<Included>(call: Call<'id'>, kind: Kind, included: (article: Article) => Included) {
    const article = catalogue.article(call.number('id'))
    // The check covers an unknown id and also goods of another source, so the id of a package is
    // refused on the service route.
    if (article?.source !== kind) refuse('服务不存在或已下架', 'This service is no longer offered')
    const { goods_short, data } = goodsDetail(call, catalogue, vouchers, article)
    // The spec of the first SKU replaces the one in data because it follows the spread; an article
    // without SKUs would fail here.
    return {
      goods_short,
      data: { ...data, spec: article.skus[0]!.spec, support_vip_price: 1 as const },
      service_goods: included(article),
    }
  }

  mall.on('app.service_goods/goods/goods_info', (call) =>
    detail(call, 'service', (article) => ({ service_info: serviceInfo(call, article) })),
  )

  mall.on('app.service_package_goods/goods/goods_info', (call) =>
    detail(call, 'service_package', (article) =>
      servicesIn(catalogue, article).map((service) => packageService(call, service)),
    ),
  )
}
