/*
 * Sets up the site's pages at install: routes, outside pages, links and the about text. It returns
 * the first-run notice, so its `sent` flag can be reached from outside.
 */
import { defineModule } from '../../context'
import { firstRunNotice } from './first-run'
import { addLinks } from './links'
import { outsidePages } from './outside-pages'
import { articleRoutes, serviceRoutes } from './routes'
import { aboutUs } from './sample-articles'

/** Notices, help, settings, customer service and the first-run agreement. */
export default defineModule({
  install(context) {
    articleRoutes(context)
    serviceRoutes(context)
    outsidePages(context)
    addLinks(context.links)
    context.settings.texts.ABOUT_US = aboutUs
    return { firstRun: firstRunNotice(context) }
  },
})
