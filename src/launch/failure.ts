import { getLocale } from '@/shell/request'

/** Inlined, because the text files may be what failed to load. */
const texts = {
  zh: { failed: '启动失败，请检查网络后重试', again: '重试', framed: '此页面不能在其他网页中显示' },
  en: {
    failed: 'Could not start. Check your network',
    again: 'Try again',
    framed: 'This page cannot be shown inside another site',
  },
}

/** Puts a message on the launch screen, once. */
function say(message: 'failed' | 'framed'): Element | undefined {
  const screen = document.querySelector('.launch')
  if (!screen || screen.matches('.failed')) return undefined
  screen.className = 'launch failed'
  screen.append(Object.assign(document.createElement('p'), { textContent: texts[getLocale()][message] }))
  return screen
}

export const showFramed = () => say('framed')

/** Says that the app did not come, and offers another try. */
export function showLaunchFailure(): void {
  const screen = say('failed')
  if (!screen) return
  const reload = () => location.reload()
  const textContent = texts[getLocale()].again
  screen.append(Object.assign(document.createElement('button'), { textContent, onclick: reload }))
  document.querySelector('.first-picture')?.remove()
  addEventListener('online', reload)
}
