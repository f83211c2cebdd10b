import { chromium as browsers } from 'playwright-core'
import type { TestProject } from 'vitest/node'
import { chromium, chromiumArgs } from '../../scripts/chromium.ts'
import { builtApp } from '../built_app'

declare module 'vitest' {
  export interface ProvidedContext {
    app: string
    browser: string
  }
}

/** Builds the app once, with its development aids, and opens one browser for all tests. */
export default async function setup({ provide }: TestProject) {
  const app = await builtApp()
  const browser = await browsers.launchServer({
    executablePath: chromium(),
    // No page lives long enough to gain by a second, better compilation of its WebAssembly.
    args: [...chromiumArgs, '--js-flags=--liftoff-only'],
  })
  provide('app', app.address)
  provide('browser', browser.wsEndpoint())
  return async () => {
    await browser.close()
    await app.close()
  }
}
