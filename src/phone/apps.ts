import { attempt, no, type Answer } from './answer'
import { leaveUnasked } from './leave'
import { play } from './played'

export interface Apps {
  /** Opens an address outside the app: a web page, or an app by its scheme (`missing` when no app takes it). */
  openUrl(url: string): Promise<Answer>
  /** Starts an app by its package name (Android) or action (iOS), which no browser can. */
  launch(app: string, data?: Record<string, unknown>): Promise<Answer>
  /** Opens a WeChat mini-program by its original id; settles when the person comes back. `missing` in a browser. */
  openMiniProgram(id: string, path: string): Promise<Answer>
}

/** These run code, read the phone's files or steer the browser. Any other scheme is some app's own. */
const unsafeSchemes =
  /^(javascript|vbscript|data|blob|file|filesystem|content|jar|about|view-source|chrome|intent|android-app):$/

export const apps: Apps = {
  openUrl: (url) =>
    attempt(async () => {
      const address = new URL(url, location.href)
      if (/^https?:$/.test(address.protocol)) return openPage(address.href)
      return unsafeSchemes.test(address.protocol) ? no('refused', address.protocol) : openScheme(address.href)
    }),

  launch: async () => no('missing'),

  async openMiniProgram(id, path) {
    const answer = await play('mini-program', { id, path })
    return answer.ok || answer.reason === 'cancelled' ? { ok: true } : answer
  },
}

function openPage(address: string): Answer {
  const page = window.open('', '_blank')
  if (!page) return no('refused', 'The browser opens no window')
  page.opener = null
  page.location.replace(address)
  return { ok: true }
}

/** A browser does not tell whether an app took the address, but then the page is hidden. */
async function openScheme(address: string): Promise<Answer> {
  let left = false
  const leave = (): void => void (left = true)
  addEventListener('blur', leave, { once: true })
  leaveUnasked(() => (location.href = address))
  await new Promise((resolve) => setTimeout(resolve, 1500))
  removeEventListener('blur', leave)
  return left || document.hidden ? { ok: true } : no('missing')
}
