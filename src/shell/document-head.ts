/*
 * Writes the top page's share data into the document title and head tags, again whenever reactive
 * state read on the way changes.
 */
import { watchEffect } from 'vue'
import { topPage } from '@/runtime/stack'
import { client_url } from './http'

const APP_NAME = 'Orbelle'

const isWebAddress = (address: string) => /^https?:\/\//i.test(address)

function setTag(tag: 'meta' | 'link', name: string, value?: string): void {
  const [key, field] = tag === 'meta' ? (['property', 'content'] as const) : (['rel', 'href'] as const)
  // Removing the old tag first keeps reruns from piling up duplicates, and an empty value leaves
  // no tag behind.
  document.head.querySelector(`${tag}[${key}="${name}"]`)?.remove()
  if (!value) return
  const element = document.head.appendChild(document.createElement(tag))
  element.setAttribute(key, name)
  element.setAttribute(field, value)
}

/** Keeps what a browser's own share reads in step with the top page. Gives a function that stops it. */
export function followTopPage(): () => void {
  return watchEffect(() => {
    const page = topPage()
    const barTitle = page?.view.title
    // The last result of `share` counts; without a page or a result, all three are undefined.
    const { title, path, image } = page?.call('share').at(-1) ?? {}
    document.title = title || barTitle || APP_NAME
    setTag('meta', 'og:title', document.title)
    // An empty path passes through and so removes the link.
    setTag('link', 'canonical', path && (isWebAddress(path) ? path : client_url(path)))
    setTag('meta', 'og:image', image)
  })
}
