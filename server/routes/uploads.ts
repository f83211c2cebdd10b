/*
 * Takes in pictures from members directly and videos by way of a signed policy. getUploadUrl gives
 * out the policy with its signature, and storeVideo expects both back with the file. It then
 * records the video in the world that the cookie names.
 */
import type { Context } from 'hono'
import { getCookie } from 'hono/cookie'
import { sign } from '../../src/api/sign'
import { member, on, refuse } from '../core'
import { picture } from '../data/pictures'
import { keepUpload } from '../media'
import { nextId, worldOf } from '../world'

on(
  'POST common/imageUpload',
  member(async ({ body }) => {
    const url = body.file instanceof Blob && (await keepUpload(body.file))
    return url ? { url } : refuse('图片格式不支持')
  }),
)

/**
 * Issuing and checking share this function; a change to one side alone would turn down each
 * upload.
 */
const seal = (policy: string) => sign({ policy }, undefined, '0').signature

on('GET motorBaseController/getUploadUrl', ({ me, query }) => {
  const { fileMD5, fileSize, fileName } = query
  const policy = btoa(JSON.stringify({ by: me.openId, fileMD5, fileSize }))
  const signature = seal(policy)
  return { policy, signature, key: `video/${fileName}`, ossAccessKeyId: 'store', callback: 'video' }
})

/** The object store. It answers what the server says to its callback; it refuses `fail.mp4`. */
export async function storeVideo(c: Context) {
  const { policy, signature, key, file } = await c.req.parseBody()
  const url = file instanceof Blob && (await keepUpload(file))
  // The signature is worked out again from the policy received, so a policy changed on the way no
  // longer fits.
  if (!url || signature !== seal(String(policy)) || key === 'video/fail.mp4') {
    return c.text('<Error><Code>AccessDenied</Code></Error>', 403)
  }
  const world = worldOf(getCookie(c, 'world'))
  const videoId = nextId(world)
  world.videos.push({ videoId, portrait: true, seconds: 10, clarities: [720], url })
  return c.json({ code: 200, videoId, imageUrl: picture('s1') })
}
