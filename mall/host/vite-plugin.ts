import { createHash } from 'node:crypto'
import { getRequestListener } from '@hono/node-server'
import type { Plugin } from 'vite'
import { markSample } from './sample-mark.ts'

/** Paths that the sample mall serves besides its POST routes. */
const served = /^\/(app|pictures|files|office|play|tiles|store-codes|points-codes)(\/|\?|$)/

/** Serves the sample mall from the development server. */
export function sampleMall(): Plugin {
  let mall: typeof import('./dev') | undefined
  return {
    name: 'sample-mall',
    // The built page stays unmarked: it may be served in front of a real mall.
    apply: 'serve',
    transformIndexHtml: (html) => (mall?.subjects.foreign.on ? html : markSample(html)),
    configureServer(server) {
      const answer = getRequestListener(async (request) => {
        mall = (await server.ssrLoadModule('/mall/host/dev.ts')) as typeof import('./dev')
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

const hash = (script: string) => `'sha256-${createHash('sha256').update(script).digest('base64')}'`

const policy = (scripts: string[]) =>
  [
    "default-src 'self'",
    ["script-src 'self'", ...scripts.map(hash)].join(' '),
    "style-src 'self' 'unsafe-inline'",
    'img-src * data: blob:',
    'media-src * blob:',
    'connect-src *',
    'frame-src http: https:',
    "object-src 'none'",
    "base-uri 'none'",
  ].join('; ')

/** Adds a content security policy: only the app's own scripts run, inline ones by their hashes. */
export function contentPolicy(): Plugin {
  return {
    name: 'content-policy',
    apply: 'build',
    transformIndexHtml: {
      order: 'post',
      handler(html) {
        const scripts = [...html.matchAll(/<script>(.*?)<\/script>/gs)].map(([, script]) => script!)
        const attrs = { 'http-equiv': 'Content-Security-Policy', content: policy(scripts) }
        return [{ tag: 'meta', attrs, injectTo: 'head-prepend' }]
      },
    },
  }
}
