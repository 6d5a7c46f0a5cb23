/*
 * Lists with which query and which sign-in state each page for posts is to be opened in the sweep,
 * with a named case for each state where a page has several worth seeing.
 */
import type { SweepCases } from '../kit/sweep-cases'

const [WALK, ROOM] = [3, 904]

export default {
  '/publish/pages/publish_index/publish/publish_detail': [
    { name: 'guest', query: { id: WALK }, signedIn: false },
    { name: 'own, refused', query: { id: 912 } },
  ],
  '/publish/pages/publish_index/publish/publish_user_center': { query: { uid: 81 } },
  '/publish/pages/publish_account/publish/publish': [{ name: 'new' }, { name: 'edit', query: { id: ROOM } }],
  '/publish/pages/publish_account/sign_up/sign_up_form': { query: { id: WALK } },
  '/publish/pages/publish_account/sign_up/sign_up_list': { query: { id: ROOM } },
} satisfies SweepCases
