import { getLocale } from '@/shell/request'

/** Inlined, because the text files may be what failed to load. */
const texts = {
  zh: ['启动失败，请检查网络后重试', '重试'],
  en: ['Could not start. Check your network', 'Try again'],
}

/** Says on the launch screen that the app did not come, and offers another try. */
export function showLaunchFailure(): void {
  const screen = document.querySelector('.launch')
  if (!screen || screen.matches('.failed')) return
  const [message, again] = texts[getLocale()]
  const reload = () => location.reload()
  screen.className = 'launch failed'
  screen.append(
    Object.assign(document.createElement('p'), { textContent: message }),
    Object.assign(document.createElement('button'), { textContent: again, onclick: reload }),
  )
  document.querySelector('.first-picture')?.remove()
  addEventListener('online', reload)
}
