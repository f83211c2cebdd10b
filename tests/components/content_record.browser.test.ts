/*
 * Runs useContentRecord inside a bare component and steers the answers to its requests by hand. It
 * asks once when it is set up and again on reload, so a test can refuse, replace or reorder the
 * two answers and then look at the record, the failure or the page on top.
 */
import { expect, test, vi } from 'vitest'
import { useContentRecord } from '@/components/article/content_record'
import { topPage } from '@/runtime'
import type { ArticleData } from '@/types/content'
import type { Answer } from '@/types/envelope'
import { mount } from './mount'

const record = (articleId: number) => ({ articleId, articleType: 'ARTICLE' }) as ArticleData

test.each([402, 404])(
  'content answered with %i gives way to the page without data',
  async (code) => {
    // A plain refusal comes first to show the contrast: it is only noted in failed, and the page
    // stays on top until the code is 402 or 404.
    const ask = vi.fn().mockResolvedValue({ code: 500, message: '', data: undefined })
    let content!: ReturnType<typeof useContentRecord<ArticleData>>
    const { page } = await mount({
      setup: () => ((content = useContentRecord(record(1), ask)), () => null),
    })
    await vi.waitFor(() => expect(content.failed.value).toBe('refused'))
    expect(topPage()).toBe(page)
    ask.mockResolvedValue({ code, message: '', data: undefined })
    await content.reload()
    await vi.waitFor(() => expect(topPage()!.route).toBe('pages/common/no-data'))
  },
)

test('an answer asked for before another one changes nothing', async () => {
  const answers: ((data: ArticleData) => void)[] = []
  const ask = () =>
    new Promise<Answer<ArticleData>>((resolve) =>
      answers.push((data) => resolve({ code: 200, message: '', data })),
    )
  let content!: ReturnType<typeof useContentRecord<ArticleData>>
  await mount({ setup: () => ((content = useContentRecord(record(1), ask)), () => null) })
  void content.reload()
  // The reload is answered before the first request, so record 2 arrives late and must not replace
  // record 3.
  answers[1]!(record(3))
  await vi.waitFor(() => expect(content.record.value.articleId).toBe(3))
  answers[0]!(record(2))
  // A macrotask lets the promise callbacks of the late answer run first; without it the check
  // could pass too early.
  await new Promise((resolve) => setTimeout(resolve))
  expect(content.record.value.articleId).toBe(3)
})
