/*
 * Maps page paths to the cases in which a page is opened: with which user and query, and which
 * outcome, such as empty or failed, is meant.
 */
import { LIN, ZHOU } from '@mall/people/seed'
import type { SweepCases } from '../kit/sweep-cases'

/**
 * LIN's feedback needs at least two entries, since the help cases read the first and second ids
 * when they are prepared.
 */
export default {
  '/pages-account/pages/account/account_manage/baseinfo': [
    { name: 'complete' },
    { name: 'invited', signedIn: ZHOU },
  ],
  '/pages-account/pages/account/collect/collect': [
    { name: 'filled' },
    { name: 'empty', signedIn: ZHOU, meant: ['empty'] },
  ],
  '/pages-account/pages/user_help/user_help/user_help_detail': [
    { name: 'pictures', prepare: ({ subjects }) => ({ user_help_id: subjects.feedback.of(LIN)[0]!.id }) },
    { name: 'answered', prepare: ({ subjects }) => ({ user_help_id: subjects.feedback.of(LIN)[1]!.id }) },
    {
      name: 'unknown',
      query: { user_help_id: 1 },
      meant: ['failed'],
      refused: ['app.user/user_help/user_help_detail'],
    },
  ],
  '/pages-account/pages/account/msg/msg_cate': { meant: ['empty'] },
  '/pages-account/pages/account/msg/msg_detail': { meant: ['empty'] },
} satisfies SweepCases
