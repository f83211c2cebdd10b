// The stand-in server: the app's REST interface over one world of sample data.
//
//   data/    what exists: one table a file, listed in data/index.ts
//   routes/  the calls: one domain a file, found by themselves
//   records.ts, cards.ts   records as lists and details show them
//   core.ts   how a call is answered, paged and refused; the other files serve several routes
//
// Everybody logs in with the code 012345; the accounts stand at the top of data/riders.ts. The token
// "expired" is one that the server no longer knows. Pictures come from media/; /media/missing.jpg
// is not there.
// Tests steer it with the cookie `world` (a copy of the data of their own), with
// POST /api/_dev/reset and POST /api/_dev/next { path, answer }. With the cookie `lean` answers leave out
// all that is empty, as another server may.
import { readdirSync } from 'node:fs'
import { serve, type HttpBindings } from '@hono/node-server'
import { type Context, Hono } from 'hono'
import { getCookie } from 'hono/cookie'
import { sign } from '../src/api/sign'
import type { Answer } from '../src/types/envelope'
import { activityPage } from './activity_page'
import { Call, handlers, Refusal, refuse } from './core'
import { documentNames, documentPage } from './documents'
import { lean } from './lean'
import { sendMedia } from './media'
import { pdfViewer } from './pdf_viewer'
import { storeVideo } from './routes/uploads'
import { signedCalls } from './signed'
import { drawMap, drawTile } from './tiles'
import { tokenOwner } from './token'
import { brandFile } from './vehicles'
import { resetWorld, type World, worldOf } from './world'

// Each file there adds its own calls to `handlers`.
const routes = new URL('routes/', import.meta.url)
for (const file of readdirSync(routes)) await import(/* @vite-ignore */ new URL(file, routes).href)

type Ctx = Context<{ Bindings: HttpBindings }>

const done = (data: unknown): Answer => ({ code: 200, message: '成功', data: data ?? null })

async function readBody(c: Ctx, change?: (name: string, value: unknown) => unknown) {
  if (c.req.header('content-type')?.startsWith('multipart/')) return c.req.parseBody()
  const text = await c.req.text()
  return text ? JSON.parse(text, change) : undefined
}
/** Like most servers, it stores texts without the blanks around them. */
const trimmed = (_: string, value: unknown) => (typeof value === 'string' ? value.trim() : value)

function findViewer(world: World, token: string) {
  const rider = world.riders.find((r) => r.openId === tokenOwner(token))
  if (!rider || rider.state === 'deleted') return refuse('登录已过期，请重新登录', 406)
  if (rider.state === 'banned') refuse('账号已被封禁', 408)
  return rider
}

async function answer(c: Ctx, world: World, path: string) {
  try {
    const query = c.req.query()
    if (signedCalls.has(path)) {
      const { signature } = sign(query, await readBody(c), query.timestamp)
      if (signature !== query.signature) refuse('签名错误')
    }
    const handler = handlers.get(`${c.req.method} ${path}`)
    if (!handler) return refuse(`${c.req.method} ${path} 尚未提供`, 501)

    const token = path === 'user/LoginV2' ? '' : c.req.header('token')
    const viewer = token ? findViewer(world, token) : undefined
    const body = await readBody(c, trimmed)
    return done(await handler(new Call(world, query, body, viewer, c.req.header('host'))))
  } catch (error) {
    if (error instanceof Refusal) return { code: error.code, message: error.message, data: null }
    throw error
  }
}

export function createApi() {
  const api = new Hono<{ Bindings: HttpBindings }>()

  for (const name of documentNames) {
    const page = documentPage(name)
    for (const path of [name, `media/${name}`]) api.get(`/${path}`, (c) => c.html(page))
  }

  api.get('/media/activities/:id', (c) => c.html(activityPage(Number(c.req.param('id')))))
  api.get('/media/tools/pdf/:name', (c) => pdfViewer(c.req.param('name')))

  // A file host needn't allow other origins to send it headers of their own.
  api.get('/media/motorLib/:list', (c) => {
    const file = brandFile(worldOf(getCookie(c, 'world')), c.req.param('list'))
    return file && !c.req.header('token') ? c.json(file) : c.text('', 403)
  })

  api.on('GET', ['/media/:name', '/media/:folder/:name'], (c) =>
    sendMedia(c.req.param('name'), c.req.header('range'), c.req.param('folder')),
  )
  api.get('/media/tiles/:z/:x/:y', (c) => {
    const { z, x, y } = c.req.param()
    return drawTile(Number(z), Number(x), Number(y))
  })
  api.get('/api/v3/staticmap', (c) => drawMap(c.req.query()))
  api.post('/media/videos', storeVideo)

  api.post('/api/_dev/reset', (c) => {
    resetWorld(getCookie(c, 'world'))
    return c.json(done(null))
  })

  api.post('/api/_dev/next', async (c) => {
    const { path, answer } = await c.req.json()
    const { answers } = worldOf(getCookie(c, 'world'))
    answers.set(path, [...(answers.get(path) ?? []), answer])
    return c.json(done(null))
  })

  api.all('/api/*', async (c) => {
    const path = c.req.path.slice('/api/'.length)
    const world = worldOf(getCookie(c, 'world'))
    const next = world.answers.get(path)?.shift()

    if (typeof next === 'object') return c.json(next)
    if (next === 'refused')
      return c.json({ code: 402, message: '操作失败，请稍后再试', data: null })
    if (next === 'missing') return c.json({ code: 404, message: '内容已被删除', data: null })
    if (next === 'broken') return c.text('Internal Server Error', 500)
    if (next === 'empty') return c.json(done(null))

    const envelope = await answer(c, world, path)
    // The messaging library itself fills in what its service leaves out.
    if (getCookie(c, 'lean') && !path.startsWith('im/'))
      // Turned into JSON first, since records may know how to do that.
      envelope.data = lean(JSON.parse(JSON.stringify(envelope.data)))
    if (next === 'slow') await new Promise((resolve) => setTimeout(resolve, 3000))
    if (next === 'none') c.env.outgoing?.destroy()
    return next === 'none' ? c.body(null, 504) : c.json(envelope)
  })

  return api
}

if (process.argv[1] === import.meta.filename) {
  const port = Number(process.env.API_PORT ?? 8788)
  serve({ fetch: createApi().fetch, port }, () =>
    console.log(`API on http://localhost:${port}/api`),
  )
}
