/*
 * Gives the sweep what single pages need to show something: a query, stored values or a prepared
 * mall. `meant` names the states in which a page is expected to end, and `refused` the request
 * that the mall is expected to turn down.
 */
import site from '@mall/modules/site'
import type { SweepCases } from '../kit/sweep-cases'

export default {
  '/pages-other/pages/system/help_article/help_article_detail': [
    { query: { cate_id: 611 } },
    { name: 'unknown', query: { cate_id: 1 }, meant: ['failed'], refused: ['app.system/system/help_data'] },
  ],
  '/pages-other/pages/system/help_article/help_article_detail2': { query: { cate_id: 614 } },
  '/pages-other/pages/system/notice/notice_detail': { query: { id: 602 } },
  '/pages-other/pages/system/common_question/common_question_detail': { query: { id: 624 } },
  '/pages-other/pages/system/outer_route/outer_route': { meant: ['failed'] },
  '/pages-other/pages/system/address/choose_address': { meant: ['empty'] },
  '/pages-other/pages/system/address/edit_address': { meant: ['empty'] },
  '/pages-other/pages/city/city/city': { stored: { city: { city_id: 330100, city_name: '杭州市' } } },
  '/pages/reminder/reminder/reminder': {
    // `void` drops the value of the assignment, so that the function returns nothing.
    prepare: ({ subjects }) => void (subjects.use(site).firstRun.sent = true),
  },
} satisfies SweepCases
