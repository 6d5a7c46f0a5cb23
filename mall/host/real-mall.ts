/** What only the sample mall has. */
const samplePaths = /^\/+(office|im|play|places|tiles)(\/|$)/

/** Forwards requests to the mall server at `address`. */
export function realMall(address: string): (request: Request) => Promise<Response> {
  const mallUrl = address.replace(/\/*$/, '/')
  return async (request) => {
    if (samplePaths.test(new URL(request.url).pathname)) return new Response('Not found', { status: 404 })
    return forward(request, mallUrl).catch(() => new Response('The mall does not answer', { status: 502 }))
  }
}

async function forward(request: Request, mallUrl: string): Promise<Response> {
  const { pathname, search } = new URL(request.url)
  const headers = new Headers(request.headers)
  for (const name of [
    'host',
    'connection',
    'content-length',
    'transfer-encoding',
    'expect',
    'accept-encoding',
  ])
    headers.delete(name)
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
