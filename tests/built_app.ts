import { rm } from 'node:fs/promises'
import { build } from 'vite'
import { serveApp } from '../server/serve'

/** Builds the app with its development aids, and serves it. */
export async function builtApp() {
  // Several runs at a time don't disturb each other.
  const folder = `.cache/test-app-${process.pid}`
  process.env.NODE_ENV = 'development'
  await build({
    mode: 'development',
    logLevel: 'warn',
    build: { outDir: folder, emptyOutDir: true },
  })
  const server = await serveApp(0, folder)
  return {
    folder,
    address: `http://localhost:${server.port}`,
    async close() {
      await server.close()
      await rm(folder, { recursive: true, force: true })
    },
  }
}
