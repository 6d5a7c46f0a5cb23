/** What only the sample mall has. */
const samplePaths = /^\/+(office|im|play|tiles)(\/|$)/

/** Forwards requests to the mall server at `address`. */
export function realMall(address: string): (request: Request) => Promise<Response> {
  // Leaves exactly one slash at the end, whether there was none or several, because `forward`
  // appends the path without its leading slashes.
  const mallUrl = address.replace(/\/*$/, '/')
  return async (request) => {
    if (samplePaths.test(new URL(request.url).pathname)) return new Response('Not found', { status: 404 })
    // Catches failures up to the reply's headers; a body that breaks off later is past this point.
    return forward(request, mallUrl).catch(() => new Response('The mall does not answer', { status: 502 }))
  }
}

/** They describe one connection, and there are two here. */
const ofConnection = [
  'connection',
  'keep-alive',
  'proxy-authenticate',
  'proxy-authorization',
  'proxy-connection',
  'te',
  'trailer',
  'transfer-encoding',
  'upgrade',
]

function passOn(from: Headers, ...without: string[]): Headers {
  const headers = new Headers(from)
  // `connection: close, x-trace` makes `x-trace` a header of this one connection too, so it is
  // removed as well. Items that are no plain names are filtered out, since `Headers.delete` throws
  // on an invalid name.
  const named =
    from
      .get('connection')
      ?.split(/\s*,\s*/)
      .filter((name) => /^[\w-]+$/.test(name)) ?? []
  for (const name of [...ofConnection, ...named, ...without]) headers.delete(name)
  return headers
}

async function forward(request: Request, mallUrl: string): Promise<Response> {
  const { pathname, search } = new URL(request.url)
  // A controller of its own lets the link to the caller's signal be cut once the reply has begun.
  const waiting = new AbortController()
  request.signal.onabort = () => waiting.abort()
  // `fetch` refuses a body with GET and HEAD; other bodies are read whole before sending.
  const body = request.method === 'GET' || request.method === 'HEAD' ? undefined : await request.arrayBuffer()
  const reply = await fetch(mallUrl + pathname.replace(/^\/+/, '') + search, {
    method: request.method,
    headers: passOn(request.headers, 'host', 'content-length', 'expect', 'accept-encoding'),
    body,
    redirect: 'manual',
    signal: waiting.signal,
  })
  // From here on, whoever stops reading the reply ends it.
  request.signal.onabort = null
  // `fetch` has already unpacked the body, so the mall's encoding and length no longer describe
  // it.
  const headers = passOn(reply.headers, 'content-encoding', 'content-length')
  return new Response(reply.body, { status: reply.status, headers })
}
