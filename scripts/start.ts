import { createServer } from 'vite'
import { createApi } from '../server/api.ts'
import { listen } from '../server/serve.ts'

const port = Number(process.env.PORT ?? 8080)
const api = await listen(createApi(), Number(process.env.API_PORT ?? 0))
process.env.API_PORT = String(api.port)

// A cache a port, so that several can run side by side.
const server = await createServer({
  cacheDir: `.cache/vite-${port}`,
  server: { port, strictPort: true, host: true },
  clearScreen: false,
})
await server.listen()
console.log(`
  Quorvel            http://localhost:${port}/
  as on a phone      http://localhost:${port}/phone.html

  Log in with 13800000001 and the code 012345.
`)
