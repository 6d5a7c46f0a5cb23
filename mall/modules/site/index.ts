import { defineModule } from '../../context'
import { addLinks } from './links'
import { siteRoutes } from './routes'

/** Notices, help, settings and customer service. */
export default defineModule({
  install(context) {
    const { links } = context
    siteRoutes(context)
    addLinks(links)
  },
})
