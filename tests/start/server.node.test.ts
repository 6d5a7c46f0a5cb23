/*
 * Drives the mall's host over real HTTP, and its form reader directly. Two servers start as the
 * file loads and serve several tests: the sample mall, and a proxy whose mall is that same sample,
 * so a request to the proxy passes through both. Comparing their replies shows what the host adds,
 * refuses or drops in front of a real mall. Tests that need a mall they control, or another host,
 * start their own server and close it when they finish.
 */
import { once } from 'node:events'
import { createServer, type ServerResponse } from 'node:http'
import { connect, type AddressInfo } from 'node:net'
import { networkInterfaces } from 'node:os'
import { text } from 'node:stream/consumers'
import { afterAll, expect, onTestFinished, test } from 'vitest'
import { createMall } from '@mall/app'
import { readForm } from '@mall/core/form'
import { realMall } from '@mall/host/real-mall'
import { nodeSurroundings, serveApp } from '@mall/host/start'

const MB = 1024 * 1024
/**
 * Port 0 lets the system choose a free port, so the address must be read from `url`.
 */
const sample = await serveApp(0, createMall(nodeSurroundings).fetch)
const proxy = await serveApp(0, realMall(sample.url), { isSample: () => false })
afterAll(() => [proxy, sample].forEach((server) => server.close()))

const search = '/app.goods/goods/search_goods'

// Repeating an index replaces its value and `[]` takes the next one: `a[0]=x`, `a[0]=y`, `a[]=z`
// give `['y', 'z']`. A key that is no number turns the list into an object, and a field that names
// `__proto__` is dropped while its neighbours stay.
test.each([
  ['a[]=x&a[]=y&b[0][]=z', { a: ['x', 'y'], b: [['z']] }],
  ['a[0]=x&a[0]=y&a[]=z', { a: ['y', 'z'] }],
  ['a[17]=x&a[k]=', { a: { 17: 'x', k: '' } }],
  ['a[__proto__][b]=x&c=1', { c: '1' }],
])('the form %s is read', (body, form) => expect(readForm(body)).toEqual(form))

// Quadratic work on these takes minutes.
test.each([
  ['appended fields', 'a[]=1&'.repeat(150_000)],
  ['open brackets', `a${'['.repeat(900_000)}=1`],
  ['nested fields', `a${'[b]'.repeat(300_000)}=1`],
])('a form with very many %s does not hold the server up', { timeout: 30_000 }, async (_, body) => {
  // Each body is about 900,000 bytes, below the 1,048,576 that the next test goes past, so it is
  // parsed and not refused for its size.
  const reply = await fetch(sample.url + search, { method: 'POST', body })
  expect(await reply.json()).toMatchObject({ errcode: 0 })
})

test.each([
  ['the sample mall', sample],
  ['a real mall', proxy],
])('in front of %s, huge forms are refused and large pictures pass', async (_, { url }) => {
  // Two bytes over 1 MB. The blob has a known length, while its stream is sent without one, so the
  // server has to count as it reads.
  const form = new Blob(['a=', 'x'.repeat(MB)])
  for (const body of [form, form.stream()]) {
    const request = { method: 'POST', body, duplex: 'half' }
    expect((await fetch(url + search, request)).status).toBe(413)
  }

  const body = new FormData()
  body.set('file', new File(['GIF89a', new Uint8Array(9 * MB)], 'large.gif'))
  const uploaded = await fetch(`${url}/app.util/upload/image`, { method: 'POST', body })
  expect(await uploaded.json()).toMatchObject({ errcode: 0 })
})

