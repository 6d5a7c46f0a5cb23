/*
 * Describes how help articles, notices, questions and the about text are requested, without
 * requesting anything itself. A list entry picks the articles out of its reply and builds the link
 * to one of them; the detail entry beside it turns the query of that link back into request
 * params. Both sides must therefore use the same query key.
 */
import type { Id, PagedList } from '@/records/reply'
import type { RouteName, Routes, Sent } from '@/records/routes'
import { buildUrl, type PageUrl, type Query } from '@/runtime/url'

/** The fields of help articles, notices and questions; a notice has its title in `name`. */
export interface Article {
  id?: Id
  title?: string
  name?: string
  create_time?: string
  mobile_content?: string
}

export interface ArticleListConfig<R extends RouteName> {
  route: R
  pick: (data: Routes[R]) => PagedList<Article> | undefined
  link: (id?: Id) => PageUrl
}

export interface ArticleConfig<R extends RouteName> {
  route: R
  params: (query: Query) => Sent<R>
  pick: (data: Routes[R]) => Article | undefined
  /** The picture of the empty state. */
  emptyType?: string
}

/**
 * These two return the config unchanged. The call lets TypeScript infer `R` from `route`, so that
 * `pick` and `params` are checked against the types of that very route.
 */
const list = <R extends RouteName>(config: ArticleListConfig<R>) => config
const detail = <R extends RouteName>(config: ArticleConfig<R>) => config

export const help = {
  list: list({
    route: 'app.system/system/help_list',
    pick: (data) => data.help_list,
    // Despite its name, `cate_id` holds the article's id.
    link: (id) => buildUrl('/pages-other/pages/system/help_article/help_article_detail', { cate_id: id }),
  }),
  detail: detail({
    route: 'app.system/system/help_data',
    // Article 7 is linked with `cate_id` 7, which is sent as `id` 7.
    params: (query) => ({ id: query.cate_id }),
    pick: (data) => data.help_data,
    emptyType: 'article',
  }),
}

export const notices = {
  list: list({
    route: 'app.system/system/notice_list',
    pick: (data) => data.notice_list,
    link: (id) => buildUrl('/pages-other/pages/system/notice/notice_detail', { id }),
  }),
  detail: detail({
    route: 'app.system/system/notice_detail',
    params: ({ id }) => ({ id }),
    pick: (data) => data.notice_detail,
  }),
}

export const questions = {
  list: list({
    route: 'app.system/system/common_question_list',
    pick: (data) => data.question_list,
    link: (id) => buildUrl('/pages-other/pages/system/common_question/common_question_detail', { id }),
  }),
  detail: detail({
    route: 'app.system/system/common_question_data',
    params: ({ id }) => ({ id }),
    pick: (data) => data.question_data,
  }),
}

export const aboutUs = detail({
  route: 'app.system/system/get_system_config',
  // The key goes out as JSON text, `["ABOUT_US"]`, and the value is read from the reply under the
  // same name.
  params: () => ({ key: JSON.stringify(['ABOUT_US']) }),
  // The bare text is wrapped as an article; without a config its content is undefined.
  pick: (data) => ({ mobile_content: data.system_config?.ABOUT_US }),
})
