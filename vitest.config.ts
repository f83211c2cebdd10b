import { availableParallelism } from 'node:os'
import { playwright } from '@vitest/browser-playwright'
import type { Plugin } from 'vite'
import { defineConfig, mergeConfig } from 'vitest/config'
import { chromium, chromiumArgs } from './scripts/chromium.ts'
import vite from './vite.config.ts'

const executablePath = chromium()

/** Nothing changes during a run: a tab fetches what its files share once, not for each of them. */
const keepSources: Plugin = {
  name: 'keep-sources',
  apply: () => process.argv.includes('run'),
  configureServer({ middlewares }) {
    middlewares.use((_, response, next) => {
      const setHeader = response.setHeader.bind(response)
      response.setHeader = (name, value) =>
        setHeader(name, name === 'Cache-Control' && value === 'no-cache' ? 'max-age=86400' : value)
      next()
    })
  },
}

export default mergeConfig(
  vite,
  defineConfig({
    test: {
      silent: 'passed-only',
      // A busy machine only takes longer.
      testTimeout: 300_000,
      hookTimeout: 60_000,
      expect: { poll: { timeout: 60_000 } },
      setupFiles: ['tests/patience.ts'],
      projects: [
        {
          extends: true,
          test: {
            name: 'logic',
            // They start sooner than processes.
            pool: 'threads',
            include: ['tests/**/*.test.ts'],
            exclude: ['tests/**/*.browser.test.ts', 'tests/app/**'],
          },
        },
        {
          extends: true,
          plugins: [keepSources],
          // A dependency found in the middle of a run would reload the page under its tests.
          optimizeDeps: { entries: ['src/**/*.{ts,vue}', 'tests/**/*.browser.test.ts'] },
          test: {
            name: 'components',
            include: ['tests/**/*.browser.test.ts'],
            setupFiles: ['tests/empty_storage.ts'],
            browser: {
              enabled: true,
              headless: true,
              screenshotFailures: false,
              connectTimeout: 300_000,
              provider: playwright({ launchOptions: { executablePath, args: chromiumArgs } }),
              instances: [{ browser: 'chromium', viewport: { width: 390, height: 844 } }],
            },
          },
        },
        {
          extends: true,
          test: {
            name: 'app',
            include: ['tests/app/**/*.test.ts'],
            globalSetup: ['tests/app/setup.ts'],
            // Whole apps want the processor to themselves.
            sequence: { groupOrder: 1 },
            maxWorkers: availableParallelism(),
          },
        },
      ],
    },
  }),
)
