import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import Icons from 'unplugin-icons/vite'
import { defineConfig, type Plugin } from 'vite'
import { contentPolicy, sampleMall } from './mall/host/vite-plugin.ts'
import { homeChunks } from './scripts/chunks.ts'
import { firstScript, oldestBrowsers } from './src/launch/vite-plugin.ts'
import { serviceWorker } from './src/offline/vite-plugin.ts'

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

/** Vant's reset comes later than ours: it would shrink all fields until iPhones zoom in, and hide the focus ring. */
const withoutVantReset = {
  postcssPlugin: 'without-vant-reset',
  Rule(rule: { selector: string; source?: { input: { file?: string } }; remove(): void }) {
    const inBase = /\/vant\/\w+\/style\/base\.css/.test(rule.source?.input.file ?? '')
    if (inBase && /^(body|a|input|ol)\b/.test(rule.selector)) rule.remove()
  },
}

/** Vant's icon font weighs 45 KB; the few icons that its parts use are drawn in our own file. */
const lightVantIcons: Plugin = {
  name: 'light-vant-icons',
  enforce: 'pre',
  resolveId: (source) =>
    source.endsWith('icon/index.css') ? at('./src/components/vant-icons.css') : undefined,
}

export const shared = {
  resolve: { alias: { '@mall': at('./mall'), '@': at('./src') } },
  css: { postcss: { plugins: [widths, withoutVantReset] } },
  plugins: [
    lightVantIcons,
    vue(),
    // The words beside an icon, or the label of its button, say what it means.
    Icons({ compiler: 'vue3', iconCustomizer: (_, __, icon) => void (icon['aria-hidden'] = 'true') }),
  ],
}

export default defineConfig({
  ...shared,
  base,
  plugins: [
    ...shared.plugins,
    sampleMall(),
    homeChunks(),
    firstScript(base),
    contentPolicy(),
    serviceWorker(base),
  ],
  build: { target: oldestBrowsers, modulePreload: { polyfill: false } },
})
