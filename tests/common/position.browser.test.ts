import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import {
  askPosition,
  findPosition,
  mayLocate,
  position,
  positionAccuracy,
  positionState,
  usePosition,
} from '@/common/places/position'
import PositionNotice from '@/components/base/position-notice.vue'
import { answer } from '@/platform/dev/ask'
import { device } from '@/platform/info'
import { getLocation, type Fix, type FixKind } from '@/platform/location'
import { playPermission } from '@/platform/permissions'
import { hideToast, stackRoutes } from '@/runtime'
import type { Result } from '@/platform/phone_only'
import { mount } from '../components/mount'

vi.mock('@/platform/location')
const location = 'ACCESS_FINE_LOCATION'
const here = { latitude: 30.27, longitude: 120.15 }
const away = { latitude: 30.3, longitude: 120.15 }
const none = { ok: false, code: 3, message: '' } as const
const fix = (place = here, accuracy = 20) => ({ ok: true, ...place, accuracy }) as const

/** The phone's answers, each given when the test says so. */
function hold() {
  const answers = {} as Record<FixKind, (answer: Result<Fix>) => void>
  vi.mocked(getLocation).mockImplementation(
    (kind = 'fine') => new Promise((resolve) => (answers[kind] = resolve)),
  )
  return answers
}

beforeEach(() => {
  device.platform = 'android'
  playPermission(location, 'granted')
  vi.mocked(getLocation).mockReset().mockResolvedValue(none)
  hideToast()
})

test.each([
  ['found', 'granted', fix(), '', []],
  ['denied', 'denied', fix(), '去开启', ['pages/common/pub-permission']],
  ['off', 'off', fix(), '定位服务已关闭', []],
  ['unavailable', 'granted', none, '暂时无法获取', []],
] as const)('%s: the notice and the answer to a tap', async (state, may, answer, text, pages) => {
  playPermission(location, may)
  vi.mocked(getLocation).mockResolvedValue(answer)
  const { host } = await mount(PositionNotice)
  expect(await findPosition({ patience: Infinity })).toEqual(state === 'found' ? here : undefined)
  expect(positionState.value).toBe(state)
  await expect.poll(() => host.textContent).toContain(text)
  if (state === 'found') return expect(host.textContent).toBe('')

  host.querySelector('button')!.click()
  await expect.poll(() => stackRoutes().slice(1)).toEqual(pages)
  const said = { denied: '', off: '是否前往设置中开启', unavailable: '位置获取失败' }[state]
  await expect.poll(() => document.body.textContent).toContain(said)
})

test('a rough fix serves at once, a fine one takes its place, and a new failure takes none away', async () => {
  const answers = hold()
  const { host } = await mount(PositionNotice)
  const first = findPosition({ patience: Infinity })
  const exact = askPosition({ isBest: true })
  await expect.poll(() => host.textContent).toContain('正在获取位置')
  await expect.poll(() => answers.rough).toBeDefined()
  answers.rough(fix(away, 1500))
  expect(await first).toEqual(away)
  expect(positionAccuracy.value).toBe(1500)
  await expect.poll(() => answers.fine).toBeDefined()
  answers.fine(fix(here, 15))
  expect(await exact).toEqual(here)

  vi.mocked(getLocation).mockResolvedValue(none)
  await askPosition({ isBest: true })
  expect(position.value).toEqual(here)

  // He has ridden on for ten seconds.
  const later = Date.now() + 10_000
  vi.spyOn(Date, 'now').mockImplementation(() => later)
  vi.mocked(getLocation).mockImplementation(async (kind) => fix(away, kind === 'fine' ? 15 : 1500))
  expect(await askPosition({ isBest: true })).toEqual(away)

  // Ten more, on a phone without a rough fix.
  vi.spyOn(Date, 'now').mockImplementation(() => later + 10_000)
  vi.mocked(getLocation).mockImplementation(async (kind) => (kind === 'fine' ? fix(here) : none))
  expect(await askPosition({ isBest: true })).toEqual(here)
  vi.mocked(Date.now).mockRestore()
})

test('a page waits a moment, and hears of a position that comes later or was far off', async () => {
  const answers = hold()
  const late = vi.fn()
  let locate!: () => Promise<unknown>
  await mount({
    setup() {
      locate = usePosition(late).locate
      return () => null
    },
  })
  expect(await locate()).toBeUndefined()
  answers.rough(fix(away, 1500))
  await expect.poll(() => late.mock.calls.length).toBe(1)
  await expect.poll(() => answers.fine).toBeDefined()
  answers.fine(fix(here))
  await expect.poll(() => late.mock.calls.length).toBe(2)
})

test('a rider who allows it in the settings is found without another tap', async () => {
  playPermission(location, 'denied')
  expect(await findPosition()).toBeUndefined()
  vi.mocked(getLocation).mockResolvedValue(fix())
  playPermission(location, 'granted')
  expect(await findPosition()).toEqual(here)
})

test.each([
  ['allows', 'success', true, ''],
  ['refuses', 'failure', false, '使用此功能需开启定位权限'],
] as const)('under a roof an iPhone asks once, and its rider %s it', async (_, says, may, text) => {
  device.platform = 'ios'
  playPermission(location, 'prompt')
  answer('permission', says)
  onTestFinished(() => answer('permission'))
  await mount(PositionNotice)
  expect(await mayLocate()).toBe(may)
  await expect.poll(() => document.body.textContent).toContain(text)
  expect(document.body.textContent).not.toContain('位置获取失败')
})
