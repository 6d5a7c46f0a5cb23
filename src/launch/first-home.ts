import { homeRequest } from '@/features/page-builder/home-request'
import type { DiyPageReply } from '@/records/page-builder'
import type { ApiReply } from '@/records/reply'
import { preloadRequest, type RawReply } from '@/shell/request'

const base = import.meta.env.BASE_URL
const addresses = [base, `${base}pages/index/home/home`]

/** How many widgets the first screen shows, and how many pictures of each; a banner shows one. */
const [WIDGETS, PICTURES] = [8, 10]

/** Requests the home, if the app starts there, while it is still downloading. */
export const requestHome = (): Promise<RawReply> | undefined =>
  addresses.includes(location.pathname) ? preloadRequest(homeRequest.route, homeRequest.params) : undefined

/** Fetches what is seen first, which the app will show a moment later. */
export function fetchPictures({ text }: RawReply): void {
  const { components = [] } = (JSON.parse(text) as ApiReply<DiyPageReply>).data.diy_page
  for (const com of components.slice(0, WIDGETS)) {
    const pictures = [...JSON.stringify(com).matchAll(/"(?:src|iconimg)":("[^"]+")/g)]
    for (const [, address] of pictures.slice(0, com.name === 'baseImageBanner' ? 1 : PICTURES))
      new Image().src = JSON.parse(address!) as string
  }
}
