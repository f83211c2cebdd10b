import { afterEach, expect, test, vi } from 'vitest'
import { h, reactive } from 'vue'
import { uploadFilePromise } from '@/api/upload'
import { choosePictures } from '@/common/forms/choose_pictures'
import MotoCoverUpload from '@/components/moto-upload/moto-cover-upload.vue'
import MotoUpload from '@/components/moto-upload/moto-upload.vue'
import type { PictureEntry } from '@/types/media'
import { mount } from './mount'

vi.mock('@/api/upload')
vi.mock('@/common/forms/choose_pictures')
afterEach(() => void vi.restoreAllMocks())

const dot = 'data:image/gif;base64,R0lGODlhAQABAAAAACwAAAAAAQABAAA='

/** The rider chooses that many pictures at each tap; the test ends their uploads. */
function riderChooses(chosen: number) {
  const ends: ((address: string) => void)[] = []
  vi.mocked(uploadFilePromise).mockImplementation(
    () => new Promise((resolve) => void ends.push(resolve)),
  )
  vi.mocked(choosePictures).mockImplementation(async (limit) =>
    Array.from({ length: Math.min(chosen, limit) }, () => ({
      file: new File([], 'a.gif'),
      url: dot,
    })),
  )
  return ends
}

async function grid(chosen: number, maxCount?: number) {
  const ends = riderChooses(chosen)
  const fileList1 = reactive<PictureEntry[]>([])
  const { host } = await mount(MotoUpload, { fileList1, maxCount })
  const find = (selector: string) => [...host.querySelectorAll<HTMLElement>(selector)]
  return { ends, fileList1, find, add: () => find('.add')[0]!.click() }
}

test('pictures upload one after another, each result goes to its own entry', async () => {
  const { ends, fileList1, find, add } = await grid(3)
  add()
  await vi.waitFor(() => expect(find('.tile').map((tile) => tile.textContent)).toHaveLength(3))
  expect(fileList1.map(({ message }) => message)).toEqual(['上传中', '上传中', '上传中'])
  expect(find('.delete')).toHaveLength(0)

  await vi.waitFor(() => expect(ends).toHaveLength(1))
  ends[0]!('/1.jpg')
  await vi.waitFor(() => expect(ends).toHaveLength(2))
  // The form took the first one out meanwhile.
  expect(fileList1.shift()).toEqual({ status: 'success', message: '', url: '/1.jpg' })
  ends[1]!('')
  await vi.waitFor(() => expect(ends).toHaveLength(3))
  ends[2]!('/3.jpg')
  await vi.waitFor(() =>
    expect(fileList1).toEqual([
      { status: 'failed', message: '上传失败' },
      { status: 'success', message: '', url: '/3.jpg' },
    ]),
  )
  find('.delete')[0]!.click()
  expect(fileList1.map(({ url }) => url)).toEqual(['/3.jpg'])
})

test('no more pictures than fit can be added', async () => {
  const { fileList1, find, add } = await grid(5, 2)
  add()
  await vi.waitFor(() => expect(fileList1).toHaveLength(2))
  await vi.waitFor(() => expect(find('.add')).toHaveLength(0))
})

test('without a network a picture counts as failed until its upload succeeds all the same', async () => {
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  const { ends, fileList1, add } = await grid(1)
  add()
  await vi.waitFor(() =>
    expect(fileList1).toMatchObject([{ status: 'failed', message: '上传失败' }]),
  )
  ends[0]!('/1.jpg')
  await vi.waitFor(() => expect(fileList1).toMatchObject([{ status: 'success', url: '/1.jpg' }]))
})

test('the picture of a document takes the place of the key that adds it', async () => {
  const ends = riderChooses(1)
  const fileList1 = reactive<PictureEntry[]>([])
  const told: (string | undefined)[] = []
  const { host } = await mount(() =>
    h('label', [
      h('input', { id: 'plate' }),
      h(
        MotoCoverUpload,
        {
          fileList1,
          maxCount: 1,
          width: 343,
          height: 192,
          onUpdateComplete: () => told.push(fileList1[0]?.url),
        },
        () => h('b', { style: 'display: block; width: 343px; height: 192px' }, '上传行驶证照片'),
      ),
    ]),
  )
  const pick = async () => {
    await vi.waitFor(() => expect(host.querySelector('b')).toBeTruthy())
    host.querySelector('b')!.click()
    await vi.waitFor(() => expect(host.querySelector('.tile')).toBeTruthy())
    expect(host.querySelector('b')).toBeNull()
  }
  const remove = () => host.querySelector<HTMLElement>('.delete')!.click()

  host.querySelector('input')!.focus()
  await pick()
  expect(document.activeElement).toBe(document.body)
  expect(host.querySelector<HTMLElement>('.tile')!.offsetWidth).toBe(343)

  // Deleted while it uploads, it stays gone, and the next one isn't mistaken for it.
  remove()
  await pick()
  await vi.waitFor(() => expect(ends).toHaveLength(2))
  ends[0]!('/old.jpg')
  await vi.waitFor(() => expect(told).toHaveLength(1))
  expect(fileList1).toMatchObject([{ status: 'uploading' }])
  ends[1]!('/new.jpg')
  await vi.waitFor(() => expect(told[1]).toBe('/new.jpg'))

  remove()
  await pick()
  await vi.waitFor(() => expect(ends).toHaveLength(3))
  ends[2]!('')
  await vi.waitFor(() => expect(told).toHaveLength(3))
  expect(told[2]).toBeUndefined()
})
