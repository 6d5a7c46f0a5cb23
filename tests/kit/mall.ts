import { createMall } from '@mall/app'

export const ORIGIN = 'https://mall.example'

/** A fresh sample mall and a way to post to it, as a signed-in user or as nobody. */
export function freshMall() {
  const shop = createMall({ drawing: () => Promise.resolve(new Uint8Array()) })
  const ask = async (route: string, form: Record<string, string | number> = {}, userId = 0) => {
    const body = new URLSearchParams(Object.entries(form).map(([name, value]) => [name, String(value)]))
    if (userId) body.set('token', shop.mall.signIn(userId))
    const request = new Request(`${ORIGIN}/${route}`, { method: 'POST', body: body.toString() })
    // eslint-disable-next-line @typescript-eslint/no-explicit-any
    return (await (await shop.fetch(request)).json()) as { errcode: number; message: string; data: any }
  }
  const get = (path: string) => shop.fetch(new Request(ORIGIN + path))
  return { ...shop, ask, get }
}
