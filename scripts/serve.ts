/*
 * Serves the built app on PORT, or 8080 if unset.
 */
import { serveApp } from '../server/serve.ts'

const { port } = await serveApp(Number(process.env.PORT ?? 8080))
console.log(`The built app runs on http://localhost:${port}/`)
