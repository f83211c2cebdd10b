import { beforeEach, expect, test, vi } from 'vitest'
import { choosePictures } from '@/common/forms/choose_pictures'
import { $permission } from '@/common/permission'
import { device } from '@/platform/info'
import { playPermission, requestPermissions } from '@/platform/permissions'
import { relaunch, stackRoutes, storage, topPage } from '@/runtime'
import { questions } from '@/runtime/feedback'
import { setPages } from '@/runtime/page_files'

const dialogs = () =>
  (questions.get(topPage()!.id) ?? []).map((question) => 'modal' in question && question.modal)
const settle = () => new Promise((resolve) => setTimeout(resolve, 600))

// Played from the start, or the first look at the browser's own might answer in the middle of a test.
playPermission('ACCESS_FINE_LOCATION', 'prompt')
$permission.permissionTipsListenerInit()

beforeEach(async () => {
  device.platform = 'android'
  storage.remove('INIT_PERMISSION_LOCATION')
  setPages(async () => ({ default: {} }))
  await relaunch()
})

test.each([
  ['android', ['pages/common/pub-permission']],
  ['ios', []],
] as const)('on %s the location page is offered once at most', async (platform, pages) => {
  device.platform = platform
  playPermission('ACCESS_FINE_LOCATION', 'prompt')
  await $permission.offerLocationOnce()
  await $permission.offerLocationOnce()
  await settle()
  await expect.poll(stackRoutes).toEqual(pages)
  expect(storage.get('INIT_PERMISSION_LOCATION')).toBe(true)
})

test('the reason stands on the screen while the system asks', async () => {
  playPermission('CAMERA', 'prompt')
  const asked = requestPermissions(['CAMERA'])
  const allow = await vi.waitUntil(() => document.querySelector<HTMLElement>('dialog button'))
  expect(document.body.textContent).toContain('拍摄照片/视频权限说明')
  allow.click()
  await expect(asked).resolves.toEqual({ CAMERA: 'granted' })
  expect(document.body.textContent).not.toContain('拍摄照片/视频权限说明')
})

test.each([
  ['CAMERA', /^相机权限已被拒绝/],
  ['CAMERA WRITE_EXTERNAL_STORAGE RECORD_AUDIO', /^麦克风/],
  ['READ_MEDIA_IMAGES READ_MEDIA_VIDEO', /^相册功能无法正常使用/],
] as const)('refusing %s leads to the settings', async (refused, content) => {
  const names = refused.split(' ')
  for (const name of names) playPermission(name, 'denied')
  await requestPermissions([...names, ...(names.length === 1 ? ['CALL_PHONE'] : [])])
  await requestPermissions(names)
  await settle()
  await expect.poll(dialogs).toEqual([{ title: '提示', content: expect.stringMatching(content) }])
})

test('who may not use the camera of his Android phone is shown the settings', async () => {
  playPermission('CAMERA', 'denied')
  const chosen = choosePictures(1)
  questions.get(topPage()!.id)![0]!.answer(0)
  await expect(chosen).resolves.toEqual([])
  await settle()
  await expect
    .poll(dialogs)
    .toEqual([{ title: '提示', content: expect.stringMatching(/^相机权限已被拒绝/) }])
})
