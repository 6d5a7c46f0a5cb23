import { BASE, download, readPage, serverPage, type AppPage } from './version'

/*
 * One cache holds the files of all versions, under their hashed names, and one index.html. That page is stored
 * after all of its files: it is what makes a version the one that starts.
 */

const CACHE = 'orbelle-app'
const PARALLEL_DOWNLOADS = 4

/** Nothing when the file is not there, or storage is refused. */
export const cachedFile = (path: string): Promise<Response | undefined> =>
  caches.match(path, { cacheName: CACHE, ignoreVary: true }).catch(() => undefined)

export const cachedPage = (): Promise<AppPage | undefined> =>
  cachedFile(BASE)
    .then(readPage)
    .catch(() => undefined)

/** Many hosts answer an unknown path with index.html. */
const typeOf = (path: string) =>
  path.endsWith('.js') ? /javascript/ : path.endsWith('.css') ? /css/ : /^(?!text\/html)/

async function add(cache: Cache, path: string): Promise<void> {
  // The browser's HTTP cache has what the open page has loaded, but may also hold a wrong answer.
  const response = await download(path, typeOf(path), 'default').catch(() =>
    download(path, typeOf(path), 'reload'),
  )
  await cache.put(path, response)
}

/** The paths of a version's files, with its list; only the list's when that is not cached. */
async function filesOf(version: string): Promise<string[]> {
  const names = ((await (await cachedFile(version))?.json()) ?? []) as string[]
  return [version, ...names.map((name) => BASE + name)]
}

const cachedPaths = async (cache: Cache) => (await cache.keys()).map(({ url }) => new URL(url).pathname)

async function deleteAllBut(cache: Cache, versions: string[]): Promise<void> {
  const needed = new Set([BASE, ...(await Promise.all(versions.map(filesOf))).flat()])
  for (const path of await cachedPaths(cache)) {
    if (!needed.has(path)) await cache.delete(path, { ignoreVary: true })
  }
}

async function addMissing(cache: Cache, version: string): Promise<void> {
  const present = new Set(await cachedPaths(cache))
  const missing = (await filesOf(version)).filter((path) => !present.has(path))
  async function work(): Promise<void> {
    try {
      for (let path; (path = missing.pop());) await add(cache, path)
    } finally {
      // The first failure stops the other downloads too.
      missing.length = 0
    }
  }
  const results = await Promise.allSettled(Array.from({ length: PARALLEL_DOWNLOADS }, work))
  for (const result of results) if (result.status === 'rejected') throw result.reason
}

/**
 * Brings the cache to the server's version, going on where an earlier try stopped. `versionsInUse` gives the
 * versions that open windows run, or nothing when they are not all known; all others are deleted.
 */
export async function updateCache(versionsInUse?: () => Promise<string[] | undefined>): Promise<void> {
  const page = await serverPage()
  if (!page) return
  const cache = await caches.open(CACHE)
  try {
    if (!(await cachedFile(page.version))) await add(cache, page.version)
    const starting = (await cachedPage())?.version ?? page.version
    const inUse = await versionsInUse?.()
    if (inUse) await deleteAllBut(cache, [...inUse, starting, page.version])
    await addMissing(cache, page.version)
    await cache.put(BASE, page.response)
  } catch (error) {
    // Without room for two versions the old one would stay for ever. The next start comes from the server instead.
    if ((error as Error).name === 'QuotaExceededError') await cache.delete(BASE, { ignoreVary: true })
    throw error
  }
}
