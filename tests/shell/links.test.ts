/*
 * Follows addresses into and out of the app: the links it shares, the deep links and configured
 * routes it opens, and the title, canonical address and picture it writes into the document.
 * `head` reads the last three from the real document, which outlives a single test, so an element
 * added by a test is removed again.
 */
import { expect, onTestFinished, test } from 'vitest'
import { navigateBack, topPage } from '@/runtime/stack'
import { client_url } from '@/shell/http'
import { openRouteConfig } from '@/shell/route-config'
import { store } from '@/shell/store'
import { open, until } from '../kit'

const GOODS = 'pages-other/pages/goods/goods_detail/goods_detail'

/**
 * A missing element gives `undefined`, which is how the tests tell that there is no picture.
 */
const head = () => ({
  title: document.title,
  address: document.querySelector<HTMLLinkElement>('link[rel=canonical]')?.href,
  picture: document.querySelector<HTMLMetaElement>('meta[property="og:image"]')?.content,
})

// The bare numeric `http` address gets port 8080, one with a port keeps it, and the `https` names
// get none. A final slash in the setting makes no difference.
test.each([
  ['http://192.168.1.5/', 'http://192.168.1.5:8080/h5/a/b'],
  ['http://192.168.1.5:8080/', 'http://192.168.1.5:8080/h5/a/b'],
  ['https://mall1920.example/', 'https://mall1920.example/h5/a/b'],
  ['https://mall.example', 'https://mall.example/h5/a/b'],
])('with the mall at %s a shared link reads %s', (content, link) => {
  const meta = Object.assign(document.createElement('meta'), { name: 'mall-url', content })
  document.head.append(meta)
  onTestFinished(() => meta.remove())
  expect(client_url('/a/b')).toBe(link)
})

test.each(['/', '/pages/cart/cart/cart'])(
  'a deep link in the address %s opens its page, once',
  async (path) => {
    const app = await open(path, { query: { launch: `orbelle://${GOODS}?id=101` } })
    await app.onPage(GOODS)
    // If it stayed in the history entry, coming back to that entry could open the page again.
    expect(JSON.stringify(history.state)).not.toContain('launch')
  },
)

test('a link whose tab flag is "0" opens an ordinary page', async () => {
  const app = await open()
  // The string `0` is truthy in JavaScript, so the flag has to be judged by its value.
  openRouteConfig({ type: 'app', route: 'goods', url: `/${GOODS}?id=101`, is_tabbar: '0' })
  await app.onPage(GOODS)
})

test('the document’s title, address and picture follow the top page and its data', async () => {
  let release = () => {}
  const app = await open(`/${GOODS}`, {
    signedIn: true,
    query: { id: 101 },
    // Holds every request from the start, so the page is first seen without data and thus without
    // a picture.
    network: (network) => (release = network.hold('*', Infinity)),
  })
  await app.settled()
  expect(head().picture).toBeUndefined()
  release()
  await until(() => head().picture)
  expect(head().address).toBe(`${location.origin}/h5/${GOODS}?id=101`)
  await app.see(head().title)

  navigateBack()
  await app.settled()
  // Back on the home, the goods picture must be gone. The address now carries the user's invite
  // code, though the page's own query stays empty.
  expect(head()).toEqual({
    title: expect.not.stringContaining('page_title'),
    address: `${location.origin}/h5/pages/index/home/home?invite_code=${store.userInfo!.invite_code}`,
    picture: undefined,
  })
  expect(topPage()!.query).toEqual({})
})
