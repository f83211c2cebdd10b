import { beforeEach, expect, test, vi } from 'vitest'
import { askPosition, mayLocate, usePosition } from '@/common/position'
import { device } from '@/platform/info'
import { getLocation } from '@/platform/location'
import { playPermission } from '@/platform/permissions'
import { relaunch, stackRoutes, topPage } from '@/runtime'
import { questions } from '@/runtime/feedback'
import { setPages } from '@/runtime/page_files'

vi.mock('@/platform/location')
const here = { latitude: 30.27, longitude: 120.15 }
const unknown = { ok: false, code: -1, message: '' } as const

const dialogs = () => (questions.get(topPage()!.id) ?? []).length

beforeEach(async () => {
  setPages(async () => ({ default: {} }))
  await relaunch()
})

test.each([
  ['android', 'granted', true, true, 0, []],
  ['android', 'denied', true, false, 0, ['pages/common/pub-permission']],
  // Reading the position lets the system ask.
  ['ios', 'prompt', true, true, 0, []],
  ['ios', 'denied', false, false, 1, []],
  // Allowed, but under a roof.
  ['ios', 'granted', false, true, 0, []],
] as const)(
  'on %s with location %s and found: %s',
  async (platform, state, found, allowed, asked, pages) => {
    device.platform = platform
    playPermission('ACCESS_FINE_LOCATION', state)
    vi.mocked(getLocation).mockResolvedValue(found ? { ok: true, ...here } : unknown)
    const answer = mayLocate()
    if (asked) return expect.poll(dialogs).toBe(1)
    expect(await answer).toBe(allowed)
    await expect.poll(stackRoutes).toEqual(pages)
    expect(await askPosition({ reason: '' })).toEqual(allowed && found ? here : undefined)
  },
)

test('a page waits a moment for a slow phone, and loads again when that has found the rider', async () => {
  playPermission('ACCESS_FINE_LOCATION', 'granted')
  let find = () => {}
  vi.mocked(getLocation).mockReturnValue(
    new Promise((resolve) => (find = () => resolve({ ok: true, ...here }))),
  )
  const load = vi.fn()
  const { position, locate } = usePosition(load)
  await locate()
  expect(position.value).toBeUndefined()
  find()
  await expect.poll(() => load.mock.calls.length).toBe(1)
  expect(position.value).toEqual(here)
})
