import { rm } from 'node:fs/promises'
import { chromium as browsers } from 'playwright-core'
import { build } from 'vite'
import type { TestProject } from 'vitest/node'
import { chromium, chromiumArgs } from '../../scripts/chromium.ts'
import { serveApp } from '../../server/serve.ts'

declare module 'vitest' {
  export interface ProvidedContext {
    app: string
    browser: string
  }
}

/** Builds the app once, with its development aids, and opens one browser for all tests. */
export default async function setup({ provide }: TestProject) {
  // Several runs at a time don't disturb each other.
  const outDir = `.cache/test-app-${process.pid}`
  process.env.NODE_ENV = 'development'
  await build({ mode: 'development', logLevel: 'warn', build: { outDir, emptyOutDir: true } })
  const server = await serveApp(0, outDir)
  const browser = await browsers.launchServer({
    executablePath: chromium(),
    args: chromiumArgs,
  })
  provide('app', `http://localhost:${server.port}`)
  provide('browser', browser.wsEndpoint())
  return async () => {
    await browser.close()
    await server.close()
    await rm(outDir, { recursive: true, force: true })
  }
}
