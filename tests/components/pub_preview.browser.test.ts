import { beforeEach, expect, test, vi } from 'vitest'
import { uploadFilePromise } from '@/api/upload'
import { choosePictures } from '@/common/forms/choose_pictures'
import HomeModal from '@/pages/common/home-modal.vue'
import PubPreview from '@/pages/article-pub/pub-preview.vue'
import { device } from '@/platform/info'
import { blankPicture, on, stackRoutes, storage } from '@/runtime'
import { mount } from './mount'

vi.mock('@/api/upload')
vi.mock('@/common/forms/choose_pictures')

beforeEach(() => {
  device.platform = 'android'
  storage.remove('userInfo')
})

const titles = (host: Element) => [...host.querySelectorAll('.title')].map((p) => p.textContent)
const pictures = (list: object[]) => ({ imageList: JSON.stringify(list) })

test.each([
  ['android', { url: blankPicture }, 1],
  ['ios', { url: blankPicture }, 0],
  // The other cards stand beside a picture that can't be read.
  ['android', { url: '/static/image/none.png' }, 1],
] as const)('on %s a post with %o stands among the samples', async (platform, picture, place) => {
  device.platform = platform
  const query = { title: '我的', type: 'CIRCLE_ARTICLE', ...pictures([{}, picture]) }
  const { host } = await mount(PubPreview, {}, query)
  await vi.waitFor(() => expect(titles(host)).toHaveLength(4))
  const cards = [...host.querySelectorAll('.card')].filter((card) => card.querySelector('.cover'))
  const own = cards.find((card) => card.textContent!.includes('我的'))!
  // One that can't be had gives way to the blank one, sooner or later.
  const src = own.querySelector('img')!.getAttribute('src')!
  expect(src === picture.url || src.startsWith(blankPicture)).toBe(true)
  // Cards go to the two columns in turn.
  expect(own.getBoundingClientRect().left > innerWidth / 3).toBe(place === 1)
})

test('pictures added to the preview reach the editor without those that failed', async () => {
  const files = [1, 2, 3].map((n) => ({ file: new File([], `${n}`), url: '' }))
  vi.mocked(choosePictures).mockResolvedValue(files)
  const upload = vi.mocked(uploadFilePromise)
  const told = vi.fn()
  const { host } = await mount(PubPreview, {}, { title: '', ...pictures([]) })
  on('pubCourseChooseImage', told)
  const add = () => host.querySelector<HTMLElement>('[aria-label=上传图片]')
  await vi.waitFor(() => expect(add()).not.toBeNull())
  upload.mockResolvedValue('')
  add()!.click()
  await vi.waitFor(() => expect(upload).toHaveBeenCalledTimes(3))
  expect(upload).toHaveBeenLastCalledWith(files[2]!.file, '上传失败')
  expect(told).not.toHaveBeenCalled()

  upload.mockImplementation(async (file) => (file === files[1]!.file ? '' : blankPicture))
  add()!.click()
  await vi.waitFor(() => expect(told).toHaveBeenCalledOnce())
  expect(told).toHaveBeenCalledWith([{ url: blankPicture }, { url: blankPicture }])
  await vi.waitFor(() => expect(add()).toBeNull())
})

test('pictures reach the editor also when the rider goes back before they are stored', async () => {
  vi.mocked(choosePictures).mockResolvedValue([{ file: new File([], '1'), url: '' }])
  let stored = (_: string) => {}
  vi.mocked(uploadFilePromise).mockReturnValue(new Promise((resolve) => (stored = resolve)))
  const told = vi.fn()
  on('pubCourseChooseImage', told)
  const { host, page } = await mount(PubPreview, {}, { title: '', ...pictures([]) })
  await vi.waitFor(() => expect(host.querySelector('[aria-label=上传图片]')).not.toBeNull())
  host.querySelector<HTMLElement>('[aria-label=上传图片]')!.click()
  await vi.waitFor(() => expect(uploadFilePromise).toHaveBeenCalled())
  page.close()
  await vi.waitFor(() => expect(stackRoutes()).toEqual([]))
  await expect.poll(() => document.querySelector('[aria-label=上传图片]')).toBeNull()
  stored(blankPicture)
  await vi.waitFor(() => expect(told).toHaveBeenCalledWith([{ url: blankPicture }]))
})

test.each([
  ['发动态', ['pages/article-pub/circle-article']],
  ['创建打卡点', ['pages/common/report', 'pages/common/login/login']],
  ['创建路书', ['pages/common/report']],
])('a guest who taps %s has %j open', async (entry, stack) => {
  const { host } = await mount(HomeModal)
  const keys = [...host.querySelectorAll('button')]
  keys.find((key) => key.textContent!.includes(entry))!.click()
  await vi.waitFor(() => expect(stackRoutes()).toEqual(stack))
})
