/*
 * Registers the walking club as a user and turns the sample posts into stored ones. `entryOf`
 * pairs the bare values with the fields of the category, giving entries of the same shape as those
 * read from a submitted form.
 */
import { POST_STATUS } from '@/records/publish'
import type { Context } from '../../context'
import { HOUR } from '../../core/time'
import { facePicture, goodsPicture } from '../../media/pictures'
import { categoryOf, type Field } from './categories'
import type { Entry, Posts } from './posts'
import { CLUB, samplePosts, type SampleValue } from './sample-posts'

const HANGZHOU = 330_100

/**
 * A number picks an option, an array is a place, and anything else is the text itself. A field
 * without a value gets an empty text through the default.
 */
function entryOf(field: Field, value: SampleValue = ''): Entry {
  if (typeof value === 'number') return { field, text: field.options![value]! }
  if (!Array.isArray(value)) return { field, text: value }
  const [text, lat, lng] = value
  return { field, text, place: { lat, lng, city_id: HANGZHOU } }
}

export function seedPosts({ mall, users }: Context, posts: Posts): void {
  users.add({ id: CLUB, name: '西湖走走社', avatar: facePicture('🥾', 5), mobile: '13500135081' })
  for (const [
    i,
    { by, categoryId, things, values, title, description, tags, ...more },
  ] of samplePosts.entries()) {
    const category = categoryOf(categoryId)!
    // The sum shifts the ground from picture to picture and post to post: the third post (i = 2)
    // gets 2, 3, 4.
    const gallery = things.map((thing, n) => goodsPicture(thing, { ground: (i + n) % 6 }))
    const entries = category.fields.map((field, n) => entryOf(field, values[n]))
    // Ages grow by 17 hours from 2, so the first three posts are 2, 19 and 36 hours old and keep
    // the order of the samples. `more` is spread last so that a sample's own status wins. It is
    // cloned because later sign-ups change a post's list in place, which must not reach the
    // samples.
    posts.add(
      by,
      {
        category,
        cityId: HANGZHOU,
        title,
        description,
        tags,
        image: gallery[0]!,
        gallery,
        entries,
        ownRows: [],
        questions: [],
      },
      { status: POST_STATUS.published, at: mall.now() - (i * 17 + 2) * HOUR, ...structuredClone(more) },
    )
  }
}
