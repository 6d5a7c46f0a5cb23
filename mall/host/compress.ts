import { promisify } from 'node:util'
import { gzip } from 'node:zlib'

const COMPRESSIBLE = /^text\/(html|css|javascript|plain)|json|svg/
/** Smaller bodies fit into one packet anyway. */
const MIN_BYTES = 512

export const acceptsGzip = (request: Request) => /\bgzip\b/.test(request.headers.get('accept-encoding') ?? '')

export const gzipBytes = async (bytes: Uint8Array, level = 6) =>
  new Uint8Array(await promisify(gzip)(bytes, { level }))

/** Compresses replies and drawings; photographs and films pass as they are. */
export async function compress(request: Request, response: Response): Promise<Response> {
  const { status } = response
  if (status !== 200 || !response.body || !COMPRESSIBLE.test(response.headers.get('content-type') ?? '')) {
    return response
  }
  const headers = new Headers(response.headers)
  headers.append('vary', 'accept-encoding')
  const plain = new Uint8Array(await response.arrayBuffer())
  if (plain.length < MIN_BYTES || !acceptsGzip(request)) return new Response(plain, { status, headers })
  headers.set('content-encoding', 'gzip')
  headers.delete('content-length')
  return new Response(await gzipBytes(plain), { status, headers })
}
