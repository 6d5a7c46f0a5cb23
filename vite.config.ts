import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import Icons from 'unplugin-icons/vite'
import Components from 'unplugin-vue-components/vite'
import { build, defineConfig, type Plugin, type Rolldown } from 'vite'
import { contentPolicy, sampleMall } from './mall/vite-plugin.ts'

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

/**
 * What the entry needs next is fetched beside it, not after it: the app, and the texts of most people. The app is
 * only fetched: to read it through as well would hold up the first picture.
 */
const fetchedAhead: Plugin = {
  name: 'fetched-ahead',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    handler: (_, { bundle = {} }) => {
      const links = Object.values(bundle).flatMap((file) => {
        const source = (file.type === 'chunk' && file.facadeModuleId) || ''
        if (/texts\/zh\/(common|index)\.ts$/.test(source))
          return { rel: 'modulepreload', href: file.fileName }
        if (file.type !== 'chunk' || !source.endsWith('/src/start-app.ts')) return []
        const styles = [...(file.viteMetadata?.importedCss ?? [])]
        return [
          { rel: 'preload', as: 'script', href: file.fileName },
          ...styles.map((href) => ({ rel: 'preload', as: 'style', href })),
        ]
      })
      return links.map((link) => ({
        tag: 'link',
        attrs: { ...link, crossorigin: true, href: `/h5/${link.href}` },
        injectTo: 'head' as const,
      }))
    },
  },
}

/** A script of a few lines that stands in the page itself, so that it runs before anything else is there. */
const firstScript: Plugin = {
  name: 'first-script',
  apply: 'build',
  async transformIndexHtml(html) {
    const built = await build({
      configFile: false,
      logLevel: 'warn',
      base: '/h5/',
      resolve: shared.resolve,
      publicDir: false,
      build: {
        write: false,
        target: 'es2022',
        lib: { entry: at('./src/first-picture.ts'), formats: ['iife'], name: 'first' },
      },
    })
    const [first] = (built as Rolldown.RolldownOutput[])[0]!.output
    return html.replace('<!-- first script -->', () => `<script>${first.code.trim()}</script>`)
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
  base: '/h5/',
  plugins: [...shared.plugins, sampleMall(), firstScript, fetchedAhead, contentPolicy()],
  build: { target: 'es2022', modulePreload: { polyfill: false } },
})
