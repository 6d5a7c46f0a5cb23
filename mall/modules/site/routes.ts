/*
 * Answers the app's requests for articles and for customer service. The article routes pick rows
 * by category when they are registered or per call, cut them to a page, and only then translate
 * and shape each row. Detail routes look an id up in their own category's rows alone. The service
 * routes point to the web pages under `/play` for chat and download, and record a request to close
 * an account.
 */
import type { Context } from '../../context'
import { type Call, refuse, type Words } from '../../core/mall'
import { dayText, paged, picture } from '../../core/wire'
import { bannerPicture, goodsPicture } from '../../media/pictures'
import { qrPicture } from '../../people/invites'
import { areaName, cityIn } from '../../places/cities'
import { type Article, articles, helpCategories } from './sample-articles'

const DAY_MS = 24 * 3_600_000

/**
 * Keeps the order of `articles`. An unknown or undefined category matches nothing and gives an
 * empty list, not an error.
 */
const inCategory = (...cates: unknown[]) => articles.filter(({ cate }) => cates.includes(cate))

function say(call: Call, words: Words): string {
  // Drops a final 市, so that "{city}主城区" with 杭州市 reads 杭州主城区.
  const city = call.say(areaName(cityIn(call))).replace(/市$/, '')
  return call.say(words).replaceAll('{city}', city)
}

/**
 * The index given to `toRow` counts within the page and starts at 0 again on the next one.
 */
function pageOf<T>(call: Call, rows: Article[], toRow: (article: Article, i: number) => T) {
  const page = paged(rows, call.page())
  return { ...page, data: page.data.map(toRow) }
}

/**
 * An id from another category is refused too: 611 exists, but asking for it as a notice fails.
 */
function requested(call: Call<'id'>, rows: Article[]): Article {
  const article = rows.find(({ id }) => id === call.number('id'))
  return article ?? refuse('文章不存在或已删除', 'This article does not exist any more')
}

function content(call: Call, { thing, text, cate }: Article): string {
  if (cate === 'question') return say(call, text)
  const banner = picture(call, bannerPicture({ title: '', things: [thing], tone: 'orange', height: 320 }))
  return `<img src="${banner}" width="750" height="320" alt="">${say(call, text)}`
}

export function articleRoutes({ mall }: Context): void {
  // Fixed once, so notice dates do not drift while the mall runs. With steps of 4 days plus 1, the
  // three notices date from 1, 5 and 9 days before. The index is taken from the whole list, so
  // paging does not change a date.
  const opened = mall.now()
  const notices = inCategory('notice')
  const questions = inCategory('question')
  const help = inCategory(...helpCategories.map(({ cate }) => cate))

  const heading = (call: Call, { id, title }: Article) => ({ id, title: say(call, title) })
  const whole = (call: Call, article: Article) => ({
    ...heading(call, article),
    mobile_content: content(call, article),
  })
  const notice = (call: Call, article: Article) => ({
    id: article.id,
    name: say(call, article.title),
    create_time: `${dayText(opened - (notices.indexOf(article) * 4 + 1) * DAY_MS)} 10:00:00`,
  })

  // The first row of each page gets a banner, the rest goods pictures.
  mall.on('app.diy_page/page/help_list', (call) => ({
    data: pageOf(call, inCategory(call.record('params').cate), (article, i) => ({
      ...heading(call, article),
      image: picture(
        call,
        i
          ? goodsPicture(article.thing, { ground: article.id % 6 })
          : bannerPicture({ title: '', things: [article.thing], height: 320 }),
      ),
    })),
  }))
  mall.on('app.system/system/help_cate', (call) => ({
    help_cate: helpCategories.map(({ id, name }) => ({ id, name: call.say(name) })),
  }))
  mall.on('app.system/system/help_list', (call) => {
    const category = helpCategories.find(({ id }) => id === call.number('cate_id'))
    return { help_list: pageOf(call, inCategory(category?.cate), (article) => heading(call, article)) }
  })
  mall.on('app.system/system/help_data', (call) => ({ help_data: whole(call, requested(call, help)) }))

  for (const route of ['app.index/index/notice_list', 'app.system/system/notice_list'] as const)
    mall.on(route, (call) => ({ notice_list: pageOf(call, notices, (article) => notice(call, article)) }))
  mall.on('app.system/system/notice_detail', (call) => {
    const article = requested(call, notices)
    return { notice_detail: { ...notice(call, article), mobile_content: content(call, article) } }
  })

  mall.on('app.system/system/common_question_list', (call) => ({
    question_list: pageOf(call, questions, (article) => heading(call, article)),
  }))
  mall.on('app.system/system/common_question_data', (call) => ({
    question_data: whole(call, requested(call, questions)),
  }))
}

export function serviceRoutes({ mall, catalogue, users }: Context): void {
  mall.on('app.system/system/get_custom_service', (call) => {
    const id = call.number('seller_id')
    // Id 0 stands for the mall itself. For an unknown seller the phone is empty and the chat link
    // is left out.
    const seller = id ? catalogue.seller(id) : { phone: '400-800-1234', chat: true }
    const url = `${call.origin}/play/service/${id}?lang=${call.locale}`
    return {
      custom_service: {
        phone: seller?.phone ?? '',
        email: 'help@orbelle.example',
        qq: '',
        wechat: 'orbelle-help',
      },
      ...(seller?.chat ? { third_custom_service: { url } } : {}),
    }
  })

  mall.on('app.user/account_manage/apply_cancel', (call) => {
    // The flag is the whole application: nothing here clears it, and a second request is refused
    // while it stands.
    const user = users.get(call.user)
    if (user.closing) refuse('您已提交过注销申请', 'You have applied already')
    user.closing = true
    return {}
  })

  mall.on('app.util/download/qrcodes', (call) => ({
    url: `${call.origin}/play/download?lang=${call.locale}`,
    qrcode: picture(call, qrPicture(call.text('url') || refuse('缺少下载页地址', 'The address is missing'))),
    title: call.say({ zh: '下载 Orbelle', en: 'Get Orbelle' }),
  }))
}
