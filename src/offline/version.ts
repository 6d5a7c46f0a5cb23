import { timeoutSignal } from '@/phone/timeout'

/*
 * A build's index.html names the list of its files, at its very end: one that was cut off names none. The list's own
 * name is a hash of it, so its address also serves as the version.
 */

export const BASE = import.meta.env.BASE_URL
export const CACHE = 'orbelle-app'

const TIMEOUT_MS = 30_000

export interface ListedFile {
  path: string
  /** In bytes; older builds name none. */
  size?: number
}

/** Each row is a name with its size as an anchor, which older workers request as it stands. */
export const readList = (rows: string[]): ListedFile[] =>
  rows.map((row) => {
    const [name, size] = row.split('#')
    return { path: BASE + name, size: Number(size) }
  })

/** The index.html of a build, as a server has sent it. */
export interface AppPage {
  response: Response
  version: string
  html: string
}

export const runningVersion = () => document.querySelector<HTMLMetaElement>('meta[name="app-files"]')?.content

/** Nothing for any other page, such as a captive portal's. */
export async function readPage(response: Response | undefined): Promise<AppPage | undefined> {
  if (!response) return undefined
  const html = await response.text()
  // The path alone, since a host may write the tag in another way. This line stands in that page as well, and must
  // not find itself.
  const version = RegExp(`${BASE}assets/files-[\\w.]+json`).exec(html)?.[0]
  // A new response, because a fetched one is aborted when its time limit is over.
  return version ? { response: new Response(html, { headers: response.headers }), version, html } : undefined
}

export const request = (path: string, cache: RequestCache, patienceMs = TIMEOUT_MS): Promise<Response> =>
  fetch(path, { cache, priority: 'low', signal: timeoutSignal(patienceMs) })

/** The version that the server has now; nothing when it does not send the app. The worker lets this request pass. */
export const serverPage = (patienceMs?: number): Promise<AppPage | undefined> =>
  request(BASE, 'no-store', patienceMs)
    .then(readPage)
    .catch(() => undefined)
