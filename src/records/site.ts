/*
 * Types the help articles, common questions and notices, with the account cancellation and the
 * download code beside them. Lists and details share a record type, so the optional HTML body may
 * be missing in either.
 */
import type { NoticeRecord } from './content'
import type { Id, PagedList } from './reply'

/** A help article or a common question. */
export interface ArticleRecord {
  id: Id
  title: string
  /** HTML. */
  mobile_content?: string
}

export interface NoticeDetail extends NoticeRecord {
  create_time?: string
  /** HTML. */
  mobile_content?: string
}

declare module './routes' {
  // The content sits under a name of its own in each help, question and notice reply, such as
  // `help_list` or `question_data`, not under `data`. These are all optional, so handle their
  // absence before reading a page.
  interface Routes {
    'app.system/system/help_cate': { help_cate?: { id: Id; name: string }[] }
    'app.system/system/help_list': { help_list?: PagedList<ArticleRecord> }
    'app.system/system/help_data': { help_data?: ArticleRecord }
    'app.system/system/notice_list': { notice_list?: PagedList<NoticeDetail> }
    'app.system/system/notice_detail': { notice_detail?: NoticeDetail }
    'app.system/system/common_question_list': { question_list?: PagedList<ArticleRecord> }
    'app.system/system/common_question_data': { question_data?: ArticleRecord }
    'app.user/account_manage/apply_cancel': object
    /** `url` is the download, `title` the text of its button. */
    'app.util/download/qrcodes': { url?: string; qrcode?: string; title?: string }
  }

  // `notice_list` and `common_question_list` need no entry to be paged, because `page` is a usual
  // field.
  interface SentFields {
    'app.system/system/help_list': 'cate_id'
    'app.system/system/help_data': 'id'
    'app.system/system/notice_detail': 'id'
    'app.system/system/common_question_data': 'id'
    'app.util/download/qrcodes': 'url'
  }
}
