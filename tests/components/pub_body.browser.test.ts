import { expect, test, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { uploadFilePromise } from '@/api/upload'
import { choosePictures } from '@/common/forms/choose_pictures'
import {
  inOrder,
  insertPicture,
  pictureBlock,
  textBlock,
  withoutPicture,
  type Block,
} from '@/components/moto-pub/long_blocks'
import { useLongBody } from '@/components/moto-pub/long_body'
import PubBody from '@/components/moto-pub/pub-body.vue'
import { feedback } from '@/runtime/feedback'
import { mount } from './mount'

vi.mock('@/api/upload')
vi.mock('@/common/forms/choose_pictures')

/** One letter a block: a word is a paragraph, 0 an empty one, P a picture. */
const make = (shape: string) =>
  shape.split(' ').map((one, id) => ({
    id,
    contextClass: one === 'P' ? 2 : 1,
    context: one === '0' ? '' : one,
    lineHeight: 23,
    status: 'success',
  }))
const shapeOf = (blocks: Block[]) => blocks.map(({ context }) => context || '0').join(' ')

async function write(shape: string) {
  let body!: ReturnType<typeof useLongBody>
  const Editor = defineComponent(() => {
    body = useLongBody()
    body.restore(make(shape))
    return () => h(PubBody, { body })
  })
  const { host } = await mount(Editor)
  const fields = () => [...host.querySelectorAll('textarea')]
  return {
    body,
    fields,
    shape: () => shapeOf(body.contents.value),
    type(at: number, value: string, event = new InputEvent('input', { bubbles: true })) {
      fields()[at]!.value = value
      fields()[at]!.dispatchEvent(event)
    },
  }
}

test('an emptied paragraph goes when another one is next to it, and only if it is still empty', async () => {
  const { fields, type, shape } = await write('a b P c P d')
  fields()[1]!.focus()
  type(1, '')
  type(2, '')
  type(3, '')
  // Typed anew at once, while the rider is already elsewhere.
  type(3, 'e')
  await vi.waitFor(() => expect(shape()).toBe('a P 0 P e'))
  // The keyboard stays up, at the end of the paragraph before.
  expect(document.activeElement).toBe(fields()[0])
  expect(fields()[0]!.selectionStart).toBe(1)
})

test('blank lines go from a long paragraph, the caret stays, and pinyin is left alone', async () => {
  const { body, fields, type } = await write('a')
  const text = `one\n\n\ntwo${'x'.repeat(400)}`
  const composing = new InputEvent('input', { bubbles: true, isComposing: true })
  type(0, text, composing)
  expect(fields()[0]!.value).toBe(text)
  fields()[0]!.setSelectionRange(7, 7)
  fields()[0]!.dispatchEvent(new CompositionEvent('compositionend', { bubbles: true }))
  expect(body.contents.value[0]!.context).toBe(text.replace('\n\n\n', '\n'))
  expect(fields()[0]!.selectionStart).toBe(5)
})

test('the paragraph that the rider writes in outlives a picture put there and taken out', () => {
  const [first, room, last] = [
    pictureBlock('/a', 'success'),
    textBlock(),
    pictureBlock('/b', 'success'),
  ]
  const added = pictureBlock('/c', 'success')
  const blocks = insertPicture([first, room, last], added, { id: room.id, caret: 0 })
  expect(withoutPicture(blocks, added.id)).toEqual([first, room, last])
})

test('no more than 20 pictures', async () => {
  const { body } = await write(Array(19).fill('P').join(' 0 '))
  vi.mocked(uploadFilePromise).mockResolvedValue('data:,')
  const file = new File([], 'one.jpg')
  vi.mocked(choosePictures).mockResolvedValue([{ file, url: 'blob:one' }])
  await body.addPictures()
  expect(choosePictures).toHaveBeenCalledExactlyOnceWith(1, expect.anything())
  await body.addPictures()
  expect(choosePictures).toHaveBeenCalledTimes(1)
  expect(feedback.toast?.text).toBe('最多上传20张照片')
})

test.for([
  ['a P b 0', [1, 0, 2, 3], '0 P a b'],
  ['a P 0 P b', [0, 1, 3, 2, 4], 'a P 0 P b'],
  ['a P 0 b', [0, 2, 1, 3], 'a P b'],
  ['a P b', [0, 2, 1], 'a b P 0'],
  // A block that came during the drag is not lost.
  ['a P b c', [1, 0, 2], '0 P a b c'],
] as const)('%s dragged to %j gives %s', ([shape, order, result]) => {
  expect(shapeOf(inOrder(make(shape), order.map(String)))).toBe(result)
})
