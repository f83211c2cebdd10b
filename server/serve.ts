/*
 * Starts a server for an app and hands back its real port and a way to close it; serveApp adds
 * compression and static files to the API.
 */
import { type AddressInfo } from 'node:net'
import { type Hono } from 'hono'
import { serve } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { compress } from 'hono/compress'
import { createApi } from './api'

/** Port 0 takes any free one. */
export function listen(app: Hono<any>, port: number) {
  return new Promise<{ port: number; close: () => Promise<void> }>((ready, fail) => {
    const server = serve({ fetch: app.fetch, port }, () =>
      ready({
        port: (server.address() as AddressInfo).port,
        close: () => new Promise((closed) => void server.close(() => closed())),
      }),
    )
    // A port already taken rejects the promise; once it is ready, a later error no longer changes
    // it.
    server.on('error', fail)
  })
}

/** Serves the built app with the API behind it, on one port. */
export function serveApp(port: number, root = 'dist') {
  const app = createApi()
  app.use(
    compress(),
    serveStatic({
      root,
      onFound: (path, c) => {
        // A name like index-Ab12Cd34.js is kept for a year, while index.html is checked again each
        // time.
        const named = /-[\w-]{8}\.\w+$/.test(path)
        c.header('cache-control', named ? 'max-age=31536000, immutable' : 'no-cache')
      },
    }),
  )
  return listen(app, port)
}
