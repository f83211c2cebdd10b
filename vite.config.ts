import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import components from 'unplugin-vue-components/vite'
import { defineConfig, runnerImport, type Plugin } from 'vite'
import { rpxStyles, rpxTemplate } from './build_rpx.ts'

const api = `http://localhost:${process.env.API_PORT ?? 8788}`

/** What the app and its first pages need comes in a few files, not in sixty. */
const firstFiles = [
  // Not main.ts itself: it awaits other files, which need the rest. Nor a page of the benchmark.
  // Compiled beside the app's own.
  { name: 'libraries', tags: ['$initial' as const], test: /node_modules/, priority: 4 },
  {
    name: 'start',
    tags: ['$initial' as const],
    test: /^(?!.*(src\/main\.ts|bench\/\w+\.ts|\.html)$)/,
    priority: 3,
  },
  { name: 'launch', test: /src\/common\/start\/launch\.ts$/, priority: 1 },
  // Nearly all that these pages are made of serves each of them.
  {
    name: 'contents',
    test: /src\/pages\/article-detail\/(article|circle-(article|article-big|short-video))\.vue/,
  },
]

/** Nearly all functions of these files run at once: compiled as the file comes, they needn't be later. */
const compileAhead: Plugin = {
  name: 'compile-ahead',
  generateBundle: {
    order: 'post',
    handler(_, bundle) {
      for (const file of Object.values(bundle))
        if (file.type === 'chunk' && firstFiles.some(({ name }) => name === file.name))
          file.code = `//# allFunctionsCalledOnLoad\n${file.code}`
    },
  },
}

const checkSettings: Plugin = {
  name: 'check-settings',
  apply: 'build',
  async buildStart() {
    const settings = await runnerImport<typeof import('./src/settings')>('./src/settings.ts')
    const { missing } = settings.module
    if (missing.length) this.error(`A build for phones also needs ${missing.join(', ')}.`)
  },
}

export default defineConfig({
  resolve: { alias: { '@': fileURLToPath(new URL('src', import.meta.url)) } },
  plugins: [
    vue({
      features: { optionsAPI: false },
      template: { compilerOptions: { nodeTransforms: [rpxTemplate] } },
    }),
    components({
      dirs: ['src/components'],
      dts: 'src/components.d.ts',
      // A running app knows only the components that it has drawn: the build alone drops others.
      syncMode: process.argv.includes('build') ? 'overwrite' : 'append',
      resolvers: [VantResolver()],
    }),
    compileAhead,
    checkSettings,
  ],
  css: { postcss: { plugins: [rpxStyles] } },
  // Its parts come in by tag, which the scan for dependencies can't see: one file has them all.
  optimizeDeps: { include: ['vant/es'], exclude: ['vant'] },
  server: {
    host: true,
    // The documents of the agreements lie on the server too.
    proxy: { '/api': api, '/media': api, '^/(p\\d|%[^/]+)\\.html$': api },
  },
  build: {
    target: 'es2022',
    chunkSizeWarningLimit: 700,
    rolldownOptions: { output: { codeSplitting: { groups: firstFiles } } },
  },
})
