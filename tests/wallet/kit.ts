import type { MallApp } from '@mall/app'
import { open as openApp, type OpenOptions } from '../kit'

/** Opens the app with the mall's services and the sent forms at hand. */
export async function open(path: string, options: OpenOptions) {
  let shop!: MallApp
  const app = await openApp(path, {
    ...options,
    mall(mall) {
      shop = mall
      return options.mall?.(mall)
    },
  })
  const onPage = (page: string) => app.onPage(page.slice(1))
  return { ...app, onPage, subjects: shop.subjects }
}

export type App = Awaited<ReturnType<typeof open>>
