import { createHash } from 'node:crypto'
import type { Plugin, Rolldown } from 'vite'
import { buildScript } from '../launch/vite-plugin.ts'

function fileList(bundle: Rolldown.OutputBundle): { name: string; text: string } {
  const files = Object.values(bundle).filter(({ fileName }) => fileName.startsWith('assets/'))
  const sizeOf = (file: (typeof files)[0]) => Buffer.byteLength('code' in file ? file.code : file.source)
  const text = JSON.stringify(files.map((file) => `${file.fileName}#${sizeOf(file)}`).sort())
  return { name: `assets/files-${createHash('sha256').update(text).digest('hex').slice(0, 12)}.json`, text }
}

/** Adds the service worker and the list of the files that it keeps, with their sizes. Names that list in index.html. */
export function serviceWorker(base: string): Plugin {
  return {
    name: 'service-worker',
    apply: 'build',
    generateBundle: {
      // After Vite has written index.html and dropped the scripts that held only styles.
      order: 'post',
      async handler(_, bundle) {
        const list = fileList(bundle)
        const page = bundle['index.html'] as Rolldown.OutputAsset
        page.source = String(page.source).replace(
          '</body>',
          `<meta name="app-files" content="${base + list.name}" /></body>`,
        )
        this.emitFile({ type: 'asset', fileName: list.name, source: list.text })
        const source = await buildScript('offline/service-worker.ts', base)
        this.emitFile({ type: 'asset', fileName: 'service-worker.js', source })
      },
    },
  }
}
