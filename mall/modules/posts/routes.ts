/*
 * Answers the calls for browsing posts: the filtered list, a single post in detail and the card of
 * a publisher. Handlers fetch posts from the shared `posts` store and shape them into the records
 * the app expects, with `say` applied to stored texts on the way out. The list and the detail page
 * build on `headOf`, so the fields they have in common stay alike.
 */
import { POST_STATUS, type PostDetail, type Publisher, type PublishPost } from '@/records/publish'
import type { Context } from '../../context'
import { type Call, refuse, w } from '../../core/mall'
import { dayText, paged, picture } from '../../core/wire'
import { categoryOf } from './categories'
import { type Post, type Posts, say, statusNames } from './posts'

/**
 * Finds a mobile number of 11 digits starting with 1, or a landline with area code and hyphen.
 * '13700137002, 0571-88001234' gives both. The lookarounds stop a match inside a longer run of
 * digits.
 */
const PHONE = /(?<!\d)(?:1\d{10}|0\d{2,3}-\d{7,8})(?!\d)/g

export const headOf = (call: Call, post: Post) => ({
  id: post.id,
  title: say(call, post.title),
  image: picture(call, post.image),
  created_date: dayText(post.at),
})

/**
 * The form accepts an empty gallery; the main picture then stands in, so the result has at least
 * one picture.
 */
const picturesOf = (call: Call, { gallery, image }: Post) =>
  (gallery.length ? gallery : [image]).map((path) => picture(call, path))

/** What everybody may read. */
export function postRoutes({ mall, users }: Context, posts: Posts): void {
  function publisher(call: Call, id: number): Publisher {
    const user = users.known(id) ?? refuse('用户不存在', 'There is no such user')
    return { avatar: picture(call, user.avatar), username: user.name }
  }

  function card(call: Call, post: Post): PublishPost {
    // Phone numbers are searched in the words the caller will see. Joining with a space keeps the
    // digits of neighbouring texts apart. With no number found, `match` gives null, and a Set made
    // from null is empty, so `all_phone` becomes [].
    const written = [post.description, ...post.entries.map(({ text }) => text)].map((text) => say(call, text))
    return {
      ...headOf(call, post),
      user: publisher(call, post.userId),
      // Not escaped, as with a real mall: the app has to cope with whatever was typed.
      description: say(call, post.description).replace(/\r?\n/g, '<br>'),
      all_phone: [...new Set(written.join(' ').match(PHONE))],
      new_gallery: picturesOf(call, post).map((address) => ({ sm: address, lg: address })),
    }
  }

  mall.on('app.publish_index/publish_index/index', (call) => {
    // The sub-category wins over the top one; 0 for both means no filter.
    const categoryId = call.number('sub_category_id') || call.number('category_id')
    // Comparing `pid` as well lets a top category find the posts of its sub-categories. The user
    // filter is switched on by the text of `user_id`, so leaving it blank lists everybody's posts.
    const found = posts.newestFirst(
      ({ status, category, userId }) =>
        status === POST_STATUS.published &&
        (!categoryId || [category.id, category.pid].includes(categoryId)) &&
        (!call.text('user_id') || userId === call.number('user_id')),
    )
    // A limit of 0 becomes undefined, which keeps the whole list; `slice(0, 0)` would empty it.
    // The cut comes before paging, so the pages cover just the limited list.
    const page = paged(found.slice(0, call.number('limit') || undefined), call.page())
    return {
      page_title: call.say(categoryOf(categoryId)?.name ?? w('同城信息', 'Local posts')),
      data: { ...page, data: page.data.map((post) => card(call, post)) },
    }
  })

  mall.on('app.publish_index/publish_index/detail', (call) => ({
    data: detail(call, posts.visible(call.number('id'), call.userId)),
  }))

  mall.on('app.publish_index/publish_index/get_publish_user', (call) => ({
    data: publisher(call, call.number('publish_user_id')),
  }))
}

function detail(call: Call, post: Post): PostDetail {
  // Entries left empty are dropped here, and those with a place go to `template_location` instead.
  const rows = post.entries
    .filter(({ text, place }) => text && !place)
    .map(({ field, text }) => ({ name: field.label, value: text }))
  // Tags are stored as one text and split at both ASCII and full-width commas, with blank parts
  // dropped: 'a,，b' gives two tags.
  return {
    ...headOf(call, post),
    status: post.status,
    status_str: call.say(statusNames[post.status]!),
    description: say(call, post.description),
    gallery: picturesOf(call, post),
    tags: say(call, post.tags)
      .split(/[,，]/)
      .flatMap((tag) => tag.trim() || []),
    recommend_data: post.labels.map((label) => call.say(label)),
    template: [...rows, ...post.ownRows].map(({ name, value }) => ({
      name: say(call, name),
      value: say(call, value),
    })),
    template_location: post.entries.flatMap(({ field, text, place }) =>
      place ? { name: call.say(field.label), value: { ...place, area: say(call, text) } } : [],
    ),
    is_sign_up: post.questions.length ? 1 : 0,
    blong_user: post.userId === call.userId ? 1 : 0,
  }
}
