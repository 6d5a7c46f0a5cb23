import { keepAppOnPhone } from './offline'

declare global {
  interface Window {
    /** This script has run to its end. */
    appEntered?: boolean
  }
}

// On a desk, the mouse stands for the finger.
if (!('ontouchstart' in window)) void import('./runtime/mouse-swipes')

// An import of this kind waits for the app's styles, without their holding up the launch screen.
import('./start-app')
  .then(async ({ startApp, onReconnect }) => {
    const styles = getComputedStyle(document.documentElement)
    if (!styles.getPropertyValue('--styles-whole')) throw new Error('The styles did not come whole')
    await startApp(document.querySelector('#app')!)
    void keepAppOnPhone(onReconnect)
  })
  .catch((error: unknown) => {
    console.error(error)
    // A script in index.html listens.
    dispatchEvent(new CustomEvent('launch-failed'))
  })

window.appEntered = true
