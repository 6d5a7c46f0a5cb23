import { defineModule } from '../../context'
import { anchorRoutes } from './anchor-routes'
import { addLinks } from './links'
import { listRoutes } from './list-routes'
import { createLive } from './model'
import { livePictures } from './pictures'
import { addSampleRooms } from './sample-rooms'
import { shopRoutes } from './shop-routes'
import { installStrangers } from './strangers'
import { viewerRoutes } from './viewer-routes'

/** Live streaming, in the app and in the mini-program. */
export default defineModule({
  install(context) {
    const live = createLive(context)
    live.hub.serve(context.web)
    anchorRoutes(context, live)
    shopRoutes(context, live)
    listRoutes(context, live)
    viewerRoutes(context, live)
    installStrangers(context, live)
    context.pictures.add(livePictures)
    addLinks(context.links)
    return live
  },
  seed: addSampleRooms,
})
