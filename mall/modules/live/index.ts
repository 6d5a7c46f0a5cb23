/*
 * Wires live streaming into the mall. Installing creates one model, gives that same model to the
 * routes, so that a room changed by one is seen by the others, and returns it; seeding then fills
 * it with samples.
 */
import { defineModule } from '../../context'
import { anchorRoutes } from './anchor-routes'
import { applicationRoutes } from './application-routes'
import { consoleRoutes } from './console-routes'
import { addLinks } from './links'
import { listRoutes } from './list-routes'
import { playMiniProgram } from './mini-program'
import { addSampleMiniAnchor, MiniService, miniServiceRoutes } from './mini-service'
import { createLive } from './model'
import { moderationRoutes } from './moderation-routes'
import { livePictures } from './pictures'
import { planRoutes } from './plan-routes'
import { reviewSection } from './reviews'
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
    consoleRoutes(context, live)
    moderationRoutes(context, live)
    installStrangers(context, live)
    context.pictures.add(livePictures)
    addLinks(context.links)

    // One instance serves all its takers: the start codes rest on a secret made per instance, so a
    // code from one would not match in another.
    const mini = new MiniService(live)
    applicationRoutes(context, live)
    planRoutes(context, live)
    miniServiceRoutes(context, live, mini)
    playMiniProgram(context, live, mini)
    context.office.add(reviewSection(context, live, mini))
    // Seeding receives this object, which is how it gets at `mini`.
    return { ...live, mini }
  },
  seed(context, live) {
    addSampleRooms(context, live)
    addSampleMiniAnchor(context, live, live.mini)
  },
})
