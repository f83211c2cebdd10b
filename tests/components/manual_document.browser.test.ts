/*
 * Follows a manual from its raw address to the opened file: the address is made absolute or
 * refused, the file is fetched and saved, the rider is asked, and a yes opens it. The platform
 * modules are spied on, and the hook gives their three calls a successful answer. A test then
 * changes just the step it is about.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import {
  documentAddress,
  downloadManual,
  viewerAddress,
} from '@/components/moto-lib/media/manual_document'
import { openDocument, saveDocument } from '@/platform/documents'
import { download } from '@/platform/files'
import { topPage } from '@/runtime'
import { feedback, questions } from '@/runtime/feedback'
import { mount } from './mount'

vi.mock('@/platform/documents', { spy: true })
vi.mock('@/platform/files', { spy: true })

test.each([
  ['https://a.example/x.pdf?a=1&b=车 主', 'https://a.example/x.pdf?a=1&b=%E8%BD%A6%20%E4%B8%BB'],
  ['/media/manual.pdf', `${location.origin}/media/manual.pdf`],
  ['javascript:alert(1)', ''],
  ['data:text/html,x', ''],
  ['https://', ''],
  ['', ''],
  [undefined, ''],
])('of the address %s the page takes %s', (given, taken) => {
  expect(documentAddress(given)).toBe(taken)
  const shown = viewerAddress(taken)
  // A refused address has no viewer, and the && passes that empty result on. Otherwise the file
  // parameter must decode to the whole address, so the address's own ? and & have to be escaped.
  expect(shown && new URL(shown, location.href).searchParams.get('file')).toBe(taken)
})

beforeEach(() => {
  vi.mocked(download).mockReset().mockResolvedValue(new Blob())
  vi.mocked(saveDocument).mockReset().mockResolvedValue('saved')
  vi.mocked(openDocument).mockReset().mockResolvedValue(undefined)
})

test.each([
  ['download', download, '下载失败'],
  ['copy', saveDocument, '保存文件失败'],
])('a %s that fails takes the mask away and says so', async (_, step, text) => {
  vi.mocked(step).mockRejectedValue(new Error())
  await downloadManual('https://a.example/x.pdf')
  expect(feedback.toast?.text).toBe(text)
  // A mask left in waits would keep the page blocked after the failure.
  expect(topPage()?.waits ?? []).toEqual([])
})

test.each([
  [true, [['saved']]],
  [false, []],
])('a document that was saved is opened when the rider answers %s', async (answer, opened) => {
  const { page } = await mount({ render: () => null })
  const download = downloadManual('https://a.example/tools/x.pdf', page)
  await expect.poll(() => questions.get(page.id)?.length).toBe(1)
  // The mask is gone before the question appears, and the file name is the last part of the path.
  expect(page.waits).toEqual([])
  expect(vi.mocked(saveDocument).mock.lastCall![1]).toBe('x.pdf')
  // The download waits for this answer, so awaiting it any earlier would never end.
  questions.get(page.id)![0]!.answer(answer)
  await download
  expect(vi.mocked(openDocument).mock.calls).toEqual(opened)
})
