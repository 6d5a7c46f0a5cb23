import { getLocale } from '@/shell/request'
import type { Locale } from '@/texts'
import { requestHome } from './first-home'
import { showFirstPicture } from './first-picture'

/*
 * Stands in the built index.html itself. It fetches what the first page needs all at once, not one file after
 * the other, and starts the app. Keep what it imports small.
 */

/** The files of a page: its code and styles, and its texts in each language. */
export type PageFiles = Record<'code' | Locale, string[]>

/** Filled in by the build. */
declare const FILES: { entry: string; app: PageFiles; goods: PageFiles }

/** Delay other downloads so that the first picture comes sooner. */
const HEAD_START_MS = 100
/** The app's start, which keeps a phone busy, waits for the picture no longer than this. */
const PATIENCE_MS = 600

function fetchFiles(files: PageFiles): void {
  for (const href of [...files.code, ...files[getLocale()]]) {
    const kind = href.endsWith('.css') ? { rel: 'preload', as: 'style' } : { rel: 'modulepreload' }
    document.head.append(Object.assign(document.createElement('link'), { ...kind, crossOrigin: '', href }))
  }
}

function start(): void {
  const entry = import(/* @vite-ignore */ FILES.entry)
  // One that was cut off may run without an error.
  void entry.finally(() => window.appEntered || dispatchEvent(new CustomEvent('launch-failed')))
}

/**
 * The app does not run inside itself. An outside page that it shows may lead the frame here, and would then have
 * the shopper's taps on what passes for that page. Frames without an origin get none of the app's files anyway.
 */
function isInsideItself(): boolean {
  if (origin === 'null') return true
  for (let outer: Window = window; outer !== outer.parent;) {
    outer = outer.parent
    try {
      if (outer.document.querySelector('#app > .app')) return true
    } catch {
      // Another site's.
    }
  }
  return false
}

function launch(): void {
  const picture = showFirstPicture()
  if (!picture) {
    requestHome()
    fetchFiles(FILES.app)
    return start()
  }
  const pictureOr = (ms: number) => Promise.race([picture, new Promise((done) => setTimeout(done, ms))])
  void pictureOr(HEAD_START_MS).then(() => [FILES.app, FILES.goods].forEach(fetchFiles))
  void pictureOr(PATIENCE_MS).then(start)
}

if (isInsideItself()) dispatchEvent(new CustomEvent('launch-failed', { detail: 'framed' }))
else launch()
