import { serve } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { compress } from 'hono/compress'
import { createApi } from './api'

/** Serves the built app with the API behind it, on one port. */
export function serveApp(port: number) {
  const app = createApi()
  app.use(
    compress(),
    serveStatic({
      root: './dist',
      onFound: (path, c) => {
        const named = /-[\w-]{8}\.\w+$/.test(path)
        c.header('cache-control', named ? 'max-age=31536000, immutable' : 'no-cache')
      },
    }),
  )
  return new Promise<ReturnType<typeof serve>>((ready) => {
    const server = serve({ fetch: app.fetch, port }, () => ready(server))
  })
}
