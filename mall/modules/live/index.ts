import { defineModule } from '../../context'
import { addLinks } from './links'
import { livePictures } from './pictures'
import { liveRoutes } from './routes'

/** Live streaming, in the app and in the mini-program. */
export default defineModule({
  install(context) {
    const { links, pictures } = context
    liveRoutes(context)
    pictures.add(livePictures)
    addLinks(links)
  },
})
