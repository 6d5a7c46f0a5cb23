import type { Context } from '../../context'
import { paged, picture } from '../../core/wire'
import { bannerPicture, goodsPicture } from '../../media/pictures'
import { articles } from './sample-articles'

export function siteRoutes({ mall, web, catalogue }: Context): void {
  mall.on('app.diy_page/page/help_list', (call) => {
    const { cate } = call.record('params')
    const page = paged(
      articles.filter((article) => article.cate === cate),
      call.page(),
    )
    const row = ({ id, title, thing }: (typeof articles)[number], i: number) => ({
      id,
      title: call.say(title),
      image: picture(
        call,
        i
          ? goodsPicture(thing, { ground: id % 6 })
          : bannerPicture({ title: '', things: [thing], height: 320 }),
      ),
    })
    return { data: { ...page, data: page.data.map(row) } }
  })

  mall.on('app.index/index/notice_list', (call) => {
    const page = paged(
      articles.filter((article) => article.cate === 'notice'),
      call.page(),
    )
    return {
      notice_list: { ...page, data: page.data.map(({ id, title }) => ({ id, name: call.say(title) })) },
    }
  })

  mall.on('app.system/system/get_custom_service', (call) => {
    const seller = catalogue.seller(call.number('seller_id'))
    return {
      custom_service: {
        phone: seller?.phone ?? '',
        email: 'help@orbelle.example',
        qq: '',
        wechat: 'orbelle-help',
      },
      ...(seller?.chat ? { third_custom_service: { url: `${call.origin}/play/service/${seller.id}` } } : {}),
    }
  })

  web.get('/play/service/:id', (c) => {
    const name = catalogue.seller(Number(c.req.param('id')))?.name
    if (!name) return c.text('No such shop', 404)
    return c.html(
      `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${name.zh}</title>
<body style="font:16px/1.6 sans-serif;margin:24px"><h1 style="font-size:20px">${name.zh} · ${name.en}</h1><p>您好，请问有什么可以帮您？<br>Hello, how can we help?</p>`,
    )
  })
}
