import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vite'
import { rpxStyles, rpxTemplate } from './build_rpx.ts'

const api = `http://localhost:${process.env.API_PORT ?? 8788}`

export default defineConfig({
  resolve: { alias: { '@': fileURLToPath(new URL('src', import.meta.url)) } },
  plugins: [
    vue({ template: { compilerOptions: { nodeTransforms: [rpxTemplate] } } }),
    components({
      dirs: ['src/components'],
      dts: 'src/components.d.ts',
      resolvers: [VantResolver()],
    }),
  ],
  css: { postcss: { plugins: [rpxStyles] } },
  // Its parts come in by tag, which the scan for dependencies can't see.
  optimizeDeps: { exclude: ['vant'] },
  server: {
    host: true,
    // The documents of the agreements lie on the server too.
    proxy: { '/api': api, '/media': api, '^/(p\\d|%[^/]+)\\.html$': api },
  },
  build: { target: 'es2022', chunkSizeWarningLimit: 700 },
})
