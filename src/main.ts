// On a desk, the mouse stands for the finger.
if (!('ontouchstart' in window)) void import('@vant/touch-emulator')

void Promise.resolve(window.firstPicture)
  .then(() => import('./start-app'))
  .then(({ startApp }) => startApp(document.querySelector('#app')!))