test('replies and drawings are compressed for those who accept it', async () => {
  const get = (address: string, encoding: string, method = 'GET') =>
    fetch(address, { method, headers: { 'accept-encoding': encoding } })
  const goods = await (await get(sample.url + search, 'gzip', 'POST')).json()
  for (const [address, method] of [
    [sample.url + search, 'POST'],
    [proxy.url + search, 'POST'],
    [goods.data.data.data[0].image, 'GET'],
  ]) {
    // `identity` has to be asked for, since fetch by itself accepts compressed replies. It also
    // unpacks them, so the two texts can be compared by length.
    const [packed, plain] = [await get(address, 'gzip', method), await get(address, 'identity', method)]
    expect([packed, plain].map(({ headers }) => headers.get('content-encoding'))).toEqual(['gzip', null])
    // Each reply has a session id of its own.
    expect((await packed.text()).length).toBe((await plain.text()).length)
  }
})

test.each(['/office', '/play/sign-in?provider=weixin', '/tiles/4/1/1.svg'])(
  '%s is served by the sample mall alone',
  async (path) => {
    expect((await fetch(sample.url + path)).status).toBe(200)
    // The sample behind the proxy would answer 200, so the 404 is the proxy's own.
    expect((await fetch(proxy.url + path)).status).toBe(404)
  },
)

test('other sites cannot frame the office', async () => {
  const { headers } = await fetch(`${sample.url}/office`)
  expect(headers.get('content-security-policy')).toBe("frame-ancestors 'self'")
})

test('other sites cannot read the office', async () => {
  const allowed = async (path: string) =>
    (await fetch(sample.url + path)).headers.get('access-control-allow-origin')
  expect([await allowed('/office'), await allowed('/tiles/4/1/1.svg')]).toEqual([null, '*'])
})

test.each(['Connection: close\r\nKeep-Alive: 300', 'Connection: close, Upgrade\r\nUpgrade: h2c'])(
  'the headers of a connection end in front of a real mall: %j',
  async (headers) => {
    const { hostname, port } = new URL(proxy.url)
    // A bare socket, because fetch does not let its caller set the `Connection` header.
    const socket = connect(Number(port), hostname)
    socket.write(`POST ${search} HTTP/1.1\r\nHost: mall\r\nContent-Length: 0\r\n${headers}\r\n\r\n`)
    // The reply is whole only when the server closes the connection.
    const reply = await text(socket)
    expect(reply).toMatch(/^HTTP\/1.1 200/)
    expect(reply.match(/^(connection|keep-alive): .*$/gim)).toEqual(['Connection: close'])
  },
)

test.each([
  ['before the reply', ''],
  ['in a reply without an end', 'x'.repeat(100_000)],
])('the mall is told when a phone gives up %s', async (_, piece) => {
  const mall = createServer().listen(0, '127.0.0.1')
  await once(mall, 'listening')
  const { url, close } = await serveApp(
    0,
    realMall(`http://127.0.0.1:${(mall.address() as AddressInfo).port}`),
  )
  onTestFinished(() => [mall, { close }].forEach((server) => void server.close()))

  const phone = new AbortController()
  const reply = fetch(url + search, { method: 'POST', signal: phone.signal })
  // Nothing is awaited between the fetch and this listener, so the request cannot arrive unheard.
  const [, answer] = (await once(mall, 'request')) as [unknown, ServerResponse]
  const gone = once(answer, 'close')
  if (piece) {
    answer.setHeader('content-type', 'application/json')
    // Each finished write starts the next, so the body never ends by itself.
    const write = () => void answer.write(piece, write)
    write()
    // The headers come while the body is still being written, so packing does not wait for its
    // end.
    expect((await reply).headers.get('content-encoding')).toBe('gzip')
  }
  phone.abort()
  await expect(reply.then((one) => one.text())).rejects.toThrow('aborted')
  await gone
})

const outside = Object.values(networkInterfaces())
  .flat()
  .find((one) => one?.family === 'IPv4' && !one.internal)?.address

test.skipIf(!outside)('the network reaches the server only when a host is given', async () => {
  const open = await serveApp(0, async () => new Response('here'), { host: '0.0.0.0' })
  onTestFinished(() => open.close())
  const fromOutside = (url: string) => fetch(`http://${outside}:${new URL(url).port}/office`)
  expect(await (await fromOutside(open.url)).text()).toBe('here')
  await expect(fromOutside(sample.url)).rejects.toThrow()
})
