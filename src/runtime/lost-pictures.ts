import { onReconnect } from './network'

/** A picture that could not be fetched leaves its place empty, and comes once there is a network again. */
const isLost = (picture: HTMLImageElement) => picture.complete && !picture.naturalWidth

addEventListener(
  'error',
  ({ target }) => {
    if (!(target instanceof HTMLImageElement)) return
    target.style.visibility = 'hidden'
    target.addEventListener('load', () => (target.style.visibility = ''), { once: true })
  },
  true,
)

onReconnect(() => {
  for (const picture of document.images) {
    const address = picture.getAttribute('src')
    if (address && isLost(picture)) picture.src = address
  }
})
