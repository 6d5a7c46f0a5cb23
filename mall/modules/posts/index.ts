import { defineModule } from '../../context'
import { scene } from '../../media/motifs'
import { addLinks } from './links'
import { postRoutes } from './routes'

/** Classified posts. */
export default defineModule({
  install(context) {
    const { links, pictures } = context
    postRoutes(context)
    pictures.add({
      'publish/center_bg.jpg': scene('blue', 750, 360),
    })
    addLinks(links)
  },
})
