import type { PublishPost } from '@/records/publish'
import type { Context } from '../../context'
import type { Call } from '../../core/mall'
import { paged, picture } from '../../core/wire'
import { facePicture, goodsPicture } from '../../media/pictures'
import { postsHome } from './composed-pages'
import { posts, type SamplePost } from './sample-posts'

export function postRoutes({ mall, pages }: Context): void {
  mall.on('app.publish_index/publish_index/index', (call) => {
    const page = paged(posts.slice(0, call.number('limit') || undefined), call.page())
    return {
      page_title: call.say({ zh: '同城信息', en: 'Local posts' }),
      data: { ...page, data: page.data.map((post) => publishPost(call, post)) },
    }
  })

  pages.serve('app.diy_page/diy_page/load_page', postsHome)
}

function publishPost(call: Call, post: SamplePost): PublishPost {
  return {
    id: post.id,
    title: call.say(post.title),
    user: { avatar: picture(call, facePicture(post.face, post.id % 6)), username: post.writer },
    description: call.say(post.text),
    all_phone: post.phones,
    new_gallery: post.things.map((thing, i) => ({
      sm: picture(call, goodsPicture(thing, { ground: (post.id + i) % 6 })),
      lg: picture(call, goodsPicture(thing, { ground: (post.id + i) % 6, pose: 'near' })),
    })),
  }
}
