import { playwright } from '@vitest/browser-playwright'
import { defineConfig } from 'vitest/config'
import { sampleMall } from './mall/host/vite-plugin.ts'
import { findBrowser } from './scripts/browser.ts'
import { shared } from './vite.config.ts'

/** Tests of the mall itself and of the whole program need no page around them. */
const inNode = ['tests/mall/**/*.test.ts', 'tests/**/*.node.test.ts']

export default defineConfig({
  test: {
    projects: [
      {
        ...shared,
        test: { name: 'node', include: inNode, environment: 'node', testTimeout: 60_000 },
      },
      {
        ...shared,
        plugins: [...shared.plugins, sampleMall()],
        define: { 'process.env.NODE_ENV': '"test"' },
        // All are named, since one that is found late makes the server start its pages anew.
        optimizeDeps: {
          noDiscovery: true,
          include: [
            'vue',
            'hono',
            'hono/cors',
            'js-md5',
            'dompurify',
            'jsqr',
            'uqr',
            'leaflet',
            '@vant/area-data',
          ],
        },
        test: {
          name: 'app',
          include: ['tests/**/*.test.ts'],
          exclude: inNode,
          // One page runs many files, so that it loads the app once. After those that build and start the app.
          isolate: false,
          restoreMocks: true,
          sequence: { groupOrder: 1 },
          setupFiles: ['tests/kit/setup.ts'],
          // A busy machine is slow, not wrong.
          testTimeout: 60_000,
          expect: { poll: { timeout: 10_000 } },
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            provider: playwright({
              launchOptions: {
                executablePath: findBrowser(),
                args: ['--disable-background-networking', '--disable-component-update', '--disable-sync'],
              },
              contextOptions: { reducedMotion: 'reduce', hasTouch: true, locale: 'zh-CN' },
            }),
            instances: [{ browser: 'chromium', viewport: { width: 375, height: 812 } }],
          },
        },
      },
    ],
  },
})
