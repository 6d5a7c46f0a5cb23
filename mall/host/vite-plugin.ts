import { createHash } from 'node:crypto'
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
        const mall = (await server.ssrLoadModule('/mall/host/dev.ts')) as typeof import('./dev')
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

const sum = (script: string) => `'sha256-${createHash('sha256').update(script).digest('base64')}'`

const policy = (scripts: string[]) =>
  [
    "default-src 'self'",
    ["script-src 'self'", ...scripts.map(sum)].join(' '),
    "style-src 'self' 'unsafe-inline'",
    'img-src * data: blob:',
    'media-src * blob:',
    'connect-src *',
    'frame-src http: https:',
    "object-src 'none'",
    "base-uri 'none'",
  ].join('; ')

/** The built page runs no script but the app's own; those within the page are known by their sums. */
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
