import { keepAppOnPhone } from './offline'

// On a desk, the mouse stands for the finger.
if (!('ontouchstart' in window)) void import('./runtime/mouse-swipes')

// An import of this kind waits for the app's styles, without their holding up the launch screen.
import('./start-app')
  .then(async ({ startApp, onReconnect }) => {
    await startApp(document.querySelector('#app')!)
    void keepAppOnPhone(onReconnect)
  })
  .catch((error: unknown) => {
    console.error(error)
    // The script in index.html listens.
    dispatchEvent(new Event('launch-failed'))
  })
