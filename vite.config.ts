import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import Icons from 'unplugin-icons/vite'
import Components from 'unplugin-vue-components/vite'
import { build, defineConfig, normalizePath, type Plugin, type Rolldown } from 'vite'
import { contentPolicy, sampleMall } from './mall/host/vite-plugin.ts'
import type { PageFiles } from './src/first-script.ts'

const base = '/h5/'
const at = (path: string) => fileURLToPath(new URL(path, import.meta.url))

/**
 * Sizes follow the app's width: 750rpx is all of it, and the root font size is a 7.5th. Vant's sizes, drawn
 * for a width of 375, follow too; hairlines stay.
 */
const widths = {
  postcssPlugin: 'app-widths',
  Declaration(declaration: { value: string; source?: { input: { file?: string } } }) {
    const { value } = declaration
    const rem = (text: string, factor: number) => `${Number((Number(text) * factor).toFixed(4))}rem`
    if (value.includes('rpx')) {
      declaration.value = value.replace(/(-?[\d.]+)rpx\b/g, (_, size) => rem(size, 0.01))
    } else if (value.includes('px') && declaration.source?.input.file?.includes('/vant/')) {
      declaration.value = value.replace(/(-?[\d.]+)px\b/g, (whole, size) =>
        Math.abs(Number(size)) <= 1 ? whole : rem(size, 0.02),
      )
    }
  },
}

/** Vant's icon font weighs 45 KB; the few icons that its parts use are drawn in our own file. */
const lightVantIcons: Plugin = {
  name: 'light-vant-icons',
  enforce: 'pre',
  resolveId: (source) =>
    source.endsWith('icon/index.css') ? at('./src/components/vant-icons.css') : undefined,
}

/** The built files that these sources need to run: their own, what they import, and the styles of both. */
function filesOf(bundle: Rolldown.OutputBundle, ...sources: string[]): string[] {
  const chunks = Object.values(bundle).filter((file) => file.type === 'chunk')
  const needed = new Set(
    sources.map((source) => {
      const chunk = chunks.find((one) => one.moduleIds.includes(normalizePath(at(`./src/${source}`))))
      if (!chunk) throw new Error(`The build has no file for ${source}`)
      return chunk
    }),
  )
  for (const { imports } of needed) {
    for (const chunk of chunks) if (imports.includes(chunk.fileName)) needed.add(chunk)
  }
  return [...needed]
    .flatMap((chunk) => [chunk.fileName, ...(chunk.viteMetadata?.importedCss ?? [])])
    .map((file) => base + file)
}

/** Puts a script of a few lines in the place of the entry, so that it runs before anything else is there. */
const firstScript: Plugin = {
  name: 'first-script',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    async handler(html, { bundle = {}, chunk }) {
      const page = (code: string[], sections: string[], known: string[] = []): PageFiles => {
        const files = (sources: string[]) =>
          filesOf(bundle, ...sources).filter((file) => !known.includes(file))
        const texts = (locale: string) => files(sections.map((section) => `texts/${locale}/${section}.ts`))
        return { code: files(code), zh: texts('zh'), en: texts('en') }
      }
      const app = page(['main.ts', 'start-app.ts'], ['common', 'index'])
      const goodsPage = 'packages/pages-other/pages/goods/goods_detail/goods_detail.vue'
      const goods = page([goodsPage], ['goods'], app.code)
      const built = await build({
        configFile: false,
        logLevel: 'warn',
        base,
        resolve: shared.resolve,
        publicDir: false,
        define: { FILES: JSON.stringify({ entry: base + chunk!.fileName, app, goods }) },
        build: {
          write: false,
          target: 'es2022',
          lib: { entry: at('./src/first-script.ts'), formats: ['iife'], name: 'first' },
        },
      })
      const [first] = (built as Rolldown.RolldownOutput[])[0]!.output
      return html
        .replace(/\s*<script type="module".*?<\/script>/, '')
        .replace('</body>', () => `<script>${first.code.trim()}</script></body>`)
    },
  },
}

export const shared = {
  resolve: { alias: { '@mall': at('./mall'), '@': at('./src') } },
  css: { postcss: { plugins: [widths] } },
  plugins: [
    lightVantIcons,
    vue(),
    // The words beside an icon, or the label of its button, say what it means.
    Icons({ compiler: 'vue3', iconCustomizer: (_, __, icon) => void (icon['aria-hidden'] = 'true') }),
    Components({ dirs: [], resolvers: [VantResolver()], dts: 'components.d.ts' }),
  ],
}

export default defineConfig({
  ...shared,
  base,
  plugins: [...shared.plugins, sampleMall(), firstScript, contentPolicy()],
  build: { target: 'es2022', modulePreload: { polyfill: false } },
})
