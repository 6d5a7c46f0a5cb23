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
  /** What the host has written into it: which mall is behind the app. */
  settings: string
}

export const runningVersion = () => document.querySelector<HTMLMetaElement>('meta[name="app-files"]')?.content

/** Nothing for any other page, such as a captive portal's. */
export async function readPage(response: Response | undefined): Promise<AppPage | undefined> {
  if (!response) return undefined
  const html = await response.text()
  const version = /<meta name="app-files" content="([^"]+)"/.exec(html)?.[1]
  const settings = String(html.match(/<meta name="(sample-mall|mall-url)"[^>]*>/g))
  // A new response, because a fetched one is aborted when its time limit is over.
  return version
    ? { response: new Response(html, { headers: response.headers }), version, settings }
    : undefined
}

/** Throws unless the answer is a plain success of the given type. */
export async function download(path: string, type: RegExp, cache: RequestCache): Promise<Response> {
  const response = await fetch(path, { cache, priority: 'low', signal: timeoutSignal(TIMEOUT_MS) })
  if (
    response.status === 200 &&
    !response.redirected &&
    type.test(response.headers.get('content-type') ?? '')
  )
    return response
  throw new Error(`The server did not send ${path}`)
}

/** The version that the server has now; nothing when it cannot be reached. */
export const serverPage = (): Promise<AppPage | undefined> =>
  download(BASE, /html/, 'no-store')
    .then(readPage)
    .catch(() => undefined)
