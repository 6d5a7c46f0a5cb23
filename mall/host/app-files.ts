/*
 * Serves a built single-page app from a folder. A request path is mapped to a file or to the app's
 * page, then read, compressed and kept in memory, and the reply picks the plain or gzip form by
 * what the request accepts. The page exists in two variants, with and without the sample mark.
 */
import { readFile } from 'node:fs/promises'
import { extname, join } from 'node:path'
import { isFrameable } from '@/runtime/frameable'
import { acceptsGzip, gzipBytes } from './compress'
import { markSample } from './sample-mark'

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
  '.webmanifest': 'application/manifest+json',
}

export const NO_FOREIGN_FRAMES = { 'content-security-policy': "frame-ancestors 'self'" }

type Encodings = Record<'plain' | 'gzip', Uint8Array<ArrayBuffer>>

/** Answers requests under `/h5/` with the files of a build; every page path gets the app itself. */
export function appFiles(folder: string, isSample: () => boolean): (request: Request) => Promise<Response> {
  // The build does not change while it is served.
  const cache = new Map<string, Encodings>()

  async function read(file: string): Promise<Encodings> {
    const isMarked = file === '/index.html' && isSample()
    const key = `${file} ${isMarked}`
    const known = cache.get(key)
    if (known) return known
    const bytes = await readFile(join(folder, file))
    const plain = new Uint8Array(isMarked ? Buffer.from(markSample(bytes.toString())) : bytes)
    const encodings = { plain, gzip: await gzipBytes(plain, 9) }
    // Reached only after reading and compressing succeeded, so a failed read is tried again by the
    // next request.
    cache.set(key, encodings)
    return encodings
  }

  return async (request) => {
    const { pathname, searchParams } = new URL(request.url)
    const path = pathname.slice('/h5'.length)
    // `/assets/a.js` is read as it stands, while `/goods/12` (a further slash) and `/notes.txt`
    // (no known type) get the app's page.
    const file = /^\/(assets\/)?[\w.-]+$/.test(path) && types[extname(path)] ? path : '/index.html'
    // A missing file with a known extension ends here as a 404, not as the app's page.
    const encodings = await read(file).catch(() => undefined)
    if (!encodings) return new Response('Not found', { status: 404 })
    const gzipped = acceptsGzip(request)
    return new Response(gzipped ? encodings.gzip : encodings.plain, {
      headers: {
        'content-type': types[extname(file)]!,
        'cache-control': file.startsWith('/assets/') ? 'public, max-age=31536000, immutable' : 'no-cache',
        vary: 'accept-encoding',
        ...(gzipped && { 'content-encoding': 'gzip' }),
        ...(!isFrameable(path, Object.fromEntries(searchParams)) && NO_FOREIGN_FRAMES),
      },
    })
  }
}
