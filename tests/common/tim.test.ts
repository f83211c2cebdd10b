import { beforeEach, expect, test, vi } from 'vitest'
import { connect, disconnect } from '@/common/tim'
import { createMessagingClient } from '@/platform/messaging'
import { storage } from '@/runtime'
import { store } from '@/store'
import type { UserInfo } from '@/types/user'

vi.mock('@/platform/messaging', () => ({ createMessagingClient: vi.fn() }))

const steps: string[] = []
let refused = ''
let handlers: Parameters<typeof createMessagingClient>[0]

beforeEach(() => {
  steps.length = 0
  refused = ''
  vi.stubGlobal('localStorage', { setItem() {}, removeItem() {} })
  vi.stubGlobal('fetch', async () => {
    steps.push('fetch')
    return Response.json({ code: 200, data: 'fresh' })
  })
  storage.remove('tim_token')
  storage.set('userInfo', { openId: 'lin' } as UserInfo)
  vi.mocked(createMessagingClient).mockImplementation(async (given) => {
    handlers = given
    return {
      async login(user, signature) {
        steps.push(`in ${user} ${signature}`)
        if (signature === refused) throw Object.assign(new Error('refused'), { code: 70001 })
      },
      async logout() {
        steps.push('out')
      },
      async send() {},
    }
  })
})

test('connecting, disconnecting and connecting in one turn ends with one connection', async () => {
  void connect('lin')
  void disconnect()
  await connect('lin')
  expect(steps).toEqual(['fetch', 'in lin fresh', 'out', 'in lin fresh'])
  await disconnect()
  await disconnect()
  expect(steps.slice(4)).toEqual(['out'])
})

test('a refused signature is replaced once', async () => {
  refused = 'old'
  await connect('lin', 'old')
  expect(steps).toEqual(['in lin old', 'fetch', 'in lin fresh'])
  expect(storage.get('tim_token')).toBe('fresh')
  refused = 'fresh'
  await connect('lin', 'fresh')
  expect(steps.slice(3)).toEqual(['out', 'in lin fresh', 'fetch', 'in lin fresh'])
})

test("a signature that comes after the logout isn't kept", async () => {
  storage.remove('userInfo')
  await connect('lin')
  expect(storage.get('tim_token')).toBeUndefined()
})

test('unread messages leave out muted groups and the system', async () => {
  await connect('lin', 'x')
  const muted = { selfInfo: { messageRemindType: 'AcceptNotNotify' } }
  handlers.conversations([
    { conversationID: 'C2Ca', type: 'C2C', unreadCount: 2 },
    { conversationID: 'GROUP1', type: 'GROUP', unreadCount: 5, groupProfile: muted },
    { conversationID: 'GROUP2', type: 'GROUP', unreadCount: 1 },
    { conversationID: 'x', type: '@TIM#SYSTEM', unreadCount: 3 },
  ])
  expect(store.unReadMessage.imCount).toBe(3)
})
