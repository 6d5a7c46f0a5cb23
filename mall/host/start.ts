import { readFile } from 'node:fs/promises'
import { createRequire } from 'node:module'
import { dirname, extname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { gzipSync } from 'node:zlib'
import { serve } from '@hono/node-server'
import { createMall, type Surroundings } from '../app'

const require = createRequire(import.meta.url)
const root = join(dirname(fileURLToPath(import.meta.url)), '..', '..')

export const nodeSurroundings: Surroundings = {
  drawing: (name) =>
    readFile(
      join(dirname(require.resolve('@lobehub/fluent-emoji-3d/package.json')), 'assets', `${name}.webp`),
    ),
  film: (name) => readFile(join(root, 'mall', 'media', name)),
}

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
  '.webmanifest': 'application/manifest+json',
}

const built = join(root, 'dist')

const packed = new Map<string, Promise<Uint8Array<ArrayBuffer>>>()

/** Files are read and compressed once: the build does not change while it is served. */
function packedFile(file: string): Promise<Uint8Array<ArrayBuffer>> {
  let bytes = packed.get(file)
  if (!bytes) {
    bytes = readFile(join(built, file)).then((plain) => new Uint8Array(gzipSync(plain)))
    packed.set(file, bytes)
    bytes.catch(() => packed.delete(file))
  }
  return bytes
}

/** A file of the built app; every page path gets the app itself. */
async function appFile(path: string): Promise<Response> {
  const file = /^\/(assets\/)?[\w.-]+$/.test(path) && types[extname(path)] ? path : '/index.html'
  const lasting = file.startsWith('/assets/') ? 'public, max-age=31536000, immutable' : 'no-cache'
  try {
    return new Response(await packedFile(file), {
      headers: {
        'content-type': types[extname(file)]!,
        'content-encoding': 'gzip',
        'cache-control': lasting,
      },
    })
  } catch {
    return new Response('Not found', { status: 404 })
  }
}

/** Forwards a request to a real mall server. */
async function forward(request: Request, mallUrl: string): Promise<Response> {
  const { pathname, search } = new URL(request.url)
  const headers = new Headers(request.headers)
  for (const name of ['host', 'connection', 'content-length', 'accept-encoding']) headers.delete(name)
  const body = request.method === 'GET' || request.method === 'HEAD' ? undefined : await request.arrayBuffer()
  const reply = await fetch(mallUrl + pathname.replace(/^\/+/, '') + search, {
    method: request.method,
    headers,
    body,
    redirect: 'manual',
  })
  const answer = new Headers(reply.headers)
  for (const name of ['content-encoding', 'content-length', 'transfer-encoding']) answer.delete(name)
  return new Response(reply.body, { status: reply.status, headers: answer })
}

/** Serves the built app under `/h5/`; all other paths go to the mall. */
export function serveApp(port: number, mall: (request: Request) => Promise<Response>) {
  return new Promise<{ url: string; close(): void }>((resolve, reject) => {
    const server = serve(
      {
        port,
        fetch: (request) => {
          const { pathname, search } = new URL(request.url)
          // A relative redirect also works behind an https proxy.
          if (pathname === '/' || pathname === '/h5')
            return new Response(null, { status: 302, headers: { location: `/h5/${search}` } })
          return pathname.startsWith('/h5/') ? appFile(pathname.slice(3)) : mall(request)
        },
      },
      (info) => resolve({ url: `http://localhost:${info.port}`, close: () => server.close() }),
    )
    server.on('error', reject)
  })
}

async function main(): Promise<void> {
  const port = Number(process.env.PORT ?? 8080)
  const mallUrl = process.env.MALL_URL?.replace(/\/*$/, '/')
  const mall = mallUrl
    ? (request: Request) =>
        forward(request, mallUrl).catch(() => new Response('The mall does not answer', { status: 502 }))
    : createMall(nodeSurroundings).fetch
  try {
    const { url } = await serveApp(port, mall)
    console.log(`Orbelle is ready on ${url}/`)
  } catch (error) {
    const taken = (error as NodeJS.ErrnoException).code === 'EADDRINUSE'
    console.error(taken ? `Port ${port} is taken: set PORT to another one` : error)
    process.exit(1)
  }
}

if (process.argv[1] === fileURLToPath(import.meta.url)) void main()
