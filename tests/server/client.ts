/*
 * Gives the tests callers that hand requests straight to one shared api. A cookie names the
 * caller's world, and each caller keeps its own token, so two with the same world are two riders
 * in one state. Both call and signed go through send and parse the JSON.
 */
import { createApi } from '../../server/api'
import { sign } from '../../src/api/sign'

type Fields = Record<string, string | number>

const api = createApi()
let worlds = 0

/** A caller with a world of its own. */
export function newcomer(world = `test-${worlds++}`) {
  let token = ''

  async function send(call: string, query: Fields = {}, body?: object) {
    const [method, path] = call.split(' ')
    const search = new URLSearchParams(Object.entries(query).map(([k, v]) => [k, String(v)]))
    return api.request(`/api/${path}?${search}`, {
      method,
      headers: { cookie: `world=${world}`, token, 'content-type': 'application/json' },
      body: body && JSON.stringify(body),
    })
  }

  return {
    world,
    send,
    fetch: async (path: string, headers = {}) => api.request(path, { headers }),
    setToken: (text: string) => (token = text),
    call: async (call: string, query?: Fields, body?: object) =>
      (await send(call, query, body)).json(),
    // The signature must be made from the very query and body that are sent.
    signed: async (call: string, query: Fields = {}, body?: object) =>
      (await send(call, { ...query, ...sign(query, body) }, body)).json(),
    async login(phoneNumber = '13800000001') {
      const phoneLogin = { phoneNumber, code: '012345' }
      // Reaches call through this, so login has to be called on the object, not taken out of it.
      const answer = await this.call('POST user/LoginV2', {}, { type: 'PHONE', phoneLogin })
      // A refused login keeps the token from before.
      if (answer.code === 200) token = answer.data.token
      return answer
    },
  }
}
