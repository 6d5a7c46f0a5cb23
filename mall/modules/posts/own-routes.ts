/*
 * Serves the writing side of posts: the categories with their forms, and saving, listing, taking
 * down and deleting one's own posts. Each route that changes an existing post first passes through
 * a check that the caller published it and that its status allows the step. Saving puts a post in
 * review, from where the office publishes or refuses it; a published post can be taken down, and
 * only a refused or taken-down one can be deleted.
 */
import { POST_STATUS, type PublishCategory } from '@/records/publish'
import type { Context } from '../../context'
import { type Call, refuse } from '../../core/mall'
import { paged, picture } from '../../core/wire'
import { areaOf, regionName } from '../../places/regions'
import { categoriesUnder, type Category } from './categories'
import { type Entry, type Post, type Posts, say } from './posts'
import { readContent } from './read-form'
import { headOf } from './routes'

const { published, inReview, refused, pulledOff } = POST_STATUS
/**
 * The position is the tab number sent by the app: 0 for published, 1 for in review, 2 for taken
 * down or refused.
 */
const tabs: number[][] = [[published], [inReview], [pulledOff, refused]]

function categoryRecord(call: Call, category: Category, entries?: Entry[]): PublishCategory {
  // Without entries the category's own fields are used with empty values, which gives a blank
  // form. With entries the same record describes a filled one.
  const filled: Entry[] = entries ?? category.fields.map((field) => ({ field, text: '' }))
  return {
    id: category.id,
    pid: category.pid,
    name: call.say(category.name),
    template: filled.map(({ field, text, place }) => ({
      name: field.key,
      name_show: call.say(field.label),
      type: field.type,
      select_value: field.options?.map((option) => call.say(option)) ?? [],
      value: place ? { ...place, area: say(call, text) } : say(call, text),
    })),
  }
}

/** Writing posts, and what only their publisher may do. */
export function ownPostRoutes({ mall, users }: Context, posts: Posts): void {
  // Guards both the check made before writing and the saving itself, so skipping the first does
  // not get round the rule.
  function checkPublisher(call: Call): void {
    if (!users.get(call.user).mobile) refuse('请先绑定手机号', 'Please bind a mobile number first', -1)
  }

  // Ownership is checked before status, so the refusal about the status only reaches the
  // publisher.
  function ownIn(call: Call<'id'>, ...statuses: number[]): Post {
    const post = posts.own(call.number('id'), call.user)
    return statuses.includes(post.status)
      ? post
      : refuse('当前状态不能进行此操作', 'This cannot be done with the post now')
  }

  mall.on('app.publish_cate/publish_cate/index', (call) => ({
    data: categoriesUnder(0).map((top) => ({
      ...categoryRecord(call, top),
      sub_cate: categoriesUnder(top.id).map((sub) => categoryRecord(call, sub)),
    })),
  }))

  mall.on('app.publish/publish/publish_check', (call) => {
    checkPublisher(call)
    return {}
  })

  mall.on('app.publish/publish/data', (call) => {
    // Accepts a post in any status, unlike the routes that change one.
    const post = posts.own(call.number('id'), call.user)
    return {
      data: {
        publishCity: {
          area: areaOf(post.cityId, call.locale),
          city: { id: post.cityId, name: regionName(post.cityId, call.locale) },
        },
        title: say(call, post.title),
        image: picture(call, post.image),
        description: say(call, post.description),
        gallery: post.gallery.map((path) => picture(call, path)),
        tags: say(call, post.tags),
        is_sign_up: post.questions.length ? (1 as const) : (0 as const),
        defined_template: post.ownRows.map(({ name, value }) => ({
          name: say(call, name),
          value: say(call, value),
          defined: 1 as const,
        })),
        sign_up_template: post.questions.map((name) => ({ name: say(call, name) })),
      },
      classify: categoryRecord(call, post.category, post.entries),
    }
  })

  mall.on('app.publish/publish/publish_save', (call) => {
    checkPublisher(call)
    // An absent or zero id means a new post. A taken-down post is not among the statuses, so it
    // cannot be edited.
    const former = call.number('id') ? ownIn(call, published, inReview, refused) : undefined
    // Read before anything is changed, so input refused here leaves the stored post as it was.
    const content = readContent(call)
    // An edit keeps the id, time and sign-ups, replaces the content, clears the old reason for
    // refusal and sends even a published post back to review.
    const post = former
      ? Object.assign(former, content, { status: inReview, memo: '' })
      : posts.add(call.user, content)
    call.tell('提交成功，请等待审核', 'Your post has been sent for review')
    return { id: post.id }
  })

  mall.on('app.publish/publish/publish_list', (call) => {
    const { user } = call
    // An unknown tab number gives an empty list.
    const statuses = tabs[call.number('nav_type')] ?? []
    const rows = posts
      .newestFirst(({ userId, status }) => userId === user && statuses.includes(status))
      .map((post) => ({ ...headOf(call, post), status: post.status, memo: say(call, post.memo) }))
    return { data: paged(rows, call.page()) }
  })

  mall.on('app.publish/publish/update_status', (call) => {
    const post = ownIn(call, published)
    // NaN equals nothing, so a call without a status is refused too.
    if (call.number('status', NaN) !== pulledOff) refuse('只能下架信息', 'A post can only be taken down')
    post.status = pulledOff
    call.tell('已下架', 'The post has been taken down')
    return {}
  })

  mall.on('app.publish/publish/delete', (call) => {
    // A published post has to be taken down first, and one in review cannot be deleted.
    posts.all.delete(ownIn(call, pulledOff, refused).id)
    call.tell('已删除', 'The post has been deleted')
    return {}
  })
}
