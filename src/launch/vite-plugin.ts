import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { build, normalizePath, type Plugin, type Rolldown } from 'vite'
import type { PageFiles } from './first-script.ts'

/** Syntax and styles are compiled for these; lint keeps newer built-ins out. */
export const oldestBrowsers = ['chrome97', 'ios15.4', 'safari15.4']

const inSrc = (path: string) => join(fileURLToPath(import.meta.url), '../..', path)

/** The built files that these sources need to run: their own, what they import, and the styles of both. */
function filesOf(bundle: Rolldown.OutputBundle, ...sources: string[]): string[] {
  const chunks = Object.values(bundle).filter((file) => file.type === 'chunk')
  const needed = new Set(
    sources.map((source) => {
      const chunk = chunks.find((one) => one.moduleIds.includes(normalizePath(inSrc(source))))
      if (!chunk) throw new Error(`The build has no file for ${source}`)
      return chunk
    }),
  )
  for (const { imports } of needed) {
    for (const chunk of chunks) if (imports.includes(chunk.fileName)) needed.add(chunk)
  }
  return [...needed].flatMap((chunk) => [chunk.fileName, ...(chunk.viteMetadata?.importedCss ?? [])])
}

/** Builds a source with all that it imports into one plain script, apart from the app. */
export async function buildScript(source: string, base: string, define = {}): Promise<string> {
  const built = await build({
    configFile: false,
    logLevel: 'warn',
    base,
    resolve: { alias: { '@': inSrc('') } },
    publicDir: false,
    define,
    build: {
      write: false,
      target: oldestBrowsers,
      lib: { entry: inSrc(source), formats: ['iife'], name: 'script' },
    },
  })
  return (built as Rolldown.RolldownOutput[])[0]!.output[0].code.trim()
}

/**
 * Puts a script of a few lines in the place of the entry, so that it runs before anything else is there, and
 * another before the styles, which says so when the start fails.
 */
export const firstScript = (base: string): Plugin => ({
  name: 'first-script',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    async handler(html, { bundle = {}, chunk }) {
      const page = (code: string[], sections: string[], known: string[] = []): PageFiles => {
        const files = (sources: string[]) =>
          filesOf(bundle, ...sources)
            .map((file) => base + file)
            .filter((file) => !known.includes(file))
        const texts = (locale: string) => files(sections.map((section) => `texts/${locale}/${section}.ts`))
        return { code: files(code), zh: texts('zh'), en: texts('en') }
      }
      const app = page(['main.ts', 'start-app.ts'], ['common', 'index'])
      const goodsPage = 'packages/pages-other/pages/goods/goods_detail/goods_detail.vue'
      const goods = page([goodsPage], ['goods'], app.code)
      const FILES = JSON.stringify({ entry: base + chunk!.fileName, app, goods })
      const script = await buildScript('launch/first-script.ts', base, { FILES })
      const failure = await buildScript('launch/failure.ts', base)
      return html
        .replace(/\s*<script type="module".*?<\/script>/, '')
        .replace('<style>', () => `<script>${failure}</script><style>`)
        .replace('</body>', () => `<script>${script}</script></body>`)
    },
  },
})
