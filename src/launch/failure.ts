import { renewFiles } from '@/offline/renew'
import { runningVersion, serverPage } from '@/offline/version'
import { getLocale } from '@/shell/request'

/*
 * Stands early in the built index.html, to say what has become of the start when the rest of that page, or of the
 * app, did not come whole. Whoever finds the start failed dispatches `launch-failed`.
 */

/** Inlined, because the text files may be what failed to load. */
const texts = {
  zh: { failed: '启动失败，请检查网络后重试', again: '重试', framed: '此页面不能在其他网页中显示' },
  en: {
    failed: 'Could not start. Check your network',
    again: 'Try again',
    framed: 'This page cannot be shown inside another site',
  },
}

declare global {
  interface Window {
    /** Only in the built app, which need not bring it a second time. */
    renewFiles?: typeof renewFiles
  }
}
window.renewFiles = renewFiles

type Message = Exclude<keyof typeof texts.zh, 'again'>

/** Puts a message on the launch screen, once. */
function say(message: Message, screen: Element | null): void {
  if (!screen || screen.matches('.failed')) return
  const words = texts[getLocale()]
  const text = Object.assign(document.createElement('p'), { textContent: words[message] })
  const button = Object.assign(document.createElement('button'), { textContent: words.again, onclick: retry })
  async function retry(): Promise<void> {
    button.disabled = true
    // A reload would leave these words for whatever a failing server sends.
    if (!(await serverPage(10_000))) return void (button.disabled = false)
    await renewFiles()
    location.reload()
  }
  screen.className = 'launch failed'
  screen.append(text)
  if (message === 'framed') return
  screen.append(button)
  document.querySelector('.first-picture')?.remove()
  addEventListener('online', retry)
}

addEventListener('launch-failed', ({ detail }: CustomEventInit<Message>) =>
  say(detail ?? 'failed', document.querySelector('.launch')),
)
addEventListener('DOMContentLoaded', () => {
  if (!runningVersion()) say('failed', document.querySelector('.launch') ?? document.body)
})
