import { pipeline, Readable } from 'node:stream'
import type { ReadableStream as WebStream } from 'node:stream/web'
import { promisify } from 'node:util'
import { createGzip, gzip } from 'node:zlib'

const COMPRESSIBLE = /^text\/(html|css|javascript|plain)|json|svg/

export const acceptsGzip = (request: Request) => /\bgzip\b/.test(request.headers.get('accept-encoding') ?? '')

export const gzipBytes = async (bytes: Uint8Array, level = 6) =>
  new Uint8Array(await promisify(gzip)(bytes, { level }))

/** Compresses replies and drawings as they come; photographs and films pass as they are. */
export function compress(request: Request, response: Response): Response {
  const { status, body } = response
  if (status !== 200 || !body || !COMPRESSIBLE.test(response.headers.get('content-type') ?? '')) {
    return response
  }
  const headers = new Headers(response.headers)
  headers.append('vary', 'accept-encoding')
  if (!acceptsGzip(request)) return new Response(body, { status, headers })
  headers.set('content-encoding', 'gzip')
  headers.delete('content-length')
  // `CompressionStream` takes in a thousand pieces before it holds the mall back.
  const packed = pipeline(Readable.fromWeb(body as WebStream), createGzip(), () => {})
  return new Response(Readable.toWeb(packed) as ReadableStream, { status, headers })
}
