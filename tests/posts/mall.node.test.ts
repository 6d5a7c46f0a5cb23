/*
 * Checks who may read and change a post, what a saved post must contain, and how an edit goes back
 * through approval. The tables send one request each to a new mall, as a guest, a stranger or the
 * publisher, and look at errcode. The last test follows a single post through its edit, the office
 * page and its approval.
 */
import { expect, test } from 'vitest'
import postsModule from '@mall/modules/posts'
import { freshMall } from '../kit/mall'

const [LIN, CHEN] = [10086, 10088]
const [ROOM, IN_REVIEW, REFUSED, TAKEN_DOWN] = [904, 911, 912, 913]
const SAVE = 'app.publish/publish/publish_save'
/**
 * The publisher can save these fields, as the first table shows. Cases below spread them and spoil
 * one, so a refusal points to that field.
 */
const good = {
  category_id: 4,
  sub_category_id: 41,
  publish_city_id: 330100,
  title: 'Run',
  image: 'https://mall.example/a.png',
  description: 'Round the lake',
}
const json = JSON.stringify

test.each([
  ['app.publish/publish/data', { id: ROOM }],
  [SAVE, { ...good, id: ROOM }],
  ['app.publish/publish/update_status', { id: ROOM, status: 0 }],
  ['app.publish/publish/delete', { id: TAKEN_DOWN }],
  ['app.publish/sign_up/sign_up_list', { publish_id: ROOM }],
  ['app.publish_index/publish_index/detail', { id: IN_REVIEW }],
])('%s serves only the publisher', async (route, form) => {
  // The three calls share a mall, and the publisher comes last because a successful call may
  // change or delete the post. A guest's code just has to differ from 0.
  const { ask } = freshMall()
  expect((await ask(route, form)).errcode).not.toBe(0)
  expect((await ask(route, form, CHEN)).errcode).toBe(1)
  expect((await ask(route, form, LIN)).errcode).toBe(0)
})

// Nested fields are sent as JSON text. That is why '[null]' can be a valid list and still hold no
// usable row, and sub-category 41 fails once its category 4 becomes 1.
test.each([
  ['approving oneself', 'app.publish/publish/update_status', { id: REFUSED, status: 1 }],
  ['restoring a post that was taken down', SAVE, { ...good, id: TAKEN_DOWN }],
  ['signing up for one’s own post', 'app.publish/sign_up/sign_up_check', { publish_id: ROOM }],
  ['a sign-up without answers', 'app.publish/sign_up/sign_up_form_save', { publish_id: 3, sign_form: '[]' }],
  ['a sub-category of another category', SAVE, { ...good, category_id: 1 }],
  ['a script as a picture', SAVE, { ...good, gallery: json(['javascript:alert(1)']) }],
  ['an option that is not offered', SAVE, { ...good, template: json([{ name: 'fee', value: 'Any' }]) }],
  [
    'a place without coordinates',
    SAVE,
    { ...good, template: json([{ name: 'place', value: { area: 'A' } }]) },
  ],
  ['half a row', SAVE, { ...good, defined_template: json([{ name: 'Pace', value: '' }]) }],
  ['sign-up without a field', SAVE, { ...good, is_sign_up: 1 }],
  ['rows that are none', SAVE, { ...good, template: '[null]' }],
])('%s is refused', async (_, route, form) => {
  expect((await freshMall().ask(route, form, LIN)).errcode).toBe(1)
})

test('an edited post leaves the list until it is approved again', async () => {
  const { ask, get, subjects } = freshMall()
  // Asked as a guest, so it shows what the public sees, not the publisher's own view.
  const listed = async () =>
    (await ask('app.publish_index/publish_index/index', { user_id: LIN })).data.data.data.map(
      ({ id }: { id: number }) => id,
    )
  await ask(SAVE, { ...good, id: ROOM, title: '<script>' }, LIN)
  expect(await listed()).not.toContain(ROOM)
  // The title must reach the office page escaped, or the browser would take it for a tag.
  expect(await (await get('/office')).text()).toContain('<b>&lt;script&gt;</b>')
  subjects.use(postsModule).approve(ROOM)
  expect(await listed()).toContain(ROOM)
})
