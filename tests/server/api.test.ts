/*
 * Checks what all calls to the api share: login and token, signatures, prepared answers and served
 * files. Most refusals come as a code in the JSON body, read through call or signed. Where the
 * HTTP status or headers count, the tests take the raw response from send or fetch.
 */
import { expect, test } from 'vitest'
import { newcomer } from './client'

test('a login holds until its token expires', async () => {
  const app = newcomer()
  expect((await app.call('GET user/userInfo')).code).toBe(406)
  await app.login()
  expect((await app.call('GET user/userInfo')).data.openId).toBe('rider')
  app.setToken('rider.expired')
  expect((await app.call('GET user/userInfo')).code).toBe(406)
})

test.each([
  ['13800000005', 407, 406],
  ['13800000006', 200, 408],
])('account %s logs in with %i, then gets %i', async (phone, login, after) => {
  const app = newcomer()
  // A refused login leaves the token empty, so the first account then gets 406 like any caller
  // without a login. The second does get a token, and is turned down with 408 when using it.
  expect((await app.login(phone)).code).toBe(login)
  expect((await app.call('GET user/userInfo')).code).toBe(after)
})

test('a signature covers query and body', async () => {
  const app = newcomer()
  const list = 'GET motorArticle/articleListV6'
  const good = await app.signed(list, { page: 1, size: 3, select: 'NEWMOTO' })
  expect(good.code).toBe(200)
  expect(await app.call(list, { page: 1 })).toMatchObject({ code: 402, message: '签名错误' })

  const sms = 'POST user/sendVerifyCodeV2'
  expect((await app.signed(sms, {}, { phone: 13800000001 })).code).toBe(200)
  // The signature is right here, so this 402 has another cause than the one below, which is told
  // apart by its message.
  expect((await app.signed(sms, {}, { phone: 13800000007 })).code).toBe(402)
  expect((await app.call(sms, {}, { phone: 13800000001 })).message).toBe('签名错误')
})

test('the next answer can be chosen, for one world and one call', async () => {
  const [app, other] = [newcomer(), newcomer()]
  const path = 'appconfig/checkVersion'
  const next = (answer: unknown) => app.call('POST _dev/next', {}, { path, answer })

  // Prepared answers queue up per path and are used in order: the object as it is, 'refused' as
  // code 402, 'broken' as HTTP status 500. The fourth call finds the queue empty and gets the
  // usual answer.
  await next({ code: 200, data: { version: '4.0' } })
  await next('refused')
  await next('broken')
  expect((await other.call(`GET ${path}`)).data).toBe(null)
  expect((await app.call(`GET ${path}`)).data.version).toBe('4.0')
  expect((await app.call(`GET ${path}`)).code).toBe(402)
  expect((await app.send(`GET ${path}`)).status).toBe(500)
  expect((await app.call(`GET ${path}`)).code).toBe(200)
})

test('an uploaded picture is served at the address given, in parts too', async () => {
  const app = newcomer()
  const imageBase64 = `data:image/png;base64,${btoa('0123456789')}`
  await app.login()
  const { data } = await app.call('POST user/uploadAvatar', {}, { imageBase64 })
  const whole = await app.fetch(`${data.url}!preview_w350`)
  expect(whole.headers.get('content-type')).toBe('image/png')
  expect(await whole.text()).toBe('0123456789')

  // Ranges count from 0 and include both ends, so 2-4 gives three bytes. A range of -3 means the
  // last three, and 10- starts behind the last byte, which is number 9.
  const part = await app.fetch(data.url, { range: 'bytes=2-4' })
  expect(part.status).toBe(206)
  expect(part.headers.get('content-range')).toBe('bytes 2-4/10')
  expect(await part.text()).toBe('234')
  expect(await (await app.fetch(data.url, { range: 'bytes=-3' })).text()).toBe('789')
  expect((await app.fetch(data.url, { range: 'bytes=10-' })).status).toBe(416)
})
