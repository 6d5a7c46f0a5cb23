import { getRequestListener } from '@hono/node-server'
import type { Plugin } from 'vite'

/** What the sample mall answers besides posted routes. */
const served = /^\/(app|pictures|files|office|play|places|tiles)(\/|\?|$)/

/** Puts the sample mall beside the app while one works on it. */
export function sampleMall(): Plugin {
  return {
    name: 'sample-mall',
    configureServer(server) {
      const answer = getRequestListener(async (request) => {
        const mall = (await server.ssrLoadModule('/mall/dev.ts')) as typeof import('./dev')
        return mall.fetch(request)
      })
      server.middlewares.use((request, response, next) => {
        const url = request.url ?? ''
        const ours = served.test(url) || (request.method === 'POST' && !/^\/(h5|@|__|node_modules)/.test(url))
        if (ours) void answer(request, response)
        else next()
      })
    },
  }
}

const policy = [
  "default-src 'self'",
  "script-src 'self'",
  "style-src 'self' 'unsafe-inline'",
  'img-src * data: blob:',
  'media-src * blob:',
  'connect-src *',
  'frame-src http: https:',
  "object-src 'none'",
  "base-uri 'none'",
].join('; ')

/** The built page runs no script but the app's own. */
export function contentPolicy(): Plugin {
  return {
    name: 'content-policy',
    apply: 'build',
    transformIndexHtml: () => [
      { tag: 'meta', attrs: { 'http-equiv': 'Content-Security-Policy', content: policy }, injectTo: 'head-prepend' },
    ],
  }
}
