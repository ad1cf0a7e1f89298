import tailwind from '@tailwindcss/vite'
import vueJsx from '@vitejs/plugin-vue-jsx'
import { playwright } from '@vitest/browser-playwright'
import pxToRem from 'postcss-pxtorem'
import { defineConfig } from 'vitest/config'
import { demoPlugin } from './demo/vite_plugin.ts'
import { appPack } from './tooling/app_pack.ts'
import { composerPage } from './tooling/composer_page.ts'
import { findBrowser } from './tooling/find_browser.ts'
import { functionProps } from './tooling/function_props.ts'
import { ownWasm } from './tooling/own_wasm.ts'
import { vantFont, vantLayer, vantStyles } from './tooling/vant_styles.ts'

// Layouts are drawn for a phone 375 px wide, whose root font size is 17 px.
// The phone itself keeps its size: the root font size follows its width.
const toRem = pxToRem({ rootValue: 17, propList: ['*'], minPixelValue: 2, selectorBlackList: [/^\.phone$/] })

export default defineConfig({
  plugins: [
    vantStyles(),
    vantFont(),
    vueJsx({ resolveType: true, tsTransform: 'built-in', babelPlugins: [functionProps] }),
    tailwind(),
    ownWasm(),
    composerPage(),
    appPack(),
    demoPlugin(),
  ],
  css: { postcss: { plugins: [vantLayer, toRem] } },
  define: {
    __APP_VERSION__: JSON.stringify(process.env.npm_package_version ?? '1.0.0'),
    // No component here is written in Vue's older way.
    __VUE_OPTIONS_API__: false,
  },
  build: {
    target: 'es2022',
    chunkSizeWarningLimit: 1000,
    rolldownOptions: {
      output: {
        codeSplitting: {
          // The files of a first start come one after another, six at a time: few large ones are there sooner.
          groups: [
            { name: 'start', tags: ['$initial'], priority: 2 },
            {
              name: 'kit',
              test: /src\/core\/|node_modules\/(vant|@vant|virtua|dayjs)\//,
              minShareCount: 4,
              priority: 1,
            },
            { name: 'home', test: /custom_pages\/page\/custom_page|home\/revised_home/ },
          ],
        },
      },
    },
  },
  server: { host: true },
  preview: { host: true },
  optimizeDeps: {
    include: [
      'vue',
      'vant',
      'dayjs',
      'idb-keyval',
      'virtua/vue',
      'qrcode',
      'leaflet',
      'dompurify',
      'echarts/charts',
      'echarts/components',
      'echarts/core',
      'echarts/renderers',
      '@tiptap/core',
      '@tiptap/starter-kit',
      '@tiptap/extension-image',
      '@tiptap/extension-table',
      '@tiptap/extension-text-align',
      '@tiptap/extension-text-style',
    ],
    exclude: ['barcode-detector'],
  },
  test: {
    include: ['tests/**/*.test.{ts,tsx}'],
    setupFiles: ['tests/setup.ts'],
    isolate: false,
    // Every wait has a limit of its own; this one is for what hangs, also on a busy machine.
    testTimeout: 60_000,
    // What the browser remarks on long lists, which are measured while they are drawn, and what the app says of
    // sessions that tests let expire and requests that they let fail.
    onConsoleLog: log => !/ResizeObserver loop|^token会话过期|^请求失败：/.test(log),
    // A busy machine gets a second try; a developer sees the first.
    retry: process.env.CI ? 1 : 0,
    browser: {
      enabled: true,
      headless: true,
      screenshotFailures: false,
      provider: playwright({ launchOptions: { executablePath: findBrowser() } }),
      instances: [{ browser: 'chromium', viewport: { width: 375, height: 812 } }],
    },
  },
})
