/*
 * Runs the app and its mall on one Node server. Requests first pass a size limit, then go by path
 * to the built files or to a mall function, which is either the sample mall in this process or a
 * forwarder to a real one. `main` makes that choice from the environment. `nodeSurroundings` gives
 * the sample mall its drawings, icons and films from packages and the project folder.
 */
import { readFile } from 'node:fs/promises'
import { createRequire } from 'node:module'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { serve } from '@hono/node-server'
import { Hono } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { createMall } from '../app'
import type { Surroundings } from '../surroundings'
import { appFiles, NO_FOREIGN_FRAMES } from './app-files'
import { compress } from './compress'
import { realMall } from './real-mall'

/**
 * ES modules have no `require`; this one finds a package's folder and loads JSON from another.
 */
const require = createRequire(import.meta.url)
/**
 * Two folders up from this one, where `dist` and `mall/media` are looked up.
 */
const root = join(dirname(fileURLToPath(import.meta.url)), '..', '..')

export const nodeSurroundings: Surroundings = {
  drawing: (name) =>
    readFile(
      join(dirname(require.resolve('@lobehub/fluent-emoji-3d/package.json')), 'assets', `${name}.webp`),
    ),
  icon: async (name) => {
    const { icons } = require('@iconify-json/ri/icons.json') as { icons: Record<string, { body: string }> }
    // An unknown name throws here, which rejects the promise because the function is async.
    return icons[name]!.body
  },
  film: (name) => readFile(join(root, 'mall', 'media', name)),
}

const LOOPBACK = '127.0.0.1'
const MB = 1024 * 1024
const UPLOAD_PATH = '/app.util/upload/image'

const limitTo = (maxSize: number) =>
  bodyLimit({ maxSize, onError: (c) => c.text('The request is too large', 413, { connection: 'close' }) })
const formLimit = limitTo(MB)
/** Well above a mall's own limit for pictures, so that people get its message. */
const uploadLimit = limitTo(32 * MB)

export interface ServeOptions {
  /** The address to listen on; by default only this machine can connect. */
  host?: string
  /** False in front of a real mall: the app then plays nothing. */
  isSample?: () => boolean
}

/** Serves the built app under `/h5/`; all other paths go to the mall. */
export function serveApp(
  port: number,
  mall: (request: Request) => Promise<Response>,
  { host = LOOPBACK, isSample = () => true }: ServeOptions = {},
) {
  const files = appFiles(join(root, 'dist'), isSample)
  const web = new Hono()
  // Registered first, so the limit applies before the handlers below touch a body: 32 MB for the
  // upload path, 1 MB elsewhere.
  web.use((c, next) => (c.req.path === UPLOAD_PATH ? uploadLimit : formLimit)(c, next))
  // Must stand before the catch-all, which answers without calling `next`. The headers are set
  // after `next()`, when there is a reply to carry them.
  web.use('/office', async (c, next) => {
    await next()
    for (const [name, value] of Object.entries(NO_FOREIGN_FRAMES)) c.header(name, value)
  })
  web.all('*', async (c) => {
    const { pathname, search } = new URL(c.req.url)
    // A relative redirect also works behind an https proxy.
    if (pathname === '/' || pathname === '/h5') return c.redirect(`/h5/${search}`)
    // The app's files come already compressed from their cache, so only replies of the mall go
    // through `compress`.
    return pathname.startsWith('/h5/') ? files(c.req.raw) : compress(c.req.raw, await mall(c.req.raw))
  })

  return new Promise<{ url: string; close(): void }>((resolve, reject) => {
    // An IPv6 host contains colons and needs brackets in a URL.
    const name = host === LOOPBACK ? 'localhost' : host.includes(':') ? `[${host}]` : host
    const server = serve({ port, hostname: host, fetch: web.fetch }, (info) =>
      resolve({ url: `http://${name}:${info.port}`, close: () => server.close() }),
    )
    // A port that is taken shows up here as an event, not as an exception; after the promise has
    // resolved, `reject` has no effect.
    server.on('error', reject)
  })
}

async function main(): Promise<void> {
  const { PORT, HOST, MALL_URL } = process.env
  const port = Number(PORT ?? 8080)
  const sample = MALL_URL ? undefined : createMall(nodeSurroundings)
  const mall = sample?.fetch ?? realMall(MALL_URL!)
  // In front of a real mall `sample` is undefined, and `undefined === false` gives false. It is a
  // function because `foreign.on` is read anew at each call.
  const isSample = () => sample?.subjects.foreign.on === false
  try {
    // `||` turns an empty `HOST` into undefined, so the default of `serveApp` applies.
    const { url } = await serveApp(port, mall, { host: HOST || undefined, isSample })
    console.log(`Orbelle is ready on ${url}/`)
  } catch (error) {
    const taken = (error as NodeJS.ErrnoException).code === 'EADDRINUSE'
    console.error(taken ? `Port ${port} is taken: set PORT to another one` : error)
    process.exit(1)
  }
}

// Starts the server only when this module is the script Node was given; importing
// `nodeSurroundings` from it starts nothing.
if (process.argv[1] === fileURLToPath(import.meta.url)) void main()
