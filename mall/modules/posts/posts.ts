/*
 * Keeps all posts in memory and holds the rules on who may see them and how the office decides on
 * them. A new post starts in review unless told otherwise; approving or refusing it changes the
 * status and sends its publisher a message. The lookups either return a post or throw a refusal,
 * so callers need no check of their own for a missing one.
 */
import { POST_STATUS, type PublishPlace } from '@/records/publish'
import type { Context } from '../../context'
import { type Call, refuse, w, type Words } from '../../core/mall'
import type { Category, Field } from './categories'

/** Sample posts are written in both languages, those of users in one. */
export type Text = string | Words

export const say = (call: Call, text: Text): string => (typeof text === 'string' ? text : call.say(text))
/**
 * Text written in one language is used for both, so messages and the office can treat all posts
 * alike.
 */
export const wordsOf = (text: Text): Words => (typeof text === 'string' ? w(text, text) : text)

export interface Entry {
  field: Field
  text: Text
  /** Of a location field, whose `text` is the name of the place. */
  place?: Omit<PublishPlace, 'area'>
}

/** What the publisher has entered. */
export interface Content {
  category: Category
  cityId: number
  title: Text
  image: string
  description: Text
  gallery: string[]
  tags: Text
  entries: Entry[]
  ownRows: { name: Text; value: Text }[]
  /** What applicants are asked for; empty when the post takes no sign-ups. */
  questions: Text[]
}

export interface Post extends Content {
  id: number
  userId: number
  status: number
  memo: Text
  labels: Words[]
  at: number
  signUps: { userId: number; answers: { name: Text; value: Text }[] }[]
}

export const statusNames: Record<number, Words> = {
  [POST_STATUS.published]: w('已发布', 'Published'),
  [POST_STATUS.inReview]: w('审核中', 'In review'),
  [POST_STATUS.refused]: w('审核未通过', 'Not approved'),
  [POST_STATUS.pulledOff]: w('已下架', 'Taken down'),
}

/**
 * Typed as never because the refusal throws, which lets the lookups below return a plain Post.
 */
const missing = (): never => refuse('信息不存在或已下架', 'This post is not there any more')

export class Posts {
  readonly all = new Map<number, Post>()

  constructor(private context: Context) {}

  newestFirst(fits: (post: Post) => boolean = () => true): Post[] {
    // Posts of the same time are ordered by id, higher first, so the order does not depend on
    // insertion. The sort works on a copy of the map's values.
    return [...this.all.values()].filter(fits).sort((a, b) => b.at - a.at || b.id - a.id)
  }

  add(userId: number, content: Content, more: Partial<Post> = {}): Post {
    const { mall } = this.context
    // A given id is used as it is and replaces any post already stored under it.
    const id = more.id ?? mall.nextId()
    const start = { status: POST_STATUS.inReview, memo: '', labels: [], at: mall.now(), signUps: [] }
    // Later parts win: extra values override the starting ones, but id and userId come last and
    // cannot be overridden.
    const post = { ...content, ...start, ...more, id, userId }
    this.all.set(id, post)
    return post
  }

  /** Others see a post only while it is published. */
  visible(id: number, userId: number): Post {
    const post = this.all.get(id)
    // A hidden post gives the same refusal as one that does not exist, so others cannot tell the
    // two apart.
    return post && (post.status === POST_STATUS.published || post.userId === userId) ? post : missing()
  }

  own(id: number, userId: number): Post {
    // Another user's post is refused as not there while hidden, and as belonging to its publisher
    // once published.
    const post = this.visible(id, userId)
    return post.userId === userId ? post : refuse('只有发布者可以操作', 'Only its publisher can do this')
  }

  approve(id: number): void {
    const post = this.waiting(id)
    post.status = POST_STATUS.published
    const { zh, en } = wordsOf(post.title)
    this.context.messages.send(
      post.userId,
      1,
      w('信息已发布', 'Your post is published'),
      w(`“${zh}”已通过审核。`, `“${en}” was approved.`),
      `/publish/pages/publish_index/publish/publish_detail?id=${id}`,
    )
  }

  refuse(id: number, reason: string): void {
    const post = this.waiting(id)
    // The bare name calls the imported function, not this method. It throws on a blank reason,
    // before memo or status is changed.
    post.memo = reason.trim() || refuse('请填写原因', 'Please give a reason')
    post.status = POST_STATUS.refused
    const { zh, en } = wordsOf(post.title)
    this.context.messages.send(
      post.userId,
      1,
      w('信息未通过审核', 'Your post was not approved'),
      w(`“${zh}”：${reason}`, `“${en}”: ${reason}`),
      '/publish/pages/publish_account/my_publish/my_publish',
    )
  }

  /**
   * Lets each review be decided once: after an approval or refusal the status differs, so a second
   * press changes nothing and sends no message.
   */
  private waiting(id: number): Post {
    const post = this.all.get(id)
    return post?.status === POST_STATUS.inReview
      ? post
      : refuse('没有待审核的信息', 'This post does not wait for a decision')
  }
}
