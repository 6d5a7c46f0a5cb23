/*
 * Sets up the posts module by making one store of posts and handing it to every group of routes
 * and to the office. They have to share this one object, since the posts live in its memory. The
 * same object is returned as the module's result.
 */
import { defineModule } from '../../context'
import { scene } from '../../media/motifs'
import { postsHome } from './composed-pages'
import { addLinks } from './links'
import { postsOffice } from './office'
import { ownPostRoutes } from './own-routes'
import { Posts } from './posts'
import { postRoutes } from './routes'
import { seedPosts } from './seed'
import { signUpRoutes } from './sign-ups'

/** Classified posts. */
export default defineModule({
  install(context) {
    const { links, pages, pictures } = context
    const posts = new Posts(context)
    postRoutes(context, posts)
    ownPostRoutes(context, posts)
    signUpRoutes(context, posts)
    postsOffice(context, posts)
    pages.serve('app.diy_page/diy_page/load_page', postsHome)
    pictures.add({
      'publish/center_bg.jpg': scene('blue', 750, 360),
    })
    addLinks(links)
    return posts
  },
  seed: seedPosts,
})
