import {
  BASE,
  CACHE,
  readList,
  readPage,
  request,
  serverPage,
  type AppPage,
  type ListedFile,
} from './version'

/*
 * One cache holds the files of all versions, under their hashed names, and one index.html. That page is stored
 * after all of its files: it is what makes a version the one that starts.
 */

const PARALLEL_DOWNLOADS = 4
const DAY_MS = 86_400_000

/** On the stored page: all files of its version are whole. The app's first workers took them as they came. */
const WHOLE = 'x-files-whole'
/** On the stored page: the newer version whose files have come changed, and when they first and last did. */
const CHANGED = 'x-changed'

/** Nothing when the file is not there, or storage is refused. */
export const cachedFile = (path: string): Promise<Response | undefined> =>
  caches.match(path, { cacheName: CACHE, ignoreVary: true }).catch(() => undefined)

export const cachedPage = (): Promise<AppPage | undefined> =>
  cachedFile(BASE)
    .then(readPage)
    .catch(() => undefined)

/** A file has come to its end, in another size than that of the build. */
class ChangedFile extends Error {}

/** Many hosts answer an unknown path with index.html. */
const typeOf = (path: string) =>
  path.endsWith('.js') ? /javascript/ : path.endsWith('.css') ? /css/ : /^(?!text\/html)/

/** A file that the server has only half of comes like any other: it is stored when `isWhole` says so. */
async function add(cache: Cache, path: string, isWhole: (copy: Response) => Promise<unknown>): Promise<void> {
  async function fetchWhole(mode: RequestCache): Promise<Response> {
    const response = await request(path, mode)
    const type = response.headers.get('content-type') ?? ''
    if (response.status !== 200 || response.redirected || !typeOf(path).test(type))
      throw new Error(`The server did not send ${path}`)
    if (await isWhole(response.clone())) return response
    throw new ChangedFile(`The server has not all of ${path}`)
  }
  // The browser's HTTP cache has what the open page has loaded, but may also hold a wrong answer.
  await cache.put(path, await fetchWhole('default').catch(() => fetchWhole('reload')))
}

/** Nothing when the list of a version's files is not cached. */
const filesOf = (version: string): Promise<ListedFile[] | undefined> =>
  cachedFile(version)
    .then(async (file) => file && readList(await file.json()))
    .catch(() => undefined)

const cachedPaths = async (cache: Cache) => (await cache.keys()).map(({ url }) => new URL(url).pathname)

async function deleteAllBut(cache: Cache, versions: string[]): Promise<void> {
  const files = (await Promise.all(versions.map(filesOf))).flat()
  const needed = new Set([BASE, ...versions, ...files.map((file) => file?.path)])
  for (const path of await cachedPaths(cache)) {
    if (!needed.has(path)) await cache.delete(path, { ignoreVary: true })
  }
}

async function addMissing(cache: Cache, version: string): Promise<void> {
  const files = (await filesOf(version)) ?? []
  async function work(): Promise<void> {
    try {
      for (let file; (file = files.pop());) {
        const { path, size } = file
        const isWhole = async (copy: Response) => !size || (await copy.blob()).size === size
        const present = await cachedFile(path)
        if (!present || !(await isWhole(present))) await add(cache, path, isWhole)
      }
    } finally {
      // The first failure stops the other downloads too.
      files.length = 0
    }
  }
  const results = await Promise.allSettled(Array.from({ length: PARALLEL_DOWNLOADS }, work))
  for (const result of results) if (result.status === 'rejected') throw result.reason
}

const changedFiles = ({ response }: AppPage): string[] => response.headers.get(CHANGED)?.split(' ') ?? []

/** The version whose files the host has gone on changing for a day: they will never fit. */
export function unfitVersion(stored: AppPage): string | undefined {
  const [version, first, last] = changedFiles(stored)
  return Number(last) - Number(first) > DAY_MS ? version : undefined
}

/**
 * Brings the cache to the server's version, going on where an earlier try stopped. `versionsInUse` gives the
 * versions that open windows run, or nothing when they are not all known; all others are deleted.
 */
export async function updateCache(versionsInUse?: () => Promise<string[] | undefined>): Promise<void> {
  const page = await serverPage()
  if (!page) return
  const cache = await caches.open(CACHE)
  const stored = await cachedPage()
  const isWhole = stored?.version === page.version && stored.response.headers.has(WHOLE)
  try {
    const inUse = await versionsInUse?.()
    // Before anything is added: the phone may be full.
    if (inUse) await deleteAllBut(cache, [...inUse, stored?.version ?? page.version, page.version])
    if (isWhole && stored.html === page.html) return
    if (!(await filesOf(page.version))) await add(cache, page.version, (copy) => copy.json())
    if (!isWhole) await addMissing(cache, page.version)
    page.response.headers.set(WHOLE, 'true')
    await cache.put(BASE, page.response)
  } catch (error) {
    // Without room for two versions the old one would stay for ever. The next start comes from the server instead.
    if ((error as Error).name === 'QuotaExceededError' && !isWhole)
      await cache.delete(BASE, { ignoreVary: true })
    // Files that do not come at all will: a deployment is under way, or the line is bad.
    if (stored && error instanceof ChangedFile) {
      const [version, first] = changedFiles(stored)
      const now = Date.now()
      const since = version === page.version ? Math.min(Number(first), now) : now
      stored.response.headers.set(CHANGED, `${page.version} ${since} ${now}`)
      await cache.put(BASE, stored.response)
    }
    throw error
  }
}
