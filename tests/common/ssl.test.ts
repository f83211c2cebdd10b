/*
 * Drives the start-up handling of server certificates with faked HTTP and navigation modules, and
 * checks which lists were pinned, what is stored under SSL_CERTIFICATE and whether the app was
 * relaunched. A test stores a list, lets `answer` say what fetch gives, calls onMountSsl and waits
 * with settle before it looks.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { getServerCert, onMountSsl } from '@/common/ssl'
import { configureCertificates } from '@/platform/http'
import { relaunch, stackRoutes, storage } from '@/runtime'
import { settings } from '@/settings'

vi.mock('@/platform/http', () => ({ configureCertificates: vi.fn(async () => {}) }))
vi.mock('@/runtime/navigation', () => ({ relaunch: vi.fn(), stackRoutes: vi.fn(() => []) }))

/**
 * Counted in whole seconds, not milliseconds; a negative count gives a time that has passed.
 */
const days = (count: number) => Math.floor(Date.now() / 1000) + count * 86_400
const certificate = (name: string, left: number) => ({
  serverCert: name,
  expireTimeStamp: days(left),
})
const asked = vi.fn()
let answer: () => Response

/**
 * One string for each call, its names joined by commas: ['a,b', 'new'] means two calls, the first
 * with two certificates.
 */
const pinned = () =>
  vi.mocked(configureCertificates).mock.calls.map(([{ server }]) => server.join())
const settle = () => new Promise((resolve) => setTimeout(resolve, 20))

beforeEach(() => {
  vi.clearAllMocks()
  vi.stubGlobal('localStorage', { setItem() {}, removeItem() {} })
  vi.stubGlobal('fetch', async (url: string) => {
    asked(url)
    return answer()
  })
  storage.remove('SSL_CERTIFICATE')
  settings.certificates = [certificate('built-in', 400)]
})

test('the first start pins what was built in and asks nobody', async () => {
  onMountSsl()
  await settle()
  expect(pinned()).toEqual(['built-in'])
  expect(storage.get('SSL_CERTIFICATE')).toEqual(settings.certificates)
  expect(asked).not.toHaveBeenCalled()
})

// The later of the two ends decides. With 31 days left nobody is asked, with 29 a new list is
// fetched, and at -1 the stored list isn't even pinned before the new one.
test.each([
  ['in a month', [31, 2], ['a,b'], 0],
  ['sooner, so a new list follows', [29, 2], ['a,b', 'new'], 1],
  ['in the past', [-1, -2], ['new'], 1],
])('the newest certificate ends %s', async (_, [a, b], lists, relaunches) => {
  storage.set('SSL_CERTIFICATE', [certificate('a', a!), certificate('b', b!)])
  answer = () => Response.json({ data: [certificate('new', 300)] })
  onMountSsl()
  await settle()
  expect(pinned()).toEqual(lists)
  expect(relaunch).toHaveBeenCalledTimes(relaunches)
})

// Five days are left, so a new list is asked for each time. The entry without expireTimeStamp must
// be turned down before it is pinned, or 'x' would show up in pinned().
test.each([
  ['no connection', () => Response.error()],
  ['an empty list', () => Response.json({ data: [] })],
  ['a broken entry', () => Response.json({ data: [{ serverCert: 'x' }] })],
])('%s keeps the stored list pinned', async (_, given) => {
  answer = given
  const stored = [certificate('a', 5)]
  storage.set('SSL_CERTIFICATE', stored)
  onMountSsl()
  await settle()
  expect(pinned()).toEqual(['a'])
  expect(storage.get('SSL_CERTIFICATE')).toEqual(stored)
})

test('a list that the phone refuses is not stored', async () => {
  const stored = [certificate('a', 5)]
  storage.set('SSL_CERTIFICATE', stored)
  answer = () => Response.json({ data: [certificate('unreadable', 300)] })
  // Refuses by name, because clearAllMocks forgets the calls but leaves this implementation in
  // place for the test that follows.
  vi.mocked(configureCertificates).mockImplementation(async ({ server }) => {
    if (server[0] === 'unreadable') throw new Error('not a certificate')
  })
  onMountSsl()
  await settle()
  expect(pinned()).toEqual(['a', 'unreadable'])
  expect(storage.get('SSL_CERTIFICATE')).toEqual(stored)
})

test('a renewal at the start leaves open pages alone, a retry begins anew', async () => {
  vi.mocked(stackRoutes).mockReturnValue(['pages/article-detail/article'])
  storage.set('SSL_CERTIFICATE', [certificate('a', 5)])
  answer = () => Response.json({ data: [certificate('new', 300)] })
  onMountSsl()
  await settle()
  expect(relaunch).not.toHaveBeenCalled()
  // Asked for outside the start, the same renewal does relaunch although a page is open.
  await getServerCert()
  expect(relaunch).toHaveBeenCalledOnce()
})
