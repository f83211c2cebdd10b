import { expect, test, vi } from 'vitest'
import { reactive } from 'vue'
import { uploadFilePromise } from '@/api/upload'
import { choosePictures } from '@/common/forms/choose_pictures'
import MotoUploadMove from '@/components/moto-upload/moto-upload-move.vue'
import type { SortedPicture } from '@/types/media'
import { mount } from './mount'

vi.mock('@/api/upload')
vi.mock('@/common/forms/choose_pictures')

test('every picture uploads once, and its result finds it after sorting and deleting', async () => {
  const sent: string[] = []
  let end = (_address: string) => {}
  vi.mocked(uploadFilePromise).mockImplementation((file) => {
    sent.push((file as File).name)
    return new Promise((resolve) => (end = resolve))
  })
  const images = reactive<SortedPicture[]>([])
  const { host } = await mount(MotoUploadMove, { images })
  const pick = async (...names: string[]) => {
    const url = URL.createObjectURL(new Blob(['GIF89a']))
    vi.mocked(choosePictures).mockResolvedValue(
      names.map((name) => ({ file: new File([], name), url })),
    )
    const count = images.length + names.length
    host.querySelector<HTMLElement>('.add')!.click()
    await vi.waitFor(() => expect(images).toHaveLength(count))
    return url
  }

  const local = await pick('a', 'b', 'c')
  await pick('d')
  expect(choosePictures).toHaveBeenLastCalledWith(6, expect.anything())
  // The row is turned round and loses b while a is still on its way.
  images.reverse()
  images.splice(2, 1)
  for (const [name, address] of Object.entries({ a: '/a.jpg', d: '', c: '/c.jpg' })) {
    await vi.waitFor(() => expect(sent.at(-1)).toBe(name))
    end(address)
  }
  await vi.waitFor(() =>
    expect(images).toMatchObject([
      { status: 'fail', text: '上传失败' },
      { status: 'success', url: '/c.jpg' },
      { status: 'success', url: '/a.jpg' },
    ]),
  )
  expect(sent).toEqual(['a', 'd', 'c'])
  // A preview that was opened before may still show it.
  expect(await fetch(local)).toMatchObject({ ok: true })
})
